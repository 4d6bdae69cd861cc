/*
 * Measures how smoothly the map moves once it holds 300 plans. Filling it comes first and is not
 * measured; then panning by touch and zooming by wheel are watched one after the other, each with
 * a frame rate of its own. slowDown is not called, so the processor runs at full speed.
 */
import type { CDPSession, Page } from '@playwright/test';
import { setTimeout as sleep } from 'node:timers/promises';

import { control } from '../e2e/control';
import { inBrowser, watchFrames } from './page';

const PLANS = 300;
const PANS = 16;
const WHEELS = 40;

/** Loads what the map can hold, all over the town. */
async function fillMap(page: Page) {
  await page.getByRole('tab', { name: 'Map' }).click();
  await page.getByRole('button', { name: 'Dates' }).click();
  await page.getByRole('radio', { name: 'all' }).click();
  const isFull = () => page.getByText(new RegExp(`${PLANS} cached`)).isVisible();
  while (!(await isFull())) {
    const more = page.getByRole('button', { name: 'More plans', exact: true });
    // The button can vanish between the check and the click; a failed click is dropped, and the
    // next round looks again.
    if (await more.isVisible()) await more.click({ timeout: 1000 }).catch(() => {});
    await sleep(500);
  }
  await sleep(3000);
}

async function pan(devTools: CDPSession) {
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', x?: number, y = 0) =>
    devTools.send('Input.dispatchTouchEvent', { type, touchPoints: x === undefined ? [] : [{ x, y }] });
  for (let count = 0; count < PANS; count++) {
    // Pans undo each other in pairs: the finger goes 120 px left and 30 up, then as far right and
    // down, so the map stays near the plans.
    const direction = count % 2 ? 1 : -1;
    await touch('touchStart', 195, 480);
    for (let step = 1; step <= 30; step++) {
      await touch('touchMove', 195 + direction * step * 4, 480 + direction * step);
      await sleep(12);
    }
    await touch('touchEnd');
    await sleep(100);
  }
}

async function zoom(page: Page) {
  await page.mouse.move(195, 300);
  for (let count = 0; count < WHEELS; count++) {
    // Ten notches one way, then ten back; 40 make two full rounds.
    await page.mouse.wheel(0, count % 20 < 10 ? -100 : 100);
    await sleep(100);
  }
}

/** A summer evening with more plans than the map can hold. */
export const moveMap = inBrowser(
  async ({ page, devTools }) => {
    await fillMap(page);
    const panned = await watchFrames(page, () => pan(devTools));
    const zoomed = await watchFrames(page, () => zoom(page));
    return {
      'panning, frames a second': panned['frames a second'],
      'zooming, frames a second': zoomed['frames a second'],
      'longest task, ms': Math.max(panned['longest task, ms'], zoomed['longest task, ms']),
    };
  },
  {
    hasTouch: true,
    seed: 'crowd',
    prepare: page => control(page, '/config', { SHOW_ZADAV: true }),
  },
);
