import { HUDDLE_DESCRIPTION_CHAR_LIMIT, HUDDLE_NAME_CHAR_LIMIT } from '../../app/foundation/limits';
import type { Pk } from '../../app/state/records';
import { isIn, needMember, seat } from '../chats/members';
import { get, list, need, page, patch, post, type Call } from '../http/endpoint';
import { found, refuse } from '../http/refusal';
import { newestBy } from '../http/search';
import { md, notify } from '../notices/notify';
import { isNearby } from '../people/heys';
import { nameOf } from '../people/person';
import type { View } from '../show/view';
import type { Row } from '../world/rows';

const INVITES_A_WEEK = 10;
const WEEK_MS = 7 * 24 * 3600_000;
const LAST_STATES = ['ACCEPTED', 'IGNORED'] as const;

export function invitesLeft({ world, me }: View): number {
  const since = new Date(world.now() - WEEK_MS).toISOString();
  const sent = world
    .where('gatheringRequests', { peep_from: me, request_type: 'INVITATION' })
    .filter(({ created_on = '' }) => created_on > since);
  return Math.max(0, INVITES_A_WEEK - sent.length);
}

/** A crew's form has three fields only, so whatever did not come stays as it is. */
function readGathering({ body }: Call) {
  const optional = (name: string, limit = 500) =>
    body.has(name) ? { [name]: body.text(name, limit) ?? '' } : {};
  const [start, end] = [body.time('datetime_start'), body.time('datetime_end')];
  if (start && end && start > end) refuse(400, 'A gathering must end after it starts.');
  const [lat, lng] = [body.number('location_latitude'), body.number('location_longitude')];
  const bubbles = body.pks('bubble_ids');
  return {
    name: body.needText('name', HUDDLE_NAME_CHAR_LIMIT),
    ...optional('description', HUDDLE_DESCRIPTION_CHAR_LIMIT),
    ...optional('additional_info_for_members', HUDDLE_DESCRIPTION_CHAR_LIMIT),
    ...optional('location_name'),
    ...optional('location_address'),
    ...optional('location_google_place_id'),
    ...optional('timezone'),
    ...(lat !== undefined &&
      lng !== undefined && { location_latitude: lat, location_longitude: lng, location_point: { lat, lng } }),
    ...(start && { datetime_start: start }),
    ...(end && { datetime_end: end }),
    ...(body.has('invite_required') && { invite_required: body.flag('invite_required') }),
    ...(bubbles && { bubbles }),
  };
}

function createGathering(call: Call) {
  const fields = readGathering(call);
  if (!('datetime_start' in fields)) refuse(400, 'Please say when it starts.');
  const gathering = call.world.insert('convos', {
    _model_type: 'Gathering',
    owner: call.me,
    invite_required: true,
    join_req_type: 'NONE',
    ...fields,
  });
  seat(call.world, gathering.pk, call.me, 'OWNER');
  return gathering;
}

function needGathering(call: Call): Row<'convos'> {
  const gathering = need(call, 'convos', 'gathering');
  return gathering._model_type === 'Gathering' ? gathering : refuse(404, 'This gathering does not exist.');
}

const needOwner = (call: Call, gathering: Row<'convos'>) =>
  gathering.owner === call.me ? gathering : refuse(403, 'Only its host can do this.');

function openGatherings(call: Call): Row<'convos'>[] {
  const { world, query } = call;
  const bubble = query.pk('bubble_id');
  const isPast = query.flag('past');
  return world
    .where('convos', { _model_type: 'Gathering' })
    .filter(
      gathering =>
        !gathering.is_crew &&
        (bubble ? gathering.bubbles?.includes(bubble) : isNearby(call, gathering.owner ?? 0)) &&
        (gathering.datetime_end ?? '') < world.nowIso() === isPast &&
        (!query.flag('exclude_unverified') || gathering.verified),
    )
    .toSorted((a, b) => -newestBy('datetime_start')(a, b));
}

function apply(call: Call) {
  const { world, me } = call;
  const gathering = needGathering(call);
  if (isIn(world, gathering.pk, me)) refuse(400, 'You are a member already.');
  const known = world.find('gatheringRequests', {
    gathering: gathering.pk,
    peep_from: me,
    request_type: 'APPLICATION',
  });
  if (known) return known;
  notify(world, gathering.owner ?? 0, {
    text: md`**${nameOf(world, me)}** wants to join **${gathering.name}**`,
    from: me,
    url: `zephora://convos/${gathering.pk}/applications`,
  });
  return world.insert('gatheringRequests', {
    gathering: gathering.pk,
    peep_from: me,
    request_type: 'APPLICATION',
    status: 'PENDING',
  });
}

