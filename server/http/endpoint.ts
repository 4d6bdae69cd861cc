import type { Pk } from '../../app/state/records';
import { maySee, reach, type Deed, type Named } from '../rights';
import { showItem } from '../show/show';
import type { View } from '../show/view';
import type { Row } from '../world/rows';
import { World } from '../world/world';
import type { Input } from './input';

/** One request, read and checked: who asks, in which world, for what. */
export interface Call extends View {
  /** The ids in the path. */
  id: (name: string) => Pk;
  word: (name: string) => string;
  query: Input;
  body: Input;
  /** The page or phone that calls. */
  device?: string;
  /** The same when the app sends something once more. */
  key?: string;
  /** The address that the app calls the server by. */
  origin: string;
  path: string;
}

export type Method = 'GET' | 'POST' | 'PATCH' | 'DELETE';

export interface Endpoint {
  method: Method;
  path: string;
  /** Answers people who are not signed in. */
  open?: boolean;
  /** Counters that the answer brings unasked, since what was done changes them. */
  counters?: readonly string[];
  run: (call: Call) => unknown;
}

/**
 * One row of the interface. A handler returns a record, which is shown to the caller with all that
 * belongs to it, or any other JSON as it stands. ":me" in a path must be the caller.
 */
const endpoint = (method: Method) => (path: string, run: Endpoint['run']) => ({ method, path, run });
export const get = endpoint('GET');
export const post = endpoint('POST');
export const patch = endpoint('PATCH');
export const remove = endpoint('DELETE');

/** A list of records in pages. */
export const list = (path: string, rows: (call: Call) => readonly Row[]): Endpoint =>
  get(path, call => page(call, rows(call)));

const DEFAULT_LIMIT = 15;
const HIGHEST_LIMIT = 100;

/** One page of a list, as `limit` and `offset` ask; records are shown, anything else stays as it is. */
export function page(call: Call, all: readonly unknown[], usualLimit = DEFAULT_LIMIT) {
  const items = all.filter(item => !World.isRecord(item) || maySee(call, item));
  const limit = Math.min(Math.max(call.query.number('limit') ?? usualLimit, 1), HIGHEST_LIMIT);
  const offset = Math.max(call.query.number('offset') ?? 0, 0);
  const end = offset + limit;
  return {
    count: items.length,
    next: end < items.length ? nextAddress(call, limit, end) : null,
    results: items.slice(offset, end).map(item => (World.isRecord(item) ? showItem(call, item) : item)),
  };
}

function nextAddress({ origin, path }: Call, limit: number, offset: number): string {
  const [address, query] = path.split('?');
  const params = new URLSearchParams(query);
  params.set('limit', String(limit));
  params.set('offset', String(offset));
  // The app takes only addresses that begin with its own setting, letter by letter.
  return `${origin}${address}?${params}`;
}

/** The record that a path names, if the caller may do this to it; without a deed, if they may see it. */
export const need = <K extends Named>(call: Call, kind: K, name: string, deed?: Deed<K>): Row<K> =>
  reach(call, kind, call.id(name), deed);

/** The same for a record that a field of the request names. */
export const needNamed = <K extends Named>(call: Call, kind: K, field: string, deed?: Deed<K>): Row<K> =>
  reach(call, kind, call.body.needPk(field), deed);

export const named = <K extends Named>(call: Call, kind: K, field: string, deed?: Deed<K>) =>
  call.body.pk(field) === undefined ? undefined : needNamed(call, kind, field, deed);
