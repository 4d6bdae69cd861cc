import { now } from '../../foundation/clock';
import {
  ACCESS_LEVEL,
  EMPTY_ARRAY,
  FRIEND_ADD_PROMPT_REFRESH_PERIOD_MS,
  PLAN_PROMPT_REFRESH_PERIOD_MS,
} from '../../foundation/constants';
import { pp, rlog } from '../../foundation/log';
import { canAccessWithAccessLevel } from '../accessLevels';
import { planCanShowThisWeek } from '../planTimes';
import type { Bubble, PeepBubble, Pk, Plan } from '../records';
import type { RootState } from '../rootReducer';
import { createMultiCacheSelector, createShallowEqualSelector, orEmpty } from './creators';

const RATING_PAUSE_MS = 1_209_600_000;
const RATING_SCORE = 3;
const SHARE_PROMPT_VIEWS = [5, 20, 50, 100, 150];

type ByBubble = { bubbleId?: Pk | null };
type ByPeep = { peepId?: Pk | null };

export const selectShouldPromptRating = createMultiCacheSelector(
  [(state: RootState) => state.ratingPrompt],
  prompt => {
    rlog.debug(`Recomputing shouldPromptRating: ${pp(prompt)}`);
    if (prompt.hasRated) return false;
    if (prompt.lastPromptedMs && now() - prompt.lastPromptedMs < RATING_PAUSE_MS) return false;
    return prompt.actionScore >= RATING_SCORE;
  },
);

export function selectShouldPromptFriendAdd({ friendAdd, tutorial, user }: RootState): boolean {
  if (!tutorial.HomeFeed || user.isContactsAuthorized) return false;
  return !friendAdd.lastPromptedMs || now() - friendAdd.lastPromptedMs > FRIEND_ADD_PROMPT_REFRESH_PERIOD_MS;
}

export function selectCanCreatePlan({ appConfig: { planCreationStart, planCreationEnd } }: RootState) {
  const hasBegun = !planCreationStart || Date.parse(planCreationStart) <= now();
  const goesOn = !planCreationEnd || Date.parse(planCreationEnd) > now();
  return {
    canCreatePlan: !!(planCreationStart || planCreationEnd) && hasBegun && goesOn,
    planCreationStart,
    planCreationEnd,
  };
}

export function selectShouldPromptPlanCreation(state: RootState): boolean {
  const { plans, tutorial, user, entities } = state;
  if (!selectCanCreatePlan(state).canCreatePlan || !tutorial.HomeFeed) return false;
  if (planCanShowThisWeek(entities.plans.get(user.ownFeaturedPlan))) return false;
  return !plans.lastPromptedMs || now() - plans.lastPromptedMs > PLAN_PROMPT_REFRESH_PERIOD_MS;
}

export const selectShouldPromptShare = ({ viewCounts }: RootState, { bubbleId }: ByBubble) =>
  !!bubbleId && SHARE_PROMPT_VIEWS.includes(viewCounts.bubbleViewCount[bubbleId]);

export const selectMyPeepBubbles = createMultiCacheSelector(
  [(state: RootState) => state.entities.peepBubbles, (state: RootState) => state.user.vxPk],
  (peepBubbles, vxPk): readonly PeepBubble[] =>
    vxPk ? orEmpty(peepBubbles.all().filter(({ peep }) => peep === vxPk)) : EMPTY_ARRAY,
);

export const makeSelectPbForBubblePk =
  () =>
  (state: RootState, { bubbleId }: ByBubble) =>
    bubbleId ? selectMyPeepBubbles(state).find(({ bubble }) => bubble === bubbleId) : null;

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
        const bubbleObj = bubbles.get(membership.bubble);
        return bubbleObj?.active && canAccessWithAccessLevel(membership.access_level)
          ? [{ ...membership, bubbleObj }]
          : [];
      }),
    ),
);

const startKey = ({ times, created_on }: Plan) => `${times?.lower}|${created_on ?? ''}`;

/** The events with a group chat that a person takes part in, by their start. */
export const makeSelectEventPlansForPeep = () =>
  createShallowEqualSelector(
    [
      (state: RootState, { peepId }: ByPeep) => state.entities.peeps.get(peepId)?.peep_plans,
      (state: RootState) => state.entities.peepPlans,
      (state: RootState) => state.entities.plans,
    ],
    (pks, peepPlans, plans): readonly Plan[] =>
      orEmpty(
        (pks ?? [])
          .flatMap(pk => {
            const part = peepPlans.get(pk);
            const plan = part?.active ? plans.get(part.plan) : undefined;
            return plan?.times && !plan.is_container && !plan.parent && plan.huddle_primary ? [plan] : [];
          })
          .toSorted((a, b) => (startKey(a) === startKey(b) ? 0 : startKey(a) < startKey(b) ? -1 : 1)),
      ),
  );

export interface PlansOfDay {
  date: string;
  plans: Plan[];
}

export const makeSelectEventPlansByDate = () =>
  createShallowEqualSelector([makeSelectEventPlansForPeep()], (plans): readonly PlansOfDay[] => {
    const byDate = new Map<string, Plan[]>();
    for (const plan of plans) {
      const date = plan.times?.lower.slice(0, 10) ?? '';
      byDate.set(date, [...(byDate.get(date) ?? []), plan]);
    }
    return orEmpty([...byDate].map(([date, ofDay]) => ({ date, plans: ofDay })));
  });

export const selectOwnPulseResponse = createMultiCacheSelector(
  [(state: RootState) => state.entities.pulseResponses, (state: RootState) => state.user.vxPk],
  (responses, vxPk) => (vxPk ? orEmpty(responses.all().filter(({ peep }) => peep === vxPk)) : EMPTY_ARRAY),
);

export const makeSelectOwnPulseResponse =
  () =>
  (state: RootState, { pulseId }: { pulseId?: Pk | null }) =>
    selectOwnPulseResponse(state).find(({ pulse }) => pulse === pulseId);

export function selectPeepActivePulsePk({ entities }: RootState, { peepId }: ByPeep): Pk | null {
  const pulse = entities.pulses.get(entities.peeps.get(peepId)?.pulse);
  return pulse?.active && Date.parse(pulse.expiration ?? '') > now() ? pulse.pk : null;
}
