import { joinHuddle } from '../api/endpoints/chat';
import { showAlert } from '../foundation/alert';
import { hasStatus, HttpError } from '../foundation/errors';
import { SLOW_DOWN } from '../foundation/messages';
import type { Pk } from '../state/records';
import { useAsk } from './useAsk';

/** Says why somebody didn't get into a chat; an answer of the server needs more than a snack. */
export function explainRefusal(error: Error): string | undefined {
  const reason = hasStatus(error, 429) ? SLOW_DOWN : error.message;
  if (hasStatus(error, 403))
    showAlert(
      'Looks like you were booted from this group chat',
      'If you think this is a mistake, contact Oko!',
    );
  else if (error instanceof HttpError && reason) showAlert('Sorry!', reason);
  else return 'You couldn’t join just now. Please try again.';
  return undefined;
}

/** Gives a call that joins a group chat, a gathering or a crew. */
export const useJoinHuddle = (done: (joined: { result: Pk }) => void) =>
  useAsk(joinHuddle, { done, failed: explainRefusal });
