/*
 * Runs the socket middleware against a real WebSocketServer on this machine and checks the actions
 * that reach the store. startApp builds a store that records them; steps gives their types without
 * the prefix, and seen waits until one has come often enough. Server, url and the two lists of
 * what the server got are shared and set anew before each test. Afterwards the app disconnects
 * before the server goes.
 */
import { once } from 'node:events';
import type { AddressInfo } from 'node:net';
import { applyMiddleware, legacy_createStore as createStore } from 'redux';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { WebSocket, WebSocketServer } from 'ws';

import { connect, disconnect, send, type SocketAction } from './actions';
import { createSocketMiddleware } from './middleware';
import type { SocketOptions } from './WebSocketConnection';

/**
 * The space shows that the address gets encoded, and the last word is what the final test searches
 * the actions for.
 */
const TOKEN = 'FIREBASE_ID_TOKEN token=secret';
const getFirebaseAuthHeader = vi.hoisted(() => vi.fn<() => Promise<string | null>>());
vi.mock('../client', () => ({ getFirebaseAuthHeader }));
// The connection creates its sockets from the global class, so this puts the one of ws under it.
vi.stubGlobal('WebSocket', WebSocket);

const RECONNECT_MS = 60;
const APP_OPTIONS = { reconnectInterval: RECONNECT_MS, reconnectOnClose: true };

let server: WebSocketServer;
let url: string;
let requested: (string | undefined)[];
let received: string[];

/**
 * Port 0 lets the system choose a free one. A test that brings the server back passes the old
 * port, because the app retries the same address.
 */
async function listen(port = 0) {
  server = new WebSocketServer({ port, host: '127.0.0.1' });
  server.on('connection', (socket, request) => {
    requested.push(request.url);
    socket.on('message', data => received.push(String(data)));
  });
  await once(server, 'listening');
  url = `ws://127.0.0.1:${(server.address() as AddressInfo).port}/ws/spaces/3/`;
}

/** Drops every client without a goodbye and takes no new ones. */
function goAway() {
  // Cut off without a close frame, the app's socket reports code 1006, which is no refusal and so
  // may start a reconnect.
  for (const client of server.clients) client.terminate();
  server.close();
}

beforeEach(async () => {
  requested = [];
  received = [];
  getFirebaseAuthHeader.mockResolvedValue(TOKEN);
  await listen();
});

let app: ReturnType<typeof startApp>;

afterEach(() => {
  // Goes first: to an app still connected, goAway would look like a lost line and start another
  // round of attempts.
  app.dispatch(disconnect());
  goAway();
});

function startApp(options?: Partial<SocketOptions>) {
  const actions: SocketAction<unknown>[] = [];
  const store = createStore(
    (state: object = {}, action) => {
      if (action.type.startsWith('WEBSOCKET')) actions.push(action as unknown as SocketAction<unknown>);
      return state;
    },
    applyMiddleware(createSocketMiddleware(options)),
  );
  const steps = () => actions.map(({ type }) => type.replace('WEBSOCKET::', ''));
  const countOf = (step: string) => steps().filter(type => type === step).length;
  return {
    actions,
    dispatch: store.dispatch,
    steps,
    /** Waits until a step has happened so many times. */
    seen: (step: string, times = 1) =>
      vi.waitFor(() => expect(countOf(step)).toBeGreaterThanOrEqual(times), { interval: 5 }),
    countOf,
  };
}

/**
 * Waits 150 ms, enough for two intervals of 60, so an unwanted attempt would show.
 */
const quiet = () => new Promise(resolve => setTimeout(resolve, RECONNECT_MS * 2.5));

