import { rlog, toError } from '../foundation/log';
import { deviceStore } from '../platform/deviceStore';
import { otherPages } from '../platform/otherPages';
import { secureStore } from '../platform/secureStore';
import type { Pk } from './records';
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
  'decisions',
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

function migrate({ version, slices }: Stored): StoredSlices {
  let current = slices;
  for (let next = version + 1; next <= VERSION; next++) current = migrations[next]?.(current) ?? current;
  return current;
}

/** What `run` gives; a failure of the device's storage is logged and gives nothing. */
async function attempt<T>(what: string, run: () => Promise<T>): Promise<T | undefined> {
  try {
    return await run();
  } catch (error) {
    rlog.warn(`Could not ${what}: ${toError(error).message}`);
    return undefined;
  }
}

// The social network's token is a credential and lives in the secure store alone. Its owner's id stands
// before it: whatever fails or is cut short, nobody is ever given the token of somebody else.
const ownerMark = (vxPk?: Pk | null) => `${vxPk}:`;

async function readToken(vxPk?: Pk | null): Promise<string | null> {
  const text = await attempt('read the stored token', () => secureStore.get('fbToken'));
  return text?.startsWith(ownerMark(vxPk)) ? text.slice(ownerMark(vxPk).length) : null;
}

export async function readStoredSlices(): Promise<StoredSlices> {
  const slices = await attempt('read the stored state', async () => {
    const text = await deviceStore.getItem(STORAGE_KEY);
    return text ? migrate(JSON.parse(text) as Stored) : {};
  });
  if (!slices?.user) return slices ?? {};
  const fbToken = slices.user.fbToken ?? (await readToken(slices.user.vxPk));
  return { ...slices, user: { ...slices.user, fbToken } };
}

/** Fields that a later version added to a slice keep their initial values. */
export function mergeStoredSlices(state: RootState, stored: StoredSlices): RootState {
  const merged: Record<string, unknown> = { ...state };
  for (const key of PERSISTED) if (stored[key]) merged[key] = { ...state[key], ...stored[key] };
  return merged as unknown as RootState;
}

const tokenOf = ({ user: { vxPk, fbToken } }: RootState) => (fbToken ? ownerMark(vxPk) + fbToken : null);

function storeSlices(state: RootState) {
  const { fbToken: _, ...user } = state.user;
  const slices = { ...Object.fromEntries(PERSISTED.map(key => [key, state[key]])), user };
  return deviceStore.setItem(STORAGE_KEY, JSON.stringify({ version: VERSION, slices }));
}

/** Whose state the device holds; undefined when nobody can tell. */
function readOwner(): Pk | null | undefined {
  try {
    const text = otherPages.peek(STORAGE_KEY);
    return text ? (JSON.parse(text) as Stored).slices.user?.vxPk : undefined;
  } catch {
    return undefined;
  }
}

/**
 * Whoever signs in or out last in one page of a browser does so for all of them: a page that finds somebody else's
 * state than it left stores nothing any more and starts over.
 */
function createGuard() {
  let owner: Pk | null | undefined;
  let isOver = false;

  function check() {
    const found = readOwner();
    if (isOver || owner === undefined || found === undefined || found === owner) return;
    isOver = true;
    otherPages.startOver();
  }
  otherPages.listen(STORAGE_KEY, check);

  return {
    mayStore({ user: { vxPk } }: RootState) {
      if (vxPk === owner) check();
      owner = vxPk;
      return !isOver;
    },
  };
}

/** Writes what has changed, one write after the other; the newest state always wins. */
export function createSaver() {
  let newest: RootState | null = null;
  let pending: RootState | null = null;
  let writing: Promise<void> | null = null;
  let storedToken: string | null | undefined;
  const guard = createGuard();

  async function storeToken(token: string | null) {
    if (token === storedToken) return;
    if (token) await secureStore.set('fbToken', token);
    else await secureStore.remove('fbToken');
    storedToken = token;
  }

  async function write() {
    while (pending) {
      const state = pending;
      pending = null;
      await attempt('store the token', () => storeToken(tokenOf(state)));
      if (guard.mayStore(state)) await attempt('store the state', () => storeSlices(state));
    }
    writing = null;
  }

  return {
    save(state: RootState) {
      const earlier = newest;
      if (earlier && PERSISTED.every(key => earlier[key] === state[key])) return;
      newest = pending = state;
      writing ??= Promise.resolve().then(write);
    },
    /** Resolves when everything given so far is stored. */
    settled: async () => {
      while (writing) await writing;
    },
  };
}
