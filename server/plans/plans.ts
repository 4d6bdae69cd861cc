import { PLAN_DESCRIPTION_CHAR_LIMIT, PLAN_NAME_CHAR_LIMIT } from '../../app/foundation/limits';
import { PLAN_STATUS_CONFIG, planVisibilityConfig } from '../../app/foundation/plans';
import type { Plan, Pk, Times } from '../../app/state/records';
import { joinChat } from '../chats/huddles';
import { isStaff, seat } from '../chats/members';
import { get, list, need, patch, post, remove, type Call } from '../http/endpoint';
import type { Input } from '../http/input';
import { photoOf } from '../http/photos';
import { found, refuse } from '../http/refusal';
import { newestBy } from '../http/search';
import { md, notify } from '../notices/notify';
import { sayHey } from '../people/heys';
import { nameOf } from '../people/person';
import type { Row } from '../world/rows';
import type { World } from '../world/world';
import { keepPlace } from './places';
import { canSee } from './rules';

const VISIBILITIES = planVisibilityConfig.map(({ value }) => value);
const STATUSES = Object.keys(PLAN_STATUS_CONFIG) as (keyof typeof PLAN_STATUS_CONFIG)[];

export function needPlan(call: Call): Row<'plans'> {
  const plan = need(call, 'plans', 'plan');
  return canSee(call, plan) ? plan : refuse(404, 'This does not exist any more.');
}

function readTimes(body: Input): Times | null | undefined {
  const times = body.record('times');
  if (!times) return body.has('times') ? null : undefined;
  const [lower, upper] = [times.time('lower'), times.time('upper')];
  if (!lower || !upper) return refuse(400, 'A plan needs a start and an end.');
  if (lower >= upper) refuse(400, 'A plan must end after it starts.');
  return { lower, upper };
}

/** The fields that a plan's editors send; those left out stay as they are. */
function readPlan(call: Call): Partial<Plan> {
  const { body } = call;
  const photo = body.pk('promo_image_photo');
  const times = readTimes(body);
  const place = keepPlace(call);
  const optional = (name: string, limit?: number) =>
    body.has(name) ? { [name]: body.text(name, limit) ?? '' } : {};
  return {
    ...optional('name', PLAN_NAME_CHAR_LIMIT),
    ...optional('description_public', PLAN_DESCRIPTION_CHAR_LIMIT),
    ...optional('description_private', PLAN_DESCRIPTION_CHAR_LIMIT),
    ...optional('external_url', 400),
    ...optional('location_name', 300),
    ...optional('address', 500),
    ...(times !== undefined && { times }),
    ...(place && { place: place.pk, location_point: place.location_point }),
    ...(photo && { promo_image_url: photoOf(call, photo).image_url }),
    ...(body.has('visibility') && { visibility: body.oneOf('visibility', VISIBILITIES) }),
    ...(body.has('bubble') && { bubble: body.pk('bubble') ?? null }),
  };
}

interface Tag {
  pk?: Pk;
  peep?: Pk | null;
  peep_contact?: Pk | null;
  active?: boolean;
}

/** Brings the people of a plan in line with the list that came; the maker always stays. */
function tagPeople(world: World, plan: Row<'plans'>, tags: readonly Tag[]) {
  const key = ({ peep, peep_contact }: Tag) => `${peep ?? 0}|${peep_contact ?? 0}`;
  const wanted = new Set(tags.filter(({ active }) => active !== false).map(key));
  wanted.add(key({ peep: plan.creator }));
  const known = world.where('peepPlans', { plan: plan.pk });
  for (const one of known) if (!wanted.has(key(one))) world.update('peepPlans', one.pk, { active: false });
  for (const one of wanted) {
    if (known.some(old => key(old) === one)) continue;
    const [peep, peep_contact] = one.split('|').map(pk => Number(pk) || null);
    world.insert('peepPlans', { plan: plan.pk, peep, peep_contact });
    if (peep && peep !== plan.creator && !plan.parent)
      notify(world, peep, {
        text: md`**${nameOf(world, plan.creator)}** tagged you in their plans`,
        from: plan.creator ?? undefined,
        url: `zephora://plans/${plan.pk}`,
        unless: 'notifications_for_friend_activity',
      });
  }
}

interface SentDay extends Tag {
  plan_pk?: Pk;
  times?: Times;
  status?: string;
  description_public?: string;
  peep_plans?: Tag[];
}

/** The days of a story are plans of their own; event plans are only linked, and keep their place. */
function saveDays(world: World, story: Row<'plans'>, days: readonly SentDay[]) {
  const kept = new Set<Pk>();
  for (const day of days.filter(({ plan_pk }) => !plan_pk)) {
    const status =
      STATUSES.find(one => one === (day.status ?? '')) ?? refuse(400, 'A day’s answer is unknown.');
    const known = world.get('plans', day.pk);
    if (day.pk && known?.parent !== story.pk) refuse(400, 'This day belongs to another story.');
    const fields = {
      creator: story.creator,
      parent: story.pk,
      date_only: true,
      times: day.times ?? null,
      status,
      description_public: day.description_public ?? '',
    };
    const saved = known
      ? world.update('plans', known.pk, { ...fields, updated_on: world.nowIso() })
      : world.insert('plans', fields);
    tagPeople(world, saved, day.peep_plans ?? []);
    kept.add(saved.pk);
  }
  for (const { pk } of world.where('plans', { parent: story.pk }))
    if (!kept.has(pk)) world.update('plans', pk, { active: false });
  const events = days.flatMap(({ plan_pk }) => plan_pk ?? []);
  for (const pk of events) found(world.get('plans', pk));
  world.update('plans', story.pk, { event_plans: events });
}

