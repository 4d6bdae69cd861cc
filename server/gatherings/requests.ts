/*
 * Keeps the `gatheringRequests` rows, where one table holds both applications and invitations,
 * told apart by `request_type`. A request starts as PENDING, or as ACCEPTED if nobody has to be
 * asked, and the host or the invited person settles it later through answerRequest. An accepted
 * invitation seats the person at once, while an accepted application goes through
 * acceptApplication, which a change to the gathering can call too. How many invitations are left
 * is counted from the rows, so there is no separate counter to keep in step.
 */
import { DAY_MS } from '../../app/foundation/timing';
import type { Pk } from '../../app/state/records';
import { guestOf, isIn, mayEnter, seat, wasRemoved } from '../chats/members';
import { tellAll, tellChange } from '../chats/messages';
import { list, need, needNamed, post, type Call } from '../http/endpoint';
import { found, refuse } from '../http/refusal';
import { md, notify } from '../notices/notify';
import { nameOf } from '../people/person';
import { reach } from '../rights';
import type { View } from '../show/view';
import type { Row } from '../world/rows';
import type { World } from '../world/world';
import { acceptApplication } from './applications';
import { needGathering } from './gatherings';

const INVITES_A_WEEK = 10;
const WEEK_MS = 7 * DAY_MS;
/**
 * PENDING is missing here, so an answer can't put a request back to waiting.
 */
const LAST_STATES = ['ACCEPTED', 'IGNORED'] as const;

export function invitesLeft({ world, me }: View): number {
  const since = new Date(world.now() - WEEK_MS).toISOString();
  // The week slides with the clock, and what happened to an invitation makes no difference:
  // ignored ones count as well. Invitations to other kinds of chat are free, and a row without
  // `created_on` falls out, as '' sorts before every time.
  const sent = world
    .where('gatheringRequests', { peep_from: me, request_type: 'INVITATION' })
    .filter(
      ({ created_on = '', gathering }) =>
        created_on > since && world.get('convos', gathering)?._model_type === 'Gathering',
    );
  // 7 invitations in the last seven days leave 3. inviteTo does not check the allowance itself, so
  // more than 10 are possible, and the floor keeps the result from going below 0.
  return Math.max(0, INVITES_A_WEEK - sent.length);
}

function apply(call: Call) {
  const { world, me } = call;
  const gathering = needGathering(call);
  if (isIn(world, gathering.pk, me)) refuse(400, 'You are a member already.');
  if (wasRemoved(call, gathering.pk)) refuse(403, 'You were removed from this gathering.');
  const application = { gathering: gathering.pk, peep_from: me, request_type: 'APPLICATION' } as const;
  const known = world.find('gatheringRequests', application);
  // The earlier application comes back whatever its status, so applying again neither adds a row
  // nor notifies the host a second time, even after it was ignored.
  if (known) return known;
  // The host has let in everybody since the applicant looked, or once invited them: whoever left may come back.
  if (!gathering.invite_required || mayEnter(call, gathering.pk))
    return world.insert('gatheringRequests', { ...application, status: 'ACCEPTED' });
  notify(world, gathering.owner ?? 0, {
    text: md`**${nameOf(world, me)}** wants to join **${gathering.name}**`,
    from: me,
    url: `zephora://convos/${gathering.pk}/applications`,
  });
  const request = world.insert('gatheringRequests', { ...application, status: 'PENDING' });
  if (gathering.owner) tellChange(call, gathering.pk, [{ peep: gathering.owner }]);
  return request;
}

/**
 * Does nothing for somebody who is in already. The allowance and earlier invitations are for the
 * caller to check, as invite does.
 */
export function inviteTo({ world, me }: View, gathering: Row<'convos'>, peep_to: Pk) {
  if (isIn(world, gathering.pk, peep_to)) return;
  world.insert('gatheringRequests', {
    gathering: gathering.pk,
    peep_from: me,
    peep_to,
    request_type: 'INVITATION',
    status: 'PENDING',
  });
  notify(world, peep_to, {
    text: md`**${nameOf(world, me)}** invited you to **${gathering.name}**`,
    from: me,
    url: `zephora://convos/${gathering.pk}`,
  });
}

