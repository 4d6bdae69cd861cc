/*
 * These tests cover the first screen and its neighbours: hints, feeds, rows that scroll sideways,
 * search, the market and notifications. Most of them open the page as a seeded person, let
 * something happen elsewhere through `act`, `control` or a return from another app, and check what
 * has moved, stayed or been counted. `swipe` and `putFinger` send touches where a mouse wouldn't
 * do. Since gestures can come too early for the page, they are often repeated inside `toPass`
 * until their effect shows.
 */
import { expect, type Page } from '@playwright/test';

import { leaveAndReturn } from './away';
import { act, control, openNotice } from './control';
import { putFinger, swipe } from './finger';
import { signIn, signInQuietly } from './signIn';
import { test } from './visitors';

/**
 * The key in `localStorage` under which the page keeps its state as text.
 */
const STORED = 'zephora-state';

const openAsMara = (page: Page) => signInQuietly(page, 'Mara');

/**
 * The default stands before the spread, so a caller can replace it: `{ times: 2 }` makes the fault
 * happen twice.
 */
const fault = (page: Page, data: object) => control(page, '/faults', { times: 1, ...data });
const postBy = (page: Page, name: string) => page.getByRole('article', { name: `Post by ${name}` }).first();
/**
 * The name is matched in part, so 'Notifications' also finds 'Notifications, 3 new'. Tests that
 * care about the number ask for the whole name themselves.
 */
const tab = (page: Page, name: string) => page.getByRole('tab', { name });

const pullDown = (page: Page, distance: number) => swipe(page, { x: 200, y: 300 }, 0, distance);

test('new people are shown around, one hint after the other, once', async ({ page }) => {
  await signIn(page, 'Theo');
  const hint = page.getByRole('dialog');
  const gotIt = hint.getByRole('button', { name: 'got it' });
  // Two hints at once would fail here, because a check wants to find just one.
  // The sign-in window may still be fading behind the first one.
  await expect(hint.filter({ hasText: 'Welcome to Zephora!' })).toBeVisible();
  await hint.getByRole('button', { name: 'Local Events & Plans' }).click();
  await expect(hint).toContainText('This is your Home Feed');
  await gotIt.click();
  await expect(hint).toContainText('Verify your phone number');
  await hint.getByRole('button', { name: 'Close' }).click();
  // `gotIt` belongs to whichever hint is open, so each text has to be seen before the press.
  // Otherwise one press could answer the wrong hint.
  for (const text of ['Check out local next', 'Find events, festivals']) {
    await expect(hint).toContainText(text);
    await gotIt.click();
  }
  await tab(page, 'Local').click();
  for (const text of ['This is Zephora Local', 'Check out friends next', "who's around you"]) {
    await expect(hint).toContainText(text);
    await gotIt.click();
  }
  await expect(hint).toBeHidden();
  // The page must have written down the last hint before it is loaded again, or the hint could
  // come back. The key is handed over because the function runs in the browser, where `STORED`
  // doesn't exist.
  await page.waitForFunction(key => localStorage.getItem(key)?.includes('"PeopleTabTooltip":true'), STORED);

  await page.reload();
  await expect(postBy(page, 'Vera')).toBeVisible();
  // A check for something hidden passes at once, so a hint that comes late gets a second and a
  // half to show itself.
  await page.waitForTimeout(1500);
  await expect(hint).toBeHidden();
});

