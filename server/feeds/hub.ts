/*
 * Answers the map's sheet with two sections of people, friends and others, followed by plans. The
 * city from the path decides who counts: with one, people must belong to it; without one, they
 * must be near the viewer. The same choice runs on through the keys, titles, links and plans.
 */
import { get, page, type Call } from '../http/endpoint';
import { isNearby, isOf } from '../people/heys';
import { areFriends } from '../people/relations';
import { plans } from '../plans/calendar';
import { maySee, seen } from '../rights';
import { section } from './section';

const IN_ROW = 10;
/** Full lines of three. */
const IN_GRID = 21;

/** The people of a city, for the map's sheet. Without a city it is about the people around. */
function hub(call: Call) {
  const { world, me } = call;
  // A word that is no number would give NaN, so it becomes 0. If no city is found, all that
  // follows takes the nearby branch.
  const city = seen(call, 'bubbles', Number(call.word('bubble')) || 0);
  const people = world
    .where('peeps')
    .filter(
      peep =>
        peep.pk !== me &&
        peep.photos.length > 0 &&
        maySee(call, peep) &&
        (city ? isOf(call, city, peep.pk) : isNearby(call, peep.pk)),
    );
  // Splits the same people in two, so nobody stands in both sections.
  const isFriend = ({ pk }: { pk: number }) => areFriends(world, me, pk);
  const place = city?.display_name ?? 'you';
  const sections = [
    section(call, people.filter(isFriend).slice(0, IN_ROW), {
      key: `hubFriends${city?.pk ?? ''}`,
      title: `Friends around ${place}`,
      widget: { type: 'STANDARD' },
    }),
    section(call, people.filter(peep => !isFriend(peep)).slice(0, IN_GRID), {
      key: `hubPeople${city?.pk ?? ''}`,
      title: `People around ${place}`,
      more_text: 'More',
      more_url: city ? `zephora://bubbles/${city.pk}/potentials` : 'zephora://potentials',
      widget: { type: 'VERTICAL' },
    }),
  ];
  // Tested on the finished sections, because section itself may still drop rows. Unlike the home
  // feed, the hub leaves empty sections out.
  const isFilled = ({ items }: { items: readonly unknown[] }) => items.length > 0;
  return page(call, [...sections.filter(isFilled), ...plans(call, true, city?.pk)]);
}

export const hubEndpoints = [get('/bubbles/:bubble/hub', hub)];
