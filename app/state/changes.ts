import type { Middleware } from 'redux';

import { PEEP_META_STORE_KEY_TO_PARAM } from '../foundation/peepMeta';
import { extractResponse, syncEntities, type SyncedResponse } from './entities';
import type { Entities } from './records';
import type { AnyAction } from './slice';

type Tables = Record<string, Record<string, unknown>>;

const MOST_KEPT = 100;

/** What the server has told lately, and what else happened here, in the order in which it counts. */
let told: { number: number; askedAt?: number; response: SyncedResponse }[] = [];
let count = 0;

/** Stands beside an answer as its `askedAt`: it tells of the time before all that was asked or has changed since. */
export const numberQuestion = () => ++count;

/** What others have told of the records that an answer brings; nothing of others. */
function pickShared(other: Tables, answer: Tables): Partial<Entities> | undefined {
  const shared = Object.entries(other).flatMap(([kind, records]) => {
    const known = Object.entries(records).filter(([pk]) => answer[kind]?.[pk]);
    return known.length > 0 ? [[kind, Object.fromEntries(known)]] : [];
  });
  return shared.length > 0 ? (Object.fromEntries(shared) as Partial<Entities>) : undefined;
}

const counterNames = Object.values(PEEP_META_STORE_KEY_TO_PARAM);
const countersOf = (response: SyncedResponse) => (response.peepMeta ?? response) as Record<string, unknown>;

/** The counters that both answers bring, as the other one tells them. */
function pickCounters(other: SyncedResponse, answer: SyncedResponse) {
  const [counters, late] = [countersOf(other), countersOf(answer)];
  const shared = counterNames.filter(name => name in counters && name in late);
  return shared.length > 0 ? Object.fromEntries(shared.map(name => [name, counters[name]])) : undefined;
}

/**
 * A late answer undoes nothing: what was told since it was asked for is told once more after it. A question that also
 * changes something does so as early as it was asked.
 */
export const keepChanges: Middleware = () => next => action => {
  const result = next(action);
  const response = extractResponse(action as AnyAction);
  if (!response?.entities) return result;
  const { entities, askedAt, isChange } = response;
  const later = told.filter(
    // Of two questions that change something, the one asked for later counts.
    other => ((isChange && other.askedAt) || other.number) > (askedAt ?? count),
  );
  const earlier = told.filter(other => !later.includes(other));
  const number = isChange || askedAt === undefined ? ++count : askedAt;
  told = [...earlier, { number, askedAt, response }, ...later].slice(-MOST_KEPT);
  for (const other of later) {
    const shared = pickShared(other.response.entities as Tables, entities as Tables);
    const peepMeta = pickCounters(other.response, response);
    if (shared || peepMeta) next(syncEntities({ response: { entities: shared ?? {}, peepMeta } }));
  }
  return result;
};
