/*
 * Builds the Redux store and ties it to what the device keeps. The workers start at once, while
 * the stored slices are still being read. When these arrive, a special action merges them into the
 * state, `rehydrationComplete` tells whether somebody is signed in, and files that didn't survive
 * are reported. Saving begins only after that, so the initial state can't replace the stored one.
 * Callers wait for `rehydrated` before they rely on stored values, and for `saved` before they
 * rely on the device.
 */
import { applyMiddleware, legacy_createStore as createReduxStore, type Middleware } from 'redux';
import createSagaMiddleware, { type Saga } from 'redux-saga';
import { thunk } from 'redux-thunk';

import getEnvironment from '../foundation/environment';
import { logError, rlog, setUserId } from '../foundation/log';
import { MESSAGE_STATUS } from '../foundation/messages';
import { crashReports } from '../platform/crashReports';
import { pickedFiles } from '../platform/pickedFiles';
import { keepChanges } from './changes';
import { createStorage, mergeStoredSlices, type StoredSlices } from './persistence';
import rootReducer, { type RootState } from './rootReducer';
import type { AnyAction } from './slice';
import { enqueueGlobalSnack } from './slices/globalSnacks';
import { clearStagedZoneData } from './slices/spaceNav';
import { rehydrationComplete, resetAll } from './slices/statePersistence';

const REHYDRATE = 'REHYDRATE';

function reducer(state: RootState | undefined, action: AnyAction): RootState {
  // Handled ahead of the root reducer, so no slice gets to see this action.
  if (action.type === REHYDRATE && state) return mergeStoredSlices(state, action.payload as StoredSlices);
  return rootReducer(state, action);
}

function reportWorkerCrash(error: Error, { sagaStack }: { sagaStack: string }) {
  rlog.warn(
    `A worker crashed, reporting it to the crash reporter: ${error.name}: ${error.message}\n${error.stack}\n\n${sagaStack}`,
  );
  crashReports.notify(error, { location: { sagaStack } });
}

/** The photos and videos that weren't sent before the app ended, and are gone with it. */
const lostFilesOf = ({ privateMessages, outgoingComments, commentDrafts, postThread }: RootState) => {
  const text = JSON.stringify([privateMessages, outgoingComments, commentDrafts, postThread]);
  // For example, `"imageUri":"blob:1"` yields `Uri":"blob:1`, and the split leaves `blob:1`. Null
  // and empty values don't match. A new field for a file is found only if its name fits this
  // pattern.
  const fields = text.match(/(?:Uri|staged\w+Url)":"[^"]+/g) ?? [];
  return fields.map(field => field.split('":"')[1]).filter(pickedFiles.isLost);
};

/** A browser forgets files together with the page in which they were chosen. That may be another one, and still open. */
const canBeRead = (files: string[]) =>
  Promise.all(files.map(uri => fetch(uri))).then(
    () => true,
    () => false,
  );

const hasFailedToSend = ({ privateMessages, outgoingComments }: RootState) =>
  outgoingComments.waiting.some(({ hasFailed }) => hasFailed) ||
  Object.values(privateMessages.pendingMessagesByConvo)
    .flat()
    .some(({ status }) => status === MESSAGE_STATUS.FAILURE);

/** The store with its workers running and its stored slices on their way. */
export function createStore(rootWorker: Saga, ...middlewares: Middleware[]) {
  const workers = createSagaMiddleware({ onError: reportWorkerCrash });
  // `keepChanges` comes last, so its `next` is the plain dispatch: what it tells once more reaches
  // the reducer without passing the workers again.
  const store = createReduxStore(reducer, applyMiddleware(thunk, workers, ...middlewares, keepChanges));
  workers.run(rootWorker);

  function takeOver(stored: StoredSlices) {
    store.dispatch({ type: REHYDRATE, payload: stored });
    const { vxPk, active } = store.getState().user;
    if (vxPk) void setUserId(vxPk);
    rlog.info(`Rehydrating the store, vxPk=${vxPk} active=${active}`);
    if (getEnvironment.justSpaces) store.dispatch(clearStagedZoneData());
    // Looked up before `rehydrationComplete` goes out, while the state still shows what was
    // stored.
    const lostFiles = lostFilesOf(store.getState());
    store.dispatch(rehydrationComplete(!!vxPk && active));
    return lostFiles;
  }

  let isLossTold = false;
  const storage = createStorage(() => {
    if (isLossTold || !hasFailedToSend(store.getState())) return;
    // Set before the dispatch, because the message itself changes the state and leads to another
    // save.
    isLossTold = true;
    const text = 'Your device has no space left. What isn’t sent yet will be lost when you close Zephora.';
    store.dispatch(enqueueGlobalSnack({ text }));
  });
  const rehydrated = storage.read().then(async stored => {
    try {
      const lostFiles = takeOver(stored);
      if (!(await canBeRead(lostFiles))) {
        const text = 'A photo or video that wasn’t sent yet couldn’t be kept. Please choose it again.';
        store.dispatch(enqueueGlobalSnack({ text }));
      } else if (lostFiles.length > 0) {
        // Another page holds them. The next start will find what that one leaves behind, and tells of it then.
        storage.startFrom(store.getState());
      }
    } catch (error) {
      logError(error, { notifyBugsnag: true });
      // Has to come before the save below, which would otherwise put the emptied state in place of
      // the stored one.
      storage.leaveAsItIs();
      store.dispatch(resetAll());
    }
    // Runs after success and failure alike. Changes made while the device was being read are in
    // this state too, so subscribing late misses none.
    storage.save(store.getState());
    store.subscribe(() => storage.save(store.getState()));
  });

  return Object.assign(store, { rehydrated, saved: storage.settled });
}

export type AppStore = ReturnType<typeof createStore>;
