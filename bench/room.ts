import type { Page } from '@playwright/test';
import { setTimeout as sleep } from 'node:timers/promises';

import { startCrowd, type Crowd } from './crowd';
import { countOwnTime, inBrowser, taskMs, watchFrames } from './page';

const PEOPLE = 100;
const STEPS_A_SECOND = 20;
const STEPS_TO_TIME = 20;
const PAUSE_MS = 300;
const SECONDS = 5;

interface Change {
  timeMs: number;
  transform: string;
}
type Watching = typeof globalThis & { changes: Change[] };

/** Runs in the page: notes whatever is drawn anew on the floor. */
function watchFloor() {
  const changes: Change[] = [];
  (globalThis as Watching).changes = changes;
  const floor = document.querySelector('[data-testid=floor]')?.parentElement;
  if (!floor) throw new Error('There is no floor.');
  new MutationObserver(news => {
    const timeMs = Date.now();
    for (const { target } of news)
      changes.push({ timeMs, transform: (target as HTMLElement).style?.transform ?? '' });
  }).observe(floor, { subtree: true, childList: true, characterData: true, attributes: true });
}
const takeChanges = (page: Page) => page.evaluate(() => (globalThis as Watching).changes.splice(0));

/** How long single steps take from one person's phone to the screen of another. */
async function timeSteps(page: Page, { step }: Crowd) {
  const startsMs: number[] = [];
  for (let count = 0; count < STEPS_TO_TIME; count++) {
    startsMs.push(Date.now());
    // Nobody else ever stands so far out.
    step(0, { x: 10 + count, y: 0 });
    await sleep(PAUSE_MS);
  }
  // The last one may be late as well.
  await sleep(1000);
  const changes = await takeChanges(page);
  const delaysMs = startsMs.map((startMs, count) => {
    const change = changes.find(({ transform }) => transform.includes(`translateX(${10 + count - 50}px)`));
    return change ? change.timeMs - startMs : Infinity;
  });
  return delaysMs.toSorted((a, b) => a - b);
}

/** At full speed, with the crowd and the server on the same machine. */
export const standInFullRoom = inBrowser(
  async ({ page, devTools }) => {
    await page.getByTestId('floor').waitFor({ timeout: 120_000 });
    const cookies = await page.context().cookies();
    const world = cookies.find(({ name }) => name === 'world')?.value;
    const crowd = await startCrowd({
      address: new URL(page.url()).origin,
      world,
      people: PEOPLE,
      movesPerSecond: STEPS_A_SECOND,
      greetingsPerSecond: 0,
    });
    try {
      await page.waitForFunction(
        people => document.querySelectorAll('[data-testid=floor] ~ *').length >= people,
        PEOPLE,
        { timeout: 120_000 },
      );
      await sleep(2000);
      await page.evaluate(watchFloor);
      // Frames suffer from whatever else runs on the machine; this does not.
      await countOwnTime(devTools);
      const [stepsBefore, busyBefore] = [crowd.countSteps(), await taskMs(devTools)];
      const { 'frames a second': frames } = await watchFrames(page, () => sleep(SECONDS * 1000));
      const steps = crowd.countSteps() - stepsBefore;
      const busyMs = (await taskMs(devTools)) - busyBefore;
      const redraws = (await takeChanges(page)).length;
      const delaysMs = await timeSteps(page, crowd);
      return {
        'frames a second': frames,
        'processor, ms a second': busyMs / SECONDS,
        'redraws for a step': redraws / steps,
        'a step elsewhere, ms': delaysMs[STEPS_TO_TIME / 2],
        'the slowest of 20 steps, ms': delaysMs[STEPS_TO_TIME - 1],
      };
    } finally {
      crowd.end();
    }
  },
  { path: async () => '/spaces/1' },
);
