import { createHuddle } from '../../api/endpoints/chat';
import { notSaved } from '../../foundation/errors';
import { useAsk } from '../../hooks/useAsk';
import { toLink } from '../../state/sequels';

/** Gives a call that creates a group chat and opens it; `done` closes what has asked for it. */
export const useCreateHuddle = (done: () => void) =>
  useAsk(createHuddle, {
    done,
    next: ({ result }) => toLink(`zephora://convos/${result}`, 'Your group chat is ready.'),
    failed: notSaved('Your group chat'),
  });
