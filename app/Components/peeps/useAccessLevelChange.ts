/*
 * Returns one function that changes a member's access level through either the community or the
 * chat endpoint, whichever the membership belongs to.
 */
import { updatePeepBubbleAccessLevel } from '../../api/endpoints/bubbles';
import { updatePeepConvoAccessLevel } from '../../api/endpoints/chat';
import type { AccessLevel } from '../../foundation/access';
import { useAsk } from '../../hooks/useAsk';
import type { PeepBubble, PeepConvo } from '../../state/records';
import type { Sequel } from '../../state/sequels';

export type Membership = PeepBubble | PeepConvo;

/** Gives a call that changes what a member may do, or removes them, and says so when it failed. */
export function useAccessLevelChange(membership: Membership, success?: Sequel) {
  // Both calls share the success sequel; without one, next gives undefined.
  const told = { next: () => success };
  const [changeInBubble] = useAsk(updatePeepBubbleAccessLevel, told);
  const [changeInChat] = useAsk(updatePeepConvoAccessLevel, told);
  return (accessLevel: AccessLevel, reasonText?: string) => {
    const change = { peepId: membership.peep, accessLevel, reasonText };
    // A convo key marks a chat membership; anything else is taken as a community one. The promise
    // is dropped, so callers can't wait for it.
    if ('convo' in membership) void changeInChat({ ...change, convoPk: membership.convo });
    else void changeInBubble({ ...change, bubbleId: membership.bubble });
  };
}
