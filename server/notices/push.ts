import type { PushMessage } from '../../app/platform/push/types';
import type { Pk } from '../../app/state/records';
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

/** The push of the app's own server: what it is about as JSON text, and the line to show. */
export const push = (world: World, peep: Pk, text: string, custom: object, title?: string) =>
  deliverPush(world, peep, {
    data: { custom: JSON.stringify(custom), text },
    notification: { title, body: text },
  });
