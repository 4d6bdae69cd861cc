import type { FastifyInstance } from 'fastify';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';

import { buildServer } from '../app';
import { TestWorld, type TestPerson } from '../testClient';

let app: FastifyInstance;
let mara: TestPerson;
let theo: TestPerson;
let noor: TestPerson;
beforeAll(async () => {
  app = await buildServer();
});
afterAll(() => app.close());
beforeEach(async () => {
  const world = new TestWorld(app);
  [mara, theo, noor] = await Promise.all([world.as('mara'), world.as('theo'), world.as('noor')]);
});

const DAY_MS = 86_400_000;
const dayAt = (days: number) => new Date(Math.floor(Date.now() / DAY_MS + days) * DAY_MS).toISOString();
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
  const left = await theo.post(`/plans/${plan.pk}/join`, { active: 0 });
  expect(left.body).toMatchObject({ is_member: false, peep_plans: [], huddle_primary: { is_member: false } });
});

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
});

test.each([
  ['PUBLIC', 200],
  ['FRIENDS', 404],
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
