/*
 * Checks the membership selectors on one small state in which a single membership of five passes
 * each condition.
 */
import { expect, test } from 'vitest';

import { stateWith } from '../../../test/state';
import { OWN_PK } from '../../../test/workers';
import { makeSelectPbStatusForBubblePk, selectMyPbsWithBubbles } from './memberships';

test('the communities of a person are the active ones that they belong to', () => {
  const state = stateWith({
    bubbles: [
      { pk: 1, active: true },
      { pk: 2, active: false },
      { pk: 3, active: true },
    ],
    peepBubbles: [
      { pk: 1, peep: OWN_PK, bubble: 1, access_level: 'MOD', joined_status: 'YES' },
      { pk: 2, peep: OWN_PK, bubble: 2, access_level: 'STANDARD' },
      { pk: 3, peep: OWN_PK, bubble: 3, access_level: 'REMOVED' },
      { pk: 4, peep: 6, bubble: 3, access_level: 'OWNER' },
      { pk: 5, peep: OWN_PK, bubble: 9, access_level: 'STANDARD' },
    ],
  });
  // Membership 2 falls out by its inactive bubble, 3 by its access level, 4 by its peep, and 5
  // because bubble 9 isn't in the state.
  expect(selectMyPbsWithBubbles(state)).toMatchObject([{ pk: 1, bubbleObj: { pk: 1 } }]);
  const select = makeSelectPbStatusForBubblePk();
  expect(select(state, { bubbleId: 1 })).toEqual({ accessLevel: 'MOD', joinedStatus: 'YES' });
  // Without a membership the status has no joinedStatus key.
  expect(select(state, { bubbleId: 4 })).toEqual({ accessLevel: 'UNJOINED' });
});
