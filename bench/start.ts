import { inBrowser } from './page';

interface Start {
  firstRowsMs?: number;
  longestTaskMs: number;
}
type Starting = typeof globalThis & { start: Start };

/** Runs in the page before the app. */
function watchStart() {
  const start: Start = { longestTaskMs: 0 };
  (globalThis as Starting).start = start;
  new PerformanceObserver(tasks => {
    for (const { duration } of tasks.getEntries())
      start.longestTaskMs = Math.max(start.longestTaskMs, duration);
  }).observe({ type: 'longtask', buffered: true });
  const look = () => {
    if (document.querySelector('[role=article]')) start.firstRowsMs = performance.now();
    else requestAnimationFrame(look);
  };
  requestAnimationFrame(look);
}

/** The app opens again for somebody who is signed in. */
export const openApp = inBrowser(async ({ page, slowDown }) => {
  await page.addInitScript(watchStart);
  // The page before would be taken down in the same time.
  await page.goto('about:blank');
  await slowDown();
  await page.goto('/');
  await page.waitForFunction(() => (globalThis as Starting).start?.firstRowsMs);
  // What comes right after the first rows still keeps touches waiting.
  await page.waitForTimeout(2000);
  const { firstRowsMs = 0, longestTaskMs } = await page.evaluate(() => (globalThis as Starting).start);
  return { 'first rows, ms': firstRowsMs, 'longest task, ms': longestTaskMs };
});
