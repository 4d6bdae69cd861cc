import type { Pk } from '../app/state/records';
import { kindOfModelType } from '../app/state/schemas';
import { isOpen, mayModerateBubble, membershipIn } from './bubbles/members';
import { goesOn, isIn, mayModerate, placeIn, wasRemoved } from './chats/members';
import { SentPk } from './http/input';
import { refuse } from './http/refusal';
import { isBlocked } from './people/relations';
import { canSee, participation } from './plans/rules';
import type { View } from './show/view';
import type { Kind, Row } from './world/rows';

/** True, or false, or why not. */
type Rule<K extends Kind> = (view: View, row: Row<K>) => boolean | string;

const isOrMeets = ({ world, me }: View, peep: Pk | null | undefined) =>
  !peep || peep === me || !isBlocked(world, me, peep);

const isOwn = ({ me }: View, { peep }: { peep?: Pk | null }) => peep === me;

interface Contribution {
  peep?: Pk | null;
  bubble?: Pk | null;
}

/** Nobody escapes the moderators of a community by blocking them. */
const looksAfter = (view: View, { peep, bubble }: Contribution) =>
  mayModerateBubble(view, bubble) &&
  !view.world.find('peepBlocks', { peep_from: view.me, peep_to: peep ?? undefined });

/** Posts and albums are where their community or event is, unless their author and the viewer keep apart. */
function isAround(view: View, one: Contribution) {
  const bubble = view.world.get('bubbles', one.bubble);
  return (isOrMeets(view, one.peep) || looksAfter(view, one)) && (!bubble || isOpen(view, bubble));
}

function isPostSeen(view: View, thread: Row<'forumThreads'> | undefined) {
  if (!thread) return true;
  const plan = view.world.get('plans', thread.plan);
  // The sample town has also sown what will be posted later.
  const isOut = (thread.created_on ?? '') <= view.world.nowIso();
  return isOut && isAround(view, thread) && (!plan || canSee(view, plan));
}

function isChatSeen(view: View, chat: Row<'convos'> | undefined) {
  if (!chat || placeIn(view.world, chat.pk, view.me)) return true;
  const plan = view.world.get('plans', chat.plan_primary);
  return chat._model_type !== 'Match' && isOrMeets(view, chat.owner) && (!plan || canSee(view, plan));
}

const isWelcome = ({ world, me }: View, bubble: Row<'bubbles'> | undefined) =>
  !bubble ||
  membershipIn(world, bubble.pk, me)?.access_level !== 'REMOVED' ||
  `You were removed from ${bubble.display_name}.`;

const anybody = () => true;

/**
 * Who may do what to what. A request reaches a record only by `need`, `named` and `reach`, which ask here, and an
 * answer holds only what its reader may see.
 */
