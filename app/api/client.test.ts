/*
 * Checks how the client sends, repeats, orders, logs and gives up its requests, against a fake
 * server that records each call. The identity, the background task and the device's store are
 * mocked, so a test decides which credential there is, whether the user was away and what outlasts
 * a restart. Before each test one answered POST teaches the client how the server treats repeated
 * requests; then the recorded calls are emptied. The clients under test share module state and the
 * device's map, so a test that changes the clock has to put it back.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { fakeServer } from '../../test/fakeServer';
import { serverNow, setClock } from '../foundation/clock';
import { HttpError } from '../foundation/errors';
import { finish, followAbsence } from '../platform/backgroundTask';
import { IdentityError } from '../platform/identity';
import { endSession, zephoraDelete, zephoraJsonGet, zephoraJsonPost, zephoraJsonSwitch } from './client';
import { MultipartForm } from './MultipartForm';

/**
 * Mock factories run before the imports of this file, so what they refer to has to be hoisted with
 * them.
 */
const getIdToken = vi.hoisted(() => vi.fn<() => Promise<string | null>>());
// Only `getIdToken` is replaced. The real types module is spread in, because the tests throw its
// `IdentityError` themselves.
vi.mock('../platform/identity', async () => ({
  ...(await vi.importActual('../platform/identity/types')),
  identity: { getIdToken },
}));
// `finish` hands its work through and is a spy, so that its calls can be counted. `followAbsence`
// reports that nobody left the app, unless a test overrides it for one request.
vi.mock('../platform/backgroundTask', () => ({
  finish: vi.fn((work: Promise<unknown>) => work),
  followAbsence: vi.fn(() => async () => false),
  stayAwake: (work: Promise<unknown>) => work,
}));

/**
 * Stands for the device's storage. It lives in this file and not in a module under test, so
 * `vi.resetModules()` leaves it alone, and it is not emptied between tests.
 */
const device = vi.hoisted(() => new Map<string, string>());
vi.mock('../platform/deviceStore', () => ({
  deviceStore: {
    getItem: async (key: string) => device.get(key) ?? null,
    setItem: async (key: string, value: string) => void device.set(key, value),
  },
}));

const ME = { vxPk: 5, fbToken: 'social' };
let server: ReturnType<typeof fakeServer>;
let lines: string[];

beforeEach(async () => {
  server = fakeServer();
  getIdToken.mockResolvedValue('identity');
  // The server tells how it treats what comes twice.
  await zephoraJsonPost('/peeps', {}, ME);
  server.calls.length = 0;
  // The lines start empty and the spies come after the first POST, so its log lines are not among
  // them. Cutting 13 characters makes each line begin with its level, such as INFO.
  lines = [];
  for (const level of ['info', 'warn'] as const)
    vi.spyOn(console, level).mockImplementation((line: string) => void lines.push(line.slice(13)));
});

afterEach(() => void vi.useRealTimers());

/** The pauses between two tries take no time. */
function skipPauses() {
  // Only the two timeout functions are faked, so dates stay real. In this mode the clock jumps to
  // the next timer by itself, and a test can simply await a request that pauses between tries.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  vi.setTimerTickMode('nextTimerAsync');
}

// The identity wins over the social token, which is used only when there is no identity. Without a
// requester no credential is sent, even if an identity exists. The same must hold for GET, POST
// and DELETE, hence three equal headers.
test.each([
  ['an identity', ME, 'identity', 'FIREBASE_ID_TOKEN token=identity'],
  ['only a social token', ME, null, 'FB_ACCESS_TOKEN token=social'],
  ['neither', { vxPk: 5, fbToken: null }, null, undefined],
  ['an identity before the sign-in has ended', null, 'identity', undefined],
])('with %s', async (_, requester, idToken, credential) => {
  getIdToken.mockResolvedValue(idToken);
  await zephoraJsonGet('/plans/7', null, requester);
  await zephoraJsonPost('/plans/7', {}, requester);
  await zephoraDelete('/plans/7', requester);
  expect(server.calls.map(({ headers }) => headers.AUTHENTICATION)).toEqual(Array(3).fill(credential));
  expect(lines.join()).not.toMatch(/token=/);
});

