/*
 * Decides who turns up in the card stack, records Heys, Super Heys and passes, and opens or ends
 * the chat between two people. The endpoints at the bottom hand each request to a function here.
 * Answers are kept as rows of decisions and crushes, and whether two people match is read back
 * from those rows through the helpers of heys.ts. A Hey from decide or sayHey that meets a waiting
 * one goes on to openMatch, which fills the new chat before it marks it read and tells the others.
 * What unmatch writes also sets the limit for what a next chat may repeat.
 */
import { SUPERCRUSH_TEXT_LIMIT } from '../../app/foundation/limits';
import {
  ANNO_TYPE_PULSE,
  ANNO_TYPE_PULSE_RESPONSE,
  ANNO_TYPE_SUPERCRUSH,
} from '../../app/foundation/messages';
import { OKO_PK } from '../../app/foundation/people';
import { DAY_MS } from '../../app/foundation/timing';
import type { Pk } from '../../app/state/records';
import { crewMembers, membershipIn } from '../bubbles/members';
import { markRead, matchBetween, meetsIn, membersOf, placeIn } from '../chats/members';
import { tellAll, write } from '../chats/messages';
import { get, list, need, needNamed, page, post, type Call } from '../http/endpoint';
import { found, refuse } from '../http/refusal';
import { newestBy } from '../http/search';
import { md, notify } from '../notices/notify';
import { push } from '../notices/push';
import { allow, maySee } from '../rights';
import { show } from '../show/show';
import type { View } from '../show/view';
import type { Row } from '../world/rows';
import { canSuperHey, decisionOn, hasHeyed, heyers, isNearby, isOf, kmAway, superHeysLeft } from './heys';
import { isCalled, isStaff, nameOf, settingsOf } from './person';
import { matchKey, matchOf } from './relations';

/**
 * Limits the cards sent at once, while count still tells how many people fit.
 */
const BATCH = 15;

/**
 * Gives a fraction of years, or undefined without a date, so that the caller chooses what an
 * unknown age means.
 */
const yearsSince = (time: string | null | undefined, nowMs: number) =>
  time ? (nowMs - Date.parse(time)) / (365.25 * DAY_MS) : undefined;

/** What the card stack and the list of received Heys can be narrowed by. */
function passes(call: Call, peep: Row<'peeps'>): boolean {
  const { world, query } = call;
  const bubble = world.get('bubbles', query.pk('bubble_id')?.toCompare);
  const huddle = query.pk('huddle_id')?.toCompare;
  const gender = query.text('gender');
  // When both are sent, km_away wins over radius_km.
  const km = query.number('km_away') ?? query.number('radius_km');
  const [youngest, oldest] = [query.number('age_min'), query.number('age_max')];
  // Ages are fractions, so age_max=32 lets 32.9 pass, being below 33, and stops 33.0. Without a
  // birthday somebody counts as 0 against age_min and as Infinity against age_max, and so drops
  // out of an age range.
  const age = yearsSince(settingsOf(world, peep.pk).own.birthday, world.now());
  return (
    (!bubble || isOf(call, bubble, peep.pk)) &&
    (!huddle || meetsIn(call, huddle, peep.pk)) &&
    (!gender || peep.gender === gender) &&
    (km === undefined || (kmAway(call, peep.pk) ?? Infinity) <= km) &&
    (youngest === undefined || (age ?? 0) >= youngest) &&
    (oldest === undefined || (age ?? Infinity) < oldest + 1) &&
    isCalled(peep, query.text('q'))
  );
}

/**
 * Without a community in the query, or without a membership there, the card gets no crew fields at
 * all. The number counts the whole crew, but the photos skip members who have none and stop at
 * five: a crew of 7 with 3 photos gives 7 and three addresses.
 */
function crewIn({ world }: View, bubble: Pk | undefined, peep: Pk) {
  const membership = bubble && membershipIn(world, bubble, peep);
  if (!membership) return {};
  const crew = crewMembers(world, bubble, peep);
  return {
    num_crew_members: crew.length,
    crew_photo_urls: crew
      .flatMap(member => world.get('peeps', member)?.photos[0]?.image_thumb_url ?? [])
      .slice(0, 5),
  };
}

