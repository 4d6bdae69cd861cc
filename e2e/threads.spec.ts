/*
 * Follows posts and their comments from writing to removal, including offers, reports and
 * blocking. Mara mostly acts through the page, while `act` lets others write straight to the
 * server, so the open page has to learn of it by itself. Where a test prepares posts first,
 * signInQuietly ends at a picture's address, and the app is opened once the records exist. Several
 * tests hold back or delay an answer on purpose, so that two actions overlap in a known order.
 * Texts are often filtered by visibility, because a screen underneath can hold the same words.
 */
import { expect } from '@playwright/test';

import { leaveAndReturn } from './away';
import { act, control, requestsTo } from './control';
import { swipe } from './finger';
import { signInQuietly } from './signIn';
import { test } from './visitors';

test('a post is answered, also when the server fails first, and an answer finds its place', async ({
  page,
}) => {
  await signInQuietly(page, 'Mara');
  // A locator is looked up at each use, so this one still works after the screen has been left and
  // entered again.
  const post = page.getByRole('article', { name: 'Post by Vera' }).first();
  await post.getByText('Comment', { exact: true }).click();
  const field = page.getByPlaceholder('Write a comment...');
  await expect(page.getByText('I’ll bring the salsa')).toBeVisible();
  await page.getByRole('button', { name: 'Comment', exact: true }).click();
  // A ratio of 1 asks for the whole comment to be in view, not just its edge.
  await expect(page.getByText('especially you')).toBeInViewport({ ratio: 1 });

  await control(page, '/faults', { path: '/comments', method: 'POST', status: 500 });
  await field.fill('What a lovely idea');
  await page.getByRole('button', { name: 'Send' }).click();
  await expect(page.getByText('What you wrote is kept', { exact: false })).toBeVisible();
  // A second text is begun while the first, which failed, waits to be sent again. The two must not
  // overwrite each other.
  await field.fill('Bring');

  // Both wait for their author.
  await page.getByRole('button', { name: 'Back' }).last().click();
  await post.getByText('Comment', { exact: true }).click();
  // Typed key by key, which adds to what is there: "Bring" and " two" make "Bring two". `fill`
  // would replace the text and hide the loss of the draft.
  await field.pressSequentially(' two');
  await expect(field).toHaveValue('Bring two');
  await field.fill('');
  await page.getByRole('button', { name: 'Try again' }).click();
  const comment = page.getByRole('article').filter({ hasText: 'What a lovely idea' });
  // Exactly one, so the failed attempt and its repetition don't show up as two comments.
  await expect(comment).toHaveCount(1);
  // The text of the repeated comment mustn't land in the field, which was emptied before.
  await expect(field).toHaveValue('');

  const first = page.getByRole('article').filter({ hasText: 'I’ll bring the salsa' });
  const upvote = first.getByRole('button', { name: 'Upvote', exact: true });
  await upvote.click();
  await expect(upvote).toHaveAttribute('aria-pressed', 'true');
  await first.getByText('Reply', { exact: true }).click();
  await field.fill('Bring two');
  await page.getByRole('button', { name: 'Send' }).click();
  await expect(page.getByText('Bring two')).toBeVisible();
});

test('a post goes out once, to the place that its author chose', async ({ page }) => {
  await signInQuietly(page, 'Mara');
  await page.goto('/forum_threads/create?bubbleId=1');
  const text = page.getByPlaceholder('Tap to write');
  const send = page.getByRole('button', { name: 'POST' });
  // A blank alone doesn't count as a text.
  await text.fill(' ');
  await expect(send).toBeDisabled();
  await text.fill('Who has a spare wristband?');
  await send.click();
  await expect(page.getByText('Buying or selling?')).toBeVisible();
  await page.getByText('Post to regular forum').click();
  await expect(text).toBeHidden();
  // "POST" and the answer to the question are two presses, but they may lead to a single request.
  await expect.poll(() => requestsTo(page, 'POST', '/forum_threads')).toHaveLength(1);
});

