/*
 * Exercises the server from the outside, mostly by sending requests as a signed-in person and
 * comparing status and body. Each test starts with a new TestWorld, so changes to people, chats or
 * settings don't reach the next one. A few tests go below the API and call `app.inject`,
 * `keepFile` or `saveWorld` directly, where a raw body, a broken stream or an awkward name is
 * needed. The upload folder lies on disk outside the worlds, so tests that store files there must
 * mind what they leave.
 */
import { readdir, rm } from 'node:fs/promises';
import { basename, join } from 'node:path';
import { Readable } from 'node:stream';
import sharp from 'sharp';
import { beforeEach, expect, test } from 'vitest';

import { keepFile, UPLOADS_FOLDER } from './http/media';
import { app, TestWorld, type Shown, type TestPerson } from './testClient';
import { saveWorld } from './world/storage';
import { World } from './world/world';

let world: TestWorld;
let mara: TestPerson;
beforeEach(async () => {
  world = new TestWorld();
  mara = await world.as('mara');
});

/**
 * The port is written out because the server's links contain it. Comparisons are made on strings
 * for that reason: a URL object would drop the default port 80.
 */
const API = 'http://localhost:80';

// Follows `next` from page to page until it is null, and collects the keys on the way.
test('pages follow one another to the end; addresses keep the query', async () => {
  const seen: unknown[] = [];
  let path: string | null = '/search?q=a&limit=7';
  let total = 0;
  while (path) {
    const { body }: { body: Shown } = await mara.get(path);
    seen.push(...body.results.map(({ pk }) => pk));
    total = body.count;
    if (body.next) expect(body.next.startsWith(`${API}/api/v4_7/search?q=a&limit=7`)).toBe(true);
    // `next` is a full address, while `mara.get` takes a path below the API prefix, so the prefix
    // is cut off. A null passes through and ends the loop.
    path = body.next && body.next.slice(`${API}/api/v4_7`.length);
  }
  // Guards the test itself: with seven results or fewer there would be no second page to follow.
  expect(total).toBeGreaterThan(7);
  expect(seen).toHaveLength(total);
  // Together with the length check this rules out both gaps and entries that show up on two pages.
  expect(new Set(seen).size).toBe(total);
});

// The message holds two links. The one with a local network address comes back with the host that
// this reader uses, the other one stays as it was written.
test('a link leads each reader to the server by the address that they know', async () => {
  const { body: chats } = await mara.get('/peeps/{me}/convos');
  const message = 'http://192.168.1.5:80/links/x7Fq or http://zephora.test/links/x7Fq';
  const { body } = await mara.post('/peeps/{me}/messages', { convo_id: chats.results[0].pk, message });
  expect(body.message).toBe(`${API}/links/x7Fq or http://zephora.test/links/x7Fq`);
});

test('a map that is open when the town moves to its visitor shows the land there', async () => {
  // A raw request has to carry the world's cookie, so that it meets the same world as the requests
  // of `mara`.
  const get = (url: string) => app.inject({ url, headers: { cookie: world.cookie } });
  const { sources } = (await get('/map/style.json')).json<{ sources: { composite: { tiles: string[] } } }>();
  // Parsing the tile template as a URL encodes its opening brace as %7B. Everything from there on
  // is replaced by one fixed tile: zoom 10, column 550, row 335, which covers latitude 52.5 and
  // longitude 13.4.
  const visitorsTile = new URL(sources.composite.tiles[0]).pathname.replace(/%7Bz.*/, '10/550/335.pbf');
  const before = await get(visitorsTile);
  await mara.patch('/peeps/{me}/profile', { last_latitude: 52.5, last_longitude: 13.4 });
  const after = await get(visitorsTile);
  // Size serves as the sign of drawn land. The tile's address is the same before and after the
  // move, so a cached copy would keep the old picture, hence the no-store.
  expect(after.rawPayload.length).toBeGreaterThan(before.rawPayload.length);
  expect(after.headers['cache-control']).toBe('no-store');
});

