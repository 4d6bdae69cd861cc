import { Keyboard } from 'react-native';
import { useSharedValue, withDelay, withSequence, withTiming } from 'react-native-reanimated';
import { useDispatch } from 'react-redux';

import { respondToPlan } from '../../api/endpoints/plans';
import { nowIso } from '../../foundation/clock';
import { logError } from '../../foundation/log';
import { motion } from '../../foundation/motion';
import { useAsk } from '../../hooks/useAsk';
import type { Peep, Plan } from '../../state/records';
import { getMatchId } from '../../state/relations';
import type { RichMessage } from '../../state/richMessage';
import { postPrivateMessageRequest } from '../../state/slices/privateMessages';

const BEFORE_MS = 200;
const READING_MS = 800;

/**
 * How an answer to a story travels: into the chat with its creator when there is one, which sends it again until it
 * arrives, and to the story itself otherwise. `sent` rises from 0 to 1 and falls back once it is on its way.
 */
export function useStoryReply(plan?: Plan | null, creator?: Peep | null) {
  const dispatch = useDispatch();
  const [respond] = useAsk(respondToPlan, { failed: 'Your response wasn’t sent. Please try again.' });
  const sent = useSharedValue(0);
  const matchId = getMatchId(creator);

  const confirm = () => {
    Keyboard.dismiss();
    const step = { duration: motion.openMs };
    sent.set(
      withSequence(withDelay(BEFORE_MS, withTiming(1, step)), withDelay(READING_MS, withTiming(0, step))),
    );
  };
  const reply = async ({ text, imageUri, movieUri, movieType, imageDims }: RichMessage) => {
    if (!plan) return;
    if (matchId) {
      const media = { imageUri, movieUri, movieType, imageDims };
      dispatch(
        postPrivateMessageRequest({
          convoPk: matchId,
          text,
          ...media,
          annoPlan: plan.pk,
          createdOn: nowIso(),
        }),
      );
      confirm();
    } else if (!text) {
      Keyboard.dismiss();
      logError(new Error(`No chat and no text for the answer to plan ${plan.pk}`));
    } else if (await respond({ planId: plan.pk, text })) confirm();
  };
  return { reply, sent };
}
