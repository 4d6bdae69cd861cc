import { savePlan } from '../../api/endpoints/plans';
import { notSaved } from '../../foundation/errors';
import { useAsk } from '../../hooks/useAsk';
import { useCloseScreen } from '../../hooks/useCloseScreen';
import { toLink } from '../../state/sequels';

/** Gives a call that saves an event or a live plan, and opens it in place of the editor. */
export const usePlanSave = (what: string) =>
  useAsk(savePlan, {
    done: useCloseScreen(),
    next: ({ result }) => toLink(`zephora://plans/${result}`, `${what} is saved.`),
    failed: notSaved(what),
  });
