import type { Action } from 'redux';
import { call, put, select } from 'typed-redux-saga';

import { logError, toError } from '../foundation/log';
import type { PayloadAction, RequestConf } from '../foundation/requestConf';
import {
  bootFromHuddleConf,
  deactivateHuddleMessageConf,
  deleteCommentConf,
  deleteForumThreadConf,
  deletePlanConf,
  expirePulseConf,
  fetchAppConfigConf,
  fetchArtistBubblesConf,
  fetchBubbleSingleConf,
  fetchCommentsConf,
  fetchConvosConf,
  fetchInvitableGatheringsConf,
  fetchNotificationsConf,
  fetchPcrushesConf,
  fetchPeepBubbleConf,
  fetchPeepConf,
  fetchPeepMetaConf,
  fetchPlaceConf,
  fetchPlanConf,
  fetchPulseConf,
  fetchRecommendedGatheringsConf,
  fetchScheduleConf,
  fetchSingleConvoConf,
  fetchSingleThreadConf,
  fetchSubbleConf,
  invitePeepToGatheringConf,
  markNoteSeenConf,
  patchForumThreadConf,
  patchPeepForumThreadConf,
  postCommentConf,
  reactToPrivateMessageConf,
  savePulseConf,
  unfriendConf,
  updatePeepBubbleAccessLevelConf,
  updatePeepConvoAccessLevelConf,
} from '../state/requestConfs';
import type { RootState } from '../state/rootReducer';
import { selectUser } from '../state/selectors/core';
import type { Endpoint } from './endpoint';
import {
  fetchArtistBubbles,
  fetchBubbleSingle,
  fetchSchedule,
  fetchSubble,
  getPeepBubble,
  updatePeepBubbleAccessLevel,
} from './endpoints/bubbles';
import {
  bootFromHuddle,
  deactivateHuddleMessage,
  fetchConvoActivity,
  fetchNotifications,
  fetchSingleConvo,
  markNoteSeen,
  reactToPrivateMessage,
  updatePeepConvoAccessLevel,
} from './endpoints/chat';
import {
  deleteForumComment,
  deleteForumThread,
  fetchComments,
  fetchSingleThread,
  patchThread,
  postComment,
  postPeepForumThread,
} from './endpoints/forum';
import { fetchPcrushes, unfriend } from './endpoints/friends';
import {
  fetchInvitableGatherings,
  fetchRecommendedGatherings,
  invitePeepToGathering,
} from './endpoints/gatherings';
import { fetchPeep, fetchPeepMeta, getAppConfig } from './endpoints/people';
import { deletePlan, expirePulse, fetchPlace, fetchPlan, fetchPulse, savePulse } from './endpoints/plans';
import { watch, type Policy, type Watcher } from './watchers';

type Outcome = Action | Action[] | void;

interface Options<P, R> {
  /** Runs go on side by side. */
  every?: boolean;
  throttleMs?: number;
  /** Requests about different records don't end one another. */
  latestPer?: (payload: P) => unknown;
  /** Fields of the request that the success repeats. */
  repeats?: (keyof P)[];
  /** What follows the answer, once the store has it. */
  onSuccess?: (response: R, payload: P, state: RootState) => Outcome;
  /** What follows a failure; without it only the log knows. */
  onFailure?: (error: Error, payload: P) => Outcome;
}

const policyOf = <P, R>({ every, throttleMs, latestPer }: Options<P, R>): Policy => {
  if (every) return 'every';
  if (throttleMs) return { throttleMs };
  return latestPer ? { latestPer: (action: PayloadAction<P>) => latestPer(action.payload) } : 'latest';
};

function* follow(outcome: Outcome) {
  for (const action of [outcome ?? []].flat()) yield* put(action);
}

const roundTrip = <P, S, R>(
  conf: RequestConf<P, S>,
  endpoint: Endpoint<P, R>,
  toPayload: (result: R, payload: P) => object,
  options: Options<P, R> = {},
): Watcher =>
  watch(conf.requestActionType, policyOf(options), function* ({ payload }: PayloadAction<P>) {
    const { onSuccess, onFailure = error => logError(error) } = options;
    let result: R;
    try {
      const user = yield* select(selectUser);
      result = yield* call(endpoint, user, payload);
      yield* put({ type: conf.successActionType, payload: toPayload(result, payload) });
    } catch (error) {
      yield* put({ type: conf.failureActionType, payload: error });
      yield* follow(onFailure(toError(error), payload));
      return;
    }
    const state = yield* select((current: RootState) => current);
    yield* follow(onSuccess?.(result, payload, state));
  });

