type Fields = Record<string, unknown>;

export const isPlainRecord = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Deep equality of plain data. */
export function isEqual(a: unknown, b: unknown): boolean {
  if (Object.is(a, b)) return true;
  if (Array.isArray(a))
    return Array.isArray(b) && a.length === b.length && a.every((item, index) => isEqual(item, b[index]));
  if (!isPlainRecord(a) || !isPlainRecord(b) || Object.getPrototypeOf(a) !== Object.getPrototypeOf(b))
    return false;
  const names = Object.keys(a);
  return (
    names.length === Object.keys(b).length && names.every(name => name in b && isEqual(a[name], b[name]))
  );
}

export function isShallowEqual(a: unknown, b: unknown): boolean {
  if (Object.is(a, b)) return true;
  if (typeof a !== 'object' || typeof b !== 'object' || !a || !b) return false;
  // Without this a long list would be compared by the texts of its positions.
  if (Array.isArray(a) && Array.isArray(b))
    return a.length === b.length && a.every((item, index) => Object.is(item, b[index]));
  const names = Object.keys(a);
  return (
    names.length === Object.keys(b).length &&
    names.every(name => name in b && Object.is((a as Fields)[name], (b as Fields)[name]))
  );
}

/**
 * Whether any of the named fields differs, compared deeply.
 * @public
 */
export const compAttrs = <T extends object>(a: T, b: T, names: readonly (keyof T)[]) =>
  names.some(name => !isEqual(a[name], b[name]));
