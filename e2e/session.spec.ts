/*
 * Drives the app in a real browser through signing in, signing out and coming back, and checks
 * what stays in local storage and what has gone. From the third test on, Mara is signed in with
 * signInQuietly; then the server is bent through `control`, or the browser through Playwright, and
 * the page has to cope. To change from one person to the next, logOut comes first and ends on the
 * sign-in screen, where signInAgain starts.
 */
import { expect, type Page } from '@playwright/test';

import { turnPage } from './away';
import { control, openNotice } from './control';
import { signIn, signInQuietly } from './signIn';
import { test } from './visitors';

const signInButton = (page: Page) => page.getByRole('button', { name: 'Sign in with Facebook' });
const profile = (page: Page) => page.getByRole('tab', { name: /^Profile/ });
/** Who has never been here before is greeted. */
const welcome = (page: Page) => page.getByText('Welcome to Zephora!');
/**
 * The values in local storage are JSON text themselves, so a second stringify escapes their
 * quotes. That is why the tests look for `\"vxPk\":null` with backslashes.
 */
const stored = (page: Page) => page.evaluate(() => JSON.stringify(localStorage));

/**
 * Needs a page that shows the tabs. The last press is looked up inside the alertdialog because the
 * button behind it has the same name, and waiting for the sign-in button lets the caller go
 * straight on to signInAgain.
 */
async function logOut(page: Page) {
  await profile(page).click();
  await page.getByRole('button', { name: 'Settings' }).click();
  await page.getByRole('button', { name: 'Log Out' }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Log Out' }).click();
  await expect(signInButton(page)).toBeVisible();
}

/**
 * signIn can't do this: it waits for "Agree", which a browser that has agreed before doesn't show
 * again.
 */
async function signInAgain(page: Page, person: string) {
  await signInButton(page).click();
  await page.getByRole('button', { name: person }).click();
}

test('the terms are asked for once, and a sign-in can be cancelled', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('button', { name: 'Agree' }).click();
  await page.reload();
  await expect(signInButton(page)).toBeVisible();
  // Checked after the sign-in button is there, since a page that is still loading has no "Agree"
  // either.
  await expect(page.getByRole('button', { name: 'Agree' })).toHaveCount(0);

  // The pieces that fly on this page would make it wider than the phone.
  expect(await page.evaluate(() => window.innerWidth)).toBe(page.viewportSize()?.width);
  await signInButton(page).click();
  await page.getByRole('button', { name: 'Cancel' }).click();
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
  await expect(signInButton(page)).toBeEnabled();
});

test('a browser that refuses to keep anything asks for the terms and lets one in', async ({ page }) => {
  // An init script runs before the page's own scripts at each load, so the app meets the refusal
  // at its first look at the storage.
  await page.addInitScript(() => {
    // As a getter it throws as soon as `window.localStorage` is touched, before any getItem.
    const refuse = () => {
      throw new DOMException('Access is denied', 'SecurityError');
    };
    for (const name of ['localStorage', 'sessionStorage'])
      Object.defineProperty(window, name, { get: refuse });
  });
  // signInQuietly would fail here, as it reads and writes local storage itself.
  await signIn(page, 'Mara');
  await expect(page.getByText('What would you like to check out first?')).toBeVisible();
});

test('nothing of one person remains for the next', async ({ page }) => {
  await signInQuietly(page, 'Mara');
  await profile(page).click();
  await expect(page.getByText(/^Brings a spare jacket/).first()).toBeVisible();
  await page.reload();
  await expect(page.getByRole('tab', { name: /^Feed/ })).toBeVisible();

  await page.goto('/forum_threads/create');
  await page.getByPlaceholder('Tap to write').fill('Half a secret');
  // Leaving before the draft is stored would let the later check for its absence pass without
  // proving anything.
  await expect.poll(() => stored(page)).toContain('Half a secret');
  await page.goto('/');
  // The server fails the sign-out, yet logOut still has to reach the sign-in screen and the
  // storage has to be emptied.
  await control(page, '/faults', { path: 'identity/sign-out', status: 500 });
  await logOut(page);
  await expect.poll(() => stored(page)).toContain('\\"vxPk\\":null');
  await expect.poll(() => stored(page)).not.toContain('Half a secret');

  await signInAgain(page, 'Theo');
  await expect(welcome(page)).toBeVisible();
  expect(await stored(page)).not.toContain('personKey');
  // A fresh load builds the screens from what was kept, which is where a leftover of Mara would
  // surface.
  await page.goto('/');
  await expect(page.getByText(/^Brings a spare jacket/)).toHaveCount(0);
});

test('a sign-in outlives a server that can’t renew it for a while', async ({ page }) => {
  await signInQuietly(page, 'Mara');
  // None of these answers may be taken for the end of the sign-in; `vxPk` would be null in the
  // storage if one were.
  for (const status of [500, 503, 429, 403])
    await control(page, '/faults', { path: 'identity/refresh', status });
  await page.reload();
  await profile(page).click();
  await expect(page.getByText(/^Brings a spare jacket/).first()).toBeVisible();
  await page.getByRole('tab', { name: /^Notifications/ }).click();
  await expect(page.getByText(/ is going out this week/).first()).toBeVisible();
  expect(await stored(page)).not.toContain('\\"vxPk\\":null');
});

