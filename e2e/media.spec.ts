/*
 * Follows photos and a video through a chat, a profile and the friends' posts, with the first test
 * judging the viewer by the measured size and place of its picture. Every test starts signed in
 * through beforeEach. Polls wait out the movement between a gesture and its result.
 */
import { expect, type Locator, type Page } from '@playwright/test';

import { act } from './control';
import { swipe } from './finger';
import { chooseFromLibrary } from './library';
import { signInQuietly } from './signIn';
import { test } from './visitors';

test.beforeEach(async ({ page }) => {
  await signInQuietly(page, 'Mara');
});

const viewer = (page: Page) => page.getByRole('dialog', { name: 'Photo' });
/**
 * A picture without a box counts as 0 wide, so a poll goes on waiting while the photo isn't drawn
 * yet.
 */
const widthOf = async (picture: Locator) => (await picture.boundingBox())?.width ?? 0;

/** Held for a moment: a fling would close the viewer, however short it is. */
const drag = (page: Page, distance: number) => swipe(page, { x: 195, y: 250 }, 0, distance, 150);

test('a photo opens out of its thumbnail, can be looked at closely, kept and pulled away', async ({
  page,
}) => {
  const { results } = await act(page, 'mara', '/peeps/{me}/convos?limit=1');
  await page.goto(`/convos/${results[0].pk}`);
  const choose = async (file: string) => {
    await page.getByRole('button', { name: 'Add photo or video' }).click();
    await chooseFromLibrary(page, file);
  };
  // A file that is no picture goes first: it has to be refused, and the message closed, before a
  // real photo is chosen the same way.
  await choose('package.json');
  await expect(page.getByText('This picture can’t be read')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();
  await choose('server/seeds/media/events-01.jpg');

  await page.getByRole('button', { name: 'Chosen photo' }).click();
  const photo = viewer(page).locator('img');
  await expect.poll(() => widthOf(photo)).toBe(390);

  await page.mouse.move(100, 200);
  await page.mouse.wheel(0, -400);
  // From 390 to over 700 is close to twice the size. The later turn of the wheel the other way has
  // to bring back exactly 390.
  await expect.poll(() => widthOf(photo)).toBeGreaterThan(700);
  // Who drags a large photo looks around in it.
  await page.mouse.down();
  await page.mouse.move(100, 600, { steps: 10 });
  await page.mouse.up();
  await expect.poll(async () => (await photo.boundingBox())?.y).toBeLessThan(-200);
  await page.mouse.wheel(0, 900);
  await expect.poll(() => widthOf(photo)).toBe(390);

  // The wait starts before the click, or a quick download could begin before anyone listens.
  const download = page.waitForEvent('download');
  await viewer(page).getByRole('button', { name: 'Download' }).click();
  expect((await download).suggestedFilename()).toMatch(/\.jpg$/);
  await expect(page.getByText('Successfully downloaded')).toBeVisible();

  // Sixty pixels are too few to close the viewer, and the photo settles back at 56 from the top.
  // The 250 that follow are enough.
  await drag(page, 60);
  await expect.poll(async () => (await photo.boundingBox())?.y).toBe(56);
  await drag(page, 250);
  await expect(viewer(page)).toBeHidden();
  await expect(page.getByRole('button', { name: 'Chosen photo' })).toBeVisible();
});

test('the photo that one turned to in the viewer is the one on the page behind it', async ({ page }) => {
  await page.getByRole('tab', { name: 'Profile' }).click();
  await page.getByRole('button', { name: 'Open', exact: true }).click();
  await viewer(page).getByRole('button', { name: 'Next photo' }).click();
  // Read while the viewer is open, since its pictures can't be asked once it has closed.
  const second = await viewer(page).locator('img').nth(1).getAttribute('src');
  await drag(page, 250);
  await expect(viewer(page)).toBeHidden();
  await expect(page.locator(`img[src="${second}"]`)).toBeInViewport({ ratio: 0.5 });
});

test('a video plays once it can be seen, and again when asked', async ({ page }) => {
  await page.getByRole('tab', { name: 'Friends' }).click();
  const post = page.getByRole('article', { name: 'Post by Noor' }).first();
  // The wheel acts on what lies under the pointer, so that is put over the page first. Each round
  // then scrolls 300 pixels and looks for half a second.
  await page.mouse.move(195, 500);
  await expect(async () => {
    await page.mouse.wheel(0, 300);
    await expect(post.getByRole('button', { name: 'Sound on' })).toBeInViewport({ timeout: 500 });
  }).toPass();
  await post.getByRole('button', { name: 'Sound on' }).click();
  await post.getByRole('button', { name: 'Play' }).click();
  await expect(post.getByRole('button', { name: 'Sound off' })).toBeVisible();
});
