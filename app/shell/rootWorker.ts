/*
 * Gathers the app's sagas under one root.
 */
import { all, call } from 'typed-redux-saga';

import { apiRoot } from '../api/apiRoot';
import { loginRootSaga } from '../api/workers/login';
import { receiveTogether } from '../api/workers/spaceMessages';
import { pushMessageSaga } from '../navigation/pushWorker';
import { navigationRootSaga } from '../navigation/router';
import { sharingSagas } from '../navigation/sharingWorker';
import { spaceSagas } from '../navigation/spaceWorkers';

/** Starts every background worker of the app; it never ends. */
export function* root() {
  // They run side by side. An error that leaves one of them cancels the others and ends root, so
  // each has to deal with its own failures.
  yield* all([
    call(apiRoot),
    call(receiveTogether),
    call(pushMessageSaga),
    call(sharingSagas),
    call(spaceSagas),
    call(loginRootSaga),
    call(navigationRootSaga),
  ]);
}
