// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { setClock } from '../foundation/clock';
import { sleep } from '../foundation/timing';
import { sentEvents } from '../platform/analytics';
import { location } from '../platform/location';
import { syncEntities } from '../state/entities';
import type { Peep } from '../state/records';
import { crushPeepConf, fetchPeepMetaConf } from '../state/requestConfs';
import rootReducer, { type RootState } from '../state/rootReducer';
import type { AnyAction } from '../state/slice';
import { rehydrationComplete } from '../state/slices/statePersistence';
import { loginSuccess, patchProfileSuccess } from '../state/slices/user';
import {
  useAppConfigSync,
  useOnLocationSyncedWithBackend,
  useRecordLook,
  useSyncAnalytics,
  useWatchActivity,
} from './activity';

/**
 * Vitest lifts vi.mock above the imports, so a value that its factory refers to must be lifted
 * with it. Tests change the property, not the object, and a hook sees the change at its next
 * render.
 */
const screen = vi.hoisted(() => ({ isFocused: true }));
vi.mock('../platform/location', () => ({ location: { getPosition: async () => ({ lat: 1, lng: 2 }) } }));
vi.mock('@react-navigation/native', () => ({ useIsFocused: () => screen.isFocused }));

let actions: AnyAction[];
let store: ReturnType<typeof makeStore>;
/**
 * The reducer notes each action before the real one handles it. It looks up the variable `actions`
 * on every dispatch, so a test can start a new list by assigning an empty array. Redux dispatches
 * an action of its own while the store is created, so the list must exist before makeStore runs.
 */
const makeStore = () =>
  createStore((state: RootState | undefined, action: AnyAction) => {
    actions.push(action);
    return rootReducer(state, action);
  });
const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
const types = () => actions.map(({ type }) => type);

/**
 * Peep 7 is the user whom beforeEach signs in, so these fields change the user's own record. act
 * lets mounted hooks render with the new state before the test goes on.
 */
const savePeep = (fields: Partial<Peep>) =>
  act(
    () =>
      void store.dispatch(
        syncEntities({
          response: { entities: { peeps: { 7: { pk: 7, first_name: 'Ada', photos: [], ...fields } } } },
        }),
      ),
  );

beforeEach(() => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  actions = [];
  store = makeStore();
  store.dispatch(loginSuccess(undefined, 7));
  // The list is imported and shared by the tests, so it is emptied in place; an import can't be
  // assigned to.
  sentEvents.length = 0;
});
afterEach(() => {
  setClock();
  screen.isFocused = true;
});

test('the foreground routine asks for what is new, then for what the device knows', async () => {
  // Drops what the store's creation and the sign-in have recorded, so that the list below starts
  // with the hook's own actions.
  actions = [];
  renderHook(() => useWatchActivity(true), { wrapper });
  expect(types()).toEqual([
    'SEND_OKOVENT_REQUEST',
    'FETCH_CONVOS_REQUEST',
    'FETCH_NOTIFICATIONS_REQUEST',
    'MAYBE_PROMPT_MODALS',
  ]);
  expect(sentEvents.map(({ name }) => name)).toContain('VXAppForeground');
  // An empty async act gives pending promises, such as the mocked position, time to settle. Their
  // actions are sorted before the comparison, because the order in which they finish doesn't
  // matter here.
  await act(async () => {});
  expect(types().slice(4).toSorted()).toEqual([
    'PATCH_PROFILE_REQUEST',
    'SET_CURRENT_LOCATION',
    'SET_IS_CONTACTS_AUTHORIZED',
  ]);
});

test('whoever has no Super Heys left hears of new ones on their return', () => {
  store.dispatch(crushPeepConf.successAction({ response: { num_supercrushes_left: 0 } }));
  actions = [];
  renderHook(() => useWatchActivity(true), { wrapper });
  expect(actions).toContainEqual(fetchPeepMetaConf.requestAction({ fields: ['num_supercrushes_left'] }));
});

test('analytics learn the user when the stored state is back', async () => {
  renderHook(() => useSyncAnalytics(), { wrapper });
  // The user is signed in already, yet nothing may be sent until rehydrationComplete arrives.
  expect(sentEvents).toEqual([]);
  act(() => void store.dispatch(rehydrationComplete(true)));
  await act(async () => {});
  // Other events and another order are allowed. User 7 is expected as '00007', padded to five
  // digits, and as odd.
  expect(sentEvents.map(({ name, params }) => [name, params])).toEqual(
    expect.arrayContaining([
      ['set_user_id', { id: '00007' }],
      ['set_user_property', { hasEvenPk: 'false' }],
      ['VXInitialAppOpen', undefined],
    ]),
  );
});

