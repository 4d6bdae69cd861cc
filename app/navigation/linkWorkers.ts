/*
 * Turns parsed links into navigation actions, for links whose target depends on records or on the
 * user's own standing. A worker reads its ids from the `Link`, takes the record from the store or
 * waits for the server through `findTarget`, and then puts the route that fits. Records are looked
 * up before the push, since access, membership or the kind of record decides between routes. When
 * a wait yields nothing the worker stops, because `awaitTarget` deals with telling the user.
 */
import { call, put, select } from 'typed-redux-saga';

import { fetchPeepByHandle } from '../api/endpoints/people';
import { ADMIN_ACCESS_LEVELS } from '../foundation/access';
import { now } from '../foundation/clock';
import getEnvironment from '../foundation/environment';
import { GONE } from '../foundation/errors';
import { log, logError, rlog } from '../foundation/log';
import { canAccessWithAccessLevel, isMod } from '../state/accessLevels';
import { syncEntities } from '../state/entities';
import {
  pushBubbleDetail,
  pushBubbleEdit,
  pushMessagingRoute,
  pushPeepDetailRoute,
  pushRoute,
  showHuddleModal,
} from '../state/navigationActions';
import { planCanShowThisWeek } from '../state/planTimes';
import type { Pk } from '../state/records';
import {
  fetchBubbleSingleConf,
  fetchPeepConf,
  fetchPlanConf,
  fetchSingleConvoConf,
} from '../state/requestConfs';
import type { RootState } from '../state/rootReducer';
import {
  selectBubblePk,
  selectConvoPk,
  selectCurrentPeepPk,
  selectPeep,
  selectPlanId,
  selectRequester,
  selectUser,
} from '../state/selectors/core';
import { makeSelectPbForBubblePk, makeSelectPbStatusForBubblePk } from '../state/selectors/memberships';
import { selectPeepActivePulsePk } from '../state/selectors/plans';
import { selectCurrentSpaceId } from '../state/selectors/spaces';
import { sayOfLink } from '../state/slices/globalSnacks';
import { selectBubbleTab } from '../state/slices/navigation';
import { updateStagedData } from '../state/slices/postThread';
import { setCurrentSpaceId, setMainSheetVisible } from '../state/slices/spaceNav';
import { awaitTarget, fetchTarget, findTarget } from './findTarget';
import type { Link } from './link';

// Links that need to know more than they say before they lead somewhere.

const PLAN_LIMIT_MS = 4000;

/**
 * The workers share these instances of their own, so they don't empty the memory of selectors that
 * components have made.
 */
const selectMembership = makeSelectPbForBubblePk();
const selectMembershipStatus = makeSelectPbStatusForBubblePk();

export function* openBubble(link: Link) {
  // The query's `pk` wins over the path. With `||`, one that is missing, 0 or not a number falls
  // back to `bubbleId`.
  const pk = link.number('pk') || link.id('bubbleId');
  const selectIt = (state: RootState) => selectBubblePk(state, { pk });
  const bubble = yield* findTarget(link, fetchBubbleSingleConf, { bubbleId: pk }, selectIt);
  if (!bubble) return;
  const { accessLevel } = yield* select(selectMembershipStatus, { bubbleId: pk });
  // Whoever has no access gets the modal instead of the page, and the tab choice below is left
  // alone.
  if (!canAccessWithAccessLevel(accessLevel)) {
    yield* put(pushRoute('bubbleModal', { bubbleId: pk }));
    return;
  }
  const index = link.number('selected_index');
  // Tab 0 is a valid choice, hence the test against undefined. The tab is set before the push, so
  // the page finds it on opening.
  if (index !== undefined) yield* put(selectBubbleTab({ bubbleId: pk, index }));
  yield* put(pushBubbleDetail(pk, link.counts('marketplaceSelected'), link.number('initialForumthreadId')));
}

/**
 * Relies on the store alone: unlike `openBubble` it fetches nothing, so a bubble that isn't loaded
 * ends in a log line.
 */
