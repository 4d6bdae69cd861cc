/*
 * Browser tests for what happens in communities, events, gatherings and crews when members join,
 * leave, are promoted or are removed. Each test signs one person in and works the page as they
 * would, while `act` does what other people or devices do, and `control` makes one coming request
 * slow or failing. Where a change has to reach an open page by itself, `listensForNews` is called
 * before the navigation and awaited after it, so that the change isn't made before the app can
 * hear of it. Locators are looked up afresh at each use, so one constant can describe the page
 * before and after a change.
 */
import { expect, type Page } from '@playwright/test';

import { act, control, findChat } from './control';
import { chooseFromLibrary } from './library';
import { signInQuietly } from './signIn';
import { test } from './visitors';

/**
 * With a string, `exact` asks for the whole name in the same case, so 'update' doesn't match
 * 'Update'; with a regular expression it has no effect. The filter for visibility also drops
 * matches that take up no space, which would otherwise make a click ambiguous.
 */
const shown = (page: Page, role: 'button' | 'tab' | 'heading', name: string | RegExp) =>
  page.getByRole(role, { name, exact: true }).filter({ visible: true });

/** Waits until the app hears of what others do. */
const listensForNews = (page: Page) =>
  page
    .waitForEvent('websocket', socket => socket.url().endsWith('/push'))
    .then(socket => socket.waitForEvent('framesent'));

test('a festival lets somebody in, and lets them go again', async ({ page }) => {
  await signInQuietly(page, 'Theo', {}, '/bubbles/6');
  await shown(page, 'button', 'Going').click();
  for (const tab of ['Forum', 'People', 'Groups']) await expect(shown(page, 'tab', tab)).toBeVisible();
  // Whoever swipes there finds them without waiting.
  await expect(page.getByRole('button', { name: 'Filter', exact: true, includeHidden: true })).toBeAttached();

  // Once somebody is in, 'Going' no longer joins: under Info it leads to 'Leave'.
  await shown(page, 'button', 'Info').click();
  await shown(page, 'button', 'Going').click();
  await shown(page, 'button', 'Leave').click();
  await expect(page.getByText('Are you sure you want to leave? 😱')).toBeVisible();
  // Cancelling must keep the membership, which the next line relies on: 'Leave' has to be there to
  // be pressed a second time.
  await page.getByRole('alertdialog').getByRole('button', { name: 'Cancel' }).click();
  await shown(page, 'button', 'Leave').click();
  await shown(page, 'button', 'Yes').click();
  // The Home tab is awaited first, because a count of zero would also hold on a page that has yet
  // to draw its tabs.
  await expect(shown(page, 'tab', 'Home')).toBeVisible();
  await expect(shown(page, 'tab', 'Groups')).toHaveCount(0);
});

