import { OKO_PK } from '../../app/foundation/constants';
import { canAccessWithAccessLevel } from '../../app/state/accessLevels';
import { get, list, page, type Call } from '../http/endpoint';
import { matches, newestBy } from '../http/search';
import { settingsOf } from '../people/person';
import { areFriends, matchKey, matchOf } from '../people/relations';
import { kmBetween, type View } from '../show/view';
import type { Row } from '../world/rows';
import { isIn, markRead, placeIn, seat } from './members';
import { say } from './messages';
import { needChat } from './needChat';
import { otherIn } from './shapes';

const ACTIVITY_COUNT = 30;

/** The chats that somebody is in, the liveliest first. */
function chatsOf({ world, me }: View): Row<'convos'>[] {
  return world
    .where('peepConvos', { peep: me })
    .filter(place => canAccessWithAccessLevel(place.access_level))
    .flatMap(({ convo }) => world.get('convos', convo) ?? [])
    .filter(convo => convo.active)
    .toSorted(newestBy('updated_on'));
}

export const unreadChats = (view: View) =>
  chatsOf(view).filter(convo => {
    const newest = view.world.where('privateMessages', { convo: convo.pk }).at(-1);
    return newest && newest.created_on > (placeIn(view.world, convo.pk, view.me)?.seen_on ?? '');
  }).length;

/** The conversation list with all that its filters can ask for. */
function filteredChats(call: Call): Row<'convos'>[] {
  const { world, me, query } = call;
  const types = query.text('model_type')?.toLowerCase().split(',');
  const name = query.text('name_contains') ?? query.text('q');
  const bubble = query.pk('bubble_id');
  const huddle = query.pk('huddle_id');
  const km = query.number('km_away') ?? query.number('radius_km');
  const gender = query.text('gender');
  const isFriend = query.optionalFlag('is_friend');
  const myPosition = settingsOf(world, me).position;

  return chatsOf(call).filter(convo => {
    const other = otherIn(convo, me);
    const person = world.get('peeps', other);
    const inBubble = () =>
      other ? !!world.find('peepBubbles', { bubble, peep: other }) : convo.bubbles?.includes(bubble ?? 0);
    const kmAway = () => (other ? kmBetween(myPosition, settingsOf(world, other).position) : undefined);
    return (
      (!types || types.includes((convo._model_type ?? '').toLowerCase())) &&
      matches(name, convo.name, person?.first_name, person?.last_name, person?.handle) &&
      (!bubble || inBubble()) &&
      (!huddle || (!!other && isIn(world, huddle, other))) &&
      (km === undefined || !other || (kmAway() ?? Infinity) <= km) &&
      (!gender || person?.gender === gender) &&
      (isFriend === undefined || (!!other && areFriends(world, me, other) === isFriend)) &&
      (!query.flag('has_plan_primary') || !!convo.plan_primary) &&
      (!query.flag('exclude_oko_match') || other !== OKO_PK)
    );
  });
}

function readChat(call: Call) {
  const convo = needChat(call);
  if (call.query.flag('mark_seen')) markRead(call.world, convo.pk, call.me);
  return convo;
}

const recentMatches = (call: Call) =>
  chatsOf(call)
    .filter(convo => {
      const other = otherIn(convo, call.me);
      return (
        other &&
        other !== OKO_PK &&
        (!call.query.flag('friends_only') || areFriends(call.world, call.me, other))
      );
    })
    .toSorted(newestBy('created_on'));

/** Everybody's chat with the mascot begins when they first look for it. */
function mascotChat({ world, me }: Call): Row<'convos'> {
  const known = matchOf(world, me, OKO_PK);
  if (known) return known;
  const chat = world.insert('convos', { _model_type: 'Match', match_key: matchKey(me, OKO_PK) });
  for (const peep of [me, OKO_PK]) seat(world, chat.pk, peep);
  say(world, chat.pk, OKO_PK, {
    text: 'Hi, I’m Oko 💛 Tell me anything: what you love, what’s broken, what’s missing.',
  });
  return world.get('convos', chat.pk) ?? chat;
}

/** The communities in which somebody's matches can be found, for the list's filter. */
function bubblesWithMatches({ world, me, query }: Call) {
  const others = world
    .where('peepConvos', { peep: me })
    .flatMap(({ convo }) => otherIn(world.get('convos', convo) ?? ({} as Row<'convos'>), me) ?? []);
  return world
    .where('peepBubbles', { peep: me })
    .flatMap(({ bubble }) => world.get('bubbles', bubble) ?? [])
    .filter(bubble => matches(query.text('query'), bubble.display_name))
    .map(bubble => ({
      bubble,
      match_count: others.filter(peep => world.find('peepBubbles', { bubble: bubble.pk, peep })).length,
    }));
}

export const chatListEndpoints = [
  get('/convos/activity_sync', call => page(call, chatsOf(call), ACTIVITY_COUNT)),
  list('/convos/recent_matches', recentMatches),
  get('/convos/:convo', readChat),
  list('/peeps/:me/convos', filteredChats),
  get('/peeps/:me/matches/completer', call => page(call, bubblesWithMatches(call))),
  get('/peeps/:me/oko_match', mascotChat),
];
