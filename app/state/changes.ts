import type { Action, Middleware } from 'redux';

import { extractResponse, syncEntities, type AnyAction, type EntityState } from './entities';
import type { Entities, EntityKind, Pk } from './records';
import {
  fetchBubbleSingleConf,
  fetchPeepConf,
  fetchPlanConf,
  fetchSingleConvoConf,
  fetchSingleThreadConf,
} from './requestConfs';

type Tables = Record<string, Record<string, unknown>>;

const MOST_KEPT = 100;

/** What the server has told lately, and what else happened here, in the order in which it counts. */
let told: { number: number; askedAt?: number; entities: Partial<Entities> }[] = [];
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

const questions: { [K in EntityKind]?: (pk: Pk) => Action } = {
  bubbles: bubbleId => fetchBubbleSingleConf.requestAction({ bubbleId }),
  convos: convoPk => fetchSingleConvoConf.requestAction({ convoPk }),
  forumThreads: forumThreadPk => fetchSingleThreadConf.requestAction({ forumThreadPk }),
  peeps: peepId => fetchPeepConf.requestAction({ peepId }),
  plans: planId => fetchPlanConf.requestAction({ planId }),
};

/** Asks about the records of which two answers tell different things: either may know the later state. */
const askAgain = (answer: Tables, before: EntityState, after: EntityState) =>
  Object.entries(questions).flatMap(([kind, ask]) =>
    Object.keys(answer[kind] ?? {}).flatMap(pk => {
      const [known, told] = [before, after].map(
        state => state[kind as EntityKind].get(pk) as { active?: boolean; _inactive?: boolean } | undefined,
      );
      return known === told || told?.active === false || told?._inactive ? [] : [ask(Number(pk))];
    }),
  );

/**
 * A late answer undoes nothing: what was told since it was asked for is told once more after it. A question that also
 * changes something does so as early as it was asked.
 */
export const keepChanges: Middleware<object, { entities: EntityState }> =
  ({ dispatch, getState }) =>
  next =>
  action => {
    const result = next(action);
    const { entities, askedAt, isChange } = extractResponse(action as AnyAction) ?? {};
    if (!entities) return result;
    const later = told.filter(
      // Of two questions that change something, the one asked for later counts.
      other => ((isChange && other.askedAt) || other.number) > (askedAt ?? count),
    );
    const earlier = told.filter(other => !later.includes(other));
    const number = isChange || askedAt === undefined ? ++count : askedAt;
    told = [...earlier, { number, askedAt, entities }, ...later].slice(-MOST_KEPT);
    const before = getState().entities;
    for (const other of later) {
      const shared = pickShared(other.entities as Tables, entities as Tables);
      if (shared) next(syncEntities({ response: { entities: shared } }));
    }
    for (const question of askAgain(entities as Tables, before, getState().entities)) dispatch(question);
    return result;
  };
