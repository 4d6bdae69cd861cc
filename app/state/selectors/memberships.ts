/*
 * Finds the signed-in person's memberships and what they say about one bubble. The list of own
 * memberships is worked out first and feeds the lookup by bubble, the status and the join with
 * bubble records. Unchanged inputs give the same objects back.
 */
import { ACCESS_LEVEL } from '../../foundation/access';
import { EMPTY_ARRAY } from '../../foundation/frozen';
import { canAccessWithAccessLevel } from '../accessLevels';
import type { Bubble, PeepBubble, Pk } from '../records';
import type { RootState } from '../rootReducer';
import { createMultiCacheSelector, createShallowEqualSelector, orEmpty } from './creators';

type ByBubble = { bubbleId?: Pk | null };

export const selectMyPeepBubbles = createMultiCacheSelector(
  [(state: RootState) => state.entities.peepBubbles, (state: RootState) => state.user.vxPk],
  (peepBubbles, vxPk): readonly PeepBubble[] =>
    vxPk ? orEmpty(peepBubbles.all().filter(({ peep }) => peep === vxPk)) : EMPTY_ARRAY,
);

/**
 * Gives null without a bubbleId and undefined where no membership matches; the status selector
 * treats both as unjoined.
 */
export const makeSelectPbForBubblePk =
  () =>
  (state: RootState, { bubbleId }: ByBubble) =>
    bubbleId ? selectMyPeepBubbles(state).find(({ bubble }) => bubble === bubbleId) : null;

/**
 * Call it once per consumer and keep the result, as the memory lives in the selector it returns. A
 * membership that changes in other fields still yields the earlier status object.
 */
export const makeSelectPbStatusForBubblePk = () => {
  const selectMembership = makeSelectPbForBubblePk();
  return createShallowEqualSelector([selectMembership], membership =>
    membership
      ? { accessLevel: membership.access_level, joinedStatus: membership.joined_status }
      : { accessLevel: ACCESS_LEVEL.UNJOINED },
  );
};

export type MembershipWithBubble = PeepBubble & { bubbleObj: Bubble };

export const selectMyPbsWithBubbles = createMultiCacheSelector(
  [selectMyPeepBubbles, (state: RootState) => state.entities.bubbles],
  (memberships, bubbles): readonly MembershipWithBubble[] =>
    orEmpty(
      memberships.flatMap(membership => {
        // A membership may be there before its bubble is, hence the optional access below.
        const bubbleObj = bubbles.get(membership.bubble);
        return bubbleObj?.active && canAccessWithAccessLevel(membership.access_level)
          ? [{ ...membership, bubbleObj }]
          : [];
      }),
    ),
);