test('an evening begins at home', async ({ page }) => {
  await openAsMara(page);
  await expect(page.getByText('Happening soon')).toBeVisible();
  const post = postBy(page, 'Vera');
  // Reads the number out of the post's text: '12 upvotes' gives 12. Without a match it is `NaN`,
  // and the check after the press fails.
  const upvotes = async () => Number(/(\d+) upvotes/.exec((await post.textContent()) ?? '')?.[1]);
  const before = await upvotes();
  await post.getByRole('button', { name: 'Upvote' }).click();
  await expect(post).toContainText(`${before + 1} upvotes`);

  // A glance at another app costs nobody their place, whatever comes meanwhile.
  const glance = () =>
    leaveAndReturn(page, () =>
      act(page, 'theo', '/forum_threads', { message: 'Who is awake?', show_on_timeline: true }),
    );
  await page.mouse.move(200, 500);
  await page.mouse.wheel(0, 1500);
  const read = page.getByText('The taco map has 100 pins');
  await expect(read).toBeInViewport();
  const { y } = (await read.boundingBox()) ?? {};
  // Listening starts before the return, because the feed is asked for as soon as the page is back.
  const answer = page.waitForResponse(/home_feed/);
  await glance();
  await answer;
  await page.waitForTimeout(1000);
  // Theo's new post belongs above what is being read. The text must stand at the very same height,
  // so the page has to make up for anything added there.
  expect((await read.boundingBox())?.y).toBe(y);

  // More of the feed comes while it is scrolled.
  const more = page.waitForResponse(response => response.url().includes('offset=20'));
  const oldest = page.getByText('3 months ago').last();
  // Each try scrolls a bit further, and the short timeout keeps the tries quick. The wait for the
  // next page was set up above, since the scrolling itself triggers it.
  await expect(async () => {
    await page.mouse.wheel(0, 2000);
    await expect(oldest).toBeInViewport({ timeout: 200 });
  }).toPass();
  await more;

  await glance();
  await page.waitForTimeout(1000);
  await expect(oldest).toBeInViewport();
});

test('the first screen asks for no further pages while another one is open', async ({ page }) => {
  await page.setViewportSize({ width: 390, height: 1000 });
  const further: string[] = [];
  // Listens from before the sign-in, so that an early request is noticed, too.
  page.on('request', request => {
    if (/home_feed.*offset/.test(request.url())) further.push(request.url());
  });
  await signInQuietly(page, 'Theo', {}, '/settings');
  await expect(page.getByRole('heading', { name: 'Settings' })).toBeVisible();
  await page.waitForTimeout(1000);
  expect(further).toEqual([]);

  await page.getByRole('button', { name: 'Back' }).click();
  await page.mouse.move(200, 500);
  await expect(async () => {
    await page.mouse.wheel(0, 2000);
    // This also shows that the pattern does catch such requests, and that the empty list above
    // meant something.
    expect(further).not.toEqual([]);
  }).toPass();
});

test('what others end closes its page, and has left the first screen when one is back', async ({ page }) => {
  await signInQuietly(page, 'Mara', {}, '/plans/6');
  await expect(page.getByText('Sizes 4 to 13 to borrow')).toBeVisible();
  // Somebody else deletes the event while its page is open, and the page has to notice without
  // being loaded again.
  await control(page, '/act', { person: 'anika', method: 'DELETE', path: '/plans/6' });
  await expect(page.getByText('This isn’t here any more.')).toBeVisible();

  await page.goto('/');
  const opening = page.getByRole('button', { name: /^Rooftop Season Opening/ });
  await expect(opening).toBeVisible();
  await expect(postBy(page, 'Vera')).toBeVisible();
  // The first screen is left before the deletions, so the changes reach it while another tab is in
  // front.
  await tab(page, 'Profile').click();
  await control(page, '/act', { person: 'camila', method: 'DELETE', path: '/plans/1' });
  await control(page, '/act', { person: 'vera', method: 'DELETE', path: '/forum_threads/50' });
  await tab(page, 'Feed').click();
  await expect(opening).toHaveCount(0);
  await expect(postBy(page, 'Vera')).toHaveCount(0);
});

test('the neighbourhood has a market, and can be searched', async ({ page }) => {
  await openAsMara(page);
  await tab(page, 'Local').click();
  await expect(postBy(page, 'Vera')).toBeVisible();
  await page.mouse.move(200, 500);
  await page.mouse.wheel(0, 600);
  await expect(tab(page, 'Marketplace')).not.toBeInViewport();
  // A short way back up is enough to bring the tabs into reach again, though the list is still
  // scrolled down.
  await page.mouse.wheel(0, -100);
  await tab(page, 'Marketplace').click();
  // Another view begins with its first post, however far the last one was read.
  const offer = page.getByRole('article').filter({ hasText: 'studio headphones' });
  await expect(offer.getByRole('link', { name: /^Malik/ })).toBeInViewport();
  await expect(offer.getByRole('button', { name: 'Vouch' })).toBeVisible();
  await expect(postBy(page, 'Vera')).not.toBeInViewport();

  const search = page.getByRole('searchbox', { name: 'Search' });
  await search.fill('no such thing');
  await expect(page.getByText('No results')).toBeVisible();
  await page.getByRole('button', { name: 'Clear search' }).click();
  await expect(offer).toBeVisible();

  // The answer to the search is awaited, so that the notice really meets a filtered list. The
  // notice must then empty the search and show its post.
  const found = page.waitForResponse(/q=headphones/);
  await search.fill('headphones');
  await found;
  await openNotice(page, 'mara', 'zephora://zephora_local?initialForumthreadId=50');
  await expect(postBy(page, 'Vera')).toBeInViewport();
  await expect(search).toHaveValue('');
});

