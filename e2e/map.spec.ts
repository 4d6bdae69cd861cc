/*
 * Drives the map and the sheet that slides over it in a real browser. Each test starts with a
 * position downtown, opens the map through openMap and works with locators that look the page up
 * afresh at every use. Where it matters how far the sheet has risen, a test measures the resize
 * handle. Two tests also use act to change or ask things outside the page's own buttons.
 */
import { expect, type Page } from '@playwright/test';

import { act } from './control';
import { signInQuietly } from './signIn';
import { test } from './visitors';

// As sharp as a phone: a map that is drawn without a graphics card grows coarser while it moves.
test.use({ deviceScaleFactor: 2 });

test.beforeEach(async ({ context }) => {
  // Without a graphics card a map takes its time.
  test.slow();
  await context.grantPermissions(['geolocation']);
  // The constant stands further down, which works because this callback runs only after the whole
  // module has been evaluated.
  await context.setGeolocation(DOWNTOWN);
});

const DOWNTOWN = { latitude: 34.0522, longitude: -118.2437 };

const PATIENTLY = { timeout: 30_000 };

async function openMap(page: Page, person: string) {
  await signInQuietly(page, person);
  await page.getByRole('tab', { name: 'Map' }).click();
}

/**
 * A string is matched as part of the name, without regard to case; a pattern is taken as written.
 * The filter leaves out copies that aren't shown, but two visible matches would still make a click
 * fail, since locators are strict.
 */
const card = (page: Page, plan: string | RegExp) =>
  page.getByRole('button', { name: plan }).filter({ visible: true });
/** On the map, where its day has a word; in the sheet it has a date. */
const WARM_UP = /^Moonhouse Warm-Up (today|tomorrow|now)/;
const handle = (page: Page) => page.getByRole('button', { name: 'Resize the sheet' });
/**
 * The distance from the top of the window to the handle, so a higher sheet gives a smaller number:
 * at 150 it stands 300 pixels above one at 450. Undefined when the handle has no box.
 */
const heightOf = async (page: Page) => (await handle(page).boundingBox())?.y;

test('somebody new finds company on the map, and the sheet makes room for it', async ({ page }) => {
  await openMap(page, 'Theo');
  // As tall as on Windows.
  await page.addStyleTag({ content: 'button div { line-height: 1.35 !important }' });
  await expect(card(page, WARM_UP).getByText(/^(today|tomorrow|now)/)).toBeInViewport(PATIENTLY);
  await card(page, 'Moonhouse Warm-Up').click(PATIENTLY);
  const join = page.getByRole('button', { name: 'Join to see group chat' });
  // A click on what still rises would scroll it there.
  await expect(join).toBeInViewport({ ratio: 1, ...PATIENTLY });
  await join.click(PATIENTLY);
  const field = page.getByRole('textbox', { name: 'Send a message' });
  await expect(field).toBeVisible(PATIENTLY);

  // The page of a person lifts the sheet, and is left on the way up.
  await page.getByRole('log').getByRole('button', { name: 'Zola' }).first().click(PATIENTLY);
  await expect(page.getByRole('button', { name: 'add friend' })).toBeVisible(PATIENTLY);
  await page.goBack();
  await expect(field).toBeInViewport({ ratio: 1, ...PATIENTLY });

  // Taken once the message field is wholly in view, and the yardstick for the rest of the test.
  // Were it 300, a lowered sheet would have to pass 500, and one that stays up would have to
  // remain under 310.
  const raised = await heightOf(page);
  // Presses the map, rests a tenth of a second, pulls it 80 pixels to the right and lets go. The
  // sheet sinks in answer, and the poll holds the test until it is low, so the next step doesn't
  // meet it halfway.
  const dragMap = async () => {
    await page.mouse.move(40, 200);
    await page.mouse.down();
    await page.waitForTimeout(100);
    await page.mouse.move(120, 200, { steps: 10 });
    await page.mouse.up();
    await expect.poll(() => heightOf(page), PATIENTLY).toBeGreaterThan((raised ?? 0) + 200);
  };
  await dragMap();

  await card(page, WARM_UP).click(PATIENTLY);
  await expect.poll(() => heightOf(page), PATIENTLY).toBeLessThan((raised ?? 0) + 300);

  await page.goBack();
  await expect(page.getByRole('button', { name: /’s week$/ }).first()).toBeVisible();

  // The sheet is low when the chat is drawn again.
  await card(page, WARM_UP).click(PATIENTLY);
  await expect(page.getByRole('log').getByText('I’ll be in the piano')).toBeVisible(PATIENTLY);

  // A sheet that stands higher already stays there.
  await page.goBack();
  await handle(page).click();
  await expect.poll(() => heightOf(page), PATIENTLY).toBeLessThan((raised ?? 0) + 10);
  await card(page, WARM_UP).click(PATIENTLY);
  // The limit already holds before the card is opened, so a poll would pass at once. A fixed
  // second gives an unwanted movement the time to show.
  await page.waitForTimeout(1000);
  expect(await heightOf(page)).toBeLessThan((raised ?? 0) + 10);

  // A low one makes room for the event's menu.
  await page.goBack();
  await card(page, WARM_UP).click(PATIENTLY);
  await expect(field).toBeVisible(PATIENTLY);
  await dragMap();
  await page.getByRole('button', { name: 'More', exact: true }).click();
  await expect(page.getByRole('button', { name: 'Leave' })).toBeInViewport({ ratio: 1, ...PATIENTLY });
});

