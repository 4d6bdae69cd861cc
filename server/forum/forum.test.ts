/*
 * Drives the forum and community endpoints as mara, theo and noor, and checks what the responses
 * and notices say. Before a test runs, a new TestWorld is made and theo posts a thread in
 * community 1 that names mara; its key is shared through `thread`. That setup already leaves mara
 * with a notice, so tests that count notices take a reading first and compare the difference.
 * Rights are checked by sending the same kind of request as different people, with noor as the
 * moderator.
 */
import { lexer, type Tokens } from 'marked';
import { beforeEach, expect, test } from 'vitest';

import { TestWorld, type TestPerson } from '../testClient';

let world: TestWorld;
let mara: TestPerson;
let theo: TestPerson;
let noor: TestPerson;
let thread: number;
beforeEach(async () => {
  world = new TestWorld();
  [mara, theo, noor] = await Promise.all([world.as('mara'), world.as('theo'), world.as('noor')]);
  thread = (
    await theo.post('/forum_threads', { message: 'Hi @mara', bubble_id: 1, show_on_timeline: 'true' })
  ).body.pk;
});

/**
 * Gives the body whatever the status was, so a thread that is gone shows as `status_code: 404` in
 * it.
 */
const read = async (person = mara) => (await person.get(`/forum_threads/${thread}`)).body;

test('comments count at the post, replies at the comment that they answer', async () => {
  const comment = await mara.post(`/forum_threads/${thread}/comments`, { message: 'Welcome!' });
  await theo.post(`/forum_threads/${thread}/comments`, {
    message: 'Thanks',
    parent_comment_id: comment.body.pk,
  });
  expect(await read()).toMatchObject({ total_comments: 1 });
  // toMatchObject wants arrays of equal length, so this would fail if the reply also came as a
  // result of its own.
  expect((await mara.get(`/forum_threads/${thread}/comments`)).body.results).toMatchObject([
    { message: 'Welcome!', num_child_comments: 1, child_comments: [{ message: 'Thanks' }] },
  ]);
});

test('a picture for an album alone stands on its author’s page while they show it there, and in no forum', async () => {
  const picture = { message: 'Dawn', bubble_id: 1, album_only: 'true', show_on_timeline: 'true' };
  const { pk } = (await theo.post('/forum_threads', picture)).body;
  const isIn = async (list: string) =>
    (await mara.get(list)).body.results.some((post: { pk: number }) => post.pk === pk);
  const page = `/peeps/${theo.pk}/timeline`;
  // `listed` drops album_only posts while `timelineOf` doesn't, hence the same post is on the page
  // and absent from the forum.
  expect([await isIn(page), await isIn('/forum_threads?bubble_id=1')]).toEqual([true, false]);
  // A false that was sent must be stored: the handler goes by the presence of the field, not by
  // its truth.
  await theo.patch(`/forum_threads/${pk}`, { show_on_timeline: false });
  expect(await isIn(page)).toBe(false);
});

test('a sentence may end behind a handle, and a handle in a full stop', async () => {
  const named = async () =>
    (await mara.post('/forum_threads', { message: 'Thanks @theo.', bubble_id: 1 })).body.peep_tags;
  expect(await named()).toMatchObject([{ handle: 'theo' }]);
  // From here on the captured text `theo.` is somebody's handle in full. The whole match is tried
  // before the one without the full stop, so noor is tagged and theo isn't.
  await noor.patch('/peeps/{me}/profile', { handle: 'theo.' });
  expect(await named()).toMatchObject([{ handle: 'theo.' }]);
});

test('what a moderator tells all members spares those who muted the community, unless it names them', async () => {
  await mara.post('/peeps/{me}/bubbles', { bubble_id: 1, joined_status: 'YES' });
  await theo.post('/peeps/{me}/bubbles', { bubble_id: 1, notifications_enabled: false });
  const countNotices = () =>
    Promise.all([mara, theo].map(async one => (await one.get('/peeps/{me}/notifications')).body.count ?? 0));
  const tell = async (message: string) => {
    const before = await countNotices();
    await noor.post('/forum_threads', { message, bubble_id: 1, notify_on_create: 'true' });
    return (await countNotices()).map((count, index) => count - before[index]);
  };
  // Mara gets 1 as a member with notices on, theo 0 because he muted the community. In the second
  // message his tag is added to the recipients past that filter.
  expect(await tell('Gates open at noon')).toEqual([1, 0]);
  expect(await tell('@theo has the keys')).toEqual([1, 1]);
});