test('the configuration is fetched for whoever signs in', () => {
  // The store from beforeEach has a user signed in; this test needs one without, so that the
  // sign-in happens while the hook is mounted.
  store = makeStore();
  actions = [];
  renderHook(() => useAppConfigSync(), { wrapper });
  expect(actions).toEqual([]);
  act(() => void store.dispatch(loginSuccess(undefined, 8)));
  expect(types()).toEqual(['LOGIN_SUCCESS', 'FETCH_APP_CONFIG_REQUEST', 'PATCH_PROFILE_REQUEST']);
});

test.each([
  [false, 1],
  [true, 0],
])('signed in at start: %s; a first location calls %i times', (wasSignedIn, times) => {
  // The argument tells whether the stored state held a signed-in user. If not, the first location
  // text, Berlin, calls back once and the change to Hamburg doesn't; if so, neither does.
  store.dispatch(rehydrationComplete(wasSignedIn));
  const fn = vi.fn();
  renderHook(() => useOnLocationSyncedWithBackend(fn), { wrapper });
  savePeep({});
  expect(fn).not.toHaveBeenCalled();
  savePeep({ location_text: 'Berlin' });
  savePeep({ location_text: 'Hamburg' });
  expect(fn).toHaveBeenCalledTimes(times);
});

test('what is nearby is asked for again in another town, not around the corner nor under a reader', () => {
  store.dispatch(rehydrationComplete(true));
  const fn = vi.fn();
  const { rerender } = renderHook(({ hasReadOn }) => useOnLocationSyncedWithBackend(fn, hasReadOn), {
    wrapper,
    initialProps: { hasReadOn: false },
  });
  // Returns the total of calls so far, not those of this step. A tenth of a degree of latitude is
  // about 11 km: 50.1 is too near to 50 to count, but 50.2 is far enough. Distance is therefore
  // measured from the place of the last call, not from the previous position, and 50.3 and 50.2
  // add nothing.
  const callsAt = (lat: number) => {
    act(
      () =>
        void store.dispatch(
          patchProfileSuccess({ response: { entities: {}, result: 7 }, position: { lat, lng: 179.99 } }),
        ),
    );
    return fn.mock.calls.length;
  };
  // A train goes on in small steps, too.
  expect([50, 50.1, 50.2, 50.3, 50.2].map(callsAt)).toEqual([1, 1, 2, 2, 2]);
  // While the reader has read on, even a move to 51 is held back. It isn't lost: once the flag
  // falls, the call follows without a new position.
  rerender({ hasReadOn: true });
  expect(callsAt(51)).toBe(2);
  rerender({ hasReadOn: false });
  expect(fn).toHaveBeenCalledTimes(3);
});

test('a phone that has just landed may take its time to know where it is', async () => {
  vi.useFakeTimers();
  // Twenty seconds are more than the default timeout of 3 s and less than PATIENTLY_MS, so the
  // position arrives only if the hook waits longer than the default. Fake timers must be in place
  // first, because sleep starts its timer on this very line.
  vi.spyOn(location, 'getPosition').mockReturnValueOnce(sleep(20_000).then(() => ({ lat: 3, lng: 4 })));
  renderHook(() => useWatchActivity(true), { wrapper });
  await act(() => vi.advanceTimersByTimeAsync(20_000));
  expect(store.getState().user.currentLocation).toEqual({ lat: 3, lng: 4 });
  vi.useRealTimers();
});

test('a look lasts as long as its screen is seen', () => {
  let nowMs = 0;
  setClock(() => nowMs);
  // The Peep has to be in the store, since a look at something that never loaded isn't recorded.
  savePeep({});
  const { rerender } = renderHook(() => useRecordLook({ object_id: 7, content_type: 'Peep' }), { wrapper });
  nowMs = 30_000;
  // Losing focus at 30 s ends the look. The render at 50 s, still without focus, must neither
  // lengthen it nor add a second one.
  screen.isFocused = false;
  rerender();
  nowMs = 50_000;
  rerender();
  expect(store.getState().looks.cachedLooks).toEqual([
    {
      object_id: 7,
      content_type: 'Peep',
      look_start: '1970-01-01T00:00:00.000Z',
      look_end: '1970-01-01T00:00:30.000Z',
    },
  ]);
});

test('an event that never loaded was not looked at, and is as unknown as before', () => {
  // Unmounting would end a look, but no Plan 3 is in the store, so there is nothing to record.
  renderHook(() => useRecordLook({ object_id: 3, content_type: 'Plan' }), { wrapper }).unmount();
  expect(types()).not.toContain('RECORD_LOOK');
});
