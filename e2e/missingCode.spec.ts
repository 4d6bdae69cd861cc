/*
 * Breaks the loading of scripts and pages or cuts the connection, then checks what is shown and
 * how one gets on from there. Routes abort or falsify chosen answers, and their place before or
 * after sign-in, reload and clicks decides which requests they hit. Waits for a response are set
 * up before the step that causes it.
 */
import { expect, type Page, type Route } from '@playwright/test';

import { signInQuietly } from './signIn';
import { test } from './visitors';

const tab = (page: Page, name: string | RegExp) => page.getByRole('tab', { name });
const failure = (page: Page) => page.getByRole('alert').filter({ hasText: 'Something went wrong' });
const tryAgain = (page: Page) => page.getByRole('button', { name: 'Try again' }).click();

test('a screen whose code doesn’t load says so, and comes once the line is back', async ({
  page,
  context,
}) => {
  await signInQuietly(page, 'Mara');
  // Anything but a slash may stand between the name and the ending, so the pattern still fits when
  // a build puts a hash there.
  const code = /\/SettingsHome[^/]*\.js/;
  const noCode = page.getByText('This page didn’t load. Are you online?');
  await page.route(code, route => route.abort());
  await tab(page, /^Profile/).click();
  await page.getByRole('button', { name: 'Settings' }).click();
  await expect(noCode).toBeVisible();
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page.getByText(/^Brings a spare jacket/)).toBeVisible();

  await page.getByRole('button', { name: 'Settings' }).click();
  await expect(noCode).toBeVisible();
  await context.setOffline(true);
  await tryAgain(page);
  // The old message must first go and then return. Without this check the next one would be met by
  // the message from before the retry.
  await expect(noCode).toBeHidden();
  await expect(noCode).toBeVisible();
  // Both hindrances go before the last retry; with either left in place the code still couldn't
  // load.
  await context.setOffline(false);
  await page.unroute(code);
  await tryAgain(page);
  await expect(page.getByRole('button', { name: 'Log Out' })).toBeVisible();
});

test('a server that fails for a while leaves the open page in its place', async ({ page }) => {
  const noCode = page.getByText('This page didn’t load. Are you online?');
  await page.route(/\/SettingsHome[^/]*\.js/, route => route.fulfill({ status: 502 }));
  await signInQuietly(page, 'Mara', {}, '/profile');
  await page.route('/', route => route.fulfill({ status: 502, body: 'Bad gateway' }));
  await page.getByRole('button', { name: 'Settings' }).click();
  await expect(noCode).toBeVisible();
  const asked = page.waitForResponse('/');
  await tryAgain(page);
  // The retry asks for the start page and gets the 502. Only after that answer does going back
  // prove that the open page wasn't replaced by it.
  await asked;
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page.getByText(/^Brings a spare jacket/)).toBeVisible();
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

  // Broken anew and not mended this time: logging out has to work while this code still can't be
  // loaded.
  await page.route(code, route => route.abort());
  await page.reload();
  await page.getByRole('button', { name: 'Log Out' }).click();
  await expect(page.getByRole('button', { name: 'Sign in with Facebook' })).toBeVisible();
});

test('a page without its first scripts says so; one from before an update starts anew by itself', async ({
  page,
}) => {
  const scripts = '**/assets/*.js';
  const agree = page.getByRole('button', { name: 'Agree' });
  await page.route(scripts, route => route.abort());
  await page.goto('/');
  await expect(page.getByRole('alert')).toContainText('Zephora didn’t load. Are you online?');
  await page.unroute(scripts);
  await tryAgain(page);
  await expect(agree).toBeVisible();

  // A browser that brings back an old tab takes its page from the cache, which may have lost the scripts.
  const takeOldPage = async (route: Route) => {
    const response = await route.fetch();
    // An address like /assets/x.js turns into /assets/old-x.js, which plays the part of a script
    // that is gone.
    await route.fulfill({ response, body: (await response.text()).replaceAll('/assets/', '/assets/old-') });
  };
  // Only the first answer is falsified. Nobody presses Try again afterwards, so the page must ask
  // once more by itself and then gets the real one.
  await page.route('/', takeOldPage, { times: 1 });
  await page.reload();
  await expect(agree).toBeVisible();
});

test('what fails without a line is told without one', async ({ page, context }) => {
  await signInQuietly(page, 'Mara', {}, '/media/oko.jpg');
  const card = page.waitForResponse(/\/TutorialModal/);
  await page.goto('/peeps/9');
  // What the page still loads must be in before the line is cut. Otherwise missing code could fail
  // first, and not the blocking.
  await card;
  await page.waitForLoadState('networkidle');
  await context.setOffline(true);
  await page.getByRole('button', { name: 'More', exact: true }).click();
  await page.getByText(/^Block /).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Yes' }).click();
  await expect(page.getByText('Error blocking user')).toBeVisible();
});