test('an upvote counts once, however often it is sent, and the post’s author hears of it once', async () => {
  const vote = (status: string) => mara.post(`/forum_threads/${thread}/likes`, { status });
  const countNotices = async () => (await theo.get('/peeps/{me}/notifications')).body.count ?? 0;
  const before = await countNotices();
  await vote('UP');
  expect((await vote('UP')).body).toMatchObject({ has_liked: true, total_likes: 1 });
  expect((await vote('NEUTRAL')).body).toMatchObject({ has_liked: false, total_likes: 0 });
  // The like was withdrawn, so this inserts a new one, but the earlier notice with the same text
  // about the same thread keeps theo from getting a second.
  await vote('UP');
  expect(await countNotices()).toBe(before + 1);
});

test('whoever muted their post hears of no more upvotes', async () => {
  const vote = (person: TestPerson) => person.post(`/forum_threads/${thread}/likes`, { status: 'UP' });
  const countNotices = async () => (await theo.get('/peeps/{me}/notifications')).body.count;
  const before = (await countNotices()) ?? 0;
  await vote(mara);
  // Muting writes a followings row for theo, and the author's row is the one that likeThread
  // consults. Mara's vote before it gives the one notice, noor's after it gives none.
  await theo.post(`/forum_threads/${thread}/peep_forum_threads`, { notifications_enabled: false });
  await vote(noor);
  expect(await countNotices()).toBe(before + 1);
});

test('in the marketplace only friends vouch, and upvotes from before are gone', async () => {
  const vote = (person: TestPerson) => person.post(`/forum_threads/${thread}/likes`, { status: 'UP' });
  await Promise.all([vote(mara), vote(noor), vote(theo)]);
  const move = await theo.patch(`/forum_threads/${thread}`, { is_marketplace: true });
  expect(move.body).toMatchObject({ is_marketplace: true, total_likes: 0 });
  const answers = await Promise.all([vote(mara), vote(noor), vote(theo)]);
  // In order: mara is theo's friend, noor isn't, and theo can't vouch for himself.
  expect(answers.map(({ status }) => status)).toEqual([200, 403, 403]);
});

test('a new community is its maker’s alone until it was reviewed', async () => {
  const { body } = await theo.post('/bubbles', { display_name: 'Soup lovers', info: 'Hot' });
  const post = await theo.post('/forum_threads', { message: 'Hot, @mara!', bubble_id: body.pk });
  await theo.post(`/forum_threads/${post.body.pk}/comments`, { message: 'Hotter, @mara!' });
  const { body: notices } = await mara.get('/peeps/{me}/notifications');
  // The notices are searched as one string, so the community's name or the comment's text would be
  // found in a nested field too.
  expect(JSON.stringify(notices)).not.toMatch(/Soup lovers|Hotter/);
  const chat = await theo.post('/convos', { name: 'Tonight', bubble_ids: [body.pk] });
  const lunch = { name: 'Lunch', datetime_start: '2030-06-01T12:00:00.000Z', bubble_ids: [body.pk] };
  await theo.post('/gatherings', lunch);
  const titles = async (person: TestPerson, path: string) =>
    (await person.get(path)).body.results.map(({ title }) => title);
  // Six probes for one person: status of the community, status of the post, search hits,
  // communities shown on the chat, and whether two titled entries turn up in the forum and in the
  // hub. The order must match the expected rows below.
  const find = async (person: TestPerson) => [
    (await person.get(`/bubbles/${body.pk}`)).status,
    (await person.get(`/forum_threads/${post.body.pk}`)).status,
    (await person.get('/bubbles?q=soup')).body.count,
    ((await person.get(`/convos/${chat.body.pk}`)).body.huddle_bubbles as object[]).length,
    (await titles(person, `/forum_threads?bubble_id=${body.pk}`)).includes('Gatherings in Soup lovers'),
    (await titles(person, `/bubbles/${body.pk}/hub`)).includes('Friends around Soup lovers'),
  ];
  expect([await find(theo), await find(mara)]).toEqual([
    [200, 200, 1, 1, true, false],
    [403, 404, 0, 0, false, false],
  ]);
  // 3,600,000 ms are one hour, after which the community is open to mara and its hub has the entry
  // that even the maker lacked before.
  await world.control('clock', { ahead_ms: 3600_000 });
  expect(await find(await world.as('mara'))).toEqual([200, 200, 1, 1, true, true]);
});

test('a community that changes keeps what its maker left alone', async () => {
  const texts = { info: 'Hot', community_guidelines: 'Bring a bowl', tags_text: 'soup' };
  const { pk } = (await theo.post('/bubbles', { display_name: 'Soup lovers', ...texts })).body;
  await theo.patch(`/bubbles/${pk}`, { display_name: 'Stew lovers' });
  // An empty text is a value that was sent, so it clears the tags, unlike a field that is left
  // out.
  const changed = await theo.patch(`/bubbles/${pk}`, { tags_text: '' });
  expect(changed.body).toMatchObject({ display_name: 'Stew lovers', ...texts, tags_text: '' });
});

