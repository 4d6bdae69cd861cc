import type { Page, Route } from '@playwright/test';

/** Asks the local server for something that no person could do, such as a fault. */
export const control = async (page: Page, path: string, data: object) =>
  (await page.request.post(`/control${path}`, { data })).json();

/** Does something in somebody's name, without a browser; without a body it only asks. */
export const act = (page: Page, person: string, path: string, body?: object) =>
  control(page, '/act', { person, path, body, method: body ? 'POST' : 'GET' });

interface Chat {
  pk: number;
  name?: string;
  peep?: { first_name: string };
}

/** The id of somebody's chat with a group, or with a person by their first name. */
export async function findChat(page: Page, person: string, name: string) {
  const { results } = await act(page, person, '/peeps/{me}/convos?limit=50');
  return (results as Chat[]).find(chat => (chat.name ?? chat.peep?.first_name) === name)?.pk;
}

/** Somebody taps a notice that leads there. */
export const openNotice = (page: Page, person: string, url: string) =>
  control(page, '/push', { person, opened: true, message: { data: { custom: JSON.stringify({ url }) } } });

/** The server gets a request and does what it asks, and its answer is lost. */
export async function dropAnswer(route: Route) {
  await route.fetch();
  await route.abort();
}

export interface LoggedRequest {
  method: string;
  path: string;
  status: number;
  body: Record<string, unknown> | null;
}

/** What the app has sent there so far. Poll it: a request is logged once its answer has gone out. */
export async function requestsTo(page: Page, method: string, ending: string) {
  const log: LoggedRequest[] = await (await page.request.get('/control/log')).json();
  return log.filter(request => request.method === method && request.path.endsWith(ending));
}
