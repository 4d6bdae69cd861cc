import type { CDPSession, Page } from '@playwright/test';

import { act } from '../e2e/control';
import { median } from './benchmark';
import { countOwnTime, inBrowser, taskMs } from './page';

const MESSAGES = 2000;
const PAGE = 20;
const MINUTE_MS = 60_000;
const LETTERS = 'see you there';
/** One alone may meet the browser tidying up its memory. */
const SENDINGS = 5;
const PAUSE_MS = 250;

interface Chat {
  pk: number;
  peep?: { first_name: string };
  messages: object[];
}

/** Gives the chat of Mara and Juno a long past, which is answered here; hands back its address in the app. */
export async function lengthenChat(page: Page) {
  const { results } = await act(page, 'mara', '/peeps/{me}/convos?limit=50');
  const { pk, messages } = results.find(({ peep }: Chat) => peep?.first_name === 'Juno');
  const startMs = Date.now() - MESSAGES * MINUTE_MS;
  const toMessage = (number: number) => ({
    ...messages[0],
    // Before all that the server knows.
    pk: number - MESSAGES,
    peep: messages[number % 3 && 1].peep,
    created_on: new Date(startMs + number * MINUTE_MS).toISOString(),
    message: `Number ${number}${' and so on'.repeat(number % 7)}`,
  });
  const messagesFrom = (offset: number) =>
    Array.from({ length: PAGE }, (_, index) => MESSAGES - offset - index)
      .filter(number => number > 0)
      .map(toMessage);
  await page.route(new RegExp(`/convos/${pk}\\?`), async route => {
    const chat = await (await route.fetch()).json();
    const latest = [...chat.messages, ...messagesFrom(0)];
    await route.fulfill({ json: { ...chat, num_privatemessages: MESSAGES, messages: latest } });
  });
  await page.route(/\/messages\?/, route => {
    if (route.request().method() !== 'GET') return route.continue();
    const query = new URL(route.request().url()).searchParams;
    return route.fulfill({ json: { results: messagesFrom(Number(query.get('offset'))) } });
  });
  return `/convos/${pk}`;
}

/** Goes up to the oldest message and back. */
export async function loadAll(page: Page) {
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
  const during = async (work?: () => Promise<unknown>) => {
    const before = await taskMs(devTools);
    await work?.();
    await page.waitForTimeout(PAUSE_MS);
    return (await taskMs(devTools)) - before;
  };
  const idle = await during();
  return (await during(act)) - idle;
}

/** The usual time of a letter in the field that has the keyboard. */
export async function typeLetters(devTools: CDPSession, page: Page) {
  const letters: number[] = [];
  for (const letter of LETTERS) letters.push(await busyMs(devTools, page, () => page.keyboard.press(letter)));
  return median(letters);
}

/** Writes below 2,000 loaded messages. */
export const writeInLongChat = inBrowser(
  async ({ page, devTools, slowDown }) => {
    await loadAll(page);
    await page.getByRole('textbox', { name: 'Send a message' }).click();
    await countOwnTime(devTools);
    await slowDown();
    const letter = await typeLetters(devTools, page);
    // Looking for the button takes longer than pressing it.
    const button = await page.getByRole('button', { name: 'Send' }).boundingBox();
    if (!button) throw new Error('There is nothing to send with.');
    const sendings: number[] = [];
    while (sendings.length < SENDINGS) {
      const press = () => page.mouse.click(button.x + button.width / 2, button.y + button.height / 2);
      sendings.push(await busyMs(devTools, page, press));
      await page.keyboard.type(LETTERS);
      await page.waitForTimeout(PAUSE_MS);
    }
    return { 'a letter, ms': letter, 'sending, ms': median(sendings) };
  },
  { path: lengthenChat },
);
