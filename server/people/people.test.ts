/*
 * Sends requests as several people of one sample town and checks what each of them gets to see,
 * mostly around friendship, Heys, pulses, blocks and search. What one person does is usually
 * checked through another one's eyes, since the same row looks different to each viewer. Mara,
 * Noor and Sam are signed in anew before each test, while tests about newcomers make a world of
 * their own and sign somebody up in it. Within a test the order of requests matters, as each
 * builds on what the former ones left behind.
 */
import { beforeEach, expect, test } from 'vitest';

import { PEEP_MIN_AGE } from '../../app/foundation/people';
import { DAY_MS } from '../../app/foundation/timing';
import { TestWorld, type Shown, type TestPerson } from '../testClient';
import { dateIn, daysAfter } from '../world/zones';

let mara: TestPerson;
let noor: TestPerson;
/** Neither a friend nor a match of Mara's. */
let sam: TestPerson;
// A new world for each test keeps decisions, blocks and the week's Super Heys from leaking into
// the next one. The three share it, so they meet each other's changes.
beforeEach(async () => {
  const world = new TestWorld();
  [mara, noor, sam] = await Promise.all([world.as('mara'), world.as('noor'), world.as('sam')]);
});

/**
 * Friendship has a direction while a request is open, so the viewer comes first.
 */
const status = async (viewer: TestPerson, other: TestPerson) =>
  (await viewer.get(`/peeps/${other.pk}`)).body.friendship_status;

test('asking back makes two friends, and each sees the other as one', async () => {
  // Parts the two first, so that there is something to ask for.
  await mara.post(`/peeps/${noor.pk}/unfriend`);
  await mara.post('/friend_requests', { peep_to: noor.pk });
  expect(await status(noor, mara)).toMatchObject({ is_friend: false, has_incoming_request: true });
  const notices = await noor.get('/peeps/{me}/notifications?limit=1');
  expect(notices.body.results[0].content_link_object).toMatchObject({
    friendship_status: { has_incoming_request: true },
  });
  // Noor doesn't accept the request but sends one of her own the other way, which has to settle
  // the first instead of leaving two open.
  const { body } = await noor.post('/friend_requests', { peep_to: mara.pk });
  expect(body).toMatchObject({ status: 'ACCEPTED', peep_from: { friendship_status: { is_friend: true } } });
  expect(body.__peep_meta).toHaveProperty('num_friend_request_pending');
  // The friendship comes with a chat, whose key is kept to find the same one again after the end.
  const { match_id } = (await status(mara, noor)) as { match_id: number };
  expect(await status(mara, noor)).toMatchObject({ is_friend: true, has_outgoing_request: false });

  // The chat stays, as one of people who are friends no more.
  const { results } = (await mara.post(`/peeps/${noor.pk}/unfriend`)).body;
  expect(results.find(({ pk }) => pk === match_id)).toMatchObject({ _model_type: 'Match', is_friend: false });
});

test('a chat opens when both have said Hey, with the Super Hey as its first message', async () => {
  // A pass that came before is no answer.
  await sam.post('/peeps/{me}/crush/', { is_positive: false, peep_to_id: mara.pk });
  const hey = { is_positive: true, is_super: true, super_text: 'Soup?', peep_to_id: sam.pk };
  const first = await mara.post('/peeps/{me}/crush/?__peep_meta=num_supercrushes_left', hey);
  // One of three is gone. The exact comparison also shows that no chat came back, as Sam's only
  // decision so far is a pass.
  expect(first.body).toEqual({ __peep_meta: { num_supercrushes_left: 2 } });
  expect((await mara.get(`/peeps/${sam.pk}`)).body.is_supercrushable).toBe(false);
  // Sam's pass has a lower key than Mara's Hey, so her Super Hey still waits for him.
  expect((await sam.get(`/peeps/${mara.pk}`)).body.pending_supercrush).toMatchObject({
    super_text: 'Soup?',
  });

  const second = await sam.post('/peeps/{me}/crush/', { is_positive: true, peep_to_id: mara.pk });
  expect(second.body.results).toMatchObject([{ _model_type: 'Match', peep: { first_name: 'Mara' } }]);
  const chat = second.body.results[0].pk;
  const { body } = await mara.get(`/peeps/{me}/messages?convo_id=${chat}`);
  // Exactly one message: Sam's plain Hey opens the chat but leaves no words in it.
  expect(body.results).toMatchObject([{ message: 'Soup?', anno_type: 'SUPERCRUSH' }]);
  // News for her alone: he has just answered.
  expect((await mara.get(`/convos/${chat}`)).body.has_seen).toBe(false);
  expect((await sam.get(`/convos/${chat}`)).body.has_seen).toBe(true);
});

