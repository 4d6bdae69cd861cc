import type { BrowserContext, Page } from '@playwright/test';

/** Away for long enough that the app asks for news when it is back. */
export async function leaveAndReturn(page: Page, meanwhile: () => Promise<unknown>) {
  const turn = (state: string) =>
    page.evaluate(value => {
      Object.defineProperty(document, 'visibilityState', { value, configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    }, state);
  await turn('hidden');
  await meanwhile();
  await page.waitForTimeout(2100);
  await turn('visible');
}

/** Gives the sleep of a phone that loses the sockets which are open then: they say nothing any more, not even goodbye. */
export async function prepareSleep(context: BrowserContext, sockets: RegExp) {
  let isLost = false;
  await context.routeWebSocket(sockets, socket => {
    const hadLine = !isLost;
    const server = socket.connectToServer();
    server.onMessage(message => {
      if (!hadLine || !isLost) socket.send(message);
    });
    // A goodbye gets no answer either.
    socket.onClose(() => {});
  });
  return (page: Page) =>
    leaveAndReturn(page, async () => {
      isLost = true;
      await page.evaluate(() => {
        const { now } = Date;
        Date.now = () => now() + 60_000;
      });
    });
}
