/*
 * Checks through the endpoints who may reach what once people have blocked or unfriended each
 * other, left or been removed. Each test gets a fresh TestWorld with the same three people, brings
 * about the parting by requests, and then reads statuses and lists as the others see them. Several
 * tests first show that a request works, so that its later refusal can be put down to the parting,
 * and newsOf is compared before and after to show that nobody was notified. Bubbles 1 and 7 have
 * to be in the world from the start.
 */
import { beforeEach, expect, test } from 'vitest';

import { endpoints } from './endpoints';
import { TestWorld, type TestPerson } from './testClient';

/**
 * Filled anew before each test, so the tables of test.each hold functions, which read these only
 * when the test runs.
 */
let mara: TestPerson;
let theo: TestPerson;
let noor: TestPerson;
beforeEach(async () => {
  const world = new TestWorld();
  [mara, theo, noor] = await Promise.all([world.as('mara'), world.as('theo'), world.as('noor')]);
});

const NOON = '2030-06-01T12:00:00.000Z';
const times = { lower: NOON, upper: '2030-06-01T14:00:00.000Z' };
const place = { location_name: 'Pier', location_point: { lat: 34, lng: -118.4 } };
const event = { ...place, name: 'Soup', times, has_huddle_primary: true };
/**
 * Gives only the pk and doesn’t look at the status, so a refused request shows up later, where the
 * pk is used.
 */
const make = async (person: TestPerson, path: string, body: object) =>
  (await person.post(path, body)).body.pk;
const newsOf = async (person: TestPerson) => (await person.get('/peeps/{me}/notifications')).body.count;

/** What ends something between two people stays open to both. */
const PARTINGS = ['/peeps/:peep/block', '/peeps/:peep/unfriend'];

test('whatever an address names of somebody who blocked the caller is closed to them, at every endpoint', async () => {
  const thread = await make(mara, '/forum_threads', { message: 'Soup', bubble_id: 1 });
  const plan = await make(mara, '/plans', event);
  const [album] = (await mara.get('/albums?peep_id={me}')).body.results;
  const [membership] = (await mara.get('/peeps/{me}/peep_bubbles')).body.results;
  await mara.post('/peeps', { firebase_id_token: mara.idToken, __app_name: 'spaces' });
  const { space } = (await mara.get('/peeps/{me}/profile')).body;
  // The keys are the parameter names in endpoint paths. An endpoint with a name that isn’t here is
  // skipped below, so a new kind of parameter needs an entry to be covered.
  const theirs: Record<string, unknown> = {
    space,
    peep: mara.pk,
    thread,
    comment: await make(mara, `/forum_threads/${thread}/comments`, { message: 'Hot' }),
    plan,
    pulse: await make(mara, '/pulses', { text: 'Soup?' }),
    gathering: await make(mara, '/gatherings', { name: 'Dinner', datetime_start: NOON }),
    convo: await make(mara, '/convos', { name: 'Soup lovers' }),
    album: album.pk,
    membership: membership.pk,
  };
  // Theo is tagged before the block. In canSee a block outweighs a tag for stories, so 200 turns
  // into 404, while for an event taking part goes on counting.
  const story = await make(mara, '/plans/containers', { ...event, peep_plans: [{ peep: theo.pk }] });
  expect((await theo.get(`/plans/${story}`)).status).toBe(200);
  await mara.post(`/peeps/${theo.pk}/block`);
  expect((await theo.get(`/plans/${story}`)).status).toBe(404);
  const before = await newsOf(mara);
  const tried: string[] = [];
  const open: string[] = [];
  for (const { method, path } of endpoints) {
    const names = [...path.matchAll(/:(\w+)/g)].map(([, name]) => name).filter(name => name !== 'me');
    if (names.length === 0 || names.some(name => !(name in theirs)) || PARTINGS.includes(path)) continue;
    const address = names.reduce(
      (known, name) => known.replace(`:${name}`, String(theirs[name])),
      path.replace(':me', '{me}'),
    );
    // The methods are taken off theo and called bare, so they mustn’t depend on this.
    const send = { GET: theo.get, POST: theo.post, PATCH: theo.patch, DELETE: theo.delete }[method];
    const { status } = await send(
      address,
      method === 'GET' ? undefined : { text: 'Hi', message: 'Hi', peep_id: theo.pk },
    );
    tried.push(path);
    // Even a 400 counts as open: an endpoint has to check the right to the thing before it finds
    // fault with the body.
    if (![403, 404].includes(status)) open.push(`${method} ${path}: ${status}`);
  }
  // Without this, a loop that skipped everything would leave open empty and pass.
  expect(tried.length).toBeGreaterThan(30);
  expect(open).toEqual([]);
  expect(await newsOf(mara)).toBe(before);
  const times = { look_start: NOON, look_end: NOON };
  // This endpoint names the plan in its body, out of the loop’s sight, so it gets its own check:
  // theo’s look mustn’t turn up in the maker’s feed.
  await theo.post('/looks', { looks: [{ content_type: 'Plan', object_id: plan, ...times }] });
  expect((await mara.get(`/plans/${plan}/creator_activity_feed`)).body.count).toBe(0);
});

