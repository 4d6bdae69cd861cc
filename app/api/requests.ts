import { answering } from './answering';
import {
  fetchArtistBubbles,
  fetchBubbleSingle,
  fetchSchedule,
  fetchSubble,
  getPeepBubble,
  updatePeepBubbleAccessLevel,
} from './endpoints/bubbles';
import {
  fetchConvoActivity,
  fetchNotifications,
  fetchSingleConvo,
  markNoteSeen,
  reactToPrivateMessage,
  updatePeepConvoAccessLevel,
} from './endpoints/chat';
import {
  deleteForumThread,
  fetchComments,
  fetchSingleThread,
  patchThread,
  postPeepForumThread,
} from './endpoints/forum';
import { fetchPcrushes } from './endpoints/friends';
import {
  fetchInvitableGatherings,
  fetchRecommendedGatherings,
  invitePeepToGathering,
} from './endpoints/gatherings';
import { fetchPeep, fetchPeepMeta, getAppConfig } from './endpoints/people';
import { deletePlan, expirePulse, fetchPlace, fetchPlan, fetchPulse, savePulse } from './endpoints/plans';

/** The requests that need no more than their call. Those with a story are answered in `workers`. */
export const requests = answering({
  fetchPeepConf: fetchPeep,
  fetchPeepMetaConf: { endpoint: fetchPeepMeta, onlySignedIn: true },
  fetchPcrushesConf: fetchPcrushes,
  fetchAppConfigConf: { endpoint: getAppConfig, policy: { throttleMs: 1000 } },

  fetchConvosConf: { endpoint: fetchConvoActivity, onlySignedIn: true },
  fetchSingleConvoConf: {
    endpoint: fetchSingleConvo,
    policy: { latestPer: ({ convoPk }) => convoPk },
  },
  reactToPrivateMessageConf: {
    endpoint: reactToPrivateMessage,
    policy: { latestPer: ({ privateMessagePk }) => privateMessagePk },
    onFailure: 'Your reaction didn’t arrive. Please try again.',
  },
  updatePeepConvoAccessLevelConf: updatePeepConvoAccessLevel,
  fetchNotificationsConf: { endpoint: fetchNotifications, onlySignedIn: true },
  markNoteSeenConf: { endpoint: markNoteSeen, policy: { latestPer: ({ pk }) => pk } },

  fetchInvitableGatheringsConf: fetchInvitableGatherings,
  fetchRecommendedGatheringsConf: fetchRecommendedGatherings,
  invitePeepToGatheringConf: invitePeepToGathering,

  fetchBubbleSingleConf: { endpoint: fetchBubbleSingle, policy: 'every' },
  fetchPeepBubbleConf: getPeepBubble,
  updatePeepBubbleAccessLevelConf: updatePeepBubbleAccessLevel,
  fetchArtistBubblesConf: { endpoint: fetchArtistBubbles, policy: 'every' },
  fetchScheduleConf: { endpoint: fetchSchedule, policy: 'every' },
  fetchSubbleConf: { endpoint: fetchSubble, policy: 'every' },

  fetchSingleThreadConf: fetchSingleThread,
  deleteForumThreadConf: deleteForumThread,
  patchForumThreadConf: patchThread,
  patchPeepForumThreadConf: postPeepForumThread,
  fetchCommentsConf: fetchComments,

  fetchPlanConf: fetchPlan,
  deletePlanConf: deletePlan,
  fetchPlaceConf: fetchPlace,
  savePulseConf: {
    endpoint: savePulse,
    onFailure: 'Your Pulse wasn’t set. Its text is still there when you try again.',
  },
  expirePulseConf: expirePulse,
  fetchPulseConf: fetchPulse,
});
