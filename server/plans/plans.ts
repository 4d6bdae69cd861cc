/*
 * Serves the endpoints that make, read, change, delete and join plans. An event has a chat of its
 * own: the plan points to it with huddle_primary and the chat points back with plan_primary, so
 * the handlers carry changes of name, people and activity over from the one to the other. New and
 * changed plans take their own fields from readPlan and hand tagged people and days to saveParts,
 * whose fresh row is the answer. The calls to tellChange and tellLeft come after the rows are
 * written.
 */
import { joinChat, tellMoved } from '../chats/huddles';
import { isIn, membersOf, seat } from '../chats/members';
import { tellChange, tellLeft } from '../chats/messages';
import { get, need, patch, post, remove, type Call } from '../http/endpoint';
import { refuse } from '../http/refusal';
import { md, notify } from '../notices/notify';
import { nameOf } from '../people/person';
import type { Row } from '../world/rows';
import type { World } from '../world/world';
import { takePart } from './participation';
import { readPlan } from './planForm';
import { participation } from './rules';
import { saveParts } from './stories';

function createPlan(call: Call) {
  const { world, me, body } = call;
  const fields = readPlan(call);
  const isEvent = body.flag('has_huddle_primary');
  if (!fields.times) refuse(400, 'A plan needs a start and an end.');
  if (!fields.place) refuse(400, 'Please choose where it takes place.');
  if (isEvent && !fields.name) refuse(400, 'Please give your plan a name.');
  // A visibility from the form replaces PUBLIC because the spread follows it, while creator comes
  // last so that the form can’t name another maker.
  const plan = world.insert('plans', { visibility: 'PUBLIC', ...fields, creator: me });
  takePart(world, plan.pk, me);
  if (isEvent) openPlanChat(world, plan);
  const saved = saveParts(call, plan);
  if (saved?.huddle_primary) tellChange(call, saved.huddle_primary);
  return saved;
}

/** An event's own group chat, run by whoever makes the event. */
export function openPlanChat(world: World, plan: Row<'plans'>): Row<'plans'> {
  const creator = plan.creator ?? 0;
  const chat = world.insert('convos', {
    _model_type: 'Huddle',
    name: plan.name,
    owner: creator,
    plan_primary: plan.pk,
    join_req_type: 'NONE',
    bubbles: plan.bubble ? [plan.bubble] : [],
  });
  // Seats those who already take part, which matters when changePlan opens a chat late. Rows
  // without a peep are skipped, and so is the maker, who gets the OWNER seat below: with rows for
  // 5 (the maker), 8 and a mere contact, only 8 is seated here.
  for (const { peep } of world.where('peepPlans', { plan: plan.pk }))
    if (peep && peep !== creator) seat(world, chat.pk, peep);
  seat(world, chat.pk, creator, 'OWNER');
  return world.update('plans', plan.pk, { huddle_primary: chat.pk });
}

function changePlan(call: Call) {
  const { world, body } = call;
  const plan = need(call, 'plans', 'plan', 'change');
  // Name, times and place are compared with plan further down, so plan has to go on holding the
  // values from before this update.
  const changed = world.update('plans', plan.pk, { ...readPlan(call), updated_on: world.nowIso() });
  if (!changed.huddle_primary && !changed.is_container && body.flag('has_huddle_primary'))
    openPlanChat(world, changed);
  if (changed.huddle_primary && changed.name !== plan.name)
    world.update('convos', changed.huddle_primary, { name: changed.name });
  const saved = saveParts(call, changed);
  const chat = world.get('convos', changed.huddle_primary);
  if (!chat) return saved;
  tellChange(call, chat.pk);
  // ISO times in UTC sort as text. A plan without an end gives '' and counts as over, so tellMoved
  // isn’t called for it.
  if ((changed.times?.upper ?? '') > world.nowIso())
    tellMoved(call, chat, {
      time: changed.times?.lower !== plan.times?.lower,
      place: changed.place !== plan.place,
    });
  return saved;
}

function joinPlan(call: Call) {
  const { world, me, body } = call;
  const plan = need(call, 'plans', 'plan');
  // Has to be read before takePart, or the maker would get no notice of a first join.
  const wasIn = !!participation(call, plan.pk);
  const chat = world.get('convos', plan.huddle_primary);
  if (!body.flag('active')) {
    if (chat && isIn(world, chat.pk, me)) seat(world, chat.pk, me, 'UNJOINED');
    takePart(world, plan.pk, me, false);
    if (chat) tellLeft(call, chat.pk);
    return plan;
  }
  if (chat) joinChat(world, chat, me);
  takePart(world, plan.pk, me);
  if (chat) tellChange(call, chat.pk);
  if (!wasIn)
    notify(world, plan.creator ?? 0, {
      text: md`**${nameOf(world, me)}** joined **${plan.name || 'you'}**`,
      from: me,
      url: `zephora://plans/${plan.pk}`,
      unless: 'notifications_for_friend_activity',
    });
  return plan;
}

function deletePlan(call: Call) {
  const { world, me } = call;
  const plan = need(call, 'plans', 'plan', 'change');
  // The days of a story go with it, being rows whose parent is this plan. Rows stay and only turn
  // inactive.
  for (const { pk } of [plan, ...world.where('plans', { parent: plan.pk })])
    world.update('plans', pk, { active: false });
  if (!plan.huddle_primary) return;
  world.update('convos', plan.huddle_primary, { active: false, updated_on: world.nowIso() });
  tellChange(call, plan.huddle_primary);
  // An event that ended at 14:00 and is deleted at 15:00 sends no cancellation; one without times
  // doesn’t either.
  if (!plan.times || plan.times.upper < world.nowIso()) return;
  // Nobody shall stand before a closed door.
  for (const { peep } of membersOf(world, plan.huddle_primary))
    notify(world, peep, { text: md`**${nameOf(world, me)}** cancelled **${plan.name}**`, from: me });
}

export const planEndpoints = [
  post('/plans', createPlan),
  get('/plans/:plan', call => need(call, 'plans', 'plan')),
  patch('/plans/:plan', changePlan),
  remove('/plans/:plan', deletePlan),
  post('/plans/:plan/join', joinPlan),
];