// Each entry gives a title and an attempt that runs after mara has blocked theo. Only the last
// request of an attempt is expected to fail; what it sets up before has to succeed.
test.each<[string, () => Promise<{ status: number }>]>([
  ['ask to be friends', () => theo.post('/friend_requests', { peep_to: mara.pk })],
  ['say Hey', () => theo.post('/peeps/{me}/crush', { peep_to_id: mara.pk, is_positive: true })],
  [
    'form a crew with them',
    () => theo.post('/gatherings/create_crew', { bubble_id: 1, peep_ids: [mara.pk] }),
  ],
  ['tag them', () => theo.post('/plans/containers', { ...event, peep_plans: [{ peep: mara.pk }] })],
  [
    'invite somebody from their address book',
    async () => {
      // Here the block that counts is noor’s. The contact is fetched before it, because afterwards
      // the search finds nobody; its pk is kept to try the invitation all the same.
      const findNoor = async () => (await theo.get('/contacts?q=noor')).body.results;
      const [contact] = await findNoor();
      await noor.post(`/peeps/${theo.pk}/block`);
      expect(await findNoor()).toEqual([]);
      const chat = await make(theo, '/convos', { name: 'Soup' });
      return theo.post(`/huddles/${chat}/invite`, { peep_contact_to_id: contact.pk });
    },
  ],
  [
    'invite them',
    async () => {
      // The gathering is theo’s own, so the refusal is about whom he invites.
      const gathering = await make(theo, '/gatherings', { name: 'Dinner', datetime_start: NOON });
      return theo.post(`/gatherings/${gathering}/invite`, { peep_to_id: mara.pk });
    },
  ],
])('who is blocked can’t %s', async (_, attempt) => {
  await mara.post(`/peeps/${theo.pk}/block`);
  const before = await newsOf(mara);
  expect([403, 404]).toContain((await attempt()).status);
  expect(await newsOf(mara)).toBe(before);
});

test('the Super Heys and friend requests between two are listed no more once they parted', async () => {
  await theo.post('/peeps/{me}/crush', { peep_to_id: mara.pk, is_super: true, super_text: 'Soup?' });
  // The lists may hold entries with other people, so each count is compared with itself less one.
  const listed = async () => [
    (await mara.get('/peeps/{me}/super_crushes')).body.count,
    (await theo.get('/peeps/{me}/super_crushes?sent=1')).body.count,
    (await theo.get('/friend_requests?status=ACCEPTED')).body.count,
  ];
  const [received, sent, accepted] = await listed();
  await mara.post(`/peeps/${theo.pk}/block`);
  expect(await listed()).toEqual([received - 1, sent - 1, accepted - 1]);
});

test('only its host brings people into a gathering that asks for applications', async () => {
  const gathering = await make(mara, '/gatherings', { name: 'Dinner', datetime_start: NOON });
  const application = await make(theo, `/gatherings/${gathering}/apply`, {});
  await mara.post(`/gathering_requests/${application}/respond`, { status: 'ACCEPTED' });
  // Theo is a member by now, so the 403 below comes from his not being the host.
  expect((await theo.post(`/convos/${gathering}/join`)).body.is_member).toBe(true);
  const invite = async (person: TestPerson) => {
    const [contact] = (await person.get('/contacts')).body.results;
    return (await person.post(`/huddles/${gathering}/invite`, { peep_contact_to_id: contact.pk })).status;
  };
  expect([await invite(theo), await invite(mara)]).toEqual([403, 200]);
});

