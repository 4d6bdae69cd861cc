// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { expect, test, vi } from 'vitest';

import rootReducer from '../state/rootReducer';
import { loginSuccess } from '../state/slices/user';
import { useSearchFeed } from './useSearchFeed';

type GetFeed = typeof import('../api/feedPages').getFeed;
/**
 * Mocks are moved above the imports, so the function that the factory uses must be hoisted as
 * well.
 */
const getFeed = vi.hoisted(() => vi.fn<GetFeed>());
vi.mock('../api/feedPages', () => ({ getFeed }));

test('asks once for each search, and leaves the key out while there is no text', async () => {
  vi.useFakeTimers();
  getFeed.mockResolvedValue({
    result: [],
    entities: {},
    nextPageUrl: null,
    totalCount: 0,
    reset: true,
  } as Awaited<ReturnType<GetFeed>>);
  const store = createStore(rootReducer);
  store.dispatch(loginSuccess(undefined, 7));
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result, rerender } = renderHook(() => useSearchFeed('/contacts', { limit: 15 }, 'name'), {
    wrapper,
  });
  // Moves the fake clock and lets promises settle, so that a delayed request has gone out before
  // the next step.
  const settle = () => act(() => vi.advanceTimersByTimeAsync(10));
  await settle();
  // Each render passes a new params object with the same content. That must not ask again: three
  // calls are expected, not four.
  rerender();
  await settle();
  // Typing and then clearing the text leads back to the first request.
  for (const text of ['ma', '']) {
    act(() => result.current.setSearchText(text));
    await settle();
  }
  // The params are the fourth argument of getFeed. An empty text sent along would show up here as
  // a name key.
  expect(getFeed.mock.calls.map(([, , , params]) => JSON.stringify(params))).toEqual([
    '{"limit":15}',
    '{"limit":15,"name":"ma"}',
    '{"limit":15}',
  ]);
  vi.useRealTimers();
});
