/*
 * Answers the requests for the caller's chats: their filtered list, recent matches, one chat
 * alone, the sync of live and ended chats, the mascot's chat, and communities counted by matches.
 * Nearly all of it starts from the places in peepConvos, which stay after somebody has left;
 * goesOn then divides them into live and ended chats. Narrowing and sorting happen in memory on
 * those rows. Most handlers only read, but opening a chat with mark_seen moves the caller's
 * reading time, and the first look for the mascot creates a chat.
 */
import { OKO_PK } from '../../app/foundation/people';
import { belongsTo, isOpen } from '../bubbles/members';
import { get, list, need, page, type Call } from '../http/endpoint';
import { matches, newestBy } from '../http/search';
import { isOf } from '../people/heys';
import { isCalled, settingsOf } from '../people/person';
import { areFriends, blockBetween, matchOf, otherIn } from '../people/relations';
import { kmBetween, type View } from '../show/view';
import type { Row } from '../world/rows';
import { goesOn, isUpToDate, markRead, matchBetween, meetsIn } from './members';
import { say, tellAll } from './messages';

/**
 * Cuts the live chats of a sync to 30. The ended ones follow uncut, and page is given twice the
 * number, 60, so that many live chats don't crowd them out.
 */
const ACTIVITY_COUNT = 30;

/** The chats that somebody is in, the liveliest first. */
function chatsOf(view: View): Row<'convos'>[] {
  const { world, me } = view;
  return world
    .where('peepConvos', { peep: me })
    .flatMap(({ convo }) => world.get('convos', convo) ?? [])
    .filter(convo => goesOn(view, convo))
    .toSorted(newestBy('updated_on'));
}

/** Chats that the caller has left, was removed from, or that were closed; what ended last comes first. */
const endedChats = (view: View): Row<'convos'>[] =>
  view.world
    .where('peepConvos', { peep: view.me })
    .flatMap(place => {
      const convo = view.world.get('convos', place.convo);
      if (!convo || goesOn(view, convo)) return [];
      const block = blockBetween(view.world, view.me, otherIn(convo, view.me) ?? 0);
      // A closed chat ended when its row last changed. One still active ended for the caller
      // alone: when a block was made or, without one, when their place changed, as seat stamps
      // updated_on on leaving.
      return { convo, ended_on: convo.active ? (block?.created_on ?? place.updated_on) : convo.updated_on };
    })
    .toSorted(newestBy('ended_on'))
    .map(({ convo }) => convo);

/**
 * A chat without messages counts too, as isUpToDate then compares with its beginning. So a new
 * match is unread for the one whose seen_on matchBetween has cleared, not for the one who
 * answered.
 */
export const unreadChats = (view: View) =>
  chatsOf(view).filter(convo => !isUpToDate(view.world, convo, view.me)).length;

/** The conversation list with all that its filters can ask for. */
function filteredChats(call: Call): Row<'convos'>[] {
  const { world, me, query } = call;
  // Both sides are lower-cased: "Match,Gathering" becomes ["match", "gathering"].
  const types = query.text('model_type')?.toLowerCase().split(',');
  const name = query.text('name_contains') ?? query.text('q');
  const bubble = world.get('bubbles', query.pk('bubble_id')?.toCompare);
  const huddle = query.pk('huddle_id')?.toCompare;
  const km = query.number('km_away') ?? query.number('radius_km');
  const gender = query.text('gender');
  const isFriend = query.optionalFlag('is_friend');
  const myPosition = settingsOf(world, me).position;

  return chatsOf(call).filter(convo => {
    const other = otherIn(convo, me);
    const person = world.get('peeps', other);
    const isIn = (place: Row<'bubbles'>) =>
      other ? isOf(call, place, other) : convo.bubbles?.includes(place.pk);
    // A function, so that the partner's settings are read only when a distance was asked for.
    const kmAway = () => (other ? kmBetween(myPosition, settingsOf(world, other).position) : undefined);
    // A filter that was not asked for lets everything pass. Chats without a single partner pass
    // the distance filter but fail huddle_id and is_friend. A partner at an unknown distance
    // counts as infinitely far, so km_away=10 drops them. With is_friend=false only partners who
    // are no friends remain.
    return (
      (!types || types.includes((convo._model_type ?? '').toLowerCase())) &&
      (matches(name, convo.name) || isCalled(person, name)) &&
      (!bubble || isIn(bubble)) &&
      (!huddle || (!!other && meetsIn(call, huddle, other))) &&
      (km === undefined || !other || (kmAway() ?? Infinity) <= km) &&
      (!gender || person?.gender === gender) &&
      (isFriend === undefined || (!!other && areFriends(world, me, other) === isFriend)) &&
      (!query.flag('has_plan_primary') || !!convo.plan_primary) &&
      (!query.flag('exclude_oko_match') || other !== OKO_PK)
    );
  });
}

