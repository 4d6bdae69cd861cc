import { test as plain, type BrowserContext, type BrowserContextOptions, type Page } from '@playwright/test';
import { randomUUID } from 'node:crypto';

export type OpenBrowser = (options?: BrowserContextOptions) => Promise<BrowserContext>;

interface Visit {
  /** The cookie that leads to the journey's own copy of the sample town, as others travel beside it. */
  world: { name: string; value: string; url?: string };
  /**
   * For journeys that more than one person makes: gives each further one a browser. It ends with the journey, or it would
   * go on working beside those that follow.
   */
  openBrowser: OpenBrowser;
}

export const test = plain.extend<Visit>({
  world: ({ baseURL }, journey) => journey({ name: 'world', value: `sample.${randomUUID()}`, url: baseURL }),
  async context({ context, world }, journey) {
    await context.addCookies([world]);
    await journey(context);
  },
  async openBrowser({ browser, baseURL, world }, journey) {
    const opened: BrowserContext[] = [];
    await journey(async options => {
      const context = await browser.newContext({ baseURL, ...options });
      opened.push(context);
      await context.addCookies([world]);
      return context;
    });
    await Promise.all(opened.map(context => context.close()));
  },
});

/** Turns the app in a page that is still empty into the flavour with rooms alone: its settings choose, so the one build plays both. */
export const haveRoomsAlone = (page: Page) =>
  page.addInitScript(() => {
    let settings = {};
    Object.defineProperty(globalThis, 'zephoraConfig', {
      get: () => settings,
      set(given) {
        settings = { ...given, VX_IS_SPACES: '1' };
      },
    });
  });