function invite(call: Call) {
  const { world, me } = call;
  const gathering = needMember(call, needGathering(call));
  const peep = found(world.get('peeps', call.body.needPk('peep_to_id')));
  if (invitesLeft(call) === 0) refuse(403, 'You have no invitations left this week.');
  if (!world.find('gatheringRequests', { gathering: gathering.pk, peep_to: peep.pk })) {
    world.insert('gatheringRequests', {
      gathering: gathering.pk,
      peep_from: me,
      peep_to: peep.pk,
      request_type: 'INVITATION',
      status: 'PENDING',
    });
    notify(world, peep.pk, {
      text: md`**${nameOf(world, me)}** invited you to **${gathering.name}**`,
      from: me,
      url: 'zephora://gathering_requests/own',
    });
  }
  return gathering;
}

/** The host answers applications, the invited person answers invitations. */
function answerRequest(call: Call) {
  const { world, me, body } = call;
  const request = need(call, 'gatheringRequests', 'request');
  const gathering = found(world.get('convos', request.gathering));
  const isInvitation = request.request_type === 'INVITATION';
  if (isInvitation ? request.peep_to !== me : gathering.owner !== me)
    refuse(403, 'This is not yours to answer.');
  const status = body.oneOf('status', LAST_STATES) ?? refuse(400, 'Please accept or ignore it.');
  const newcomer = isInvitation ? me : request.peep_from;
  if (status === 'ACCEPTED' && newcomer) {
    seat(world, gathering.pk, newcomer);
    if (!isInvitation)
      notify(world, newcomer, {
        text: md`You’re in! **${gathering.name}** accepted your application`,
        from: me,
        url: `zephora://convos/${gathering.pk}`,
      });
  }
  return world.update('gatheringRequests', request.pk, { status });
}

function requests(call: Call) {
  const { world, query } = call;
  const gathering = found(world.get('convos', query.needPk('gathering_id')));
  needMember(call, gathering);
  const [type, status] = [query.text('request_type')?.toUpperCase(), query.text('status')?.toUpperCase()];
  return world
    .where('gatheringRequests', { gathering: gathering.pk })
    .filter(request => (!type || request.request_type === type) && (!status || request.status === status))
    .toReversed();
}

/** A crew for a festival, or more people for one that is there. */
function createCrew(call: Call) {
  const { world, me, body } = call;
  const peeps = body.pks('peep_ids') ?? [];
  const crewPk = body.pk('crew_id');
  const crew = crewPk
    ? needMember(call, found(world.get('convos', crewPk)))
    : newCrew(call, body.needPk('bubble_id'));
  for (const peep of peeps) {
    found(world.get('peeps', peep));
    if (isIn(world, crew.pk, peep)) continue;
    seat(world, crew.pk, peep);
    notify(world, peep, {
      text: md`**${nameOf(world, me)}** added you to **${crew.name}**`,
      from: me,
      url: `zephora://convos/${crew.pk}`,
    });
  }
  return crew;
}

function newCrew({ world, me }: Call, bubblePk: Pk): Row<'convos'> {
  const bubble = found(world.get('bubbles', bubblePk));
  const crew = world.insert('convos', {
    _model_type: 'Gathering',
    is_crew: true,
    name: `${nameOf(world, me)}’s ${bubble.display_name} Crew`,
    description: '',
    owner: me,
    invite_required: true,
    join_req_type: 'NONE',
    bubbles: [bubble.pk],
  });
  seat(world, crew.pk, me, 'OWNER');
  return crew;
}

const crews = ({ world, query }: Call) =>
  world
    .where('convos', { is_crew: true })
    .filter(crew => !query.pk('bubble_id') || crew.bubbles?.includes(query.pk('bubble_id') ?? 0))
    .toSorted(newestBy('updated_on'));

export const gatheringEndpoints = [
  list('/gatherings', openGatherings),
  list('/gatherings/crews', crews),
  post('/gatherings', createGathering),
  post('/gatherings/create_crew', createCrew),
  patch('/gatherings/:gathering', call =>
    call.world.update('convos', needOwner(call, needGathering(call)).pk, readGathering(call)),
  ),
  post('/gatherings/:gathering/apply', apply),
  post('/gatherings/:gathering/invite', invite),
  list('/gatherings/:gathering/gathering_requests', call =>
    call.world
      .where('gatheringRequests', { gathering: needMember(call, needGathering(call)).pk })
      .toReversed(),
  ),
  list('/gathering_requests', requests),
  list('/gathering_requests/own', ({ world, me }) =>
    world.where('gatheringRequests', { peep_to: me, request_type: 'INVITATION' }).toReversed(),
  ),
  post('/gathering_requests/:request/respond', answerRequest),
  get('/peeps/:peep/invitable_gatherings', call => {
    const peep = need(call, 'peeps', 'peep').pk;
    const own = call.world.where('convos', { _model_type: 'Gathering', owner: call.me });
    return page(
      call,
      own.filter(gathering => !gathering.is_crew && !isIn(call.world, gathering.pk, peep)),
    );
  }),
];
