/*
 * Plays visits to a room, to the video room and to the push channel over real sockets against the
 * running app, and checks which frames reach whom. The app starts listening once, while each test
 * gets a fresh world with Mara and Theo in it. A socket collects its frames in a list, and a test
 * takes them out by type, so frames of other types may come in between. Where something must not
 * arrive, a test first waits for a later frame and then looks at what has come until then.
 */
import { once } from 'node:events';
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { WebSocket } from 'ws';

import { ptInCircle, type Point } from '../../app/foundation/geometry';
import type { Circle } from '../../app/state/records';
import { app, TestWorld, type TestPerson } from '../testClient';

let address: string;
let world: TestWorld;
let mara: TestPerson;
let theo: TestPerson;
beforeAll(async () => {
  // Port 0 lets the system pick a free port, so the address is known only after listening has
  // begun.
  address = (await app.listen({ port: 0, host: '127.0.0.1' })).replace('http', 'ws');
});
beforeEach(async () => {
  world = new TestWorld();
  [mara, theo] = await Promise.all([world.as('mara'), world.as('theo')]);
});

interface Frame {
  msg_type: string;
  payload: {
    peep_spaces?: { pk: number; peep_id: number; active_circle_id: number | null; location: Point }[];
    [field: string]: unknown;
  };
}

/** A socket whose frames can be waited for by their type. */
async function open(path: string) {
  const frames: Frame[] = [];
  // Resolvers stay in here after they have been called. Calling one again does nothing, and
  // whoever was woken looks through the list anew and waits again if their frame isn't there.
  const wake = new Set<() => void>();
  const socket = new WebSocket(address + path, { headers: { cookie: world.cookie } });
  socket.on('message', data => {
    frames.push(JSON.parse(String(data)));
    for (const listener of wake) listener();
  });
  // The listener for messages is attached before this wait. Otherwise a frame sent right after the
  // connection opens, such as the full state of the room, could be lost.
  await once(socket, 'open');
  // Gives the oldest frame without taking it out, so a second call gives the same one.
  const any = async (): Promise<Frame> => {
    while (frames.length === 0) await new Promise<void>(resolve => wake.add(resolve));
    return frames[0];
  };
  return {
    any,
    frames,
    send: (frame: object | null) => socket.send(JSON.stringify(frame)),
    // Code 1000 is a regular goodbye, after which a person leaves at once. Terminating skips the
    // closing handshake, as a lost network would, and the person's place is kept for a while.
    close: () => socket.close(1000),
    drop: () => socket.terminate(),
    waiting: () => frames.map(({ msg_type }) => msg_type),
    // Takes out the oldest frame of a type and leaves the others in the list. Two calls for the
    // same type therefore give two successive frames, and calls for different types may come in
    // any order. If no such frame comes, the test runs into its time limit.
    async next(type: string): Promise<Frame['payload']> {
      for (;;) {
        const index = frames.findIndex(({ msg_type }) => msg_type === type);
        if (index >= 0) return frames.splice(index, 1)[0].payload;
        await new Promise<void>(resolve => wake.add(resolve));
      }
    },
  };
}

const enter = (person: TestPerson) =>
  open(`/ws/spaces/1/?authorization=${encodeURI(`FIREBASE_ID_TOKEN token=${person.idToken}`)}`);

test('people in a room see one another come, meet in a circle and go', async () => {
  const first = await enter(mara);
  const [self] =
    (await first.next('space.fullsync')).peep_spaces?.filter(({ peep_id }) => peep_id === mara.pk) ?? [];
  const second = await enter(theo);
  expect((await first.next('peepspace.join')).peep_spaces).toMatchObject([{ peep_id: theo.pk }]);

  // A frame that says nothing changes nothing.
  first.send(null);
  // The circle is told to everybody first, and the invitation goes to the asking device
  // afterwards. The token to the video room may stand in that invitation, but not in what Theo
  // hears.
  first.send({ command: 'circle_create', payload: {} });
  const host = await first.next('room.join');
  expect(host.circles).toMatchObject([{ host_ps: self.pk, access_token: expect.any(String) }]);
  const [seen] = (await second.next('circle.create')).circles as { access_token?: string }[];
  expect(seen.access_token).toBeUndefined();

  second.send({ command: 'circle_join', payload: {} });
  expect((await second.next('room.join')).peep_spaces).toMatchObject([{ peep_id: theo.pk }]);
  // Theo is a guest in this circle, so the request is refused. His goodbye must still work after
  // that.
  second.send({ command: 'set_audio_mode', payload: { audio_mode: 'mingle' } });
  second.close();
  expect((await first.next('peepspace.leave')).removed_peep_space_ids).toHaveLength(1);
  first.close();
});