test('those who run a festival change its page and its members', async ({ page }) => {
  await signInQuietly(page, 'Noor', {}, '/bubbles/1');
  await shown(page, 'button', 'Info').click();
  await shown(page, 'button', 'Edit Info').click();
  // The form has nothing to save until a field differs from what was loaded.
  await expect(shown(page, 'button', 'update')).toBeDisabled();
  await page.getByRole('textbox', { name: 'Name' }).fill('Lanternfall by Day');
  await shown(page, 'button', 'update').click();
  await expect(shown(page, 'heading', 'Lanternfall by Day').first()).toBeVisible();

  const friend = shown(page, 'button', 'Juno');
  await friend.click();
  await shown(page, 'button', 'More').click();
  await shown(page, 'button', 'Unfriend Juno').click();
  // It arrives when one has returned already.
  await control(page, '/faults', { path: '/unfriend', delay_ms: 2000, times: 1 });
  await shown(page, 'button', 'Yes').click();
  await page.goBack();
  // Only the earlier page has 'Mod tools', so this settles that one is back before the friend is
  // counted. The count is retried, which leaves the delayed answer time to arrive and take Juno
  // out of the list.
  await expect(shown(page, 'button', 'Mod tools')).toBeVisible();
  await expect(friend).toHaveCount(0);

  await shown(page, 'button', 'Mod tools').click();
  await expect(page.getByText("You're an Owner")).toBeVisible();
  await page.getByRole('searchbox').filter({ visible: true }).fill('Theo');
  const theo = page.getByRole('article', { name: 'Theo' });
  // A single article shows that the search has taken effect before anything is done to Theo.
  await expect(page.getByRole('article').filter({ visible: true })).toHaveCount(1);
  const makeMod = async () => {
    await shown(page, 'button', 'Manage Theo').click();
    await shown(page, 'button', 'Make Mod').click();
    await shown(page, 'button', 'Yes').click();
  };
  // The fault is used up by one request, so the same steps run twice: the first round gets the 500
  // and must leave Theo at 'Going', the second gets through and makes him 'Moderator'.
  await control(page, '/faults', { path: 'update_peep_access_level', status: 500, times: 1 });
  await makeMod();
  await expect(page.getByText('That didn’t work. Please try again.')).toBeVisible();
  await expect(theo).toContainText('Going');
  await makeMod();
  await expect(theo).toContainText('Moderator');
  await page.goBack();
  // The page behind the tools must show the new role as well. The button's name runs name and role
  // together, with or without space between them.
  await expect(shown(page, 'button', /^Theo\s*Moderator/)).toBeVisible();
  await shown(page, 'button', 'Mod tools').click();

  await shown(page, 'button', 'Manage Theo').click();
  await shown(page, 'button', 'Remove member').click();
  await shown(page, 'button', 'Remove Theo').click();
  await shown(page, 'button', 'Yes').click();
  await expect(page.getByText('Successfully removed Theo')).toBeVisible();
});

test('whoever joins stands in the moderators’ tools within a minute', async ({ page }) => {
  // The clock has to be replaced before the app loads, or timers that it has already set would
  // keep to real time.
  await page.clock.install();
  await signInQuietly(page, 'Juno', {}, '/bubbles/11');
  await shown(page, 'button', 'Mod tools').click();
  // The list must have loaded without Noor first. If she joined earlier, she could come with the
  // first load, and the test would say nothing about later refreshes.
  await expect(page.getByRole('article', { name: 'Tomas' })).toBeVisible();
  await act(page, 'noor', '/peeps/{me}/bubbles', { bubble_id: 11, access_level: 'STANDARD' });
  // This jumps a minute ahead and fires the timers that fall due, so the test needn't wait for
  // real.
  await page.clock.fastForward(60_000);
  await expect(page.getByRole('article', { name: 'Noor' })).toBeVisible();
});

test('moderators can send members away, but not those who run the place', async ({ page }) => {
  await signInQuietly(page, 'Theo');
  const mod = { peep_id: 2, access_level: 'MOD' };
  // Theo, whose id is 2, becomes a moderator in two places: the community here, and the group chat
  // below. He has to join the chat before his level there can be raised, and Mara writes a message
  // so that her name can be pressed in it.
  await act(page, 'noor', '/bubbles/1/update_peep_access_level', mod);
  await act(page, 'theo', '/convos/426/join', { text: 'The lake' });
  await act(page, 'mara', '/huddles/426/access_level', mod);
  await act(page, 'mara', '/peeps/{me}/messages', { convo_id: 426, message: 'Welcome!' });

  // Given a list, `toHaveText` checks number, order and full text. For post 47 the list is just
  // 'Report', so a 'Remove …' or 'Boot …' button beside it would fail the test.
  const items = shown(page, 'button', /^(Report|Boot|Remove .+ from)/);
  for (const [post, texts] of [
    ['42', ['Report', 'Remove Ruth from Lanternfall']],
    ['47', ['Report']],
  ] as const) {
    await page.goto(`/forum_threads/${post}`);
    await shown(page, 'button', 'More').click();
    await expect(items).toHaveText(texts);
  }
  for (const [author, texts] of [
    ['Priya', ['Report', 'Boot from group chat']],
    ['Mara', ['Report']],
  ] as const) {
    await page.goto('/convos/426');
    // An author may have several messages in the chat, and a click needs a single target; the last
    // one is taken.
    await shown(page, 'button', author).last().click();
    await shown(page, 'button', 'More').click();
    await expect(items).toHaveText(texts);
  }
});