test('every request leaves two numbered lines', async () => {
  await zephoraJsonGet('/plans', { b: 1, a: 'x y', c: undefined }, ME);
  await zephoraJsonPost('/plans/7', { name: 'Picnic', active: 1 }, ME, { patch: true });
  // The counter has already run for earlier requests, so the first number is read from the log and
  // the second request has to be one higher.
  const first = Number(lines[0].match(/-- (\d+)/)?.[1]);
  const url = 'http://zephora.test/api/v4_7/plans';
  // The query is sorted by name and leaves out what is undefined: b, a and c become `a=x%20y&b=1`.
  // In the body a text is logged as its length, "Picnic" as 6 characters, while a number stays
  // readable.
  expect(lines.map(line => line.replace(/in [\d.]+s$/, 'in time'))).toEqual([
    `INFO -- ${first} GET start ${url}?a=x%20y&b=1`,
    `INFO ----- ${first} GET end ${url}?a=x%20y&b=1 in time`,
    `INFO -- ${first + 1} PATCH start ${url}/7 with {\n\t"name": "6 characters",\n\t"active": 1\n}`,
    `INFO ----- ${first + 1} PATCH end ${url}/7 in time`,
  ]);
});

test('logged bodies are short, and nobody reads in them what a person wrote', async () => {
  const crush = { peep_to_id: 7, super_text: 'Dance?', referrers: Array(99).fill('Mara') };
  await zephoraJsonPost('/peeps/5/crush/', crush, ME);
  await zephoraJsonPost('/peeps/5/messages', new MultipartForm([['message', 'Dance?']]), ME);
  // The server gets the body whole; only the log is shortened. Its 99 referrers would go far
  // beyond the 500 characters at which the logged body ends.
  expect(server.calls[0].body).toEqual(crush);
  expect(lines[0].slice(lines[0].indexOf('{'))).toHaveLength(500);
  // Each request logs a start and an end, so index 2 is the start of the second one. Parts of a
  // form are masked like the fields of JSON.
  expect(lines[2]).toContain('{\n\t"message": "6 characters"\n}');
  expect(lines.join()).not.toMatch(/Dance|Mara/);
});

// A `detail` from the server is shown as it is. Without one, 404 has a sentence of its own and 500
// gets the general one with its code.
test.each([
  [400, { detail: 'The name is too long.' }, 'The name is too long.'],
  [404, {}, 'Sorry this content was removed!'],
  [500, {}, 'Sorry, something went wrong with code 500'],
])('status %s fails with a readable message', async (status, body, message) => {
  server.answerWith(body, status);
  const failure = new HttpError(message, status);
  await expect(zephoraJsonGet('/plans/7', null, ME)).rejects.toEqual(failure);
  await expect(zephoraJsonPost('/plans/7', {}, ME)).rejects.toEqual(failure);
  await expect(zephoraDelete('/plans/7', ME)).rejects.toEqual(failure);
});

test('a caller may read the status in the body', async () => {
  server.answerWith({ status_code: 404 }, 404);
  // With this option a 404 resolves with its body, where it would otherwise reject with an
  // `HttpError`.
  const body = await zephoraJsonGet('/peeps/7', null, ME, { handleStatusManually: true });
  expect(body).toEqual({ status_code: 404 });
});

test('a missing network and an abort are told apart', async () => {
  server.failWith(new TypeError('Failed to fetch'));
  await expect(zephoraJsonGet('/plans', null, ME)).rejects.toThrow('Network request failed');
  // Aborted before the request starts. The fake server would still fail with a `TypeError`, so the
  // name shows that the abort takes precedence over the missing network.
  const abortController = new AbortController();
  abortController.abort();
  await expect(zephoraJsonGet('/plans', null, ME, { abortController })).rejects.toMatchObject({
    name: 'AbortError',
  });
});

test('a line that died without a word fails like a missing one, what is large later and a video last', async () => {
  vi.useFakeTimers();
  // Nothing here settles by itself: a request ends only when its signal is aborted, and fails with
  // the signal's reason. Addresses that begin with `file:` are answered, so that the content of an
  // upload can be read.
  const answerNothing = async (url: string, { signal }: RequestInit = {}) => {
    if (url.startsWith('file:')) return new Response('content of a file');
    const breakOff = (fail: (error: unknown) => void) =>
      signal?.addEventListener('abort', () => fail(signal.reason));
    // This one dies in the midst of its answer.
    if (url.endsWith('/feed'))
      return new Response(new ReadableStream({ start: stream => breakOff(error => stream.error(error)) }));
    return new Promise((_, reject) => breakOff(reject));
  };
  vi.stubGlobal('fetch', answerNothing);
  const failures: unknown[] = [];
  const fail = (error: Error) => failures.push(error.message);
  zephoraJsonGet('/plans/7', null, ME).catch(fail);
  zephoraJsonGet('/feed', null, ME).catch(fail);
  zephoraJsonPost('/plans', {}, ME).catch(fail);
  // 30,000 names make a body of roughly 360,000 characters, which is given more time than the
  // small POST before it.
  zephoraJsonPost('/contacts', { contacts: Array(30_000).fill('Ada Okoye') }, ME).catch(fail);
  for (const type of ['image/jpeg', 'video/mp4']) {
    const file = { uri: 'file:taken', name: 'taken', type };
    zephoraJsonPost('/photos', new MultipartForm([['file', file]]), ME).catch(fail);
  }
  // The steps add up. After 45 seconds both GETs and the small POST have failed, after 345 the
  // contacts and the photo too, and after 2,145 the video, whose form allows 30 minutes.
  await vi.advanceTimersByTimeAsync(45_000);
  expect(failures).toEqual(Array(3).fill('Network request failed'));
  await vi.advanceTimersByTimeAsync(300_000);
  expect(failures).toHaveLength(5);
  await vi.advanceTimersByTimeAsync(1_800_000);
  expect(failures).toHaveLength(6);
});