test('a row that is pulled past its end opens its full list', async ({ page }) => {
  await signInQuietly(page, 'Mara', {}, '/explore');
  const title = page.getByRole('button', { name: /^Group Chats/ });
  await expect(title).toBeVisible();
  const top = (await title.boundingBox())?.y ?? 0;
  await expect(async () => {
    // The finger goes down 80 pixels below the title, inside the row, and moves from 340 to 40.
    const finger = await putFinger(page, 340, top + 80);
    await finger.move(-300, 0);
    // It may rest there.
    await page.waitForTimeout(200);
    // The words must be fully visible before the finger is lifted, for lifting is what opens the
    // list. It is lifted after a failed check as well, since a finger left on the screen would
    // disturb the next try.
    await expect(title.getByText('Release for more'))
      .toHaveCSS('opacity', '1', { timeout: 200 })
      .finally(finger.lift);
  }).toPass();
  await expect(tab(page, 'Groups')).toHaveAttribute('aria-selected', 'true');
});

test('a row in which one has read on begins with what is next on the following day', async ({ page }) => {
  // The clock has to be replaced before the page loads, so that the page's own times and timers
  // follow it.
  await page.clock.install();
  // These times lie 48 hours ahead, beyond the 13 hours that the test lets pass. The prompts thus
  // count as recently shown throughout and don't cover the row.
  const asked = { lastPromptedMs: Date.now() + 48 * 3_600_000 };
  const user = { lastPromptPhoneVerifyMs: asked.lastPromptedMs };
  await signInQuietly(page, 'Mara', { user, plans: asked, friendAdd: asked });
  const next = page.getByRole('button', { name: /^Rooftop Season Opening/ });
  await expect(next).toBeInViewport();
  await expect(async () => {
    const { x, y } = (await page.getByText('Happening soon').boundingBox()) ?? { x: 0, y: 0 };
    // Fingers drift, which must not pull the list.
    await swipe(page, { x: x + 330, y: y + 80 }, -300, 20);
    await expect(next).not.toBeInViewport({ timeout: 500 });
  }).toPass();
  // Moves the page's clock on while the page is left, so that it learns of the lost hours on its
  // return.
  const beAwayFor = (hours: number) => leaveAndReturn(page, () => page.clock.fastForward(hours * 3_600_000));
  await beAwayFor(1);
  await expect(next).not.toBeInViewport();
  // One hour changes nothing. Twelve more, thirteen in all, must bring the row back to its
  // beginning.
  await beAwayFor(12);
  await expect(next).toBeInViewport();
});

test('a search for events stays as it was while one looks at another tab', async ({ page }) => {
  await openAsMara(page);
  await page.goto('/explore/events');
  const thisWeek = page.getByRole('checkbox', { name: 'This Week' });
  await thisWeek.click();
  await tab(page, 'Groups').click();
  // The other tab is beside the view, not gone, so the test asks what is in the viewport rather
  // than what is hidden.
  await expect(thisWeek).not.toBeInViewport();
  await tab(page, 'Local Events').click();
  await expect(thisWeek).toBeInViewport();
  await expect(thisWeek).toBeChecked();

  // What leads to all events is not about the last search.
  const search = page.getByRole('searchbox', { name: 'Search' });
  await search.fill('no such thing');
  await expect(page.getByText('Nothing matches your search')).toBeVisible();
  await tab(page, 'Feed').click();
  await page.getByRole('button', { name: /^Happening soon/ }).click();
  await expect(search).toBeEmpty();
  await expect(page.getByRole('article').first()).toBeInViewport();
});