test('carries frames both ways', async () => {
  app = startApp(APP_OPTIONS);
  app.dispatch(connect(url, undefined, true));
  await app.seen('OPEN');
  expect(requested).toEqual(['/ws/spaces/3/?authorization=FIREBASE_ID_TOKEN%20token=secret']);

  app.dispatch(send({ command: 'move', payload: { location: { x: 1, y: 2 } } }));
  await vi.waitFor(() =>
    expect(received).toEqual(['{"command":"move","payload":{"location":{"x":1,"y":2}}}']),
  );
  for (const client of server.clients) client.send('{"msg_type":"hello"}');
  await app.seen('MESSAGE');
  expect(app.actions.at(-1)?.payload).toMatchObject({ message: '{"msg_type":"hello"}' });
});

test.each([
  ['nobody is signed in', true, null],
  ['no credential is asked for', false, TOKEN],
])('the address stays bare when %s', async (_, addAuth, credential) => {
  getFirebaseAuthHeader.mockResolvedValue(credential);
  app = startApp();
  app.dispatch(connect(url, '', addAuth));
  await app.seen('OPEN');
  expect(requested).toEqual(['/ws/spaces/3/']);
});

test('asking too much of a missing socket is reported before the request goes on', () => {
  app = startApp();
  const request = send({ command: 'move' });
  app.dispatch(request);
  // No wait is needed: the missing socket is noticed while the action is dispatched, ahead of the
  // reducer that records it.
  expect(app.steps()).toEqual(['ERROR', 'SEND']);
  expect(app.actions[0]).toMatchObject({
    error: true,
    meta: {
      message: 'Socket connection not initialized. Dispatch WEBSOCKET_CONNECT first',
      originalAction: request,
    },
  });
});

test('a lost socket is tried at once, then at every interval, until it is back', async () => {
  app = startApp(APP_OPTIONS);
  app.dispatch(connect(url, undefined, true));
  await app.seen('OPEN');
  // Read now, since a closed server has no address any more.
  const { port } = server.address() as AddressInfo;
  goAway();
  await app.seen('RECONNECT_ATTEMPT');
  expect(app.steps().slice(0, 6)).toEqual([
    'CONNECT',
    'OPEN',
    'CLOSED',
    'BROKEN',
    'BEGIN_RECONNECT',
    'RECONNECT_ATTEMPT',
  ]);
  await app.seen('RECONNECT_ATTEMPT', 3);
  await listen(port);
  await app.seen('OPEN', 2);
  // handleOpen ends the cycle before it reports the open socket, hence this order.
  expect(app.steps().slice(-2)).toEqual(['RECONNECTED', 'OPEN']);
  const counts = app.actions.flatMap(({ type, payload }) => (type.endsWith('ATTEMPT') ? [payload] : []));
  expect(counts.slice(0, 3)).toEqual([{ count: 1 }, { count: 2 }, { count: 3 }]);
  expect(getFirebaseAuthHeader.mock.calls.length).toBeGreaterThan(3);

  goAway();
  await app.seen('BROKEN', 2);
  // steps maps the actions one to one, so an index found there fits here. The count starts at 1
  // again because the earlier cycle reset it when it ended.
  const secondCycle = app.actions.slice(app.steps().lastIndexOf('BROKEN'));
  expect(secondCycle.find(({ type }) => type.endsWith('ATTEMPT'))?.payload).toEqual({ count: 1 });
});

test('a line that breaks with an error counts as lost, though the next try begins before its close', async () => {
  app = startApp(APP_OPTIONS);
  // The raw text breaks the frame protocol, so the client gets an error before the close. The
  // verifyClient set for the next try takes two parameters, which makes ws wait for an answer that
  // isn't given, and that socket stays unopened. So wasReplaced is false below.
  server.on('connection', (_, request) => {
    // The next one waits.
    server.options.verifyClient = (_info, _answer) => {};
    request.socket.end('no frame');
  });
  app.dispatch(connect(url, undefined, true));
  await app.seen('CLOSED');
  expect(app.steps().slice(-4)).toEqual(['BROKEN', 'BEGIN_RECONNECT', 'RECONNECT_ATTEMPT', 'CLOSED']);
  expect(app.actions.at(-1)?.payload).toMatchObject({ wasReplaced: false });
});

