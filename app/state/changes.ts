import type { Middleware } from 'redux';

import { extractResponse, syncEntities, type AnyAction } from './entities';
import type { Entities } from './records';

type Tables = Record<string, Record<string, unknown>>;

const MOST_KEPT = 100;

/** What the server has agreed to, and what else happened here, in the order in which it counts. */
let changes: { number: number; entities: Partial<Entities>; isAnswer: boolean }[] = [];
let count = 0;

/** Stands beside an answer as its `askedAt`: it tells of the time before all that has changed since. */
export const countChanges = () => count;

/** What a change has told of the records that an answer brings; nothing of others. */
function pickShared(change: Tables, answer: Tables): Partial<Entities> | undefined {
  const shared = Object.entries(change).flatMap(([kind, records]) => {
    const known = Object.entries(records).filter(([pk]) => answer[kind]?.[pk]);
    return known.length > 0 ? [[kind, Object.fromEntries(known)]] : [];
  });
  return shared.length > 0 ? (Object.fromEntries(shared) as Partial<Entities>) : undefined;
}

/**
 * A late answer undoes nothing: what the user has changed since it was asked for is told once more after it. A question
 * that also changes something does so as early as it was asked.
 */
export const keepChanges: Middleware = () => next => action => {
  const result = next(action);
  const { entities, askedAt, isChange = askedAt === undefined } = extractResponse(action as AnyAction) ?? {};
  if (!entities) return result;
  const later = changes.filter(
    // Of two such questions, the one that is answered last knows more.
    ({ number, isAnswer }) => number > (askedAt ?? count) && !(isChange && isAnswer),
  );
  if (isChange) {
    const earlier = changes.filter(change => !later.includes(change));
    const isAnswer = askedAt !== undefined;
    changes = [...earlier, { number: ++count, entities, isAnswer }, ...later].slice(-MOST_KEPT);
  }
  for (const change of later) {
    const shared = pickShared(change.entities as Tables, entities as Tables);
    if (shared) next(syncEntities({ response: { entities: shared } }));
  }
  return result;
};
