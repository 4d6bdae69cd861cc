/*
 * Tests group and match chats through the HTTP routes, as several people who act on one world.
 * Before each test Mara makes the chat Soup, which asks a question, and her answer Lentil is its
 * first message. So counts start at one message and one member, and others get in by answering.
 * Several tests repeat a request on purpose, as an app does when an answer got lost.
 */
import { beforeEach, expect, test } from 'vitest';

import { TestWorld, type TestPerson } from '../testClient';

let world: TestWorld;
let mara: TestPerson;
let theo: TestPerson;
let huddle: number;
// A fresh world for each test keeps memberships, notices and the count of recent messages from one
// test out of the next.
beforeEach(async () => {
  world = new TestWorld();
  [mara, theo] = await Promise.all([world.as('mara'), world.as('theo')]);
  const settings = {
    name: 'Soup',
    join_req_type: 'QUESTION',
    join_req_text: 'Which soup?',
    bubble_ids: '[1]',
  };
  huddle = (await mara.post('/convos', { ...settings, join_req_input_text: 'Lentil' })).body.pk;
});

const read = async (person: TestPerson) => (await person.get(`/convos/${huddle}`)).body;
/**
 * The written time is a parameter because the server knows a repeated message by it. Tests that
 * want several messages with the same words have to give different times.
 */
const write = (person: TestPerson, message: string, created_on = new Date().toISOString()) =>
  person.post('/peeps/{me}/messages', { convo_id: huddle, message, created_on });

test('who joins answers the question, and the answer opens their part in the chat', async () => {
  expect((await theo.post(`/convos/${huddle}/join`, { text: '' })).status).toBe(400);
  // The refused try must leave nobody seated. joinChat returns at once for members, so otherwise
  // this answer would not be posted and Lentil would stand alone.
  const joined = await theo.post(`/convos/${huddle}/join`, { text: 'Tomato' });
  expect(joined.body).toMatchObject({ is_member: true, num_peeps: 2, access_level: 'STANDARD' });
  expect(joined.body.messages).toMatchObject([
    { message: 'Lentil', anno_type: 'HUDDLE_INTRO' },
    { message: 'Tomato', anno_type: 'HUDDLE_INTRO' },
  ]);
});

test('others find a group chat until it is private', async () => {
  // The search is in small letters while the chat is called Soup, so this also shows that case
  // doesn't matter.
  const find = async () => (await theo.get('/huddles?search_text=soup&limit=100')).body.results;
  expect(await find()).toContainEqual(expect.objectContaining({ pk: huddle }));
  // Sends nothing but the switch; the name and the question have to survive, as readHuddle falls
  // back on the known row.
  expect((await mara.patch(`/convos/${huddle}`, { private: true })).status).toBe(200);
  expect(await find()).not.toContainEqual(expect.objectContaining({ pk: huddle }));
});

test('a message that is sent again stays one message', async () => {
  const writtenOn = '2026-01-02T03:04:05.006Z';
  const first = await write(mara, 'Hot!', writtenOn);
  const again = await write(mara, 'Hot!', writtenOn);
  expect(again.body.pk).toBe(first.body.pk);
  // Two messages are Lentil and one Hot!; a repeat stored twice would make it 3.
  expect(again.body).toMatchObject({ created_on: writtenOn, convo: { num_privatemessages: 2 } });
});

test('a message from a clock that runs ahead is dated now, and still known again', async () => {
  const writtenOn = '2999-01-02T03:04:05.006Z';
  const first = await write(mara, 'Hot!', writtenOn);
  expect(Date.parse(String(first.body.created_on))).toBeLessThanOrEqual(Date.now());
  // The same future time is sent again although the stored message shows another date. So the time
  // that was sent must stay known apart from the one shown.
  expect((await write(mara, 'Hot!', writtenOn)).body.pk).toBe(first.body.pk);
});

