import type { WebSocket } from '@fastify/websocket';

import type { World } from '../world/world';

const open = new WeakMap<World, Set<WebSocket>>();

/** Keeps a world's open sockets at hand, so that tests can cut them. */
export function trackSocket(world: World, socket: WebSocket) {
  const sockets = open.get(world) ?? new Set();
  open.set(world, sockets.add(socket));
  socket.on('close', () => sockets.delete(socket));
}

export function cutSockets(world: World) {
  for (const socket of open.get(world) ?? []) socket.terminate();
}
