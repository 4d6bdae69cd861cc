import { inBrowser } from './page';

/** A browser keeps a script's compiled form from the second visit on, and writes it down once the app is at rest. */
const EARLIER_VISITS = 2;
const REST_MS = 2500;

interface Start {
  firstRowsMs: Promise<number>;
  longestTaskMs: number;
}
type Starting = typeof globalThis & { start: Start };

/** Runs in the page before the app. */
function watchStart() {
  const firstRowsMs = new Promise<number>(resolve => {
    const look = () => {
      if (document.querySelector('[role=article]')) resolve(performance.now());
      else requestAnimationFrame(look);
    };
    requestAnimationFrame(look);
  });
  const start: Start = { firstRowsMs, longestTaskMs: 0 };
  (globalThis as Starting).start = start;
  new PerformanceObserver(tasks => {
    for (const { duration } of tasks.getEntries())
      start.longestTaskMs = Math.max(start.longestTaskMs, duration);
  }).observe({ type: 'longtask', buffered: true });
}

/** The app opens again for somebody who is signed in and has used it before. */
export const openApp = inBrowser(async ({ page, devTools, slowDown }) => {
  for (let visit = 0; visit < EARLIER_VISITS; visit++) {
    await page.goto('/');
    await page.getByRole('article').first().waitFor();
    await page.waitForTimeout(REST_MS);
  }
  await page.addInitScript(watchStart);
  // The page before would be taken down in the same time.
  await page.goto('about:blank');
  await slowDown();
  await page.goto('/');
  // Any other way to wait brings a large script into the page, which would run before the first rows.
  const { result } = await devTools.send('Runtime.evaluate', {
    expression: 'start.firstRowsMs',
    awaitPromise: true,
  });
  // What comes right after the first rows still keeps touches waiting.
  await page.waitForTimeout(2000);
  const longestTaskMs = await page.evaluate(() => (globalThis as Starting).start.longestTaskMs);
  return { 'first rows, ms': result.value, 'longest task, ms': longestTaskMs };
});
