import { postAccountDeletion } from '../../api/endpoints/people';
import { notDone } from '../../foundation/errors';
import { useAsk } from '../../hooks/useAsk';
import { useCloseScreen } from '../../hooks/useCloseScreen';

/**
 * Gives a call that changes a pending request for deletion, and whether it is under way. The card stays open until
 * the server has agreed: whoever believes to have kept their account must not lose it.
 */
export const useDeletionChange = (what: string, done: string) =>
  useAsk(postAccountDeletion, { done: useCloseScreen(), failed: notDone(what, done) });
