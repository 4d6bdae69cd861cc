// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { beforeEach, expect, test, vi } from 'vitest';

import { createStore } from '../../state/createStore';
import { syncEntities } from '../../state/entities';
import { loginSuccess } from '../../state/slices/user';
import { useComments } from './useComments';

/**
 * Each request is kept with its offset and the function that resolves it, so a test decides when a
 * page arrives and how long it is.
 */
const asked: { offset: number; answer: (page: { result: number[] }) => void }[] = [];
// Vitest lifts this call above the imports. That works because the factory touches the list of
// requests only when a comment page is fetched, long after the list exists.
vi.mock('../../api/endpoints/forum', () => ({
  fetchComments: (_: unknown, { offset }: { offset: number }) =>
    new Promise(answer => asked.push({ offset, answer })),
}));

const offsets = () => asked.map(({ offset }) => offset);
/**
 * The hook looks at the length alone: 20 is a full page and leaves the row open, anything shorter
 * completes it.
 */
const page = (length: number) => ({ result: Array.from({ length }, (_, index) => index) });

// The list is emptied in place, as the mock keeps pushing to this same array.
beforeEach(() => void asked.splice(0));

/**
 * Rendering the hook with an open post asks for offset 0 at once, so asked[0] is the first page in
 * each test. The saga does nothing, which leaves the store to the reducers.
 */
function openPost(known: number[] = []) {
  const store = createStore(function* nothing() {});
  store.dispatch(loginSuccess(undefined, 1, true));
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const initialProps = { pk: 7, comments: known };
  return { store, ...renderHook(thread => useComments(7, thread), { wrapper, initialProps }) };
}

test('what is written while a page is on its way comes after it', async () => {
  const { result } = openPost();
  // The first page is still on its way, so no request goes out here. The hook remembers it and
  // asks from 20 once that page has landed.
  act(() => result.current.lookAgain());
  expect(offsets()).toEqual([0]);
  await act(async () => asked[0].answer(page(20)));
  expect(offsets()).toEqual([0, 20]);
  await act(async () => asked[1].answer({ result: [20] }));
  expect(asked).toHaveLength(2);
});

test('a notice brings what is new to the end of a row, and no further page to whoever reads its beginning', async () => {
  const { store, result } = openPost();
  const notify = (pk: number) => {
    const about = { schema: 'forumThreads', id: 7 } as const;
    const notifications = { [pk]: { pk, text: '', content_link_object: about } };
    act(() => void store.dispatch(syncEntities({ response: { entities: { notifications } } })));
  };
  await act(async () => asked[0].answer(page(20)));
  notify(1);
  // What is in sight may have been answered.
  expect(offsets()).toEqual([0, 0]);
  // This answers the second look at offset 0, which doesn't move the end of the row. The next page
  // therefore still starts at 20, and its 3 comments make 23 the start of news.
  await act(async () => asked[1].answer(page(20)));
  act(() => result.current.fetchMore());
  await act(async () => asked[2].answer(page(3)));
  notify(2);
  expect(offsets()).toEqual([0, 0, 20, 0, 23]);
});

test('whoever opens a long row again and reads to the end of what they know gets what follows', async () => {
  const { result, rerender } = openPost(page(40).result);
  await act(async () => asked[0].answer(page(20)));
  // The list says this once, until it grows.
  act(() => result.current.fetchMore());
  // The reader stands at 40, and 40 is more than 40 - 10, so the page from 40 follows without
  // another call.
  await act(async () => asked[1].answer(page(20)));
  expect(offsets()).toEqual([0, 20, 40]);
  rerender({ pk: 7, comments: page(60).result });
  await act(async () => asked[2].answer(page(20)));
  expect(asked).toHaveLength(3);
});

test('what is known from an earlier visit comes again with its new answers as it is read', async () => {
  const { result } = openPost(page(60).result);
  const readTo = (index: number) => act(() => result.current.noteRead({ viewableItems: [{ index }] }));
  await act(async () => asked[0].answer(page(20)));
  readTo(5);
  expect(offsets()).toEqual([0]);
  // Position 25 is past 20 - 10, so the page from 20 is fetched, whereas position 5 was not.
  // Looking again later starts at 25 - 10 = 15 for what is in sight and at 40 for news.
  readTo(25);
  await act(async () => asked[1].answer(page(20)));
  expect(offsets()).toEqual([0, 20]);
  act(() => result.current.lookAgain());
  expect(offsets()).toEqual([0, 20, 15, 40]);
});
