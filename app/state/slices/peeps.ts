/*
 * Keeps the standing of friend requests by person: the three actions of one request conf each
 * write their status under the peepId of their payload.
 */
import { createAction } from '../../foundation/requestConf';
import type { Pk } from '../records';
import { requestFriendConf } from '../requestConfs';
import { slice } from '../slice';

export type RequestStatus = 'REQUESTING' | 'SUCCESS' | 'FAILED';

export interface PeepsState {
  requestingFriendPeepIds: Record<Pk, RequestStatus>;
}

export const shareAutoFriendLink = createAction('SHARE_AUTOFRIEND_LINK');

/**
 * Builds the reducer for one status. A later action for the same peepId overwrites the entry, so a
 * retry goes from FAILED back to REQUESTING.
 */
const mark =
  (status: RequestStatus) =>
  (state: PeepsState, { peepId }: { peepId: Pk }): PeepsState => ({
    requestingFriendPeepIds: { ...state.requestingFriendPeepIds, [peepId]: status },
  });

export const peeps = slice<PeepsState>({ requestingFriendPeepIds: {} }, on => [
  on(requestFriendConf.requestAction, mark('REQUESTING')),
  on(requestFriendConf.successAction, mark('SUCCESS')),
  on(requestFriendConf.failureAction, mark('FAILED')),
]);
