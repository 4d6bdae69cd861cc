import { createHuddle } from '../../api/endpoints/chat';
import { notSaved } from '../../foundation/errors';
import { useAsk } from '../../hooks/useAsk';
import { closeScreen } from '../../navigation/helpers';
import { toLink } from '../../state/sequels';

/** Gives a call that creates a group chat, closes its editor and opens the chat. */
export const useCreateHuddle = (editorKey: string | undefined, done: () => void) =>
  useAsk(createHuddle, {
    done,
    next({ result }) {
      // Whoever has closed the card over the editor meanwhile would find it filled.
      closeScreen('huddleEdit', editorKey);
      return toLink(`zephora://convos/${result}`, 'Your group chat is ready.');
    },
    failed: notSaved('Your group chat'),
  });
