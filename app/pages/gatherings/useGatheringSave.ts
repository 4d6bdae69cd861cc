import { saveGathering } from '../../api/endpoints/gatherings';
import { notSaved } from '../../foundation/errors';
import { useAsk } from '../../hooks/useAsk';
import { useCloseScreen } from '../../hooks/useCloseScreen';
import { toLink } from '../../state/sequels';

/** Gives a call that saves a gathering or a crew, and opens its chat in place of the editor. */
export const useGatheringSave = (what: string) =>
  useAsk(saveGathering, {
    done: useCloseScreen(),
    next: ({ result }) => toLink(`zephora://convos/${result}`, `${what} is saved.`),
    failed: notSaved(what),
  });