test('an answer carries the counters that were asked for, and only those', async () => {
  const { body } = await mara.get('/peeps/{me}?__peep_meta=num_supercrushes_left,new_notif_count');
  expect(body.__peep_meta).toEqual({ num_supercrushes_left: 3, new_notif_count: 1 });
  expect((await mara.get('/peeps/{me}')).body).not.toHaveProperty('__peep_meta');
  // 'constructor' exists on every plain object by inheritance, so a lookup that doesn't check for
  // own names would find something.
  expect((await mara.get('/peeps/{me}?__peep_meta=constructor')).body.__peep_meta).toEqual({});
});

// Bodies that parse well but have the wrong shape inside. 1e300 is a valid number, yet far beyond
// what a Date can hold.
test.each<[string, 'post' | 'patch', string, unknown]>([
  ['a list', 'post', '/looks/', []],
  ['nothing among contacts', 'post', '/contacts', { contacts: [null] }],
  ['nothing among looks', 'post', '/looks/', { looks: [null] }],
  ['a photo that is none', 'post', '/peeps/{me}/upload_photo', { image: { url: '/media/oko.jpg' } }],
  ['photos without an id', 'post', '/peeps/{me}/profile', { photos: [null] }],
  ['a birthday at the end of time', 'post', '/peeps/{me}/profile', { birthday_ms: 1e300 }],
  ['days that are numbers', 'patch', '/plans/1', { peep_plans: [5] }],
])('%s is refused, and the server goes on', async (_, method, path, payload) => {
  // Plan 1 is not open to `mara`, who gets a 403 for deleting it in a later table. Camila is used
  // so that the payload is what decides the answer.
  const person = path.startsWith('/plans') ? await world.as('camila') : mara;
  expect((await person[method](path, payload as object)).status).toBe(400);
});

// 400 characters exceed the usual limit of 255 for a file name, so writing such a world fails on
// common file systems.
test('a world with an endless name stops nobody from keeping the others', () => {
  expect(() => saveWorld('x'.repeat(400), new World())).not.toThrow();
});

// 'Theo' differs from the existing handle 'theo' only in its capital letter and still counts as
// taken.
test.each<[string, 'get' | 'post' | 'patch' | 'delete', string, object | undefined, number]>([
  ['reads somebody’s own profile', 'get', '/peeps/2/profile', undefined, 403],
  ['writes in somebody’s name', 'post', '/peeps/2/messages', { convo_id: 1, message: 'hi' }, 403],
  ['edits a community as a member', 'patch', '/bubbles/1', { display_name: 'Mine' }, 403],
  ['deletes somebody’s post', 'delete', '/forum_threads/5', undefined, 403],
  ['deletes somebody’s event', 'delete', '/plans/1', undefined, 403],
  ['looks for a person who does not exist', 'get', '/peeps/999', undefined, 404],
  ['asks for words where a number belongs', 'get', '/search?limit=many', undefined, 400],
  ['takes a handle that is taken', 'patch', '/peeps/{me}/profile', { handle: 'Theo' }, 400],
])('who %s is refused', async (_, method, path, payload, status) => {
  const { status: answered, body } = await mara[method](path, payload);
  // Compares the HTTP status and the copy of it in the body in one go, so a failure prints both.
  expect({ answered, status_code: body.status_code }).toEqual({ answered: status, status_code: status });
  expect(body.detail).toMatch(/[a-z]+.*\.$/i);
});

// To an outsider the chat itself is reported as not found, but asking for its messages is
// forbidden. The request by `theo` comes first to show that the chat does exist.
test('a chat of two people is closed to everybody else', async () => {
  const theo = await world.as('theo');
  const [chat] = (await theo.get('/convos/recent_matches')).body.results;
  expect((await theo.get(`/convos/${chat.pk}`)).status).toBe(200);
  expect((await mara.get(`/convos/${chat.pk}`)).status).toBe(404);
  expect((await mara.get(`/peeps/{me}/messages?convo_id=${chat.pk}`)).status).toBe(403);
});

