import { useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { useSharedValue, withSequence } from 'react-native-reanimated';
import { useDispatch, useStore } from 'react-redux';
import type { Store } from 'redux';

import { respondToPlan } from '../../api/endpoints/plans';
import { nowIso } from '../../foundation/clock';
import { notDone } from '../../foundation/errors';
import { logError } from '../../foundation/log';
import { MESSAGE_STATUS } from '../../foundation/messages';
import { motion, stepAfter } from '../../foundation/motion';
import { useAsk } from '../../hooks/useAsk';
import { speak } from '../../platform/speech';
import type { IsoTime, Peep, Pk, Plan } from '../../state/records';
import { getMatchId } from '../../state/relations';
import type { RichMessage } from '../../state/richMessage';
import type { RootState } from '../../state/rootReducer';
import { enqueueGlobalSnack, withdrawGlobalSnacks } from '../../state/slices/globalSnacks';
import { postPrivateMessageRequest } from '../../state/slices/privateMessages';

const BEFORE_MS = 200;
const READING_MS = 800;

/** Waits until a message has arrived, or stays in its chat to be sent again. */
const hasArrived = (store: Store<RootState>, convoPk: Pk, createdOn: IsoTime) =>
  new Promise<boolean>(resolve => {
    const stop = store.subscribe(() => {
      const { pendingMessagesByConvo } = store.getState().privateMessages;
      const parts = (pendingMessagesByConvo[convoPk] ?? []).filter(part => part.createdOn === createdOn);
      if (parts.some(({ status }) => status === MESSAGE_STATUS.PENDING)) return;
      stop();
      resolve(parts.length === 0);
    });
  });

/**
 * How an answer to a story travels: into the chat with its creator when there is one, and to the story itself
 * otherwise. `sending` has the texts that are on their way, and `sent` rises from 0 to 1 and falls back once one has
 * arrived.
 */
export function useStoryReply(plan?: Plan | null, creator?: Peep | null) {
  const dispatch = useDispatch();
  const store = useStore<RootState>();
  const [respond] = useAsk(respondToPlan, { failed: notDone('Your response', 'sent') });
  const sent = useSharedValue(0);
  const matchId = getMatchId(creator);

  const confirm = () => {
    sent.set(withSequence(stepAfter(BEFORE_MS, 1, motion.openMs), stepAfter(READING_MS, 0, motion.openMs)));
    speak('Response sent');
  };
  const [underWay] = useState(() => new Set<string | undefined>());
  const [sending, setSending] = useState<readonly (string | undefined)[]>([]);
  const follow = async <Arrival>(text: string | undefined, arrival: Promise<Arrival>) => {
    underWay.add(text);
    setSending([...underWay]);
    const outcome = await arrival;
    underWay.delete(text);
    setSending([...underWay]);
    return outcome;
  };
  const lastResponse = useRef<Promise<unknown>>(undefined);
  const reply = async ({ text, imageUri, movieUri, movieType, imageDims }: RichMessage) => {
    // A second press may come before the button shows that the first one counts.
    if (!plan || (text && underWay.has(text))) return;
    Keyboard.dismiss();
    if (matchId) {
      const about = `answer to plan ${plan.pk}`;
      dispatch(withdrawGlobalSnacks({ about }));
      const media = { imageUri, movieUri, movieType, imageDims };
      const pending = store.getState().privateMessages.pendingMessagesByConvo[matchId];
      // The same answer again sends the one that waits in the chat, not a second one.
      const waiting = pending?.find(part => !imageUri && part.annoPlan === plan.pk && part.text === text);
      const createdOn = waiting?.createdOn ?? nowIso();
      dispatch(postPrivateMessageRequest({ convoPk: matchId, text, ...media, annoPlan: plan.pk, createdOn }));
      const isThere = await follow(text, hasArrived(store, matchId, createdOn));
      if (isThere) confirm();
      else
        dispatch(
          enqueueGlobalSnack({
            text: 'Your response may not be sent yet. It’s in your chat.',
            linkUrl: `zephora://convos/${matchId}`,
            about,
          }),
        );
    } else if (!text) logError(new Error(`No chat and no text for the answer to plan ${plan.pk}`));
    else {
      // Another answer follows the one before.
      const response = Promise.resolve(lastResponse.current).then(() => respond({ planId: plan.pk, text }));
      lastResponse.current = response;
      const isThere = await follow(text, response);
      if (isThere) confirm();
    }
  };
  return { reply, sending, sent };
}
