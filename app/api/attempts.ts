import { now } from '../foundation/clock';
import { deviceStore } from '../platform/deviceStore';

// What got no answer may have been made all the same. Sent once more under its key, it is the same to the server.

const STORAGE_KEY = 'unanswered-requests';
const MOST_KEPT = 100;

type Keys = Map<string, string>;
let known: Promise<Keys> | undefined;

const read = async (): Promise<Keys> =>
  new Map(JSON.parse((await deviceStore.getItem(STORAGE_KEY)) ?? '[]') as [string, string][]);

/** A device that keeps nothing forgets the keys with the app. */
const load = () => (known ??= read().catch(() => new Map()));

const store = (keys: Keys) =>
  void deviceStore.setItem(STORAGE_KEY, JSON.stringify([...keys].slice(-MOST_KEPT))).catch(() => {});

/** Tells contents apart without keeping them. */
export function digest(content: string): string {
  let [a, b] = [0, content.length];
  for (let index = 0; index < content.length; index++) {
    const code = content.charCodeAt(index);
    a = Math.imul(a ^ code, 2654435761);
    b = Math.imul(b + code, 1597334677) ^ (b >>> 15);
  }
  return `${(a >>> 0).toString(36)}.${(b >>> 0).toString(36)}`;
}

export const newKey = () => `${now().toString(36)}-${Math.random().toString(36).slice(2)}`;

/**
 * The same for the same content until an answer has come, also after a restart. What was changed before it was sent
 * again has the key of its form: it is still the same thing.
 */
export async function keyOfAttempt(content: string, formKey = newKey()): Promise<string> {
  const keys = await load();
  const name = digest(content);
  const key = keys.get(name) ?? formKey;
  keys.set(name, key);
  store(keys);
  return key;
}

const versionsOf = (keys: Keys, content: string) => {
  const ownKey = keys.get(digest(content));
  return [...keys].filter(([, key]) => key === ownKey).map(([name]) => name);
};

/** Whether the same thing was sent with another content, too. */
export const wasChanged = async (content: string) => versionsOf(await load(), content).length > 1;

export async function endAttempt(content: string) {
  const keys = await load();
  const versions = versionsOf(keys, content);
  for (const name of versions) keys.delete(name);
  if (versions.length > 0) store(keys);
}

/** A refusal has made nothing. What the same form sent before it may still have got through. */
export async function forgetRefused(content: string) {
  const keys = await load();
  if (keys.delete(digest(content))) store(keys);
}

export function forgetAttempts() {
  known = Promise.resolve(new Map());
  store(new Map());
}