test('the card stack leaves out whoever was decided on; a later decision counts', async () => {
  const stack = async () =>
    (await mara.get('/peeps/{me}/potentials?gender=')).body.results.map(({ pk }) => pk);
  const [first] = await stack();
  await mara.post('/peeps/{me}/crush', { is_positive: false, peep_to_id: first });
  expect(await stack()).not.toContain(first);
  // The pass is replaced, not refused. Just the status is checked, because a chat comes back only
  // if that person had said Hey before.
  const hey = await mara.post('/peeps/{me}/crush', { is_positive: true, peep_to_id: first });
  expect(hey.status).toBe(200);
});

test('the card stack narrows to whom one looks for', async () => {
  const find = async (filter: string) => (await mara.get(`/peeps/{me}/potentials?${filter}`)).body;
  // The count without a filter is what the narrowed ones are measured against.
  const { count: everybody } = await find('');
  // Whoever is 32 was born less than 33 years ago, so 33 is the limit that belongs to age_max=32.
  const oldest = new Date(Date.now() - 33 * 365.25 * DAY_MS).toISOString();
  // Each filter goes with a check on the cards it lets through. A card may hide its birthday
  // although the server filters by it, so a missing one passes. Community and huddle don't show on
  // a card, which leaves just the counts to tell.
  const filters: [string, (peep: Shown) => boolean][] = [
    ['gender=m', ({ gender }) => gender === 'm'],
    ['km_away=2', ({ km_away }) => Number(km_away) <= 2],
    ['age_min=30&age_max=32', ({ birthday }) => !birthday || String(birthday) > oldest],
    ['bubble_id=1', () => true],
    ['huddle_id=1', () => true],
  ];
  for (const [filter, fits] of filters) {
    const { count, results } = await find(filter);
    expect(results.filter(peep => !fits(peep))).toEqual([]);
    // The count must lie strictly between nobody and everybody, or a filter that is ignored would
    // pass unnoticed. The filter stands in both lists so that a failure names it.
    expect([filter, count > 0, count < everybody]).toEqual([filter, true, true]);
  }
});

test('a decision that is sent again is the same decision, and gets the same answer', async () => {
  const decide = (from: TestPerson, to: TestPerson, more: object = {}) =>
    from.post('/peeps/{me}/crush', { is_positive: true, peep_to_id: to.pk, ...more });
  const superHey = { is_super: true, super_text: 'Soup?' };
  await decide(mara, sam, superHey);
  // The same words are a repetition and succeed; other words in the same week are a second Super
  // Hey and fail. The list of sent ones then proves that the repetition stored nothing.
  expect((await decide(mara, sam, superHey)).status).toBe(200);
  expect((await decide(mara, sam, { is_super: true, super_text: 'Stew?' })).status).toBe(403);
  expect((await mara.get('/peeps/{me}/super_crushes?sent=true')).body.count).toBe(1);

  // Sam's first Hey answers Mara's and opens the chat. His second finds it open and must return
  // the same one, not a new one or nothing.
  const [{ pk: chat }] = (await decide(sam, mara)).body.results;
  expect((await decide(sam, mara)).body.results).toMatchObject([{ pk: chat }]);
});

test('a pulse lasts until its owner ends it, and its answers stay', async () => {
  const { body: pulse } = await mara.post('/pulses', { text: 'Soup tonight?' });
  // The pulse and its owner point at each other in the same answer.
  expect(pulse).toMatchObject({ active: true, peep: { pk: mara.pk, pulse: pulse.pk } });
  const answer = () => noor.post(`/pulses/${pulse.pk}/responses`, { text: 'Yes!' });
  // The same call twice: a second answer from one person is refused.
  expect((await answer()).status).toBe(200);
  expect((await answer()).status).toBe(400);
  // Answering a pulse gives no right to end it; that is left to its owner.
  expect((await noor.post(`/pulses/${pulse.pk}/expire`)).status).toBe(403);
  expect((await mara.post(`/pulses/${pulse.pk}/expire`)).body).toMatchObject({ active: false });
  // The pulse is gone from Mara's profile, yet its answers can still be read.
  expect((await noor.get(`/peeps/${mara.pk}`)).body.pulse).toBeNull();
  expect((await mara.get(`/pulses/${pulse.pk}/responses`)).body.results).toMatchObject([{ text: 'Yes!' }]);
});

