import { expect, type Page } from '@playwright/test';

type Json = Record<string, unknown>;

const SHARE_OF_FIELDS = 3;
const STRANGE = [5, 'x', true, { url: 5 }, [7, null]];

const typeOf = (value: unknown) => (Array.isArray(value) ? 'list' : typeof value);

/** A steady choice, so that a record tells the same lies in every answer. */
function draw(...from: unknown[]): number {
  let hash = 7;
  for (const letter of from.join()) hash = (hash * 31 + letter.charCodeAt(0)) % 1_000_003;
  return hash;
}

function lieAbout(record: Json, seed: number): Json {
  const { pk, _model_type: type } = record;
  const lies = Object.keys(record).map((field): [string, unknown] => {
    const value = record[field];
    const choice = draw(type, pk, field, seed);
    if (['pk', 'key', '_model_type'].includes(field) || choice % SHARE_OF_FIELDS > 0) return [field, value];
    const others = STRANGE.filter(other => typeOf(other) !== typeOf(value));
    return [field, choice % 2 ? null : others[choice % others.length]];
  });
  return Object.fromEntries(lies);
}

function spread(value: unknown, seed: number): unknown {
  if (Array.isArray(value)) return value.map(item => spread(item, seed));
  if (typeof value !== 'object' || value === null) return value;
  const inside = Object.fromEntries(
    Object.entries(value).map(([field, item]) => [field, spread(item, seed)]),
  );
  const isLiar = '_model_type' in inside && draw(inside.pk ?? inside.key, seed) % 2 === 0;
  return isLiar ? lieAbout(inside, seed) : inside;
}

const QUIET_MS = 1000;

/**
 * From now on half of the records hold nonsense: a third of their fields are null or of another type.
 * Returns a wait for the page to have been told all it asks.
 */
export async function letServerLie(page: Page, seed: number) {
  let open = 0;
  let lastMs = 0;
  await page.route('**/api/**', async route => {
    open++;
    const response = await route.fetch();
    const isJson = response.headers()['content-type']?.includes('json');
    await route.fulfill(isJson ? { response, json: spread(await response.json(), seed) } : { response });
    open--;
    lastMs = Date.now();
  });
  await page.routeWebSocket(/\/ws\//, socket => {
    socket
      .connectToServer()
      .onMessage(frame => socket.send(JSON.stringify(spread(JSON.parse(String(frame)), seed))));
  });
  return () =>
    expect
      .poll(() => open === 0 && Date.now() - lastMs > QUIET_MS, { message: 'all requests are answered' })
      .toBe(true);
}
