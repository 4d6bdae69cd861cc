/*
 * Declares the app's requests as typed constants, each a RequestConf with a name of its own in
 * capitals. The type arguments give what the request takes, then what its answer carries and, for
 * some, what a failure carries. Most answers wrap a NormalizedResponse whose result points to
 * records by Pk. Where that result would not tell what was asked for, the answer repeats part of
 * the request, such as a bubbleId or a reset flag. Nothing is sent from here: these are the shapes
 * that senders and handlers share, so a changed field concerns both.
 */
import type { AccessLevel, JoinedStatus, JoinReqType } from '../foundation/access';
import type { LikableObjType } from '../foundation/likes';
import type { ReactionKind } from '../foundation/messages';
import { RequestConf } from '../foundation/requestConf';
import type { FeedItemKey, NormalizedResponse, Photo, Pk } from './records';
import type { Shouted } from './schemas';

// Every request of the app: what a screen asks with, and what its answer carries beside the records.

export interface Answer<Result = unknown> {
  /**
   * Result is a Pk, a list of them or a FeedItemKey in the requests below. It stays unknown where
   * none is named, as for deletions and likes, so a handler there can't read a key from it without
   * a check.
   */
  response: NormalizedResponse<Result>;
}

// People
export const fetchPeepConf = new RequestConf<{ peepId: Pk | string }, Answer<Pk> & { isSelf?: boolean }>(
  'FETCH_PEEP',
);
export const fetchPeepMetaConf = new RequestConf<{ fields: string[] }, Answer<Pk>>('FETCH_PEEP_META');
/**
 * Success and failure both repeat peepId. A failure has no response, so without it the payload
 * could not tell whose friend request went wrong.
 */
export const requestFriendConf = new RequestConf<
  { peepId: Pk },
  Answer<Pk> & { peepId: Pk },
  { error: unknown; peepId: Pk }
>('REQUEST_FRIEND');
/**
 * matchId may be null or left out, which fits the matchId of a Relation: it is null for two people
 * without a chat.
 */
export const blockPeepConf = new RequestConf<{ peepId: Pk; matchId?: Pk | null }, Answer<Pk>>('BLOCK_PEEP');
export const limboPeepConf = new RequestConf<{ peepId: Pk }>('LIMBO_PEEP');
/**
 * entityId has a meaning only together with entityIdType: 7 with 'forum_thread_id' is a thread, 7
 * with 'forum_comment_id' is a comment. Change both or neither.
 */
export interface ContentReport {
  flagType: 'SPAM' | 'OFFENSIVE' | 'SCAM' | 'OTHER';
  reasonText?: string;
  entityIdType: 'peep_id' | 'forum_thread_id' | 'forum_comment_id';
  entityId: Pk;
}
/** A stack of people's cards: of a community, of a group chat, or of everybody. */
export interface Stack {
  /**
   * bubbleId stands for the community and huddleId for the group chat. With both null or left out,
   * the stack is that of everybody.
   */
  bubbleId?: Pk | null;
  huddleId?: Pk | null;
}

export interface PotentialsQuery extends Stack {
  gender?: string;
  local?: boolean;
  /**
   * The pair is readonly, so a new range needs a new array. A constant declared with "as const"
   * fits too.
   */
  ageRange?: readonly [number, number];
  milesAway?: number;
  initialPeepId?: Pk;
}
/**
 * The result is a bare list of Pks, and an empty list says nothing of where it belongs. So answer
 * and failure both carry the Stack again. The filters, such as gender or milesAway, are not
 * repeated and have to be known from the request.
 */
export const fetchPotentialsConf = new RequestConf<
  PotentialsQuery,
  Answer<Pk[]> & Stack,
  { error: unknown } & Stack
>('FETCH_POTENTIALS');
/**
 * A refusal is a decision as well, with isPositive false, so that field is required while the
 * Super Hey fields are not. The answer to it is Partial: check that a part is there before reading
 * it.
 */