function potentials(call: Call) {
  const { world, me, query } = call;
  const onlyNearby = query.flag('local');
  if (onlyNearby && !settingsOf(world, me).position)
    refuse(403, 'Please allow Zephora to use your location to see people near you.');
  // A decision of either kind takes somebody out of the stack, a pass as much as a Hey.
  const people = world
    .where('peeps')
    .filter(
      peep =>
        peep.pk !== me &&
        peep.pk !== OKO_PK &&
        peep.photos.length > 0 &&
        !decisionOn(call, me, peep.pk) &&
        !matchOf(world, me, peep.pk) &&
        maySee(call, peep) &&
        (!onlyNearby || isNearby(call, peep.pk)) &&
        passes(call, peep),
    );
  // Super Heys come first, then whoever has said Hey: a chat is one tap away. The others come by distance.
  const eagerness = (peep: Pk) =>
    Number(!!world.find('crushes', { peep_from: peep, peep_to: me })) * 2 + Number(hasHeyed(call, peep));
  // The largest number instead of Infinity keeps the subtraction in the sort sound: two people
  // without a position differ by 0, where Infinity - Infinity would be NaN.
  const distance = (peep: Pk) => kmAway(call, peep) ?? Number.MAX_VALUE;
  // A Super Hey is worth 2 and a Hey 1. As saySuperHey stores both, its unanswered sender scores 3
  // and at 40 km still comes before a 1 at 2 km, who comes before a 0 next door.
  const batch = people
    .map(peep => ({ peep, eager: eagerness(peep.pk), km: distance(peep.pk) }))
    .toSorted((a, b) => b.eager - a.eager || a.km - b.km)
    .slice(0, BATCH)
    .map(({ peep }) => peep);
  // There is no next page: whoever gets decided on falls out of the filter above, so the same
  // request brings the following cards.
  return {
    count: people.length,
    next: null,
    results: batch.map(peep => ({
      ...show(call, peep),
      ...crewIn(call, query.pk('bubble_id')?.toCompare, peep.pk),
    })),
  };
}

/**
 * A new chat begins with whatever brought the two together, since their last one when they had unmatched. They know it
 * already, and hear of the match itself.
 */
function repeatWhatLedHere({ world, me }: View, chat: Pk, peep: Pk) {
  // The end of the pair's last closed chat is the limit, as unmatch wrote it to updated_on. The
  // times are ISO strings, which sort as text in order of time. Without such a chat, whatever has
  // a created_on is new.
  const last = world.everyOf('convos', { match_key: matchKey(me, peep) }).findLast(({ active }) => !active);
  const isNew = ({ created_on = '' }) => created_on > (last?.updated_on ?? '');
  for (const [from, to] of [
    [peep, me],
    [me, peep],
  ]) {
    // Of several Super Heys since then just the latest is repeated, and one without words leaves
    // no message.
    const superHey = world.where('crushes', { peep_from: from, peep_to: to }).findLast(isNew);
    if (superHey?.super_text)
      write(world, chat, from, { text: superHey.super_text }, { anno_type: ANNO_TYPE_SUPERCRUSH });
    const answered = world
      .where('pulseResponses', { peep: from })
      .findLast(answer => isNew(answer) && world.get('pulses', answer.pulse)?.peep === to);
    // The question goes in first and under its owner's name, so that the answer below it makes
    // sense.
    const pulse = world.get('pulses', answered?.pulse);
    if (answered && pulse) {
      write(world, chat, to, { text: pulse.text ?? '' }, { anno_type: ANNO_TYPE_PULSE });
      write(world, chat, from, { text: answered.text ?? '' }, { anno_type: ANNO_TYPE_PULSE_RESPONSE });
    }
    const response = world
      .where('planResponses', { peep: from })
      .findLast(answer => isNew(answer) && world.get('plans', answer.plan)?.creator === to);
    if (response) write(world, chat, from, { text: response.text ?? '' }, { anno_plan: response.plan });
  }
}

/**
 * The repeated messages must be written before markRead, or the viewer would find a new chat with
 * unread messages in it, their own included. The other one's side stays unread.
 */
export function openMatch(view: View, peep: Pk): Row<'convos'> | undefined {
  const { world, me } = view;
  const chat = matchBetween(world, me, peep);
  repeatWhatLedHere(view, chat.pk, peep);
  markRead(world, chat, me);
  // The cards on one's other devices still propose whom one has just answered.
  tellAll(world, chat.pk, [{ peep: me }]);
  push(world, {
    to: peep,
    from: me,
    text: `You matched with ${nameOf(world, me)}!`,
    custom: { notification_type: 'match', match_id: chat.pk, convo_id: chat.pk },
  });
  return world.get('convos', chat.pk);
}

/**
 * Answering somebody's plans or pulse is a Hey as well, unless one has said it already. It opens the chat for which
 * the other one's Hey has waited.
 */
export function sayHey(view: View, peep: Pk) {
  const { world, me } = view;
  // A former pass does not count as said: the new row comes after it, and decisionOn reads the
  // last one.
  if (!decisionOn(view, me, peep)?.is_positive)
    world.insert('decisions', { peep_from: me, peep_to: peep, is_positive: true, is_super: false });
  if (decisionOn(view, peep, me)?.is_positive && !matchOf(world, me, peep)) openMatch(view, peep);
}

/**
 * Needs both rows: the crush holds the words and counts towards the week, the decision makes it a
 * Hey for decisionOn. It checks no limits itself, so the caller has to do that first, as decide
 * does.
 */
