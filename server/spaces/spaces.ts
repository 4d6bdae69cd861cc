import type { Pk, Times } from '../../app/state/records';
import { people } from '../feeds/explore';
import { get, list, need, post, type Call } from '../http/endpoint';
import { matches } from '../http/search';
import { isStaff, ownRoomOf } from '../people/person';
import { show } from '../show/show';
import type { View } from '../show/view';
import type { Row } from '../world/rows';

const isOpen = ({ world }: View, times: Times | undefined) =>
  !times || (times.lower <= world.nowIso() && world.nowIso() <= times.upper);

/** Why somebody may not enter a room, if so. */
export function closedReason(view: View, space: Row<'spaces'>): string | undefined {
  const isHost = space.peep === view.me || isStaff(view);
  if (space.closed_reason) return space.closed_reason;
  return isHost || isOpen(view, space.open_period) ? undefined : `${space.name} isn’t open right now.`;
}

function joinInfo(call: Call) {
  const space = need(call, 'spaces', 'space');
  const isOver = !!space.open_period && space.open_period.upper < call.world.nowIso();
  // Before it opens, people may look at the entrance and say that they will come.
  const reason = isOver || space.closed_reason ? closedReason(call, space) : undefined;
  return { ...show(call, space), can_join: !reason, reason };
}

const rooms = ({ world, query }: Call) =>
  world.where('spaces').filter(({ name }) => matches(query.text('q'), name));

/** Rooms with a poster are for everybody; those that are open come first, those that are over last. */
export function publicRooms(view: View) {
  const now = view.world.nowIso();
  const rank = ({ open_period: period }: Row<'spaces'>) =>
    isOpen(view, period) ? 0 : (period?.upper ?? '') > now ? 1 : 2;
  return view.world
    .where('spaces')
    .filter(({ promo_image_url }) => promo_image_url)
    .toSorted((a, b) => rank(a) - rank(b));
}

const nameFor = (owner: string | undefined) => (owner ? `${owner}’s Space` : 'My Space');

/** Everybody who uses the rooms has one of their own. */
export function ownSpace(view: View): Pk {
  const { world, me } = view;
  const known = ownRoomOf(view);
  if (known) return known.pk;
  const name = nameFor(world.get('peeps', me)?.first_name);
  return world.insert('spaces', { name, peep: me, width: 1200, height: 1600, theme_color: '#17BEBB' }).pk;
}

/** A room that is called after its owner follows their name. Whoever is new has theirs before they tell one. */
export function renameOwnSpace(view: View, before: string | undefined, after: string | undefined) {
  const space = ownRoomOf(view);
  if (space?.name === nameFor(before)) view.world.update('spaces', space.pk, { name: nameFor(after) });
}

export const spaceEndpoints = [
  list('/spaces/feed', rooms),
  list('/spaces/search', call => [...rooms(call), ...people(call)]),
  list('/spaces/featured', rooms),
  get('/spaces/:space/join_info', joinInfo),
  list('/spaces/:space/allowed_dest_spaces', call => {
    const here = need(call, 'spaces', 'space').pk;
    return rooms(call).filter(({ pk }) => pk !== here);
  }),
  post('/spaces/:space/rsvp', call => {
    const { pk, rsvps = [] } = need(call, 'spaces', 'space');
    return call.world.update('spaces', pk, { rsvps: [...new Set([...rsvps, call.me])] });
  }),
  list('/rassets', ({ world, query }) =>
    world.where('rassets').filter(({ name }) => matches(query.text('q'), name)),
  ),
];
