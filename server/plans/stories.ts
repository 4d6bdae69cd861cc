/*
 * Keeps stories: container plans whose days are child plans, whose events are linked by pk in
 * event_plans, and whose tagged people are peepPlans rows. createStory finds or makes this week’s
 * row, then saveParts passes the lists of the request on to tagPeople and saveDays; saveDays
 * writes each day through saveDay, which tags people for that day as well. Answers and looks hang
 * on the plan’s pk and come together in activity. saveParts also serves ordinary plans, for which
 * it ignores days.
 */
import { PLAN_STATUS_CONFIG } from '../../app/foundation/plans';
import type { Pk } from '../../app/state/records';
import { list, need, post, type Call } from '../http/endpoint';
import type { Input } from '../http/input';
import { refuse } from '../http/refusal';
import { newestBy } from '../http/search';
import { md, notify } from '../notices/notify';
import { isNearby } from '../people/heys';
import { sayHey } from '../people/matching';
import { nameOf } from '../people/person';
import { areFriends } from '../people/relations';
import { reach } from '../rights';
import type { View } from '../show/view';
import type { Row } from '../world/rows';
import { readPlan, readTimes } from './planForm';
import { currentStory } from './rules';

const STATUSES = Object.keys(PLAN_STATUS_CONFIG) as (keyof typeof PLAN_STATUS_CONFIG)[];
const ANSWER_LIMIT = 500;

type Tagged = Pick<Row<'peepPlans'>, 'peep' | 'peep_contact'>;
/**
 * Null, undefined and 0 all mean no key here, so a tag from the request matches a stored row that
 * lacks the field.
 */
const isSame = (a: Tagged, b: Tagged) =>
  (a.peep ?? 0) === (b.peep ?? 0) && (a.peep_contact ?? 0) === (b.peep_contact ?? 0);

const readTag = (tag: Input): Tagged => ({
  peep: tag.pk('peep')?.toCompare ?? null,
  peep_contact: tag.pk('peep_contact')?.toCompare ?? null,
});

/** Brings the people of a plan in line with the list that came; the maker always stays. */
function tagPeople(call: View, plan: Row<'plans'>, tags: readonly Input[]) {
  const { world } = call;
  // A tag sent with active false counts as not sent, so its row is turned off below.
  const sent = tags.filter(tag => tag.optionalFlag('active') !== false).map(readTag);
  const wanted = [{ peep: plan.creator, peep_contact: null }, ...sent];
  // Inactive rows are among these, so who is tagged again gets the old row back instead of a
  // second one, and no new notice.
  const known = world.everyOf('peepPlans', { plan: plan.pk });
  for (const old of known) {
    const active = wanted.some(one => isSame(one, old));
    if (old.active !== active) world.update('peepPlans', old.pk, { active });
  }
  wanted.forEach((one, index) => {
    // With [maker, 8, 8] the last entry finds its equal at index 1, before its own 2, and is
    // passed over.
    const isTwice = wanted.findIndex(other => isSame(other, one)) < index;
    if (isTwice || known.some(old => isSame(old, one))) return;
    if (one.peep) reach(call, 'peeps', one.peep);
    else reach(call, 'peepContacts', one.peep_contact ?? 0, 'use');
    world.insert('peepPlans', { plan: plan.pk, ...one });
    if (one.peep && one.peep !== plan.creator && !plan.parent)
      notify(world, one.peep, {
        text: md`**${nameOf(world, plan.creator)}** tagged you in their plans`,
        from: plan.creator ?? undefined,
        url: `zephora://plans/${plan.pk}`,
        unless: 'notifications_for_friend_activity',
      });
  });
}

function saveDay(call: View, story: Row<'plans'>, day: Input): Pk {
  const { world } = call;
  const status = day.oneOf('status', STATUSES) ?? '';
  const pk = day.pk('pk')?.toCompare;
  const known = world.get('plans', pk);
  // A pk that has no row is refused as well, since its parent is undefined.
  if (pk && known?.parent !== story.pk) refuse(400, 'This day belongs to another story.');
  // A day is replaced as a whole: what the request leaves out becomes null or ''.
  const fields = {
    creator: story.creator,
    parent: story.pk,
    date_only: true,
    times: readTimes(day) ?? null,
    status,
    description_public: day.text('description_public') ?? '',
  };
  const saved = known
    ? world.update('plans', known.pk, { ...fields, updated_on: world.nowIso() })
    : world.insert('plans', fields);
  // No list leaves only the maker tagged, unlike in saveParts, where a missing list keeps the
  // people as they are.
  tagPeople(call, saved, day.records('peep_plans') ?? []);
  return saved.pk;
}

