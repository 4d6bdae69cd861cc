/*
 * Holds the fixed values that the app shares, from access levels and text limits to layout sizes
 * and web addresses, together with the types derived from them. Everything is computed once, when
 * the module is first loaded, and the addresses and keys of outside services are read from the
 * platform's config at that moment. Sets of names are built with keyed or marked "as const", so
 * that the compiler knows the exact strings and a type can be taken from the value instead of
 * being written twice. Several values repeat one another in a different shape and have to be
 * changed together.
 */
import { config } from '../platform/config';

/** A record whose values are its keys. */
const keyed = <K extends string>(...keys: K[]) =>
  Object.freeze(Object.fromEntries(keys.map(key => [key, key])) as { readonly [P in K]: P });

export const AUTH_STATES = keyed('LOGGED_OUT', 'LOGGED_IN', 'LOGGED_IN_LAN');
/**
 * Because each value equals its key, keyof describes the values as well: this is "LOGGED_OUT" |
 * "LOGGED_IN" | "LOGGED_IN_LAN".
 */
export type AuthState = keyof typeof AUTH_STATES;

/**
 * The order here says nothing about rank: OWNER stands before ADMIN, yet ranks above it in
 * ACCESS_LEVEL_TIERS.
 */
export const ACCESS_LEVEL = keyed('STANDARD', 'UNJOINED', 'REMOVED', 'MOD', 'OWNER', 'ADMIN');
export type AccessLevel = keyof typeof ACCESS_LEVEL;

export const JOIN_REQ_TYPES = keyed('NONE', 'PHOTO', 'QUESTION');
export type JoinReqType = keyof typeof JOIN_REQ_TYPES;

export const JOINED_STATUS = keyed('YES', 'MAYBE', 'NO');
export type JoinedStatus = keyof typeof JOINED_STATUS;

export const LIKE_STATUS = keyed('UP', 'NEUTRAL');

export const MESSAGE_STATUS = keyed('PENDING', 'SUCCESS', 'FAILURE');
export type MessageStatus = keyof typeof MESSAGE_STATUS;

/** From lowest to highest; a level's rank is its index. */
export const ACCESS_LEVEL_TIERS: readonly AccessLevel[] = [
  'REMOVED',
  'UNJOINED',
  'STANDARD',
  'MOD',
  'ADMIN',
  'OWNER',
];
/**
 * This list and the two after it are written out, not cut from the tiers. A new level has to be
 * entered by hand wherever it belongs, as the compiler accepts a list that lacks one.
 */
export const ADMIN_ACCESS_LEVELS: readonly AccessLevel[] = ['ADMIN', 'OWNER'];
export const MOD_ACCESS_LEVELS: readonly AccessLevel[] = ['MOD', 'ADMIN', 'OWNER'];
export const INACTIVE_ACCESS_LEVELS: readonly AccessLevel[] = ['UNJOINED', 'REMOVED'];
/**
 * Here the Record type does make the compiler ask for a text for each level. UNJOINED has an empty
 * one, so a label taken from this map shows nothing for it.
 */
export const ACCESS_LEVEL_DISPLAY_MAP: Readonly<Record<AccessLevel, string>> = {
  OWNER: 'Owner',
  ADMIN: 'Admin',
  MOD: 'Moderator',
  UNJOINED: '',
  REMOVED: 'Removed',
  STANDARD: 'Member',
};

export const CONVO_TYPE = { match: 'Match', huddle: 'Huddle', gathering: 'Gathering' } as const;
export const LIKABLE_OBJ_TYPE = { THREAD: 'forumThreads', COMMENT: 'forumComments' } as const;
/**
 * The union of the values, "forumThreads" | "forumComments", and not of the keys THREAD and
 * COMMENT.
 */
export type LikableObjType = (typeof LIKABLE_OBJ_TYPE)[keyof typeof LIKABLE_OBJ_TYPE];

/** A day's answer in a weekly plan story. */
export const PLAN_STATUS_CONFIG = { '': '💤', MAYBE: '🤔', GOING: '🥳' } as const;

/** In the order in which the picker shows them. */
export const REACTION_EMOJI = {
  HEART: '❤️',
  ANGRY: '😠',
  LIKE: '👍',
  DISLIKE: '👎',
  LAUGHING: '😂',
  SURPRISED: '😮',
} as const;
/**
 * The names, such as "HEART", and not the emoji they stand for.
 */
export type ReactionKind = keyof typeof REACTION_EMOJI;

