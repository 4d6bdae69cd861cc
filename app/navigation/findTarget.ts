import { call, delay, put, race, select, take, type SagaGenerator } from 'typed-redux-saga';

import { knownReason, refusalReason } from '../foundation/errors';
import type { RequestConf } from '../foundation/requestConf';
import type { Pk } from '../state/records';
import type { Answer } from '../state/requestConfs';
import type { RootState } from '../state/rootReducer';
import { markLinkAwaited, rememberScreen } from '../state/sequels';
import { forgetLastLink, offerLink, sayOfLink } from '../state/slices/globalSnacks';
import { fetchAndWait } from './fetchAndWait';
import type { Link } from './link';

const RECORD_LIMIT_MS = 5000;
const SLOW_MS = 700;
const NOT_OPENED = 'This couldn’t be opened.';

/** Goes on until the answer ends it. */
function* sayThatItIsSlow() {
  yield* delay(SLOW_MS);
  yield* put(sayOfLink('Opening…'));
  yield* take(() => false);
}

interface Outcome<Found> {
  /** Null when there is none, and the user knows it. */
  record?: Found | null;
  error?: unknown;
}

function* findWithHint<Found>(find: () => SagaGenerator<Outcome<Found>>) {
  markLinkAwaited(true);
  try {
    const { outcome } = yield* race({ outcome: call(find), hint: call(sayThatItIsSlow) });
    return outcome;
  } finally {
    markLinkAwaited(false);
  }
}

/** Waits for what a link leads to. Whoever has to wait hears so, and also when there is nothing to open. */
export function* awaitTarget<Found>(
  { url: linkUrl }: Link,
  find: () => SagaGenerator<Outcome<Found>>,
): SagaGenerator<Found | undefined> {
  const isInFront = rememberScreen();
  const outcome = yield* findWithHint(find);
  yield* put(forgetLastLink);
  const { record, error } = outcome ?? {};
  if (record === null) return undefined;
  if (record && isInFront()) return record;
  const reason = refusalReason(error);
  if (record) yield* put(offerLink(linkUrl));
  else if (reason) yield* put(sayOfLink(reason));
  else yield* put(sayOfLink(knownReason(error) ?? NOT_OPENED, { dismissText: 'Try again', linkUrl }));
  return undefined;
}

/** Fetches the record that a link leads to. */
export const fetchTarget = <Request, Found>(
  link: Link,
  conf: RequestConf<Request, Answer<Pk>>,
  request: Request,
  selectIt: (state: RootState) => Found | undefined,
  limitMs = RECORD_LIMIT_MS,
) => awaitTarget<Found>(link, () => fetchAndWait(conf, request, selectIt, limitMs));

/** What a link leads to: at once when the store knows it. */
export function* findTarget<Request, Found>(
  link: Link,
  conf: RequestConf<Request, Answer<Pk>>,
  request: Request,
  selectIt: (state: RootState) => Found | undefined,
) {
  return (yield* select(selectIt)) ?? (yield* fetchTarget(link, conf, request, selectIt));
}