test('whoever loses the network finds their place and their circle again, however often it happens', async () => {
  // The spy lets the real timers run and just records them. Those of 30,000 ms are the waits of
  // dropped visits, so their number tells when the server has noticed a lost connection.
  const timers = vi.spyOn(globalThis, 'setTimeout');
  const waits = () => timers.mock.calls.filter(([, ms]) => ms === 30_000);
  const before = await enter(mara);
  before.send({ command: 'circle_create', payload: {} });
  const { peep_spaces, circles } = await before.next('room.join');
  before.drop();
  await vi.waitFor(() => expect(waits()).toHaveLength(1));
  const between = await enter(mara);
  await between.next('room.join');
  between.drop();
  await vi.waitFor(() => expect(waits()).toHaveLength(2));
  // The first wait ends while nobody is connected, the one moment when it could do harm: had the
  // second visit not cancelled it, Mara would now be taken out of her circle and the room,
  // although her second wait still runs.
  const [[endFirstWait]] = waits();
  endFirstWait();
  const after = await enter(mara);
  expect(await after.next('room.join')).toMatchObject({
    peep_spaces: [{ pk: peep_spaces?.[0].pk, active_circle_id: expect.any(Number) }],
    circles,
  });
  after.close();
});

test('a circle opens once, on the device that asked for it, and is left with that one', async () => {
  const [phone, laptop] = [await enter(mara), await enter(mara)];
  phone.send({ command: 'circle_create', payload: {} });
  const [{ pk }] = (await phone.next('room.join')).circles as Circle[];
  // The second request must do nothing, since Mara is in a circle already. The emote behind it
  // causes an update, and once that has arrived, the request before it has been dealt with too.
  for (const command of ['circle_create', 'emote']) laptop.send({ command, payload: {} });
  await laptop.next('peepspace.update');
  phone.close();
  // The first update tells that Mara entered her circle, so it is passed over. The next one comes
  // from closing the phone: the laptop isn't in the call, so she steps out, and the empty circle
  // ends.
  await laptop.next('circle.update');
  expect(await laptop.next('circle.update')).toMatchObject({
    peep_spaces: [{ peep_id: mara.pk, active_circle_id: null }],
    removed_circle_ids: [pk],
  });
  expect(laptop.waiting()).not.toContain('room.join');
  laptop.close();
});

test('the host decides for the circle whether it talks, and who is in it', async () => {
  const host = await enter(mara);
  host.send({ command: 'circle_create', payload: {} });
  const [circle] = (await host.next('room.join')).circles as Circle[];
  host.send({ command: 'set_audio_mode', payload: { audio_mode: 'mingle' } });
  const guest = await enter(theo);
  const [newcomer] = (await host.next('peepspace.join')).peep_spaces ?? [];
  // Mara's circle lies near the middle, where people come in. A newcomer whose place falls inside
  // of it is put beside it.
  expect(ptInCircle(newcomer.location, circle.center, circle.radius)).toBe(false);
  guest.send({ command: 'circle_join', payload: {} });
  const { peep_spaces } = await guest.next('room.join');
  expect(peep_spaces).toMatchObject([{ audio_mode: 'mingle' }]);
  host.send({ command: 'set_audio_mode', payload: { audio_mode: 'dance' } });
  await vi.waitFor(async () =>
    expect((await guest.next('peepspace.update')).peep_spaces).toContainEqual(
      expect.objectContaining({ peep_id: theo.pk, audio_mode: 'dance' }),
    ),
  );
  // Switched back on purpose, so that the guest is mingling when removed. The mode “dance” below
  // then comes from leaving the circle and not from the host's last choice.
  host.send({ command: 'set_audio_mode', payload: { audio_mode: 'mingle' } });
  const payload = { circle_id: circle.pk, peep_space_id: peep_spaces?.[0].pk };
  host.send({ command: 'circle_boot_peep', payload });
  // Each try takes one frame out, so those that don't match are passed over, here the update about
  // Theo's own joining.
  await vi.waitFor(async () =>
    expect((await guest.next('circle.update')).peep_spaces).toMatchObject([
      { peep_id: theo.pk, active_circle_id: null, audio_mode: 'dance' },
    ]),
  );
  await vi.waitFor(async () =>
    expect((await guest.next('space.infolog')).text).toBe('Mara removed you from the circle'),
  );
  host.close();
  guest.close();
});

