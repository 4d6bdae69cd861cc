import { cancel, delay, fork, put, select } from 'typed-redux-saga';

import { hasStatus, refusalReason } from '../foundation/errors';
import { toError } from '../foundation/log';
import type { RequestConf } from '../foundation/requestConf';
import type { Pk } from '../state/records';
import type { Answer } from '../state/requestConfs';
import type { RootState } from '../state/rootReducer';
import { enqueueGlobalSnack, withdrawGlobalSnacks } from '../state/slices/globalSnacks';
import { fetchAndWait } from './fetchAndWait';
import type { Link } from './link';

const RECORD_LIMIT_MS = 5000;
const SLOW_MS = 700;
const NOT_OPENED = 'This couldn’t be opened.';
/** One link opens at a time, and takes back what was said about the last one. */
const about = 'link';

function* sayThatItIsSlow() {
  yield* delay(SLOW_MS);
  yield* put(enqueueGlobalSnack({ text: 'Opening…', about }));
}

/** Fetches what a link leads to. Whoever has to wait hears so, and also when there is nothing to open. */
export function* fetchTarget<Request, Found>(
  { url: linkUrl }: Link,
  conf: RequestConf<Request, Answer<Pk>>,
  request: Request,
  selectIt: (state: RootState) => Found | undefined,
  limitMs = RECORD_LIMIT_MS,
) {
  yield* put(withdrawGlobalSnacks({ about }));
  const hint = yield* fork(sayThatItIsSlow);
  try {
    const { record, error } = yield* fetchAndWait(conf, request, selectIt, limitMs);
    yield* put(withdrawGlobalSnacks({ about }));
    if (record) return record;
    const isGone = hasStatus(error, 404) && toError(error).message;
    const reason = isGone || refusalReason(error);
    yield* put(
      enqueueGlobalSnack(
        reason ? { text: reason, about } : { text: NOT_OPENED, dismissText: 'Try again', linkUrl, about },
      ),
    );
    return undefined;
  } finally {
    yield* cancel(hint);
  }
}

/** What a link leads to: at once when the store knows it. */
export function* findTarget<Request, Found>(
  link: Link,
  conf: RequestConf<Request, Answer<Pk>>,
  request: Request,
  selectIt: (state: RootState) => Found | undefined,
) {
  return (yield* select(selectIt)) ?? (yield* fetchTarget(link, conf, request, selectIt));
}