test('what others write comes with its notice, one’s own comment, a pull or the return to the app', async ({
  page,
}) => {
  await signInQuietly(page, 'Mara', {}, '/forum_threads/50');
  await expect(page.getByText('I’ll bring the salsa')).toBeVisible();
  // Writes on the server behind the back of the open page, so each text below shows up only if the
  // page fetches it.
  const comment = (person: string, message: string) =>
    act(page, person, '/forum_threads/50/comments', { message });
  await comment('theo', 'Count me in');
  // A pull: the finger goes 260 down from a point near the top of the list.
  await swipe(page, { x: 200, y: 300 }, 0, 260);
  await expect(page.getByText('Count me in')).toBeVisible();
  await comment('theo', 'And my trumpet');
  // Sending one's own comment also has to bring the one that Theo wrote since the pull.
  await page.getByPlaceholder('Write a comment...').fill('All are welcome');
  await page.getByRole('button', { name: 'Send' }).click();
  await expect(page.getByText('And my trumpet')).toBeVisible();
  // The mention of Mara is what sends her a notice. Nothing is pressed or pulled before the text
  // is expected.
  await comment('theo', '@mara trumpets, too?');
  // Looked for inside an article, because the notice may show the same words.
  await expect(page.getByRole('article').getByText('trumpets, too?')).toBeVisible();

  // Here Mara is neither the author nor mentioned, so coming back to the app is what has to fetch
  // the new comment.
  const others = await act(page, 'theo', '/forum_threads', { message: 'Who has a kite?' });
  await page.goto(`/forum_threads/${others.pk}`);
  await expect(page.getByText('Who has a kite?').filter({ visible: true })).toBeVisible();
  // Nobody tells those who only read it.
  await leaveAndReturn(page, () =>
    act(page, 'noor', `/forum_threads/${others.pk}/comments`, { message: 'I have two' }),
  );
  await expect(page.getByText('I have two').filter({ visible: true })).toBeVisible();

  // One's own stays in sight while all that was written in between loads above it.
  for (let i = 1; i <= 36; i++) await comment(i % 2 ? 'noor' : 'vera', `Me too, ${i}`);
  // Opened anew after the 36 comments were written. Even numbers are Vera's, so the last one is
  // hers.
  await page.goto('/forum_threads/50');
  await expect(page.getByText('I’ll bring the salsa')).toBeVisible();
  await page.getByPlaceholder('Write a comment...').fill('So many!');
  await page.getByRole('button', { name: 'Send' }).click();
  // Both the newest of the others and one's own have to be in view: the comments loaded above must
  // not push them off the screen.
  await expect(page.getByText('Me too, 36')).toBeInViewport();
  await expect(page.getByText('So many!')).toBeInViewport();
});

test('an offer to the people around leads to friends who could vouch for it', async ({ page }) => {
  // The address opens the form with the marketplace chosen already.
  await signInQuietly(page, 'Mara', {}, '/forum_threads/create?marketplaceSelected=1');
  await page.getByPlaceholder('Tap to write').fill('Free sofa, brave stairs');
  await page.getByText('POST', { exact: true }).click();
  await page.getByText('Accept and Post').click();
  await page.getByRole('button', { name: 'OK', exact: true }).click();
  await expect(page.getByRole('heading', { name: 'Add Friends' })).toBeVisible();
  // The friends' screen lies over the new post, so going back has to reveal it.
  await page.getByRole('button', { name: 'Back' }).last().click();
  await expect(page.getByText('Free sofa, brave stairs')).toBeVisible();
});

