import { expect, test, type Page } from '@playwright/test';
import { randomUUID } from 'node:crypto';

import { letServerLie } from './lying';
import { signInQuietly } from './signIn';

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
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page.getByText('Mara Quill')).toBeVisible();

  await page.getByRole('button', { name: 'Settings' }).click();
  await expect(failure(page)).toBeVisible();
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
  await page.getByRole('button', { name: 'Log Out' }).click();
  await expect(page.getByRole('button', { name: 'Sign in with Facebook' })).toBeVisible();
});

interface Screen {
  name: string;
  open?: (page: Page) => Promise<void>;
  /** What can be told of records that are in order. */
  shows: (page: Page) => ReturnType<Page['getByText']>;
}

const byTabs =
  (...names: (string | RegExp)[]) =>
  async (page: Page) => {
    for (const name of names) await tab(page, name).click();
  };

// A new screen is one row.
const screens: Screen[] = [
  { name: 'home', shows: page => page.getByRole('article') },
  { name: 'local', open: byTabs('Local'), shows: page => page.getByRole('article') },
  { name: 'friends', open: byTabs('Friends'), shows: page => page.getByRole('article') },
  { name: 'chats', open: byTabs(/^Chats/), shows: page => page.getByText('ago') },
  { name: 'notifications', open: byTabs(/^Notifications/), shows: page => page.getByText('ago') },
  { name: 'profile', open: byTabs(/^Profile/), shows: page => page.getByText('Settings') },
];

for (const { name, open, shows } of screens)
  test(`records full of nonsense leave the others alone: ${name}`, async ({ page }) => {
    await signInQuietly(page, 'Mara');
    await letServerLie(page, 1);
    await page.reload();
    await open?.(page);
    await expect(shows(page).first()).toBeVisible();
    await expect(failure(page)).toHaveCount(0);
  });
