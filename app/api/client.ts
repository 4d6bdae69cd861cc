import { compareClocks, now } from '../foundation/clock';
import getEnvironment from '../foundation/environment';
import { hasStatus, maybeThrowResponse } from '../foundation/errors';
import { log, pp } from '../foundation/log';
import { isJustBack } from '../foundation/presence';
import { maskUrl, withoutTexts } from '../foundation/redact';
import { sleep } from '../foundation/timing';
import { buildUrl, type UrlParams } from '../foundation/urls';
import { finish, followAbsence, stayAwake } from '../platform/backgroundTask';
import { deviceStore } from '../platform/deviceStore';
import { identity, identityErrorCode } from '../platform/identity';
import type { RawBody } from '../state/normalize';
import type { Pk } from '../state/records';
import type { Requester } from '../state/selectors/core';
import { endAttempt, forgetAttempts, forgetRefused, keyOfAttempt, wasChanged } from './attempts';
import { fetchInTime, LONGEST_WAIT_MS, type Answer } from './fetchInTime';
import { noteLost, tellOutdated } from './line';
import { LONGEST_PHOTO_MS, MultipartForm } from './MultipartForm';
import { urlFromPath } from './urlFromPath';

/** How long a line that was just cut takes to be back, more often than not. */
const CUT_MS = 1500;
/** An address book has thousands of entries, and a weak line takes its time for them. */
const SLOWEST_CHARACTERS_PER_MS = 5;
/** For how long a change holds back the next one, and a second try keeps whoever has waited for the first. */
const LONGEST_TURN_MS = 10_000;

export interface RequestOptions {
  abortController?: AbortController;
  /** Gives the body whatever the status; the caller reads its `status_code`. */
  handleStatusManually?: boolean;
  patch?: boolean;
  /** Of the form that makes something new: the same until that has worked. */
  formKey?: string;
  /** For what holds nobody up while it is sent: it stands on the screen already, or in a form. It is tried for longer. */
  isPatient?: boolean;
  /** For what can't be changed once it is made: whether the answer is what was sent. */
  isAsSent?: (answer: RawBody) => boolean;
}

const LOGGED_BODY_LENGTH = 500;

let requestNumber = 0;

/** Browsers and services have many words for a lost line; the rest of the app knows one. */
function lostLine(cause: unknown, askedMs?: number) {
  noteLost(askedMs);
  return new TypeError('Network request failed', { cause });
}

/** Each hour it is renewed, over the same line as what is asked with it. */
export const getFirebaseIdToken = () =>
  identity.getIdToken().catch((error: unknown) => {
    throw identityErrorCode(error) === 'auth/network-request-failed' ? lostLine(error) : error;
  });

export async function getFirebaseAuthHeader(): Promise<string | null> {
  const token = await getFirebaseIdToken();
  return token && `FIREBASE_ID_TOKEN token=${token}`;
}

export async function getAuthHeader(requester: Requester | null): Promise<string | null> {
  if (!requester) return null;
  const credential = await getFirebaseAuthHeader();
  return credential ?? (requester.fbToken ? `FB_ACCESS_TOKEN token=${requester.fbToken}` : null);
}

let session = 0;

/** What is still under way for whoever was signed in must not reach the next person's store. */
export function endSession() {
  session++;
  forgetAttempts();
}

/** Gives a check that ends a request after the sign-out: neither answer nor failure is for whoever comes next. */
function followSession(requester: Requester | null) {
  const startedIn = session;
  return () => {
    if (requester && startedIn !== session)
      throw Object.assign(new Error('The answer came after the sign-out'), { name: 'AbortError' });
  };
}

async function readBody<Body>(answer: Answer): Promise<Body> {
  try {
    return (await answer.json()) as Body;
  } catch (cause) {
    // A network's own page in place of the answer is no answer. The parser's words are for nobody's eyes.
    throw new TypeError("The server's answer made no sense", { cause });
  }
}

type Method = 'GET' | 'POST' | 'PATCH' | 'DELETE';

let confirmed = 0;

/** How many changes the server has confirmed so far. */
export const countConfirmed = () => confirmed;

const underWay = new Set<Promise<void>>();

/** Waits until the changes that are on their way have arrived or failed. */
export const changesAnswered = () => Promise.all(underWay);

/** Sends one request between its two numbered log lines. */
async function send(
  method: Method,
  url: string,
  loggedBody: string,
  checkSession: () => void,
  init: () => Promise<RequestInit>,
  limitMs = LONGEST_WAIT_MS,
) {
  const startMs = now();
  const number = requestNumber++;
  const loggedUrl = maskUrl(url);
  log(`-- ${number} ${method} start ${loggedUrl}${loggedBody}`);
  const request = { method, ...(await init()) };
  checkSession();
  const response = await fetchInTime(url, request, limitMs).catch((error: unknown) => {
    checkSession();
    throw error instanceof TypeError ? lostLine(error, startMs) : error;
  });
  log(`----- ${number} ${method} end ${loggedUrl} in ${Number(((now() - startMs) / 1000).toFixed(3))}s`);
  compareClocks(response.headers.get('date'), startMs);
  checkSession();
  return response;
}

