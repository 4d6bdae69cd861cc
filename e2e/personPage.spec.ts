/*
 * Drives the web app in a browser through people's pages, checking scrolling, reloads, friendship,
 * blocking, reports and Heys. The tests act through the page as Mara or Theo, while `act` asks the
 * server directly, to pick a suitable person, play the other side or read what was stored.
 * `control` plants a server fault just before the press that should meet it. Positions are
 * compared as the distance of a tab from the top of the window, polled because scrolling takes
 * time.
 */
import { expect, type Locator, type Page } from '@playwright/test';

import { leaveAndReturn } from './away';
import { act, control } from './control';
import { signInQuietly } from './signIn';
import { test } from './visitors';

interface Peep {
  pk: number;
  friendship_status?: { is_friend: boolean; can_request: boolean; match_id: number | null };
  pending_supercrush?: object | null;
}

/** Whom Mara may say Hey to, with or without the right to ask for friendship. */
async function findStranger(page: Page, canRequest: boolean, after = 1): Promise<number> {
  for (let pk = after + 1; pk < 40; pk++) {
    const peep = (await act(page, 'mara', `/peeps/${pk}`)) as Peep;
    // Without a friendship status somebody counts as a friend, and so is passed over.
    const { is_friend, can_request, match_id } = peep.friendship_status ?? { is_friend: true };
    if (!is_friend && !match_id && !peep.pending_supercrush && can_request === canRequest) return pk;
  }
  throw new Error('Mara knows everybody');
}

/**
 * Something without a box counts as 0, so a poll for more than 400 goes on until the tab is there.
 */