test('removed people are out for good; ranks decide who may remove whom', async () => {
  await theo.post(`/convos/${huddle}/join`, { text: 'Tomato' });
  // Theo is a plain member and Mara the owner, so the ranks forbid it.
  expect((await theo.post(`/convos/${huddle}/boot/${mara.pk}`)).status).toBe(403);
  const removal = { peep_id: theo.pk, access_level: 'REMOVED', reason_text: 'Cold soup' };
  const remove = () => mara.post(`/huddles/${huddle}/access_level`, removal);
  // The second time the answer had been lost.
  expect([(await remove()).status, (await remove()).status]).toEqual([200, 200]);
  // The newest notice comes first. The one after it must differ, or the repeated removal would
  // have told Theo twice.
  const [notice, other] = (await theo.get('/peeps/{me}/notifications')).body.results;
  expect(notice.text).toBe('You were removed from Soup: Cold soup');
  expect(other?.text).not.toBe(notice.text);
  expect((await write(theo, 'Hello?')).status).toBe(403);
  expect((await theo.post(`/convos/${huddle}/join`, { text: 'Please' })).status).toBe(403);
  // Somebody removed can still open the chat and learn of their level, but gets no messages and
  // sees no place except their own.
  const chat = await read(theo);
  expect(chat).toMatchObject({ is_member: false, access_level: 'REMOVED' });
  expect(chat).not.toHaveProperty('messages');
  expect(chat.peep_convos).toMatchObject([{ peep: { pk: theo.pk } }]);
  expect((await theo.get(`/convos/${huddle}/peep_convos`)).status).toBe(403);
  // Those who may moderate also get the removed people, at the end of the list, from where they
  // can be taken back.
  const members = (await mara.get(`/convos/${huddle}/peep_convos`)).body.results;
  expect(members.at(-1)).toMatchObject({ access_level: 'REMOVED', peep: { pk: theo.pk } });

  // The later access_level replaces REMOVED from the spread. Coming back is a step up in rank, so
  // it is told like a promotion.
  await mara.post(`/huddles/${huddle}/access_level`, { ...removal, access_level: 'STANDARD' });
  const [welcome] = (await theo.get('/peeps/{me}/notifications')).body.results;
  expect(welcome.text).toBe('You’re a Member of Soup now');
});

test('nobody is invited to a chat that they were removed from', async () => {
  const felix = await world.as('felix');
  await felix.post(`/convos/${huddle}/join`, { text: 'Tomato' });
  await mara.post(`/convos/${huddle}/boot/${felix.pk}`);
  const [contact] = (await mara.get('/contacts')).body.results;
  // Makes sure that the first contact really is Felix; with another one the refusal below would
  // prove nothing.
  expect(contact.linked_peep).toMatchObject({ pk: felix.pk });
  const invitation = { peep_contact_to_id: contact.pk };
  expect(await mara.post(`/huddles/${huddle}/invite`, invitation)).toMatchObject({
    status: 403,
    body: { detail: 'Felix was removed from Soup.' },
  });
});

test('who made a chat runs it again when they come back', async () => {
  // Mara is alone here, so there is no heir and the chat keeps her as its owner. That is why
  // joining again gives her the rank back, which the change of name then needs.
  await mara.post(`/convos/${huddle}/leave`);
  await mara.post(`/convos/${huddle}/join`, { text: 'Lentil' });
  const change = { name: 'Stew', join_req_type: 'NONE', bubble_ids: '[1]' };
  expect((await mara.patch(`/convos/${huddle}`, change)).body).toMatchObject({ name: 'Stew' });
});

test('when the owner leaves a group chat, the next in rank runs it', async () => {
  const ines = await world.as('ines');
  for (const person of [theo, ines]) await person.post(`/convos/${huddle}/join`, { text: 'Tomato' });
  // Theo joined before Ines, so among equals he would take over. Her higher rank has to outweigh
  // that.
  await mara.post(`/huddles/${huddle}/access_level`, { peep_id: ines.pk, access_level: 'MOD' });
  await mara.post(`/convos/${huddle}/leave`);
  expect(await read(ines)).toMatchObject({ owner: { pk: ines.pk }, access_level: 'OWNER' });
  const [notice] = (await ines.get('/peeps/{me}/notifications')).body.results;
  expect(notice.text).toBe('Mara left Soup, and you run it now');
  // The chat has passed to Ines by now, so Mara comes back as a plain member and there are not two
  // owners.
  await mara.post(`/convos/${huddle}/join`, { text: 'Lentil' });
  expect(await read(mara)).toMatchObject({ access_level: 'STANDARD' });
});

test('a person has one reaction to a message', async () => {
  const { pk } = (await write(mara, 'Hot!')).body;
  const react = (payload: object) => mara.post(`/private_messages/${pk}/reactions`, payload);
  await react({ emoji: '👍', active: true });
  // The second emoji replaces the first, so the count stays 1 and the summary has no trace of the
  // thumb.
  expect((await react({ emoji: '❤️', active: true })).body).toMatchObject({
    num_reactions: 1,
    reaction_summary: [['❤️', 1]],
  });
  // Taking a reaction back needs no emoji, since there is at most one per person.
  expect((await react({ active: false })).body).toMatchObject({ num_reactions: 0, reaction_summary: [] });
});

test('reading marks a chat as seen and does not move it up', async () => {
  await theo.post(`/convos/${huddle}/join`, { text: 'Tomato' });
  await write(mara, 'Anybody hungry?');
  const before = await read(theo);
  expect(before.has_seen).toBe(false);
  // The same updated_on shows that a look doesn't count as activity, which would lift the chat in
  // lists sorted by it.
  const after = (await theo.get(`/convos/${huddle}?mark_seen=1&verbose=1`)).body;
  expect(after).toMatchObject({ has_seen: true, updated_on: before.updated_on });

  // Written before that, in a tunnel.
  await write(mara, 'Soup is ready', String(before.updated_on));
  expect((await read(theo)).has_seen).toBe(false);
});

