import { bubbleShape, membershipShape, subbleShape } from '../bubbles/shapes';
import { convoShape, messageShape, peepConvoShape } from '../chats/shapes';
import { albumShape, commentShape, threadShape } from '../forum/shapes';
import { noticeShape } from '../notices/shapes';
import { contactShape, crushShape, peepShape, pulseShape } from '../people/shapes';
import { placeShape, planShape } from '../plans/shapes';
import { circleShape, spaceShape } from '../spaces/shapes';
import type { Kind } from '../world/rows';
import type { Shape } from './view';

/** The kinds of records that look different from how they are kept. */
export const shapes: { [K in Kind]?: Shape<K> } = {
  peeps: peepShape,
  peepContacts: contactShape,
  crushes: crushShape,
  notifications: noticeShape,
  pulses: pulseShape,
  bubbles: bubbleShape,
  peepBubbles: membershipShape,
  subbles: subbleShape,
  convos: convoShape,
  peepConvos: peepConvoShape,
  privateMessages: messageShape,
  forumThreads: threadShape,
  forumComments: commentShape,
  albums: albumShape,
  plans: planShape,
  places: placeShape,
  spaces: spaceShape,
  circles: circleShape,
};
