import { haversine } from '../../app/foundation/distances';
import type { GeoPoint } from '../../app/foundation/places';
import type { Pk } from '../../app/state/records';
import type { Kind, Row } from '../world/rows';
import type { World } from '../world/world';

/** A world as one person sees it. */
export interface View {
  world: World;
  me: Pk;
  /** What the answer holds already, and how near to its subject. */
  shown?: Map<string, number>;
}

/** Where in an answer a record stands. */
export interface Place {
  /** 0 for what the answer is about, 1 for the items of a list, more for what belongs to them. */
  steps: number;
  /** The record that this one belongs to. */
  inside?: Row;
}

/**
 * How records of a kind look to a viewer, beyond what is stored. Ids of related records are enough: they
 * are nested afterwards.
 */
export interface Shape<K extends Kind> {
  /** Stored fields that stay here. */
  hidden?: (keyof Row<K>)[];
  fields?: (view: View, row: Row<K>, place: Place) => object;
}

export function kmBetween(from?: GeoPoint | null, to?: GeoPoint | null): number | undefined {
  if (!from || !to) return undefined;
  return Math.round(haversine(from.lat, from.lng, to.lat, to.lng) * 10) / 10;
}

/**
 * The first rows that go on, and those between and behind them that have ended. The app adds such a list to what it
 * knows, so it learns only from the record itself that somebody has left or something was removed.
 */
export function firstWithEnded<R extends { active?: boolean }>(
  rows: readonly R[],
  count: number,
  goesOn = ({ active }: R) => active !== false,
): R[] {
  let found = 0;
  const end = rows.findIndex(row => goesOn(row) && found++ === count);
  return rows.slice(0, end < 0 ? undefined : end);
}

export const pksOf = (rows: readonly { pk: Pk }[]): Pk[] => rows.map(({ pk }) => pk);