/**
 * Phones cut off what is on its way when somebody leaves the app, and an iPhone says so before they are back. It goes out
 * once more then.
 */
async function sendWhenBack<T>(requester: Requester | null, ask: () => Promise<T>): Promise<T> {
  const checkSession = followSession(requester);
  const wasLeft = followAbsence();
  try {
    return await ask();
  } catch (error) {
    if (!(error instanceof TypeError) || !(await wasLeft())) throw error;
    checkSession();
    return sendWhenBack(requester, ask);
  }
}

const withCredential = (credential: string | null, headers: Record<string, string> = {}) => ({
  ...headers,
  ...(credential && { AUTHENTICATION: credential }),
});

const FORM_HEADERS = { Accept: 'application/json' };
const JSON_HEADERS = { ...FORM_HEADERS, 'Content-Type': 'application/json' };

export async function zephoraJsonGet<Body = RawBody>(
  path: string,
  params: UrlParams | null,
  requester: Requester | null,
  { abortController, handleStatusManually }: RequestOptions = {},
): Promise<Body> {
  const checkSession = followSession(requester);
  const url = buildUrl(urlFromPath(path), params ?? undefined);
  if (!requester) log(`Requesting without requester: ${maskUrl(url)}`, true);
  const init = async () => ({
    headers: withCredential(await getAuthHeader(requester), JSON_HEADERS),
    signal: abortController?.signal,
  });
  const ask = (): Promise<Answer> =>
    sendWhenBack(requester, () => send('GET', url, '', checkSession, init)).catch(async (error: unknown) => {
      // Else a list would stay as it was left days ago.
      if (!(error instanceof TypeError) || !isJustBack()) throw error;
      await sleep(CUT_MS);
      return ask();
    });
  const response = await ask();
  if (!handleStatusManually) await maybeThrowResponse(response, url);
  return readBody<Body>(response);
}

function toLoggedBody(body: unknown): string {
  const text = pp(withoutTexts(body instanceof MultipartForm ? Object.fromEntries(body.parts) : body));
  return text.length > LOGGED_BODY_LENGTH ? `${text.slice(0, LOGGED_BODY_LENGTH - 3)}...` : text;
}

const KEY = 'Idempotency-Key';

/**
 * Whether the server makes only once what comes again under its key. One that does says so in each answer. The device
 * remembers it for whoever starts the app in a tunnel, and writes before there is one.
 */
let makesOnce: boolean | undefined;
deviceStore.getItem(KEY).then(
  known => (makesOnce ??= !!known),
  () => {},
);

function learnWhether(isMadeOnce: boolean) {
  if (makesOnce === isMadeOnce) return;
  makesOnce = isMadeOnce;
  deviceStore.setItem(KEY, isMadeOnce ? 'known' : '').catch(() => {});
}

/** By this a thing is known again when it is sent once more. */
const contentOf = (path: string, body: unknown) =>
  `${urlFromPath(path)} ${JSON.stringify(body instanceof MultipartForm ? body.parts : body)}`;

/** The answer may tell what an earlier try under the same key has made. */
async function sendBody<Body>(
  path: string,
  body: unknown,
  requester: Requester | null,
  { patch, formKey, handleStatusManually }: RequestOptions,
  wordsLimitMs = LONGEST_WAIT_MS,
): Promise<Body> {
  const checkSession = followSession(requester);
  const credential = await getAuthHeader(requester);
  const url = urlFromPath(path);
  const loggedBody = ` with ${toLoggedBody(body)}`;
  if (!credential) log(`Requesting without requester: ${url}${loggedBody}`);
  const content = contentOf(path, body);
  const key = patch ? undefined : { [KEY]: await keyOfAttempt(content, formKey) };
  const isForm = body instanceof MultipartForm;
  // The client itself writes a form's type, with its boundary.
  const headers = withCredential(credential, { ...(isForm ? FORM_HEADERS : JSON_HEADERS), ...key });
  const init = async () => ({ headers, body: isForm ? await body.toFormData() : JSON.stringify(body) });
  const limitMs = isForm
    ? body.limitMs(wordsLimitMs)
    : wordsLimitMs + content.length / SLOWEST_CHARACTERS_PER_MS;
  const response = await send(patch ? 'PATCH' : 'POST', url, loggedBody, checkSession, init, limitMs);
  if (response.status >= 400 && response.status < 500) await forgetRefused(content);
  // A form keeps in sight what was typed.
  if (response.status === 404 && !patch) tellOutdated();
  if (!handleStatusManually) await maybeThrowResponse(response, url);
  const answer = await readBody<Body>(response);
  if (key) learnWhether(response.headers.has(KEY));
  return answer;
}

