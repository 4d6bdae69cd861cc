// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { expect, test, vi } from 'vitest';

import { createStore } from '../../state/createStore';
import { loginSuccess } from '../../state/slices/user';
import { useComments } from './useComments';

const asked: { offset: number; answer: (page: { result: number[] }) => void }[] = [];
vi.mock('../../api/endpoints/forum', () => ({
  fetchComments: (_: unknown, { offset }: { offset: number }) =>
    new Promise(answer => asked.push({ offset, answer })),
}));

test('what is written while a page is on its way comes after it', async () => {
  const store = createStore(function* nothing() {});
  store.dispatch(loginSuccess(undefined, 1, true));
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(() => useComments(7, { pk: 7 }), { wrapper });
  act(() => result.current.lookAgain());
  expect(asked.map(({ offset }) => offset)).toEqual([0]);
  await act(async () => asked[0].answer({ result: Array.from({ length: 20 }, (_, index) => index) }));
  expect(asked.map(({ offset }) => offset)).toEqual([0, 20]);
  await act(async () => asked[1].answer({ result: [20] }));
  expect(asked).toHaveLength(2);
});