export interface CrushDecision extends Stack {
  peepId: Pk;
  isPositive: boolean;
  isSuper?: boolean;
  superText?: string;
  referrer?: string;
  /** Tells the user once the server has agreed. */
  announces?: boolean;
}
/** Besides the counters the answer holds the conversations of new matches, if there are any. */
export const crushPeepConf = new RequestConf<CrushDecision, { response: Partial<NormalizedResponse<Pk[]>> }>(
  'CRUSH_PEEP',
);
/**
 * The list comes in pages: limit 20 with offset 40 asks for the third twenty. reset and
 * clearOnRequest come back in the answer, so its handler can tell a fresh start from a further
 * page without the request at hand. count lies inside the response, next to the result.
 */
export const fetchPcrushesConf = new RequestConf<
  { limit: number; offset: number; bubbleId?: Pk; reset: boolean; clearOnRequest: boolean },
  { response: NormalizedResponse<Pk[]> & { count: number }; reset: boolean; clearOnRequest: boolean }
>('FETCH_PCRUSHES');
/** A photo from a social network's album with its square crop, not yet on our server. */
export interface SocialPhoto {
  url: string;
  scale_x: number;
  scale_y: number;
  origin_x: number;
  origin_y: number;
}
/**
 * One photos list can mix both kinds, so code that sends it has to tell them apart photo by photo.
 */
export type ProfilePhoto = Photo | SocialPhoto;
/**
 * All fields are optional, so an edit can name a single one. gender and birthdayMs also take null,
 * which is a value of its own and not the same as a missing field; keep the two apart when testing
 * for changes.
 */
export interface ProfileEdit {
  firstName?: string;
  lastName?: string;
  handle?: string;
  tagline?: string;
  gender?: string | null;
  birthdayMs?: number | null;
  photos?: ProfilePhoto[];
  phoneNumber?: string;
  showsAge?: boolean;
  showsLocation?: boolean;
  /** Ends profile creation. */
  activate?: boolean;
  /** The screen that closes when this is saved. */
  editorKey?: string;
}
/** What the server hears of it, by its own names. */
export type ProfileEditFields = Record<
  Lowercase<Shouted<keyof Omit<ProfileEdit, 'phoneNumber' | 'editorKey'>>>,
  unknown
>;
/**
 * Takes the whole ProfileEdit, including phoneNumber and editorKey, which ProfileEditFields leaves
 * out. Any other key added to ProfileEdit becomes a required key of ProfileEditFields, so objects
 * of that type stop compiling until they name it.
 */
export const postProfileEditConf = new RequestConf<ProfileEdit, Answer<Pk>>('POST_PROFILE_EDIT');
/**
 * The answer is no Answer: it holds the username alone, without records. Disconnecting, in
 * contrast, answers with a Pk.
 */
export const instagramConnectConf = new RequestConf<undefined, { instagramUsername: string }, unknown>(
  'INSTAGRAM_CONNECT',
);
export const instagramDisconnectConf = new RequestConf<undefined, Answer<Pk>>('INSTAGRAM_DISCONNECT');
export const getAndUploadSystemContactsConf = new RequestConf<
  { navigateOnSuccess?: boolean; uploadFrequencySeconds?: number },
  { response: null },
  unknown
>('GET_AND_UPLOAD_SYSTEM_CONTACTS');

// Configuration
export type ServerConfig = {
  /**
   * Any of these keys may be missing, so a reader needs a fallback for each. PLAN_CREATION_START
   * and PLAN_CREATION_END can be null besides.
   */
  SHOW_ZADAV?: boolean;
  AFTER_BUBBLE_CREATE_TEXT?: string;
  APP_BUBBLE_NUM_PEEP_CUTOFF?: number;
  CREW_EXPLAINER_MARKDOWN?: string;
  ALBUM_EXPLAINER_MARKDOWN?: string;
  PLAN_FORUM_EXPLAINER_MARKDOWN?: string;
  PLAN_CREATION_START?: string | null;
  PLAN_CREATION_END?: string | null;
  PLAN_RESPONSE_TEXT_OPTIONS?: string[];
  num_pcrushes_received_local?: number;
};
/**
 * The response is the configuration itself, not a NormalizedResponse, so there is no result to
 * look up.
 */
export const fetchAppConfigConf = new RequestConf<undefined, { response: ServerConfig }>('FETCH_APP_CONFIG');

