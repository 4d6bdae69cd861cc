/*
 * Small helpers for wording, key names, numbers, dates, geometry and media. Both key-renaming
 * functions share one word splitter, and truncation and base64 joining share replaceNewlines. What
 * depends on the present moment asks now() from ./clock instead of reading Date itself. ProfTimer
 * is the one piece that keeps state between calls.
 */
import { Platform, type LayoutChangeEvent } from 'react-native';

import { haptics, type HapticType } from '../platform/haptics';
import { showAlert } from './alert';
import { now } from './clock';
import { B64_SCHEME_DEFAULT, BITS_PER_MB, HANDLE_AUTOCOMPLETE_REGEX, LARGE_FILESIZE_MB } from './constants';
import { log, rlog } from './log';

// Wording

export const nounString = (noun: string, count?: number | null, plural = 's', singular = '') =>
  noun + (count === 1 ? singular : plural);

export const countString = (count: number | null | undefined, noun: string, plural = 's', singular = '') =>
  count ? `${count} ${nounString(noun, count, plural, singular)}` : noun + plural;

export const replaceNewlines = (text: string, replacement = '  ') => text.replace(/\r\n|\n|\r/g, replacement);

/** The shortened text, and whether it differs from the given one. */
export function smartTruncate(text: string, max = 100): [string, boolean] {
  const flat = replaceNewlines(text.trim());
  return flat.length > max ? [`${flat.slice(0, max)}... `, true] : [flat, flat.length !== text.length];
}

/** Turns base64 PNG data into an image address. */
export function parseB64(data: string): string {
  const joined = replaceNewlines(data, '');
  return joined.startsWith(B64_SCHEME_DEFAULT) ? joined : B64_SCHEME_DEFAULT + joined;
}

export const intStrToBool = (text?: string | null) => !!parseInt(text || '0', 10);

/**
 * A space goes in where a capital follows a small letter or a digit, so 'joinReqType' splits into
 * join, req and type. A run of capitals stays together: 'userID' gives user and id.
 */
const words = (key: string) =>
  key
    .replace(/([a-z0-9])([A-Z])/g, '$1 $2')
    .split(/[\s_-]+/)
    .filter(Boolean)
    .map(word => word.toLowerCase());

export const snakeCase = (key: string) => words(key).join('_');
export const camelCase = (key: string) =>
  words(key)
    .map((word, index) => (index === 0 ? word : word[0].toUpperCase() + word.slice(1)))
    .join('');

/**
 * Renaming stops at the top level, so nested objects keep their keys. When two keys come out the
 * same, the later entry wins.
 */
const withKeys = (object: object, rename: (key: string) => string): Record<string, unknown> =>
  Object.fromEntries(Object.entries(object).map(([key, value]) => [rename(key), value]));

export const camelCasedObj = (object: object) => withKeys(object, camelCase);
export const snakeCasedObj = (object: object) => withKeys(object, snakeCase);

export const devTeamPrefix = (isDevTeam?: boolean) => (isDevTeam ? '👨‍💻 ' : '');

/** The handle being typed just before the cursor. */
export function handleAtSelectionIndex(text: string, cursor?: number | null): string {
  return (cursor && text.slice(0, cursor).match(HANDLE_AUTOCOMPLETE_REGEX)?.[1]) || '';
}

export const hasHandleStartSymbolAtSelection = (text: string, cursor?: number | null) =>
  !!cursor && text[cursor - 1] === '@';

// Numbers and dates

const withSeparators = (n: number) => String(Math.round(n)).replace(/\B(?=(\d{3})+$)/g, ',');

/**
 * The limits lie where rounding would spill over: 999,499 is '999k', but 999,500 would round to
 * '1000k' and so becomes '1.0m'. In the same way 999,950,000 becomes '1.0b'.
 */
export function formatNumber(n: number): string {
  if (n < 10_000) return withSeparators(n);
  if (n < 999_500) return `${Math.round(n / 1000)}k`;
  return n < 999_950_000 ? `${(n / 1e6).toFixed(1)}m` : `${(n / 1e9).toFixed(1)}b`;
}

export const toFixedNumber = (x: number, digits: number) => Math.round(x * 10 ** digits) / 10 ** digits;