test('friends vouch for an offer, and a post goes when its author is sure', async ({ page }) => {
  await signInQuietly(page, 'Mara', {}, '/media/oko.jpg');
  const offer = await act(page, 'luca', '/forum_threads', { message: 'Two bikes', is_marketplace: true });
  // Luca's request has to exist before the page opens, since Mara accepts it on the way to
  // vouching.
  await act(page, 'luca', '/friend_requests', { peep_to: 1 });
  await page.goto(`/forum_threads/${offer.pk}`);
  const told = page.getByText('Sorry this content was removed!');
  // The line that says so may be over before the page itself hears of it.
  await page.route(`**/forum_threads/${offer.pk}`, async route => {
    // Asks the real server and passes its answer on unchanged. A failed one is held until the
    // message has come and gone, which fixes the order: the page itself learns of the removal
    // last.
    const answer = await route.fetch();
    if (!answer.ok()) {
      await expect(told).toBeVisible();
      await expect(told).toHaveCount(0);
    }
    await route.fulfill({ response: answer });
  });
  const vouch = page.getByRole('button', { name: 'Vouch', exact: true });
  await vouch.click();
  await page.getByRole('button', { name: 'Accept Request' }).click();
  await expect(page.getByText("You're vouching for Luca")).toBeVisible();
  // Vouching first led to the friend request, so the press is repeated. `last` is needed because
  // Playwright refuses to click when a locator matches more than one button.
  await vouch.last().click();
  await expect(vouch).toHaveAttribute('aria-pressed', 'true');
  // `act` is used here with a person, a path and data; a deletion needs another method, so it goes
  // through `control`.
  await control(page, '/act', { person: 'luca', method: 'DELETE', path: `/forum_threads/${offer.pk}` });
  // The page still shows the post, which the server has already removed. The press finds that out.
  await vouch.click();
  await expect(told).toBeVisible();
  await expect(page.getByText('Two bikes').filter({ visible: true })).toHaveCount(0);
  await expect(page.getByText("This post doesn't exist or was removed")).toHaveCount(0);
  // A page that asks again after that would wait for the line for ever.
  await page.unrouteAll({ behavior: 'ignoreErrors' });

  const own = await act(page, 'mara', '/forum_threads', { message: 'Lost: one left glove' });
  await page.goto(`/forum_threads/${own.pk}`);
  const post = page.getByText('Lost: one left glove').filter({ visible: true });
  // Takes the label to press in the question, so that the same steps serve for "Cancel" and for
  // "Yes".
  const removeWith = async (answer: string) => {
    await page.getByRole('button', { name: 'More', exact: true }).last().click();
    await page.getByText('Remove', { exact: true }).click();
    await page.getByRole('alertdialog').getByRole('button', { name: answer }).click();
  };
  await removeWith('Cancel');
  // Loaded anew, so that the post's presence comes from the server and not from what the page
  // still held.
  await page.goto(`/forum_threads/${own.pk}`);
  await expect(post).toBeVisible();
  await removeWith('Yes');
  await expect(post).toHaveCount(0);
});