export function saySuperHey({ world, me }: View, peep: Pk, super_text: string) {
  world.insert('crushes', { peep_from: me, peep_to: peep, super_text });
  world.insert('decisions', { peep_from: me, peep_to: peep, is_positive: true, is_super: true });
  notify(world, peep, {
    text: md`**${nameOf(world, me)}** sent you a Super Hey`,
    from: me,
    url: `zephora://peeps/${me}`,
    unless: 'notifications_for_crushes',
  });
}

/**
 * A Hey or a pass. When both said Hey, a chat opens. The app sends a decision again when its answer got lost:
 * that is the same decision, and gets the same answer.
 */
function decide(call: Call) {
  const { world, me, body } = call;
  const peep = needNamed(call, 'peeps', 'peep_to_id');
  if (peep.pk === me) refuse(403, 'You can’t say Hey to yourself.');
  const is_super = body.flag('is_super');
  // A Super Hey is a Hey even when the body leaves out is_positive.
  const is_positive = is_super || body.flag('is_positive');
  const super_text = body.text('super_text', SUPERCRUSH_TEXT_LIMIT) ?? '';

  const last = decisionOn(call, me, peep.pk);
  const lastSuperHey = world.where('crushes', { peep_from: me, peep_to: peep.pk }).at(-1);
  // A Super Hey is the same one if its words are the same and the last was sent this week. “Soup?”
  // twice is a repetition, “Stew?” after it is a new attempt and gets refused below, and “Soup?”
  // in a later week counts anew.
  const isAgain =
    last?.is_positive === is_positive &&
    last.is_super === is_super &&
    (!is_super || (!canSuperHey(call, peep.pk) && lastSuperHey?.super_text === super_text));
  if (!isAgain) {
    // Both refusals come before the first write, so a refused Super Hey leaves the former decision
    // in force.
    if (is_super && superHeysLeft(call) === 0) refuse(403, 'You have no Super Heys left this week.');
    if (is_super && !canSuperHey(call, peep.pk))
      refuse(403, `You already sent a Super Hey to ${peep.first_name}.`);
    if (last) world.update('decisions', last.pk, { active: false });
    if (is_super) saySuperHey(call, peep.pk, super_text);
    else world.insert('decisions', { peep_from: me, peep_to: peep.pk, is_positive, is_super });
  }

  const isMutual = is_positive && !!decisionOn(call, peep.pk, me)?.is_positive;
  const chat = matchOf(world, me, peep.pk);
  // A repeated Hey gets the open chat once more, but a new decision between two who already chat
  // gets an empty answer, for example a Super Hey after a plain one.
  return isMutual && (isAgain || !chat) ? page(call, [chat ?? openMatch(call, peep.pk)]) : {};
}

/** Ends the chat and the mutual Hey, so that the two don't meet in the card stack again. */
function unmatch(call: Call) {
  const { world, me, body } = call;
  const chat = found(world.get('convos', body.needPk('match_id').toCompare));
  if (chat._model_type !== 'Match') refuse(400, 'This chat is no match.');
  // The other one was faster.
  if (!chat.active && placeIn(world, chat.pk, me)) return chat;
  allow(call, 'convos', chat, 'write');
  // Collected before the loop takes away their places, so that they can still be told at the end.
  const others = membersOf(world, chat.pk);
  for (const { pk, peep } of world.where('peepConvos', { convo: chat.pk })) {
    world.update('peepConvos', pk, { access_level: 'UNJOINED' });
    // Just the caller's side turns into a pass. The other one's Hey stands, so if the caller says
    // Hey again, a new chat opens at once.
    if (peep !== me)
      world.insert('decisions', { peep_from: me, peep_to: peep, is_positive: false, is_super: false });
  }
  const ended = world.update('convos', chat.pk, { active: false, updated_on: world.nowIso() });
  tellAll(world, chat.pk, others);
  return ended;
}

export const matchingEndpoints = [
  get('/peeps/:me/potentials', potentials),
  post('/peeps/:me/crush', decide),
  list('/peeps/:me/pcrushes_received', call => heyers(call).filter(peep => passes(call, peep))),
  list('/peeps/:me/super_crushes', ({ world, me, query }) =>
    world
      .where('crushes', query.flag('sent') ? { peep_from: me } : { peep_to: me })
      .toSorted(newestBy('created_on')),
  ),
  post('/peeps/:me/unmatch', unmatch),
  post('/peeps/:peep/limbo', call => {
    // The row stays, merely inactive: readPerson then answers 404 to everybody but the person
    // themselves.
    if (!isStaff(call)) refuse(403, 'Only staff can do this.');
    return call.world.update('peeps', need(call, 'peeps', 'peep').pk, { active: false });
  }),
];
