import { rlog, toError } from '../foundation/log';
import { deviceStore } from '../platform/deviceStore';
import { secureStore } from '../platform/secureStore';
import type { RootState } from './rootReducer';

const STORAGE_KEY = 'zephora-state';
const VERSION = 1;

/** The slices that survive a restart. */
const PERSISTED = [
  'user',
  'appConfig',
  'devSettings',
  'tutorial',
  'ratingPrompt',
  'friendAdd',
  'viewCounts',
  'notifications',
  'convos',
  'looks',
  'contacts',
  'plans',
  'spaceTutorial',
  'spaceNav',
] as const satisfies (keyof RootState)[];

export type StoredSlices = { [K in (typeof PERSISTED)[number]]?: Partial<RootState[K]> };

interface Stored {
  version: number;
  slices: StoredSlices;
}

/** Brings slices that an earlier version stored into today's form: the entry 2 makes version 2 out of version 1. */
const migrations: Record<number, (slices: StoredSlices) => StoredSlices> = {};

export function migrate({ version, slices }: Stored): StoredSlices {
  let current = slices;
  for (let next = version + 1; next <= VERSION; next++) current = migrations[next]?.(current) ?? current;
  return current;
}

// The social network's token is a credential and lives in the secure store alone.
function withoutToken<U extends { fbToken?: unknown }>(user: U): Omit<U, 'fbToken'> {
  const { fbToken: _, ...rest } = user;
  return rest;
}

export async function readStoredSlices(): Promise<StoredSlices> {
  try {
    const text = await deviceStore.getItem(STORAGE_KEY);
    const slices = text ? migrate(JSON.parse(text) as Stored) : {};
    const { fbToken: plainToken } = slices.user ?? {};
    if (plainToken) await secureStore.set('fbToken', plainToken);
    const fbToken = plainToken ?? (await secureStore.get('fbToken'));
    return slices.user ? { ...slices, user: { ...slices.user, fbToken } } : slices;
  } catch (error) {
    rlog.warn(`Could not read the stored state: ${toError(error).message}`);
    return {};
  }
}

/** Fields that a later version added to a slice keep their initial values. */
export function mergeStoredSlices(state: RootState, stored: StoredSlices): RootState {
  const merged: Record<string, unknown> = { ...state };
  for (const key of PERSISTED) if (stored[key]) merged[key] = { ...state[key], ...stored[key] };
  return merged as unknown as RootState;
}

/** Writes what has changed, one write after the other; the newest state always wins. */
export function createSaver() {
  let saved: RootState | null = null;
  let pending: RootState | null = null;
  let writing: Promise<void> | null = null;

  async function write() {
    while (pending) {
      const state = pending;
      pending = null;
      try {
        if (state.user.fbToken !== saved?.user.fbToken) {
          if (state.user.fbToken) await secureStore.set('fbToken', state.user.fbToken);
          else await secureStore.remove('fbToken');
        }
        const slices = Object.fromEntries(PERSISTED.map(key => [key, state[key]]));
        const stored = { version: VERSION, slices: { ...slices, user: withoutToken(state.user) } };
        await deviceStore.setItem(STORAGE_KEY, JSON.stringify(stored));
        saved = state;
      } catch (error) {
        rlog.warn(`Could not store the state: ${toError(error).message}`);
      }
    }
    writing = null;
  }

  return {
    save(state: RootState) {
      const last = pending ?? saved;
      if (last && PERSISTED.every(key => last[key] === state[key])) return;
      pending = state;
      writing ??= Promise.resolve().then(write);
    },
    /** Resolves when everything given so far is stored. */
    settled: async () => {
      while (writing) await writing;
    },
  };
}