/** One try to make or change something. In the end the server has it as its form says now. */
async function postOnce<Body>(
  path: string,
  body: unknown,
  requester: Requester | null,
  options: RequestOptions,
  wordsLimitMs?: number,
): Promise<Body> {
  let answer = await sendBody<Body>(path, body, requester, options, wordsLimitMs);
  const content = contentOf(path, body);
  const { formKey, isAsSent } = options;
  // An earlier try may have got through, and made what the form said by then.
  if (formKey && (await wasChanged(content))) {
    const made = `${path}/${(answer as { pk: Pk }).pk}`;
    if (!isAsSent) answer = await sendBody(made, body, requester, { patch: true });
    else if (!isAsSent(answer as RawBody)) {
      await deleteIfThere(made, requester);
      // What takes its place is another thing, with a key of its own.
      await endAttempt(content);
      answer = await sendBody(path, body, requester, {}, wordsLimitMs);
    }
  }
  await endAttempt(content);
  confirmed++;
  return answer;
}

/** The pauses before each further try of a change whose answer got lost. */
const RETRIES = {
  never: [],
  /** Both tries may have met the same cut. */
  twice: [0, CUT_MS],
  /** A train leaves a tunnel after some seconds. */
  patiently: [0, ...Array<number>(6).fill(CUT_MS)],
};

/**
 * A lost answer may have been a yes, and the same once more changes nothing: it is asked again before anybody reads that
 * it didn't work, unless the first try has taken `longestFirstMs`.
 */
function insist<T>(
  how: keyof typeof RETRIES,
  requester: Requester | null,
  ask: (wordsLimitMs?: number) => Promise<T>,
  longestFirstMs = LONGEST_TURN_MS,
): Promise<T> {
  const checkSession = followSession(requester);
  const startMs = now();
  const attempt = async (pausesMs: number[], withinMs: number, wordsLimitMs?: number): Promise<T> => {
    try {
      return await ask(wordsLimitMs);
    } catch (error) {
      checkSession();
      const [pauseMs, ...later] = pausesMs;
      if (!(error instanceof TypeError) || pauseMs === undefined || now() - startMs >= withinMs) throw error;
      if (pauseMs) await sleep(pauseMs);
      checkSession();
      return attempt(later, LONGEST_TURN_MS, LONGEST_TURN_MS);
    }
  };
  const change = finish(attempt(RETRIES[how], longestFirstMs));
  const end = () => void underWay.delete(answered);
  const answered: Promise<void> = change.then(end, end);
  underWay.add(answered);
  return change;
}

/** Makes something new, or changes it. What is new has a key, and is made once however often it is sent. */
export function zephoraJsonPost<Body = RawBody>(
  path: string,
  body: unknown,
  requester: Requester | null,
  options: RequestOptions = {},
): Promise<Body> {
  const { patch, formKey, isPatient = !!formKey } = options;
  // Sent again out of its turn, it could take back a newer change.
  if (patch) return zephoraJsonSwitch(path, body, requester, { patch, isPatient });
  const ask = (limitMs?: number) => postOnce<Body>(path, body, requester, options, limitMs);
  const send = () => {
    // Where a server heeds no keys, others would read a message twice.
    const how = !makesOnce ? 'never' : isPatient ? 'patiently' : 'twice';
    // Nobody waits for an upload of many minutes twice.
    return insist(how, requester, ask, LONGEST_PHOTO_MS);
  };
  if (!(body instanceof MultipartForm)) return send();
  return stayAwake(makesOnce ? sendWhenBack(requester, send) : send());
}

const turns = new Map<string, Promise<void>>();

/**
 * For what is switched to and fro, such as an upvote: each change waits for the answer to the one before, so that the
 * server ends as the screen does. Where one path serves many records, `about` tells them apart.
 */
export function zephoraJsonSwitch<Body = RawBody>(
  path: string,
  body: unknown,
  requester: Requester | null,
  { about = '', isPatient, patch }: { about?: unknown } & Pick<RequestOptions, 'isPatient' | 'patch'> = {},
): Promise<Body> {
  const checkSession = followSession(requester);
  const key = `${path} ${about}`;
  const answer = Promise.race([turns.get(key), sleep(LONGEST_TURN_MS)]).then(() => {
    checkSession();
    const ask = (limitMs?: number) => postOnce<Body>(path, body, requester, { patch }, limitMs);
    return insist(isPatient ? 'patiently' : 'twice', requester, ask);
  });
  const end = () => {};
  turns.set(key, answer.then(end, end));
  return answer;
}

async function deleteOnce(path: string, requester: Requester | null): Promise<Answer> {
  const checkSession = followSession(requester);
  const url = urlFromPath(path);
  const response = await send('DELETE', url, '', checkSession, async () => ({
    headers: withCredential(await getAuthHeader(requester)),
  }));
  await maybeThrowResponse(response, url);
  confirmed++;
  return response;
}

export const zephoraDelete = (path: string, requester: Requester | null): Promise<Answer> =>
  insist('twice', requester, () => deleteOnce(path, requester));

/** Also when somebody else was faster. */
export async function deleteIfThere(path: string, requester: Requester | null) {
  await zephoraDelete(path, requester).catch((error: unknown) => {
    if (!hasStatus(error, 404)) throw error;
  });
}

export const paramsWithMeta = <T extends object>(body: T) => ({
  ...body,
  __app_name: getEnvironment.justSpaces ? 'spaces' : 'zephora',
});
