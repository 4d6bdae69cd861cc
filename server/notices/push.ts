import type { PushMessage } from '../../app/platform/push/types';
import type { Pk } from '../../app/state/records';
import { isBlocked } from '../people/relations';
import type { World } from '../world/world';

export interface Delivery {
  /** "opened" stands for a tap on the message in the system's tray. */
  kind: 'message' | 'opened';
  message: PushMessage;
}

interface Listener {
  device?: string;
  hear: (delivery: Delivery) => void;
}

const listeners = new WeakMap<World, Map<Pk, Set<Listener>>>();

/** Hands on every push for a person, until the function that comes back is called. */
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
  knowing?: string,
) {
  for (const { device, hear } of listeners.get(world)?.get(peep) ?? [])
    if (!knowing || device !== knowing) hear({ kind, message });
}

/** Without a text it only makes the app ask anew, but for the device that knows already. */
export const pushSilently = (world: World, to: Pk, custom: object, knowing?: string) =>
  deliverPush(world, to, { data: { custom: JSON.stringify(custom) } }, 'message', knowing);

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