test('an answer to a pulse is a Hey from strangers, and a message from whom one knows', async () => {
  const { body: pulse } = await mara.post('/pulses', { text: 'Soup tonight?' });
  // Noor already chats with Mara and Sam doesn't, so the same answer takes two ways.
  for (const person of [noor, sam]) await person.post(`/pulses/${pulse.pk}/responses`, { text: 'Yes!' });
  // Asks for a long page, so that Noor's absence can't come from a cut list.
  const { results } = (await mara.get('/peeps/{me}/pcrushes_received?limit=100')).body;
  const heyed = results.map(({ pk }) => pk);
  expect([heyed.includes(sam.pk), heyed.includes(noor.pk)]).toEqual([true, false]);
  // Noor's answer has moved their chat to the top of the list.
  const [chat] = (await mara.get('/peeps/{me}/convos?limit=1')).body.results;
  expect(chat).toMatchObject({ peep: { pk: noor.pk } });
  const [message] = (await mara.get(`/peeps/{me}/messages?convo_id=${chat.pk}`)).body.results;
  expect(message).toMatchObject({ message: 'Yes!', anno_type: 'PULSE_RESPONSE' });
});

test('an answer to somebody who has said Hey opens the chat, as a Hey does', async () => {
  const { body: pulse } = await mara.post('/pulses', { text: 'Soup tonight?' });
  // Leaves out is_positive on purpose or not, it still counts as a Hey, which now waits for Sam.
  await mara.post('/peeps/{me}/crush', { is_super: true, super_text: 'Hungry?', peep_to_id: sam.pk });
  // The answer stands in for Sam's Hey and finds Mara's waiting, so the chat opens without a
  // decision sent by him.
  await sam.post(`/pulses/${pulse.pk}/responses`, { text: 'Yes!' });
  const { match_id } = (await sam.get(`/peeps/${mara.pk}`)).body;
  const { results } = (await sam.get(`/peeps/{me}/messages?convo_id=${match_id}`)).body;
  // The chat holds the Super Hey, the question of the pulse and the answer to it. Sorting leaves
  // their order out of the test.
  expect(results.map(({ message }) => message).toSorted()).toEqual(['Hungry?', 'Soup tonight?', 'Yes!']);

  // Who unmatched and say Hey again begin anew.
  await sam.post('/peeps/{me}/unmatch', { match_id });
  const hey = { is_positive: true, peep_to_id: mara.pk };
  // One Hey is enough for a new chat: unmatching turned just Sam's side into a pass, and Mara's
  // Hey still stands.
  const [{ pk: next }] = (await sam.post('/peeps/{me}/crush', hey)).body.results;
  expect(next).not.toBe(match_id);
  // The Super Hey and the pulse's answer are older than the end of the last chat, so they are not
  // repeated.
  expect((await mara.get(`/peeps/{me}/messages?convo_id=${next}`)).body.results).toEqual([]);
});

test('a birthday can be put right once', async () => {
  const save = (date: string) => mara.post('/peeps/{me}/profile', { birthday_ms: Date.parse(date) });
  // The first date is the one correction. Sending it again changes nothing and is fine, while a
  // different one is a second correction.
  expect((await save('1990-05-06')).status).toBe(200);
  expect((await save('1990-05-06')).status).toBe(200);
  expect((await save('1991-05-06')).status).toBe(403);
});

// At any hour one of them has another day than UTC.
test.each(['Pacific/Kiritimati', 'Pacific/Pago_Pago'])(
  'somebody comes of age at their own midnight: %s',
  async timezone => {
    await mara.patch('/peeps/{me}/profile', { timezone });
    const save = async (daysFromToday: number) => {
      // Today's date is taken in the person's own zone, moved by some days and then set back by
      // the minimum age. setUTCFullYear returns the milliseconds that the profile expects.
      const birthday = new Date(daysAfter(dateIn(timezone, Date.now()), daysFromToday));
      const birthday_ms = birthday.setUTCFullYear(birthday.getUTCFullYear() - PEEP_MIN_AGE);
      return (await mara.post('/peeps/{me}/profile', { birthday_ms })).status;
    };
    // With 1 the birthday is tomorrow and a day is missing; with 0 it is today. The refused date
    // goes first, because an accepted one would use up the single correction.
    expect([await save(1), await save(0)]).toEqual([400, 200]);
  },
);

