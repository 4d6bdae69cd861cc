import { useRoute } from '@react-navigation/native';
import { useDispatch } from 'react-redux';

import { postAccountDeletion } from '../../api/endpoints/people';
import { notDone } from '../../foundation/errors';
import { useAsk } from '../../hooks/useAsk';
import { popRoute } from '../../state/navigationActions';

/**
 * Gives a call that changes a pending request for deletion, and whether it is under way. The card stays open until
 * the server has agreed: whoever believes to have kept their account must not lose it.
 */
export function useDeletionChange(what: string, done: string) {
  const dispatch = useDispatch();
  const { key } = useRoute();
  return useAsk(postAccountDeletion, {
    done: () => dispatch(popRoute({ key })),
    failed: notDone(what, done),
  });
}
