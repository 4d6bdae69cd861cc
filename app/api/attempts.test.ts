// @vitest-environment jsdom
import { expect, test, vi } from 'vitest';

/** The app starts; what the last run had in memory is gone. */
async function start() {
  // Drops the module's cached map, so that the next import has to read the keys from the device
  // again.
  vi.resetModules();
  return import('./attempts');
}

test('a key outlives the app, until its answer has come or its person has gone', async () => {
  const first = await start();
  const [soup, stew] = await Promise.all(['Soup', 'Stew'].map(dish => first.keyOfAttempt(dish)));
  expect(soup).not.toBe(stew);

  const second = await start();
  expect(await second.keyOfAttempt('Soup')).toBe(soup);
  await second.endAttempt('Soup');

  const third = await start();
  expect(await third.keyOfAttempt('Soup')).not.toBe(soup);
  // `endAttempt` removed only the names under the key of "Soup", so "Stew" keeps its own.
  expect(await third.keyOfAttempt('Stew')).toBe(stew);
  third.forgetAttempts();
  expect(await (await start()).keyOfAttempt('Stew')).not.toBe(stew);
});

test('what a form changes between two tries keeps its key, until one is answered', async () => {
  const { endAttempt, keyOfAttempt, wasChanged } = await start();
  expect(await keyOfAttempt('Soup', 'form')).toBe('form');
  expect(await wasChanged('Soup')).toBe(false);
  // The new content has no key yet and takes that of the form. Two digests now share "form", which
  // is what `wasChanged` counts.
  expect(await keyOfAttempt('Hot soup', 'form')).toBe('form');
  expect(await wasChanged('Hot soup')).toBe(true);
  // The form was left, and opened again.
  expect(await keyOfAttempt('Hot soup', 'next form')).toBe('form');
  // Ends both versions, since they share a key.
  await endAttempt('Hot soup');
  expect(await keyOfAttempt('Soup', 'next form')).toBe('next form');
});