export function* editBubble(link: Link) {
  const bubbleId = link.id('bubbleId');
  const bubble = yield* select(selectBubblePk, { pk: bubbleId });
  if (!bubble) {
    log(`Cannot edit the bubble with pk=${bubbleId}, it is not in the local store.`, true);
    return;
  }
  const { accessLevel } = yield* select(selectMembershipStatus, { bubbleId });
  if (ADMIN_ACCESS_LEVELS.includes(accessLevel)) yield* put(pushBubbleEdit(bubbleId));
  else log(`You must be a moderator of ${bubble.display_name} to access this page.`);
}

const referrerOf = (link: Link) => link.text('referrer') || 'Notifications';
/**
 * A missing number, 0 and NaN all become null.
 */
const bubbleOf = (link: Link) => link.number('bubblePk') || null;

export function* openPeep(link: Link) {
  log(`GOTO peep from url ${link.printed}`);
  yield* put(
    pushPeepDetailRoute(
      link.id('peepId'),
      referrerOf(link),
      bubbleOf(link),
      link.number('bootable_from_convo_id') || null,
      link.flag('can_friend_peep'),
    ),
  );
}

/**
 * Returns errors instead of throwing them, in the shape that `awaitTarget` reads, which picks its
 * message from `error`. A null answer gives a null record, which ends the wait without a message.
 */
function* findPeepByHandle(handle: string) {
  try {
    const response = yield* call(fetchPeepByHandle, yield* select(selectRequester), handle);
    // Synced before the pk is handed back, so the record is in the store when the page is pushed.
    if (response) yield* put(syncEntities({ response }));
    return { record: response && response.result };
  } catch (error) {
    logError(error);
    return { error };
  }
}

export function* openPeepByHandle(link: Link) {
  const peepId = yield* awaitTarget(link, () => findPeepByHandle(link.segment('peepHandle')));
  if (peepId) yield* put(pushPeepDetailRoute(peepId, referrerOf(link), bubbleOf(link)));
}

export function* openPeepTab(link: Link, screen: 'peepDetailTabEvents' | 'peepDetailTabPosts') {
  const peepId = link.id('peepId');
  const ownPk = yield* select(selectCurrentPeepPk);
  // One's own pk leads to the profile, another's to the peep page, both with the same tab in
  // front. `initial: false` keeps the navigator's first screen beneath it.
  yield* put(
    peepId === ownPk
      ? pushRoute('profile', { screen, initial: false })
      : pushRoute('peepDetailExtended', { peepId, screen, initial: false }),
  );
}

export function* openOwnPulse(link: Link) {
  const peepId = yield* select(selectCurrentPeepPk);
  if (!peepId) return;
  // A launch link can be faster than one's own record.
  const isKnown = yield* findTarget(link, fetchPeepConf, { peepId }, state =>
    selectPeep(state, { pk: peepId }),
  );
  if (!isKnown) return;
  // Read only after the own record is known; before that, an active pulse could be taken for none.
  const pulsePk = yield* select(selectPeepActivePulsePk, { peepId });
  yield* put(pulsePk ? pushRoute('pulseViewer', { pulsePk }) : pushRoute('pulseInfo'));
}

export function* openSpace(link: Link) {
  log(`GOTO space from url ${link.printed}`);
  // The room's page can't wait for a number that equals nothing.
  const spaceId = link.id('spacePk') || 0;
  if (!getEnvironment.justSpaces) {
    // `fromId` is added only when the user is present in another room: from room 4, a link to 9
    // carries `fromId` 4, while a link to 4 carries none.
    const from = yield* select(({ spaces }: RootState) => (spaces.selfPeepSpaceId ? spaces.space : null));
    yield* put(pushRoute('space', { spaceId, ...(from && from.pk !== spaceId && { fromId: from.pk }) }));
    return;
  }
  // Whoever chooses the very room that the sheet covers is in it, maybe in the middle of a talk.
  if (spaceId !== (yield* select(selectCurrentSpaceId))) yield* put(setCurrentSpaceId(spaceId));
  // Happens for the current room too, so that choosing it uncovers it.
  yield* put(setMainSheetVisible(false));
}

/** The event's page may be open with its other tab in front. */
const openPlanTab = (planId: Pk, screen: 'planMessaging' | 'planPotentials') =>
  pushRoute('planDetail', { planId, screen, initial: false, params: { planId } });

