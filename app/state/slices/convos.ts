/*
 * Tracks which chat is on screen, which requests are running, and how many chat updates the badge
 * counts. Chats arrive through the list, a single fetch or syncEntities, and each way ends in the
 * same count. Where two rows share a success action, the flag is lowered first and the count works
 * on that result.
 */
import { createAction } from '../../foundation/requestConf';
import { syncEntities } from '../entities';
import type { Pk } from '../records';
import { fetchConvosConf, fetchSingleConvoConf } from '../requestConfs';
import { slice } from '../slice';
import { countNew, noBadge, type Badge, type WithResponse } from './badges';
import { rehydrationComplete } from './statePersistence';

export interface ConvosState extends Badge {
  isFetchingSingle: boolean;
  /** The chat that the user is reading. */
  onScreen: Pk | null;
}

/**
 * Empties the badge but leaves the watermark, so updates counted before the reset don't come back
 * when the same chats are fetched again.
 */
export const resetConvoBadgeCount = createAction('RESET_CONVO_BADGE_COUNT');

export const showChat = createAction<{ convoPk: Pk }>('SHOW_CHAT');
export const hideChat = createAction<{ convoPk: Pk }>('HIDE_CHAT');

/**
 * The answer has three values for countNew. True counts an update newer than the watermark; false
 * takes the chat out of the badge; undefined, as when an active chat comes without is_member,
 * leaves it as it was. With counted at [7, 7, 9], a membership chat 7 that arrives as seen leaves
 * [9] and a badge of 1. A chat that is on screen is settled in the same way.
 */
const count = (state: ConvosState, { response }: WithResponse) =>
  response?.entities?.convos
    ? countNew(
        state,
        response.entities.convos,
        ({ pk, active, is_member, has_seen }) =>
          active !== false && is_member && !has_seen && pk !== state.onScreen,
      )
    : state;

export const convos = slice<ConvosState>(
  {
    isFetching: false,
    isFetchingSingle: false,
    onScreen: null,
    badgeUpdateHighWatermark: '',
    ...noBadge,
  },
  (on, during) => [
    during(fetchConvosConf, 'isFetching'),
    on(fetchConvosConf.successAction, count),
    during(fetchSingleConvoConf, 'isFetchingSingle'),
    on(fetchSingleConvoConf.successAction, count),
    on(syncEntities, count),
    on(resetConvoBadgeCount, noBadge),
    on(showChat, (state, { convoPk }) => ({ ...state, onScreen: convoPk })),
    // The next chat may have come before this one has gone.
    on(hideChat, (state, { convoPk }) => (state.onScreen === convoPk ? { ...state, onScreen: null } : state)),
    // The slice is stored whole; a request that ran when the app was closed is over.
    on(rehydrationComplete, { isFetching: false, isFetchingSingle: false, onScreen: null }),
  ],
);