test('who was blocked still stands among the members of a group chat, with no way to them', async () => {
  const huddle = await make(mara, '/convos', { name: 'Soup' });
  await theo.post(`/convos/${huddle}/join`);
  const theoForMara = async () =>
    (await mara.get(`/convos/${huddle}/peep_convos?q=theo`)).body.results[0].peep;
  // Shows that they are friends at the start; otherwise the null below would prove nothing.
  expect(await theoForMara()).toMatchObject({ friendship_status: { is_friend: true } });
  await mara.post(`/peeps/${theo.pk}/block`);
  expect(await theoForMara()).toMatchObject({ friendship_status: null, match_id: null });
});

test('nothing more is said in the chat of two who parted, not even by a reaction', async () => {
  const chats = (await mara.get('/peeps/{me}/convos?model_type=Match&q=theo')).body.results;
  const message = await make(mara, '/peeps/{me}/messages', { convo_id: chats[0].pk, message: 'Soup?' });
  // The same request runs before and after the block, so the block alone accounts for 200 turning
  // into 403.
  const react = () => theo.post(`/private_messages/${message}/reactions`, { active: true, emoji: '❤️' });
  expect((await react()).status).toBe(200);
  await mara.post(`/peeps/${theo.pk}/block`);
  expect((await react()).status).toBe(403);
});

test('who was blocked takes their comments along, but for those who look after the place', async () => {
  const thread = await make(mara, '/forum_threads', { message: 'Soup', bubble_id: 1 });
  const comment = await make(mara, `/forum_threads/${thread}/comments`, { message: 'Leek' });
  await theo.post(`/forum_threads/${thread}/comments`, { message: 'Yuck' });
  await theo.post(`/forum_threads/${thread}/comments`, { message: 'Yuck!', parent_comment_id: comment });
  await mara.post(`/peeps/${theo.pk}/block`);
  // Gives the thread’s total, the number of listed comments and the replies under the first. Noor
  // gets 2, 2 and 1: mara’s and theo’s comments, with theo’s reply under mara’s and not in the
  // total. For mara both of theo’s go, which leaves 1, 1 and 0.
  const shown = async (reader: TestPerson) => {
    const { total_comments } = (await reader.get(`/forum_threads/${thread}`)).body;
    const { results } = (await reader.get(`/forum_threads/${thread}/comments`)).body;
    return [total_comments, results.length, results[0].num_child_comments];
  };
  expect(await shown(mara)).toEqual([1, 1, 0]);
  expect(await shown(noor)).toEqual([2, 2, 1]);
});

test('who blocks a moderator stays under their eyes, and can’t be answered by them', async () => {
  const thread = await make(theo, '/forum_threads', { message: 'Soup', bubble_id: 1 });
  await theo.post(`/peeps/${noor.pk}/block`);
  // Reading and deleting still work for noor, and only the comment is refused. The last line shows
  // that her deletion took hold for theo too.
  expect((await noor.get(`/forum_threads/${thread}`)).status).toBe(200);
  expect((await noor.post(`/forum_threads/${thread}/comments`, { message: 'Hi' })).status).toBe(403);
  expect((await noor.delete(`/forum_threads/${thread}`)).status).toBe(200);
  expect((await theo.get(`/forum_threads/${thread}`)).status).toBe(404);
});

test('who made a community runs it again when they come back', async () => {
  const change = (access_level: string) => mara.post('/peeps/{me}/bubbles', { bubble_id: 7, access_level });
  await change('UNJOINED');
  expect((await mara.patch('/bubbles/7', { info: 'Soup' })).status).toBe(403);
  // She asks only for STANDARD, yet may change the community again, which was refused while she
  // was out.
  await change('STANDARD');
  expect((await mara.patch('/bubbles/7', { info: 'Soup' })).status).toBe(200);
});

test('two who blocked each other hear nothing of one another where both may be', async () => {
  const thread = await make(noor, '/forum_threads', { message: 'Soup', bubble_id: 1 });
  await mara.post(`/forum_threads/${thread}/peep_forum_threads`, { notifications_enabled: true });
  await mara.post(`/peeps/${theo.pk}/block`);
  const before = await newsOf(mara);
  await theo.post(`/forum_threads/${thread}/comments`, { message: 'Hi @mara' });
  expect(await newsOf(mara)).toBe(before);
  // The same words from noor do arrive, so the silence before was due to the block. Mara both
  // follows the thread and is named in it, yet the count goes up by one, not two.
  await noor.post(`/forum_threads/${thread}/comments`, { message: 'Hi @mara' });
  expect(await newsOf(mara)).toBe(before + 1);
});