export function* openConvo(link: Link) {
  const convoPk = link.id('convoPk');
  if (Number.isNaN(convoPk)) {
    log(`Cannot go ${link.printed} because convoPk must be number`, true);
    return;
  }
  // Serves the first look into the store as well as the wait in `fetchTarget`, so an answer that
  // leaves `is_member` undefined doesn't end the wait.
  const selectIt = (state: RootState) => {
    const known = selectConvoPk(state, { convoPk });
    // Of a chat that was only written to, from somebody's story, the store has nothing but the message.
    return known?.is_member === undefined ? undefined : known;
  };
  const request = { convoPk, markSeen: false, verbose: false };
  // A known chat is used at once unless `active` is exactly false; an undefined `active` causes no
  // fetch.
  const known = yield* select(selectIt);
  // Whether one that has ended goes on, the server knows.
  const convo =
    known && known.active !== false
      ? known
      : yield* fetchTarget(link, fetchSingleConvoConf, request, selectIt);
  if (!convo) {
    log(`Cannot navigate to convo ${convoPk} because fetch failed or timed out.`, true);
    return;
  }
  // Membership is tested first, so a member of a Huddle goes to its messages or its event, and
  // only outsiders see the modal or the preview.
  if (convo.is_member)
    yield* put(
      convo.plan_primary ? openPlanTab(convo.plan_primary, 'planMessaging') : pushMessagingRoute(convoPk),
    );
  else if (convo._model_type === 'Huddle') yield* put(showHuddleModal({ convoPk }));
  else if (convo._model_type === 'Gathering')
    yield* put(pushRoute('gatheringPreview', { gatheringPk: convoPk }));
  else yield* put(sayOfLink(GONE));
}

export function* createPost(link: Link) {
  const bubbleId = link.number('bubbleId');
  const membership = yield* select(selectMembership, { bubbleId });
  // Staged before the route is pushed, so the form finds its settings. `showOnTimeline` is on when
  // the link leaves it out or empty, and off when it says 0.
  yield* put(
    updateStagedData({
      isMarketplace: link.counts('marketplaceSelected'),
      albumOnly: false,
      inAlbum: false,
      showOnTimeline: !link.text('showOnTimeline') || link.counts('showOnTimeline'),
      notifyOnCreate: isMod(membership?.access_level),
    }),
  );
  yield* put(pushRoute('forumThreadCreate', { destination: { bubbleId, planId: link.number('planId') } }));
}

function* fetchPlan(link: Link, planId: Pk, destination: string) {
  const selectIt = (state: RootState) => selectPlanId(state, { planId });
  // Waits 4 seconds rather than the default 5.
  const plan = yield* fetchTarget(link, fetchPlanConf, { planId }, selectIt, PLAN_LIMIT_MS);
  // It may have come too late for somebody who has gone on.
  const hasFailed = !(yield* select(selectIt));
  if (hasFailed) rlog.error(`Could not get plan=${planId} while trying to navigate to ${destination}`);
  return plan;
}

export function* openPlan(link: Link) {
  const planId = link.id('planId');
  // The store's copy opens the page without a request, whatever its age.
  const plan = (yield* select(selectPlanId, { planId })) ?? (yield* fetchPlan(link, planId, 'plan detail'));
  if (!plan) return;
  // A container has no tabs to open and goes to the story viewer. Otherwise `potentials=1` opens
  // the potentials tab, while `potentials=no` or no such key opens the messages.
  yield* put(
    plan.is_container
      ? pushRoute('planStoryViewer', { planIds: [planId] })
      : openPlanTab(planId, link.flag('potentials') ? 'planPotentials' : 'planMessaging'),
  );
}

export function* createStory(link: Link) {
  const { ownFeaturedPlan: planId } = yield* select(selectUser);
  let plan = yield* select(selectPlanId, { planId });
  // A plan that is known without its `child_plans` is fetched again. Without an own featured plan
  // nothing is fetched, and the initial creator opens.
  if (planId && !plan?.child_plans) {
    plan = yield* fetchPlan(link, planId, 'planStoryCreator');
    if (!plan) return;
  }
  // The plan is preselected only if it can show this week by the clock at this moment, which is
  // read after any fetch.
  yield* put(
    planId && planCanShowThisWeek(plan, now())
      ? pushRoute('planStoryCreator', { initialPlanId: planId })
      : pushRoute('planStoryCreatorInitial'),
  );
}