test('nobody sees private data of others', async () => {
  const { body } = await mara.get('/peeps/handle/theo');
  expect(body).not.toHaveProperty('email');
  expect(body).not.toHaveProperty('phone_number');
  expect(JSON.stringify((await mara.get('/peeps/{me}/home_feed')).body)).not.toContain(
    'theo@zephora.example',
  );
});

test('worlds know nothing of one another', async () => {
  await mara.patch('/peeps/{me}/profile', { handle: 'mara.elsewhere' });
  const other = await new TestWorld().as('mara');
  expect((await other.get('/peeps/{me}')).body.handle).toBe('mara');
  // A lone percent sign is invalid encoding, and decoding it throws. The request must be answered
  // all the same.
  expect((await world.send('GET', '/control/log', undefined, { cookie: 'world=%' })).status).toBe(200);
});

test('a refused request leaves no trace', async () => {
  const before = (await mara.get('/peeps/{me}/convos')).body.count;
  const huddle = { name: 'Half a chat', join_req_type: 'PHOTO', bubble_ids: '[]' };
  expect((await mara.post('/convos', huddle)).status).toBe(400);
  // An equal count shows that the chat wasn't stored before the refusal.
  expect((await mara.get('/peeps/{me}/convos')).body.count).toBe(before);
});

const times = { lower: '2030-06-01T18:00:00.000Z', upper: '2030-06-01T19:00:00.000Z' };
const place = { location_name: 'My kitchen', location_point: { lat: 52.5, lng: 13.4 } };
// Covers requests that create something. The key decides, not the content: the same payload under
// another key must yield a new pk.
test.each([
  ['/plans', { times, ...place }],
  ['/convos', { name: 'Soup', join_req_type: 'NONE', bubble_ids: '[]' }],
  ['/gatherings', { name: 'Soup', timezone: 'UTC', datetime_start: times.lower, datetime_end: times.upper }],
  ['/gatherings/create_crew', { bubble_id: 1 }],
  ['/plans/1/responses', { text: 'Take me along!' }],
  ['/bubbles', { display_name: 'Soup lovers' }],
  ['/forum_threads', { message: 'Anybody for soup?' }],
  ['/forum_threads', { bubble_suggestion: { name: 'Soup night' } }],
  ['/forum_threads/1/comments', { message: 'Me!' }],
  ['/peeps/{me}/flag', { flag_type: 'SPAM', peep_id: 3 }],
])('what is sent to %s once more under its key is made once: %o', async (path, payload) => {
  const send = async (key: string) => {
    const { status, body } = await mara.post(path, payload, { 'idempotency-key': key });
    expect(status).toBe(200);
    return body.pk;
  };
  const first = await send('one');
  expect(await send('one')).toBe(first);
  expect(await send('another')).not.toBe(first);
});

// A key replays an answer only as long as its result still stands. Once the pulse has expired, the
// old key makes a new one.
test('what one did before and has undone since happens again under the old key', async () => {
  const [key, text] = [{ 'idempotency-key': 'one' }, 'Soup?'];
  const first = (await mara.post('/pulses', { text }, key)).body.pk;
  expect((await mara.post('/pulses', { text }, key)).body.pk).toBe(first);
  await mara.post(`/pulses/${first}/expire`);
  expect((await mara.post('/pulses', { text }, key)).body.pk).not.toBe(first);

  // Reads `huddle`, which is declared further down. That works because the first call comes after
  // the declaration has run.
  const member = async (path: string) =>
    (await mara.post(`/convos/${huddle}/${path}`, {}, key)).body.is_member;
  const huddle = (await mara.get('/huddles')).body.results.find(
    one => !one.is_member && one.join_req_type === 'NONE',
  )?.pk;
  // The awaits run one after the other, so the order is join, leave, join. A replayed first answer
  // couldn't be told from a real one here, but a leave that was mixed up with the join would
  // return true.
  expect([await member('join'), await member('leave'), await member('join')]).toEqual([true, false, true]);
});