function readChat(call: Call) {
  const convo = need(call, 'convos', 'convo');
  if (!call.query.flag('mark_seen')) return convo;
  // Must be asked before markRead, which sets seen_on and would make the answer always "up to
  // date".
  const isNews = !isUpToDate(call.world, convo, call.me);
  markRead(call.world, convo, call.me);
  // Of two who talk, each sees what the other has read. The reader's other devices count it no more.
  if (isNews) tellAll(call.world, convo.pk, otherIn(convo, call.me) ? undefined : [{ peep: call.me }]);
  return convo;
}

const recentMatches = (call: Call) =>
  chatsOf(call)
    .filter(convo => {
      const other = otherIn(convo, call.me);
      // Group chats have no other person and drop out here.
      return other && (!call.query.flag('friends_only') || areFriends(call.world, call.me, other));
    })
    .toSorted(newestBy('created_on'));

/** Everybody's chat with the mascot begins when they first look for it. */
function mascotChat({ world, me }: Call): Row<'convos'> {
  const known = matchOf(world, me, OKO_PK);
  // Without this return the greeting below would be said again at each call, since matchBetween
  // also hands back a known chat.
  if (known) return known;
  const chat = matchBetween(world, me, OKO_PK);
  say(world, chat.pk, OKO_PK, {
    text: 'Hi, I’m Oko 💛 Tell me anything: what you love, what’s broken, what’s missing.',
  });
  // Fetched again because say has moved the chat's updated_on since matchBetween returned it.
  return world.get('convos', chat.pk) ?? chat;
}

/** The caller's communities with the number of their matches there; a search also finds other ones. */
function bubblesWithMatches(call: Call) {
  const { world, me, query } = call;
  const search = query.text('query');
  // One entry for each one-to-one chat; the empty array makes flatMap drop group chats.
  const others = chatsOf(call).flatMap(convo => otherIn(convo, me) ?? []);
  // A search looks at all open communities, yet a found one stays only with a match in it or the
  // caller as member. With 0 matches, their own community stays and a foreign one goes.
  return world
    .where('bubbles')
    .filter(bubble => isOpen(call, bubble))
    .filter(({ pk, display_name }) => (search ? matches(search, display_name) : belongsTo(world, pk, me)))
    .map(bubble => ({
      bubble,
      match_count: others.filter(peep => belongsTo(world, bubble.pk, peep)).length,
    }))
    .filter(({ bubble, match_count }) => match_count > 0 || belongsTo(world, bubble.pk, me))
    .toSorted((a, b) => b.match_count - a.match_count);
}

/**
 * The fixed paths under /convos stand before /convos/:convo, whose pattern would fit them as well.
 */
export const chatListEndpoints = [
  get('/convos/activity_sync', call =>
    // The app keeps the chats that it knows, and hears only here that one has ended.
    page(call, [...chatsOf(call).slice(0, ACTIVITY_COUNT), ...endedChats(call)], 2 * ACTIVITY_COUNT),
  ),
  list('/convos/recent_matches', recentMatches),
  get('/convos/:convo', readChat),
  list('/peeps/:me/convos', filteredChats),
  get('/peeps/:me/matches/completer', call => page(call, bubblesWithMatches(call))),
  get('/peeps/:me/oko_match', mascotChat),
];