// The third column is the error that may remain. An hour's difference is corrected fully, but 700
// ms lie within what the date header can't tell, so the device's own time is kept.
test.each([
  ['an hour fast', 3_600_000, 0],
  ['an hour slow', -3_600_000, 0],
  // Answers are dated to the second, and take a moment.
  ['right', 700, 700],
])('rooms open by the server’s time on a device whose clock is %s', async (_, aheadMs, errorMs) => {
  const serverMs = Date.parse('2026-07-20T18:00:00Z');
  setClock(() => serverMs + aheadMs);
  const date = new Date(serverMs).toUTCString();
  vi.stubGlobal('fetch', async () => Response.json({}, { headers: { date } }));
  await zephoraJsonGet('/spaces/7', null, ME);
  expect(serverNow()).toBe(serverMs + errorMs);
  setClock();
});

test('a form carries texts and files in their order, and leaves its type to the HTTP client', async () => {
  const image = { uri: 'file:///photo.jpg', type: 'image/jpeg', name: 'peep_5.jpg' };
  await zephoraJsonPost(
    '/convos',
    new MultipartForm([
      ['name', ''],
      ['private', false],
      ['plan_id', undefined],
      ['image', image],
    ]),
    ME,
  );
  // The empty name is kept, `false` becomes a text and the undefined `plan_id` is gone. No content
  // type is among the headers, because the HTTP client has to add the boundary between the parts
  // itself.
  expect(server.calls[0].body).toEqual([
    ['name', ''],
    ['private', 'false'],
    ['image', 'peep_5.jpg (image/jpeg)'],
  ]);
  expect(Object.keys(server.calls[0].headers)).toEqual(['Accept', 'Idempotency-Key', 'AUTHENTICATION']);
});

test('what got no answer is sent once more under its key, all else under a new one', async () => {
  skipPauses();
  const send = async (name: string) => {
    await zephoraJsonPost('/convos', new MultipartForm([['name', name]]), ME).catch(() => {});
    return server.calls.at(-1)?.headers['Idempotency-Key'];
  };
  server.failWith(new TypeError('Failed to fetch'));
  const lost = await send('Soup');
  const other = await send('Stew');
  server.answerWith({ pk: 7 });
  expect(await send('Soup')).toBe(lost);
  const next = await send('Soup');
  // Four members mean that the three keys differ and that none is missing, since `undefined` is
  // the fourth. The second "Soup" was answered, so the third is something new.
  expect(new Set([lost, other, next, undefined]).size).toBe(4);
});

test('a photo whose sender left the app goes out once they are back, under its key', async () => {
  skipPauses();
  // Returning true says that the user was away. The server recovers at the same moment, so the try
  // after the return succeeds. The override holds for one request; the later POST finds nobody
  // absent and fails.
  vi.mocked(followAbsence).mockReturnValueOnce(async () => {
    server.answerWith({ pk: 7 });
    return true;
  });
  server.failWith(new TypeError('Failed to fetch'));
  const photo = new MultipartForm([['image', { uri: 'file:///a.jpg', type: 'image/jpeg', name: 'a.jpg' }]]);
  expect(await zephoraJsonPost('/forum_threads', photo, ME)).toEqual({ pk: 7 });
  expect(new Set(server.calls.map(({ headers }) => headers['Idempotency-Key'])).size).toBe(1);
  server.failWith(new TypeError('Failed to fetch'));
  await expect(zephoraJsonPost('/forum_threads', photo, ME)).rejects.toThrow('Network request failed');
});

