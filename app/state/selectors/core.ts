/*
 * Reads single values and records out of the state: the signed-in user, records by pk, and the
 * post being drafted. Plain functions suffice where the state already holds the value; the two
 * selectors that put together a new object are cached, so that equal inputs give the same object
 * back. A record that isn't found comes out as null from some selectors and as undefined from
 * others, which matters to callers that compare strictly.
 */
import type { Pk } from '../records';
import type { RootState } from '../rootReducer';
import { createMultiCacheSelector } from './creators';

type ByPk = { pk?: Pk | null };

export const selectUser = (state: RootState) => state.user;
export const selectCurrentPeepPk = (state: RootState) => state.user.vxPk;
export const selectFcmToken = (state: RootState) => state.user.fcmToken;
export const selectAuthState = (state: RootState) => state.user.authState;
export const selectUserActive = (state: RootState) => state.user.active;
export const selectRehydrationComplete = (state: RootState) => state.statePersistence.rehydrationComplete;
/** Somebody nearby has sent the user a Hey. */
export const selectHasLocalPcrushes = (state: RootState) => !!state.user.numPcrushesReceivedLocal;
export const selectOkoMatchPk = (state: RootState) => state.user.okoMatchPk;
export const selectMyPhotoThumbUrl = (state: RootState) => state.user.ownPhotoThumbUrl;

/** Who calls the server; null while nobody is signed in. */
export interface Requester {
  vxPk: Pk | null;
  fbToken: string | null;
}

/**
 * A token alone makes no requester: without `vxPk` the result is null. The object is replaced when
 * either value changes, so a new token also reaches whoever depends on it.
 */
export const selectRequester = createMultiCacheSelector(
  [(state: RootState) => state.user.vxPk, (state: RootState) => state.user.fbToken],
  (vxPk, fbToken): Requester | null => (vxPk ? { vxPk, fbToken } : null),
);

/**
 * Undefined while signed out or until the user's own record is in the store; the two flags below
 * turn that into false.
 */
export const selectMyPeep = (state: RootState) => state.entities.peeps.get(state.user.vxPk);
export const selectIsDevTeam = (state: RootState) => !!selectMyPeep(state)?.is_dev_team;
/**
 * Goes by the high score: 3 gives true, while 0 or no score gives false.
 */
export const selectHasShared = (state: RootState) => !!selectMyPeep(state)?.game_high_score;

/**
 * Skips the lookup without a pk and turns any miss into null.
 */
export const selectPeep = (state: RootState, { pk }: ByPk) => (pk && state.entities.peeps.get(pk)) || null;
export const selectBubble = (state: RootState, { pk }: ByPk) =>
  (pk && state.entities.bubbles.get(pk)) || null;
/**
 * Gives the bubble's record, not its pk, and unlike `selectBubble` passes a miss on as it comes.
 */
export const selectBubblePk = (state: RootState, { pk }: ByPk) => state.entities.bubbles.get(pk);
/** @public */
export const selectPulse = (state: RootState, { pk }: ByPk) => (pk && state.entities.pulses.get(pk)) || null;
/** @public */
export const selectPeepBubble = (state: RootState, { pk }: ByPk) =>
  (pk && state.entities.peepBubbles.get(pk)) || null;
/**
 * Returns the whole chat for the pk.
 */
export const selectConvoPk = (state: RootState, { convoPk }: { convoPk?: Pk | null }) =>
  state.entities.convos.get(convoPk);
/**
 * Returns the whole plan for the id.
 */
export const selectPlanId = (state: RootState, { planId }: { planId?: Pk | null }) =>
  state.entities.plans.get(planId);

/**
 * The selector it makes needs no cache, as its result is a plain string. A null thumbnail becomes
 * undefined.
 */
export const selectPeepThumbUrl =
  () =>
  (state: RootState, { peepId }: { peepId?: Pk | null }) =>
    state.entities.peeps.get(peepId)?.photos?.[0]?.image_thumb_url ?? undefined;

/**
 * Building this object on each call would make every reader see a change. The input is the whole
 * draft slice, so a change to `lastPostPks` also yields a new object with the same content.
 */
export const selectStagedThread = createMultiCacheSelector(
  [(state: RootState) => state.postThread],
  draft => ({
    text: draft.stagedText,
    imageUrl: draft.stagedImageUrl,
    movieUrl: draft.stagedMovieUrl,
    movieType: draft.stagedMovieType,
    isMarketplace: draft.isMarketplace,
    notifyOnCreate: draft.notifyOnCreate,
    showOnTimeline: draft.showOnTimeline,
    albumOnly: draft.albumOnly,
  }),
);
export const selectLastPostPks = (state: RootState) => state.postThread.lastPostPks;
export const selectLastRoutePushOn = (state: RootState) => state.postThread.lastRoutePushOn;
/** @public */
export const selectProfileEdit = (state: RootState) => state.profileEditing;
export const selectBubbleStatusIsPosting = (state: RootState) => state.bubbleStatus.isPosting;
export const selectAfterBubbleCreateText = (state: RootState) => state.appConfig.afterBubbleCreateText;
