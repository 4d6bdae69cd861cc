import { fetchSingleConvo, joinHuddle } from '../api/endpoints/chat';
import { hasStatus, HttpError, plainWords } from '../foundation/errors';
import { SLOW_DOWN } from '../foundation/messages';
import { inDialog, toLink, type Sequel } from '../state/sequels';
import { useAsk } from './useAsk';
import { useCloseScreen } from './useCloseScreen';

/** Says why somebody didn't get into a chat; an answer of the server needs more than a snack. */
export function explainRefusal(error: Error): string | Sequel {
  const reason = hasStatus(error, 429) ? SLOW_DOWN : error.message;
  if (hasStatus(error, 403))
    return inDialog(
      'Looks like you were booted from this group chat',
      'If you think this is a mistake, contact Oko!',
    );
  if (error instanceof HttpError && reason) return inDialog('Sorry!', reason);
  return plainWords(error);
}

/** Gives a call that joins a group chat, a gathering or a crew, and opens its chat in place of the asking card. */
export function useJoinHuddle() {
  const closeCard = useCloseScreen();
  const [ask, isJoining] = useAsk(joinHuddle, {
    done: closeCard,
    next: ({ result }) => toLink(`zephora://convos/${result}`, 'You’re in. The chat is open to you.'),
    failed: explainRefusal,
  });
  const [lookAgain] = useAsk(fetchSingleConvo, { failed: () => {} });
  const join = async (request: Parameters<typeof ask>[0]) => {
    const answer = await ask(request);
    // Those who run the chat may ask newcomers for something else by now.
    if (!answer) void lookAgain({ convoPk: request.convoPk, markSeen: false, verbose: true });
    return answer;
  };
  return [join, isJoining] as const;
}
