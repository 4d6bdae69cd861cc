import { beforeEach, expect, test } from 'vitest';

import { TestWorld, type Shown, type TestPerson } from '../testClient';
import { dateIn, daysAfter, midnightIn } from '../world/zones';

let world: TestWorld;
let mara: TestPerson;
let theo: TestPerson;
let noor: TestPerson;
beforeEach(async () => {
  world = new TestWorld();
  [mara, theo, noor] = await Promise.all([world.as('mara'), world.as('theo'), world.as('noor')]);
});

const DAY_MS = 86_400_000;
const isoAt = (timeMs: number) => new Date(timeMs).toISOString();
const dayAt = (days: number) => isoAt(Math.floor(Date.now() / DAY_MS + days) * DAY_MS);
const place = { location_name: 'Pier', location_point: { lat: 34, lng: -118.4 }, address: '1 Pier' };
const event = {
  ...place,
  name: 'Soup',
  times: { lower: dayAt(1), upper: dayAt(2) },
  has_huddle_primary: true,
};

test('an event has a chat that its maker runs; whoever joins the one joins the other', async () => {
  const { body: plan } = await mara.post('/plans', event);
  expect(plan).toMatchObject({ is_member: true, huddle_primary: { is_member: true, access_level: 'OWNER' } });
  const joined = await theo.post(`/plans/${plan.pk}/join`, { active: 1 });
  expect(joined.body).toMatchObject({ is_member: true, peep_plans: [{ active: true }] });
  expect(joined.body.huddle_primary).toMatchObject({ is_member: true, num_peeps: 2 });
  for (const person of [mara, theo]) {
    const own = (await person.get('/peeps/{me}/own_content?limit=50')).body.results;
    expect(own).toContainEqual(expect.objectContaining({ plan: expect.objectContaining({ pk: plan.pk }) }));
  }
  const left = await theo.post(`/plans/${plan.pk}/join`, { active: 0 });
  expect(left.body).toMatchObject({
    is_member: false,
    peep_plans: [{ active: false }],
    huddle_primary: { is_member: false },
  });
  // Whoever enters the chat again takes part again, in the same place.
  const [{ pk: part }] = joined.body.peep_plans as { pk: number }[];
  await theo.post(`/convos/${(plan.huddle_primary as { pk: number }).pk}/join`, {});
  expect((await theo.get(`/plans/${plan.pk}`)).body.peep_plans).toMatchObject([{ pk: part, active: true }]);
});

test('whoever is coming to an event is told that it was moved or cancelled', async () => {
  const { body: plan } = await mara.post('/plans', event);
  await theo.post(`/plans/${plan.pk}/join`, { active: 1 });
  const newest = async () => (await theo.get('/peeps/{me}/notifications')).body.results[0].text;
  await mara.patch(`/plans/${plan.pk}`, { description_public: 'Lentils' });
  expect(await newest()).not.toContain('Soup');
  await mara.patch(`/plans/${plan.pk}`, { times: { lower: dayAt(2), upper: dayAt(3) } });
  expect(await newest()).toBe('Mara moved Soup to another time');
  await mara.patch(`/plans/${plan.pk}`, { ...place, location_name: 'Old crane' });
  expect(await newest()).toBe('Mara moved Soup to another place');
  await mara.delete(`/plans/${plan.pk}`);
  expect(await newest()).toBe('Mara cancelled Soup');
});

test('a person’s record names their events until the week after', async () => {
  const { body: plan } = await mara.post('/plans', event);
  const isNamed = async (daysAhead: number) => {
    await world.control('clock', { ahead_ms: daysAhead * DAY_MS });
    const parts = (await (await world.as('mara')).get('/peeps/{me}')).body.peep_plans as { plan: Shown }[];
    return parts.some(part => part.plan.pk === plan.pk);
  };
  expect([await isNamed(0), await isNamed(7), await isNamed(14)]).toEqual([true, true, false]);
});

test('plans for the next week open when this week’s stories end', async () => {
  const { PLAN_CREATION_START: start, PLAN_CREATION_END: end } = (await mara.get('/app_config')).body;
  for (const time of [start, end])
    expect(new Date(String(time)).toUTCString()).toMatch(/^Mon, .* 00:00:00 GMT$/);
  expect([start, isoAt(Date.now()), end].toSorted()).toEqual([start, expect.any(String), end]);
});

test('an edit keeps the picture, unless it was taken away', async () => {
  const camila = await world.as('camila');
  const change = async (changes: object) => (await camila.patch('/plans/1', changes)).body;
  expect(await change({ name: 'Rooftop!' })).toMatchObject({ promo_image_url: expect.any(String) });
  expect(await change({ promo_image_photo: null })).toMatchObject({
    name: 'Rooftop!',
    promo_image_url: null,
  });
});

