import type { CDPSession, Route } from '@playwright/test';
import { setTimeout as sleep } from 'node:timers/promises';

import { inBrowser, watchFrames } from './page';

const ROWS = 2000;
const FLICKS = 6;
/** The list comes to rest before the next one. */
const FLICK_PAUSE_MS = 2000;

interface Row {
  pk: number;
  _model_type: string;
}

/** A server's page is 20 rows long; this one has them all, so that nothing but the list is measured. */
export async function answerWithAllRows(route: Route) {
  const url = route.request().url();
  const home = await (await route.fetch()).json();
  const friends = await (await route.fetch({ url: url.replace(/\d+\/home_feed/, 'friends_feed') })).json();
  const kinds = ['ForumThread', 'PeepPlan'];
  const rows = [...home.results, ...friends.results].filter((row: Row) => kinds.includes(row._model_type));
  const results = Array.from({ length: ROWS }, (_, index) => ({
    ...rows[(index * 7) % rows.length],
    pk: 100_000 + index,
  }));
  await route.fulfill({ json: { ...home, results, next: null } });
}

export const wheel = (devTools: CDPSession) =>
  devTools.send('Input.synthesizeScrollGesture', {
    x: 195,
    y: 600,
    yDistance: -24_000,
    speed: 4000,
    gestureSourceType: 'mouse',
  });

export async function flick(devTools: CDPSession) {
  // Quick fingers by their own clock, however slow the page is.
  let timestamp = Date.now() / 1000;
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
    devTools.send('Input.dispatchTouchEvent', {
      type,
      timestamp: (timestamp += 0.012),
      touchPoints: y === undefined ? [] : [{ x: 195, y }],
    });
  for (let count = 0; count < FLICKS; count++) {
    await touch('touchStart', 650);
    for (let y = 610; y >= 250; y -= 40) await touch('touchMove', y);
    await touch('touchEnd');
    await sleep(FLICK_PAUSE_MS);
    timestamp = Date.now() / 1000;
  }
}

/** Scrolls far down the home feed, which holds 2,000 mixed rows. */
const scrollFeed = (scroll: typeof wheel | typeof flick) =>
  inBrowser(
    async ({ page, devTools, slowDown }) => {
      await page.getByRole('article').nth(2).waitFor();
      // A route holds up every picture, and lets the browser keep none.
      await page.unrouteAll();
      await page.waitForTimeout(1500);
      await slowDown();
      const smoothness = await watchFrames(page, () => scroll(devTools));
      const hasMoved = await page.evaluate(() =>
        [...document.querySelectorAll('div')].some(({ scrollTop }) => scrollTop > 10_000),
      );
      if (!hasMoved) throw new Error('The list did not scroll.');
      return smoothness;
    },
    { hasTouch: scroll === flick, prepare: page => page.route(/home_feed/, answerWithAllRows) },
  );

export const scrollFeedByWheel = scrollFeed(wheel);
export const scrollFeedByFlicks = scrollFeed(flick);
