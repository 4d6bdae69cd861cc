/*
 * Fetches a chat again and marks it seen while it is in front of the user, and tells the store
 * which chat that is. "On screen" takes both an active app and a focused page. Unseen news leads
 * to a fetch as soon as nothing is on its way any more, and a restored push connection leads to
 * one in any case.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { useDispatch } from 'react-redux';

import { fetchSingleConvo } from '../../api/endpoints/chat';
import { useAppStateStatus } from '../../hooks/appState';
import { useAsk } from '../../hooks/useAsk';
import { useEffectEvent } from '../../hooks/useEffectEvent';
import { useTSelector } from '../../hooks/useTSelector';
import { push } from '../../platform/push';
import type { Pk } from '../../state/records';
import { selectConvo } from '../../state/selectors/chat';
import { hideChat, showChat } from '../../state/slices/convos';

/** Counts as read what stands in a chat on screen, and what arrives there. */
export function useReadChat(convoPk: Pk, isOnItsWay: boolean) {
  const dispatch = useDispatch();
  const isFocused = useIsFocused();
  const isOnScreen = useAppStateStatus() === 'active' && isFocused;
  // A chat the store doesn't know yet has no news: `undefined` is not `false`.
  const hasNews = useTSelector(state => selectConvo(state, { convoPk })?.has_seen === false);
  const [ask] = useAsk(fetchSingleConvo, { failed: () => {} });

  // Reads the props of the latest render, so the subscription below can be made once. After a
  // reconnect behind another page it fetches without marking anything seen.
  const read = useEffectEvent(() => void ask({ convoPk, markSeen: isOnScreen, verbose: true }));
  // The line was down, and messages may have been missed.
  useEffect(() => push.onReturn(() => read()), []);
  useEffect(() => {
    if (isOnScreen && hasNews && !isOnItsWay) read();
  }, [isOnScreen, hasNews, isOnItsWay]);

  // The cleanup keeps the pk it was made with: when `convoPk` changes, the old chat is hidden
  // before the new one is shown.
  useEffect(() => {
    if (!isOnScreen) return undefined;
    dispatch(showChat({ convoPk }));
    return () => void dispatch(hideChat({ convoPk }));
  }, [convoPk, dispatch, isOnScreen]);
}
