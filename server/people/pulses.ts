import { PULSE_TEXT_LIMIT } from '../../app/foundation/limits';
import { ANNO_TYPE_PULSE_RESPONSE } from '../../app/foundation/messages';
import { DAY_MS } from '../../app/foundation/timing';
import { say } from '../chats/messages';
import { get, list, need, post, type Call } from '../http/endpoint';
import { refuse } from '../http/refusal';
import { md, notify } from '../notices/notify';
import type { Deed } from '../rights';
import { show } from '../show/show';
import type { Row } from '../world/rows';
import { sayHey } from './matching';
import { nameOf } from './person';
import { livePulse, matchOf } from './relations';

const PULSE_LASTS_MS = DAY_MS;

/** Everybody has one pulse at a time; a new one ends the one before. */
function setPulse({ world, me, body }: Call) {
  const earlier = livePulse(world, me);
  if (earlier) world.update('pulses', earlier.pk, { expiration: world.nowIso() });
  return world.insert('pulses', {
    peep: me,
    text: body.needText('text', PULSE_TEXT_LIMIT),
    expiration: new Date(world.now() + PULSE_LASTS_MS).toISOString(),
  });
}

const needPulse = (call: Call, deed?: Deed<'pulses'>) => need(call, 'pulses', 'pulse', deed);

function readPulse(call: Call) {
  const pulse = needPulse(call);
  if (!call.query.flag('include_stat_text') || pulse.peep !== call.me) return pulse;
  const count = call.world.where('pulseResponses', { pulse: pulse.pk }).length;
  const stat_text = count > 0 ? `${count} of the people near you answered` : 'Shown to people near you';
  return { ...show(call, pulse), stat_text };
}

function endPulse(call: Call) {
  const { world } = call;
  const pulse = needPulse(call, 'change');
  return world.update('pulses', pulse.pk, { expiration: world.upToNow(pulse.expiration) });
}

/** All answers are for the pulse's owner; others find their own one. */
function responses(call: Call): Row<'pulseResponses'>[] {
  const { pk, peep } = needPulse(call);
  return call.world
    .where('pulseResponses', { pulse: pk })
    .filter(response => peep === call.me || response.peep === call.me)
    .toReversed();
}

function answerPulse(call: Call) {
  const { world, me, body } = call;
  const pulse = needPulse(call);
  if (pulse.peep === me) refuse(400, 'This is your own pulse.');
  if ((pulse.expiration ?? '') <= world.nowIso()) refuse(400, 'This pulse is over.');
  if (world.find('pulseResponses', { pulse: pulse.pk, peep: me }))
    refuse(400, 'You’ve already responded to this pulse.');
  const response = world.insert('pulseResponses', {
    pulse: pulse.pk,
    peep: me,
    text: body.needText('text', PULSE_TEXT_LIMIT),
  });
  // Who know each other talk on where they always do.
  const chat = matchOf(world, me, pulse.peep);
  if (chat) say(world, chat.pk, me, { text: response.text ?? '' }, { anno_type: ANNO_TYPE_PULSE_RESPONSE });
  sayHey(call, pulse.peep);
  notify(world, pulse.peep, {
    text: md`**${nameOf(world, me)}** responded to your pulse: ${response.text}`,
    from: me,
    url: `zephora://pulses/${pulse.pk}`,
    isTold: !!chat,
  });
  return response;
}

export const pulseEndpoints = [
  post('/pulses', setPulse),
  get('/pulses/:pulse', readPulse),
  post('/pulses/:pulse/expire', endPulse),
  list('/pulses/:pulse/responses', responses),
  post('/pulses/:pulse/responses', answerPulse),
];