test('what one begins to write to an event is there on the map and among the chats', async ({ page }) => {
  await openMap(page, 'Theo');
  await card(page, 'Moonhouse Warm-Up').click(PATIENTLY);
  const join = page.getByRole('button', { name: 'Join to see group chat' });
  await expect(join).toBeInViewport({ ratio: 1, ...PATIENTLY });
  await join.click(PATIENTLY);
  // This one locator finds the field on the map and later in the chats. The filter keeps a hidden
  // one on another screen from being counted.
  const field = page.getByRole('textbox', { name: 'Send a message' }).filter({ visible: true });
  await expect(field).toBeVisible(PATIENTLY);

  const openFromChats = async () => {
    await page.getByRole('tab', { name: /^Chats/ }).click();
    await page.getByRole('searchbox', { name: 'Your Convos' }).fill('Moonhouse');
    // Until the list has narrowed, the row moves away from under the finger.
    await expect(page.getByText('All Results for "Moonhouse" (1)')).toBeVisible(PATIENTLY);
    await card(page, /Moonhouse Warm-Up/).click(PATIENTLY);
  };
  await openFromChats();
  await field.fill('Who brings the lamp?');
  await page.goBack();
  await page.getByRole('tab', { name: 'Map' }).click();
  await expect(field).toHaveValue('Who brings the lamp?');
  await page.goBack();
  // The map's field must be gone before the chats open, or the last check could read its text from
  // the screen that is being left.
  await expect(field).toBeHidden();
  await openFromChats();
  await expect(field).toHaveValue('Who brings the lamp?');
});

test('whoever tells of tomorrow sees the hour above the message, and a reloaded page doesn’t turn it into now', async ({
  page,
}) => {
  // What a phone's browser leaves between its own bars.
  await page.setViewportSize({ width: 390, height: 664 });
  await openMap(page, 'Mara');
  await page.getByRole('button', { name: 'Say where you are' }).click();
  // Keys and screen readers reach no more than the dialog.
  await expect(page.getByRole('dialog').getByRole('textbox')).toBeFocused(PATIENTLY);
  await page.getByRole('checkbox', { name: 'Tomorrow' }).click(PATIENTLY);
  await page.getByRole('button', { name: /^Spin Cycle Laundromat/ }).click(PATIENTLY);
  await page.getByRole('button', { name: 'Next' }).click();
  const hour = page.getByRole('button', { name: 'Tomorrow at 8:00 PM' });
  await expect(page.getByRole('textbox', { name: 'Add a Message' })).toBeFocused(PATIENTLY);
  await expect(hour).toBeInViewport(PATIENTLY);
  // A reload throws away what the page held in memory, so the hour seen afterwards has to come
  // from something that outlasts it.
  await page.reload();
  await expect(hour).toBeInViewport(PATIENTLY);
});

test('a form on the map stays in sight when one turns the phone', async ({ page }) => {
  await openMap(page, 'Mara');
  await page.getByRole('button', { name: 'Say where you are' }).click(PATIENTLY);
  await page.getByRole('button', { name: 'More', exact: true }).click(PATIENTLY);
  const name = page.getByRole('textbox', { name: 'Name' });
  await expect(name).toBeInViewport({ ratio: 1, ...PATIENTLY });
  await page.setViewportSize({ width: 844, height: 390 });
  // The window is now 390 pixels high. With the handle in the top 150 of them, more than 240 are
  // left below it for the form.
  await expect.poll(() => heightOf(page)).toBeLessThan(150);
  // Scrolling and looking are repeated as a pair, because a layout that still settles can carry
  // the field off between the two.
  await expect(async () => {
    await name.scrollIntoViewIfNeeded();
    await expect(name).toBeInViewport({ ratio: 1, timeout: 1000 });
  }).toPass({ timeout: 10_000 });
});

