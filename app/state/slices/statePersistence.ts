import { createAction } from '../../foundation/requestConf';
import { createReducer } from '../createReducer';

export interface StatePersistence {
  rehydrationComplete: boolean;
  loggedInOnInitialRehydration: boolean;
}

export const RESET_ALL = 'RESET_ALL';
export const REHYDRATION_COMPLETE = 'REHYDRATION_COMPLETE';

const completed = createAction<{ loggedInOnInitialRehydration: boolean }>(REHYDRATION_COMPLETE);
export const rehydrationComplete = (loggedInOnInitialRehydration: boolean) =>
  completed({ loggedInOnInitialRehydration });

export const statePersistenceReducer = createReducer<StatePersistence>(
  { rehydrationComplete: false, loggedInOnInitialRehydration: false },
  {
    [REHYDRATION_COMPLETE]: (_, { loggedInOnInitialRehydration }) => ({
      rehydrationComplete: true,
      loggedInOnInitialRehydration,
    }),
    // Everything else starts over; the loading screen must not come back.
    [RESET_ALL]: () => ({ rehydrationComplete: true, loggedInOnInitialRehydration: false }),
  },
);