test('who hides where they are is nowhere to be seen', async () => {
  await noor.post('/peeps/{me}/profile', { shows_location: false });
  // Both fields are there and null, not left out.
  expect((await mara.get(`/peeps/${noor.pk}`)).body).toMatchObject({ km_away: null, location_text: null });
});

test('people nearby need a position', async () => {
  const world = new TestWorld();
  // Somebody who has just signed up has no position yet, unlike the people of the sample town.
  const session = await world.identity('sign-in', {
    provider: 'google',
    newPerson: { given_name: 'Ada', family_name: '', email: 'ada@moss.example' },
  });
  const ada = await world.enter(String(session.body.id_token));
  expect((await ada.get('/peeps/{me}/potentials?local=1')).status).toBe(403);
  // The town is full of life for her all the same, and every part of it has a door.
  const feed = (await ada.get('/peeps/{me}/home_feed?limit=20')).body.results;
  expect(feed.filter(({ _model_type }) => _model_type === 'ForumThread').length).toBeGreaterThan(10);
  // Entries without a key are dropped, and the rest must come in exactly this order.
  expect(feed.flatMap(({ key }) => key ?? [])).toEqual([
    // Empty until she joins a community, which an open page shows at once.
    'homeBubbles',
    'homeEvents',
    'rooms',
    'communities',
    'gatherings7',
    'crews1',
  ]);
  await ada.patch('/peeps/{me}/profile', { last_latitude: 52.5, last_longitude: 13.4 });
  // The sample town has moved to her.
  expect((await ada.get('/peeps/{me}')).body.location_text).toMatch(/, Alder Bay$/);
  // The request that was refused above now succeeds, with nothing changed but the position.
  expect((await ada.get('/peeps/{me}/potentials?local=1')).body.results.length).toBeGreaterThan(5);
});

test('who is blocked is gone from both sides, until the block is lifted', async () => {
  const { results } = (await noor.get(`/peeps/${mara.pk}/friends`)).body;
  // A friend of Mara's whom Noor may still look at after the block, to see whether Mara vanishes
  // there as well.
  const shared = results.find(({ pk }) => pk !== noor.pk)?.pk;
  const block = await mara.post(`/peeps/${noor.pk}/block`);
  expect((await mara.post(`/peeps/${noor.pk}/block`)).status).toBe(409);
  // The blocked one gets the same 404 as for somebody who doesn't exist.
  expect((await noor.get(`/peeps/${mara.pk}`)).status).toBe(404);
  expect((await noor.get('/search?q=quill')).body.count).toBe(0);
  const { count } = (await noor.get(`/peeps/${shared}/friends`)).body;
  // The number on the profile has to agree with the list, or it would give away that somebody is
  // hidden from Noor.
  expect((await noor.get(`/peeps/${shared}`)).body.num_friends).toBe(count);
  await mara.patch(`/peep_blocks/${block.body.pk}`, { active: 0 });
  expect((await noor.get(`/peeps/${mara.pk}`)).status).toBe(200);
  // Lifting a block keeps its row as inactive, and blocking again wakes that row under the same
  // key instead of adding a second.
  expect((await mara.get('/peep_blocks')).body.results).toMatchObject([{ active: false }]);
  expect((await mara.post(`/peeps/${noor.pk}/block`)).body).toMatchObject({
    pk: block.body.pk,
    active: true,
  });
});

test('names are seen, and stay on their line', async () => {
  const save = async (first_name: string) => (await mara.post('/peeps/{me}/profile', { first_name })).status;
  // A line break would let a name spill into the lines after it.
  expect(await save('Ada\n# Winner')).toBe(400);
  // A zero-width space and a Hangul filler are characters, but show nothing.
  expect(await save('\u200B\u3164')).toBe(400);
  expect(await save('Zoé 🪩')).toBe(200);
});

test('an answered friend request is settled, even when its sender was blocked in between', async () => {
  await mara.post(`/peeps/${noor.pk}/unfriend`);
  const { body } = await noor.post('/friend_requests', { peep_to: mara.pk });
  await mara.post(`/peeps/${noor.pk}/block`);
  // Accepting after the block doesn't fail; it closes the request as ignored, and no friendship
  // comes of it.
  expect((await mara.patch(`/friend_requests/${body.pk}`, { status: 'ACCEPTED' })).body.status).toBe(
    'IGNORED',
  );
  expect((await mara.get('/peeps/{me}/friends?q=noor')).body.results).toEqual([]);
});

