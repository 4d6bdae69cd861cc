/*
 * Pins down the rules for memberships: who may change whose level, and which text, icon, colour
 * and order a membership gets. Tables cover the single cases, and a loop over pairs of tiers
 * guards the general rule.
 */
import { expect, test } from 'vitest';

import { ACCESS_LEVEL_TIERS, type AccessLevel } from '../foundation/access';
import { ZEPHORA_BLUE, ZEPHORA_YELLOW } from '../foundation/theme';
import {
  allowedAccessLevelChanges,
  canAccessWithAccessLevel,
  colorForPb,
  iconForPb,
  pbDateSort,
  userStringForPb,
} from './accessLevels';
import type { Bubble, PeepBubble } from './records';

// Columns are own level, the other's level and the expected choices in order. The other's present
// level is missing from the choices, so a MOD facing a REMOVED member is offered STANDARD alone.
test.each<[AccessLevel, AccessLevel, AccessLevel[]]>([
  ['STANDARD', 'STANDARD', []],
  ['MOD', 'REMOVED', ['STANDARD']],
  ['MOD', 'STANDARD', ['REMOVED']],
  ['MOD', 'MOD', []],
  ['ADMIN', 'MOD', ['STANDARD', 'REMOVED']],
  ['ADMIN', 'OWNER', []],
  ['OWNER', 'UNJOINED', ['ADMIN', 'MOD', 'STANDARD', 'REMOVED']],
  ['OWNER', 'ADMIN', ['MOD', 'STANDARD', 'REMOVED']],
])('%s can turn %s into %j', (own, theirs, levels) => {
  expect(allowedAccessLevelChanges(own, theirs)).toEqual(levels);
});

// An empty result would pass this loop unnoticed; the table above is what proves that levels are
// given at all.
test('nobody reaches their own rank or above', () => {
  for (const own of ACCESS_LEVEL_TIERS)
    for (const theirs of ACCESS_LEVEL_TIERS)
      for (const given of allowedAccessLevelChanges(own, theirs))
        expect(ACCESS_LEVEL_TIERS.indexOf(given)).toBeLessThan(ACCESS_LEVEL_TIERS.indexOf(own));
  expect(allowedAccessLevelChanges('', 'STANDARD')).toEqual([]);
});

type Membership = Pick<PeepBubble, 'access_level' | 'joined_status'>;

// Text and icon follow different fields first: REMOVED with YES still reads Going but has no icon,
// while ADMIN with YES reads Admin.
test.each<[AccessLevel, Membership['joined_status'], string, string]>([
  ['ADMIN', 'YES', 'Admin', 'check-all'],
  ['STANDARD', 'MAYBE', 'Interested', 'check'],
  ['STANDARD', 'YES', 'Going', 'check-all'],
  ['STANDARD', '', 'Member', 'check-all'],
  ['UNJOINED', undefined, '', ''],
  ['REMOVED', 'YES', 'Going', ''],
])('%s who said %j reads "%s" with icon "%s"', (access_level, joined_status, text, icon) => {
  expect([
    userStringForPb({ access_level, joined_status }),
    iconForPb({ access_level, joined_status }),
  ]).toEqual([text, icon]);
});

// NO is an answer without a colour, unlike the empty status, which gets blue.
test('memberships have a colour, a door and an order', () => {
  expect(
    (['', 'MAYBE', 'NO'] as const).map(joined_status => colorForPb({ access_level: 'MOD', joined_status })),
  ).toEqual([ZEPHORA_BLUE, ZEPHORA_YELLOW, '']);
  expect((['', 'UNJOINED', 'REMOVED', 'STANDARD'] as const).map(canAccessWithAccessLevel)).toEqual([
    false,
    false,
    false,
    true,
  ]);
  // Year and month written this way sort as text just as they do as dates.
  const on = (date_start: string) => ({ bubbleObj: { date_start } as Bubble });
  expect(pbDateSort([on('2026-08'), on('2026-07')])).toEqual([on('2026-07'), on('2026-08')]);
});