test.each<[string, (bubble: number, thread: number) => Promise<{ status: number }>]>([
  ['post', bubble => theo.post('/forum_threads', { message: 'Hi', bubble_id: bubble })],
  ['sell an old post', (_, thread) => theo.patch(`/forum_threads/${thread}`, { is_marketplace: true })],
  ['open a group chat', bubble => theo.post('/convos', { name: 'Soup', bubble_ids: [bubble] })],
  [
    'hold a gathering',
    bubble => theo.post('/gatherings', { name: 'Soup', datetime_start: NOON, bubble_ids: [bubble] }),
  ],
  ['form a crew', bubble => theo.post('/gatherings/create_crew', { bubble_id: bubble })],
  ['make an event', bubble => theo.post('/plans', { ...event, bubble })],
])('who was removed from a community can’t %s there', async (_, attempt) => {
  // Made before theo is removed, for the attempt that changes an old post; the others don’t use
  // it.
  const thread = await make(theo, '/forum_threads', { message: 'Soup', bubble_id: 1 });
  await theo.post('/peeps/{me}/bubbles', { bubble_id: 1, access_level: 'STANDARD' });
  await noor.post('/bubbles/1/update_peep_access_level', { peep_id: theo.pk, access_level: 'REMOVED' });
  expect((await attempt(1, thread)).status).toBe(403);
});

test('who leaves a community has left its lists', async () => {
  const own = async () => (await theo.get('/peeps/{me}/peep_bubbles?limit=100')).body.results;
  const change = (access_level: string) => theo.post('/peeps/{me}/bubbles', { bubble_id: 1, access_level });
  const isMember = async () => (await own()).some(({ bubble }) => (bubble as { pk: number }).pk === 1);
  await change('STANDARD');
  expect(await isMember()).toBe(true);
  await change('UNJOINED');
  expect(await isMember()).toBe(false);
  const { results } = (await noor.get('/bubbles/1/peep_bubbles?search=theo')).body;
  expect(results).toEqual([]);
});

test('an event for friends is told to nobody else, whoever names it', async () => {
  const plan = await make(mara, '/plans', { ...event, location_name: 'My flat', visibility: 'FRIENDS' });
  const [chat] = (await noor.get('/peeps/{me}/convos?model_type=Match')).body.results;
  const attach = (person: TestPerson) =>
    person.post('/peeps/{me}/messages', { convo_id: chat.pk, message: 'Look', anno_plan: plan });
  // With FRIENDS, canSee lets in the maker, participants and friends, so ending the friendship
  // closes the event to noor even though she knows its pk.
  await mara.post(`/peeps/${noor.pk}/unfriend`);
  expect((await attach(noor)).status).toBe(403);
  const found = async (person: TestPerson) => (await person.get('/places?q=my flat')).body.count;
  expect([await found(mara), await found(noor)]).toEqual([1, 0]);
});

test('a number from somebody’s address book is for them alone', async () => {
  const [contact] = (await mara.get('/contacts')).body.results;
  const story = { ...event, peep_plans: [{ peep_contact: contact.pk }] };
  const { body } = await mara.post('/plans/containers', story);
  const tags = (await noor.get(`/plans/${body.pk}`)).body.peep_plans as { peep_contact?: object }[];
  const shown = tags.find(({ peep_contact }) => peep_contact)?.peep_contact;
  expect(shown).toMatchObject({ given_name: contact.given_name });
  // Searching the JSON text covers nested fields too: neither a number that starts with +1 nor a
  // linked_peep may appear at any depth.
  expect(JSON.stringify(shown)).not.toMatch(/\+1\d|linked_peep/);
  // Noor can see the tag but not use the contact: tagPeople asks reach for the right to it.
  expect((await noor.post('/plans/containers', story)).status).toBe(403);
});

test('a week has three Super Heys', async () => {
  const { results } = (await mara.get('/peeps/{me}/potentials')).body;
  const statuses = [];
  // Sent one after another, so that the fourth is the one refused. At least four potentials are
  // needed, or statuses would be shorter than expected.
  for (const { pk } of results.slice(0, 4))
    statuses.push(
      (await mara.post('/peeps/{me}/crush', { peep_to_id: pk, is_super: true, super_text: 'Hi' })).status,
    );
  expect(statuses).toEqual([200, 200, 200, 403]);
});