export const GENDER_CHOICES = [
  { label: 'Woman', value: 'f' },
  { label: 'Man', value: 'm' },
  { label: 'Non-binary', value: 'o' },
] as const;
export const GENDER_FILTER = [
  { label: 'All', value: '' },
  { label: 'Women', value: 'f' },
  { label: 'Men', value: 'm' },
] as const;
export const BUBBLE_TENSES = [
  { name: 'Future', value: 'future' },
  { name: 'Past', value: 'past' },
] as const;
export const planVisibilityConfig = [
  { value: 'PUBLIC', text: 'Public', icon: 'eye' },
  { value: 'FRIENDS', text: 'Friends', icon: 'eye' },
  { value: 'FRIENDS_AND_MATCHES', text: 'Friends + Matches', icon: 'eye' },
] as const;
/**
 * Indexing with number gives the union of the value fields. Without "as const" above it would
 * widen to plain string.
 */
export type PlanVisibility = (typeof planVisibilityConfig)[number]['value'];

export const ANNO_TYPE_HUDDLE_INTRO = 'HUDDLE_INTRO';
export const ANNO_TYPE_SUPERCRUSH = 'SUPERCRUSH';
export const ANNO_TYPE_PULSE = 'PULSE';
export const ANNO_TYPE_PULSE_RESPONSE = 'PULSE_RESPONSE';
export const OKOVENT_NAMES = ['app_start', 'app_end'] as const;
export type OkoventName = (typeof OKOVENT_NAMES)[number];

// Text limits, in characters
export const HUDDLE_NAME_CHAR_LIMIT = 70;
export const HUDDLE_DESCRIPTION_CHAR_LIMIT = 2000;
export const HUDDLE_JOIN_REQ_CHAR_LIMIT = 140;
export const FORUMTHREAD_CHAR_LIMIT = 2200;
export const DELETION_REQUEST_CHAR_LIMIT = 350;
export const PROFILE_FIRST_NAME_LIMIT = 50;
export const PROFILE_LAST_NAME_LIMIT = 50;
export const PROFILE_TAGLINE_LIMIT = 800;
export const SUPERCRUSH_TEXT_LIMIT = 100;
export const SPACE_EMOTE_CHAR_LIMIT = 40;
export const PLAN_NAME_CHAR_LIMIT = 200;
export const PLAN_DESCRIPTION_CHAR_LIMIT = 2000;
/**
 * The two handle patterns below write the same 30 into their own bounds, so a new maximum has to
 * be set there too.
 */
export const HANDLE_MAX_LEN = 30;

// Thresholds, distances and sizes
export const HUDDLE_LOCK_THRESHOLD = 5;
export const FRIEND_COUNT_MILESTONE_1 = 5;
export const PEEP_MIN_AGE = 18;
/**
 * The lower end repeats PEEP_MIN_AGE as a number of its own; the two do not follow each other.
 */
export const PEEP_AGE_RANGE_FILTER: readonly [number, number] = [18, 100];
export const POTENTIALS_MILES_AWAY_MIN = 2;
export const POTENTIALS_MILES_AWAY_MAX = 250;
/**
 * Equal to the maximum, so the default is the widest distance.
 */
export const POTENTIALS_MILES_AWAY_DEFAULT = 250;
export const KM_TO_MILES_FACTOR = 0.621371;
/**
 * In kilometres, unlike the miles above: 160 * 0.621371 is about 99.4 miles.
 */
export const ZEPHORA_LOCAL_KM_THRESHOLD = 160;
/** Bytes, the name notwithstanding. */
export const BITS_PER_MB = 1_000_000;
/**
 * Counted in megabytes; times BITS_PER_MB it is 100,000,000 bytes.
 */
export const LARGE_FILESIZE_MB = 100;

// Timings
export const ONE_HOUR_MS = 3_600_000;
/**
 * In seconds, while the timings around it are in milliseconds: 43,200 seconds are 12 hours.
 * Multiply by 1000 before comparing it with a difference of clock times.
 */
export const CONTACT_UPLOAD_FREQUENCY_SECONDS = 43_200;
/**
 * Seven days; the period for plans below is 20 hours.
 */
export const FRIEND_ADD_PROMPT_REFRESH_PERIOD_MS = 604_800_000;
export const PLAN_PROMPT_REFRESH_PERIOD_MS = 72_000_000;

