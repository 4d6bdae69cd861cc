/*
 * Lets a person put up a short text for a day and lets each other person answer it once. A pulse
 * is open while its expiration lies ahead: setPulse sets that time, endPulse pulls it to now, and
 * answerPulse checks it before it stores an answer, raises num_responses and notifies the owner.
 * needOwn guards ending a pulse and listing its answers.
 */
import { get, list, need, post, type Call } from '../http/endpoint';
import { refuse } from '../http/refusal';
import { md, notify } from '../notices/notify';
import { sayHey } from '../people/heys';
import { nameOf } from '../people/person';
import type { Row } from '../world/rows';

const PULSE_TEXT_LIMIT = 40;
const PULSE_LASTS_MS = 24 * 3600_000;

/** Everybody has one pulse at a time; a new one ends the one before. */
function setPulse({ world, me, body }: Call) {
  for (const earlier of world.where('pulses', { peep: me }))
    world.update('pulses', earlier.pk, { active: false });
  return world.insert('pulses', {
    peep: me,
    text: body.needText('text', PULSE_TEXT_LIMIT),
    expiration: new Date(world.now() + PULSE_LASTS_MS).toISOString(),
    num_responses: 0,
  });
}

function readPulse(call: Call) {
  const pulse = need(call, 'pulses', 'pulse');
  // stat_text is written only when the owner asks for it, so this read changes the row; others get
  // the pulse as it stands. With num_responses 3 the text begins “3 of the people”.
  if (!call.query.flag('include_stat_text') || pulse.peep !== call.me) return pulse;
  const count = pulse.num_responses ?? 0;
  const stat_text = count > 0 ? `${count} of the people near you answered` : 'People near you can see it now';
  return call.world.update('pulses', pulse.pk, { stat_text });
}

function needOwn(call: Call): Row<'pulses'> {
  const pulse = need(call, 'pulses', 'pulse');
  return pulse.peep === call.me ? pulse : refuse(403, 'This is somebody else’s pulse.');
}

function endPulse(call: Call) {
  return call.world.update('pulses', needOwn(call).pk, { active: false, expiration: call.world.nowIso() });
}

function answerPulse(call: Call) {
  const { world, me, body } = call;
  const pulse = need(call, 'pulses', 'pulse');
  if (pulse.peep === me) refuse(400, 'This is your own pulse.');
  // A missing expiration becomes '' and counts as over, and so does one that equals now, which is
  // what endPulse leaves behind.
  if ((pulse.expiration ?? '') <= world.nowIso()) refuse(400, 'This pulse is over.');
  if (world.find('pulseResponses', { pulse: pulse.pk, peep: me }))
    refuse(400, 'You’ve already responded to this pulse.');
  const response = world.insert('pulseResponses', {
    pulse: pulse.pk,
    peep: me,
    text: body.needText('text', PULSE_TEXT_LIMIT),
  });
  // The handler has no await, so within one process no other answer can come between reading the
  // count and raising it.
  world.update('pulses', pulse.pk, { num_responses: (pulse.num_responses ?? 0) + 1 });
  sayHey(call, pulse.peep);
  notify(world, pulse.peep, {
    text: md`**${nameOf(world, me)}** responded to your pulse: ${response.text}`,
    from: me,
    url: 'zephora://own_pulse',
  });
  return response;
}

export const pulseEndpoints = [
  post('/pulses', setPulse),
  get('/pulses/:pulse', readPulse),
  post('/pulses/:pulse/expire', endPulse),
  list('/pulses/:pulse/responses', call =>
    call.world.where('pulseResponses', { pulse: needOwn(call).pk }).toReversed(),
  ),
  post('/pulses/:pulse/responses', answerPulse),
];
