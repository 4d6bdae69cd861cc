// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { DAY_MS } from '../foundation/timing';
import { syncEntities } from '../state/entities';
import { fetchAppConfigConf } from '../state/requestConfs';
import rootReducer, { type RootState } from '../state/rootReducer';
import type { AnyAction } from '../state/slice';
import { postThreadSuccess } from '../state/slices/postThread';
import { completeTutorial } from '../state/slices/tutorial';
import { loginSuccess, updateRemoteNotificationStatus } from '../state/slices/user';
import { useCanCreatePlan } from './planCreation';
import {
  useAskForPosition,
  useEnableNotifications,
  useMaybePromptPhoneVerification,
  useMaybeRequestAndSavePermissions,
} from './prompts';
import { useThreadTracker } from './useThreadTracker';

/**
 * `vi.mock` is lifted above the imports, so what its factories use is hoisted too. Tests flip the
 * field of this one object, which the hooks notice only at their next render.
 */
const screen = vi.hoisted(() => ({ isFocused: true }));
vi.mock('@react-navigation/native', () => ({ useIsFocused: () => screen.isFocused }));

const ask = vi.hoisted(() => vi.fn());
vi.mock('../foundation/permissions', () => ({
  maybeRequestLocationPermission: ask,
  // Whoever is asked by a browser can go on without an answer.
  maybeRequestNotifPerms: () => new Promise(() => {}),
  maybeRequestOrRedirectToNotifPerms: async () => {},
  hasNotifsEnabled: async () => true,
}));

const HERE = { lat: 44.6, lng: -124.1 };
vi.mock('../platform/location', () => ({ location: { getPosition: async () => HERE } }));

let types: string[];
let store: ReturnType<typeof makeStore>;
/**
 * The reducer notes each action before handling it, so what hooks dispatch is seen beside the
 * tests' own. Redux's first action lands here too, hence the filtering by type.
 */
const makeStore = () =>
  createStore((state: RootState | undefined, action: AnyAction) => {
    types.push(action.type);
    return rootReducer(state, action);
  });
const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
const dispatch = (action: AnyAction) => act(() => void store.dispatch(action));

beforeEach(() => {
  vi.useFakeTimers({ now: Date.parse('2026-07-01T12:00:00Z') });
  vi.spyOn(console, 'info').mockImplementation(() => {});
  // Has to come before the store, for `createStore` dispatches at once and the reducer then pushes
  // to this list.
  types = [];
  store = makeStore();
  screen.isFocused = true;
});
afterEach(() => void vi.useRealTimers());

test('people without a phone number are asked for one every three days', () => {
  const count = () => types.filter(type => type === 'PUSH_ROUTE').length;
  const { rerender } = renderHook(() => useMaybePromptPhoneVerification(), { wrapper });
  // Time alone doesn't run the hook's effect again, since its dependencies stay the same. Leaving
  // and returning turns `isDue` off and on, and that does.
  const visit = () => {
    screen.isFocused = false;
    rerender();
    screen.isFocused = true;
    rerender();
  };
  dispatch(loginSuccess(undefined, 7));
  dispatch(
    syncEntities({ response: { entities: { peeps: { 7: { pk: 7, first_name: 'Ada', photos: [] } } } } }),
  );
  expect(count()).toBe(0);
  dispatch(completeTutorial({ key: 'HomeFeed' }));
  expect(count()).toBe(1);
  // After exactly three days the pause still holds, as the hook compares with `<=`; one more
  // millisecond ends it.
  vi.advanceTimersByTime(3 * DAY_MS);
  visit();
  expect(count()).toBe(1);
  vi.advanceTimersByTime(1);
  visit();
  expect(count()).toBe(2);
});

test('the user is asked once while the app runs; the position and the profile follow', async () => {
  ask.mockResolvedValue({ hasPermission: true, wasRequested: true });
  const { result } = renderHook(() => useMaybeRequestAndSavePermissions(), { wrapper });
  // The first call never ends, because the question about notifications stays unanswered, so it
  // isn't awaited. It sets `wasAsked` before its first wait, and the two later calls return at
  // once. The one profile request therefore comes from `tellPosition`.
  for (let visit = 0; visit < 3; visit += 1) await act(async () => void result.current());
  expect(ask).toHaveBeenCalledOnce();
  expect(types.filter(type => type === 'PATCH_PROFILE_REQUEST')).toHaveLength(1);
  expect(store.getState().user.currentLocation).toEqual(HERE);
});

test('a position that is allowed where something needs it is known at once', async () => {
  // Asked but refused is nothing new to `isNew`, so nothing is sent. `wasAsked` plays no part in
  // this hook, and the second call asks again.
  ask.mockResolvedValueOnce({ hasPermission: false, wasRequested: true });
  const { result } = renderHook(() => useAskForPosition(), { wrapper });
  await act(async () => void (await result.current()));
  expect(types).not.toContain('PATCH_PROFILE_REQUEST');
  ask.mockResolvedValueOnce({ hasPermission: true, wasRequested: true });
  await act(async () => void (await result.current()));
  expect(types).toContain('PATCH_PROFILE_REQUEST');
  expect(store.getState().user.currentLocation).toEqual(HERE);
});

test('notifications that are allowed without leaving the app are known at once', async () => {
  // The check dispatches only when the stored value differs from the system's, so the store has to
  // start from false.
  dispatch(updateRemoteNotificationStatus({ notificationsEnabled: false }));
  const { result } = renderHook(() => useEnableNotifications(), { wrapper });
  await act(async () => result.current());
  expect(store.getState().user.notificationsEnabled).toBe(true);
});

test('the window for plans opens and closes by the clock alone', () => {
  const { result } = renderHook(() => useCanCreatePlan(), { wrapper });
  expect(result.current.canCreatePlan).toBe(false);
  dispatch(
    fetchAppConfigConf.successAction({
      response: {
        PLAN_CREATION_START: '2026-07-01T12:01:00.000Z',
        PLAN_CREATION_END: '2026-07-01T12:02:00.000Z',
      },
    }),
  );
  // From 12:00:00 the steps lead to 12:01:00.999, 12:01:01, 12:02:00.999 and 12:02:01. Each bound
  // takes effect a second late, as much as `useIsAhead` adds to its timer, and no action is
  // dispatched in between.
  const states = [60_999, 1, 59_999, 1].map(ms => {
    act(() => void vi.advanceTimersByTime(ms));
    return result.current.canCreatePlan;
  });
  expect(states).toEqual([false, true, true, false]);
});

test('only the list that opened the composer hears of the new post', () => {
  const [here, there] = [vi.fn(), vi.fn()];
  const lists = [here, there].map(fn => renderHook(() => useThreadTracker(fn), { wrapper }).result);
  const post = (result: number) => dispatch(postThreadSuccess({ response: { entities: {}, result } }));
  // Nobody has opened the composer yet, so this post reaches neither list.
  post(1);
  act(() => lists[1].current.trackThread());
  // Sets the two openings apart on the faked clock; the later one, by `here`, is the one that
  // counts.
  vi.advanceTimersByTime(5);
  act(() => lists[0].current.trackThread());
  post(2);
  expect(here.mock.calls).toEqual([[2]]);
  expect(there).not.toHaveBeenCalled();
});
