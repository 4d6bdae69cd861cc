import { keyed } from './frozen';

export const MESSAGE_STATUS = keyed('PENDING', 'SUCCESS', 'FAILURE');
export type MessageStatus = keyof typeof MESSAGE_STATUS;
/** A chat comes with as many of its newest messages, and older ones by as many at a time. */
export const PRIVATE_MESSAGE_PAGE_SIZE = 20;

/** @public */
export const CONVO_TYPE = { match: 'Match', huddle: 'Huddle', gathering: 'Gathering' } as const;

/** In the order in which the picker shows them. */
export const REACTION_EMOJI = {
  HEART: '❤️',
  ANGRY: '😠',
  LIKE: '👍',
  DISLIKE: '👎',
  LAUGHING: '😂',
  SURPRISED: '😮',
} as const;

export type ReactionKind = keyof typeof REACTION_EMOJI;
export const ANNO_TYPE_HUDDLE_INTRO = 'HUDDLE_INTRO';
export const ANNO_TYPE_SUPERCRUSH = 'SUPERCRUSH';
export const ANNO_TYPE_PULSE = 'PULSE';
export const ANNO_TYPE_PULSE_RESPONSE = 'PULSE_RESPONSE';
export const SLOW_DOWN = "You're sending a lot of messages 😲\n\nPlease slow down!";
/** @public */
export const MESSAGE_REMOVAL_TEXT = 'This message has been removed.';
export const OPEN_MATCH_TEXT = 'Open Chat';
