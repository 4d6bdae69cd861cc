/*
 * Uploads the cached looks, either on request or when a recorded look asks for it, and hands the
 * slice the list that was sent. A failure leaves only a warning, and the next sync reads the cache
 * afresh.
 */
import { call, put, select } from 'typed-redux-saga';

import { nowIso } from '../../foundation/clock';
import { rlog, toError } from '../../foundation/log';
import type { RootState } from '../../state/rootReducer';
import { selectRequester } from '../../state/selectors/core';
import { recordLook, syncLooks, syncLooksSuccess } from '../../state/slices/looks';
import { postLooks } from '../endpoints/people';
import { watch, type Watcher } from '../watchers';

function* uploadLooks() {
  try {
    const requester = yield* select(selectRequester);
    const looks = yield* select((state: RootState) => state.looks.cachedLooks);
    yield* call(postLooks, requester, { looks });
    // Passes on the list read before the call. A look recorded during the upload isn't in it and
    // so doesn't count as sent.
    yield* put(syncLooksSuccess({ lastSyncOn: nowIso(), looks }));
  } catch (error) {
    rlog.warn(`syncLookSaga failed, ${String(toError(error))}`);
  }
}

export const lookWatchers: Watcher[] = [
  watch(syncLooks, 'latest', uploadLooks),
  watch(recordLook, 'every', function* ({ payload }) {
    if (payload.shouldSync) yield* uploadLooks();
  }),
];
