import { createAction } from '../../foundation/requestConf';
import { createReducer } from '../createReducer';
import type { Pk } from '../records';
import { requestFriendConf } from '../requestConfs';

export type RequestStatus = 'REQUESTING' | 'SUCCESS' | 'FAILED';

export interface PeepsState {
  requestingFriendPeepIds: Record<Pk, RequestStatus>;
}

export const SHARE_AUTOFRIEND_LINK = 'SHARE_AUTOFRIEND_LINK';
export const shareAutoFriendLink = createAction(SHARE_AUTOFRIEND_LINK);

const mark =
  (status: RequestStatus) =>
  (state: PeepsState, { peepId }: { peepId: Pk }): PeepsState => ({
    requestingFriendPeepIds: { ...state.requestingFriendPeepIds, [peepId]: status },
  });

export const peeps = createReducer<PeepsState>(
  { requestingFriendPeepIds: {} },
  {
    [requestFriendConf.requestActionType]: mark('REQUESTING'),
    [requestFriendConf.successActionType]: mark('SUCCESS'),
    [requestFriendConf.failureActionType]: mark('FAILED'),
  },
);
