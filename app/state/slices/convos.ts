import { createAction } from '../../foundation/requestConf';
import { syncEntities } from '../entities';
import { fetchConvosConf, fetchSingleConvoConf } from '../requestConfs';
import { slice } from '../slice';
import { countNew, type Badge, type WithResponse } from './badges';
import { rehydrationComplete } from './statePersistence';

export interface ConvosState extends Badge {
  isFetchingSingle: boolean;
}

export const resetConvoBadgeCount = createAction('RESET_CONVO_BADGE_COUNT');

const count = (state: ConvosState, { response }: WithResponse) =>
  response?.entities?.convos ? countNew(state, response.entities.convos, convo => convo.is_member) : state;

export const convos = slice<ConvosState>(
  { isFetching: false, isFetchingSingle: false, badgeUpdateHighWatermark: '', badgeCount: 0 },
  (on, during) => [
    during(fetchConvosConf, 'isFetching'),
    on(fetchConvosConf.successAction, count),
    during(fetchSingleConvoConf, 'isFetchingSingle'),
    on(fetchSingleConvoConf.successAction, count),
    on(syncEntities, count),
    on(resetConvoBadgeCount, { badgeCount: 0 }),
    // The slice is stored whole; a request that ran when the app was closed is over.
    on(rehydrationComplete, { isFetching: false, isFetchingSingle: false }),
  ],
);
