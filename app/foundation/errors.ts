import { showAlert } from './alert';
import { log, logError, pp } from './log';

export class ExtendableError extends Error {
  constructor(message: string) {
    super(message);
    this.name = new.target.name;
  }
}

/** A server answer with status 400 or above. */
export class HttpError extends ExtendableError {
  constructor(
    message: string,
    readonly statusCode: number,
  ) {
    super(message);
    this.name = 'HttpError';
  }
}

export const hasStatus = (error: unknown, status: number) =>
  error instanceof HttpError && error.statusCode === status;

/** A failure whose message is meant for the user. */
export class AlertError extends ExtendableError {
  readonly alertMessage: string;

  constructor(message: string) {
    super(message);
    this.alertMessage = message;
    this.name = 'AlertError';
  }
}

export class UserCancelError extends ExtendableError {
  constructor(message: string) {
    super(message);
    this.name = 'UserCancelError';
  }
}

type Answer = Pick<Response, 'status' | 'text'>;

async function readDetail(response: Answer): Promise<string> {
  try {
    const { detail } = JSON.parse(await response.text()) as { detail?: unknown };
    return String(detail ?? '');
  } catch {
    return '';
  }
}

/** How the user reads of something that has ended while they did something with it. */
export const REMOVED = 'Sorry this content was removed!';

async function messageFor(response: Answer): Promise<string> {
  switch (response.status) {
    case 400:
    case 403:
      return readDetail(response);
    case 404:
      return REMOVED;
    case 503:
      return "We're currently doing some maintenance on our servers, check back soon!";
    default:
      return `Sorry, something went wrong with code ${response.status}`;
  }
}

/** Turns a failing status into an error with a readable message. */
export async function maybeThrowResponse(response: Answer, _url?: string) {
  if (!(response.status >= 400)) return;
  const message = await messageFor(response);
  log(message, true);
  throw new HttpError(message, response.status);
}

const wordsFor = (error: unknown, statuses: number[]) =>
  error instanceof HttpError && statuses.includes(error.statusCode) ? error.message : '';

const REFUSALS = [400, 403, 404];

/** What no second try will change, in words for the user; nothing for all else. */
export const refusalReason = (error: unknown) => wordsFor(error, REFUSALS);

const NO_ANSWER = 'No answer. Are you online?';

export const PLAIN_FAILURE = 'That didn’t work. Please try again.';

/** An error's own words. Of a lost line it only has words for the log, and phones' libraries may have but a code. */
export function ownWords(error: Error): string {
  if (error instanceof TypeError || /network.error/i.test(error.message)) return NO_ANSWER;
  return /^[A-Z_: ]+$/.test(error.message) ? PLAIN_FAILURE : error.message;
}

/** Why something failed, as far as anybody can tell. It may have worked all the same when only the answer got lost. */
export const knownReason = (error: unknown) =>
  wordsFor(error, [...REFUSALS, 503]) || (error instanceof TypeError ? NO_ANSWER : undefined);

export const plainWords = (error: unknown) => knownReason(error) ?? PLAIN_FAILURE;

/** For whoever may have gone on: what didn't work, too. What got no answer may be done all the same. */
export const notDone =
  (what: string, done: string, advice = 'Please try again.') =>
  (error: unknown) =>
    error instanceof TypeError
      ? `${what} may not be ${done} yet: no answer came. ${advice}`
      : `${what} couldn’t be ${done}. ${knownReason(error) ?? advice}`;

/** The same for what was written. */
export const notSaved = (what: string, done = 'saved') => notDone(what, done, 'What you wrote is kept.');

/** Logs a failure and, when given a text, shows it. */
export function alertError(error: unknown, text?: string, title?: string, notifyBugsnag = false) {
  // Nobody waits for this answer any more.
  if (error instanceof Error && error.name === 'AbortError') return;
  logError(error, { notifyBugsnag });
  if (text) showAlert(title || 'Sorry!', text);
}

/** Reducers assert with this that an action carries what they read. */
export function validateAction(action: { payload?: unknown }, names: string[]) {
  const payload = (action.payload ?? {}) as Record<string, unknown>;
  if (names.every(name => payload[name] !== undefined)) return;
  throw new Error(`Action requires props: ${names.join(',')}\nAction payload: ${pp(Object.keys(payload))}`);
}

export const GONE = 'This isn’t here any more.';

/** The server refuses to show a chat that the user is in no more, and a plan for friends of somebody else. */
const CLOSED_TO_SOME = ['convos', 'plans'];

/** Whether the server says that a record has ended, at least for the user. */
export const hasEnded = (kind: string | undefined, error: unknown) =>
  hasStatus(error, 404) || (CLOSED_TO_SOME.includes(kind ?? '') && hasStatus(error, 403));

/** Why the server shows something to nobody, or not to this user; nothing for a failure that may pass. */
export function hiddenReason(error?: Error | null): string | undefined {
  if (hasStatus(error, 404)) return GONE;
  return hasStatus(error, 403) ? error?.message || GONE : undefined;
}
