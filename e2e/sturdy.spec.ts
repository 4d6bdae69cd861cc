/*
 * Checks that the app stays usable when parts of its code don't load and when the server sends
 * nonsense. The first two tests block a script by its name, look for the failure message and lift
 * the block before trying again. The last block makes one test out of each row of `screens`, and
 * needs only to find something visible. The tests use Playwright's own `test`, so the `world`
 * cookie is set here.
 */
import { expect, test, type Locator, type Page } from '@playwright/test';
import { randomUUID } from 'node:crypto';

import { letServerLie } from './lying';
import { signInQuietly } from './signIn';

// A new value for each test, so no two of them carry the same `world`.
test.beforeEach(({ context, baseURL }) =>
  context.addCookies([{ name: 'world', value: `sample.${randomUUID()}`, url: baseURL }]),
);

const tab = (page: Page, name: string | RegExp) => page.getByRole('tab', { name });
const failure = (page: Page) => page.getByRole('alert').filter({ hasText: 'Something went wrong' });
const tryAgain = (page: Page) => page.getByRole('button', { name: 'Try again' }).click();

test('a screen whose code doesn’t load says so, and is asked for again', async ({ page }) => {
  await signInQuietly(page, 'Mara');
  await page.route(/\/SettingsHome[^/]*\.js/, route => route.abort());
  await tab(page, /^Profile/).click();
  await page.getByRole('button', { name: 'Settings' }).click();
  await expect(failure(page)).toBeVisible();
  // The way back has to work from a screen that failed, and opening it again has to ask for the
  // code anew.
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page.getByText('Mara Quill')).toBeVisible();

  await page.getByRole('button', { name: 'Settings' }).click();
  await expect(failure(page)).toBeVisible();
  // Lifted before "Try again", which would otherwise be cut off as well.
  await page.unroute(/\/SettingsHome[^/]*\.js/);
  await tryAgain(page);
  await expect(page.getByRole('button', { name: 'Log Out' })).toBeVisible();
});

test('an app that can’t start can be tried again and logged out of', async ({ page }) => {
  await signInQuietly(page, 'Mara');
  await expect(page.getByRole('article').first()).toBeVisible();
  const code = /\/RootNavigator[^/]*\.js/;
  await page.route(code, route => route.abort());
  await page.reload();
  await expect(failure(page)).toBeVisible();
  await page.unroute(code);
  await tryAgain(page);
  await expect(page.getByRole('article').first()).toBeVisible();

  await page.route(code, route => route.abort());
  await page.reload();
  // The navigator is blocked again, so the failure screen itself has to offer the way out.
  await page.getByRole('button', { name: 'Log Out' }).click();
  await expect(page.getByRole('button', { name: 'Sign in with Facebook' })).toBeVisible();
});

/**
 * With neither `tabs` nor `path`, the row means the start page.
 */
interface Screen {
  name: string;
  /** Pressed one after the other to get there. */
  tabs?: (string | RegExp)[];
  /** Or the link that leads there, such as "/bubbles/4". */
  path?: string;
  /** What the screen shows of records that are in order; a page about a single record has its way back. */
  shows: (page: Page) => Locator;
}

const articles = (page: Page) => page.getByRole('article');
const times = (page: Page) => page.getByText(/ ago$/);
const wayBack = (page: Page) => page.getByRole('button', { name: 'Back' });

// A new screen is one row.
const screens: Screen[] = [
  { name: 'home', shows: articles },
  { name: 'local', tabs: ['Local'], shows: articles },
  { name: 'friends', tabs: ['Friends'], shows: articles },
  { name: 'chats', tabs: [/^Chats/], shows: times },
  { name: 'notifications', tabs: [/^Notifications/], shows: times },
  { name: 'profile', tabs: [/^Profile/], shows: page => page.getByRole('button', { name: 'Settings' }) },
  { name: 'a chat', path: '/convos/61', shows: wayBack },
  { name: 'members', path: '/huddles/250/members', shows: wayBack },
];

// The name is part of the title because Playwright refuses two tests with the same title in a
// file.
for (const { name, tabs = [], path = '/', shows } of screens)
  test(`half of the records are nonsense, and there is still something to see: ${name}`, async ({ page }) => {
    // Ends on an address without the app, so the lying is in place before the app itself is opened
    // at `path`.
    await signInQuietly(page, 'Mara', {}, '/media/oko.jpg');
    await letServerLie(page, 1);
    await page.goto(path);
    for (const next of tabs) await tab(page, next).click();
    // Only what is visible counts, so a match on a hidden screen isn't enough.
    await expect(shows(page).filter({ visible: true }).first()).toBeVisible();
  });
