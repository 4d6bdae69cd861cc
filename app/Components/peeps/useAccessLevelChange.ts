import { useDispatch } from 'react-redux';

import { updatePeepBubbleAccessLevel } from '../../api/endpoints/bubbles';
import { updatePeepConvoAccessLevel } from '../../api/endpoints/chat';
import type { AccessLevel } from '../../foundation/constants';
import { useSyncedApiFunc } from '../../hooks/useSyncedApiFunc';
import type { PeepBubble, PeepConvo } from '../../state/records';
import { enqueueGlobalSnack } from '../../state/slices/globalSnacks';

export type Membership = PeepBubble | PeepConvo;

/** Gives a call that changes what a member may do, or removes them, and says so when it failed. */
export function useAccessLevelChange(membership: Membership, onSuccess?: () => void) {
  const dispatch = useDispatch();
  const sayFailed = () => dispatch(enqueueGlobalSnack({ text: 'That didn’t work. Nothing has changed.' }));
  const changeInBubble = useSyncedApiFunc(updatePeepBubbleAccessLevel, onSuccess, sayFailed);
  const changeInChat = useSyncedApiFunc(updatePeepConvoAccessLevel, onSuccess, sayFailed);
  return (accessLevel: AccessLevel, reasonText?: string) => {
    const change = { peepId: membership.peep, accessLevel, reasonText };
    if ('convo' in membership) changeInChat({ ...change, convoPk: membership.convo });
    else changeInBubble({ ...change, bubbleId: membership.bubble });
  };
}
