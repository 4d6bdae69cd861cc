/*
 * Turns values into text and keeps a log with four levels. Locally the lines go to the console; in
 * remote mode all but debug lines are left as breadcrumbs with the crash reporter and buffered
 * until an upload sends them in one request. rlog, log and logError all end in write, which stamps
 * a buffered record with the time and the user known at that moment. Buffer and user id live in
 * the module, so setUserId affects later lines only.
 */
import { Platform } from 'react-native';

import { config } from '../platform/config';
import { crashReports } from '../platform/crashReports';
import { shortLinks } from '../platform/shortLinks';
import { LOGGLY_KEY } from './addresses';
import { nowIso } from './clock';
import { EMPTY_ARRAY } from './frozen';
import { POSITION_FIELD } from './redact';

/**
 * The keys double as names of console methods; the numbers are sent as the severity.
 */
const LEVELS = { debug: 0, info: 1, warn: 2, error: 3 } as const;
type Level = keyof typeof LEVELS;

interface LogRecord {
  level: { severity: number; text: Level };
  msg: string;
  createdOn: string;
  userId: unknown;
}

const KEPT_RECORDS = 5000;
/**
 * Compared with the whole message, so 'Timeout of the parser' is still recorded.
 */
const UNRECORDED_ERRORS = ['Timeout', 'Network request failed'];
const isRemote = config.VX_LOG_CONFIG === 'remote';

let buffer: LogRecord[] = [];
let currentUserId: unknown = null;

/** Text for the log, without positions. A record that was met before is not written twice. */
export function pp(value: unknown): string {
  if (value instanceof Set) return `Set<${pp([...value])}>`;
  if (value instanceof Error) return `Error with Name:${value.name}\nMessage: ${value.message}`;
  const seen = new Set<unknown>();
  const text = JSON.stringify(
    value,
    (name, item: unknown) => {
      if (POSITION_FIELD.test(name)) return '***';
      // EMPTY_ARRAY is one shared object; without this exception its second use would read as a
      // circular reference.
      if (typeof item !== 'object' || item === null || item === EMPTY_ARRAY) return item;
      if (seen.has(item)) return 'REPLACED CIRCULAR REF';
      seen.add(item);
      return item;
    },
    '\t',
  );
  // JSON.stringify gives undefined for undefined and for functions, and String makes text of them.
  return text ?? String(value);
}

const asText = (value: unknown) => (typeof value === 'string' ? value : pp(value));

function write(level: Level, values: unknown[]) {
  const msg = values.map(asText).join(' ');
  if (!isRemote) {
    // eslint-disable-next-line no-console
    console[level](`${nowIso().slice(11, 23)} ${level.toUpperCase()} ${msg}`);
    return;
  }
  if (level === 'debug') return;
  crashReports.leaveBreadcrumb(msg, level === 'error');
  buffer.push({
    level: { severity: LEVELS[level], text: level },
    msg,
    createdOn: nowIso(),
    userId: currentUserId,
  });
  // Lines come in one at a time, so dropping the oldest one is enough to hold the limit.
  if (buffer.length > KEPT_RECORDS) buffer.shift();
}

const writer =
  (level: Level) =>
  (...values: unknown[]) =>
    write(level, values);

export const rlog = {
  debug: writer('debug'),
  info: writer('info'),
  warn: writer('warn'),
  error: writer('error'),
};

export const log = (message: string, warn = false) => (warn ? rlog.warn : rlog.info)(message);

/** Some services of a browser throw things that only look like errors. */
export function toError(error: unknown): Error {
  if (error instanceof Error) return error;
  const { message } = (error ?? {}) as { message?: unknown };
  return new Error(typeof message === 'string' ? message : asText(error));
}

/** The standard report of a caught error. */
export function logError(caught: unknown, options?: { notifyBugsnag?: boolean }) {
  const error = toError(caught);
  if (!UNRECORDED_ERRORS.includes(error.message)) crashReports.recordError(error);
  const cause = error.cause instanceof Error ? `\nCause: ${error.cause.message}` : '';
  rlog.error(`Error with name=${error.name} message="${error.message}\nStack:${error.stack}"${cause}`);
  if (options?.notifyBugsnag) crashReports.notify(error);
}

export async function setUserId(id: number | string) {
  // Set before the awaits, so lines written meanwhile already carry the new id; it stays even if
  // one of the services fails.
  currentUserId = id;
  try {
    await crashReports.setGoogleUserId(String(id));
    await crashReports.setUser(String(id));
    await shortLinks.setIdentity(String(id));
  } catch (error) {
    rlog.error('Error setting userId', error);
  }
}

const toUploadLine = ({ msg, userId, createdOn, level }: LogRecord) =>
  JSON.stringify({
    msg,
    platform: Platform.OS,
    ZEPHORA_API_URL: config.ZEPHORA_API_URL,
    userId,
    createdOn,
    level,
  });

/** Sends the kept lines to the log collector. Without a network they stay for the next time. */
export async function safeMaybeLogglyUpload() {
  if (!isRemote) return;
  const sent = [...buffer];
  try {
    await fetch(`${config.VX_LOG_COLLECTOR_URL}/bulk/${LOGGLY_KEY}/tag/zephora-js`, {
      method: 'POST',
      headers: { 'Content-Type': 'text/plain' },
      body: sent.map(toUploadLine).join('\n'),
    });
    // Removes the sent records by identity, not by count: with 5000 sent and 3 lines written
    // meanwhile, write has already shifted 3 old ones out, and cutting 5000 off the front would
    // lose the new ones.
    const records = new Set(sent);
    buffer = buffer.filter(record => !records.has(record));
  } catch (error) {
    // write buffers this warning too, so the next upload carries it after the kept lines.
    rlog.warn(`Failed to upload to loggly: ${toError(error).message}`);
  }
}

export const startBugsnag = () => crashReports.start(() => void safeMaybeLogglyUpload());
