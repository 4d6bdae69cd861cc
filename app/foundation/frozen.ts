/** A record whose values are its keys. */
export const keyed = <K extends string>(...keys: K[]) =>
  Object.freeze(Object.fromEntries(keys.map(key => [key, key])) as { readonly [P in K]: P });

/** Makes a set read-only in place. */
export function freezeSet<T>(set: Set<T>): ReadonlySet<T> {
  return Object.freeze(Object.assign(set, { add: undefined, clear: undefined, delete: undefined }));
}

// An empty result is always the same object, so that it never counts as a change.
export const EMPTY_ARRAY: never[] = Object.freeze([]) as unknown as never[];
export const EMPTY_SET: ReadonlySet<never> = freezeSet(new Set<never>());
