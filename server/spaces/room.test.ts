import type { FastifyInstance } from 'fastify';
import { afterAll, beforeAll, expect, test } from 'vitest';

import { buildServer } from '../app';
import { TestWorld, type TestPerson } from '../testClient';

let app: FastifyInstance;
let world: TestWorld;
let mara: TestPerson;
let theo: TestPerson;
beforeAll(async () => {
  app = await buildServer();
  world = new TestWorld(app);
  [mara, theo] = await Promise.all([world.as('mara'), world.as('theo')]);
});
afterAll(() => app.close());

interface Frame {
  msg_type: string;
  payload: {
    peep_spaces?: { pk: number; peep_id: number; active_circle_id: number | null }[];
    [field: string]: unknown;
  };
}

/** A socket whose frames can be waited for by their type. */
async function open(path: string) {
  const frames: Frame[] = [];
  const wake = new Set<() => void>();
  const socket = await app.injectWS(
    path,
    { headers: { cookie: world.cookie } },
    {
      onInit: opened =>
        opened.on('message', data => {
          frames.push(JSON.parse(String(data)));
          for (const listener of wake) listener();
        }),
    },
  );
  const any = async (): Promise<Frame> => {
    while (frames.length === 0) await new Promise<void>(resolve => wake.add(resolve));
    return frames[0];
  };
  return {
    any,
    send: (frame: object) => socket.send(JSON.stringify(frame)),
    close: () => socket.terminate(),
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

  first.send({ command: 'circle_create', payload: {} });
  const host = await first.next('room.join');
  expect(host.circles).toMatchObject([{ host_ps: self.pk, access_token: expect.any(String) }]);
  const [seen] = (await second.next('circle.create')).circles as { access_token?: string }[];
  expect(seen.access_token).toBeUndefined();

  second.send({ command: 'circle_join', payload: {} });
  expect((await second.next('room.join')).peep_spaces).toMatchObject([{ peep_id: theo.pk }]);
  second.send({ command: 'set_audio_mode', payload: { audio_mode: 'mingle' } });
  second.close();
  expect((await first.next('peepspace.leave')).removed_peep_space_ids).toHaveLength(1);
  first.close();
});

test('a push reaches the person who listens, once they have shown their token', async () => {
  const phone = await open('/push');
  phone.send({ token: mara.idToken });
  const text = 'Soup is ready';
  // Frames travel beside requests, so the first pushes may come before anybody listens.
  const sending = setInterval(
    () => void world.control('push', { person: 'mara', message: { data: { text } } }),
    10,
  );
  expect(await phone.any()).toMatchObject({ kind: 'message', message: { data: { text } } });
  clearInterval(sending);
  phone.close();
});
