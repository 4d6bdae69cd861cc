import { expect, test, type Page } from '@playwright/test';
import { randomUUID } from 'node:crypto';

import { signInQuietly } from './signIn';

test.beforeEach(({ context, baseURL }) =>
  context.addCookies([{ name: 'world', value: `sample.${randomUUID()}`, url: baseURL }]),
);

const shown = (page: Page, role: 'button' | 'tab' | 'heading', name: string | RegExp) =>
  page.getByRole(role, { name, exact: true }).filter({ visible: true });

test('a festival lets somebody in, and lets them go again', async ({ page }) => {
  await signInQuietly(page, 'Theo', {}, '/bubbles/6');
  await expect(shown(page, 'button', 'Interested')).toBeVisible();
  await shown(page, 'button', 'Going').click();
  for (const tab of ['Forum', 'People', 'Groups']) await expect(shown(page, 'tab', tab)).toBeVisible();

  await shown(page, 'button', 'Info').click();
  await shown(page, 'button', 'Going').click();
  await shown(page, 'button', 'Leave').click();
  await expect(page.getByText('Are you sure you want to leave? 😱')).toBeVisible();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Cancel' }).click();
  await shown(page, 'button', 'Leave').click();
  await shown(page, 'button', 'Yes').click();
  await expect(shown(page, 'tab', 'Home')).toBeVisible();
  await expect(shown(page, 'tab', 'Groups')).toHaveCount(0);
});