test('where two circles overlap, everybody stays in their own', async () => {
  const [host, neighbour] = [await enter(mara), await enter(theo)];
  host.send({ command: 'circle_create', payload: {} });
  const [{ center }] = (await host.next('room.join')).circles as Circle[];
  const walkBeside = (distance: number) =>
    neighbour.send({ command: 'move', payload: { location: { x: center.x + distance, y: center.y } } });
  // At 200 from the other centre Theo stands outside of Mara's circle, whose radius is 140, so he
  // may open his own. Two such circles still overlap, as 200 is less than twice 140. The later
  // step to 100 is within both, 100 from either centre.
  walkBeside(200);
  neighbour.send({ command: 'circle_create', payload: {} });
  const [own] = (await neighbour.next('room.join')).circles as Circle[];
  walkBeside(100);
  // The emote carries Theo's whole record, so it shows which circle he is in after the step.
  neighbour.send({ command: 'emote', payload: {} });
  await vi.waitFor(async () =>
    expect((await neighbour.next('peepspace.update')).peep_spaces).toMatchObject([
      { last_emote: { emote_type: 'bounce' }, active_circle_id: own.pk },
    ]),
  );
  host.close();
  neighbour.close();
});

test('two who keep apart lose sight of one another, and join no circle of the other', async () => {
  const [host, guest] = [await enter(mara), await enter(theo)];
  // Takes updates out one after another until one speaks of this person, and tells which circle
  // they are in by then.
  const circleOf = async (pk: number): Promise<number | null | undefined> => {
    const { peep_spaces } = await host.next('circle.update');
    const person = peep_spaces?.find(({ peep_id }) => peep_id === pk);
    return person ? person.active_circle_id : circleOf(pk);
  };
  host.send({ command: 'circle_create', payload: {} });
  const circle = await circleOf(mara.pk);
  const [{ center }] = (await host.next('circle.create')).circles as { center: object }[];
  guest.send({ command: 'circle_join', payload: {} });
  expect(await circleOf(theo.pk)).toBe(circle);

  const self = (await guest.next('space.fullsync')).peep_spaces?.find(({ peep_id }) => peep_id === theo.pk);
  const block = (await theo.post(`/peeps/${mara.pk}/block`)).body;
  // Mara hosts the circle, so Theo is the one who steps out of it. Each of them then hears that
  // the other has left, though both are still in the room.
  expect((await host.next('peepspace.leave')).removed_peep_space_ids).toEqual([self?.pk]);
  expect((await guest.next('peepspace.leave')).removed_peep_space_ids).toHaveLength(1);
  // Both ways into the circle are closed: joining looks for the nearest circle that Theo may enter
  // and finds none, and walking to its centre is refused before he moves.
  for (const [command, payload, answer] of [
    ['circle_join', {}, 'There is no circle to join.'],
    ['move', { location: center }, 'You can’t join this circle.'],
  ]) {
    guest.send({ command, payload });
    await vi.waitFor(async () => expect((await guest.next('space.infolog')).text).toBe(answer));
  }
  const again = await enter(theo);
  expect((await again.next('space.fullsync')).peep_spaces).not.toContainEqual(
    expect.objectContaining({ peep_id: mara.pk }),
  );
  // Theo stays in the room through his first device, which hears of Mara's return below.
  again.close();

  await theo.patch(`/peep_blocks/${block.pk}`, { active: 0 });
  // His second device announced Theo himself as well, so a frame about him may come before the one
  // about Mara.
  await vi.waitFor(async () =>
    expect((await guest.next('peepspace.join')).peep_spaces).toMatchObject([{ peep_id: mara.pk }]),
  );
  host.close();
  guest.close();
});

/** Why the video room closes its door, if it does. */
async function tryVideo(token: unknown) {
  const socket = new WebSocket(`${address}/video`, { headers: { cookie: world.cookie } });
  socket.on('open', () => socket.send(JSON.stringify({ token })));
  // A message arrives as a buffer and means that the door is open. A close event gives its code
  // first, so a refusal comes back as a number.
  const [answer] = await Promise.race([once(socket, 'message'), once(socket, 'close')]);
  socket.close();
  return Buffer.isBuffer(answer) ? 'welcome' : answer;
}

