/**
 * Holds shared limits for text lengths, file size and huddles, plus a pattern for email addresses.
 * Nothing is enforced here: whoever imports a number has to apply it.
 */
export const HUDDLE_NAME_CHAR_LIMIT = 70;
export const HUDDLE_DESCRIPTION_CHAR_LIMIT = 2000;
export const HUDDLE_JOIN_REQ_CHAR_LIMIT = 140;
export const FORUMTHREAD_CHAR_LIMIT = 2200;
export const BUBBLE_SUGGESTION_CHAR_LIMIT = 200;
export const DELETION_REQUEST_CHAR_LIMIT = 350;
export const PROFILE_FIRST_NAME_LIMIT = 50;
export const PROFILE_LAST_NAME_LIMIT = 50;
export const PROFILE_TAGLINE_LIMIT = 800;
export const SUPERCRUSH_TEXT_LIMIT = 100;
export const PULSE_TEXT_LIMIT = 40;
export const SPACE_EMOTE_CHAR_LIMIT = 40;
export const PLAN_NAME_CHAR_LIMIT = 200;
export const PLAN_DESCRIPTION_CHAR_LIMIT = 2000;
export const HUDDLE_LOCK_THRESHOLD = 5;

/** Bytes, the name notwithstanding. */
export const BITS_PER_MB = 1_000_000;
export const LARGE_FILESIZE_MB = 100;

/**
 * Not anchored, so it also finds an address within longer text; it lists lower case letters only.
 */
export const EMAIL_REGEX =
  /[a-z0-9!#$%&'*+/=?^_{|}~`-]+(?:\.[a-z0-9!#$%&'*+/=?^_{|}~`-]+)*@(?:[a-z0-9](?:[a-z0-9-]*[a-z0-9])?\.)+[a-z0-9](?:[a-z0-9-]*[a-z0-9])?/;
