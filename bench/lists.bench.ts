/*
 * Builds the web app, serves it on this machine and scrolls its feed in Chromium four times: by
 * wheel and by flicks, first at full speed, then with the processor slowed. Each time a function
 * put into the page counts frames, gaps and long tasks on a global object, which is read back once
 * the gesture has ended. The full-speed runs are judged by frame rate and long tasks, the slowed
 * ones only by gaps; a miss sets the exit code to 1.
 */
import { chromium, type Browser, type CDPSession, type Route } from '@playwright/test';
import { randomUUID } from 'node:crypto';
import { setTimeout as sleep } from 'node:timers/promises';

import { signInQuietly } from '../e2e/signIn';
import { buildWeb } from '../scripts/buildWeb';
import { needChromium } from '../scripts/checkMachine';
import { buildServer } from '../server/app';

// Scrolls the home feed of the built app. Browsers call a task long from 50 ms.

const ROWS = 2000;
const VIEWPORT = { width: 390, height: 844 };
const SLOWED = 4;
/** A second; the screen shows 60. */
const LEAST_FRAMES = 57;
/** Of a hundred frames. */
const MOST_GAPS = 2;
const FLICKS = 6;
/** The list comes to rest before the next one. */
const FLICK_PAUSE_MS = 2000;

interface Seen {
  frames: number;
  framesWithGap: number;
  longTasksMs: number[];
}
type Watching = typeof globalThis & { seen: Seen };

interface Row {
  pk: number;
  _model_type: string;
}

/** A server's page is 20 rows long; this one has them all, so that nothing but the list is measured. */
async function answerWithAllRows(route: Route) {
  const url = route.request().url();
  const home = await (await route.fetch()).json();
  const friends = await (await route.fetch({ url: url.replace(/\d+\/home_feed/, 'friends_feed') })).json();
  const kinds = ['ForumThread', 'PeepPlan'];
  const rows = [...home.results, ...friends.results].filter((row: Row) => kinds.includes(row._model_type));
  // Steps of 7 mix the rows instead of repeating the server's order: of 10 rows it takes 0, 7, 4,
  // 1, 8 and so on. Each copy gets a pk of its own, so that no two rows pass for the same record.
  const results = Array.from({ length: ROWS }, (_, index) => ({
    ...rows[(index * 7) % rows.length],
    pk: 100_000 + index,
  }));
  await route.fulfill({ json: { ...home, results, next: null } });
}

/** Runs in the page. */
function watch() {
  // Playwright sends this function to the page as source text, so it can use nothing from the
  // module but types; its numbers have to be written out.
  const seen: Seen = { frames: 0, framesWithGap: 0, longTasksMs: [] };
  (globalThis as Watching).seen = seen;
  new PerformanceObserver(tasks => {
    for (const { duration } of tasks.getEntries()) seen.longTasksMs.push(Math.round(duration));
  }).observe({ type: 'longtask' });

  // Where no row is, the whole list lies bare.
  const isBare = (y: number) => (document.elementFromPoint(195, y)?.clientHeight ?? Infinity) > 5000;
  // A point is bare if the element there is taller than 5000 px or if there is none. One frame
  // adds at most one gap, however many of the three heights are bare.
  const look = () => {
    seen.frames++;
    // Two points, because rows have a little room between them.
    if ([100, 400, 700].some(y => isBare(y) && isBare(y + 14))) seen.framesWithGap++;
    requestAnimationFrame(look);
  };
  requestAnimationFrame(look);
}

const byWheel = (devTools: CDPSession) =>
  devTools.send('Input.synthesizeScrollGesture', {
    x: 195,
    y: 600,
    yDistance: -24_000,
    speed: 4000,
    gestureSourceType: 'mouse',
  });

async function byFlicks(devTools: CDPSession) {
  // Quick fingers by their own clock, however slow the page is.
  let timestamp = Date.now() / 1000;
  // Each event is stamped 12 ms after the last: ten moves from 650 to 250 cover 400 px in 120 ms,
  // about 3.3 px a millisecond.
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
    devTools.send('Input.dispatchTouchEvent', {
      type,
      timestamp: (timestamp += 0.012),
      touchPoints: y === undefined ? [] : [{ x: 195, y }],
    });
  for (let flick = 0; flick < FLICKS; flick++) {
    await touch('touchStart', 650);
    for (let y = 610; y >= 250; y -= 40) await touch('touchMove', y);
    await touch('touchEnd');
    await sleep(FLICK_PAUSE_MS);
    // Catches up with the real clock, or the next flick would be stamped about two seconds in the
    // past.
    timestamp = Date.now() / 1000;
  }
}

async function scroll(browser: Browser, baseURL: string, how: typeof byWheel | typeof byFlicks, slowed = 1) {
  const context = await browser.newContext({ baseURL, viewport: VIEWPORT, hasTouch: how === byFlicks });
  await context.addCookies([{ name: 'world', value: `sample.${randomUUID()}`, url: baseURL }]);
  const page = await context.newPage();
  // Set before signing in, so that the feed's first request is already answered here.
  await page.route(/home_feed/, answerWithAllRows);
  await signInQuietly(page, 'Mara');
  await page.getByRole('article').nth(2).waitFor();
  await page.waitForTimeout(1500);

  const devTools = await context.newCDPSession(page);
  // Only now, so that signing in and loading run at full speed; a rate of 1 slows nothing.
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: slowed });
  // The translated code calls a helper that the page doesn't have.
  await page.evaluate('globalThis.__name = value => value');
  await page.evaluate(watch);
  const startMs = performance.now();
  await how(devTools);
  const seconds = (performance.now() - startMs) / 1000;
  // A page that stands still would show smooth frames too, so the list must have passed 10,000 px
  // for the figures to count.
  const hasMoved = await page.evaluate(() =>
    [...document.querySelectorAll('div')].some(({ scrollTop }) => scrollTop > 10_000),
  );
  if (!hasMoved) throw new Error('The list did not scroll.');
  const { frames, framesWithGap, longTasksMs } = await page.evaluate(() => (globalThis as Watching).seen);
  await context.close();

  const perSecond = Math.round(frames / seconds);
  // Rounded before it is judged: 2.4 % becomes 2 and still passes.
  const gaps = Math.round((100 * framesWithGap) / frames);
  const name = `${how === byWheel ? 'Mouse wheel' : 'Flicks'}${slowed > 1 ? `, processor slowed ${slowed} times` : ''}`;
  console.log(
    `${name}: ${perSecond} frames a second, ${longTasksMs.length} long tasks, ${gaps} % of frames with a gap`,
  );
  return { perSecond, gaps, longTasksMs };
}

async function run() {
  buildWeb();
  const server = await buildServer();
  const address = await server.listen({ host: '127.0.0.1', port: 0 });
  const browser = await chromium.launch({ executablePath: needChromium(), args: ['--no-sandbox'] });
  console.log(`${ROWS} mixed rows`);
  const wheel = await scroll(browser, address, byWheel);
  const flicks = await scroll(browser, address, byFlicks);
  const slow = [
    await scroll(browser, address, byWheel, SLOWED),
    await scroll(browser, address, byFlicks, SLOWED),
  ];
  const isSmooth = [wheel, flicks].every(
    ({ perSecond, longTasksMs }) => perSecond >= LEAST_FRAMES && !longTasksMs.length,
  );
  const isCovered = slow.every(({ gaps }) => gaps <= MOST_GAPS);
  if (!isSmooth || !isCovered) process.exitCode = 1;
  await browser.close();
  await server.close();
}

void run();
