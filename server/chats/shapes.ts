/*
 * Works out what a viewer is told of a chat, a place in it and a message, beyond the stored rows.
 * Each shape names the columns to hide and computes further fields from the world and the viewer,
 * so the same row can look different to two people. For chats, membership decides on messages and
 * the unread mark, and the type decides which other fields follow. The number of steps limits the
 * costlier parts, with the fullest answer at step 0. Nothing here writes to the world.
 */
import { canAccessWithAccessLevel } from '../../app/state/accessLevels';
import type { Pk, ReactionCount } from '../../app/state/records';
import { isOpen } from '../bubbles/members';
import { hasHeyed } from '../people/heys';
import { areFriends, otherIn } from '../people/relations';
import { canSee } from '../plans/rules';
import { maySee } from '../rights';
import { firstWithEnded, pksOf, type Shape, type View } from '../show/view';
import type { Row } from '../world/rows';
import { wallClock } from '../world/zones';
import {
  goesOn,
  hasRead,
  isUpToDate,
  mayEnter,
  mayModerate,
  membersOf,
  placeIn,
  wasRemoved,
} from './members';

const NEWEST_MESSAGES = 20;
/**
 * Used for a chat shown at a further step; at step 0 MEMBERS_ON_PAGE applies instead.
 */
const FACES = 3;
const MEMBERS_ON_PAGE = 12;
const PLANS_ON_PAGE = 5;

function bubbleTags(view: View, { bubbles = [] }: Row<'convos'>) {
  return bubbles.flatMap(pk => {
    const bubble = view.world.get('bubbles', pk);
    // A community that is gone or not open to the viewer is left out without a trace, so the tags
    // can be fewer than the stored keys.
    if (!bubble || !isOpen(view, bubble)) return [];
    const { display_name, icon_url } = bubble;
    return [{ pk, bubble: { pk, display_name, icon_url } }];
  });
}

/** The next events of the communities that a chat belongs to. */
const plansAround = (view: View, { bubbles = [] }: Row<'convos'>) =>
  bubbles
    .flatMap(bubble => view.world.where('plans', { bubble }))
    .filter(plan => (plan.times?.upper ?? '') > view.world.nowIso() && canSee(view, plan))
    .slice(0, PLANS_ON_PAGE);

/** Where a gathering takes place, when people have to apply, is for those who were let in. */
const HIDDEN_PLACE = {
  location_name: null,
  location_address: null,
  location_google_place_id: null,
  location_latitude: null,
  location_longitude: null,
  location_point: null,
};

function gatheringFields(view: View, gathering: Row<'convos'>, isMember: boolean) {
  const { world, me } = view;
  // Gives the local time at the gathering. A missing time, or a gathering without a timezone,
  // passes through unchanged.
  const atPlace = (time?: string | null) =>
    time && gathering.timezone ? wallClock(gathering.timezone, time) : time;
  // Somebody invited counts as let in before they answer; an applicant only once accepted. Until
  // then a gathering with invite_required has its place overwritten with nulls, and the additional
  // info is left out for any gathering.
  const isLetIn = isMember || mayEnter(view, gathering.pk);
  const requests = world
    .where('gatheringRequests', { gathering: gathering.pk })
    .filter(request => maySee(view, request));
  // The owner is told of all requests that maySee leaves, others only of those they sent or
  // received. Just the owner gets a count of those waiting: two pending applications and one
  // pending invitation make 2.
  const isOwner = gathering.owner === me;
  return {
    ...(gathering.invite_required && !isLetIn && HIDDEN_PLACE),
    additional_info_for_members: isLetIn ? gathering.additional_info_for_members : undefined,
    datetime_start: atPlace(gathering.datetime_start),
    datetime_end: atPlace(gathering.datetime_end),
    gathering_requests: pksOf(
      requests.filter(request => isOwner || request.peep_from === me || request.peep_to === me),
    ),
    num_pending_applications: isOwner
      ? requests.filter(request => request.status === 'PENDING' && request.request_type === 'APPLICATION')
          .length
      : 0,
  };
}

/** With all that were removed: whoever reads far back knows older ones, too. */
function newestIn({ world }: View, convo: Pk) {
  // The set compares row objects, not keys, so where and everyOf must hand out the same objects.
  // With 50 live messages and 3 removed ones the result has 23.
  const newest = new Set(world.where('privateMessages', { convo }).slice(-NEWEST_MESSAGES));
  return world
    .everyOf('privateMessages', { convo })
    .filter(message => message.active === false || newest.has(message));
}

