import type { Page } from '@playwright/test';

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
