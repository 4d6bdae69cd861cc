import { useRoute } from '@react-navigation/native';
import { useDispatch } from 'react-redux';

import { postAccountDeletion } from '../../api/endpoints/people';
import { useAsk } from '../../hooks/useAsk';
import { useTSelector } from '../../hooks/useTSelector';
import { popRoute } from '../../state/navigationActions';
import { dequeueGlobalSnack, enqueueGlobalSnack } from '../../state/slices/globalSnacks';

/**
 * Gives a call that changes a pending request for deletion, and whether it is under way. The card stays open until
 * the server has agreed: whoever believes to have kept their account must not lose it.
 */
export function useDeletionChange(failureText: string) {
  const dispatch = useDispatch();
  const { key } = useRoute();
  const isFailureShown = useTSelector(state => state.globalSnacks.snacks[0]?.text === failureText);
  const [send, isSending] = useAsk(postAccountDeletion, {
    done: () => dispatch(popRoute({ key })),
    failed: () => dispatch(enqueueGlobalSnack({ text: failureText, iconName: 'alert-circle-outline' })),
  });
  const change = (request: Parameters<typeof send>[0]) => {
    if (isFailureShown) dispatch(dequeueGlobalSnack());
    void send(request);
  };
  return [change, isSending] as const;
}