test('what was on its way when its reader left the app is asked for anew once they are back', async () => {
  vi.mocked(followAbsence).mockReturnValueOnce(async () => {
    server.answerWith({ pk: 7 });
    return true;
  });
  server.failWith(new TypeError('Failed to fetch'));
  expect(await zephoraJsonGet('/plans/7', null, ME)).toEqual({ pk: 7 });
  server.failWith(new TypeError('Failed to fetch'));
  await expect(zephoraJsonGet('/plans/7', null, ME)).rejects.toThrow('Network request failed');
});

test('what can’t be changed gives way to what its form says now', async () => {
  skipPauses();
  const send = (text: string) =>
    zephoraJsonPost('/forum_threads', { text }, ME, {
      formKey: 'post',
      // Compares the record that the server returns with what the form says now. A repeated key
      // may bring back the record of an earlier try.
      isAsSent: made => made.text === text,
    });
  server.failWith(new TypeError('Failed to fetch'));
  await expect(send('One glove')).rejects.toThrow();
  server.calls.length = 0;
  // The line was down, and nothing had been made.
  server.answerWith({ pk: 8, text: 'One left glove' });
  await send('One left glove');
  expect(server.calls.map(({ line }) => line)).toEqual(['POST /forum_threads']);
  server.failWith(new TypeError('Failed to fetch'));
  await expect(send('One hat')).rejects.toThrow();
  server.calls.length = 0;
  // The first answer is the record of the lost try, "One hat", with pk 1. It doesn't match, so it
  // is deleted and the new text posted under another key. The 404 for the DELETE must not stop
  // this, as the record is gone either way.
  server.answerBy(line => {
    if (line.startsWith('DELETE')) return 404;
    return { pk: server.calls.length, text: server.calls.length === 1 ? 'One hat' : 'One red hat' };
  });
  expect(await send('One red hat')).toMatchObject({ text: 'One red hat' });
  expect(server.calls.map(({ line }) => line)).toEqual([
    'POST /forum_threads',
    'DELETE /forum_threads/1',
    'POST /forum_threads',
  ]);
  const [first, , last] = server.calls.map(({ headers }) => headers['Idempotency-Key']);
  expect(last).not.toBe(first);
});

// After a lost try the repeated POST may return the old record, so a PATCH brings it to the new
// name. A refusal has made nothing, and the POST alone is enough.
test.each([
  ['may have got through', new TypeError('Failed to fetch'), ['POST /convos', 'PATCH /convos/7']],
  ['was refused', 400, ['POST /convos']],
])('a form that changes after a try that %s', async (_, failure, lines) => {
  skipPauses();
  const send = (name: string) => zephoraJsonPost('/convos', { name }, ME, { formKey: 'form' });
  if (typeof failure === 'number') server.answerWith({}, failure);
  else server.failWith(failure);
  await expect(send('Soup')).rejects.toThrow();
  server.calls.length = 0;
  server.answerWith({ pk: 7 });
  await send('Hot soup');
  expect(server.calls.map(({ line }) => line)).toEqual(lines);
});

test.each([
  ['switched', 200, zephoraJsonSwitch],
  ['switched', 500, zephoraJsonSwitch],
  ['changed', 200, zephoraJsonPost],
])(
  'what is %s back goes out after the answer to the first press (%i)',
  async (_, status, change: typeof zephoraJsonPost) => {
    server.answerWith({}, status);
    const [first, second] = ['UP', 'NEUTRAL'].map(choice =>
      change('/forum_threads/7/likes', { status: choice }, ME, { patch: true }).catch(() => {}),
    );
    await first;
    // The second press was made at once, but only the first has gone out by the time its answer is
    // there. This holds after a 500 as well, so a failure doesn't block what waits behind it.
    expect(server.calls.map(({ body }) => body)).toEqual([{ status: 'UP' }]);
    await second;
    expect(server.calls.map(({ body }) => body)).toEqual([{ status: 'UP' }, { status: 'NEUTRAL' }]);
  },
);

test('what is switched about another record doesn’t wait, though its path is the same', async () => {
  server.answerWith({});
  const [first] = [7, 8].map(pk =>
    zephoraJsonSwitch('/peeps/1/bubbles', { bubble_id: pk }, ME, { about: pk }),
  );
  await first;
  // Both are out when the first is answered, because `about` differs although the path is shared.
  expect(server.calls.map(({ body }) => body)).toEqual([{ bubble_id: 7 }, { bubble_id: 8 }]);
});

