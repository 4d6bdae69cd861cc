/*
 * A table pins what relationTo gives for one person at a time, and a last test adds the friend
 * link. Rows that set two flags at once fix which of them wins: is_friend beats
 * has_incoming_request, and has_outgoing_request beats can_request. Since toEqual compares the
 * whole relation, a row also fails when only matchId or canHey changes.
 */
import { expect, test } from 'vitest';

import type { Peep } from './records';
import { relationTo } from './relations';

const OWN = 5;
/**
 * She has no friendship_status at all, which counts as a stranger. A null there would make her
 * 'apart', as in the row for somebody blocked earlier.
 */
const anna: Peep = { pk: 8 };
const nobody = { matchId: null, canHey: false };

test.each<[string, Peep | null, ReturnType<typeof relationTo>]>([
  ['nobody', null, { tie: 'stranger', ...nobody }],
  ['oneself', { pk: OWN, match_id: 3 }, { tie: 'self', ...nobody }],
  ['somebody new', anna, { tie: 'stranger', matchId: null, canHey: true }],
  [
    'somebody known',
    { ...anna, friendship_status: { can_request: true } },
    { tie: 'mayAsk', matchId: null, canHey: true },
  ],
  [
    'a friend who asked once',
    { ...anna, friendship_status: { is_friend: true, has_incoming_request: true, match_id: 3 } },
    { tie: 'friend', matchId: 3, canHey: false },
  ],
  [
    'a match who asks',
    { ...anna, match_id: 4, friendship_status: { has_incoming_request: true } },
    { tie: 'incoming', matchId: 4, canHey: false },
  ],
  [
    'somebody who was asked',
    { ...anna, friendship_status: { has_outgoing_request: true, can_request: true } },
    { tie: 'outgoing', ...nobody },
  ],
  [
    'somebody who waits for an answer to a Super Hey',
    { ...anna, pending_supercrush: { pk: 1 } },
    { tie: 'stranger', ...nobody },
  ],
  [
    'somebody who was blocked just now',
    { ...anna, match_id: 4, _inactive: true },
    { tie: 'apart', ...nobody },
  ],
  [
    'somebody who was blocked earlier',
    { ...anna, match_id: null, friendship_status: null },
    { tie: 'apart', ...nobody },
  ],
  ['the mascot', { ...anna, facebook_id: '-1' }, { tie: 'stranger', ...nobody }],
])('%s', (_, peep, expected) => expect(relationTo(peep, OWN)).toEqual(expected));

// Without the link the same anna is a 'stranger', as the row 'somebody new' shows.
test('a friend link lets strangers ask', () => {
  expect(relationTo(anna, OWN, true).tie).toBe('mayAsk');
});
