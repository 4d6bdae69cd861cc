import { compareTexts, toSearchable } from '../../app/foundation/wording';

/** Whether any of the texts holds what somebody typed. */
export function matches(search: string | undefined, ...texts: (string | null | undefined)[]): boolean {
  const wanted = toSearchable(search ?? '');
  return !wanted || texts.some(text => text && toSearchable(text).includes(wanted));
}

/** Newest first, by one of a record's times. */
export const newestBy =
  <F extends string>(field: F) =>
  (a: { [K in F]?: string | null }, b: { [K in F]?: string | null }): number =>
    compareTexts(b[field] ?? '', a[field] ?? '');