/** Whole years from a date until now. */
export function ageFromDate(date: string | Date): number {
  const born = new Date(date);
  const today = new Date(now());
  // The difference in years is one too many while this year's birthday is still ahead: someone
  // born on 15 June 2000 is 24 - 1 = 23 on 14 June 2024. Both dates are read in UTC, and the
  // birthday keeps the time of day of the birth date.
  const years = today.getUTCFullYear() - born.getUTCFullYear();
  const birthday = new Date(born);
  birthday.setUTCFullYear(today.getUTCFullYear());
  return birthday > today ? years - 1 : years;
}

export const isFuture = (date: string | Date) => new Date(date).getTime() > now();

export const sleep = (ms: number) => new Promise<void>(resolve => setTimeout(resolve, ms));

// Lists, geometry and media

export const getPairings = <T>(list: readonly T[]): [T, T][] =>
  list.flatMap((first, index) => list.slice(index + 1).map((second): [T, T] => [first, second]));

export interface Point {
  x: number;
  y: number;
}

export const ptInCircle = (point: Point, center: Point, radius: number) =>
  Math.hypot(point.x - center.x, point.y - center.y) < radius;

/**
 * On either axis the gap is 0 while the point lies between the edges, so a point inside has
 * distance 0. For a box from 0 to 10 and the point (13, 14) the gaps are 3 and 4, which gives 5.
 */
export function rectDistance({ min, max }: { min: Point; max: Point }, point: Point): number {
  return Math.hypot(
    Math.max(min.x - point.x, 0, point.x - max.x),
    Math.max(min.y - point.y, 0, point.y - max.y),
  );
}

export interface Size {
  width: number;
  height: number;
}

/** The largest size of the same shape that fits the box. */
export function constrainImageSizeStyle(size: Size, box: Size): Size {
  const ratio = size.width / size.height;
  const width = Math.min(box.height * ratio, box.width);
  return { width, height: width / ratio };
}

export function hexToRGB(hex: string, alpha = 1): string | null {
  // After a '#' just six digits are read, so an alpha pair behind them is dropped; without the '#'
  // the text must be exactly six digits. Short forms such as '#fff' give null.
  const digits = hex.startsWith('#') ? hex.slice(1, 7) : hex;
  if (!/^[0-9a-f]{6}$/i.test(digits)) return null;
  const [red, green, blue] = [0, 2, 4].map(start => parseInt(digits.slice(start, start + 2), 16));
  return `rgba(${red}, ${green}, ${blue}, ${alpha})`;
}

export function maybeAlertLargeFile(sizeBytes: number) {
  const megabytes = sizeBytes / BITS_PER_MB;
  // A file of exactly the limit passes silently. Above it the user is told, but the caller gets no
  // signal to stop.
  if (megabytes <= LARGE_FILESIZE_MB) return;
  log(`Large file detected at ${megabytes}MB`, true);
  showAlert(
    "That's a big file!",
    `It's ${Math.floor(megabytes)}MB, anything over ${LARGE_FILESIZE_MB}MB might have trouble uploading, consider compressing or shortening it, or uploading something smaller.`,
  );
}

export const triggerHaptic = (type: HapticType = Platform.OS === 'android' ? 'impactLight' : 'selection') =>
  haptics.trigger(type);

export const twilioParticipantIdToPeepId = (identity: string) => parseInt(identity.split('-')[0], 10);

/** Measures how long something takes, in the debug log. */
export class ProfTimer {
  /**
   * Timing starts on construction, which for globalTimer is when this module loads, so reset()
   * must come before whatever is to be timed later. end() leaves the start alone, and repeated
   * calls measure from the same moment.
   */
  private startMs = now();

  constructor(private readonly prefix = '') {}

  reset() {
    this.startMs = now();
    rlog.debug(`${this.prefix}: timer restarting.`);
  }

  end() {
    rlog.debug(`${this.prefix}: ${now() - this.startMs}ms`);
  }
}

export const globalTimer = new ProfTimer();

export function layoutPrinter({ nativeEvent: { layout } }: LayoutChangeEvent) {
  const lines = (['height', 'width', 'x', 'y'] as const).map(name => `\n\t${name}: ${layout[name]}`);
  rlog.debug(`layout: ${lines.join('')}`);
}
