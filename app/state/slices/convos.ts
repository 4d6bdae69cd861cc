import { createAction } from '../../foundation/requestConf';
import { createReducer } from '../createReducer';
import { fetchConvosConf, fetchSingleConvoConf } from '../requestConfs';
import { countNew, type Badge, type WithResponse } from './badges';

export interface ConvosState extends Badge {
  isFetchingSingle: boolean;
}

export const resetConvoBadgeCount = createAction('RESET_CONVO_BADGE_COUNT');

const set = (change: Partial<ConvosState>) => (state: ConvosState) => ({ ...state, ...change });

const count = (state: ConvosState, { response }: WithResponse) =>
  response?.entities?.convos ? countNew(state, response.entities.convos, convo => convo.is_member) : state;

const countAnd = (change: Partial<ConvosState>) => (state: ConvosState, payload: WithResponse) => ({
  ...count(state, payload),
  ...change,
});

export const convos = createReducer<ConvosState>(
  { isFetching: false, isFetchingSingle: false, badgeUpdateHighWatermark: '', badgeCount: 0 },
  {
    [fetchConvosConf.requestActionType]: set({ isFetching: true }),
    [fetchConvosConf.successActionType]: countAnd({ isFetching: false }),
    [fetchConvosConf.failureActionType]: set({ isFetching: false }),
    [fetchSingleConvoConf.requestActionType]: set({ isFetchingSingle: true }),
    [fetchSingleConvoConf.successActionType]: countAnd({ isFetchingSingle: false }),
    [fetchSingleConvoConf.failureActionType]: set({ isFetchingSingle: false }),
    SYNC_ENTITIES: count,
    RESET_CONVO_BADGE_COUNT: set({ badgeCount: 0 }),
    // The slice is stored whole; a request that ran when the app was closed is over.
    REHYDRATION_COMPLETE: set({ isFetching: false, isFetchingSingle: false }),
  },
);
