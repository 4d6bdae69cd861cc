import { predefFeedSections } from '../foundation/feedSections';
import { createAction } from '../foundation/requestConf';
import { isEqual, isPlainRecord, isShallowEqual } from './equality';
import type { Entities, EntityKind, Pk, Records } from './records';
import { RecordTable } from './recordTable';
import { kinds } from './schemas';
import type { AnyAction } from './slice';

export type EntityState = { readonly [K in EntityKind]: RecordTable<Records[K]> };

export type SyncedResponse = {
  entities: Partial<Entities>;
  result?: unknown;
  /** The per-user counters of the answer. */
  peepMeta?: Record<string, unknown>;
  /** Of a question's answer: the number that the question was given. */
  askedAt?: number;
  /** The question itself has changed something, such as what counts as seen. */
  isChange?: boolean;
};

/** Hands records to the store when no other action would carry them. */
export const syncEntities = createAction<{ response: SyncedResponse }>('SYNC_ENTITIES');

/** What turns out to be gone leaves the lists that still show it. */
export const forgetRecord = (kind: EntityKind, pk: Pk) =>
  syncEntities({ response: { entities: { [kind]: { [pk]: { pk, active: false } } } } });

type Fields = Record<string, unknown>;

const initialState = {
  ...Object.fromEntries(Object.keys(kinds).map(kind => [kind, RecordTable.empty()])),
  feedSections: RecordTable.empty<object>().with(new Map(Object.entries(predefFeedSections))),
} as unknown as EntityState;

/** The stored elements and the new ones, each once, by rising number. */
function growList(stored: unknown[], incoming: unknown[]): unknown[] {
  if (isEqual(stored, incoming)) return stored;
  // Records are new objects in every answer, and would pile up if only the same object counted as known.
  const added = incoming.map(item =>
    typeof item === 'object' ? (stored.find(known => isEqual(known, item)) ?? item) : item,
  );
  const merged = [...new Set([...stored, ...added])].toSorted((a, b) => Number(a) - Number(b) || 0);
  return isShallowEqual(merged, stored) ? stored : merged;
}

export const numNewer = (stored: unknown[], incoming: unknown[]) => {
  const newest = Math.max(...stored.map(Number));
  return incoming.filter(pk => Number(pk) > newest).length;
};

const replaceValue = (stored: unknown, incoming: unknown) => (isEqual(stored, incoming) ? stored : incoming);

/** The fields of `incoming` over those of `stored`; an object in which nothing changes stays the same. */
function mergeFields(
  stored: Fields,
  incoming: Fields,
  mergeField: (before: unknown, next: unknown, name: string) => unknown,
): Fields {
  let merged: Fields | null = null;
  for (const name in incoming) {
    const [before, next] = [stored[name], incoming[name]];
    if (next === undefined || Object.is(before, next)) continue;
    const value = mergeField(before, next, name);
    if (value !== before) (merged ??= { ...stored })[name] = value;
  }
  return merged ?? stored;
}

/** The stored value with what the new one says; what it does not touch stays the same object. */
export const updateValue = (stored: unknown, incoming: unknown): unknown =>
  isPlainRecord(stored) && isPlainRecord(incoming)
    ? mergeFields(stored, incoming, updateValue)
    : replaceValue(stored, incoming);

function mergeRecord(kind: EntityKind, stored: Fields, incoming: Fields): Fields {
  const facts: { whole?: string[]; relations?: object; newest?: Record<string, number> } = kinds[kind];
  const { whole = [], relations = {}, newest = {} } = facts;
  // The app also tells of single records, such as an event just joined. Only the server's records have a type.
  const isPart = incoming._model_type === undefined;
  return mergeFields(stored, incoming, (before, next, name) => {
    const grows = !whole.includes(name) || (isPart && name in relations);
    if (!grows || !Array.isArray(before) || !Array.isArray(next)) return updateValue(before, next);
    return name in newest && numNewer(before, next) >= newest[name] ? next : growList(before, next);
  });
}

function mergeTable(
  kind: EntityKind,
  table: RecordTable<Fields>,
  incoming: Record<string, Fields>,
): RecordTable<Fields> {
  const changes = new Map<string, Fields>();
  for (const id in incoming) {
    const stored = table.get(id);
    const merged = stored ? mergeRecord(kind, stored, incoming[id]) : incoming[id];
    if (merged !== stored) changes.set(id, merged);
  }
  return table.with(changes);
}

/** The server's answer that an action carries, whatever its type. */
export function extractResponse(action: AnyAction): SyncedResponse | undefined {
  const carrier = (action.payload === undefined ? action : action.payload) as {
    response?: SyncedResponse;
  } | null;
  return carrier?.response;
}

/** The records of that answer. */
export const extractEntities = (action: AnyAction) => extractResponse(action)?.entities;

export function entities(state: EntityState = initialState, action: AnyAction): EntityState {
  const incoming = extractEntities(action);
  if (!incoming) return state;
  const next = { ...state } as unknown as Record<string, RecordTable<Fields>>;
  for (const [kind, table] of Object.entries(incoming))
    next[kind] = mergeTable(kind as EntityKind, next[kind], table as unknown as Record<string, Fields>);
  return next as unknown as EntityState;
}