test('a photo is in its album at once, and may become the cover', async ({ page }) => {
  await signInQuietly(page, 'Noor', {}, '/bubbles/1/albums');
  await shown(page, 'button', 'Your Album').first().click();
  const photos = page.getByRole('article').filter({ visible: true });
  await expect(photos).toHaveCount(1);

  await shown(page, 'button', 'Add').click();
  await shown(page, 'button', 'Choose a photo or video').click();
  await chooseFromLibrary(page, 'server/seeds/media/events-01.jpg');
  await shown(page, 'button', 'add to album').click();
  await expect(photos).toHaveCount(2);
  // Nobody has upvoted it yet.
  const added = photos.filter({ hasNotText: /\d/ });
  await added.getByRole('button', { name: 'Make it the cover photo' }).click();
  await expect(page.getByText('Changed Cover Photo')).toBeVisible();
  // Without `exact`, 'Cover photo' would also match 'Make it the cover photo', as names are
  // otherwise compared as parts and regardless of case. The check would then pass before anything
  // had changed.
  await expect(added.getByRole('button', { name: 'Cover photo', exact: true })).toBeVisible();
});

test('an event that is missing is asked for, also when the server fails first', async ({ page }) => {
  await signInQuietly(page, 'Mara', {}, '/bubble_suggestions');
  await shown(page, 'button', 'Request an Event').click();
  const name = page.getByRole('textbox', { name: 'Name' });
  await name.fill('Owl Festival');
  // Limited to POST, so that reading threads from the same path still works. What was typed must
  // survive the failure, as the second 'Submit' sends it without filling the field again.
  await control(page, '/faults', { path: '/forum_threads', method: 'POST', status: 500, times: 1 });
  await shown(page, 'button', 'Submit').click();
  await expect(page.getByText('Your request couldn’t be sent')).toBeVisible();
  await shown(page, 'button', 'OK').click();
  await expect(name).toHaveValue('Owl Festival');
  await shown(page, 'button', 'Submit').click();
  await expect(page.getByText('“Owl Festival” is on the Event Requests Board')).toBeVisible();
  await expect(shown(page, 'button', 'Request an Event')).toHaveCount(0);

  // Whoever closes the form while it still sends stays on the board.
  await page.goto('/bubble_suggestions');
  await shown(page, 'button', 'Request an Event').click();
  await name.fill('Heron Days');
  // The delay keeps the request under way while 'Close' is pressed.
  await control(page, '/faults', { path: '/forum_threads', method: 'POST', delay_ms: 2000, times: 1 });
  await shown(page, 'button', 'Submit').click();
  await shown(page, 'button', 'Close').click();
  await expect(page.getByText('“Heron Days” is on the Event Requests Board')).toBeVisible();
  await expect(page.getByRole('article').filter({ hasText: 'Heron Days' })).toBeVisible();

  await page.goto('/bubble_suggestions');
  await page.getByRole('searchbox').filter({ visible: true }).fill('owl');
  const requests = page.getByRole('article').filter({ visible: true });
  // 'owl' finds 'Owl Festival' in spite of its case and leaves 'Heron Days' out. One result also
  // shows that the failed attempt and its repetition left a single request.
  await expect(requests).toHaveCount(1);
  await expect(requests).toContainText('Requested by Mara');
});

