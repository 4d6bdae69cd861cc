export const B64_SCHEME_DEFAULT = 'data:image/png;base64,';

export const nounString = (noun: string, count?: number | null, plural = 's', singular = '') =>
  noun + (count === 1 ? singular : plural);

export const countString = (count: number | null | undefined, noun: string, plural = 's', singular = '') =>
  count ? `${count} ${nounString(noun, count, plural, singular)}` : noun + plural;

/** A sentence about something, which waits until the names in it are known. */
export const sentence = (words: TemplateStringsArray, ...names: (string | null | undefined)[]) =>
  names.every(Boolean) ? String.raw({ raw: words }, ...names) : '';

export const replaceNewlines = (text: string, replacement = '  ') => text.replace(/\r\n|\n|\r/g, replacement);

/** Half an emoji shows as a box, and no address can carry it. */
const withoutHalfEmoji = (text: string) => text.replace(/[\uD800-\uDBFF]$/, '');

/** The shortened text, and whether it differs from the given one. */
export function smartTruncate(text: string, max = 100): [string, boolean] {
  const flat = replaceNewlines(text.trim());
  if (flat.length <= max) return [flat, flat.length !== text.length];
  return [`${withoutHalfEmoji(flat.slice(0, max))}... `, true];
}

/** Turns base64 PNG data into an image address. */
export function parseB64(data: string): string {
  const joined = replaceNewlines(data, '');
  return joined.startsWith(B64_SCHEME_DEFAULT) ? joined : B64_SCHEME_DEFAULT + joined;
}

/** A text as searches compare it: keyboards write accents, apostrophes and capitals in ways of their own. */
export const toSearchable = (text: string) =>
  text
    .normalize('NFD')
    .replace(/[\u0300-\u036F]/g, '')
    .replace(/[‘’]/g, "'")
    .trim()
    .toLowerCase();

/** Orders times, dates and other texts of one form. */
export const compareTexts = (a: string, b: string) => (a === b ? 0 : a < b ? -1 : 1);

export const intStrToBool = (text?: string | null) => !!parseInt(text || '0', 10);

const words = (key: string) =>
  key
    .replace(/([a-z0-9])([A-Z])/g, '$1 $2')
    .split(/[\s_-]+/)
    .filter(Boolean)
    .map(word => word.toLowerCase());

const snakeCase = (key: string) => words(key).join('_');

export const camelCase = (key: string) =>
  words(key)
    .map((word, index) => (index === 0 ? word : word[0].toUpperCase() + word.slice(1)))
    .join('');

const withKeys = (object: object, rename: (key: string) => string): Record<string, unknown> =>
  Object.fromEntries(Object.entries(object).map(([key, value]) => [rename(key), value]));

export const camelCasedObj = (object: object) => withKeys(object, camelCase);
export const snakeCasedObj = (object: object) => withKeys(object, snakeCase);
export const devTeamPrefix = (isDevTeam?: boolean) => (isDevTeam ? '👨‍💻 ' : '');
const withSeparators = (n: number) => String(Math.round(n)).replace(/\B(?=(\d{3})+$)/g, ',');

export function formatNumber(n: number): string {
  if (n < 10_000) return withSeparators(n);
  if (n < 999_500) return `${Math.round(n / 1000)}k`;
  return n < 999_950_000 ? `${(n / 1e6).toFixed(1)}m` : `${(n / 1e9).toFixed(1)}b`;
}

export const toFixedNumber = (x: number, digits: number) => Math.round(x * 10 ** digits) / 10 ** digits;