const topOf = async (locator: Locator) => (await locator.boundingBox())?.y ?? 0;
/**
 * A string matches any part of the name in any case; where that would find too much, the tests use
 * a pattern or `exact`.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

test('the tab bar rides on the photos, lets presses through, and docks', async ({ page }) => {
  // High enough for a person who has a pulse and a full week above the bar.
  await page.setViewportSize({ width: 390, height: 1000 });
  await signInQuietly(page, 'Mara', {}, '/peeps/12');
  const [recent, events] = ['Recent', /Event/].map(name => page.getByRole('tab', { name }));
  await expect.poll(() => topOf(recent)).toBeGreaterThan(400);

  // While it rides, the list below takes the press.
  const { x, y, width, height } = (await events.boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 };
  // A bare mouse click, since a locator's own click would wait for the tab itself to receive the
  // press.
  await page.mouse.click(x + width / 2, y + height / 2);
  await expect(events).toHaveAttribute('aria-selected', 'true');
  await expect.poll(() => topOf(events)).toBe(56);
  await recent.click();
  // Both tabs stand in one row, so the height measured on the events tab holds for this one too.
  await expect.poll(() => topOf(recent)).toBe(y);
  // The wheel turns whatever lies under the mouse, which must be over the page first.
  await page.mouse.move(200, 600);
  await page.mouse.wheel(0, 100);
  await expect.poll(() => topOf(recent)).toBe(y - 100);
  // Far more than is left to scroll: the bar has to stop at 56 and not leave with the photos.
  await page.mouse.wheel(0, 2000);
  await expect.poll(() => topOf(recent)).toBe(56);

  // Opened by its address, this tab is docked from the start, without a press.
  await page.goto('/peeps/12/events_tab');
  await expect(events).toBeInViewport();
  await expect.poll(() => topOf(events)).toBe(56);
});

test('a reloaded page is still there, with the feed beneath it', async ({ page }) => {
  await signInQuietly(page, 'Mara', {}, '/peeps/12');
  const recent = page.getByRole('tab', { name: 'Recent' });
  // Twice, because the page must also survive a reload of what a reload brought back.
  for (let load = 0; load < 2; load++) {
    await expect(recent).toBeVisible();
    await page.reload();
  }
  await expect(recent).toBeVisible();
  // The person's page was opened by its address, yet the feed has to lie beneath it, and a reload
  // there must not bring the person back.
  await page.goBack();
  await expect(recent).toBeHidden();
  await page.reload();
  await expect(page.getByRole('article').first()).toBeVisible();
  await expect(recent).toBeHidden();

  const chats = page.getByRole('tab', { name: /^Chats/ });
  await chats.click();
  await page.reload();
  await expect(chats).toHaveAttribute('aria-selected', 'true');
  await page.goto('/forum_threads/create');
  const post = page.getByPlaceholder('Tap to write');
  await expect(post).toBeVisible();
  await page.reload();
  await expect(post).toBeVisible();
  await page.goto('/bubbles/1/albums');
  const albums = page.getByText('Lanternfall Albums');
  await expect(albums).toBeVisible();
  await page.reload();
  await expect(albums).toBeVisible();
  await page.goto('/bubbles/1');
  const invitation = page.getByRole('dialog').getByRole('button', { name: 'Interested' });
  await expect(invitation).toBeVisible();
  await page.reload();
  await expect(invitation).toBeVisible();
});

test('a page that the browser ended behind others is there again, and "Back" leads to its tab', async ({
  page,
}) => {
  await signInQuietly(page, 'Theo');
  const chats = page.getByRole('tab', { name: /^Chats/ });
  await chats.click();
  await page.getByRole('button', { name: /Emil/ }).first().click();
  const writing = page.getByPlaceholder('Send a message');
  await expect(writing).toBeVisible();
  // It is told that it is hidden, and never that it ends.
  await leaveAndReturn(page, () =>
    page.evaluate(() => window.addEventListener('pagehide', end => end.stopImmediatePropagation(), true)),
  );
  // Another document takes the place of the app, so going back has to bring the chat up again.
  await page.goto('about:blank');
  await page.goBack();
  await expect(writing).toBeVisible();
  // Hidden pages may have such a button as well, and a click demands a single match.
  await page.getByRole('button', { name: 'Back' }).filter({ visible: true }).click();
  await expect(writing).toBeHidden();
  await expect(chats).toHaveAttribute('aria-selected', 'true');
});

test('strangers become friends, or are blocked', async ({ page }) => {
  await signInQuietly(page, 'Mara');
  const known = await findStranger(page, true);
  await page.goto(`/peeps/${known}`);
  // Without `times` the test counts on one failure: the first press meets it, the second gets
  // through.
  await control(page, '/faults', { path: '/friend_requests', status: 500 });
  await button(page, 'add friend').click();
  await expect(page.getByText('Your friend request couldn’t be sent.')).toBeVisible();
  await button(page, 'add friend').click();
  await expect(button(page, 'requested').first()).toBeVisible();
  // `act` takes a handle for whoever acts, and the search gave only a number.
  const { handle } = (await act(page, 'mara', `/peeps/${known}`)) as { handle: string };
  const { pk: me } = (await act(page, 'mara', '/peeps/{me}')) as Peep;
  // The request from the other side meets Mara's own, which makes them friends; the page is opened
  // anew to show it.
  await act(page, handle, '/friend_requests', { peep_to: me });
  await page.goto(`/peeps/${known}`);
  await expect(button(page, /^Friends$/)).toBeVisible();
  await expect(button(page, 'Open Chat')).toBeVisible();

  // A friend link gives anybody the right to ask. Phones' browsers load the page anew when one comes back to it.
  const stranger = await findStranger(page, false);
  await page.goto(`/peeps/${stranger}?can_friend_peep=1`);
  await expect(button(page, 'add friend')).toBeVisible();
  // The right to ask came with the link and has to outlast the reload, as the server itself still
  // denies it.
  await page.reload();
  await button(page, 'add friend').click();
  await expect(button(page, 'requested').first()).toBeVisible();

  await page.getByRole('button', { name: 'More', exact: true }).click();
  await page.getByText(/^Block /).click();
  await button(page, 'Yes').click();
  await expect(page.getByText('Successfully blocked user.')).toBeVisible();
});

test('keys and wheel move a page also beside its column and on the bar below it, but not one under a card', async ({
  page,
}) => {
  await page.setViewportSize({ width: 1280, height: 800 });
  await signInQuietly(page, 'Mara', {}, '/peeps/12');
  const recent = page.getByRole('tab', { name: 'Recent' });
  await expect.poll(() => topOf(recent)).toBeGreaterThan(400);
  const start = await topOf(recent);
  // One press of the arrow key scrolls by 40. From a start of 500 the tab goes to 460, then to 360
  // by the wheel beside the column, and to 310 by the wheel on the bar.
  const y = start - 40;
  // Not up again: Chromium passes over the opposite key while the page comes to rest.
  await page.keyboard.press('ArrowDown');
  await expect.poll(() => topOf(recent)).toBe(y);
  await page.mouse.move(100, 400);
  await page.mouse.wheel(0, 100);
  await expect.poll(() => topOf(recent)).toBe(y - 100);
  const points = button(page, /points$/);
  await points.focus();
  await page.mouse.move(640, 780);
  await page.mouse.wheel(0, 50);

  // The wheel still turns.
  await page.keyboard.press('Enter');
  await expect(page.getByRole('dialog')).toBeVisible();
  await page.mouse.wheel(0, -100);
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toBeHidden();
  // 150 is the 100 and the 50 from before the card opened; the 100 upwards over the card must not
  // count.
  expect(await topOf(recent)).toBe(y - 150);

  await expect(points).toBeFocused();
  // No tab key would soon get there from a long list.
  await page.keyboard.press('Escape');
  await expect(page.getByRole('tab', { name: 'Feed' })).toBeFocused();
});

test('Heys are told once they have arrived, and a report once it was read', async ({ page }) => {
  await signInQuietly(page, 'Mara');
  const stranger = await findStranger(page, false);
  await page.goto(`/peeps/${stranger}`);

  await page.getByRole('button', { name: 'More', exact: true }).click();
  await page.getByText('Report', { exact: true }).click();
  await page.getByPlaceholder('Include more context').fill('Sells umbrellas');
  await control(page, '/faults', { path: '/flag', status: 500 });
  await button(page, 'report').click();
  await expect(page.getByText('Sorry about that, try again later.')).toBeVisible();
  await button(page, 'OK').click();
  // A failed report keeps its words, so that the second press can send them.
  await expect(page.getByPlaceholder('Include more context')).toHaveValue('Sells umbrellas');
  await button(page, 'report').click();
  await expect(page.getByText(/^Thanks for letting us know/)).toBeVisible();

  // Enough failures for repeated tries, so the Super Hey stays on its way until the faults are
  // deleted.
  await control(page, '/faults', { path: '/crush', status: 503, times: 99 });
  await button(page, 'Super Hey').click();
  await page.getByPlaceholder('Include an optional message').fill('Soup?');
  await button(page, 'Send Super Hey').click();
  await expect(page.getByText(/hasn’t arrived yet/)).toBeVisible();
  // Starts after the first stranger, whom the server would offer again since it hasn't got the
  // Super Hey. Opening the address also loads the app anew, which the waiting Super Hey must
  // survive.
  await page.goto(`/peeps/${await findStranger(page, false, stranger)}`);
  await page.getByRole('button', { name: 'Hey', exact: true }).click();
  await page.request.delete('/control/faults');
  // Nobody presses again, so the time has to suffice for the app's own next try.
  await expect(page.getByText(/^You just Super Heyed/)).toBeVisible({ timeout: 15_000 });
  await expect(page.getByText(/^You just Heyed/)).toBeVisible();
  const sent = (await act(page, 'mara', '/peeps/{me}/super_crushes?sent=true')) as object;
  // The list must match in length too: several tries may leave only one Super Hey.
  expect(sent).toMatchObject({ results: [{ super_text: 'Soup?', peep_to: { pk: stranger } }] });
});
