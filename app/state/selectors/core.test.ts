/*
 * Checks the selectors for the signed-in user and, beneath them, when the three kinds of cached
 * selector compute again. Identity is tested with `toBe` and the work done with call counts, since
 * a cache that fails still returns equal values.
 */
import { expect, test, vi } from 'vitest';

import { stateWith } from '../../../test/state';
import rootReducer, { type RootState } from '../rootReducer';
import { logout, setCurrentZadavPk } from '../slices/user';
import {
  selectHasShared,
  selectIsDevTeam,
  selectMyPeep,
  selectPeep,
  selectPeepThumbUrl,
  selectRequester,
} from './core';
import { createDeepEqualSelector, createMultiCacheSelector, createShallowEqualSelector } from './creators';

test('the requester stays the same object until somebody else signs in', () => {
  const state = stateWith({ peeps: [{ pk: 5, is_dev_team: true, game_high_score: 3, photos: [] }] });
  // The action leaves `vxPk` and `fbToken` as they were, so the requester must not be rebuilt.
  expect(selectRequester(rootReducer(state, setCurrentZadavPk({ pk: 1 })))).toBe(selectRequester(state));
  expect([selectIsDevTeam(state), selectHasShared(state)]).toEqual([true, true]);
  expect(selectPeepThumbUrl()(state, { peepId: 5 })).toBeUndefined();

  const signedOut = rootReducer(state, logout());
  expect(selectRequester(signedOut)).toBeNull();
  expect([selectMyPeep(signedOut), selectIsDevTeam(signedOut), selectPeep(signedOut, {})]).toEqual([
    undefined,
    false,
    null,
  ]);
});

test.each([
  ['deep', createDeepEqualSelector, 1],
  ['multi', createMultiCacheSelector, 2],
  ['shallow', createShallowEqualSelector, 2],
] as const)('a %s selector computes equal inputs anew only as its kind says', (_, create, computations) => {
  // Returns a new object each time, so the same object in the result means that it was kept.
  const compute = vi.fn((names: string[]) => ({ first: names[0] }));
  const select = create([(__: RootState, props: { names: string[] }) => props.names], compute);
  const state = stateWith({});
  const props = { names: ['Ida'] };
  const first = select(state, props);
  // State and props are new objects here, but the `names` array is the same one, which is enough
  // for all three kinds.
  expect(select({ ...state }, { ...props })).toBe(first);
  const again = select(state, { names: ['Ida'] });
  expect(compute).toHaveBeenCalledTimes(computations);
  // The shallow kind computes twice, yet finds the second result equal to the first and returns
  // the first. The multi kind returns the new object.
  expect(again === first).toBe(create !== createMultiCacheSelector);
});

test('ten combinations of inputs are remembered', () => {
  const compute = vi.fn((pk: number) => ({ pk }));
  const select = createMultiCacheSelector([(_: RootState, { pk }: { pk: number }) => pk], compute);
  const state = stateWith({});
  // The second 1 makes that entry the most recently used, so 11 pushes out 2 and the last 1 is
  // still remembered.
  for (const pk of [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 1, 11, 1]) select(state, { pk });
  expect(compute).toHaveBeenCalledTimes(11);
  select(state, { pk: 2 });
  // Only the entry for 2 was dropped, hence one more computation.
  expect(compute).toHaveBeenCalledTimes(12);
});
