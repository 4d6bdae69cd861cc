// @vitest-environment jsdom
import { NavigationContext } from '@react-navigation/native';
import { act, renderHook } from '@testing-library/react';
import type { ComponentProps, ReactNode } from 'react';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { expect, test, vi } from 'vitest';

import type { FeedPage } from '../../api/client';
import type { MapBounds } from '../../foundation/places';
import { syncEntities } from '../../state/entities';
import rootReducer from '../../state/rootReducer';
import { loginSuccess } from '../../state/slices/user';
import { usePlansInView } from './usePlansInView';

const getFeed = vi.hoisted(() => vi.fn<typeof import('../../api/client').getFeed>());
vi.mock('../../api/client', () => ({ getFeed, onOutdated: () => undefined }));

const near = (lng: number): MapBounds => ({ ne: [lng + 1, 1], sw: [lng, 0] });
const page = (...pks: number[]): FeedPage<object> => ({
  result: pks.map(id => ({ schema: 'plans', id })),
  entities: {},
  nextPageUrl: null,
  totalCount: pks.length,
  reset: true,
});

test('on the return to a map its events are looked at again, and it may move on meanwhile', async () => {
  vi.useFakeTimers();
  const store = createStore(rootReducer);
  store.dispatch(loginSuccess(undefined, 7));
  store.dispatch(syncEntities({ response: { entities: { plans: { 1: { pk: 1 }, 2: { pk: 2 } } } } }));
  const dispatch = vi.spyOn(store, 'dispatch');
  let isFocused = true;
  const listeners = new Set<() => void>();
  const navigation = {
    isFocused: () => isFocused,
    addListener: (_: string, listener: () => void) => {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  } as unknown as ComponentProps<typeof NavigationContext>['value'];
  const wrapper = ({ children }: { children: ReactNode }) => (
    <NavigationContext value={navigation}>
      <Provider store={store}>{children}</Provider>
    </NavigationContext>
  );
  const wait = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));
  const turn = (isBack: boolean) =>
    act(async () => {
      isFocused = isBack;
      listeners.forEach(listener => listener());
    });

  getFeed.mockResolvedValue(page(1, 2));
  const { result, rerender } = renderHook((lng: number) => usePlansInView(near(lng), null), {
    wrapper,
    initialProps: 0,
  });
  await wait(2000);

  getFeed.mockImplementation(
    (_requester, _request, _path, { bounds }) =>
      new Promise(resolve => {
        setTimeout(() => resolve(String(bounds).includes('"sw":[0,') ? page(1) : page(3)), 3000);
      }),
  );
  await turn(false);
  await turn(true);
  rerender(10);
  // Time that passes in one go is drawn once, at its end.
  for (let second = 0; second < 10; second++) await wait(1000);
  expect(result.current.kept).toContainEqual({ schema: 'plans', id: 3 });
  expect(dispatch).toHaveBeenCalledWith(
    expect.objectContaining({ type: 'FETCH_PLAN_REQUEST', payload: { planId: 2 } }),
  );
});
