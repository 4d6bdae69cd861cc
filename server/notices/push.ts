import type { PushMessage } from '../../app/platform/push/types';
import type { Pk } from '../../app/state/records';
import { isBlocked } from '../people/relations';
import type { World } from '../world/world';

export interface Delivery {
  /** "opened" stands for a tap on the message in the system's tray. */
  kind: 'message' | 'opened';
  message: PushMessage;
}

type Listener = (delivery: Delivery) => void;

const listeners = new WeakMap<World, Map<Pk, Set<Listener>>>();

/** Calls back with every push for a person, until the function that comes back is called. */
export function listenForPushes(world: World, peep: Pk, listener: Listener): () => void {
  const people = listeners.get(world) ?? new Map<Pk, Set<Listener>>();
  listeners.set(world, people);
  const own = people.get(peep) ?? new Set();
  people.set(peep, own.add(listener));
  return () => own.delete(listener);
}

export function deliverPush(
  world: World,
  peep: Pk,
  message: PushMessage,
  kind: Delivery['kind'] = 'message',
) {
  for (const listener of listeners.get(world)?.get(peep) ?? []) listener({ kind, message });
}

/** Without a text it only makes the app ask anew. */
export const pushSilently = (world: World, to: Pk, custom: object) =>
  deliverPush(world, to, { data: { custom: JSON.stringify(custom) } });

interface Push {
  to: Pk;
  /** Whose doing it is. Who blocked them, or was blocked by them, doesn't hear of it. */
  from: Pk | undefined;
  text: string;
  title?: string;
  custom: object;
}

/** The push of the app's own server: what it is about as JSON text, and the line to show. */
export function push(world: World, { to, from, text, title, custom }: Push) {
  if (from && isBlocked(world, from, to)) return;
  deliverPush(world, to, {
    data: { custom: JSON.stringify(custom), text },
    notification: { title, body: text },
  });
}