test('a message was read when the other person first saw it, however often they look again or write', async () => {
  const chats = (await mara.get('/peeps/{me}/convos?model_type=match&limit=100')).body.results;
  // Mara has several matches; this takes the chat whose other person is Theo.
  const convo_id = chats.find(({ peep }) => (peep as { pk: number }).pk === theo.pk)?.pk;
  const say = (person: TestPerson, message: string) =>
    person.post('/peeps/{me}/messages', { convo_id, message, created_on: new Date().toISOString() });
  const { pk } = (await say(mara, 'Soup tonight?')).body;
  const readOn = async () => {
    const { results } = (await mara.get(`/peeps/{me}/messages?convo_id=${convo_id}`)).body;
    return results.find(message => message.pk === pk)?.seen_on;
  };
  expect(await readOn()).toBeNull();
  await theo.get(`/convos/${convo_id}?mark_seen=1`);
  const first = await readOn();
  expect(first).toEqual(expect.any(String));
  // Neither a second look nor an answer may move the time of the first reading.
  await theo.get(`/convos/${convo_id}?mark_seen=1`);
  await say(theo, 'Lentil?');
  expect(await readOn()).toBe(first);
  // One's own words are no news.
  expect((await theo.get(`/convos/${convo_id}`)).body.has_seen).toBe(true);
});

test('removed messages lose their words and are not counted', async () => {
  const { pk } = (await write(mara, 'Oops')).body;
  // The first answer got lost.
  for (let index = 0; index < 2; index++)
    expect((await mara.post(`/convos/${huddle}/deactivate_message/${pk}`)).status).toBe(200);
  expect((await read(mara)).num_privatemessages).toBe(1);
  expect((await mara.get(`/peeps/{me}/messages?convo_id=${huddle}`)).body.results).toHaveLength(1);
});

test('a chat tells of a removed message however old it is', async () => {
  const { pk } = (await write(mara, 'Oops')).body;
  // Times of 0 to 24 milliseconds make 25 different messages that are not taken for repeats. They
  // push the first one out of the chat's excerpt although they are dated long before it.
  for (let index = 0; index < 25; index++) await write(mara, 'Soup!', new Date(index).toISOString());
  const told = async () => (await read(mara)).messages as { pk: number; active: boolean }[];
  // Shows that the message is out of the excerpt, so its return below can come only from the
  // removal.
  expect((await told()).map(message => message.pk)).not.toContain(pk);
  await mara.post(`/convos/${huddle}/deactivate_message/${pk}`);
  // The row stays, with its words gone, so that an app that still shows the message learns to hide
  // it.
  expect(await told()).toContainEqual(expect.objectContaining({ pk, active: false, message: null }));
});

test('a flood of messages is slowed down', async () => {
  // Different times again, or the forty would count as one message sent over and over. Which one
  // is the first to be refused is left open.
  const answers = await Promise.all(
    Array.from({ length: 40 }, (_, index) => write(mara, 'Soup!', new Date(index).toISOString())),
  );
  expect(answers.at(0)?.status).toBe(200);
  expect(answers.at(-1)?.status).toBe(429);
});

test('the list of chats narrows to friends, to people nearby, to a community and to a city', async () => {
  const chatsWith = async (query: string) => {
    const { results } = (await mara.get(`/peeps/{me}/convos?limit=100&${query}`)).body;
    return results as unknown as { _model_type: string; is_friend?: boolean; peep: { km_away: number } }[];
  };
  const people = await chatsWith('model_type=Match');
  const friends = await chatsWith('model_type=Match&is_friend=true');
  // The unfiltered list already says who is a friend, so it serves as the measure for the server's
  // filter, order included.
  expect(friends).toEqual(people.filter(chat => chat.is_friend));
  expect(friends.length).toBeGreaterThan(0);
  const near = await chatsWith('model_type=Match&km_away=3');
  expect(near.length).toBeLessThan(people.length);

  const places = (await mara.get('/peeps/{me}/matches/completer')).body.results;
  const [{ bubble, match_count: count }] = places as unknown as {
    bubble: { pk: number };
    match_count: number;
  }[];
  expect(count).toBeGreaterThan(0);
  // The number promised beside a community must be the number of chats that its filter then shows.
  expect(await chatsWith(`model_type=Match&bubble_id=${bubble.pk}`)).toHaveLength(count);
  const [city] = (await mara.get('/bubbles?is_zadav=1')).body.results as unknown as { pk: number }[];
  expect(await chatsWith(`model_type=Match&bubble_id=${city.pk}`)).not.toHaveLength(0);
});

test('a search also finds communities where somebody only knows others', async () => {
  const find = async (query = '') => {
    const { results } = (await mara.get(`/peeps/{me}/matches/completer?limit=100${query}`)).body;
    return results.map(({ bubble }) => (bubble as { display_name: string }).display_name);
  };
  // Without a search the community is missing, so finding it below is due to the search.
  expect(await find()).not.toContain('Lanternfall');
  expect(await find('&query=lantern')).toEqual(['Lanternfall']);
});
