/*
 * Measures a post with 500 comments at slowed speed: how smoothly it scrolls, and how long a typed
 * letter takes. `fillThread` writes the post before the app opens and gives the address to open.
 * `loadAll` then brings in all comments at full speed, so that loading takes no part in the
 * result.
 */
import type { Page } from '@playwright/test';

import { act, control } from '../e2e/control';
import { typeLetters } from './chat';
import { wheel } from './feed';
import { countOwnTime, inBrowser, watchFrames } from './page';

const COMMENTS = 500;
const MINUTE_MS = 60_000;

/** Fills a new post; hands back its address in the app. */
async function fillThread(page: Page) {
  // The server refuses a flood, so they come minutes apart.
  const goTo = (number: number) => control(page, '/clock', { ahead_ms: (number - COMMENTS) * MINUTE_MS });
  // The post is written 500 minutes back; comment 500 comes at an offset of 0.
  await goTo(0);
  const message = 'Who is coming, and what do you bring?';
  const { pk } = await act(page, 'mara', '/forum_threads', { message });
  for (let number = 1; number <= COMMENTS; number++) {
    await goTo(number);
    // Lengths vary from no salad (number 9) to eight (number 8), so rows differ in height.
    await act(page, number % 3 ? 'mara' : 'juno', `/forum_threads/${pk}/comments`, {
      message: `Number ${number}${' and a salad'.repeat(number % 9)}`,
    });
  }
  return `/forum_threads/${pk}`;
}

/** Goes down to the newest comment and back. */
async function loadAll(page: Page) {
  // The space after the 1 keeps "Number 10" from matching.
  await page.getByText(/^Number 1 /).waitFor();
  await page.evaluate(async last => {
    const findList = () =>
      [...document.querySelectorAll('div')].find(
        box =>
          box.scrollHeight > box.clientHeight + 1 &&
          getComputedStyle(box).overflowY !== 'hidden' &&
          box.textContent?.includes('Number '),
      );
    // The list grows with each page that arrives, so it is looked up and sent to its new end every
    // 20 ms until the last comment is there.
    while (!document.body.textContent?.includes(last)) {
      const list = findList();
      if (list) list.scrollTop = list.scrollHeight;
      await new Promise(resolve => setTimeout(resolve, 20));
    }
    const list = findList();
    if (list) list.scrollTop = 0;
  }, `Number ${COMMENTS}`);
  await page.waitForTimeout(500);
}

export const scrollLongThread = inBrowser(
  async ({ page, devTools, slowDown }) => {
    await loadAll(page);
    await slowDown();
    return watchFrames(page, () => wheel(devTools));
  },
  { path: fillThread },
);

export const answerInLongThread = inBrowser(
  async ({ page, devTools, slowDown }) => {
    await loadAll(page);
    await page.getByPlaceholder('Write a comment...').click();
    await countOwnTime(devTools);
    await slowDown();
    return { 'a letter, ms': await typeLetters(devTools, page) };
  },
  { path: fillThread },
);