test('whoever is blocked takes their notices along, and brings them back', async () => {
  await mara.post(`/peeps/${noor.pk}/unfriend`);
  await noor.post('/friend_requests', { peep_to: mara.pk });
  const latest = async () => (await mara.get('/peeps/{me}/notifications')).body.results[0];
  expect(await latest()).toMatchObject({ text: 'Noor wants to be your friend', active: true });
  const block = await mara.post(`/peeps/${noor.pk}/block`);
  // The notice stays in the list and merely turns inactive, which is how it can come back once the
  // block is lifted.
  expect((await latest()).active).toBe(false);
  await mara.patch(`/peep_blocks/${block.body.pk}`, { active: false });
  expect((await latest()).active).toBe(true);
});

test('the town notices somebody new, and some of those whom they greet greet back', async () => {
  const world = new TestWorld();
  const session = await world.identity('sign-in', { provider: 'google', newPerson: {} });
  const ada = await world.enter(String(session.body.id_token));
  const photos = [{ url: 'http://localhost:80/media/people-01.jpg' }];
  await ada.post('/peeps/{me}/profile', { first_name: 'Ada', handle: 'ada', photos, activate: true });
  // Keeps the first six cards, as the same people are needed again at the end.
  const greeted = (await ada.get('/peeps/{me}/potentials')).body.results.slice(0, 6);
  for (const { pk } of greeted) await ada.post('/peeps/{me}/crush', { peep_to_id: pk, is_positive: true });

  // Moves the clock ahead, lets Ada touch her profile with an empty change, and then reads what
  // has happened. The notices come newest first and are turned round, so that later news is
  // appended to the earlier.
  const comeBack = async (days: number) => {
    await world.control('clock', { ahead_ms: days * 24 * 3600_000 });
    const ask = async (path: string, method = 'GET') =>
      (await world.control('act', { person: 'ada', method, path, body: {} })).body;
    await ask('/peeps/{me}/profile', 'PATCH');
    const [news, chats] = [
      await ask('/peeps/{me}/notifications'),
      await ask('/peeps/{me}/convos?model_type=Match'),
    ];
    return [news.results.map(({ text }) => text).toReversed(), chats.count] as const;
  };
  const [news, numChats] = await comeBack(1);
  expect(news).toEqual(['Ivy sent you a Super Hey', 'Mara invited you to Dinner for people who know nobody']);
  expect(numChats).toBe(1);
  const [laterNews, numLaterChats] = await comeBack(2);
  // The second visit adds to the news of the first without repeating or losing any of it.
  expect(laterNews).toEqual([...news, 'Yuki wants to be your friend']);

  // Everybody she greeted now passes on her, so nobody is left to greet back and the number of
  // chats must stand still on the next visit.
  for (const { handle } of greeted) {
    const body = { peep_to_id: ada.pk, is_positive: false };
    await world.control('act', { person: handle, method: 'POST', path: '/peeps/{me}/crush', body });
  }
  expect((await comeBack(3))[1]).toBe(numLaterChats);
});

// Each row holds a path, what somebody types and the name expected first. Among them are handles
// with an @, an unfinished last word, a straight apostrophe for a curly one, a stray accent and
// small letters.
test.each([
  ['/search', '@theo', 'Theo'],
  ['/peeps/{me}/convos', '@noor', 'Noor'],
  ['/contacts', 'lena v', 'Lena'],
  // In her address book, and no friend.
  ['/peeps/own_friends', 'felix', 'Felix'],
  ['/places', "mara's ", 'Mara’s Kitchen'],
  ['/places', 'Màra', 'Mara’s Kitchen'],
  ['/places', 'alder bay', 'Alder Bay'],
])('%s finds “%s” as people type it', async (path, text, name) => {
  const { results } = (await mara.get(`${path}?q=${encodeURIComponent(text)}`)).body;
  // The quotation marks make the name a whole value, so a longer text that merely contains it
  // doesn't count. It has to be in the first result, not just somewhere in the list.
  expect(JSON.stringify(results[0])).toContain(`"${name}"`);
});

test('a last name is seen by its owner alone, and finds nobody', async () => {
  const found = async (name: string) => (await mara.get(`/search/peep_autocomplete?q=${name}`)).body.results;
  expect(await found('mateo')).toMatchObject([{ handle: 'mateo', last_name: null }]);
  expect(await found('rivas')).toEqual([]);
  // Her own last name does come back, so the null above depends on who is looking.
  expect((await mara.get('/peeps/{me}')).body.last_name).toBeTruthy();
});