// Conversations
export const fetchConvosConf = new RequestConf<undefined, Answer<Pk[]>>('FETCH_CONVOS');
export const fetchSingleConvoConf = new RequestConf<
  { convoPk: Pk; markSeen?: boolean; verbose?: boolean },
  Answer<Pk>
>('FETCH_SINGLE_CONVO');
export const fetchOkoMatchConf = new RequestConf<undefined, Answer<Pk>>('FETCH_OKO_MATCH');
/**
 * There is a limit but no offset, so seeing more means asking again with a larger limit.
 */
export const fetchNotificationsConf = new RequestConf<{ limit: number }, Answer<Pk[]>>('FETCH_NOTIFICATIONS');
export const markNoteSeenConf = new RequestConf<{ pk: Pk }, Answer<Pk>>('MARK_NOTE_SEEN');
/**
 * active is required while emoji may be missing, so a handler can't count on a kind. The result is
 * a FeedItemKey, not a Pk.
 */
export const reactToPrivateMessageConf = new RequestConf<
  { privateMessagePk: Pk; emoji?: ReactionKind; active: boolean },
  Answer<FeedItemKey>
>('REACT_TO_PRIVATE_MESSAGE');

// Group chats
export interface HuddleForm {
  formKey?: string;
  name: string;
  description: string;
  isPrivate: boolean;
  joinReqType: JoinReqType;
  joinReqText: string;
  bubbleIds: Pk[];
  /** The creator's own answer to the join requirement. */
  joinReqInputText?: string;
  joinReqInputImage?: string | null;
}
export const updatePeepConvoAccessLevelConf = new RequestConf<
  { peepId: Pk; convoPk: Pk; accessLevel: AccessLevel; reasonText?: string },
  Answer<Pk>
>('UPDATE_PEEP_CONVO_ACCESS_LEVEL');
export const changeHuddleSettingsConf = new RequestConf<
  { convoPk: Pk; notificationsEnabled: boolean },
  Answer<Pk>
>('CHANGE_HUDDLE_SETTINGS');
/**
 * Only reset and onlyFeatured return with the answer. A handler that needs searchText or bubbleId
 * has to take it from the request.
 */
export const fetchRecommendedHuddlesConf = new RequestConf<
  {
    limit: number;
    offset: number;
    onlyFeatured: boolean;
    reset: boolean;
    bubbleId?: Pk;
    searchText?: string;
  },
  Answer<Pk[]> & { reset: boolean; onlyFeatured: boolean }
>('FETCH_RECOMMENDED_HUDDLES');

// Gatherings
export const fetchRecommendedGatheringsConf = new RequestConf<
  { limit: number; offset: number; excludeUnverified?: boolean; bubbleId?: Pk },
  Answer<Pk[]>
>('FETCH_RECOMMENDED_GATHERINGS');
export const fetchInvitableGatheringsConf = new RequestConf<{ peepId: Pk }, Answer<Pk[]>>(
  'FETCH_INVITABLE_GATHERINGS',
);
export const invitePeepToGatheringConf = new RequestConf<{ peepId: Pk; gatheringPk: Pk }, Answer<Pk>>(
  'INVITE_PEEP_TO_GATHERING',
);

// Communities
export const fetchBubbleSingleConf = new RequestConf<
  {
    bubbleId: Pk;
    includeNumPcrushesReceived?: boolean;
    includeFriends?: boolean;
    includeNumFriends?: boolean;
    markSeen?: boolean;
  },
  Answer<Pk>
>('FETCH_BUBBLE_SINGLE');
/** A form's picture: null when it was taken away, without an id when it is the stored one. */
export type PictureInfo = { photo?: { pk?: Pk | null } | null };
/**
 * Only bubbleId is required, so { bubbleId: 9, notificationsEnabled: false } is a full change. A
 * missing field differs from false here.
 */