test('the key to the video room works only inside of the circle, and only for its owner', async () => {
  const host = await enter(mara);
  host.send({ command: 'circle_create', payload: {} });
  await host.next('room.join');
  const guest = await enter(theo);
  guest.send({ command: 'circle_join', payload: {} });
  const [{ access_token }] = (await guest.next('room.join')).circles as { access_token: string }[];
  expect(await tryVideo(access_token)).toBe('welcome');
  // The token contains the pk of its owner between two dots. Mara is in the circle herself, so it
  // is the altered token that is turned away, with 1008, the code for a broken policy.
  expect(await tryVideo(access_token.replace(`.${theo.pk}.`, `.${mara.pk}.`))).toBe(1008);
  guest.send({ command: 'move', payload: { location: { x: 0, y: 0 } } });
  // Nothing is awaited after the move, so the same token is tried until the server has taken Theo
  // out of the circle.
  await vi.waitFor(async () => expect(await tryVideo(access_token)).toBe(1008));
  host.close();
  guest.close();
});

test('a push reaches the person who listens, once they have shown their token', async () => {
  const phone = await open('/push');
  phone.send({ token: mara.idToken });
  const text = 'Soup is ready';
  // Frames travel beside requests, so the first pushes may come before anybody listens.
  let lastPush: Promise<unknown> | undefined;
  const sending = setInterval(() => {
    lastPush = world.control('push', { person: 'mara', message: { data: { text } } });
  }, 10);
  expect(await phone.any()).toMatchObject({ kind: 'message', message: { data: { text } } });
  clearInterval(sending);
  // The last push may still be on its way when the interval stops, and shouldn't reach into the
  // next test.
  await lastPush;
  phone.close();
});

test('what one writes is told on one’s other devices, not on the one that sends it', async () => {
  const { body: session } = await world.identity('sign-in', { provider: 'google', personKey: 'mara' });
  const [before, refresh_token] = [String(session.id_token), session.refresh_token];
  const devices = await Promise.all([before, mara.idToken].map(() => open('/push')));
  devices[0].send({ token: before });
  devices[1].send({ token: mara.idToken });
  // Repeats a push until both devices have it. Each call needs a text of its own, since older
  // frames stay in the list and would match at once.
  const hear = (text: string) =>
    vi.waitFor(async () => {
      await world.control('push', { person: 'mara', message: { data: { text } } });
      for (const { frames } of devices) expect(JSON.stringify(frames)).toContain(text);
    });
  await hear('Both listen');
  // Hours later it is still the same device.
  const { body: renewed } = await world.identity('refresh', { refresh_token }, before);
  // The sender uses the renewed token of the first device's session, so the first device counts as
  // the one that writes.
  const sender = await world.enter(String(renewed.id_token));
  const { results } = (await sender.get('/peeps/{me}/convos')).body;
  await sender.post('/peeps/{me}/messages', { convo_id: results[0].pk, message: 'On my way' });
  await hear('That was all');
  const areTold = () => devices.map(({ frames }) => JSON.stringify(frames).includes('private_message'));
  // The closing push has reached both by now, so the missing message on the first device isn't
  // merely late.
  expect(areTold()).toEqual([false, true]);
  // What comes once more has got no answer.
  const again = { convo_id: results[0].pk, message: 'Almost there', created_on: new Date().toISOString() };
  // The same text with the same time is sent twice. The second time counts as a repetition, and
  // now the sender's own device is told too.
  for (let times = 0; times < 2; times++) await sender.post('/peeps/{me}/messages', again);
  await vi.waitFor(() => expect(areTold()).toEqual([true, true]));
  for (const { close } of devices) close();
});

test('a notice that somebody has switched off stays away from their phone, and stands in their list', async () => {
  const juno = await world.as('juno');
  const phone = await open('/push');
  phone.send({ token: juno.idToken });
  const hear = (text: string) =>
    vi.waitFor(async () => {
      await world.control('push', { person: 'juno', message: { data: { text } } });
      expect(JSON.stringify(phone.frames)).toContain(text);
    });
  // The phone must be known to listen before the request is made, or its silence would prove
  // nothing.
  await hear('Juno listens');
  await juno.patch('/peeps/{me}/profile', { notifications_for_friend_activity: false });
  await theo.post('/friend_requests', { peep_to: juno.pk });
  await hear('That was all');
  expect(JSON.stringify(phone.frames)).not.toContain('wants to be your friend');
  const [notice] = (await juno.get('/peeps/{me}/notifications')).body.results;
  expect(notice.text).toBe('Theo wants to be your friend');
  phone.close();
});