/** The handle being typed at the end of a text; its group is absent right after the "@". */
export const HANDLE_AUTOCOMPLETE_REGEX = /@([a-zA-Z0-9_.]{1,30})?$/;
export const HANDLE_CHARS_REGEX = /([a-zA-Z0-9_.]{2,30})$/;
/**
 * Without anchors it finds an address anywhere inside a longer text. It has no i flag and knows
 * lower-case letters alone, so a text has to be lowered before it is matched.
 */
export const EMAIL_REGEX =
  /[a-z0-9!#$%&'*+/=?^_{|}~`-]+(?:\.[a-z0-9!#$%&'*+/=?^_{|}~`-]+)*@(?:[a-z0-9](?:[a-z0-9-]*[a-z0-9])?\.)+[a-z0-9](?:[a-z0-9-]*[a-z0-9])?/;

/** Makes a set read-only in place. */
export function freezeSet<T>(set: Set<T>): ReadonlySet<T> {
  // Freezing alone would protect the properties of the object but not the entries of a set, so the
  // changing methods are first covered with undefined, and calling one throws. The order matters,
  // as a frozen object takes no new properties. The set that was passed in is itself changed and
  // returned, so it has to be filled beforehand.
  return Object.freeze(Object.assign(set, { add: undefined, clear: undefined, delete: undefined }));
}

// An empty result is always the same object, so that it never counts as a change.
export const EMPTY_ARRAY: never[] = Object.freeze([]) as unknown as never[];
export const EMPTY_SET: ReadonlySet<never> = freezeSet(new Set<never>());

// Storage keys
export const HAS_CONSENTED_TO_TERMS_PERSISTENCE_KEY = 'HAS_CONSENTED_TO_TERMS';
/**
 * Each name is also the stored key, so a value saved under an old name is not found after a
 * renaming.
 */
export const SHARED_PREFS_KEYS = keyed('appleSignInFirstName', 'appleSignInLastName');
export const shouldPersistNavState = false;
export const NAVIGATION_PERSISTENCE_KEY = 'NAVIGATION_STATE';

// User properties of the analytics service
export const FIREBASE_PK_USER_PROPERTY_KEY = 'pk';
export const FIREBASE_HAS_EVEN_PK_USER_PROPERTY_KEY = 'hasEvenPk';
export const FIREBASE_ANDROID_VERSION_CODE_USER_PROPERTY_KEY = 'versionCodeAndroid';

// Counters that a request names in `__peep_meta` and that come back with the answer
export const PEEP_META_NUM_SUPERCRUSHES_LEFT = 'num_supercrushes_left';
export const PEEP_META_GATHERING_INVITES_LEFT = 'num_gathering_invites_left';
export const PEEP_META_NUM_PCRUSHES_RECEIVED_LOCAL = 'num_pcrushes_received_local';
export const PEEP_META_NEW_MESSAGE_COUNT = 'new_message_count';
export const PEEP_META_NEW_NOTIF_COUNT = 'new_notif_count';
export const PEEP_META_NUM_FRIEND_REQUEST_PENDING = 'num_friend_request_pending';
/**
 * Leads from a key of the store to the name of the counter in a request.
 * num_gathering_invites_left has no entry, so code that walks this map does not come across it.
 */
export const PEEP_META_STORE_KEY_TO_PARAM = {
  numSuperCrushesLeft: PEEP_META_NUM_SUPERCRUSHES_LEFT,
  numPcrushesReceivedLocal: PEEP_META_NUM_PCRUSHES_RECEIVED_LOCAL,
  newMessageCount: PEEP_META_NEW_MESSAGE_COUNT,
  newNotifCount: PEEP_META_NEW_NOTIF_COUNT,
  numFriendRequestPending: PEEP_META_NUM_FRIEND_REQUEST_PENDING,
} as const;

// Identifiers and fixed texts
export const OKO_PK = 68;
export const REFERRER_ZEPHORA_APP = 'zephora_app';
export const MESSAGE_REMOVAL_TEXT = 'This message has been removed.';
export const OPEN_MATCH_TEXT = 'Open Chat';
/**
 * The comma has to stay at the end, since the encoded bytes of the image follow it directly.
 */
export const B64_SCHEME_DEFAULT = 'data:image/png;base64,';

// Icon names
export const ICON_INTERESTED = 'check';
export const ICON_JOINED = 'check-all';
export const ICON_UPVOTE_FILL = 'thumb-up';
export const ICON_UPVOTE_OUTLINE = 'thumb-up-outline';
export const ICON_VOUCH_FILL = 'handshake';
export const ICON_VOUCH_OUTLINE = 'handshake-outline';
export const ICON_COMMENT_OUTLINE = 'chat-outline';
export const ICON_SHARE = 'share';
export const ICON_FRIEND = 'account-multiple';
export const ICON_MEMBER = 'account';
export const ICON_PLAN = 'run';
export const ICON_PLACE = 'home-variant-outline';
export const ICON_PLACE_CITY = 'city';

// Layout, in points
export const TABBAR_HEIGHT = 56;
export const PEEP_DETAIL_TABBAR_HEIGHT = 48;
export const ZADAV_SHEET_SNAP = { barOnly: 136, short: '37%', mid: '64%', full: '94%' } as const;
/**
 * The same heights as in ZADAV_SHEET_SNAP and in the same order, for use by index: 0 is barOnly
 * and 2 is mid. Change both together.
 */
export const ZADAV_SHEET_SNAP_ARRAY = [136, '37%', '64%', '94%'] as const;
export const ZADAV_MAP_ZOOM = 11;
export const DETAIL_MAP_ZOOM = 13;
export const BUBBLE_COVER_IMAGE_SIZE = { width: 800, height: 400 } as const;
export const BUBBLE_ICON_IMAGE_SIZE = { width: 300, height: 300 } as const;
export const SPACE_TARP_DEFAULT_WIDTH = 700;
export const SPACE_TARP_DEFAULT_HEIGHT = 1000;
export const DEFAULT_SPACE_LIVESTREAM_HEIGHT = 150;
/**
 * The width of a 16:9 picture of that height, 266.67 points; it is not rounded.
 */
export const DEFAULT_SPACE_LIVESTREAM_WIDTH = (DEFAULT_SPACE_LIVESTREAM_HEIGHT * 16) / 9;
export const DEFAULT_COMPRESS_VIDEO_PRESET = 'HighestQuality';

/** Sections that exist before any server answer. */
export const predefFeedSections = {
  predefConvo1: {
    key: 'predefConvo1',
    title: 'Recent messages',
    more_text: 'More',
    more_url: 'zephora://convos?filter_key=PEOPLE',
    widget: { type: 'STANDARD', padding_top: 4, padding_bottom: 0 },
    items: EMPTY_ARRAY,
    _model_type: 'FeedSection',
  },
  predefConvo2: {
    key: 'predefConvo2',
    title: 'All convos',
    more_text: '',
    more_url: '',
    widget: { type: 'STANDARD', padding_top: 0, padding_bottom: 0 },
    items: EMPTY_ARRAY,
    _model_type: 'FeedSection',
  },
} as const;

// Outside services
const WEB_SITE = config.ZEPHORA_WEB_URL ?? '';

export const ZEPHORA_API_VERSION = 'v4_7';
export const FACEBOOK_API_VERSION = 'v8.0';
export const FB_PERMISSIONS = ['public_profile', 'email', 'user_photos', 'user_birthday', 'user_gender'];
export const GOOGLE_PLACE_FIELDS = ['formatted_address', 'geometry', 'name'];
export const INSTAGRAM_CLIENT_ID = config.VX_INSTAGRAM_CLIENT_ID ?? '';
export const LOGGLY_KEY = config.VX_LOG_COLLECTOR_KEY ?? '';
/**
 * The fallback steps in for null and undefined, but not for an empty string.
 */
export const BRANCH_HOSTNAME = config.VXBranchAppDomain ?? 'zephora.app.link';
/**
 * A string pattern replaces the first match alone, so "zephora.app.link" becomes
 * "zephora.test-app.link".
 */
export const BRANCH_TST_HOSTNAME = BRANCH_HOSTNAME.replace('.', '.test-');
export const INTERCEPTED_DOMAINS: readonly string[] = [BRANCH_HOSTNAME, BRANCH_TST_HOSTNAME];
/**
 * If the config names no web address, this and the links below shrink to bare paths such as
 * "/privacy".
 */
export const PRIVACY_POLICY_URL = `${WEB_SITE}/privacy`;
export const TERMS_OF_USE_URL = `${WEB_SITE}/terms_of_use`;
export const FAQ_URL = `${WEB_SITE}/faq`;
export const MERCH_URL = `${WEB_SITE}/merch`;
export const DEFAULT_LINK_IMAGE = `${WEB_SITE}/TemporaryPhotos/zephoraDefaultLinkImage.jpg`;
export const SUPPORT_EMAIL = config.VX_SUPPORT_EMAIL ?? 'support@zephora.example';
/** Longitude, then latitude. */
export const ZEPHORA_OFFICE_COORDS: readonly [number, number] = [-118.2437, 34.0522];
