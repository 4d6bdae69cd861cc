// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { expect, test, vi } from 'vitest';

import type { Endpoint } from '../api/endpoint';
import { HttpError, PLAIN_FAILURE } from '../foundation/errors';
import { createStore } from '../state/createStore';
import type { NormalizedResponse } from '../state/records';
import { followRoutes } from '../state/sequels';
import { loginSuccess } from '../state/slices/user';
import { useAsk } from './useAsk';

const OWN_PK = 1;
const NO_ANSWER = 'No answer. Are you online?';

type Question = { pk: number };

/**
 * A caller can hand in the store of an earlier hook, which lets a test ask from a newly opened
 * form while the snacks of the old one are still there.
 */
function askWith<Answer>(
  endpoint: Endpoint<Question, Answer>,
  options: Parameters<typeof useAsk<Question, Answer>>[1] = {},
  store = createStore(function* nothing() {}),
) {
  // `useAsk` gives up before calling the endpoint when it finds no requester, so the sign-in comes
  // first.
  store.dispatch(loginSuccess(undefined, OWN_PK, true));
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const hook = renderHook(() => useAsk(endpoint, options), { wrapper });
  const snacks = () => store.getState().globalSnacks.snacks.map(({ text }) => text);
  return { store, snacks, ...hook, ask: (pk: number) => act(() => hook.result.current[0]({ pk })) };
}

test('a second press while a request runs asks nothing', async () => {
  let answer: (text: string) => void = () => {};
  const endpoint = vi.fn(() => new Promise<string>(resolve => (answer = resolve)));
  const { result } = askWith(endpoint);
  let first: Promise<string | undefined> | undefined;
  // Both presses fall into one `act`, with no render between them. `isAsking` is still false for
  // the second one, and it is the `isRunning` ref that turns it away.
  await act(async () => {
    first = result.current[0]({ pk: 7 });
    void result.current[0]({ pk: 7 });
  });
  expect(result.current[1]).toBe(true);
  await act(async () => answer('done'));
  expect(await first).toBe('done');
  expect(endpoint).toHaveBeenCalledTimes(1);
  expect(result.current[1]).toBe(false);
});

test('records of the answer are in the store when `done` runs', async () => {
  // The `entities` field is what makes `useAsk` take an answer for records and sync it.
  const response = {
    result: 3,
    entities: { peeps: { 3: { pk: 3, first_name: 'Mia' } } },
  } as unknown as NormalizedResponse;
  const names: unknown[] = [];
  const { ask, store } = askWith(async () => response, {
    // Reading the store inside `done` pins the order: if the sync came after the callback, the
    // name would be undefined.
    done: () => names.push(store.getState().entities.peeps.get(3)?.first_name),
  });
  await ask(3);
  expect(names).toEqual(['Mia']);
});

// No `failed` option is given, so `plainWords` chooses the text. A reason from a 403 is passed on,
// while an empty message or a 500 gives the general words.
test.each([
  ['a refusal with a reason', new HttpError('Only members can do this.', 403), 'Only members can do this.'],
  ['a refusal without one', new HttpError('', 400), PLAIN_FAILURE],
  ['a broken server', new HttpError('Sorry, something went wrong with code 500', 500), PLAIN_FAILURE],
  ['a lost network', new TypeError('Failed to fetch'), NO_ANSWER],
])('%s is told in plain words', async (_, error, words) => {
  const { ask, snacks } = askWith(() => Promise.reject(error));
  // A failure resolves to undefined and does not reject, so callers need no `catch`.
  expect(await ask(1)).toBeUndefined();
  expect(snacks()).toEqual([words]);
});

test('only trying the same again takes back the words about a failure, also from a form that was opened anew', async () => {
  const endpoint = vi.fn().mockRejectedValueOnce(new TypeError('Failed to fetch')).mockResolvedValue('done');
  const { ask, snacks, store, unmount } = askWith(endpoint);
  await ask(1);
  expect(snacks()).toEqual([NO_ANSWER]);
  // Another payload is another request, so its success leaves the words about the first one
  // standing.
  await ask(2);
  expect(snacks()).toEqual([NO_ANSWER]);
  unmount();
  // The hook is new, but endpoint, payload and store are the same, so the old words are withdrawn
  // before the request goes out.
  await askWith(endpoint, {}, store).ask(1);
  expect(snacks()).toEqual([]);
});

test('what follows for those who wait is a line for whoever has left, though the form is gone', async () => {
  const show = vi.fn();
  // One sequel holds both outcomes. Which of them follows depends on whether the asking screen is
  // still in front when the answer comes.
  const next = () => ({ show, line: 'Your event is saved.' });
  const endpoint = async () => 'done';
  const { ask, snacks, store, result, unmount } = askWith(endpoint, { next });
  await ask(1);
  expect(show).toHaveBeenCalledOnce();

  // The form is in front when the request starts and the chat when it ends, so `isInFront()` is
  // false and the line is said instead of calling `show` again.
  followRoutes(() => ({ routes: [{ name: 'planCreator', key: 'form' }] }));
  const saving = result.current[0]({ pk: 1 });
  unmount();
  followRoutes(() => ({ routes: [{ name: 'messaging', key: 'chat' }] }));
  await saving;
  // The routes live outside the store, so they are taken back here for whatever asks next.
  followRoutes(() => undefined);
  expect(show).toHaveBeenCalledOnce();
  expect(snacks()).toEqual(['Your event is saved.']);
  // It stays true when the next one is made.
  await askWith(endpoint, {}, store).ask(1);
  // The sequel of a success is turned into an action without `about`, so asking the same again
  // does not withdraw its line as it would a failure's.
  expect(snacks()).toEqual(['Your event is saved.']);
});

test('an answer that nobody waits for is silent', async () => {
  // The name alone marks an abort. `useAsk` then returns before anything is logged or said.
  const { ask, snacks } = askWith(() => Promise.reject(Object.assign(new Error(), { name: 'AbortError' })));
  await ask(1);
  expect(snacks()).toEqual([]);
});
