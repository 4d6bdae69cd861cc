// Counters that a request names in `__peep_meta` and that come back with the answer
export const PEEP_META_NUM_SUPERCRUSHES_LEFT = 'num_supercrushes_left';
export const PEEP_META_GATHERING_INVITES_LEFT = 'num_gathering_invites_left';
export const PEEP_META_NUM_PCRUSHES_RECEIVED_LOCAL = 'num_pcrushes_received_local';
export const PEEP_META_NEW_MESSAGE_COUNT = 'new_message_count';
export const PEEP_META_NEW_NOTIF_COUNT = 'new_notif_count';
export const PEEP_META_NUM_FRIEND_REQUEST_PENDING = 'num_friend_request_pending';

/**
 * Leads from a field's name to the counter's name in the request; as const keeps the literal
 * strings for types derived from it. PEEP_META_GATHERING_INVITES_LEFT has no entry, so code that
 * walks this table doesn't meet it.
 */
export const PEEP_META_STORE_KEY_TO_PARAM = {
  numSuperCrushesLeft: PEEP_META_NUM_SUPERCRUSHES_LEFT,
  numPcrushesReceivedLocal: PEEP_META_NUM_PCRUSHES_RECEIVED_LOCAL,
  newMessageCount: PEEP_META_NEW_MESSAGE_COUNT,
  newNotifCount: PEEP_META_NEW_NOTIF_COUNT,
  numFriendRequestPending: PEEP_META_NUM_FRIEND_REQUEST_PENDING,
} as const;