/**
 * The raw community keys stay hidden because huddle_bubbles tells only of those open to the
 * viewer.
 */
export const convoShape: Shape<'convos'> = {
  hidden: ['match_key', 'bubbles'],
  fields(view, convo, { steps, inside }) {
    const { world, me } = view;
    // Found also after the viewer left or was removed, so access_level can still tell them why the
    // chat is over.
    const own = placeIn(world, convo.pk, me);
    const isMember = goesOn(view, convo);
    const messages = world.where('privateMessages', { convo: convo.pk });
    const members = membersOf(world, convo.pk);
    const shown = {
      is_member: isMember,
      has_seen: !isMember || isUpToDate(world, convo, me),
      access_level: own?.access_level,
      notifications_enabled: own?.notifications_enabled,
      num_privatemessages: messages.length,
      messages: !inside && isMember ? pksOf(newestIn(view, convo.pk)) : undefined,
    };
    // A match ends here without the group fields. Its active is replaced by isMember, so a chat
    // that the viewer left or whose partner they blocked reads as over, though its row may still
    // be active.
    if (convo._model_type === 'Match') {
      const peep = otherIn(convo, me) ?? 0;
      return { ...shown, active: isMember, peep, is_friend: areFriends(world, me, peep) };
    }
    // Places of those who left go in as well, and the last argument tells which are live. Whoever
    // was removed gets an empty list, to which only their own place is added below.
    const faces = firstWithEnded(
      wasRemoved(view, convo.pk) ? [] : world.where('peepConvos', { convo: convo.pk }),
      steps === 0 ? MEMBERS_ON_PAGE : FACES,
      ({ access_level }) => canAccessWithAccessLevel(access_level),
    );
    return {
      ...shown,
      can_moderate: mayModerate(view, convo.pk),
      num_peeps: members.length,
      num_friends: members.filter(({ peep }) => areFriends(world, me, peep)).length,
      peep_convos: pksOf(own && !faces.includes(own) ? [...faces, own] : faces),
      huddle_bubbles: bubbleTags(view, convo),
      plans: steps <= 1 ? pksOf(plansAround(view, convo)) : undefined,
      num_pcrushes_received:
        steps === 0 ? members.filter(({ peep }) => hasHeyed(view, peep)).length : undefined,
      ...(convo._model_type === 'Gathering' && gatheringFields(view, convo, isMember)),
    };
  },
};

export const peepConvoShape: Shape<'peepConvos'> = {
  hidden: ['seen_on'],
  // Places are kept when people leave, so active has to follow from the access level.
  fields: (_, { access_level }) => ({ active: canAccessWithAccessLevel(access_level) }),
};

/**
 * Both times serve the server: written_on recognises a message sent twice, arrived_on decides
 * whether it was read.
 */
export const messageShape: Shape<'privateMessages'> = {
  hidden: ['written_on', 'arrived_on'],
  fields({ world }, message) {
    const chat = { convo: undefined, convo_id: message.convo };
    // A removed message still goes out, emptied, so that an app which holds the old text can
    // replace it.
    if (!message.active)
      return { ...chat, message: null, image_url: null, image_full_url: null, movie_url: null, link: null };
    const counts = new Map<string, number>();
    for (const { emoji } of world.where('reactions', { private_message: message.pk }))
      counts.set(emoji, (counts.get(emoji) ?? 0) + 1);
    // The most frequent emoji comes first, and equal counts keep the order in which they first
    // appeared. One heart followed by two thumbs gives thumbs 2, heart 1, and num_reactions 3.
    const reaction_summary: ReactionCount[] = [...counts].toSorted(([, a], [, b]) => b - a);
    return {
      ...chat,
      num_reactions: reaction_summary.reduce((sum, [, count]) => sum + count, 0),
      reaction_summary,
      seen_on: readingTime(world, message),
    };
  },
};

/** When the other person of a one-to-one chat read a message. */
function readingTime(world: View['world'], message: Row<'privateMessages'>) {
  const { convo, peep } = message;
  const chat = world.get('convos', convo);
  // The reader is the partner seen from the author, whoever is asking. A group chat has none, so
  // its messages get null.
  const reader = chat && otherIn(chat, peep);
  const place = reader ? placeIn(world, convo, reader) : undefined;
  // With seen_on at 10:05, a message that arrived at 10:00 gets 10:05, and one from 10:10 gets
  // null.
  return place?.seen_on && hasRead(place, message) ? place.seen_on : null;
}