test('whoever lands in another city finds the events there, and nobody who is near the last one', async ({
  page,
  context,
}) => {
  await openAsMara(page);
  await expect(postBy(page, 'Vera')).toBeVisible();
  // In the settings beside the address of the page.
  await context.setGeolocation({ latitude: 34.05, longitude: -118.24 });
  await context.grantPermissions(['geolocation']);
  await tab(page, 'People').click();
  await page.getByRole('button', { name: 'Filter' }).click();
  // One step to the left makes the distance 249 miles, which proves that the filter has taken the
  // key press.
  await page.getByRole('slider', { name: 'Distance' }).press('ArrowLeft');
  await page.getByRole('button', { name: 'Confirm' }).click();
  await expect(page.getByText('249 miles', { exact: true })).toBeVisible();
  await tab(page, 'Explore').click();
  await tab(page, 'Local Events').click();
  const first = page.getByRole('article').first();
  await expect(first).toContainText(/\d mi/);
  await expect(first).not.toContainText('Casa da Rosa');
  // The position changes while the page is left, and the list of events has to follow on return
  // without a new search.
  await leaveAndReturn(page, () => context.setGeolocation({ latitude: 38.72, longitude: -9.14 }));
  await expect(first).toContainText('Casa da Rosa');
  await tab(page, 'Feed').click();
  await expect(page.getByText("That's everyone for now!")).toBeVisible();
});

test('a feed that fails says so, and is there again', async ({ page }) => {
  await openAsMara(page);
  await fault(page, { path: 'friends_feed', status: 500 });
  // The stories fail twice, once more than the feed. The posts are therefore back after `try
  // again` while the stories are still missing, and those return when the tab is opened anew.
  await fault(page, { path: 'containers?friends_only', status: 500, times: 2 });
  await tab(page, 'Friends').click();
  // The place says it, and nothing else.
  await page.getByRole('button', { name: /^try again$/i }).click();
  await expect(postBy(page, 'Vera')).toBeVisible();
  const stories = page.getByRole('button', { name: /’s week$/ }).filter({ visible: true });
  await expect(stories).toHaveCount(0);
  await tab(page, 'Home').click();
  await expect(stories).not.toHaveCount(0);
  await tab(page, 'Friends').click();
  await expect(stories).not.toHaveCount(0);

  // A list can be pulled once its last refresh has come to its end.
  await expect(async () => {
    // The wait and the pull start together, and a pull that brings no request within a second is
    // tried again.
    const refreshed = page.waitForResponse(/friends_feed/, { timeout: 1000 });
    await Promise.all([refreshed, pullDown(page, 260)]);
  }).toPass();
  // Twenty broken answers last for as many pulls as the loop may need. The posts that were loaded
  // before must stay in spite of the alert.
  await fault(page, { path: 'friends_feed', broken: 'text', times: 20 });
  await expect(async () => {
    await pullDown(page, 260);
    await expect(page.getByRole('alert')).toContainText('No answer', { timeout: 1000 });
  }).toPass();
  await expect(postBy(page, 'Vera')).toBeVisible();
});

test('in a wide window the weekly stories fill their row, also when it was drawn below another page', async ({
  page,
}) => {
  await page.setViewportSize({ width: 1440, height: 900 });
  await signInQuietly(page, 'Mara', {}, '/settings');
  // Asks only that the story is in the document, because the settings lie over it. The row has
  // then been drawn under another page, which is the case in question.
  await expect(page.getByLabel('Theo’s week')).toBeAttached();
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page.getByRole('button', { name: 'Ivy’s week' })).toBeVisible();
});