export interface BubbleStatusChange {
  bubbleId: Pk;
  joinedStatus?: JoinedStatus;
  accessLevel?: AccessLevel;
  acceptedGuidelinesOn?: string;
  notificationsEnabled?: boolean;
}
export const changeBubbleStatusConf = new RequestConf<BubbleStatusChange, Answer<Pk>>('CHANGE_BUBBLE_STATUS');
export const fetchPeepBubbleConf = new RequestConf<{ peepBubblePk: Pk }, Answer<FeedItemKey>>(
  'FETCH_PEEP_BUBBLE',
);
/**
 * The counterpart of updatePeepConvoAccessLevelConf, with bubbleId in place of convoPk.
 * BubbleStatusChange has no peepId, so a change for a named person goes this way.
 */
export const updatePeepBubbleAccessLevelConf = new RequestConf<
  { peepId: Pk; bubbleId: Pk; accessLevel: AccessLevel; reasonText?: string },
  Answer<Pk>
>('UPDATE_PEEP_BUBBLE_ACCESS_LEVEL');
/**
 * The bubbleId in the answer lets even an empty schedule be filed under its community.
 * fetchArtistBubblesConf repeats it likewise.
 */
export const fetchScheduleConf = new RequestConf<{ bubbleId: Pk }, Answer<Pk[]> & { bubbleId: Pk }>(
  'FETCH_SCHEDULE',
);
export const fetchSubbleConf = new RequestConf<{ pk: Pk }, Answer<Pk> & { pk: Pk }>('FETCH_SUBBLE');
export const fetchArtistBubblesConf = new RequestConf<{ bubbleId: Pk }, Answer<Pk[]> & { bubbleId: Pk }>(
  'FETCH_ARTIST_BUBBLES',
);

// Forum
export const fetchSingleThreadConf = new RequestConf<{ forumThreadPk: Pk }, Answer<Pk>>(
  'FETCH_SINGLE_THREAD',
);
export const deleteForumThreadConf = new RequestConf<{ forumThreadPk: Pk }, Answer>('DELETE_FORUM_THREAD');
export const patchForumThreadConf = new RequestConf<
  { forumThreadPk: Pk; inAlbum?: boolean; showOnTimeline?: boolean; isMarketplace?: boolean },
  Answer<Pk>
>('PATCH_FORUM_THREAD');
export const patchPeepForumThreadConf = new RequestConf<
  { forumThreadPk: Pk; notificationsEnabled: boolean },
  Answer<Pk>
>('PATCH_PEEP_FORUM_THREAD');
/**
 * The caller gives no limit, so the next offset has to follow from how many comments came, not
 * from a fixed step.
 */
export const fetchCommentsConf = new RequestConf<{ forumThreadPk: Pk; offset: number }, Answer<Pk[]>>(
  'FETCH_COMMENTS',
);
export interface CommentForm {
  forumThreadPk: Pk;
  /** The comment that this one answers. */
  parentCommentId?: Pk;
  text?: string;
  imageUri?: string | null;
  movieUri?: string | null;
  movieType?: string | null;
}
export const postCommentConf = new RequestConf<CommentForm, Answer<Pk>>('POST_COMMENT');
export const deleteCommentConf = new RequestConf<{ forumCommentPk: Pk }, Answer>('DELETE_COMMENT');
export const fetchLikesConf = new RequestConf<{ type: LikableObjType; pk: Pk; offset: number }, Answer>(
  'FETCH_LIKES',
);

// Plans, places and pulses
export const fetchPlanConf = new RequestConf<{ planId: Pk }, Answer<Pk>>('FETCH_PLAN');
export const deletePlanConf = new RequestConf<{ planId: Pk }, Answer>('DELETE_PLAN');
/**
 * The result is left unknown, so planId is what ties an answer or a failure to its plan.
 */
export const joinPlanConf = new RequestConf<
  { planId: Pk; active: boolean; navigateOnSuccess?: boolean },
  Answer & { planId: Pk },
  { error: unknown; planId: Pk }
>('JOIN_PLAN');
export const fetchPlaceConf = new RequestConf<{ placeId: Pk }, Answer<Pk>>('FETCH_PLACE');
export const savePulseConf = new RequestConf<{ peep?: Pk; text: string }, Answer<Pk>>('SAVE_PULSE');
export const expirePulseConf = new RequestConf<{ pk: Pk }, Answer<Pk>>('EXPIRE_PULSE');
export const fetchPulseConf = new RequestConf<{ pk: Pk }, Answer<Pk>>('FETCH_PULSE');
