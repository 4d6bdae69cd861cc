/*
 * Answers the explore page, the search for people and the completion of handles. All three rest on
 * people, which finds the visible people who fit the query: the explore page adds them at the end
 * of its search results, and handles sorts them once more with the chat in mind.
 */
import { communities, festivals } from '../bubbles/bubbles';
import { openHuddles } from '../chats/huddles';
import { isIn } from '../chats/members';
import { get, list, page, type Call } from '../http/endpoint';
import { isCalled } from '../people/person';
import { areFriends } from '../people/relations';
import { events } from '../plans/calendar';
import { maySee } from '../rights';
import type { Row } from '../world/rows';
import { section } from './section';

const IN_SECTION = 8;

/** People by name or handle; friends come first. */
export function people(call: Call): Row<'peeps'>[] {
  // The sort puts friends first and is stable, so within friends and within the others the world's
  // own order remains.
  const { world, me, query } = call;
  return world
    .where('peeps')
    .filter(peep => peep.pk !== me && isCalled(peep, query.text('q')) && maySee(call, peep))
    .toSorted((a, b) => Number(areFriends(world, me, b.pk)) - Number(areFriends(world, me, a.pk)));
}

/** A taste of each kind while nothing is searched for; afterwards all that fits, in one list. */
function everything(call: Call) {
  const kinds: { key: string; title: string; more_url: string; rows: readonly Row[] }[] = [
    {
      key: 'exploreFestivals',
      title: 'Festivals',
      more_url: 'zephora://explore/festivals',
      rows: festivals(call, 'future'),
    },
    { key: 'exploreEvents', title: 'Local Events', more_url: 'zephora://explore/events', rows: events(call) },
    {
      key: 'exploreGroups',
      title: 'Group Chats',
      more_url: 'zephora://explore/groups',
      rows: openHuddles(call),
    },
  ];
  // Communities with a start date are left out here, as festivals already have a kind of their own
  // above.
  const others = communities(call).filter(({ date_start }) => !date_start);
  // With a search text the sections and their limit of eight fall away, and people join the list;
  // without one they do not appear at all.
  if (call.query.text('q'))
    return page(call, [...kinds.flatMap(({ rows }) => rows), ...others, ...people(call)]);
  // Kinds without rows get no section. rows is split off from the titles so that it does not end
  // up among the fields of the section.
  return page(call, [
    ...kinds
      .filter(({ rows }) => rows.length > 0)
      .map(({ rows, ...titles }) =>
        section(call, rows.slice(0, IN_SECTION), {
          ...titles,
          more_text: 'More',
          widget: { type: 'STANDARD' },
        }),
      ),
    ...others,
  ]);
}

/** Completes an "@": friends first, as everywhere, then the people of the chat. */
function handles(call: Call): Row<'peeps'>[] {
  const convo = call.query.pk('convo_id')?.toCompare;
  // Friendship weighs more than being in the chat: a friend in the chat ranks 3, a friend
  // elsewhere 2, a stranger in the chat 1, anybody else 0. Without a convo_id only friendship
  // counts.
  const rank = ({ pk }: Row<'peeps'>) =>
    2 * Number(areFriends(call.world, call.me, pk)) + Number(!!convo && isIn(call.world, convo, pk));
  return people(call).toSorted((a, b) => rank(b) - rank(a));
}

export const exploreEndpoints = [
  get('/explore', everything),
  list('/search', people),
  list('/search/peep_autocomplete', handles),
];
