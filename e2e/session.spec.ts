import { expect, test, type Page } from '@playwright/test';
import { randomUUID } from 'node:crypto';

import { signInQuietly } from './signIn';

test.beforeEach(({ context, baseURL }) =>
  context.addCookies([{ name: 'world', value: `sample.${randomUUID()}`, url: baseURL }]),
);

const signInButton = (page: Page) => page.getByRole('button', { name: 'Sign in with Facebook' });
const stored = (page: Page) => page.evaluate(() => JSON.stringify(localStorage));

test('the terms are asked for once, and a sign-in can be cancelled', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('button', { name: 'Agree' }).click();
  await page.reload();
  await expect(signInButton(page)).toBeVisible();
  await expect(page.getByRole('button', { name: 'Agree' })).toHaveCount(0);

  await signInButton(page).click();
  await page.getByRole('button', { name: 'Cancel' }).click();
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
  await expect(signInButton(page)).toBeEnabled();
});

test('nothing of one person remains for the next', async ({ page }) => {
  await signInQuietly(page, 'Mara');
  await page.getByRole('tab', { name: /^Profile/ }).click();
  await expect(page.getByText('Mara Quill')).toBeVisible();
  await page.reload();
  await expect(page.getByRole('tab', { name: /^Feed/ })).toBeVisible();

  await page.getByRole('tab', { name: /^Profile/ }).click();
  await page.getByRole('button', { name: 'Settings' }).click();
  await page.getByRole('button', { name: 'Log Out' }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Log Out' }).click();
  await expect(signInButton(page)).toBeVisible();
  await expect.poll(() => stored(page)).toContain('\\"vxPk\\":null');

  await signInButton(page).click();
  await page.getByRole('button', { name: 'Theo' }).click();
  await expect(page.getByRole('tab', { name: /^Profile/ })).toBeVisible();
  expect(await stored(page)).not.toContain('personKey');
  await page.goto('/');
  await expect(page.getByText('Mara Quill')).toHaveCount(0);
});

test('the browser’s back button goes back one screen', async ({ page }) => {
  await signInQuietly(page, 'Mara');
  await page.getByRole('tab', { name: /^Profile/ }).click();
  await page.getByRole('button', { name: 'Settings' }).click();
  await page.getByText('Notifications', { exact: true }).last().click();
  await expect(page.getByRole('switch').first()).toBeVisible();
  await page.goBack();
  await expect(page.getByText('Log Out')).toBeVisible();
  await page.goBack();
  await expect(page.getByText('Mara Quill')).toBeVisible();
  await expect(page.getByRole('tablist')).toHaveCount(1);
});

test('a page that is older than the newest build starts anew when it misses a script', async ({ page }) => {
  await signInQuietly(page, 'Mara');
  await page.getByRole('tab', { name: /^Profile/ }).click();
  await page.route(/\/assets\/SettingsHome/, route => route.fulfill({ status: 404 }), { times: 1 });
  await page.route('/', route => route.fulfill({ body: '<script src="/assets/newer.js"></script>' }), {
    times: 1,
  });
  await Promise.all([
    page.waitForEvent('framenavigated'),
    page.getByRole('button', { name: 'Settings' }).click(),
  ]);
  await page.getByRole('tab', { name: /^Profile/ }).click();
  await page.getByRole('button', { name: 'Settings' }).click();
  await expect(page.getByText('Log Out')).toBeVisible();
});
