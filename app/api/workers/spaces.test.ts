/*
 * Plays the user and the server against the real workers and checks what comes of it. A test
 * enters a room through `enter`, which starts the workers and feeds them the first full sync; it
 * then dispatches wishes or frames and reads the recorded actions, the state and the dialogs.
 * Commands are read from the actions that ask the socket to send, so no open line is needed to see
 * them. Workers run on after a dispatch, which is why most reads come after `settled` or a moved
 * clock. Whatever looks at the room has to await `isReady` first.
 */
import { all, call } from 'typed-redux-saga';
import { beforeEach, expect, test, vi } from 'vitest';

import { fakeServer } from '../../../test/fakeServer';
import { OWN_PK, settled, startWorkers, takeDialogs } from '../../../test/workers';
import { PLAIN_FAILURE } from '../../foundation/errors';
import { permissions } from '../../platform/permissions';
import type { Rasset } from '../../state/records';
import {
  setCurrentSpaceId,
  setStagedPhotoInfo,
  setStagedPhotoScale,
  setStagedPortalToSpaceId,
  setStagedRasset,
  zoneRemove,
} from '../../state/slices/spaceNav';
import {
  setEntryPending,
  spaceBootFromCircle,
  spaceEmoteSend,
  spaceMove,
  spacePermAccepted,
  spacePermModalHide,
  setAudioMode,
  setShowLivestreamControls,
  setWsConnected,
} from '../../state/slices/spaces';
import { apiRoot } from '../apiRoot';
import { buildAction, type ClosedPayload } from '../socket/actions';
import { receiveTogether } from './spaceMessages';

vi.mock('../../platform/identity', () => ({ identity: { getIdToken: async () => 'identity' } }));
vi.mock('../../platform/location', () => ({ location: {} }));
/**
 * `vi.mock` is lifted above the imports, so its factory can use this function only because
 * `vi.hoisted` lifts it too.
 */
const hasListener = vi.hoisted(() => vi.fn());
vi.mock('../../platform/speech', () => ({ hasListener }));

const SPACE = 3;
/**
 * The host is peep space 2, not the user's own 1, so whoever enters this circle as `me` is a guest
 * there.
 */
const circle = { pk: 9, center: { x: 500, y: 500 }, radius: 100, host_ps: 2 };
/**
 * The cast widens the type, so that a test may put the user into circle 9 through `enter`.
 */
const me = { pk: 1, peep_id: OWN_PK, location: { x: 0, y: 0 }, active_circle_id: null as number | null };
const room = { pk: SPACE, name: 'Rooftop', peep_spaces: [me, { pk: 2, peep_id: 8 }], circles: [circle] };

/**
 * The message worker loops for ever, so this saga doesn't end by itself.
 */
function* workers() {
  yield* all([call(apiRoot), call(receiveTogether)]);
}

let server: ReturnType<typeof fakeServer>;

// Both permissions are denied, so the way into a circle has to ask for them instead of passing
// straight through.
beforeEach(() => {
  server = fakeServer();
  takeDialogs();
  vi.spyOn(permissions, 'check').mockResolvedValue({ camera: 'denied', microphone: 'denied' });
});

/**
 * Enters the room as `me`, with the fields of `own` laid over it. The current space has to be set
 * before the full sync is heard, because a sync whose pk isn't that of the current space is
 * dropped. The sync is started here but not awaited; that is left to `isReady`.
 */
function enter(own: Partial<typeof me> = {}) {
  const app = startWorkers(workers);
  app.dispatch(setCurrentSpaceId(SPACE));
  app.dispatch(setEntryPending(false));
  // The frame is written as JSON text, as the worker parses it itself.
  const hear = async (msg_type: string, payload: object) => {
    app.dispatch(buildAction('WEBSOCKET::MESSAGE', { message: JSON.stringify({ msg_type, payload }) }));
    await settled();
  };
  const sent = () =>
    app.actions.flatMap(({ type, payload }) => (type === 'WEBSOCKET::SEND' ? [payload] : []));
  const isReady = hear('space.fullsync', { ...room, peep_spaces: [{ ...me, ...own }, room.peep_spaces[1]] });
  return { ...app, hear, sent, isReady };
}

/**
 * This lies about 224 from the centre of the circle (100 across, 200 up), whose radius is 100, so
 * a touch here asks for no permissions.
 */
const touch = spaceMove({ x: 400, y: 300 });
const move = { command: 'move', payload: { location: { x: 400, y: 300 } } };
const zone = (payload: object) => ({ command: 'zone_edit', payload });
/**
 * Pinched to 1.5 it measures 300 by 150, and around the touch at 400, 300 its origin becomes 400 -
 * 150 = 250 and 300 - 75 = 225.
 */
const photoInfo = { photo: { pk: 6, image_url: '' }, width: 200, height: 100 };
const palm = { pk: 7, image_width: 40, image_height: 80 } as Rasset;

