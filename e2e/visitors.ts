import { test as plain, type BrowserContext, type BrowserContextOptions } from '@playwright/test';

export type OpenBrowser = (options?: BrowserContextOptions) => Promise<BrowserContext>;

/**
 * For journeys that more than one person makes: gives each further one a browser. It ends with the journey, or it would
 * go on working beside those that follow.
 */
export const test = plain.extend<{ openBrowser: OpenBrowser }>({
  async openBrowser({ browser, baseURL }, journey) {
    const opened: BrowserContext[] = [];
    await journey(async options => {
      const context = await browser.newContext({ baseURL, ...options });
      opened.push(context);
      return context;
    });
    await Promise.all(opened.map(context => context.close()));
  },
});
