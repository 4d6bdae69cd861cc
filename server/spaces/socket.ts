/*
 * Gives a person's socket its place in a room. The person comes from the token in the query and
 * the room from the path, and a RoomVisit is made only when no reason speaks against entry. From
 * then on each message is read as a frame and handed to the visit, whose answers go back as JSON
 * over the same socket. The visit ends when the socket closes.
 */
import type { FastifyInstance } from 'fastify';

import { trackSocket } from '../control/sockets';
import { originOf, withAddresses } from '../http/api';
import { Input } from '../http/input';
import { Refusal, refuse } from '../http/refusal';
import { personOf } from '../identity/tokens';
import { maySee } from '../rights';
import { worldOf } from '../world/worlds';
import { RoomVisit } from './room';
import { closedReason } from './spaces';

const REFUSED = 1008;
/** The app said goodbye, or its page was closed. */
const GOODBYES = [1000, 1001];

interface RoomRoute {
  Params: { space: string };
  Querystring: { authorization?: string };
}

/**
 * Whatever fails in here becomes the same refusal with 400. A frame without a command gives '' and
 * one without a payload an empty Input, so the visit gets both in any case.
 */
function readFrame(text: string): { command: string; payload: Input } {
  try {
    const frame = Input.from(JSON.parse(text));
    return { command: frame.text('command') ?? '', payload: frame.record('payload') ?? new Input({}) };
  } catch {
    return refuse(400, 'This can’t be read.');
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
      : !space || !maySee({ world, me }, space)
        ? 'There is no such room.'
        : closedReason({ world, me }, space);
    // The reason already covers a missing person or room; naming both again lets TypeScript narrow
    // them for the lines below.
    if (!me || !space || reason) return void socket.close(REFUSED, reason);

    const addresses = withAddresses(originOf(request));
    const send = (msg_type: string, payload: object) =>
      socket.send(JSON.stringify({ msg_type, payload }, addresses));
    const visit = new RoomVisit({ world, me }, space, send);
    socket.on('message', data => {
      try {
        const { command, payload } = readFrame(String(data));
        visit.receive(command, payload);
      } catch (error) {
        // Only a Refusal's own words reach the visitor; other errors are logged and answered with
        // a general sentence. Either way the socket stays open for the next message.
        const isRefused = error instanceof Refusal;
        if (!isRefused) request.log.error(error);
        send('space.infolog', {
          text: isRefused ? error.detail : 'Something went wrong on the server.',
          color: 'red',
          created_on: world.nowIso(),
          duration_ms: 6000,
        });
      }
    });
    // Codes 1000 and 1001 give true; a connection that just breaks off is reported as 1006 and
    // gives false.
    socket.on('close', code => visit.end(GOODBYES.includes(code)));
  });
}
