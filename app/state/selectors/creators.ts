import { EMPTY_ARRAY } from '../../foundation/frozen';
import { isEqual, isShallowEqual } from '../equality';
import type { RootState } from '../rootReducer';

type Input = (state: RootState, props: never) => unknown;
type ValuesOf<I extends Input[]> = { [K in keyof I]: I[K] extends (...args: never) => infer V ? V : never };
type PropsOf<I> = I extends [infer First, ...infer Rest]
  ? (First extends (state: RootState, props: infer P) => unknown ? P : unknown) & PropsOf<Rest>
  : unknown;

/** Reads a value out of the state, by named inputs where it takes any. */
export type Selector<P, R> = unknown extends P ? (state: RootState) => R : (state: RootState, props: P) => R;

const REMEMBERED = 10;

interface Memory<V, R> {
  values: V;
  result: R;
}

type Recall<V extends unknown[], R> = (memory: Memory<V, R>[], values: V, compute: () => R) => R;

const sameValues = (a: unknown[], b: unknown[]) => a.every((value, index) => Object.is(value, b[index]));

function remember<V, R>(memory: Memory<V, R>[], values: V, result: R): R {
  memory.unshift({ values, result });
  if (memory.length > REMEMBERED) memory.pop();
  return result;
}

function recallByIdentity<V extends unknown[], R>(
  memory: Memory<V, R>[],
  values: V,
): Memory<V, R> | undefined {
  const index = memory.findIndex(entry => sameValues(entry.values, values));
  if (index > 0) memory.unshift(...memory.splice(index, 1));
  return index < 0 ? undefined : memory[0];
}

/** Makes a selector that remembers as `recall` says; a call with the same arguments never computes anew. */
function creatorWith(recall: <V extends unknown[], R>(...args: Parameters<Recall<V, R>>) => R) {
  return <I extends Input[], R>(
    inputs: [...I],
    compute: (...values: ValuesOf<I>) => R,
  ): Selector<PropsOf<I>, R> => {
    const memory: Memory<ValuesOf<I>, R>[] = [];
    let last: { state: RootState; props: unknown; result: R } | null = null;
    const select = (state: RootState, props: unknown): R => {
      if (last && last.state === state && last.props === props) return last.result;
      const values = inputs.map(input => input(state, props as never)) as ValuesOf<I>;
      const result = recall(memory, values, () => compute(...values));
      last = { state, props, result };
      return result;
    };
    return select as Selector<PropsOf<I>, R>;
  };
}

/** The result stays for as long as the inputs are deeply equal. */
export const createDeepEqualSelector = creatorWith((memory, values, compute) => {
  if (memory[0] && isEqual(memory[0].values, values)) return memory[0].result;
  memory[0] = { values, result: compute() };
  return memory[0].result;
});

/** Remembers the results of the ten latest combinations of inputs. */
export const createMultiCacheSelector = creatorWith((memory, values, compute) => {
  const known = recallByIdentity(memory, values);
  return known ? known.result : remember(memory, values, compute());
});

/** The same; a new result that equals a remembered one field by field is that remembered one. */
export const createShallowEqualSelector = creatorWith((memory, values, compute) => {
  const known = recallByIdentity(memory, values);
  if (known) return known.result;
  const computed = compute();
  const equal = memory.find(({ result }) => isShallowEqual(result, computed));
  return remember(memory, values, equal ? equal.result : computed);
});

interface Item {
  pk?: unknown;
  id?: unknown;
}

function keepItems<T extends Item>(earlier: readonly T[], list: readonly T[]): readonly T[] {
  const idOf = (item: T) => item.pk ?? item.id;
  const known = new Map(earlier.map(item => [idOf(item), item]));
  const kept = list.map(item => {
    const before = known.get(idOf(item));
    return before && isShallowEqual(before, item) ? before : item;
  });
  return isShallowEqual(earlier, kept) ? earlier : orEmpty(kept);
}

/**
 * For lists: an item that comes out as before stays the same object, and so does a list in which all do.
 * Thus one new row redraws one row.
 */
export function createListSelector<I extends Input[], T extends Item>(
  inputs: [...I],
  compute: (...values: ValuesOf<I>) => readonly T[],
): Selector<PropsOf<I>, readonly T[]> {
  let latest: readonly T[] = EMPTY_ARRAY;
  return createMultiCacheSelector(inputs, (...values) => (latest = keepItems(latest, compute(...values))));
}

/** @public */
export const propSelectorFactory =
  <K extends string>(name: K) =>
  <P extends { [N in K]?: unknown }>(_: RootState, props: P): P[K] =>
    props[name];

/** An empty list is always the same object. */
export const orEmpty = <T>(list: readonly T[]): readonly T[] => (list.length > 0 ? list : EMPTY_ARRAY);