test('nothing comes back after a disconnect', async () => {
  app = startApp(APP_OPTIONS);
  app.dispatch(connect(url));
  await app.seen('OPEN');
  goAway();
  await app.seen('RECONNECT_ATTEMPT');
  app.dispatch(disconnect());
  const attempts = app.countOf('RECONNECT_ATTEMPT');
  await quiet();
  expect(app.countOf('RECONNECT_ATTEMPT')).toBe(attempts);
});

test('a connect that still waits for its credential gives way', async () => {
  let signIn: (credential: string) => void = () => {};
  getFirebaseAuthHeader.mockReturnValueOnce(new Promise(resolve => (signIn = resolve)));
  app = startApp(APP_OPTIONS);
  app.dispatch(connect(url, undefined, true));
  app.dispatch(disconnect());
  // The disconnect has cleared waitingConnect, so the credential that arrives now finds another
  // value there and opens nothing.
  signIn(TOKEN);
  await quiet();
  expect(requested).toEqual([]);
});

test('a socket that never opened is not tried again', async () => {
  goAway();
  app = startApp(APP_OPTIONS);
  app.dispatch(connect(url));
  await app.seen('CLOSED');
  await quiet();
  // hasOpened was still false, so neither the error nor the close may begin a reconnect.
  expect(app.steps()).toEqual(['CONNECT', 'ERROR', 'CLOSED']);
});

test('a refused socket is not tried again at once', async () => {
  app = startApp(APP_OPTIONS);
  app.dispatch(connect(url));
  await app.seen('OPEN');
  for (const client of server.clients) client.close(1008, 'The room is closed.');
  await app.seen('CLOSED');
  await quiet();
  expect(app.steps()).toEqual(['CONNECT', 'OPEN', 'CLOSED']);
  // It had opened, yet 1008 alone makes it a failure, and no timer was started.
  expect(app.actions.at(-1)?.payload).toMatchObject({ hasFailed: true, isRetried: false });
});

// The address with ?second differs from the last one, so the old socket is closed with 1000; an
// equal address gives 3001.
test.each([
  ['another room says goodbye to the last', '?second', 1000],
  ['the same room keeps the place there', '', 3001],
])('a new connect replaces the open socket, whose end starts nothing: %s', async (_, query, code) => {
  app = startApp(APP_OPTIONS);
  app.dispatch(connect(url));
  await app.seen('OPEN');
  app.dispatch(connect(url + query));
  await app.seen('OPEN', 2);
  await app.seen('CLOSED');
  await quiet();
  expect(app.steps()).not.toContain('BROKEN');
  expect(server.clients.size).toBe(1);
  expect(app.actions.find(({ type }) => type.endsWith('CLOSED'))?.payload).toMatchObject({ code });
});

test('by default a close is only reported', async () => {
  app = startApp();
  app.dispatch(connect(url));
  await app.seen('OPEN');
  for (const client of server.clients) client.close();
  await app.seen('CLOSED');
  await quiet();
  expect(app.steps()).toEqual(['CONNECT', 'OPEN', 'CLOSED']);
});

test('no action shows the credential', async () => {
  app = startApp(APP_OPTIONS);
  // Not a valid address: the constructor throws and quotes it with the credential, which
  // createSocket masks.
  app.dispatch(connect('nonsense', undefined, true));
  await app.seen('ERROR');
  app.dispatch(connect(url, undefined, true));
  await app.seen('OPEN');
  for (const client of server.clients) client.send('hello');
  await app.seen('MESSAGE');
  goAway();
  await app.seen('BROKEN');
  const { inspect } = await import('node:util');
  // Without a depth limit inspect also follows nested objects, so a socket or event inside a
  // payload would give its address away.
  expect(inspect(app.actions, { depth: Infinity, showHidden: true })).not.toContain('secret');
});
