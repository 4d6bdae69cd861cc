import { predefFeedSections } from '../foundation/feedSections';
import { createAction } from '../foundation/requestConf';
import { isEqual, isPlainRecord, isShallowEqual } from './equality';
import type { Entities, EntityKind, Records } from './records';
import { RecordTable } from './recordTable';
import { kinds } from './schemas';

export type EntityState = { readonly [K in EntityKind]: RecordTable<Records[K]> };

type SyncedResponse = {
  entities: Partial<Entities>;
  result?: unknown;
  /** The per-user counters of the answer. */
  peepMeta?: Record<string, unknown>;
};

/** Hands records to the store when no other action would carry them. */
export const syncEntities = createAction<{ response: SyncedResponse }>('SYNC_ENTITIES');

type Fields = Record<string, unknown>;
type AnyAction = { type: string; payload?: unknown; response?: unknown };

const initialState = {
  ...Object.fromEntries(Object.keys(kinds).map(kind => [kind, RecordTable.empty()])),
  feedSections: RecordTable.empty<object>().with(new Map(Object.entries(predefFeedSections))),
} as unknown as EntityState;

// Lists that the server always tells as a whole replace what is known. All others come in parts and only grow: what
// is gone from them is told by its own record, which is not `active` any more.
const REPLACED = new Set(['photos', 'badges', 'huddle_bubbles', 'reaction_summary']);
const REPLACED_BY_TYPE: Record<string, ReadonlySet<string>> = {
  FeedSection: new Set(['items']),
  Album: new Set(['items']),
  Plan: new Set(['child_plans', 'forum_threads', 'peep_plans', 'similar_plans']),
  Peep: new Set(['peep_plans']),
  Bubble: new Set(['friends']),
  PeepBubble: new Set(['crews', 'crew_members']),
  Huddle: new Set(['plans']),
};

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

const updateValue = (stored: unknown, incoming: unknown): unknown =>
  isPlainRecord(stored) && isPlainRecord(incoming)
    ? mergeFields(stored, incoming, updateValue)
    : replaceValue(stored, incoming);

function mergeRecord(stored: Fields, incoming: Fields): Fields {
  const replacedHere = REPLACED_BY_TYPE[String(incoming._model_type)];
  return mergeFields(stored, incoming, (before, next, name) => {
    const isList = Array.isArray(next);
    if (replacedHere?.has(name) || (isList && REPLACED.has(name))) return replaceValue(before, next);
    return isList && Array.isArray(before) ? growList(before, next) : updateValue(before, next);
  });
}

function mergeTable(table: RecordTable<Fields>, incoming: Record<string, Fields>): RecordTable<Fields> {
  const changes = new Map<string, Fields>();
  for (const id in incoming) {
    const stored = table.get(id);
    const merged = stored ? mergeRecord(stored, incoming[id]) : incoming[id];
    if (merged !== stored) changes.set(id, merged);
  }
  return table.with(changes);
}

/** The records that an action carries, whatever its type. */
export function extractEntities(action: AnyAction): Partial<Entities> | undefined {
  const carrier = (action.payload === undefined ? action : action.payload) as {
    response?: SyncedResponse;
  } | null;
  return carrier?.response?.entities;
}

export function entities(state: EntityState = initialState, action: AnyAction): EntityState {
  const incoming = extractEntities(action);
  if (!incoming) return state;
  const next = { ...state } as unknown as Record<string, RecordTable<Fields>>;
  for (const [kind, table] of Object.entries(incoming))
    next[kind] = mergeTable(next[kind], table as unknown as Record<string, Fields>);
  return next as unknown as EntityState;
}