test('a community closes for whoever is removed from it', async ({ page }) => {
  await signInQuietly(page, 'Mara');
  // A socket that opened before anyone waited for it would be missed, so the waiting starts ahead
  // of `goto`.
  const listening = listensForNews(page);
  await page.goto('/bubbles/6');
  await listening;
  await shown(page, 'button', 'Info').click();
  // The page must be open with its content before Mara, whose id is 1, is removed; otherwise the
  // refusal could come from loading it.
  await expect(shown(page, 'heading', 'Community Guidelines')).toBeVisible();
  await act(page, 'amara', '/bubbles/6/update_peep_access_level', { peep_id: 1, access_level: 'REMOVED' });
  await expect(page.getByText('This isn’t here any more.').filter({ visible: true })).toBeVisible();
  await expect(shown(page, 'heading', 'Community Guidelines')).toHaveCount(0);
});

test('the card of a gathering closes for those whom its host keeps out', async ({ page }) => {
  await signInQuietly(page, 'Mara', {}, '/gatherings');
  const gathering = page.getByText('First night out without a drink').filter({ visible: true });
  // The listing has to be there before Freya blocks Mara, since the click below opens the card
  // from it.
  await expect(gathering).toBeVisible();
  await act(page, 'freya', '/peeps/1/block', {});
  await gathering.click();
  await expect(page.getByText('This isn’t here any more.')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Request to Join' })).toHaveCount(0);
});

test('whoever is taken into a crew while they look at its card goes on to its chat', async ({ page }) => {
  await signInQuietly(page, 'Mara');
  const crew = await act(page, 'theo', '/gatherings/create_crew', { bubble_id: 1 });
  await page.goto(`/convos/${crew.pk}`);
  await expect(page.getByRole('button', { name: 'Request to Join' })).toBeVisible();
  // With a `crew_id`, the path that founded the crew takes people into it instead. The page isn't
  // reloaded: 'Open Chat' has to appear on the card already open.
  await act(page, 'theo', '/gatherings/create_crew', { crew_id: crew.pk, peep_ids: [1] });
  await page.getByRole('button', { name: 'Open Chat' }).click();
  await expect(page.getByRole('textbox', { name: 'Send a message' })).toBeVisible();
});

test('whoever is removed from a crew is gone for its members', async ({ page }) => {
  await signInQuietly(page, 'Theo');
  const crew = await act(page, 'mara', '/gatherings/create_crew', { bubble_id: 1, peep_ids: [2, 8] });
  const listening = listensForNews(page);
  await page.goto(`/huddles/${crew.pk}/members`);
  await listening;
  const lena = page.getByRole('article', { name: 'Lena' });
  await expect(lena).toBeVisible();
  // Person 8 is Lena, one of the two whom Mara took in when the crew began.
  await act(page, 'mara', `/huddles/${crew.pk}/access_level`, { peep_id: 8, access_level: 'REMOVED' });
  await expect(lena).toHaveCount(0);
});

test('an applicant whom the host lets in on one device isn’t asked about on another', async ({ page }) => {
  await signInQuietly(page, 'Mara');
  // The same id serves as the chat's in the address and as `gathering_id` in the query.
  const pk = await findChat(page, 'mara', 'Dinner for people who know nobody');
  const asked = await act(
    page,
    'mara',
    `/gathering_requests?gathering_id=${pk}&request_type=APPLICATION&status=PENDING`,
  );
  await page.goto(`/convos/${pk}/applications`);
  const accept = page.getByRole('button', { name: 'accept', exact: true });
  // The full number must show before one is answered. With three pending, the page goes from 3
  // accept buttons to 2, and the answered one reads 'ACCEPTED'. At least one must be pending, as
  // the first is used below.
  await expect(accept).toHaveCount(asked.count);
  await act(page, 'mara', `/gathering_requests/${asked.results[0].pk}/respond`, { status: 'ACCEPTED' });
  await expect(page.getByText('ACCEPTED')).toBeVisible();
  await expect(accept).toHaveCount(asked.count - 1);
});
