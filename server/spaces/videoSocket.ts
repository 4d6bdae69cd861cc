/*
 * Brings the people of a circle together for a video call and passes messages between their
 * devices. The first message has to carry a token that fits; then the newcomer is welcomed with
 * the list of guests and joins the room's map in `rooms`. Later messages either change the state
 * of the camera or go to the one guest whose sid they name.
 */
import type { WebSocket } from '@fastify/websocket';
import type { FastifyInstance } from 'fastify';
import { randomUUID } from 'node:crypto';

import { trackSocket } from '../control/sockets';
import type { World } from '../world/world';
import { worldOf } from '../world/worlds';
import { endVideo, leave, NOT_INVITED, rooms, tellOthers, type Guest } from './video';
import { videoKey } from './videoKey';

const SAY_WHO_WITHIN_MS = 5000;

/**
 * The token's first two parts, as in "12.7…", only say where to look: circle 12 and person 7. The
 * whole key is then made anew and has to be equal. The person must also be in that circle at this
 * moment, so a key from a circle they have left gives undefined.
 */
function invitationOf(world: World, token: string) {
  const [circlePk, peep] = token.split('.').map(Number);
  const circle = world.find('circles', { pk: circlePk });
  if (!circle || videoKey(circle, peep) !== token) return undefined;
  return world.find('peepSpaces', { peep_id: peep, active_circle_id: circlePk }) && { circle, peep };
}

/**
 * Object() turns null into {}, and unreadable text gives {} as well, so callers can take fields
 * out of the result without a check.
 */
function read(data: unknown): Record<string, unknown> {
  try {
    return Object(JSON.parse(String(data))) as Record<string, unknown>;
  } catch {
    return {};
  }
}

export async function videoSocket(app: FastifyInstance) {
  app.get('/video', { websocket: true }, (socket, request) => {
    const world = worldOf(request);
    trackSocket(world, socket);
    // Whoever stays silent for five seconds is sent away. The first message and the close both
    // stop the timer.
    const timer = setTimeout(() => socket.close(NOT_INVITED), SAY_WHO_WITHIN_MS);
    socket.on('close', () => clearTimeout(timer));
    socket.once('message', first => {
      clearTimeout(timer);
      const { token, isCameraOn } = read(first);
      const invitation = invitationOf(world, String(token));
      if (!invitation) return socket.close(NOT_INVITED, 'This circle is for the people in it.');
      // Nobody is seen twice: the device that comes last takes the call over.
      endVideo(invitation.circle, invitation.peep);
      const room = invitation.circle.room_unique_name;
      const self: Guest = {
        identity: `${invitation.peep}-${randomUUID()}`,
        sid: randomUUID(),
        isCameraOn: !!isCameraOn,
      };
      const guests = rooms.get(room) ?? new Map<Guest, WebSocket>();
      // Sent before the newcomer is put into the map, so the welcome lists the others only.
      socket.send(JSON.stringify({ type: 'welcome', guests: [...guests.keys()] }));
      rooms.set(room, guests.set(self, socket));
      socket.on('close', () => leave(room, self));
      return socket.on('message', data => {
        const { to, ...message } = read(data);
        if (message.type === 'camera') {
          self.isCameraOn = !!message.isOn;
          tellOthers(room, self, { type: 'camera' });
        } else if (message.type === 'signal') {
          // `from` stands after the spread and so replaces any `from` that the message itself
          // brought along.
          for (const [guest, other] of guests)
            if (guest.sid === to) other.send(JSON.stringify({ ...message, from: self }));
        }
      });
    });
  });
}
