import { EMPTY_ARRAY } from '../../foundation/frozen';
import type { Entities, Pk } from '../records';

export interface Badge {
  isFetching: boolean;
  /** The latest update counted so far; what is older never counts again. */
  badgeUpdateHighWatermark: string;
  badgeCount: number;
  /** What the badge counts: a record stands there once for each of its updates. */
  counted: readonly Pk[];
}

export const noBadge = { badgeCount: 0, counted: EMPTY_ARRAY };

interface Counted {
  pk: Pk;
  updated_on?: string;
}

/**
 * Adds the records that were updated after everything counted so far. Whoever sent them, the list is fresh. What waits
 * no more, because it was read from a banner or on another device, counts no more either.
 */
export function countNew<S extends Badge, R extends Counted>(
  state: S,
  records: Record<string, R>,
  /** Says nothing about a record that is told in part. */
  waits: (record: R) => boolean | undefined,
): S {
  const told = Object.values(records).filter(Boolean);
  const news = told.filter(
    record => waits(record) && (record.updated_on ?? '') > state.badgeUpdateHighWatermark,
  );
  const settled = told.filter(record => waits(record) === false).map(({ pk }) => pk);
  const left = state.counted.filter(pk => !settled.includes(pk));
  if (news.length === 0 && left.length === state.counted.length)
    return state.isFetching ? { ...state, isFetching: false } : state;
  const counted = [...left, ...news.map(({ pk }) => pk)];
  return {
    ...state,
    isFetching: false,
    counted,
    badgeCount: counted.length,
    badgeUpdateHighWatermark: news.reduce(
      (latest, { updated_on: time = '' }) => (time > latest ? time : latest),
      state.badgeUpdateHighWatermark,
    ),
  };
}

export interface WithResponse {
  response?: { entities?: Partial<Entities> };
}
