import type { BrowserContext, Page } from '@playwright/test';

/** Lets the page believe that its user looks at another one, or is back. */
export const turnPage = (page: Page, state: 'hidden' | 'visible') =>
  page.evaluate(value => {
    Object.defineProperty(document, 'visibilityState', { value, configurable: true });
    document.dispatchEvent(new Event('visibilitychange'));
  }, state);

/** Away for long enough that the app asks for news when it is back. */
export async function leaveAndReturn(page: Page, meanwhile: () => Promise<unknown>) {
  await turnPage(page, 'hidden');
  await meanwhile();
  await page.waitForTimeout(2100);
  await turnPage(page, 'visible');
}

/** Gives the sleep of a phone that loses the sockets which are open then: they say nothing any more, not even goodbye. */
export async function prepareSleep(context: BrowserContext | Page, sockets: RegExp) {
  let isLost = false;
  await context.routeWebSocket(sockets, socket => {
    const hadLine = !isLost;
    const server = socket.connectToServer();
    const ends = [socket, server];
    for (const [from, to] of [ends, ends.toReversed()])
      from.onMessage(message => {
        if (!hadLine || !isLost) to.send(message);
      });
    // A goodbye gets no answer either.
    socket.onClose(() => {});
  });
  return (page: Page) =>
    leaveAndReturn(page, async () => {
      // The last words still arrive.
      await page.waitForTimeout(500);
      isLost = true;
      await page.evaluate(() => {
        const { now } = Date;
        Date.now = () => now() + 60_000;
      });
    });
}
