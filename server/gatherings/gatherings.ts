/*
 * Creates, changes and lists the `convos` rows whose `_model_type` is 'Gathering', and ties these
 * actions to their routes. Creating and changing share one reader of the body, which returns just
 * the fields to store, and the order of the times is checked before the row is written. Telling
 * others comes after the write, since it works from the stored row. needGathering is the common
 * way from an id in the path to a row, also for the requests to join.
 */
import { HUDDLE_DESCRIPTION_CHAR_LIMIT, HUDDLE_NAME_CHAR_LIMIT } from '../../app/foundation/limits';
import type { Pk } from '../../app/state/records';
import { bubblesFor, openHuddles, tellMoved } from '../chats/huddles';
import { hasMembers, isIn, seat } from '../chats/members';
import { tellChange } from '../chats/messages';
import { list, need, patch, post, type Call } from '../http/endpoint';
import { refuse } from '../http/refusal';
import { newestBy } from '../http/search';
import { isNearby } from '../people/heys';
import type { Deed } from '../rights';
import type { Row } from '../world/rows';
import { knownZone } from '../world/zones';
import { acceptApplication } from './applications';

/** Of one that exists already, what does not come stays as it is. */
function readGathering(call: Call, known?: Row<'convos'>) {
  const { body } = call;
  // A field sent as null or blank becomes '', which clears the stored text; an absent one adds no
  // property at all.
  const optional = (name: string, limit = 500) =>
    body.has(name) ? { [name]: body.text(name, limit) ?? '' } : {};
  // An empty time reads as null and an absent one as undefined. Both are falsy below, so a time
  // can be replaced here but not cleared.
  const [start, end] = [body.time('datetime_start'), body.time('datetime_end')];
  // 0 is a real coordinate, hence the tests against undefined below. One coordinate without the
  // other is dropped, so `location_point` stays in step with the two numbers.
  const [lat, lng] = [body.number('location_latitude'), body.number('location_longitude')];
  const bubbles = bubblesFor(call, known);
  return {
    name: (!body.has('name') && known?.name) || body.needLine('name', HUDDLE_NAME_CHAR_LIMIT),
    ...optional('description', HUDDLE_DESCRIPTION_CHAR_LIMIT),
    ...optional('additional_info_for_members', HUDDLE_DESCRIPTION_CHAR_LIMIT),
    ...optional('location_name'),
    ...optional('location_address'),
    ...optional('location_google_place_id'),
    ...(body.has('timezone') && { timezone: knownZone(body.text('timezone')) }),
    ...(lat !== undefined &&
      lng !== undefined && { location_latitude: lat, location_longitude: lng, location_point: { lat, lng } }),
    ...(start && { datetime_start: start }),
    ...(end && { datetime_end: end }),
    ...(body.has('invite_required') && { invite_required: body.flag('invite_required') }),
    ...(bubbles && { bubbles }),
  };
}

/**
 * Input.time writes times as UTC text of one shape, so comparing the text compares the times: a
 * start at 18:00 with an end at 17:30 that day is refused. Equal times pass, and so does a start
 * without an end.
 */
const needOrder = ({ datetime_start, datetime_end }: Partial<Row<'convos'>>) =>
  datetime_start && datetime_end && datetime_start > datetime_end
    ? refuse(400, 'A gathering must end after it starts.')
    : undefined;

function createGathering(call: Call) {
  const { world, me } = call;
  const fields = readGathering(call);
  if (!fields.datetime_start) refuse(400, 'Please say when it starts.');
  needOrder(fields);
  // `fields` comes last, so an `invite_required` that was sent replaces the default. It can't
  // replace the owner or the type, which readGathering does not return.
  const gathering = world.insert('convos', {
    _model_type: 'Gathering',
    owner: me,
    invite_required: true,
    join_req_type: 'NONE',
    ...fields,
  });
  seat(world, gathering.pk, me, 'OWNER');
  tellChange(call, gathering.pk);
  return gathering;
}

/**
 * The id may name another kind of chat, as `convos` holds these too; that gives a 404 even to a
 * caller who has the right to the deed.
 */
export function needGathering(call: Call, deed?: Deed<'convos'>): Row<'convos'> {
  const gathering = need(call, 'convos', 'gathering', deed);
  return gathering._model_type === 'Gathering' ? gathering : refuse(404, 'This gathering does not exist.');
}

function changeGathering(call: Call) {
  const gathering = needGathering(call, 'host');
  const changes = readGathering(call, gathering);
  // A change may bring one time alone, so the check needs the stored one beside it: with 18:00 to
  // 20:00 stored, a new start at 21:00 is refused.
  needOrder({ ...gathering, ...changes });
  const changed = call.world.update('convos', gathering.pk, changes);
  tellChange(call, gathering.pk);
  tellMoved(call, changed, {
    time: changed.datetime_start !== gathering.datetime_start,
    place:
      changed.location_name !== gathering.location_name ||
      changed.location_address !== gathering.location_address,
  });
  // apply hands back an earlier application unchanged, so one still PENDING would go on waiting
  // after the gathering has opened to everybody.
  if (!changed.invite_required)
    for (const request of call.world.where('gatheringRequests', {
      gathering: gathering.pk,
      request_type: 'APPLICATION',
      status: 'PENDING',
    }))
      acceptApplication(call, changed, request);
  return changed;
}

/** Those of a community, or those of people nearby; the next one first. */
export function openGatherings(call: Call, bubble: Pk | undefined): Row<'convos'>[] {
  const { world, query } = call;
  // Without `past` this is false, and the comparison below keeps what is still to come or running;
  // with it, the other half. A gathering without an end is past once it has started, and one
  // without times counts as past.
  const isPast = query.flag('past');
  return world
    .where('convos', { _model_type: 'Gathering' })
    .filter(
      gathering =>
        !gathering.is_crew &&
        hasMembers(world, gathering) &&
        (bubble ? gathering.bubbles?.includes(bubble) : isNearby(call, gathering.owner ?? 0)) &&
        (gathering.datetime_end ?? gathering.datetime_start ?? '') < world.nowIso() === isPast &&
        (!query.flag('exclude_unverified') || gathering.verified),
    )
    .toSorted((a, b) => -newestBy('datetime_start')(a, b));
}

export const gatheringEndpoints = [
  list('/gatherings', call => openGatherings(call, call.query.pk('bubble_id')?.toCompare)),
  /** What brings the people of a community together: its gatherings, then its group chats. */
  list('/bubbles/:bubble/groupvents', call => {
    const bubble = need(call, 'bubbles', 'bubble').pk;
    // Paging runs over the joined list: with 12 gatherings and 10 chats, all visible, the first
    // page of 15 holds the 12 gatherings and 3 chats.
    return [...openGatherings(call, bubble), ...openHuddles(call, bubble)];
  }),
  post('/gatherings', createGathering),
  patch('/gatherings/:gathering', changeGathering),
  list('/peeps/:peep/invitable_gatherings', call => {
    const peep = need(call, 'peeps', 'peep').pk;
    // Earlier invitations are not looked at here; invite answers a repeated one without a new
    // request.
    const own = call.world.where('convos', { _model_type: 'Gathering', owner: call.me });
    return own.filter(gathering => !gathering.is_crew && !isIn(call.world, gathering.pk, peep));
  }),
];
