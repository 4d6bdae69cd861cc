import { deletePlan } from '../../api/endpoints/plans';
import { confirm } from '../../foundation/alert';
import { useAsk } from '../../hooks/useAsk';
import type { Pk } from '../../state/records';

/** Gives a call that removes a plan once the user is sure, and whether that runs. */
export function useRemovePlan(planId: Pk, done: () => void) {
  const [remove, isRemoving] = useAsk(deletePlan, { done });
  const askToRemove = async () => {
    const isSure = await confirm({
      title: 'Are you sure you want to remove this Plan?',
      confirm: 'remove',
      destructive: true,
    });
    if (isSure) void remove({ planId });
  };
  return [askToRemove, isRemoving] as const;
}