// The worker looks for a portal first, then a photo, then a graphic. The last case can therefore
// pass only if staging the graphic has cleared the two chosen before it. A portal measures 150
// each way, so its origin is 400 - 75 = 325 and 300 - 75 = 225.
test.each<[string, { type: string }[], object]>([
  ['leads there', [], move],
  [
    'places the portal that was chosen after a photo',
    [setStagedPhotoInfo({ photoInfo }), setStagedPortalToSpaceId(4)],
    zone({
      destination_space: 4,
      origin: { x: 325, y: 225 },
      width: 150,
      height: 150,
      zone_type: 'portal',
      circular: true,
    }),
  ],
  [
    'places a photo around it, as large as it was pinched',
    [setStagedPhotoInfo({ photoInfo }), setStagedPhotoScale(1.5)],
    zone({ photo: 6, origin: { x: 250, y: 225 }, width: 300, height: 150, zone_type: 'image' }),
  ],
  [
    'places the graphic that was chosen after a portal and a photo',
    [setStagedPortalToSpaceId(4), setStagedPhotoInfo({ photoInfo }), setStagedRasset(palm)],
    zone({ rasset: 7, origin: { x: 380, y: 260 }, width: 40, height: 80, zone_type: 'image' }),
  ],
])('a touch of the floor %s', async (_, staged, command) => {
  const app = enter();
  await app.isReady;
  // A zone is sent, and then cleared from the state, only while the line is open; a plain move
  // doesn't look at it.
  for (const action of [setWsConnected(true), ...staged]) app.dispatch(action);
  app.dispatch(touch);
  await settled();
  expect(app.sent()).toEqual([command]);
  expect(app.state().spaceNav).toMatchObject({ stagedPhotoInfo: null, stagedRasset: null });
});

test('what one says to a room reaches no log, also where it can’t be sent', async () => {
  const lines: unknown[] = [];
  vi.spyOn(console, 'info').mockImplementation(line => void lines.push(line));
  const app = enter();
  await app.isReady;
  app.dispatch(spaceEmoteSend('greeting', 'Meet me outside'));
  await settled();
  const [request] = app.actions.filter(({ type }) => type === 'WEBSOCKET::SEND');
  // The failed request travels along inside the error action, text and all, so logging that action
  // whole would give the words away.
  app.dispatch(buildAction('WEBSOCKET::ERROR', new Error('No line'), { originalAction: request }));
  await settled();
  // The words did go into the command, and both log lines below were written; without these checks
  // the last one would also pass if nothing had been sent or logged.
  expect(app.sent()).toMatchObject([{ payload: { text: 'Meet me outside' } }]);
  expect(lines.join()).toContain('sending command=emote');
  expect(lines.join()).toContain('onError');
  expect(lines.join()).not.toContain('outside');
});

// The line was not opened here, so `order` returns false and the staged graphic isn't cleared.
test('what waits for its place goes on waiting while the line is away', async () => {
  const app = enter();
  await app.isReady;
  app.dispatch(setStagedRasset(palm));
  app.dispatch(touch);
  await settled();
  expect(app.sent()).toEqual([]);
  expect(app.state().spaceNav.stagedRasset).toEqual(palm);
});

// All three go through `order`, which shows the snack in place of sending. The sound mode gets
// that far because the user is in no circle here.
test.each([setAudioMode('mingle'), spaceBootFromCircle(2, 9), zoneRemove({ spaceZoneId: 4 })])(
  'while the line is away the user reads that nothing comes of $type',
  async wish => {
    const app = enter();
    await app.isReady;
    app.dispatch(wish);
    await settled();
    expect(app.sent()).toEqual([]);
    expect(app.state().globalSnacks.snacks).toMatchObject([{ text: PLAIN_FAILURE }]);
  },
);

/**
 * 1006 is the code of a socket that ended without a closing handshake.
 */
const ended: ClosedPayload = {
  code: 1006,
  reason: '',
  wasReplaced: false,
  hasFailed: true,
  isRetried: false,
};

// A late close of the old socket must not mark the new one as gone. Only the second close, of a
// socket that wasn't replaced, ends the connection.
test('the end of a socket that a newer one has replaced leaves the room as it is', async () => {
  const app = enter();
  await app.isReady;
  app.dispatch(buildAction('WEBSOCKET::OPEN'));
  app.dispatch(buildAction('WEBSOCKET::CLOSED', { ...ended, wasReplaced: true }));
  expect(app.state().spaces.wsConnected).toBe(true);
  app.dispatch(buildAction('WEBSOCKET::CLOSED', ended));
  expect(app.state().spaces.wsConnected).toBe(false);
});

// The first touch passes at once; the second waits out the throttle and gives way to the third.
// That one comes 150 ms later in real time, hence the waiting.
test('of many touches the first and the last count', async () => {
  const app = enter();
  await app.isReady;
  for (const x of [1, 2, 3]) app.dispatch(spaceMove({ x, y: 0 }));
  await vi.waitFor(() => expect(app.sent()).toHaveLength(2));
  expect(app.sent()).toMatchObject([1, 3].map(x => ({ payload: { location: { x } } })));
});