const rights = {
  peeps: {
    see: (view, { pk, active }) =>
      pk === view.me || (!!active && isOrMeets(view, pk)) || 'This user could not be found.',
  },
  peepContacts: {
    /** For a tag or an invitation. */
    use: (view, contact) =>
      isOwn(view, contact)
        ? isOrMeets(view, contact.linked_peep) || 'This user could not be found.'
        : 'This is not one of your contacts.',
  },
  peepBlocks: { change: ({ me }, { peep_from }) => peep_from === me || 'This is somebody else’s block.' },
  friendRequests: {
    answer: ({ me }, { peep_to }) => peep_to === me || 'This request went to somebody else.',
  },
  crushes: {
    see: (view, { peep_from, peep_to }) => isOrMeets(view, peep_from) && isOrMeets(view, peep_to),
  },
  notifications: { see: isOwn },
  pulses: {
    see: (view, { peep }) => isOrMeets(view, peep),
    change: (view, pulse) => isOwn(view, pulse) || 'This is somebody else’s pulse.',
  },
  bubbles: {
    see: (view, bubble) => isOpen(view, bubble) || 'This community is not open yet.',
    /** With posts, events, group chats, gatherings and crews. */
    contribute: isWelcome,
    moderate: (view, { pk }) => mayModerateBubble(view, pk) || 'Only moderators can do this.',
    change: ({ world, me }, { pk }) =>
      ['OWNER', 'ADMIN'].includes(membershipIn(world, pk, me)?.access_level ?? '') ||
      'Only admins can change this page.',
  },
  forumThreads: {
    see: isPostSeen,
    answer: (view, { peep, bubble }) =>
      isOrMeets(view, peep)
        ? isWelcome(view, view.world.get('bubbles', bubble))
        : 'You can’t answer this post.',
    arrange: (view, thread) => isOwn(view, thread) || 'You can’t change this post.',
    remove: (view, thread) =>
      isOwn(view, thread) || mayModerateBubble(view, thread.bubble) || 'You can’t change this post.',
  },
  forumComments: {
    see(view, { peep, forum_thread }) {
      const thread = view.world.get('forumThreads', forum_thread);
      return isPostSeen(view, thread) && (isOrMeets(view, peep) || looksAfter(view, { ...thread, peep }));
    },
    answer: (view, { peep }) => isOrMeets(view, peep) || 'You can’t answer this comment.',
    remove: (view, comment) =>
      isOwn(view, comment) ||
      mayModerateBubble(view, view.world.get('forumThreads', comment.forum_thread)?.bubble) ||
      'You can’t delete this comment.',
  },
  albums: {
    see: isAround,
    change: (view, album) => isOwn(view, album) || 'This is somebody else’s album.',
  },
  plans: {
    see: (view, plan) =>
      canSee(view, plan) ||
      (isOrMeets(view, plan.creator) && 'Only friends of whoever made this can see it.'),
    post: (view, { pk }) => !!participation(view, pk) || 'Join this plan to post in it.',
    change: ({ me }, { creator }) => creator === me || 'Only its creator can do this.',
  },
  convos: {
    see: isChatSeen,
    /** Whoever was removed still has the chat, but hears no more who is there. */
    meet: (view, { pk }) => !wasRemoved(view, pk) || 'You were removed from this chat.',
    write: ({ world, me }, { pk }) => isIn(world, pk, me) || 'Only members can do this.',
    /** Whoever applies to a gathering waits for its host, and two who chat stay two. */
    invite: ({ world, me }, { pk, owner, invite_required, _model_type }) =>
      _model_type !== 'Match' && (invite_required ? owner === me : isIn(world, pk, me)),
    change: (view, { pk }) => mayModerate(view, pk) || 'Only the people who run this chat can change it.',
    host: ({ me }, { owner }) => owner === me || 'Only its host can do this.',
  },
  privateMessages: {
    see: ({ world, me }, { convo }) => isIn(world, convo, me),
    answer(view, { peep, convo }) {
      const chat = view.world.get('convos', convo);
      return (!!chat && goesOn(view, chat) && isOrMeets(view, peep)) || 'You can’t answer this message.';
    },
    remove: (view, message) =>
      isOwn(view, message) ||
      mayModerate(view, message.convo) ||
      'Only moderators can remove other people’s messages.',
  },
  gatheringRequests: {
    see: (view, { gathering, peep_from, peep_to }) =>
      isOrMeets(view, peep_from) &&
      isOrMeets(view, peep_to) &&
      isChatSeen(view, view.world.get('convos', gathering)),
    answer({ world, me }, { request_type, peep_to, gathering }) {
      const answers = request_type === 'INVITATION' ? peep_to : world.get('convos', gathering)?.owner;
      return answers === me || 'This is not yours to answer.';
    },
  },
  peepBubbles: {
    see: (view, { peep, bubble }) => isOrMeets(view, peep) || mayModerateBubble(view, bubble),
  },
  subbles: { see: anybody },
  places: {
    /** Somebody's home is known to those alone who may see what happens there. */
    see: (view, { pk, creator }) =>
      !creator ||
      creator === view.me ||
      view.world.everyOf('plans', { place: pk }).some(plan => canSee(view, plan)),
  },
  /** One with a poster is for everybody, whoever runs it. */
  spaces: { see: (view, { peep, promo_image_url }) => !!promo_image_url || isOrMeets(view, peep) },
  peepSpaces: { see: (view, { peep_id }) => isOrMeets(view, peep_id) },
} satisfies { [K in Kind]?: Record<string, Rule<K>> };

/** The kinds of records that requests can name. */
export type Named = keyof typeof rights;
export type Deed<K extends Named> = keyof (typeof rights)[K];

function ask(view: View, kind: string | undefined, row: Row, deed: PropertyKey): boolean | string {
  const rules: Record<PropertyKey, unknown> = Object.hasOwn(rights, kind ?? '') ? rights[kind as Named] : {};
  const rule = rules[deed] as ((view: View, row: Row) => boolean | string) | undefined;
  return rule?.(view, row) ?? true;
}

export const maySee = (view: View, row: Row): boolean =>
  ask(view, kindOfModelType(row._model_type), row, 'see') === true;

const GONE = 'This does not exist any more.';

/** The record that a list is about, if it may be named. */
export function seen<K extends Named>(view: View, kind: K, pk: Pk | undefined): Row<K> | undefined {
  const row = view.world.get(kind, pk);
  return row && maySee(view, row) ? row : undefined;
}

/** Goes on with a record if somebody may see it and do this to it. */
export function allow<K extends Named>(view: View, kind: K, row: Row<K>, deed?: Deed<K>): Row<K> {
  const sees = ask(view, kind, row, 'see');
  // What isn't open to somebody is not gone. Of people nobody learns the difference.
  if (sees !== true) refuse(sees && kind !== 'peeps' ? 403 : 404, sees || GONE);
  const may = deed ? ask(view, kind, row, deed) : true;
  return may === true ? row : refuse(403, may || 'You can’t do this.');
}

/** The record with an id that a request brought. */
export function reach<K extends Named>(view: View, kind: K, pk: Pk | SentPk, deed?: Deed<K>): Row<K> {
  const row = view.world.get(kind, pk instanceof SentPk ? pk.toCompare : pk);
  // Whoever signs up reads their own record before it is active.
  const isThere = row && (row.active !== false || kind === 'peeps');
  return isThere ? allow(view, kind, row, deed) : refuse(404, GONE);
}
