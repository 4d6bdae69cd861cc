import type { Entities } from '../records';

export interface Badge {
  isFetching: boolean;
  /** The latest update counted so far; what is older never counts again. */
  badgeUpdateHighWatermark: string;
  badgeCount: number;
}

interface Counted {
  updated_on?: string;
}

/** Adds the records that were updated after everything counted so far. Whoever sent them, the list is fresh. */
export function countNew<S extends Badge, R extends Counted>(
  state: S,
  records: Record<string, R>,
  counts: (record: R) => boolean | undefined,
): S {
  const updates = Object.values(records)
    .filter(record => record && counts(record) && (record.updated_on ?? '') > state.badgeUpdateHighWatermark)
    .map(record => record.updated_on ?? '');
  if (updates.length === 0) return state.isFetching ? { ...state, isFetching: false } : state;
  return {
    ...state,
    isFetching: false,
    badgeCount: state.badgeCount + updates.length,
    badgeUpdateHighWatermark: updates.reduce((latest, time) => (time > latest ? time : latest)),
  };
}

export interface WithResponse {
  response?: { entities?: Partial<Entities> };
}