// `steps` is the number of commands sent after the answer. The touch lies 50 from the centre of a
// circle with radius 100, so it leads inside.
test.each([
  ['agrees', spacePermAccepted(), 1],
  ['does not', spacePermModalHide(), 0],
])('the way into a circle leads past the camera: somebody who %s', async (_, answer, steps) => {
  const app = enter();
  await app.isReady;
  app.dispatch(spaceMove({ x: 500, y: 450 }));
  await settled();
  expect(app.state().spaces.permissionsModalVisible).toBe(true);
  expect(app.sent()).toEqual([]);
  app.dispatch(answer);
  await settled();
  expect(app.sent()).toHaveLength(steps);
});

// The question stays unanswered, so the move isn't sent. The guest's wish for another sound ends
// as a red line that only they see.
test('the way out of a circle asks first, and guests leave its sound alone', async () => {
  const app = enter({ active_circle_id: 9 });
  await app.isReady;
  app.dispatch(touch);
  app.dispatch(setAudioMode('mingle'));
  await settled();
  expect(takeDialogs()).toEqual([expect.stringContaining('Tapping here takes you outside of the Circle')]);
  expect(app.sent()).toEqual([]);
  expect(app.state().spaces.infoLogs[0]).toMatchObject({ color: 'red' });
});

// The nonsense makes `JSON.parse` throw, which is caught for that one frame. The next removes peep
// space 1, the user's own, so the room is left and the alert follows after a short delay.
test('a frame of nonsense keeps nobody from hearing that the room has ended', async () => {
  const app = enter();
  await app.isReady;
  app.dispatch(buildAction('WEBSOCKET::MESSAGE', { message: '<html>' }));
  await app.hear('peepspace.leave', { pk: SPACE, removed_peep_space_ids: [1] });
  await vi.waitFor(() => expect(takeDialogs()).toEqual(['😬: Sorry the Space has ended']));
  expect(app.types()).toContain('SPACE_LEAVE');
});

// After a touch the clock runs for eleven seconds. Silence brings a new connection and a snack;
// one word heard after the first second prevents both.
test.each([
  ['silence', [], ['WEBSOCKET::CONNECT'], [PLAIN_FAILURE]],
  ['any word from the room', [['space.infolog', { text: 'Theo is here' }]] as const, [], []],
])('a command that is followed by %s', async (_, news, tries, texts) => {
  const app = enter();
  await app.isReady;
  app.dispatch(setWsConnected(true));
  vi.useFakeTimers();
  app.dispatch(touch);
  await vi.advanceTimersByTimeAsync(1000);
  // Not awaited, as the faked clock stands still until the next line moves it.
  for (const [type, payload] of news) void app.hear(type, payload);
  await vi.advanceTimersByTimeAsync(10_000);
  vi.useRealTimers();
  expect(app.types().filter(type => type === 'WEBSOCKET::CONNECT')).toEqual(tries);
  expect(app.state().globalSnacks.snacks.map(({ text }) => text)).toEqual(texts);
});

const later = { lower: '2999-01-01T00:00:00Z', upper: '2999-01-02T00:00:00Z' };

// The columns are the server's answer about the room, the connections tried and the dialogs shown.
// A room that opens later gives neither of the last two, but its entry becomes pending.
test.each([
  ['is open', { ...room, can_join: true }, ['WEBSOCKET::CONNECT'], []],
  ['opens later, which its entrance tells', { ...room, can_join: true, open_period: later }, [], []],
  ['has closed', { pk: SPACE, can_join: false, reason: 'It is over.' }, [], ['Sorry bout that: It is over.']],
])(
  'a socket that could not open is tried again unless the room is closed: it %s',
  async (_, answer, tries, dialogs) => {
    // The clock is faked before the workers start, so that the wait before a new try runs on it
    // too.
    vi.useFakeTimers();
    server.answerWith(answer);
    const app = enter();
    app.dispatch(buildAction('WEBSOCKET::CLOSED', ended));
    await vi.advanceTimersByTimeAsync(5000);
    vi.useRealTimers();
    expect(app.types().filter(type => type === 'WEBSOCKET::CONNECT')).toEqual(tries);
    // `enter` has set this to false, so a true here comes from the answer about the room.
    expect(app.state().spaces.entryPending).toBe('open_period' in answer);
    expect(takeDialogs()).toEqual(dialogs);
  },
);

// Seven seconds is just the time after which the panel hides, unless somebody has the screen read
// to them.
test.each([true, false])('the sound panel waits for those who have it read to them: %s', async isHeard => {
  vi.useFakeTimers();
  hasListener.mockResolvedValue(isHeard);
  const app = enter();
  app.dispatch(setShowLivestreamControls(true));
  await vi.advanceTimersByTimeAsync(7000);
  vi.useRealTimers();
  expect(app.state().spaces.showLivestreamControls).toBe(isHeard);
});
