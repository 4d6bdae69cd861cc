import type { CDPSession, Page } from '@playwright/test';

import { inBrowser } from './page';

const MESSAGES = 2000;
const AT_ONCE = 10;
const MINUTE_MS = 60_000;
const LETTERS = 'see you there';
const PAUSE_MS = 250;

/** Fills the chat of Mara and Juno; hands back its address in the app. */
async function fillChat(page: Page) {
  const control = async (path: string, data: object) =>
    (await page.request.post(`/control/${path}`, { data })).json();
  const { results } = await control('act', {
    person: 'mara',
    method: 'GET',
    path: '/peeps/{me}/convos?limit=50',
  });
  const { pk } = results.find((chat: { peep?: { first_name: string } }) => chat.peep?.first_name === 'Juno');
  const say = (number: number) => {
    const created_on = new Date(Date.now() + (number - MESSAGES) * MINUTE_MS).toISOString();
    const body = { convo_id: pk, message: `Number ${number}${' and so on'.repeat(number % 7)}`, created_on };
    const person = number % 3 ? 'mara' : 'juno';
    return control('act', { person, method: 'POST', path: '/peeps/{me}/messages', body });
  };
  for (let number = 1; number <= MESSAGES; number += AT_ONCE) {
    // The server refuses a flood, so they come minutes apart.
    await control('clock', { ahead_ms: (number + AT_ONCE - 1 - MESSAGES) * MINUTE_MS });
    await Promise.all(Array.from({ length: AT_ONCE }, (_, index) => say(number + index)));
  }
  return `/convos/${pk}`;
}

/** Goes up to the oldest message and back. */
async function loadAll(page: Page) {
  await page.getByRole('log').waitFor();
  await page.evaluate(async () => {
    const findList = () => {
      let box = document.querySelector('[role=log]')?.parentElement;
      while (box && box.scrollHeight <= box.clientHeight + 1) box = box.parentElement;
      return box;
    };
    const sleep = (ms: number) => new Promise(resolve => setTimeout(resolve, ms));
    while (!document.body.textContent?.includes('You connected with')) {
      const list = findList();
      if (list) list.scrollTop = -list.scrollHeight;
      await sleep(5);
      if (list) list.scrollTop += 2000;
      await sleep(5);
    }
    const list = findList();
    if (list) list.scrollTop = list.scrollHeight;
  });
}

/** How long the page is busy with something, without what it does anyway. */
async function busyMs(devTools: CDPSession, page: Page, act: () => Promise<unknown>) {
  const taskMs = async () => {
    const { metrics } = await devTools.send('Performance.getMetrics');
    return 1000 * (metrics.find(({ name }) => name === 'TaskDuration')?.value ?? 0);
  };
  const during = async (work?: () => Promise<unknown>) => {
    const before = await taskMs();
    await work?.();
    await page.waitForTimeout(PAUSE_MS);
    return (await taskMs()) - before;
  };
  const idle = await during();
  return (await during(act)) - idle;
}

/** Writes below 2,000 loaded messages. */
export const writeInLongChat = inBrowser(
  async ({ page, devTools, slowDown }) => {
    await loadAll(page);
    const field = page.getByRole('textbox', { name: 'Send a message' });
    await field.click();
    // Of the page's own thread, so that whatever else runs on the machine doesn't count.
    await devTools.send('Performance.enable', { timeDomain: 'threadTicks' });
    await slowDown();
    const letters: number[] = [];
    for (const letter of LETTERS)
      letters.push(await busyMs(devTools, page, () => page.keyboard.press(letter)));
    const sending = await busyMs(devTools, page, () => page.getByRole('button', { name: 'Send' }).click());
    return { 'a letter, ms': letters.toSorted((a, b) => a - b)[6], 'sending, ms': sending };
  },
  { path: fillChat },
);