test('a city brings its people, events and invitations; a search narrows the map', async ({ page }) => {
  await openMap(page, 'Mara');
  await page.getByRole('button', { name: 'Nearby' }).click();
  await page.getByRole('radio', { name: 'Alder Bay' }).click();
  await expect(page.getByText(/mutual friend/).first()).toBeVisible(PATIENTLY);
  await expect(page.getByRole('button', { name: 'Alder Bay', exact: true })).toBeVisible();
  await page.reload();
  await page.getByRole('tab', { name: 'Map' }).click();
  await expect(page.getByRole('tab', { name: 'Events' })).toBeAttached(PATIENTLY);
  // The browser's own bar comes while the sheet still rises.
  await page.setViewportSize({ width: 390, height: 800 });
  await expect(page.getByText(/mutual friend/).first()).toBeInViewport(PATIENTLY);

  await card(page, /^Noor$/).click(PATIENTLY);
  await expect(page.getByText('@noor').filter({ visible: true }).first()).toBeVisible(PATIENTLY);
  await page.goBack();

  await page.getByRole('tab', { name: 'Events' }).click();
  const join = page.getByRole('button', { name: 'join', exact: true });
  await expect(join.first()).toBeVisible(PATIENTLY);
  await page.getByRole('checkbox', { name: 'joined' }).click();
  await expect(join).toHaveCount(0);

  const joined = page.getByRole('article', { name: 'Roller Disco for Beginners' });
  await expect(joined).toBeVisible();
  // Looks the event up to learn its pk, then calls its join path with active set to 0. That the
  // article is gone is checked only after the invitations have been visited and left.
  const { results } = await act(page, 'mara', '/plans?q=Roller Disco&has_huddle_primary=1');
  await act(page, 'mara', `/plans/${results[0].pk}/join`, { active: 0 });

  await page.getByRole('button', { name: 'Invites, 2' }).click();
  await page.getByRole('button', { name: 'ignore', exact: true }).first().click();
  await page.goBack();
  await expect(page.getByRole('button', { name: 'Invites, 1' })).toBeVisible();
  await expect(joined).toHaveCount(0);

  // At least one cached entry is demanded first, so that the zeros after the search tell of a
  // narrowed map and not of one that never loaded. A 7 or a 10 fits the pattern, a lone 0 doesn't.
  await expect(page.getByText(/[1-9]\d* cached/)).toBeVisible(PATIENTLY);
  await page.getByRole('button', { name: 'Filter' }).click();
  await page.getByRole('searchbox', { name: 'Search Events' }).fill('no such plan');
  await page.getByRole('tab', { name: 'all' }).click();
  await expect(page.getByText(/0\/0 fetching\s+0 cached/)).toBeVisible(PATIENTLY);
});

test('whoever asks the map where they are reads that it may not know, and is found once it may', async ({
  page,
  context,
}) => {
  // Undoes the grant from beforeEach before the map opens, so the first press finds the page
  // without permission.
  await context.clearPermissions();
  await openMap(page, 'Theo');
  await page.getByRole('button', { name: 'Where I am' }).click(PATIENTLY);
  await expect(page.getByText('Location Permissions Disabled')).toBeVisible();
  await page.getByRole('button', { name: 'OK', exact: true }).click();
  // Null makes Playwright report the position as unavailable. With the permission given back, the
  // second press fails for another reason than the first and gets another message.
  await context.setGeolocation(null);
  await context.grantPermissions(['geolocation']);
  await page.getByRole('button', { name: 'Where I am' }).click();
  await expect(page.getByText('Is its location switched on?')).toBeVisible();
  // No press follows, so the map has to take up the new position by itself.
  await context.setGeolocation(DOWNTOWN);
  // From afar it stands together with others.
  await expect(card(page, /^Paper Moon Cinema$/)).toBeVisible(PATIENTLY);
});

test('on a small phone one reads a weekly story on the map, and the chat of an event that one joins', async ({
  page,
}) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await openMap(page, 'Theo');
  await page.getByRole('button', { name: 'Mara’s week' }).click(PATIENTLY);
  const words = page.getByRole('article').getByText(/^Swim, dance/);
  await expect(words).toBeInViewport({ ratio: 1, ...PATIENTLY });
  await page.goBack();
  await card(page, 'Moonhouse Warm-Up').click(PATIENTLY);
  const join = page.getByRole('button', { name: 'Join to see group chat' });
  await expect(join).toBeInViewport({ ratio: 1, ...PATIENTLY });
  await join.click(PATIENTLY);
  await expect(page.getByRole('log').getByText('I’ll be in the piano')).toBeInViewport({
    ratio: 1,
    ...PATIENTLY,
  });
  // What comes meanwhile leaves the buttons of the risen sheet free.
  const [chat] = (await act(page, 'theo', '/convos/recent_matches')).results;
  await act(page, chat.peep.handle, '/peeps/{me}/messages', { convo_id: chat.pk, message: 'Where are you?' });
  const back = await page.getByRole('button', { name: 'Back' }).boundingBox();
  const banner = page.getByRole('status').filter({ hasText: 'Where are you?' });
  // The banner must start below the middle of the Back button: with the button at 20 and 48 high,
  // beyond 44. Infinity stands in for a button without a box, so the check can't pass by accident
  // then.
  await expect
    .poll(async () => (await banner.boundingBox())?.y)
    .toBeGreaterThan((back?.y ?? Infinity) + (back?.height ?? 0) / 2);
});