test.each(['America/Los_Angeles', 'UTC', 'Australia/Brisbane'])(
  'days change at midnight where somebody is: %s',
  async timezone => {
    await mara.patch('/peeps/{me}/profile', { timezone });
    const midnight = midnightIn(timezone, daysAfter(dateIn(timezone, Date.now()), 1));
    const times = { lower: isoAt(midnight + 60_000), upper: isoAt(midnight + 3600_000) };
    await mara.post('/plans', { ...event, name: 'Borscht', times });
    const count = async (preset: string) =>
      (await mara.get(`/plans?only_own_created=1&q=borscht&date_preset=${preset}`)).body.count;
    expect([await count('TODAY'), await count('TOMORROW'), await count('ALL')]).toEqual([0, 1, 1]);
  },
);

test('a story has days of its own, links events, and stands in its maker’s profile', async () => {
  const { body: soup } = await mara.post('/plans', event);
  const day = (days: number, status: string) => ({
    times: { lower: dayAt(days), upper: dayAt(days + 1) },
    status,
    peep_plans: [{ peep: mara.pk, active: true }],
  });
  const story = {
    ...place,
    times: { lower: dayAt(0), upper: dayAt(2) },
    child_plans: [day(0, 'MAYBE'), day(1, 'GOING'), { plan_pk: soup.pk }],
    peep_plans: [{ peep: mara.pk }, { peep: theo.pk }],
  };
  const { body } = await mara.post('/plans/containers', story);
  expect(body).toMatchObject({ is_container: true, date_only: true });
  expect(body.child_plans).toMatchObject([
    { status: 'MAYBE', parent: body.pk, date_only: true },
    { status: 'GOING', parent: body.pk },
    { pk: soup.pk, name: 'Soup' },
  ]);
  expect((await theo.get(`/peeps/${mara.pk}`)).body.featured_plan).toMatchObject({ pk: body.pk });
  expect((await mara.get(`/plans/${soup.pk}`)).body).not.toHaveProperty('parent');

  // Sending another one in the same week changes it.
  const again = await mara.post('/plans/containers', { ...story, child_plans: [day(1, 'MAYBE')] });
  expect(again.body).toMatchObject({ pk: body.pk, child_plans: [{ status: 'MAYBE' }] });
});

test('a story tells its maker alone who looked at it and who answered', async () => {
  const { body: story } = await mara.get('/peeps/{me}');
  const { pk } = story.featured_plan as { pk: number };
  const before = (await mara.get(`/plans/${pk}/creator_activity_feed`)).body.count;
  const look = {
    content_type: 'Plan',
    object_id: pk,
    look_start: isoAt(0),
    look_end: '2999-01-01T00:00:00Z',
  };
  for (const person of [mara, theo]) await person.post('/looks/', { looks: [look, look] });
  await theo.post(`/plans/${pk}/responses`, { text: 'I’m going too' });
  const { body } = await mara.get(`/plans/${pk}/creator_activity_feed`);
  expect(body.count).toBe(before + 2);
  expect(
    body.results
      .slice(0, 2)
      .map(({ _model_type }) => _model_type)
      .toSorted(),
  ).toEqual(['Look', 'PlanResponse']);
  expect((await theo.get(`/plans/${pk}/creator_activity_feed`)).status).toBe(403);
  const seen = (await theo.get(`/plans/${pk}`)).body;
  expect(String(seen.seen_on) > String(seen.updated_on)).toBe(true);
  expect(Date.parse(String(seen.seen_on))).toBeLessThanOrEqual(Date.now());
});

test('a mixed order holds from page to page', async () => {
  const pks = async (path: string) => {
    const { results, next } = (await mara.get(path)).body;
    return { pks: results.map(({ pk }) => pk), next: next?.split('/api/v4_7')[1] ?? '' };
  };
  const first = await pks('/plans?shuffle=true&limit=10');
  const second = await pks(first.next);
  expect(new Set([...first.pks, ...second.pks]).size).toBe(20);
  expect(first.pks).not.toEqual((await pks('/plans?limit=10')).pks);
});

test('a city has the people and the events that are there', async () => {
  const { results: cities } = (await mara.get('/bubbles?is_zadav=true')).body;
  const marlow = cities.find(({ display_name }) => display_name === 'Port Marlow')?.pk;
  const events = (await mara.get(`/plans?bubble=${marlow}`)).body.results;
  expect(events.map(({ name }) => name)).toEqual(['The Marlow Sessions']);
  const [{ items }] = (await mara.get(`/bubbles/${marlow}/hub`)).body.results;
  expect(items).toContainEqual(expect.objectContaining({ location_text: 'Port Marlow' }));
});

test.each([
  ['PUBLIC', 200],
  ['FRIENDS', 403],
])('a stranger opens a plan for %s with status %i', async (visibility, status) => {
  const { body } = await theo.post('/plans', { ...event, visibility });
  expect((await noor.get(`/plans/${body.pk}`)).status).toBe(status);
  expect((await mara.get(`/plans/${body.pk}`)).status).toBe(200);
});

test.each([
  ['without a place', { location_point: undefined }],
  ['that ends before it starts', { times: { lower: dayAt(2), upper: dayAt(1) } }],
  ['with a name of 201 letters', { name: 'x'.repeat(201) }],
])('a plan %s is refused', async (_, change) => {
  expect((await mara.post('/plans', { ...event, ...change })).status).toBe(400);
});