test('a body that breaks off is its sender’s mistake', async () => {
  // One payload serves both types: it is no JSON, and as a form it opens a part that never ends.
  for (const type of ['application/json', 'multipart/form-data; boundary=x']) {
    const headers = { 'content-type': type };
    const url = '/api/v4_7/peeps';
    expect((await app.inject({ method: 'POST', url, headers, payload: '--x\r\n{' })).statusCode).toBe(400);
  }
});

test('a form’s text may be as long as its field allows, however many lines it has', async () => {
  // 399 times five characters plus five make 2000. A form sends each line break as two characters,
  // so 2399 travel, and the field has to be measured and returned with single ones.
  const description = `${'Soup\n'.repeat(399)}Soup!`;
  const form = new FormData();
  for (const [name, value] of Object.entries({ name: 'Menu', description })) form.append(name, value);
  expect((await mara.post('/convos', form)).body).toMatchObject({ description });
});

test('a photo is kept as what it is, and nothing else passes for one', async () => {
  // Just enough of a PNG: the signature, then the width at byte 16 and the height at byte 20.
  const png = Buffer.alloc(64);
  png.write('\x89PNG\r\n\x1a\n', 'latin1');
  png.writeUInt32BE(300, 16);
  png.writeUInt32BE(200, 20);
  const upload = (content: Buffer) => {
    const form = new FormData();
    // Type and file name both claim a JPEG. The stored address must end in .png, so the content
    // decides.
    form.append('image', new Blob([new Uint8Array(content)], { type: 'image/jpeg' }), 'peep_1.jpg');
    return mara.post('/peeps/{me}/upload_photo', form);
  };
  const photo = await upload(png);
  expect(photo.body.image_url).toMatch(/^http:\/\/localhost:80\/media\/uploads\/[\w-]+\.png$/);
  // Its address doesn't make it somebody else's.
  const photos = [{ url: photo.body.image_url }];
  const theo = await world.as('theo');
  expect((await theo.post('/peeps/{me}/profile', { photos })).status).toBe(400);
  // The folder outlives the test's world, so the stored photo is removed by hand.
  await rm(join(UPLOADS_FOLDER, basename(String(photo.body.image_url))));
  // 100 bytes, longer than the accepted picture, so its length can't be the reason for the
  // refusal.
  const script = await upload(Buffer.from('<script>alert(1)</script>'.repeat(4)));
  expect(script.body).toMatchObject({
    status_code: 400,
    detail: expect.stringContaining('no photo or video'),
  });
});

test('an upload that breaks off leaves nothing behind', async () => {
  const before = await readdir(UPLOADS_FOLDER);
  // Delivers one chunk and then fails, so the stream breaks after data has already arrived.
  const photo = async function* () {
    yield Buffer.alloc(64);
    throw new Error('The line is dead.');
  };
  await expect(keepFile(Readable.from(photo()))).rejects.toThrow('dead');
  expect(await readdir(UPLOADS_FOLDER)).toEqual(before);
});

test('an upright photo that a phone has stored lying counts as upright', async () => {
  const lying = sharp({ create: { width: 40, height: 30, channels: 3, background: 'red' } });
  // Orientation 6 tells viewers to turn the picture by 90 degrees. Stored as 40 by 30, it is seen
  // as 30 by 40, and 30 / 40 gives 0.75.
  const photo = await lying.withMetadata({ orientation: 6 }).jpeg().toBuffer();
  expect((await keepFile(Readable.from([photo]))).aspectRatio).toBe(0.75);
});

// The fault is used up by the first request, and the second one succeeds. The log keeps the failed
// call under its full path but must not contain the person's token.
test('tests can make requests fail and read what was asked', async () => {
  await world.control('faults', { path: '/app_config', status: 503 });
  expect((await mara.get('/app_config')).status).toBe(503);
  expect((await mara.get('/app_config')).status).toBe(200);
  const log = await world.send('GET', '/control/log');
  expect(JSON.stringify(log.body)).not.toContain(mara.idToken);
  expect(log.body).toContainEqual(expect.objectContaining({ path: '/api/v4_7/app_config', status: 503 }));
});
