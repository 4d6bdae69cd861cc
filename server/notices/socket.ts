/*
 * Passes a person's pushes on to an open page over a WebSocket. The page's first message has to be
 * JSON with a token, sent within five seconds; it is put into the form that personOf reads. A
 * socket whose person is found then listens until it closes, and otherwise it is closed.
 */
import type { FastifyInstance } from 'fastify';

import { trackSocket } from '../control/sockets';
import { deviceOf, personOf } from '../identity/tokens';
import { worldOf } from '../world/worlds';
import { listenForPushes } from './push';

const SAY_WHO_WITHIN_MS = 5000;

/** Browsers have no push service of ours; they listen here, once they have shown their token. */
export async function pushSocket(app: FastifyInstance) {
  app.get('/push', { websocket: true }, (socket, request) => {
    const world = worldOf(request);
    trackSocket(world, socket);
    const timer = setTimeout(() => socket.close(), SAY_WHO_WITHIN_MS);
    socket.once('message', text => {
      clearTimeout(timer);
      const credential = `FIREBASE_ID_TOKEN token=${readToken(String(text))}`;
      const me = personOf(world, credential);
      if (!me) return socket.close();
      const stop = listenForPushes(world, me, {
        device: deviceOf(world, credential),
        hear: delivery => socket.send(JSON.stringify(delivery)),
      });
      return socket.on('close', stop);
    });
    // A page that leaves before it has said anything must not keep the timer running.
    socket.on('close', () => clearTimeout(timer));
  });
}

function readToken(text: string): string {
  try {
    return String((JSON.parse(text) as { token?: unknown }).token);
  } catch {
    return '';
  }
}
