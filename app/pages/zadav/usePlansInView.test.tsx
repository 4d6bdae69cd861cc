// @vitest-environment jsdom
import { NavigationContext } from '@react-navigation/native';
import { act, renderHook } from '@testing-library/react';
import type { ComponentProps, ReactNode } from 'react';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { expect, test, vi } from 'vitest';

import type { FeedPage } from '../../api/feedPages';
import type { MapBounds } from '../../foundation/places';
import { DAY_MS, MINUTE_MS } from '../../foundation/timing';
import { syncEntities } from '../../state/entities';
import rootReducer from '../../state/rootReducer';
import { loginSuccess } from '../../state/slices/user';
import { updateFilterEntityType, updateFilterPeriod } from '../../state/slices/zadavFilter';
import { usePlansInView } from './usePlansInView';

const getFeed = vi.hoisted(() => vi.fn<typeof import('../../api/feedPages').getFeed>());
vi.mock('../../api/feedPages', () => ({ getFeed }));

const near = (lng: number): MapBounds => ({ ne: [lng + 1, 1], sw: [lng, 0] });
const page = (...pks: number[]): FeedPage<object> => ({
  result: pks.map(id => ({ schema: 'plans', id })),
  entities: {},
  nextPageUrl: null,
  totalCount: pks.length,
  reset: true,
});

function show() {
  vi.useFakeTimers();
  const store = createStore(rootReducer);
  store.dispatch(loginSuccess(undefined, 7));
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
  const { result, rerender } = renderHook((lng: number) => usePlansInView(near(lng), null), {
    wrapper,
    initialProps: 0,
  });
  return {
    store,
    view: result,
    moveTo: rerender,
    wait: (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms)),
    turn: (isBack: boolean) =>
      act(async () => {
        isFocused = isBack;
        listeners.forEach(listener => listener());
      }),
  };
}

test('on the return to a map its events are looked at again, and it may move on meanwhile', async () => {
  getFeed.mockResolvedValue(page(1, 2));
  const { store, view, moveTo, wait, turn } = show();
  store.dispatch(syncEntities({ response: { entities: { plans: { 1: { pk: 1 }, 2: { pk: 2 } } } } }));
  const dispatch = vi.spyOn(store, 'dispatch');
  await wait(2000);

  getFeed.mockImplementation(
    (_requester, _request, _path, { bounds }) =>
      new Promise(resolve => {
        setTimeout(() => resolve(String(bounds).includes('"sw":[0,') ? page(1) : page(3)), 3000);
      }),
  );
  await turn(false);
  await turn(true);
  moveTo(10);
  // Time that passes in one go is drawn once, at its end.
  for (let second = 0; second < 10; second++) await wait(1000);
  expect(view.current.kept).toContainEqual({ schema: 'plans', id: 3 });
  expect(dispatch).toHaveBeenCalledWith(
    expect.objectContaining({ type: 'FETCH_PLAN_REQUEST', payload: { planId: 2 } }),
  );
});

test('a map that stays open shows within a minute who has arrived', async () => {
  getFeed.mockResolvedValue(page(1));
  const { view, wait } = show();
  await wait(2000);
  getFeed.mockResolvedValue(page(1, 2));
  await wait(MINUTE_MS);
  expect(view.current.kept).toEqual(page(1, 2).result);
});

test('whoever asked for more events is not sent as many places', async () => {
  let count = 0;
  getFeed.mockImplementation(async (_requester, { reset }) => ({
    ...page(...Array.from({ length: 30 }, () => ++count)),
    nextPageUrl: 'next',
    totalCount: 1000,
    reset,
  }));
  const { store, view, wait } = show();
  for (let turn = 0; turn < 10; turn++) await wait(1000);
  expect(view.current.countText).toContain('60/1000');
  act(() => view.current.fetchMore?.());
  for (let turn = 0; turn < 10; turn++) await wait(100);
  expect(view.current.countText).toContain('150/1000');
  act(() => void store.dispatch(updateFilterEntityType({ entityType: 'places' })));
  for (let turn = 0; turn < 10; turn++) await wait(100);
  expect(view.current.countText).toContain('60/1000');
});

test('the map shows the events of single days until a preset is chosen', async () => {
  getFeed.mockResolvedValue(page(1));
  const { store, wait } = show();
  await wait(2000);
  const askedFor = async (period: Parameters<typeof updateFilterPeriod>[0]) => {
    act(() => void store.dispatch(updateFilterPeriod(period)));
    await wait(100);
    return getFeed.mock.lastCall?.[3];
  };
  const days = { date_start: '2027-05-01', date_end: '2027-05-03' };
  expect(await askedFor({ dateStart: days.date_start, dateEnd: days.date_end })).toMatchObject({
    date_preset: 'ALL',
    ...days,
  });
  expect(await askedFor({ datePreset: 'TODAY' })).toMatchObject({
    date_preset: 'TODAY',
    date_start: undefined,
    date_end: undefined,
  });
});

test('a map whose events couldn’t be loaded says so until they are there', async () => {
  getFeed.mockRejectedValue(new Error('No line.'));
  const { view, wait } = show();
  await wait(2000);
  expect(view.current.countText).toBe('Couldn’t load\n0 cached');
  getFeed.mockResolvedValue(page(1));
  act(() => view.current.refresh());
  await wait(100);
  expect(view.current.countText).toBe('1/1 fetching\n1 cached');
});

test('a map that stood open while the app was away for long is looked at again', async () => {
  getFeed.mockResolvedValue(page(1));
  const { view, wait } = show();
  await wait(2000);
  getFeed.mockClear();
  getFeed.mockResolvedValue(page(2));
  const state = vi.spyOn(document, 'visibilityState', 'get');
  const turn = (to: DocumentVisibilityState) =>
    act(async () => {
      state.mockReturnValue(to);
      document.dispatchEvent(new Event('visibilitychange'));
    });
  await turn('hidden');
  await wait(DAY_MS);
  expect(getFeed).not.toHaveBeenCalled();
  await turn('visible');
  expect(getFeed).toHaveBeenCalledOnce();
  // Yesterday's events have left.
  await wait(1000);
  expect(view.current.kept).toEqual(page(2).result);
});