test('notifications are noticed, read and followed', async ({ page }) => {
  await openAsMara(page);
  // Counting starts at three. Looking at the tab takes off one, and the two friend requests remain
  // until they are settled.
  await page.getByRole('tab', { name: 'Notifications, 3 new' }).click();
  await expect(page.getByRole('tab', { name: 'Notifications', exact: true })).toBeVisible();
  const news = page.getByRole('button', { name: /Theo is going out this week/ });
  await expect(news.getByRole('img', { name: 'New' })).toBeVisible();
  await tab(page, 'Feed').click();
  // The friend requests are still waiting.
  await expect(page.getByRole('tab', { name: 'Notifications, 2 new' })).toBeVisible();
  // On another device the user blocks one of those who ask.
  const { results } = await act(page, 'mara', '/friend_requests');
  // Blocking one of the two who ask takes the number from 2 to 1.
  await act(page, 'mara', `/peeps/${results[0].peep_from.pk}/block`, { active: true });
  await expect(page.getByRole('tab', { name: 'Notifications, 1 new' })).toBeVisible();
  // Nor does it count what somebody did who is blocked since.
  await act(page, 'vera', '/plans/2/join', { active: true });
  await expect(page.getByRole('tab', { name: 'Notifications, 2 new' })).toBeVisible();
  const { pk: vera } = await act(page, 'vera', '/peeps/{me}');
  await act(page, 'mara', `/peeps/${vera}/block`, {});
  await expect(page.getByRole('tab', { name: 'Notifications, 1 new' })).toBeVisible();

  await tab(page, 'Notifications').click();
  // The page is left by this very press, so the test waits until the server has been told before
  // it goes back.
  const seen = page.waitForResponse(/mark_seen/);
  await news.click();
  await seen;
  await page.goBack();
  await expect(news).toBeVisible();
  await expect(news.getByRole('img', { name: 'New' })).toBeHidden();

  // However many arrive meanwhile, the oldest can still be read.
  const oldest = (await page.getByRole('button', { name: / ago$/ }).last().innerText()).split('\n')[0];
  const strangers = 'andre camila clara dev eli felix hana hugo luca nadia olive';
  // Eleven requests are sent one after the other, which pushes the oldest notification further
  // down.
  for (const handle of strangers.split(' ')) await act(page, handle, '/friend_requests', { peep_to: 1 });
  await tab(page, 'Feed').click();
  await tab(page, 'Notifications').click();
  // What is read on another device is read here, too.
  const [latest] = (await act(page, 'mara', '/peeps/{me}/notifications')).results;
  const isNew = page.getByRole('button', { name: latest.text }).getByRole('img', { name: 'New' });
  // The mark is seen first, so that its absence after `mark_seen` comes from the other device and
  // not from a list that wasn't ready.
  await expect(isNew).toHaveCount(1);
  await act(page, 'mara', `/notifications/${latest.pk}/mark_seen`, {});
  await expect(isNew).toHaveCount(0);
  await expect(async () => {
    // Each swipe moves the finger up from 600 to 100, and it is repeated until the oldest
    // notification has come into view.
    await swipe(page, { x: 200, y: 600 }, 0, -500);
    await expect(page.getByText(oldest)).toBeInViewport({ timeout: 500 });
  }).toPass();

  // Whoever comes for what is new finds it, however far down they had read.
  await tab(page, 'Feed').click();
  await act(page, 'olive', '/plans/2/join', { active: true });
  // One friend request left from before, eleven from the strangers and Olive's joining make 13.
  await page.getByRole('tab', { name: 'Notifications, 13 new' }).click();
  await expect(page.getByRole('button', { name: /Olive joined/ })).toBeInViewport();
});

test('a row follows the mouse, also to its end, and doesn’t turn the page', async ({ page }) => {
  await page.setViewportSize({ width: 720, height: 900 });
  await signInQuietly(page, 'Mara');
  const story = page.getByRole('button', { name: 'Freya’s week' });
  // Rounded, because a box may begin at a fraction of a pixel and the position is compared exactly
  // below.
  const xOf = async () => Math.round((await story.boundingBox())?.x ?? 0);
  await expect(story).toBeVisible();
  const x = await xOf();
  const drag = async (byX: number) => {
    await page.mouse.move(650, 100);
    await page.mouse.down();
    // Goes in ten steps and drifts down by 5 pixels, as a hand would. A single jump would give the
    // row little to follow.
    await page.mouse.move(650 + byX, 105, { steps: 10 });
    // Whoever rests before letting go doesn't throw anything, either.
    await page.waitForTimeout(100);
    await page.mouse.up();
  };
  await drag(-200);
  // The row must move as far as the mouse did, 200 pixels, and no further once it is let go.
  await expect.poll(xOf).toBe(x - 200);
  // Four times 600 pixels are meant to reach the end of the row. Pulling on there must not turn to
  // the next tab, so Home has to be selected still.
  for (let times = 0; times < 4; times++) await drag(-600);
  await expect(page.getByRole('button', { name: 'what are plans?' })).toBeInViewport({ ratio: 1 });
  await expect(page.getByRole('tab', { name: 'Home' })).toHaveAttribute('aria-selected', 'true');
});
