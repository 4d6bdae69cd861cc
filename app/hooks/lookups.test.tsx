// @vitest-environment jsdom
import { renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { beforeEach, expect, test, vi } from 'vitest';

import { syncEntities } from '../state/entities';
import type { Entities } from '../state/records';
import rootReducer from '../state/rootReducer';
import { loginSuccess } from '../state/slices/user';
import {
  useCurrentPeepPkOr0,
  useIsProfileComplete,
  useSelectActivePulseForPeep,
  useSelectHuddle,
  useSelectHuddleOrGathering,
  useSelectMatch,
  useSelectOwnPbStatus,
} from './lookups';

let store: ReturnType<typeof createStore<ReturnType<typeof rootReducer>, { type: string }>>;
const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
const read = <R,>(hook: () => R) => renderHook(hook, { wrapper }).result.current;
const save = (entities: Partial<Entities>) => store.dispatch(syncEntities({ response: { entities } }));

beforeEach(() => {
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  store = createStore(rootReducer);
});

test('a conversation is found as what it is', () => {
  save({ convos: { 1: { pk: 1, _model_type: 'Match' }, 2: { pk: 2, _model_type: 'Gathering' } } });
  expect(read(() => useSelectMatch(1))?.pk).toBe(1);
  expect(read(() => useSelectHuddle(1))).toBeNull();
  expect(read(() => useSelectHuddleOrGathering(2))?.pk).toBe(2);
  expect(read(() => useSelectHuddleOrGathering(null))).toBeNull();
});

test('a profile is complete from three photos on, and while nobody knows it', () => {
  const photos = [1, 2, 3].map(pk => ({ pk, image_url: '' }));
  expect(read(useCurrentPeepPkOr0)).toBe(0);
  expect(read(useIsProfileComplete)).toBe(true);
  store.dispatch(loginSuccess(undefined, 7));
  save({ peeps: { 7: { pk: 7, first_name: 'Ada', photos: photos.slice(1) } } });
  expect(read(useIsProfileComplete)).toBe(false);
  save({ peeps: { 7: { pk: 7, first_name: 'Ada', photos } } });
  expect(read(useIsProfileComplete)).toBe(true);
});

test.each([
  [true, '2999-01-01T00:00:00Z', true],
  [false, '2999-01-01T00:00:00Z', false],
  [true, '2001-01-01T00:00:00Z', false],
])('a pulse with active %s until %s shows: %s', (active, expiration, shows) => {
  save({
    peeps: { 7: { pk: 7, first_name: 'Ada', photos: [], pulse: 5 } },
    pulses: { 5: { pk: 5, peep: 7, active, expiration } },
  });
  expect(!!read(() => useSelectActivePulseForPeep(7))).toBe(shows);
});

test('who never joined a community stands outside of it', () => {
  store.dispatch(loginSuccess(undefined, 7));
  expect(read(() => useSelectOwnPbStatus(3))).toEqual({ accessLevel: 'UNJOINED' });
  save({ peepBubbles: { 1: { pk: 1, peep: 7, bubble: 3, access_level: 'MOD', joined_status: 'YES' } } });
  expect(read(() => useSelectOwnPbStatus(3))).toEqual({ accessLevel: 'MOD', joinedStatus: 'YES' });
});
