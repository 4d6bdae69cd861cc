import { now } from '../../foundation/clock';
import { pp, rlog } from '../../foundation/log';
import { FRIEND_ADD_PROMPT_REFRESH_PERIOD_MS } from '../../foundation/people';
import { PLAN_PROMPT_REFRESH_PERIOD_MS } from '../../foundation/plans';
import { DAY_MS } from '../../foundation/timing';
import { getDefaultChildPlanViews, planCanShowThisWeek, planIsPast } from '../planTimes';
import type { Pk } from '../records';
import type { RootState } from '../rootReducer';

// Whether something that opens by itself is due.

const RATING_PAUSE_MS = 14 * DAY_MS;
const RATING_SCORE = 3;
const SHARE_PROMPT_VIEWS = [5, 20, 50, 100, 150];

export function selectShouldPromptRating({ ratingPrompt: prompt }: RootState): boolean {
  rlog.debug(`Recomputing shouldPromptRating: ${pp(prompt)}`);
  if (prompt.hasRated) return false;
  if (prompt.lastPromptedMs && now() - prompt.lastPromptedMs < RATING_PAUSE_MS) return false;
  return prompt.actionScore >= RATING_SCORE;
}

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
  const story = entities.plans.get(user.ownFeaturedPlan);
  // On a slow line it comes after the start has asked for this, and its editor would open by itself.
  const isAwaited = !!user.ownFeaturedPlan && !story;
  if (isAwaited || planCanShowThisWeek(story, now())) return false;
  // In Asia Monday begins hours before the new week does, and no day is left to choose.
  if (getDefaultChildPlanViews().every(day => planIsPast(day, now()))) return false;
  return !plans.lastPromptedMs || now() - plans.lastPromptedMs > PLAN_PROMPT_REFRESH_PERIOD_MS;
}

export const selectShouldPromptShare = ({ viewCounts }: RootState, { bubbleId }: { bubbleId?: Pk | null }) =>
  !!bubbleId && SHARE_PROMPT_VIEWS.includes(viewCounts.bubbleViewCount[bubbleId]);
