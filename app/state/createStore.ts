import { applyMiddleware, legacy_createStore as createReduxStore, type Middleware } from 'redux';
import createSagaMiddleware, { type Saga } from 'redux-saga';
import { thunk } from 'redux-thunk';

import getEnvironment from '../foundation/environment';
import { logError, rlog, setUserId } from '../foundation/log';
import { crashReports } from '../platform/crashReports';
import { keepChanges } from './changes';
import { createStorage, mergeStoredSlices, type StoredSlices } from './persistence';
import rootReducer, { type RootState } from './rootReducer';
import type { AnyAction } from './slice';
import { clearStagedZoneData } from './slices/spaceNav';
import { rehydrationComplete, resetAll } from './slices/statePersistence';

const REHYDRATE = 'REHYDRATE';

function reducer(state: RootState | undefined, action: AnyAction): RootState {
  if (action.type === REHYDRATE && state) return mergeStoredSlices(state, action.payload as StoredSlices);
  return rootReducer(state, action);
}

function reportWorkerCrash(error: Error, { sagaStack }: { sagaStack: string }) {
  rlog.warn(
    `A worker crashed, reporting it to the crash reporter: ${error.name}: ${error.message}\n${error.stack}\n\n${sagaStack}`,
  );
  crashReports.notify(error, { location: { sagaStack } });
}

/** The store with its workers running and its stored slices on their way. */
export function createStore(rootWorker: Saga, ...middlewares: Middleware[]) {
  const workers = createSagaMiddleware({ onError: reportWorkerCrash });
  const store = createReduxStore(reducer, applyMiddleware(thunk, workers, ...middlewares, keepChanges));
  workers.run(rootWorker);

  function takeOver(stored: StoredSlices) {
    store.dispatch({ type: REHYDRATE, payload: stored });
    const { vxPk, active } = store.getState().user;
    if (vxPk) void setUserId(vxPk);
    rlog.info(`Rehydrating the store, vxPk=${vxPk} active=${active}`);
    if (getEnvironment.justSpaces) store.dispatch(clearStagedZoneData());
    store.dispatch(rehydrationComplete(!!vxPk && active));
  }

  const storage = createStorage();
  const rehydrated = storage.read().then(stored => {
    try {
      takeOver(stored);
    } catch (error) {
      logError(error, { notifyBugsnag: true });
      storage.leaveAsItIs();
      store.dispatch(resetAll());
    }
    storage.save(store.getState());
    store.subscribe(() => storage.save(store.getState()));
  });

  return Object.assign(store, { rehydrated, saved: storage.settled });
}

export type AppStore = ReturnType<typeof createStore>;