test('a community whose only post was removed asks for a first one again', async ({ page }) => {
  await signInQuietly(page, 'Theo', {}, '/media/oko.jpg');
  const { pk } = await act(page, 'theo', '/bubbles', { display_name: 'Soup lovers', info: 'Hot' });
  await act(page, 'theo', '/forum_threads', { bubble_id: pk, message: 'Leek or lentil?' });
  await page.goto(`/bubbles/${pk}`);
  await page.getByRole('article').getByText('Leek or lentil?').click();
  await page.getByRole('button', { name: 'More', exact: true }).last().click();
  await page.getByText('Remove', { exact: true }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Yes' }).click();
  // Removing the post leads back to the community, whose list has to notice that it is empty now.
  await expect(page.getByText('Welcome to Soup lovers!')).toBeVisible();
});

test('those who run a festival remove what is rude', async ({ page }) => {
  // Noor didn't write what she removes; Theo did. The right to do so comes from her part in
  // community 1.
  await signInQuietly(page, 'Noor', {}, '/media/oko.jpg');
  const { pk } = await act(page, 'theo', '/forum_threads', { message: 'Who is at the gate?', bubble_id: 1 });
  const comments = ['Something rude', 'And worse'];
  for (const message of comments) await act(page, 'theo', `/forum_threads/${pk}/comments`, { message });
  await page.goto(`/forum_threads/${pk}`);
  // The answer about the first one comes after that about the second.
  const second = page.waitForResponse('**/forum_comments/*');
  await page.route('**/forum_comments/*', route => second.then(() => route.continue()), { times: 1 });
  // The round must not wait for an answer: the first doesn't come until the second removal has
  // been sent.
  for (const message of comments) {
    await page.getByText(message).click();
    await page.getByText('Remove', { exact: true }).click();
    await page.getByRole('alertdialog').getByRole('button', { name: 'Yes' }).click();
  }
  await expect(page.getByText('This comment was removed').first()).toBeVisible();
  // The late answer about the first comment mustn't bring back the text of either.
  for (const message of comments) await expect(page.getByText(message)).toHaveCount(0);
});

test('a second comment can be reported while the report of the first is on its way', async ({ page }) => {
  await signInQuietly(page, 'Mara', {}, '/media/oko.jpg');
  const { pk } = await act(page, 'theo', '/forum_threads', { message: 'Who is at the gate?', bubble_id: 1 });
  const comments = ['Something rude', 'And worse'];
  for (const message of comments) await act(page, 'luca', `/forum_threads/${pk}/comments`, { message });
  await page.goto(`/forum_threads/${pk}`);
  const openReport = async (comment: string) => {
    await page.getByText(comment).click();
    await page.getByText('Report', { exact: true }).click();
  };
  // Keeps the first report under way for three seconds while the second is opened and filled in.
  await control(page, '/faults', { path: '/flag', delay_ms: 3000 });
  await openReport('Something rude');
  await page.getByRole('button', { name: 'report', exact: true }).click();
  await page.getByRole('button', { name: 'back', exact: true }).click();
  await openReport('And worse');
  await page.getByPlaceholder('Include more context').fill('Worse');
  // These thanks belong to the first report and arrive while the second form is open. The form has
  // to stay, so that its own report can still be sent.
  await expect(page.getByText(/^Thanks for letting us know/)).toBeVisible();
  await page.getByRole('button', { name: 'report', exact: true }).click();
  // Counts the requests on the server, which proves that the second report went out as well.
  await expect.poll(async () => (await requestsTo(page, 'POST', '/flag')).length).toBe(2);
});

test('whoever is blocked takes along what they wrote, and nobody is told that it was removed', async ({
  page,
}) => {
  await signInQuietly(page, 'Mara', {}, '/forum_threads/50');
  // The word "Reply" tells the comments from other articles, such as the post itself.
  const comments = page.getByRole('article').filter({ hasText: 'Reply' });
  const rude = comments.filter({ hasText: 'Yuck' });
  await act(page, 'luca', '/forum_threads/50/comments', { message: 'Yuck' });
  // Luca's comment was written behind the page, which is loaded anew to show it.
  await page.reload();
  await expect(rude).toBeVisible();
  await rude.getByRole('button', { name: 'Open profile' }).click();
  await page.getByRole('button', { name: 'More', exact: true }).last().click();
  await page.getByText('Block Luca').click();
  await page.getByRole('button', { name: 'Yes' }).click();
  await page.getByRole('button', { name: 'OK' }).click();
  // Waits until other comments are there; on an empty list the next check would pass without
  // proof.
  await expect(comments.first()).toBeVisible();
  await expect(rude).toHaveCount(0);

  await page.getByRole('article').getByText('Vera', { exact: true }).first().click();
  await page.getByRole('button', { name: 'More', exact: true }).last().click();
  await page.getByText('Block Vera').click();
  await page.getByRole('button', { name: 'Yes' }).click();
  await page.getByRole('button', { name: 'OK' }).click();
  // No card lies over it.
  const local = page.getByRole('tab', { name: 'Local' });
  // Playwright clicks once the element itself would receive the press, so anything left lying over
  // the tab would make this step time out.
  await local.click();
  await expect(local).toHaveAttribute('aria-selected', 'true');
});
