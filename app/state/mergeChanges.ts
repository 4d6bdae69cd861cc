import { isPlainRecord } from './equality';

/** As they are stored, where a field without a value is no field. */
const isSame = (a: unknown, b: unknown) => a === b || JSON.stringify(a) === JSON.stringify(b);
const has = (list: unknown[], item: unknown) => list.some(other => isSame(other, item));

/**
 * What somebody else has stored meanwhile, with what has changed here since `known`. Lists are joined by their items,
 * records by their fields down to some depth; what lies deeper belongs together.
 */
export function mergeChanges(stored: unknown, known: unknown, newest: unknown, depth: number): unknown {
  if (isSame(newest, known)) return stored;
  if (isSame(stored, known)) return newest;
  if (Array.isArray(stored) && Array.isArray(known) && Array.isArray(newest))
    return [
      ...stored.filter(item => !has(known, item) || has(newest, item)),
      ...newest.filter(item => !has(known, item) && !has(stored, item)),
    ];
  if (!depth || !isPlainRecord(stored) || !isPlainRecord(known) || !isPlainRecord(newest)) return newest;
  const names = Object.keys({ ...stored, ...newest });
  return Object.fromEntries(
    names.map(name => [name, mergeChanges(stored[name], known[name], newest[name], depth - 1)]),
  );
}