test('a sign-in outlives the browser’s last window', async ({ page, context }) => {
  await signInQuietly(page, 'Mara');
  // Playwright gives -1 as the expiry of a cookie that ends with the browser. `world` is spared by
  // name, since the filter could catch it too.
  const ending = (await context.cookies()).filter(({ expires, name }) => expires === -1 && name !== 'world');
  for (const { name } of ending) await context.clearCookies({ name });
  await page.reload();
  await expect(profile(page)).toBeVisible();
  await expect(page.getByText('please log in again')).toHaveCount(0);
  await expect(page.getByText('Harbour Lights').first()).toBeVisible();
});

test('a slow sign-out leaves the next person alone', async ({ page }) => {
  await signInQuietly(page, 'Mara');
  await control(page, '/faults', { path: 'identity/sign-out', delay_ms: 3000 });
  // Listening starts before the log-out so that the answer can't be missed, but it is awaited
  // after Theo has come in: Mara's sign-out then ends during his stay.
  const signedOut = page.waitForResponse(/sign-out/);
  await logOut(page);
  await signInAgain(page, 'Theo');
  await signedOut;
  await expect(welcome(page)).toBeVisible();
  await page.reload();
  await expect(welcome(page)).toBeVisible();
});

test('all pages of a browser belong to one person', async ({ page, context }) => {
  await signInQuietly(page, 'Mara');
  // Pages of one context share cookies and local storage, like two tabs of one browser. Each has
  // to follow what is done in the other without a press of its own.
  const other = await context.newPage();
  await other.goto('/peeps/12');
  await expect(other.getByRole('tab', { name: 'Recent' })).toBeVisible();

  await logOut(page);
  await expect(signInButton(other)).toBeVisible();
  await signInAgain(other, 'Theo');
  await expect(welcome(page)).toBeVisible();
  await expect(welcome(other)).toBeVisible();
});

test('a link to the first tab stays in the app', async ({ page }) => {
  await signInQuietly(page, 'Mara');
  for (const [url, name] of [
    ['zephora://friends_feed', 'Friends'],
    ['zephora://zephora_local', 'Local'],
    ['zephora://potentials', 'People'],
    ['zephora://feed', 'Home'],
  ]) {
    // Starts each round on a tab that none of the links leads to, so the selection has to come
    // from the link.
    await profile(page).click();
    await openNotice(page, 'mara', url);
    await expect(page.getByRole('tab', { name, exact: true })).toHaveAttribute('aria-selected', 'true');
    // Leaves time for a late navigation out of the app, which would take the tabs away.
    await page.waitForTimeout(300);
    await expect(page.getByRole('tab', { name, exact: true })).toBeVisible();
  }
});

test('the browser’s back button goes back one screen', async ({ page }) => {
  await signInQuietly(page, 'Mara');
  await profile(page).click();
  await page.getByRole('button', { name: 'Settings' }).click();
  await page.getByText('Notifications', { exact: true }).last().click();
  await expect(page.getByRole('switch').first()).toBeVisible();
  await page.goBack();
  await expect(page.getByText('Log Out')).toBeVisible();
  await page.goBack();
  await expect(page.getByText(/^Brings a spare jacket/)).toBeVisible();
  await expect(profile(page)).toHaveCount(1);
});

test('a page that is older than the newest build starts anew when it misses a script', async ({ page }) => {
  const code = /\/assets\/SettingsHome/;
  // Set before signing in, because the script is fetched ahead and may be asked for as soon as the
  // app runs.
  await page.route(code, route => route.fulfill({ status: 404 }));
  await signInQuietly(page, 'Mara');
  // Stands for a newer build, as it names another script. It comes after signInQuietly, whose own
  // visits to "/" would use up the single answer; the load after that gets the real page.
  await page.route('/', route => route.fulfill({ body: '<script src="/assets/newer.js"></script>' }), {
    times: 1,
  });
  // Nobody needs to open the screen: its script is fetched ahead.
  await page.waitForEvent('framenavigated');
  await page.unroute(code);
  await profile(page).click();
  await page.getByRole('button', { name: 'Settings' }).click();
  await expect(page.getByText('Log Out')).toBeVisible();
});

test('an event that has ended while one was away is no longer offered, though one is back before the line', async ({
  page,
}) => {
  // Has to precede the app's first load, so that its dates and timers follow the clock that is
  // moved below.
  await page.clock.install();
  await signInQuietly(page, 'Mara', {}, '/explore/events');
  const swim = page.getByText('Sunrise Swim & Soup').filter({ visible: true });
  await expect(swim.first()).toBeVisible();

  const TWO_DAYS_MS = 2 * 24 * 60 * 60_000;
  await turnPage(page, 'hidden');
  // Server and browser are moved by the same 172,800,000 ms, so both agree that two days have
  // passed.
  await control(page, '/clock', { ahead_ms: TWO_DAYS_MS });
  await page.clock.fastForward(TWO_DAYS_MS);
  // The page is shown again while offline, so a refresh on return alone can't succeed; the list
  // has to be renewed once the line is back.
  await page.context().setOffline(true);
  await turnPage(page, 'visible');
  await page.waitForTimeout(1000);
  await page.context().setOffline(false);
  await expect(swim).toHaveCount(0);
  // A later event is still listed, so the missing one didn't vanish with the whole list.
  await expect(page.getByText('Shooting Stars & Blankets').filter({ visible: true }).first()).toBeVisible();
});