// The number is the limit of tries: 3 as a rule, 8 for what is patient or comes from a form with a
// key.
test.each([
  ['made', 3, () => zephoraJsonPost('/plans', { name: 'Soup' }, ME)],
  ['written', 8, () => zephoraJsonPost('/messages', { text: 'Soup?' }, ME, { isPatient: true })],
  ['filled in', 8, () => zephoraJsonPost('/plans', { name: 'Stew' }, ME, { formKey: 'stew' })],
  ['changed', 3, () => zephoraJsonPost('/plans/7', { name: 'Soup' }, ME, { patch: true })],
  ['switched', 3, () => zephoraJsonSwitch('/plans/7/join', { active: 1 }, ME)],
  ['liked', 8, () => zephoraJsonSwitch('/posts/7/likes', { status: 'UP' }, ME, { isPatient: true })],
  ['removed', 3, async () => (await zephoraDelete('/plans/7', ME)).json() as Promise<unknown>],
])(
  'what is %s is asked up to %i times when its answer gets lost, under its key',
  async (_, tries, change) => {
    skipPauses();
    let numLost = 1;
    server.answerBy(() => {
      // Exactly `numLost` calls fail and the next would succeed. With 1 the change takes two
      // calls; with the limit itself it must reject, which shows that no further try is made.
      if (numLost-- > 0) throw new TypeError('Failed to fetch');
      return { pk: 7 };
    });
    vi.mocked(finish).mockClear();
    expect(await change()).toEqual({ pk: 7 });
    expect(new Set(server.calls.map(({ headers }) => headers['Idempotency-Key'])).size).toBe(1);
    expect(server.calls).toHaveLength(2);
    numLost = tries;
    await expect(change()).rejects.toThrow('Network request failed');
    expect(server.calls).toHaveLength(2 + tries);
    // An iPhone would fall asleep between two tries.
    expect(finish).toHaveBeenCalledTimes(2);
  },
);

test('something new is sent again to a server that makes it once, also by an app that has just started', async () => {
  // Counts the tries for a POST that never gets through, then lets the server answer again for the
  // next step.
  const countTries = async (send: typeof zephoraJsonPost) => {
    server.calls.length = 0;
    server.failWith(new TypeError('Failed to fetch'));
    await expect(send('/convos', { name: 'Soup' }, ME)).rejects.toThrow('Network request failed');
    server.answerWith({});
    return server.calls.length;
  };
  // A fresh module has nothing in memory, so what it knows about the server can only come from the
  // device's map.
  const restart = async () => {
    vi.resetModules();
    return (await import('./client')).zephoraJsonPost;
  };
  skipPauses();
  expect(await countTries(await restart())).toBe(3);
  // The next answered POST tells the client of the change. From then on a lost one is tried once,
  // also after a restart. With the map cleared nothing is known, which counts as a server that may
  // make things twice.
  server.makesOnce = false;
  await zephoraJsonPost('/convos', { name: 'Stew' }, ME);
  expect(await countTries(zephoraJsonPost)).toBe(1);
  expect(await countTries(await restart())).toBe(1);
  device.clear();
  expect(await countTries(await restart())).toBe(1);
});

test('what is changed while the credential can’t be renewed is asked again, as after any lost answer', async () => {
  const lost = new IdentityError('auth/network-request-failed', 'A network error has occurred');
  // Rejects once, before anything is sent. The POST asks for the credential again and goes out,
  // hence one call. The GET is not repeated and fails like one without a network.
  getIdToken.mockRejectedValueOnce(lost);
  await zephoraJsonPost('/plans', { name: 'Soup' }, ME);
  expect(server.calls).toHaveLength(1);
  getIdToken.mockRejectedValueOnce(lost);
  await expect(zephoraJsonGet('/plans', null, ME)).rejects.toThrow('Network request failed');
});

test.each([200, 403, 'no line'])('what comes after a sign-out reaches nobody (%s)', async outcome => {
  // The session ends while the request is with the server. Success, refusal and a lost line must
  // then all look like an abort.
  server.answerBy(() => {
    endSession();
    if (typeof outcome === 'number') return outcome;
    throw new TypeError('Failed to fetch');
  });
  const silent = { name: 'AbortError' };
  await expect(zephoraJsonGet('/plans/7', null, ME)).rejects.toMatchObject(silent);
  await expect(zephoraJsonPost('/plans/7', {}, ME)).rejects.toMatchObject(silent);
  server.answerWith({});
  server.calls.length = 0;
  const late = zephoraJsonPost('/plans/7', {}, ME);
  // Runs before the POST has got as far as the network, so no call is recorded. The last GET shows
  // that only requests from before the sign-out are stopped.
  endSession();
  await expect(late).rejects.toMatchObject(silent);
  // It would go out with the credential of whoever comes next.
  expect(server.calls).toEqual([]);
  await expect(zephoraJsonGet('/plans/7', null, ME)).resolves.toBeDefined();
});