/** The days of a story are plans of their own; event plans are only linked, and keep their place. */
function saveDays(call: View, story: Row<'plans'>, days: readonly Input[]) {
  const { world } = call;
  const kept = days.filter(day => !day.pk('plan_pk')).map(day => saveDay(call, story, day));
  // With days 11 and 12 stored, sending 11 and a new one that becomes 13 turns 12 off.
  for (const { pk } of world.where('plans', { parent: story.pk }))
    if (!kept.includes(pk)) world.update('plans', pk, { active: false });
  const events = days.flatMap(day => day.pk('plan_pk')?.toCompare ?? []);
  // Only newly linked events have to be within reach; one linked earlier stays even if it has
  // since closed to the maker.
  for (const pk of events) if (!story.event_plans?.includes(pk)) reach(call, 'plans', pk);
  world.update('plans', story.pk, { event_plans: events });
}

/** The tagged people and the days that come with a plan. */
export function saveParts(call: Call, plan: Row<'plans'>) {
  const { world, body } = call;
  const tags = body.records('peep_plans');
  if (tags) tagPeople(call, plan, tags);
  const days = body.records('child_plans');
  if (days && plan.is_container) saveDays(call, plan, days);
  return world.get('plans', plan.pk);
}

/** Everybody has one story a week; sending another one changes it. */
function createStory(call: Call) {
  const { world, me } = call;
  const fields = readPlan(call);
  // isOfThisWeek is false without times, so such a story would never be found again as the current
  // one.
  if (!fields.times) refuse(400, 'Your plan needs at least one day.');
  const known = currentStory(call, me);
  const story = known
    ? world.update('plans', known.pk, { ...fields, updated_on: world.nowIso() })
    : world.insert('plans', {
        visibility: 'PUBLIC',
        ...fields,
        creator: me,
        is_container: true,
        date_only: true,
      });
  // tagPeople adds the maker only if a list came. Written before saveParts, this row is found
  // there and not inserted twice.
  if (!known) world.insert('peepPlans', { plan: story.pk, peep: me });
  return saveParts(call, story);
}

/** This week's stories of others: friends first, then the newest. */
function stories(call: Call): Row<'plans'>[] {
  const { world, me, query } = call;
  const isFriend = (plan: Row<'plans'>) => areFriends(world, me, plan.creator ?? 0);
  // currentStory leaves out other weeks, hidden stories and all but the last one of each person.
  // In the sort a friend against a stranger gives 0 - 1 = -1 and comes first; two alike give 0 and
  // fall through to the newest.
  return world
    .where('plans', { is_container: true })
    .filter(
      ({ pk, creator }) =>
        creator &&
        creator !== me &&
        currentStory(call, creator)?.pk === pk &&
        (!query.flag('friends_only') || areFriends(world, me, creator)) &&
        (!query.flag('local') || isNearby(call, creator)),
    )
    .toSorted((a, b) => Number(isFriend(b)) - Number(isFriend(a)) || newestBy('updated_on')(a, b));
}

/** An answer to a story counts as a Hey: when the story's maker takes it up, a chat opens. */
function respond(call: Call) {
  const { world, me, body } = call;
  const plan = need(call, 'plans', 'plan');
  const creator = plan.creator ?? 0;
  if (creator === me) refuse(400, 'This is your own story.');
  const response = world.insert('planResponses', {
    plan: plan.pk,
    peep: me,
    text: body.needText('text', ANSWER_LIMIT),
  });
  sayHey(call, creator);
  notify(world, creator, {
    text: md`**${nameOf(world, me)}** responded to your plans: ${response.text}`,
    from: me,
    url: `zephora://plans/${plan.pk}`,
    // The story on screen counts it at once.
    about: { schema: 'plans', id: plan.pk },
  });
  return response;
}

/** Who looked at a story and who answered it, newest first. */
function activity(call: Call) {
  const plan = need(call, 'plans', 'plan', 'change');
  const looks = call.world.where('looks', { object_id: plan.pk, content_type: 'Plan' });
  // A later look by the same person replaces the earlier one in the map, so this counts on the
  // looks coming in the order they were made.
  const lastLooks = new Map(looks.filter(({ peep }) => peep !== call.me).map(look => [look.peep, look]));
  return [...lastLooks.values(), ...call.world.where('planResponses', { plan: plan.pk })].toSorted(
    newestBy('created_on'),
  );
}

export const storyEndpoints = [
  list('/plans/containers', stories),
  post('/plans/containers', createStory),
  post('/plans/:plan/responses', respond),
  list('/plans/:plan/creator_activity_feed', activity),
];