type ResponseOf<S> = S extends { response: infer Response } ? Response : never;

/** The whole round trip of a request: the call, its answer for the store, and what follows. */
export const request = <P, S>(
  conf: RequestConf<P, S>,
  endpoint: Endpoint<P, ResponseOf<S>>,
  options: Options<P, ResponseOf<S>> = {},
): Watcher =>
  roundTrip(
    conf,
    endpoint,
    (response, payload) => ({
      response,
      ...Object.fromEntries((options.repeats ?? []).map(field => [field, payload[field]])),
    }),
    options,
  );

/** The same; the success carries the answer's own fields and the request's, side by side. */
export const requestIncludingPayload = <P extends object, S>(
  conf: RequestConf<P, S>,
  endpoint: Endpoint<P, Omit<S, keyof P>>,
): Watcher => roundTrip(conf, endpoint, (result, payload) => ({ ...result, ...payload }));

/** Leaves out requests that come while nobody is signed in. */
const whenSignedIn = ({ type, policy, worker }: Watcher): Watcher =>
  watch(type, policy, function* (action) {
    const { vxPk } = yield* select(selectUser);
    if (vxPk) yield* call(worker, action);
  });

export const requests: Watcher[] = [
  request(fetchInvitableGatheringsConf, fetchInvitableGatherings),
  request(deactivateHuddleMessageConf, deactivateHuddleMessage, { latestPer: ({ messagePk }) => messagePk }),
  request(invitePeepToGatheringConf, invitePeepToGathering),
  request(fetchRecommendedGatheringsConf, fetchRecommendedGatherings),
  requestIncludingPayload(fetchPcrushesConf, fetchPcrushes),
  request(fetchPeepMetaConf, fetchPeepMeta),
  request(fetchAppConfigConf, getAppConfig, { throttleMs: 1000 }),
  request(updatePeepBubbleAccessLevelConf, updatePeepBubbleAccessLevel),
  request(updatePeepConvoAccessLevelConf, updatePeepConvoAccessLevel),
  request(patchForumThreadConf, patchThread),
  request(savePulseConf, savePulse),
  request(expirePulseConf, expirePulse),
  request(fetchPulseConf, fetchPulse),
  request(fetchPeepBubbleConf, getPeepBubble),
  request(reactToPrivateMessageConf, reactToPrivateMessage, {
    latestPer: ({ privateMessagePk }) => privateMessagePk,
  }),
  request(patchPeepForumThreadConf, postPeepForumThread),
  request(fetchPlanConf, fetchPlan),
  request(fetchPlaceConf, fetchPlace),
  request(deletePlanConf, deletePlan),
  request(unfriendConf, unfriend),
  request(fetchPeepConf, fetchPeep),

  whenSignedIn(requestIncludingPayload(fetchConvosConf, fetchConvoActivity)),
  whenSignedIn(request(fetchNotificationsConf, fetchNotifications)),
  request(fetchSingleConvoConf, fetchSingleConvo, { latestPer: ({ convoPk }) => convoPk }),
  request(markNoteSeenConf, markNoteSeen, { latestPer: ({ pk }) => pk }),
  request(bootFromHuddleConf, bootFromHuddle),

  request(fetchBubbleSingleConf, fetchBubbleSingle, { every: true }),
  request(fetchArtistBubblesConf, fetchArtistBubbles, { every: true, repeats: ['bubbleId'] }),
  request(fetchScheduleConf, fetchSchedule, { every: true, repeats: ['bubbleId'] }),
  request(fetchSubbleConf, fetchSubble, { every: true, repeats: ['pk'] }),

  request(fetchSingleThreadConf, fetchSingleThread),
  request(deleteForumThreadConf, deleteForumThread),
  request(fetchCommentsConf, fetchComments),
  request(postCommentConf, postComment),
  request(deleteCommentConf, deleteForumComment),
];
