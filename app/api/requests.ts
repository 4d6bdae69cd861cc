import { hasEnded, notDone } from '../foundation/errors';
import { logError } from '../foundation/log';
import { forgetRecord } from '../state/entities';
import type { EntityKind, Pk } from '../state/records';
import * as confs from '../state/requestConfs';
import { answering } from './answering';
import { type EndpointOf, type RequestName } from './endpoint';
import * as calls from './endpoints';

const callsByName: Record<string, unknown> = { ...calls };

type NameOfCall<Name extends RequestName> = Name extends `${infer Call}Conf` ? Call : Name;
type AnsweredByName = {
  [Name in RequestName]: typeof calls extends Record<NameOfCall<Name>, EndpointOf<Name>> ? Name : never;
}[RequestName];

/** A request is answered by the call of its name: `fetchPlanConf` by `fetchPlan`. */
const byName = Object.fromEntries(
  Object.keys(confs).flatMap(name => {
    const call = callsByName[name.replace(/Conf$/, '')];
    return call ? [[name, call]] : [];
  }),
) as { [Name in AnsweredByName]: EndpointOf<Name> };

function forgetIfGone(kind: EntityKind, pk: Pk, error: Error) {
  logError(error);
  return hasEnded(kind, error) ? forgetRecord(kind, pk) : undefined;
}

/** The rows are for requests that need a little more than that call. Those with a story have theirs in `workers`. */
export const requests = {
  ...answering(byName),
  ...answering({
    fetchPeepConf: { endpoint: calls.fetchPeep, policy: { latestPer: ({ peepId }) => peepId } },
    fetchPeepMetaConf: {
      endpoint: calls.fetchPeepMeta,
      policy: { latestPer: ({ fields }) => fields.join() },
      onlySignedIn: true,
    },
    fetchAppConfigConf: { endpoint: calls.getAppConfig, policy: { throttleMs: 1000 }, onlySignedIn: true },

    // On the return to the app several parts of it ask in the same moment.
    fetchConvosConf: { endpoint: calls.fetchConvoActivity, policy: { debounceMs: 0 }, onlySignedIn: true },
    fetchSingleConvoConf: {
      endpoint: calls.fetchSingleConvo,
      // In a lively chat the next message comes before a slow line has brought the last one. A banner waits no longer than
      // five seconds for its chat, also behind a request that hangs.
      policy: { latestPer: ({ convoPk }) => convoPk, patienceMs: 2000 },
      onFailure: (error, { convoPk }) => forgetIfGone('convos', convoPk, error),
    },
    reactToPrivateMessageConf: {
      endpoint: calls.reactToPrivateMessage,
      policy: { latestPer: ({ privateMessagePk }) => privateMessagePk },
      onFailure: notDone('Your reaction', 'sent'),
    },
    fetchNotificationsConf: { endpoint: calls.fetchNotifications, onlySignedIn: true },
    markNoteSeenConf: { endpoint: calls.markNoteSeen, policy: { latestPer: ({ pk }) => pk } },

    fetchPlanConf: {
      endpoint: calls.fetchPlan,
      policy: { latestPer: ({ planId }) => planId },
      onFailure: (error, { planId }) => forgetIfGone('plans', planId, error),
    },
    fetchBubbleSingleConf: { endpoint: calls.fetchBubbleSingle, policy: 'every' },
    fetchPeepBubbleConf: calls.getPeepBubble,
    fetchArtistBubblesConf: { endpoint: calls.fetchArtistBubbles, policy: 'every' },
    fetchScheduleConf: { endpoint: calls.fetchSchedule, policy: 'every' },
    fetchSubbleConf: { endpoint: calls.fetchSubble, policy: 'every' },

    fetchSingleThreadConf: {
      endpoint: calls.fetchSingleThread,
      policy: { latestPer: ({ forumThreadPk }) => forumThreadPk },
    },
    deleteCommentConf: calls.deleteForumComment,
    patchForumThreadConf: calls.patchThread,
    patchPeepForumThreadConf: calls.postPeepForumThread,

    savePulseConf: {
      endpoint: calls.savePulse,
      onFailure: notDone('Your Pulse', 'set'),
    },
  }),
};