test('moderators of the community may delete a post, and it leaves every list', async () => {
  expect((await mara.delete(`/forum_threads/${thread}`)).status).toBe(403);
  expect((await noor.delete(`/forum_threads/${thread}`)).status).toBe(200);
  // The high limit keeps paging from hiding the post, which would let the check pass for the wrong
  // reason.
  const { body } = await theo.get('/forum_threads?bubble_id=1&limit=100');
  expect(body.results.map(({ pk }) => pk)).not.toContain(thread);
  expect(await read()).toMatchObject({ status_code: 404 });
});

test('who is named in a post hears of it', async () => {
  const { body } = await mara.get('/peeps/{me}/notifications');
  expect(body.results[0].text_md).toContain('**Theo** mentioned you in **Lanternfall**');
  // A post with a plan and no community takes the plan's name as its place. The question mark
  // can't be part of a handle, so the tag is still found.
  await mara.post('/forum_threads', { plan_id: 2, message: 'Soup for you, @theo?' });
  const { body: his } = await theo.get('/peeps/{me}/notifications');
  expect(his.results[0].text_md).toBe('**Mara** mentioned you in **Sunrise Swim & Soup**');
});

// The first row is full of characters that Markdown could take as markup or a link. The second is
// 500 characters long and keeps 28 × 5 = 140 of them before the dots.
test.each([
  ['I <3 *this*, @night_owl: www.site.com', 'I <3 *this*, @night_owl: www.site.com'],
  ['soup '.repeat(100), `${'soup '.repeat(28)}...`],
])('the notice about the comment "%s" quotes it as it was typed', async (message, quoted) => {
  await mara.post(`/forum_threads/${thread}/comments`, { message });
  const [notice] = (await theo.get('/peeps/{me}/notifications')).body.results;
  const [{ tokens }] = lexer(String(notice.text_md)) as Tokens.Paragraph[];
  // An em, link or html token here would mean that typed characters were read as markup. The
  // strong one is the commenter's name.
  expect(new Set(tokens.map(({ type }) => type))).toEqual(new Set(['strong', 'text', 'escape']));
  expect(tokens.map(token => (token as Tokens.Text).text).join('')).toBe(`Mara commented: ${quoted}`);
  expect(notice.text).toBe(`Mara commented: ${quoted}`);
});

test('joining, moderating and leaving a community follow the ranks', async () => {
  const own = (person: TestPerson, payload: object) =>
    person.post('/peeps/{me}/bubbles', { bubble_id: 1, ...payload });
  const level = (person: TestPerson, peep_id: number, access_level: string) =>
    person.post('/bubbles/1/update_peep_access_level', { peep_id, access_level });
  expect((await own(theo, { joined_status: 'MAYBE' })).body.peep_bubbles).toMatchObject([
    { access_level: 'STANDARD', joined_status: 'MAYBE', can_moderate: false },
  ]);
  expect((await own(theo, { access_level: 'ADMIN' })).status).toBe(400);
  expect((await level(theo, noor.pk, 'REMOVED')).status).toBe(403);
  // Somebody may only post here, and has to go all the same.
  const { pk: guest } = await world.as('sam');
  expect((await level(noor, guest, 'MOD')).status).toBe(400);
  expect((await level(noor, guest, 'REMOVED')).body).toMatchObject({ access_level: 'REMOVED' });
  expect((await level(noor, theo.pk, 'REMOVED')).body).toMatchObject({
    access_level: 'REMOVED',
    joined_status: null,
  });
  // Saying NO after a removal mustn't wipe the removal, or leaving and joining again would be a
  // way back in.
  await own(theo, { joined_status: 'NO' });
  expect((await own(theo, { joined_status: 'YES' })).status).toBe(403);
  const { results } = (await noor.get('/bubbles/1/peep_bubbles?search=theo')).body;
  expect(results).toMatchObject([{ access_level: 'REMOVED' }]);
  const newest = async () => (await theo.get('/peeps/{me}/notifications')).body.results[0];
  expect((await level(noor, theo.pk, 'STANDARD')).status).toBe(200);
  expect(await newest()).toMatchObject({ text: 'You’re a Member of Lanternfall now' });
  await level(noor, theo.pk, 'MOD');
  expect(await newest()).toMatchObject({ text: 'You’re a Mod of Lanternfall now' });
  // An owner who joins once more keeps the rank OWNER rather than falling to STANDARD.
  expect((await own(noor, { joined_status: 'YES' })).body.peep_bubbles).toMatchObject([
    { access_level: 'OWNER' },
  ]);
});
