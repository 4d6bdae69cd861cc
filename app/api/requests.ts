import { call, put, select } from 'typed-redux-saga';

import { logError } from '../foundation/log';
import type { PayloadAction, RequestConf } from '../foundation/requestConf';
import {
  deactivateHuddleMessageConf,
  deletePlanConf,
  expirePulseConf,
  fetchAppConfigConf,
  fetchInvitableGatheringsConf,
  fetchPcrushesConf,
  fetchPeepBubbleConf,
  fetchPeepMetaConf,
  fetchPlaceConf,
  fetchPlanConf,
  fetchPulseConf,
  fetchRecommendedGatheringsConf,
  invitePeepToGatheringConf,
  patchForumThreadConf,
  patchPeepForumThreadConf,
  reactToPrivateMessageConf,
  savePulseConf,
  unfriendConf,
  updatePeepBubbleAccessLevelConf,
  updatePeepConvoAccessLevelConf,
} from '../state/requestConfs';
import { selectUser } from '../state/selectors/core';
import type { Endpoint } from './endpoint';
import { getPeepBubble, updatePeepBubbleAccessLevel } from './endpoints/bubbles';
import { deactivateHuddleMessage, reactToPrivateMessage, updatePeepConvoAccessLevel } from './endpoints/chat';
import { patchThread, postPeepForumThread } from './endpoints/forum';
import { fetchPcrushes, unfriend } from './endpoints/friends';
import {
  fetchInvitableGatherings,
  fetchRecommendedGatherings,
  invitePeepToGathering,
} from './endpoints/gatherings';
import { fetchPeepMeta, getAppConfig } from './endpoints/people';
import { deletePlan, expirePulse, fetchPlace, fetchPlan, fetchPulse, savePulse } from './endpoints/plans';
import { watch, type Policy, type Watcher } from './watchers';

interface Options<P> {
  throttleMs?: number;
  /** Requests about different records don't end one another. */
  latestPer?: (payload: P) => unknown;
}

const policyOf = <P>({ throttleMs, latestPer }: Options<P>): Policy => {
  if (throttleMs) return { throttleMs };
  return latestPer ? { latestPer: (action: PayloadAction<P>) => latestPer(action.payload) } : 'latest';
};

const roundTrip = <P, S, R>(
  conf: RequestConf<P, S>,
  endpoint: Endpoint<P, R>,
  toPayload: (result: R, payload: P) => object,
  policy: Policy,
): Watcher =>
  watch(conf.requestActionType, policy, function* ({ payload }: PayloadAction<P>) {
    try {
      const user = yield* select(selectUser);
      const result = yield* call(endpoint, user, payload);
      yield* put({ type: conf.successActionType, payload: toPayload(result, payload) });
    } catch (error) {
      logError(error);
      yield* put({ type: conf.failureActionType, payload: error });
    }
  });

type ResponseOf<S> = S extends { response: infer Response } ? Response : never;

/** The whole round trip of a request: the call, its answer for the store, its failure for the log. */
export const request = <P, S>(
  conf: RequestConf<P, S>,
  endpoint: Endpoint<P, ResponseOf<S>>,
  options: Options<P> = {},
): Watcher => roundTrip(conf, endpoint, response => ({ response }), policyOf(options));

/** The same; the success carries the answer's own fields and the request's, side by side. */
export const requestIncludingPayload = <P extends object, S>(
  conf: RequestConf<P, S>,
  endpoint: Endpoint<P, Omit<S, keyof P>>,
): Watcher => roundTrip(conf, endpoint, (result, payload) => ({ ...result, ...payload }), 'latest');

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
];