function invite(call: Call) {
  const { world } = call;
  const gathering = needGathering(call, 'host');
  const peep = needNamed(call, 'peeps', 'peep_to_id');
  // An invitation from anyone and in whatever state matches, so nobody is asked twice. This stands
  // before the allowance: with none left, repeating an old invitation still succeeds.
  if (world.find('gatheringRequests', { gathering: gathering.pk, peep_to: peep.pk })) return gathering;
  if (invitesLeft(call) === 0) refuse(403, 'You have no invitations left this week.');
  inviteTo(call, gathering, peep.pk);
  return gathering;
}

/**
 * The host answers applications, the invited person answers invitations. Who accepts an invitation is in;
 * accepted applicants are told, and join when they like.
 */
function answerRequest(call: Call) {
  const { world, me, body } = call;
  const request = need(call, 'gatheringRequests', 'request', 'answer');
  const gathering = found(world.get('convos', request.gathering));
  const isInvitation = request.request_type === 'INVITATION';
  const status = body.oneOf('status', LAST_STATES) ?? refuse(400, 'Please accept or ignore it.');
  // The seat comes before the status is written, so a refusal leaves the invitation unanswered.
  // Somebody who got in another way meanwhile is not seated twice, but the invitation is still
  // marked.
  if (status === 'ACCEPTED' && isInvitation && !isIn(world, gathering.pk, me)) {
    if (!mayEnter(call, gathering.pk)) refuse(403, `You were removed from ${gathering.name}.`);
    seat(world, gathering.pk, me);
    tellChange(call, gathering.pk);
  }
  // Only an accepted application takes the first branch; an ignored one and both answers to an
  // invitation just store the status.
  const answered =
    status === 'ACCEPTED' && !isInvitation
      ? acceptApplication(call, gathering, request)
      : world.update('gatheringRequests', request.pk, { status });
  // Whoever has answered is asked no more on their other devices.
  tellAll(world, gathering.pk, [{ peep: me }]);
  return answered;
}

/** Whoever hosts it now may have been invited themselves, or have applied. */
function requestsFor(call: Call, gathering: Row<'convos'>): Row<'gatheringRequests'>[] {
  const { world, me, query } = call;
  // Upper case lets `pending` match PENDING; a filter that is missing or blank lets everything
  // through.
  const [type, status] = [query.text('request_type')?.toUpperCase(), query.text('status')?.toUpperCase()];
  return world
    .where('gatheringRequests', { gathering: gathering.pk })
    .filter(
      request =>
        guestOf(request) !== me &&
        (!type || request.request_type === type) &&
        (!status || request.status === status),
    )
    .toReversed();
}

/**
 * Without an end the start decides, and without both the upper bound of the plan. If none of them
 * is known, it is never over.
 */
function isOver(world: World, { datetime_end, datetime_start, plan_primary }: Row<'convos'>): boolean {
  const end = datetime_end ?? datetime_start ?? world.get('plans', plan_primary)?.times?.upper;
  return !!end && end < world.nowIso();
}

/**
 * Invitations to gatherings and to the chats of events; `status` narrows them, so that a badge can count. What is over
 * waits for no answer any more.
 */
function ownInvitations({ world, me, query }: Call) {
  const wanted = query.text('status')?.toUpperCase();
  return world
    .where('gatheringRequests', { peep_to: me, request_type: 'INVITATION' })
    .filter(({ gathering, status }) => {
      const chat = world.get('convos', gathering);
      // A chat that is gone or inactive hides its invitations in every state, but being over hides
      // just the pending ones: an accepted invitation to a past gathering stays in the list.
      if (!chat?.active || (status === 'PENDING' && isOver(world, chat))) return false;
      return !wanted || status === wanted;
    })
    .toReversed();
}

export const gatheringRequestEndpoints = [
  post('/gatherings/:gathering/apply', apply),
  post('/gatherings/:gathering/invite', invite),
  list('/gatherings/:gathering/gathering_requests', call => requestsFor(call, needGathering(call, 'host'))),
  list('/gathering_requests', call =>
    requestsFor(call, reach(call, 'convos', call.query.needPk('gathering_id'), 'host')),
  ),
  list('/gathering_requests/own', ownInvitations),
  post('/gathering_requests/:request/respond', answerRequest),
];
