/*
 * Drives the profile page and its edit form as Mara, Juno or Theo, and checks what the form keeps,
 * drops and saves, and what leaves it as a picture or a post. Each test signs in straight to the
 * page it needs and then acts through roles, labels and visible text. Failing saves and pushed
 * messages are arranged through `control` before the click that meets them.
 */
import { expect, type Page } from '@playwright/test';
import { stat } from 'node:fs/promises';

import { leaveAndReturn } from './away';
import { control } from './control';
import { putFinger, swipe } from './finger';
import { signInQuietly } from './signIn';
import { test } from './visitors';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
/**
 * The label tells a photo's place, not which photo it is. The name matches as a part, and the
 * closing "of" keeps place 1 from matching a place 10.
 */
const photo = (page: Page, number: number) => page.getByRole('img', { name: `Photo ${number} of` });
/**
 * Follows one picture through a change of order: its address goes with it, while the label stays
 * with the place.
 */
const addressOf = (page: Page, number: number) => photo(page, number).locator('img').getAttribute('src');

test('a profile is changed as a whole or not at all', async ({ page }) => {
  await signInQuietly(page, 'Mara', {}, '/profile');
  await button(page, 'Edit Profile').click();
  const bio = page.getByLabel('Bio');
  await bio.fill('Dropped again');
  await button(page, 'Close').click();
  await button(page, 'Edit Profile').click();
  await expect(bio).toHaveValue(/^Brings a spare jacket/);

  const other = page.getByRole('radio', { name: 'Non-binary' });
  await other.click();
  // Loading the page drops all that is only in memory, so the choice must have reached the storage
  // first.
  await page.waitForFunction(() => /"gender":"o"/.test(localStorage.getItem('zephora-state') ?? ''));
  await page.goto('/profile');
  await button(page, 'Edit Profile').click();
  await expect(other).toBeChecked();

  const third = await addressOf(page, 3);
  // The third photo goes to place 2, so the next press has to aim at place 2 to bring it to place
  // 1.
  await photo(page, 3).press('ArrowLeft');
  await photo(page, 2).press('ArrowLeft');
  await expect.poll(() => addressOf(page, 1)).toBe(third);
  await page.getByText('Bio', { exact: true }).tap();
  await expect(bio).toBeFocused();
  await bio.fill('Dances on tables');
  // A lone blank counts as no name, and that blocks saving although the bio is filled.
  await page.getByLabel('First Name').fill(' ');
  await expect(button(page, 'SAVE')).toBeDisabled();
  await page.getByLabel('First Name').fill('Mara');
  // The delay keeps the save under way long enough for the tap on the label to fall into it.
  await control(page, '/faults', { path: '/profile', method: 'POST', status: 500, delay_ms: 1000 });
  await button(page, 'SAVE').click();
  // What was typed now would be lost.
  await page.getByText('Bio', { exact: true }).tap({ force: true });
  // The limit stays below the delay of 1000 ms, so the field has to refuse the focus during the
  // save, not after it.
  await expect(bio).not.toBeFocused({ timeout: 500 });
  await button(page, 'OK').click();
  await expect(bio).toHaveValue('Dances on tables');

  await button(page, 'SAVE').click();
  await expect(bio).toHaveCount(0);
  await expect(page.getByText('Dances on tables').last()).toBeVisible();
  await page.goto('/profile');
  await button(page, 'Edit Profile').click();
  await expect(bio).toHaveValue('Dances on tables');
  // The bio and the order of photos came through the same save.
  expect(await addressOf(page, 1)).toBe(third);
});

test('a finger that rests on a photo carries it, and one that doesn’t scrolls the form', async ({ page }) => {
  await signInQuietly(page, 'Mara', {}, '/profile');
  await button(page, 'Edit Profile').click();
  const second = await addressOf(page, 2);
  // An element that isn't visible has no box; zeros then keep the destructuring from throwing.
  const { x, y, width, height } = (await photo(page, 2).boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 };
  const middle = { x: x + width / 2, y: y + height / 2 };
  const finger = await putFinger(page, middle.x, middle.y);
  await page.waitForTimeout(400);
  // Down is a direction in which the form could scroll, so this move also tries whether the photo
  // is really held.
  await finger.move(0, 60);
  await finger.move(-width, 0);
  await finger.lift();
  await expect.poll(() => addressOf(page, 1)).toBe(second);

  await swipe(page, middle, 0, -100);
  // Half of the 100 pixels is enough: a photo that was at 300 must now be above 250.
  await expect.poll(async () => (await photo(page, 2).boundingBox())?.y).toBeLessThan(y - 50);
});

test('a banner that leads away from a half-changed profile leaves the changes there', async ({ page }) => {
  await signInQuietly(page, 'Mara', {}, '/profile');
  await button(page, 'Edit Profile').click();
  await page.getByLabel('Bio').fill('Knows every rooftop');
  await page.getByRole('radio', { name: 'Non-binary' }).click();
  const message = { data: { custom: '{"notification_type":"content"}', text: 'Theo likes your post' } };
  await control(page, '/push', { person: 'mara', message });
  await button(page, 'Theo likes your post').click();
  // The way back goes through the tab and not through a page load.
  await page.getByRole('tab', { name: 'Profile' }).click();
  await button(page, 'Edit Profile').click();
  await expect(page.getByLabel('Bio')).toHaveValue('Knows every rooftop');
  await expect(page.getByRole('radio', { name: 'Non-binary' })).toBeChecked();
});

test('one’s own card goes out as a picture', async ({ page }) => {
  await signInQuietly(page, 'Mara', {}, '/profile');
  await button(page, 'Share your profile').click();
  await expect(page.getByRole('img', { name: 'Your QR code' })).toBeVisible();
  await page.getByText('Instagram', { exact: true }).click();
  // The wait starts before the click, or a quick download could be missed.
  const download = page.waitForEvent('download');
  await button(page, 'Save picture').click();
  const { size } = await stat(await (await download).path());
  // The size only tells a drawn picture from an almost empty file; what it shows isn't looked at.
  expect(size).toBeGreaterThan(20_000);
});

test('one’s own page shows what one just posted, whichever of its tabs is open', async ({ page }) => {
  await signInQuietly(page, 'Juno', {}, '/profile');
  // While the tabs ride on the page, the list below them takes the press.
  await page.getByRole('tab', { name: /Post/ }).click({ force: true });
  await button(page, 'Create').click();
  await button(page, 'Post').click();
  await page.getByPlaceholder('Tap to write').fill('Who lends me a tent?');
  await button(page, 'POST').click();
  await expect(page.getByText('Who lends me a tent?').last()).toBeInViewport();
});

test('a photo account that was linked on another page of the browser stands in the open form', async ({
  page,
  context,
}) => {
  await signInQuietly(page, 'Theo', {}, '/profile_edit');
  // As with a download, listening has to begin before the click that opens the page.
  const opened = context.waitForEvent('page');
  await button(page, 'Connect Instagram').click();
  const service = await opened;
  // The callback ends only when the service's page has closed, so the return comes after the
  // permission.
  await leaveAndReturn(page, async () => {
    const closed = service.waitForEvent('close');
    await button(service, 'Allow').click();
    await closed;
  });
  await expect(button(page, 'DISCONNECT')).toBeVisible();
});
