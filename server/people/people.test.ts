import type { FastifyInstance } from 'fastify';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';

import { buildServer } from '../app';
import { TestWorld, type TestPerson } from '../testClient';

let app: FastifyInstance;
let mara: TestPerson;
let noor: TestPerson;
beforeAll(async () => {
  app = await buildServer();
});
afterAll(() => app.close());
beforeEach(async () => {
  const world = new TestWorld(app);
  [mara, noor] = await Promise.all([world.as('mara'), world.as('noor')]);
});

const status = async (viewer: TestPerson, other: TestPerson) =>
  (await viewer.get(`/peeps/${other.pk}`)).body.friendship_status;

test('asking back makes two friends, and each sees the other as one', async () => {
  await mara.post(`/peeps/${noor.pk}/unfriend`);
  await mara.post('/friend_requests', { peep_to: noor.pk });
  expect(await status(noor, mara)).toMatchObject({ is_friend: false, has_incoming_request: true });
  const { body } = await noor.post('/friend_requests', { peep_to: mara.pk });
  expect(body).toMatchObject({ status: 'ACCEPTED', peep_from: { friendship_status: { is_friend: true } } });
  expect(await status(mara, noor)).toMatchObject({
    is_friend: true,
    has_outgoing_request: false,
    match_id: expect.any(Number),
  });
});

test('a chat opens when both have said Hey, with the Super Hey as its first message', async () => {
  const hey = { is_positive: true, is_super: true, super_text: 'Soup?', peep_to_id: noor.pk };
  const first = await mara.post('/peeps/{me}/crush/?__peep_meta=num_supercrushes_left', hey);
  expect(first.body).toEqual({ __peep_meta: { num_supercrushes_left: 2 } });
  expect((await mara.get(`/peeps/${noor.pk}`)).body.is_supercrushable).toBe(false);
  expect((await noor.get(`/peeps/${mara.pk}`)).body.pending_supercrush).toMatchObject({
    super_text: 'Soup?',
  });

  const second = await noor.post('/peeps/{me}/crush/', { is_positive: true, peep_to_id: mara.pk });
  expect(second.body.results).toMatchObject([{ _model_type: 'Match', peep: { first_name: 'Mara' } }]);
  const { body } = await mara.get(`/peeps/{me}/messages?convo_id=${second.body.results[0].pk}`);
  expect(body.results).toMatchObject([{ message: 'Soup?', anno_type: 'SUPERCRUSH' }]);
});

test('the card stack leaves out whoever was decided on; a later decision counts', async () => {
  const stack = async () =>
    (await mara.get('/peeps/{me}/potentials?gender=')).body.results.map(({ pk }) => pk);
  const [first] = await stack();
  await mara.post('/peeps/{me}/crush', { is_positive: false, peep_to_id: first });
  expect(await stack()).not.toContain(first);
  const hey = await mara.post('/peeps/{me}/crush', { is_positive: true, peep_to_id: first });
  expect(hey.status).toBe(200);
});

test('people nearby need a position', async () => {
  const world = new TestWorld(app);
  const session = await world.identity('sign-in', {
    provider: 'google',
    newPerson: { given_name: 'Ada', family_name: '', email: 'ada@moss.example' },
  });
  const ada = await world.enter(String(session.body.id_token));
  expect((await ada.get('/peeps/{me}/potentials?local=1')).status).toBe(403);
  await ada.patch('/peeps/{me}/profile', { last_latitude: 52.5, last_longitude: 13.4 });
  // The sample town has moved to her.
  expect((await ada.get('/peeps/{me}/potentials?local=1')).body.results.length).toBeGreaterThan(5);
});

test('who is blocked is gone from both sides, until the block is lifted', async () => {
  const block = await mara.post(`/peeps/${noor.pk}/block`);
  expect((await mara.post(`/peeps/${noor.pk}/block`)).status).toBe(409);
  expect((await noor.get(`/peeps/${mara.pk}`)).status).toBe(404);
  expect((await noor.get('/search?q=quill')).body.count).toBe(0);
  await mara.patch(`/peep_blocks/${block.body.pk}`, { active: 0 });
  expect((await noor.get(`/peeps/${mara.pk}`)).status).toBe(200);
});
