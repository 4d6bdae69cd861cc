import { applyMiddleware, legacy_createStore as createStore, type Action } from 'redux';
import createSagaMiddleware, { type Saga } from 'redux-saga';

import { dialogs } from '../app/foundation/alert';
import { sleep } from '../app/foundation/timing';
import { keepChanges } from '../app/state/changes';
import { syncEntities } from '../app/state/entities';
import type { Entities } from '../app/state/records';
import rootReducer, { type RootState } from '../app/state/rootReducer';
import { loginSuccess } from '../app/state/slices/user';

export const OWN_PK = 5;

const QUIET_TURNS = 20;
let dispatched = 0;

/** The answers are in, and the workers have done with them: turn after turn nothing happens, however slow the machine. */
export async function settled() {
  for (let quiet = 0, seen = 0; quiet < QUIET_TURNS; quiet++) {
    if (seen !== dispatched) [quiet, seen] = [0, dispatched];
    await sleep(0);
  }
}

type Recorded = Action & { payload?: unknown; route?: unknown };

/** The store of a signed-in person with these workers; keeps what they do. */
export function startWorkers(root: Saga, entities: Partial<Entities> = {}) {
  const actions: Recorded[] = [];
  const workers = createSagaMiddleware({ onError: () => {} });
  const store = createStore(
    rootReducer,
    applyMiddleware(
      workers,
      () => next => action => {
        dispatched++;
        actions.push(action as Recorded);
        return next(action);
      },
      keepChanges,
    ),
  );
  store.dispatch(loginSuccess(undefined, OWN_PK));
  store.dispatch(syncEntities({ response: { result: null, entities } }));
  workers.run(root);
  actions.length = 0;

  return {
    actions,
    dispatch: store.dispatch,
    state: (): RootState => store.getState(),
    /** The types of all actions so far. */
    types: () => actions.map(({ type }) => type),
    /** What was asked of the navigation: screens with their parameters, links, steps back. */
    ways: () =>
      actions.flatMap(({ type, payload, route }) => {
        if (type === 'PUSH_ROUTE') return [Object.values(route as object)];
        if (type === 'OPEN_URL') return [(payload as { url: string }).url];
        if (type === 'POP_ROUTE') return [payload];
        return type === 'SHOW_MATCH_MODAL' ? [['matchModal', payload]] : [];
      }),
  };
}

/** Closes the dialogs that wait, and gives their titles and texts. */
export function takeDialogs() {
  const texts: string[] = [];
  for (let dialog = dialogs.current(); dialog; dialog = dialogs.current()) {
    texts.push([dialog.title, dialog.text].filter(Boolean).join(': '));
    dialogs.close(dialog);
  }
  return texts;
}
