import type { FastifyInstance } from 'fastify';

import { trackSocket } from '../control/sockets';
import { originOf, withAddresses } from '../http/api';
import { Input } from '../http/input';
import { Refusal } from '../http/refusal';
import { personOf } from '../identity/tokens';
import { worldOf } from '../world/worlds';
import { RoomVisit } from './room';
import { closedReason } from './spaces';

const REFUSED = 1008;

interface RoomRoute {
  Params: { space: string };
  Querystring: { authorization?: string };
}

interface Frame {
  command?: string;
  payload?: Record<string, unknown>;
}

function readFrame(text: string): Frame {
  try {
    return JSON.parse(text) as Frame;
  } catch {
    return {};
  }
}

/** The rooms' sockets: {command, payload} comes in, {msg_type, payload} goes out. */
export async function roomSocket(app: FastifyInstance) {
  app.get<RoomRoute>('/ws/spaces/:space/', { websocket: true }, (socket, request) => {
    const world = worldOf(request);
    trackSocket(world, socket);
    const me = personOf(world, request.query.authorization);
    const space = world.get('spaces', Number(request.params.space));
    const reason = !me
      ? 'Please sign in again.'
      : !space
        ? 'There is no such room.'
        : closedReason({ world, me }, space);
    if (!me || !space || reason) return void socket.close(REFUSED, reason);

    const addresses = withAddresses(originOf(request));
    const send = (msg_type: string, payload: object) =>
      socket.send(JSON.stringify({ msg_type, payload }, addresses));
    const visit = new RoomVisit({ world, me }, space, send);
    socket.on('message', data => {
      const { command = '', payload = {} } = readFrame(String(data));
      try {
        visit.receive(command, new Input(payload));
      } catch (error) {
        if (!(error instanceof Refusal)) throw error;
        send('space.infolog', {
          text: error.detail,
          color: 'red',
          created_on: world.nowIso(),
          duration_ms: 6000,
        });
      }
    });
    socket.on('close', () => visit.end());
  });
}
