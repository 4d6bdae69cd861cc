import { AppState } from 'react-native';

import { rlog, toError } from '../foundation/log';
import { isWithoutUser } from '../foundation/presence';
import { sleep } from '../foundation/timing';
import { deviceStore } from '../platform/deviceStore';
import { otherPages } from '../platform/otherPages';
import { pickedFiles } from '../platform/pickedFiles';
import { secureStore } from '../platform/secureStore';
import { mergeChanges } from './mergeChanges';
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
  'privateMessages',
  'postThread',
  'commentDrafts',
  'outgoingComments',
  'formDrafts',
] as const satisfies (keyof RootState)[];

export type StoredSlices = { [K in (typeof PERSISTED)[number]]?: Partial<RootState[K]> };

/** How deep the single things lie in a slice where they are not its fields. */
const DEPTHS: { [K in keyof StoredSlices]?: number } = { viewCounts: 2, privateMessages: 2 };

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

const READ_TRIES = 3;
const READ_AGAIN_MS = 200;

/**
 * A device that was just switched on may need a moment before it gives what it holds. An iPhone gives nothing until its
 * user has unlocked it, and a message may start the app before that.
 */
async function readPatiently<T>(read: () => Promise<T>, tries = READ_TRIES): Promise<T> {
  try {
    return await read();
  } catch (error) {
    if (tries === 1) throw error;
    do await sleep(READ_AGAIN_MS);
    while (isWithoutUser());
    return readPatiently(read, tries - 1);
  }
}

/** Fields that a later version added to a slice keep their initial values. */
export function mergeStoredSlices(state: RootState, stored: StoredSlices): RootState {
  const merged: Record<string, unknown> = { ...state };
  for (const key of PERSISTED) if (stored[key]) merged[key] = { ...state[key], ...stored[key] };
  return merged as unknown as RootState;
}

/** What another page may have stored; undefined when nobody can tell. */
function peekSlices(): StoredSlices | undefined {
  try {
    const text = otherPages.peek(STORAGE_KEY);
    return text ? migrate(JSON.parse(text) as Stored) : undefined;
  } catch {
    return undefined;
  }
}

/** What one page of a person stores leaves as it is what another one has stored meanwhile. */
function storeSlices(state: RootState, last?: RootState, found?: StoredSlices) {
  const { fbToken: _, ...user } = state.user;
  const newest = { ...state, user };
  const others = last?.user.vxPk === user.vxPk ? found : undefined;
  const valueOf = (key: keyof StoredSlices) =>
    others?.[key] ? mergeChanges(others[key], last?.[key], newest[key], DEPTHS[key] ?? 1) : newest[key];
  const slices = Object.fromEntries(PERSISTED.map(key => [key, valueOf(key)]));
  return deviceStore.setItem(STORAGE_KEY, JSON.stringify({ version: VERSION, slices }));
}

/**
 * Whoever signs in or out last in one page of a browser does so for all of them: a page that finds somebody else's
 * state than it left stores nothing any more and starts over.
 */
function createGuard() {
  let owner: Pk | null | undefined;
  let isOver = false;

  function check(slices?: StoredSlices) {
    const found = slices?.user?.vxPk;
    if (isOver || owner === undefined || found === undefined || found === owner) return;
    isOver = true;
    otherPages.startOver();
  }
  otherPages.listen(STORAGE_KEY, () => check(peekSlices()));

  return {
    mayStore({ user: { vxPk } }: RootState, found?: StoredSlices) {
      if (vxPk === owner) check(found);
      owner = vxPk;
      return !isOver;
    },
  };
}

/**
 * The social network's token is a credential and lives in the secure store alone. Its owner's id stands before it:
 * whatever fails or is cut short, nobody is ever given the token of somebody else.
 */
function createTokenStore() {
  let stored: string | null | undefined;
  /** Whose token the device did not give, which therefore stays. */
  let unreadOf: Pk | null | undefined;
  const ownerMark = (vxPk?: Pk | null) => `${vxPk}:`;

  return {
    async read(vxPk?: Pk | null): Promise<string | null> {
      const text = await attempt('read the stored token', () =>
        readPatiently(() => secureStore.get('fbToken')),
      );
      if (text === undefined) unreadOf = vxPk;
      return text?.startsWith(ownerMark(vxPk)) ? text.slice(ownerMark(vxPk).length) : null;
    },
    async save({ user: { vxPk, fbToken } }: RootState) {
      const token = fbToken ? ownerMark(vxPk) + fbToken : null;
      if (token === stored || (!token && vxPk === unreadOf)) return;
      if (token) await secureStore.set('fbToken', token);
      else await secureStore.remove('fbToken');
      stored = token;
    },
  };
}

/** What the device keeps of the state: read once at the start, then written whenever it has changed. */
export function createStorage(onLoss: () => void) {
  let newest: RootState | null = null;
  let pending: RootState | null = null;
  let writing: Promise<void> | null = null;
  /** Whose state the device holds, and what this page has last stored of it. */
  let held: { vxPk?: Pk | null; state?: RootState } = {};
  /** The device holds what nobody could read. The next start may, so it stays until somebody signs in. */
  let isUnread = false;
  const token = createTokenStore();
  const guard = createGuard();

  async function write() {
    while (pending) {
      const state = pending;
      pending = null;
      await attempt('store the token', () => token.save(state));
      const found = peekSlices();
      if (!guard.mayStore(state, found)) continue;
      await attempt('store the state', async () => {
        const { vxPk } = state.user;
        try {
          await storeSlices(state, held.state, found);
        } catch (error) {
          // A full device can still forget, or what it holds would look like another person's sign-in or sign-out.
          if (held.vxPk !== undefined && held.vxPk !== vxPk) await deviceStore.removeItem(STORAGE_KEY);
          onLoss();
          throw error;
        }
        held = { vxPk, state };
      });
    }
    writing = null;
  }

  return {
    async read(): Promise<StoredSlices> {
      const slices = await attempt('read the stored state', async () => {
        const text = await readPatiently(() => deviceStore.getItem(STORAGE_KEY));
        return text ? migrate(JSON.parse(pickedFiles.withNewAddresses(text)) as Stored) : {};
      });
      isUnread = !slices;
      held = { vxPk: slices?.user?.vxPk };
      if (!slices?.user) return slices ?? {};
      const fbToken = slices.user.fbToken ?? (await token.read(slices.user.vxPk));
      return { ...slices, user: { ...slices.user, fbToken } };
    },
    /** What the device holds beside this state belongs to another page, and stays. */
    startFrom(state: RootState) {
      held.state = state;
    },
    /** What was read is of no use now. */
    leaveAsItIs() {
      isUnread = true;
    },
    /** One write follows the other; the newest state always wins. */
    save(state: RootState) {
      if (isUnread && !state.user.vxPk) return;
      isUnread = false;
      const earlier = newest;
      if (earlier && PERSISTED.every(key => earlier[key] === state[key])) return;
      newest = pending = state;
      // What the user sees of the change comes first. Whoever leaves sees nothing, and may have closed the page.
      writing ??= (AppState.currentState === 'active' ? sleep(0) : Promise.resolve()).then(write);
    },
    /** Resolves when everything given so far is stored. */
    settled: async () => {
      while (writing) await writing;
    },
  };
}
