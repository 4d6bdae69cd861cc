import { createAction, prepareAction } from '../../foundation/requestConf';
import { slice } from '../slice';

export interface StatePersistence {
  rehydrationComplete: boolean;
  loggedInOnInitialRehydration: boolean;
}

/** Ends a sign-in: everything that the store knows is forgotten. */
export const resetAll = createAction('RESET_ALL');
/** What was stored is back. */
export const rehydrationComplete = prepareAction(
  'REHYDRATION_COMPLETE',
  (loggedInOnInitialRehydration: boolean) => ({ payload: { loggedInOnInitialRehydration } }),
);

export const statePersistenceReducer = slice<StatePersistence>(
  { rehydrationComplete: false, loggedInOnInitialRehydration: false },
  on => [
    on(rehydrationComplete, (_, { loggedInOnInitialRehydration }) => ({
      rehydrationComplete: true,
      loggedInOnInitialRehydration,
    })),
    // Everything else starts over; the loading screen must not come back.
    on(resetAll, { rehydrationComplete: true, loggedInOnInitialRehydration: false }),
  ],
);
