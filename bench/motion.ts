/*
 * Measures the frames while cards are thrown and stories are turned by touch. In both, the screen
 * is opened and left to settle, then the processor is slowed, and only the swipes are watched. The
 * cards also need prepare, which turns the people that the server sends into a batch large enough
 * for every throw.
 */
import type { CDPSession, Page, Route } from '@playwright/test';
import { setTimeout as sleep } from 'node:timers/promises';

import { inBrowser, watchFrames } from './page';

const THROWS = 50;
const TURNS = 24;

/** One batch for all throws; every picture has an address of its own, so that each is decoded. */
async function answerWithManyPeople(route: Route) {
  const answer = await (await route.fetch()).json();
  // Ten more than are thrown, so the cards don't run out; each copy gets its own pk, as the same
  // people repeat.
  const results = Array.from({ length: THROWS + 10 }, (_, index) => {
    const peep = answer.results[index % answer.results.length];
    const photos = peep.photos.map((photo: { image_full_url: string }) => ({
      ...photo,
      image_full_url: `${photo.image_full_url}?${index}`,
    }));
    return { ...peep, pk: 900_000 + index, photos };
  });
  await route.fulfill({ json: { ...answer, results } });
}

async function swipe(devTools: CDPSession, byX: number) {
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', x?: number) =>
    devTools.send('Input.dispatchTouchEvent', { type, touchPoints: x === undefined ? [] : [{ x, y: 400 }] });
  // Centred on 195: a swipe by 160 goes from 115 to 275 in twelve steps, one by -160 the other
  // way.
  const from = 195 - byX / 2;
  await touch('touchStart', from);
  for (let step = 1; step <= 12; step++) {
    await touch('touchMove', from + (byX * step) / 12);
    await sleep(12);
  }
  await touch('touchEnd');
}

const prepare = async (page: Page) => {
  await page.route(/\/potentials/, answerWithManyPeople);
  // Answered here with an empty object, so these requests never reach the server.
  await page.route(/\/crush\//, route => route.fulfill({ json: {} }));
};

export const throwCards = inBrowser(
  async ({ page, devTools, slowDown }) => {
    await page.getByRole('tab', { name: 'People' }).click();
    await sleep(2000);
    await slowDown();
    return watchFrames(page, async () => {
      for (let count = 0; count < THROWS; count++) {
        await swipe(devTools, count % 3 ? 160 : -160);
        await sleep(220);
      }
    });
  },
  { hasTouch: true, prepare },
);

export const turnStories = inBrowser(
  async ({ page, devTools, slowDown }) => {
    await page
      .getByRole('button', { name: /’s week$/ })
      .first()
      .click();
    await sleep(1000);
    await slowDown();
    return watchFrames(page, async () => {
      for (let count = 0; count < TURNS; count++) {
        // Four swipes to the left, then four to the right; 24 make three full rounds.
        await swipe(devTools, count % 8 > 3 ? 160 : -160);
        await sleep(350);
      }
    });
  },
  { hasTouch: true },
);