function saveParts({ world, body }: Call, plan: Row<'plans'>) {
  const tags = body.list<Tag>('peep_plans');
  if (tags) tagPeople(world, plan, tags);
  const days = body.list<SentDay>('child_plans');
  if (days && plan.is_container) saveDays(world, plan, days);
  return world.get('plans', plan.pk);
}

function createPlan(call: Call) {
  const { world, me, body } = call;
  const fields = readPlan(call);
  if (!fields.times) refuse(400, 'A plan needs a start and an end.');
  if (!fields.place) refuse(400, 'Please choose where it takes place.');
  const plan = world.insert('plans', { visibility: 'PUBLIC', ...fields, creator: me });
  world.insert('peepPlans', { plan: plan.pk, peep: me });
  if (body.flag('has_huddle_primary')) openPlanChat(world, plan);
  return saveParts(call, plan);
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
  seat(world, chat.pk, creator, 'OWNER');
  return world.update('plans', plan.pk, { huddle_primary: chat.pk });
}

function createStory(call: Call) {
  const story = call.world.insert('plans', {
    visibility: 'PUBLIC',
    ...readPlan(call),
    creator: call.me,
    is_container: true,
    date_only: true,
  });
  call.world.insert('peepPlans', { plan: story.pk, peep: call.me });
  return saveParts(call, story);
}

function needOwnPlan(call: Call): Row<'plans'> {
  const plan = needPlan(call);
  return plan.creator === call.me || isStaff(call)
    ? plan
    : refuse(403, 'Only its creator can change this plan.');
}

function changePlan(call: Call) {
  const { world } = call;
  const plan = needOwnPlan(call);
  const changed = world.update('plans', plan.pk, { ...readPlan(call), updated_on: world.nowIso() });
  if (changed.huddle_primary && changed.name !== plan.name)
    world.update('convos', changed.huddle_primary, { name: changed.name });
  return saveParts(call, changed);
}

function joinPlan(call: Call) {
  const { world, me } = call;
  const plan = needPlan(call);
  const known = world.where('peepPlans', { plan: plan.pk, peep: me });
  const chat = world.get('convos', plan.huddle_primary);
  if (call.body.flag('active')) {
    if (chat) joinChat(world, chat, me);
    if (known.length === 0) {
      world.insert('peepPlans', { plan: plan.pk, peep: me });
      notify(world, plan.creator ?? 0, {
        text: md`**${nameOf(world, me)}** joined **${plan.name}**`,
        from: me,
        url: `zephora://plans/${plan.pk}`,
        unless: 'notifications_for_friend_activity',
      });
    }
  } else {
    for (const one of known) world.update('peepPlans', one.pk, { active: false });
    if (chat) seat(world, chat.pk, me, 'UNJOINED');
  }
  return plan;
}

function deletePlan(call: Call) {
  const { world } = call;
  const plan = needOwnPlan(call);
  world.update('plans', plan.pk, { active: false });
  for (const { pk } of world.where('plans', { parent: plan.pk }))
    world.update('plans', pk, { active: false });
  if (plan.huddle_primary) world.update('convos', plan.huddle_primary, { active: false });
}

/** An answer to a story counts as a Hey: when the story's maker takes it up, a chat opens. */
function respond(call: Call) {
  const { world, me, body } = call;
  const plan = needPlan(call);
  const creator = plan.creator ?? 0;
  if (creator === me) refuse(400, 'This is your own story.');
  const response = world.insert('planResponses', {
    plan: plan.pk,
    peep: me,
    text: body.needText('text', 500),
  });
  sayHey(call, creator);
  notify(world, creator, {
    text: md`**${nameOf(world, me)}** responded to your plans: ${response.text}`,
    from: me,
    url: `zephora://peeps/${me}`,
  });
  return response;
}

/** Who looked at a story and who answered it, newest first. */
function activity(call: Call) {
  const plan = needOwnPlan(call);
  const looks = call.world.where('looks', { object_id: plan.pk, content_type: 'Plan' });
  const lastLooks = new Map(looks.filter(({ peep }) => peep !== call.me).map(look => [look.peep, look]));
  return [...lastLooks.values(), ...call.world.where('planResponses', { plan: plan.pk })].toSorted(
    newestBy('created_on'),
  );
}

export const planEndpoints = [
  post('/plans', createPlan),
  post('/plans/containers', createStory),
  get('/plans/:plan', needPlan),
  patch('/plans/:plan', changePlan),
  remove('/plans/:plan', deletePlan),
  post('/plans/:plan/join', joinPlan),
  post('/plans/:plan/responses', respond),
  list('/plans/:plan/creator_activity_feed', activity),
];
