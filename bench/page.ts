import { chromium, type Browser, type CDPSession, type Page } from '@playwright/test';
import { randomUUID } from 'node:crypto';

import { signInQuietly } from '../e2e/signIn';
import { buildWeb } from '../scripts/buildWeb';
import { needChromium } from '../scripts/checkMachine';
import { buildServer } from '../server/app';

/** Of a cheap phone, beside the machine that measures. */
const SLOWED = 4;

let running: { browser: Browser; address: string; end: () => Promise<unknown> } | undefined;

/** Another build can be measured by its address. */
async function serveApp() {
  if (process.env.ADDRESS) return { address: process.env.ADDRESS };
  buildWeb();
  const server = await buildServer();
  const address = await server.listen({ host: '127.0.0.1', port: 0 });
  return { address, close: () => server.close() };
}

async function start() {
  if (running) return running;
  const { address, close } = await serveApp();
  const browser = await chromium.launch({ executablePath: needChromium(), args: ['--no-sandbox'] });
  const end = () => Promise.all([browser.close(), close?.()]);
  return (running = { browser, address, end });
}

export const endBrowser = () => running?.end();

export interface SlowPage {
  page: Page;
  devTools: CDPSession;
  /** The processor is slow from here on; everything before is preparation. */
  slowDown: () => Promise<unknown>;
}

interface Options {
  hasTouch?: boolean;
  /** The town, see the server's README. */
  seed?: string;
  /** Before the app opens, in a world of its own. */
  prepare?: (page: Page) => Promise<unknown>;
  /** Where it opens. */
  path?: (page: Page) => Promise<string>;
}

/** Measures the built app at phone size, with Mara signed in. */
export const inBrowser =
  (
    measure: (page: SlowPage) => Promise<Record<string, number>>,
    { hasTouch, seed = 'sample', prepare, path }: Options = {},
  ) =>
  async () => {
    const { browser, address } = await start();
    const context = await browser.newContext({
      baseURL: address,
      viewport: { width: 390, height: 844 },
      hasTouch,
    });
    await context.addCookies([{ name: 'world', value: `${seed}.${randomUUID()}`, url: address }]);
    const page = await context.newPage();
    // Translated code calls a helper that pages don't have.
    await page.addInitScript('globalThis.__name = value => value');
    await prepare?.(page);
    await signInQuietly(page, 'Mara', {}, await path?.(page));
    const devTools = await context.newCDPSession(page);
    const slowDown = () => devTools.send('Emulation.setCPUThrottlingRate', { rate: SLOWED });
    try {
      return await measure({ page, devTools, slowDown });
    } finally {
      await context.close();
    }
  };

/** Counts the time of the page's own thread, so that whatever else runs on the machine takes no part. */
export const countOwnTime = (devTools: CDPSession) =>
  devTools.send('Performance.enable', { timeDomain: 'threadTicks' });

/** What the page's own thread has asked of the processor since `countOwnTime`. */
export async function taskMs(devTools: CDPSession): Promise<number> {
  const { metrics } = await devTools.send('Performance.getMetrics');
  return 1000 * (metrics.find(({ name }) => name === 'TaskDuration')?.value ?? 0);
}

interface Seen {
  frames: number;
  looks: number;
  gaps: number;
  longestTaskMs: number;
}
type Watching = typeof globalThis & { seen: Seen };

/** Runs in the page. */
function watch() {
  const seen: Seen = { frames: 0, looks: 0, gaps: 0, longestTaskMs: 0 };
  (globalThis as Watching).seen = seen;
  new PerformanceObserver(tasks => {
    for (const { duration } of tasks.getEntries())
      seen.longestTaskMs = Math.max(seen.longestTaskMs, duration);
  }).observe({ type: 'longtask' });

  // Where no row is, the whole list lies bare.
  const isBare = (y: number) => (document.elementFromPoint(195, y)?.clientHeight ?? Infinity) > 5000;
  const look = () => {
    seen.frames++;
    // Looking costs time as well.
    if (seen.frames % 6 === 0) {
      seen.looks++;
      // Two points, because rows have a little room between them.
      if ([100, 400, 700].some(y => isBare(y) && isBare(y + 14))) seen.gaps++;
    }
    requestAnimationFrame(look);
  };
  requestAnimationFrame(look);
}

/** How smoothly the page moves while something happens to it. */
export async function watchFrames(page: Page, happen: () => Promise<unknown>) {
  await page.evaluate(watch);
  const startMs = performance.now();
  await happen();
  const seconds = (performance.now() - startMs) / 1000;
  const { frames, looks, gaps, longestTaskMs } = await page.evaluate(() => (globalThis as Watching).seen);
  return {
    'frames a second': frames / seconds,
    'frames with a gap, %': (100 * gaps) / looks,
    'longest task, ms': longestTaskMs,
  };
}
