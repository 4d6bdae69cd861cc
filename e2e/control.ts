import type { Page } from '@playwright/test';

/** Asks the local server for something that no person could do, such as a fault. */
export const control = async (page: Page, path: string, data: object) =>
  (await page.request.post(`/control${path}`, { data })).json();

/** Does something in somebody's name, without a browser; without a body it only asks. */
export const act = (page: Page, person: string, path: string, body?: object) =>
  control(page, '/act', { person, path, body, method: body ? 'POST' : 'GET' });
