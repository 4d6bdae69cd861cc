import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { useDispatch } from 'react-redux';

import { fetchSingleConvo } from '../api/endpoints/chat';
import { push } from '../platform/push';
import type { Pk } from '../state/records';
import { selectConvo } from '../state/selectors/chat';
import { hideChat, showChat } from '../state/slices/convos';
import { useAppStateStatus } from './appState';
import { useUpdateEffect } from './renders';
import { useRecordFetch } from './useRecordFetch';
import { useTSelector } from './useTSelector';

/** Fetches the chat that a screen shows, and counts as read what is there and what arrives in it. */
export function useReadChat(convoPk: Pk) {
  const dispatch = useDispatch();
  const isFocused = useIsFocused();
  const isOnScreen = useAppStateStatus() === 'active' && isFocused;
  const hasNews = useTSelector(state => selectConvo(state, { convoPk })?.has_seen === false);
  const fetch = useRecordFetch(fetchSingleConvo, { convoPk, markSeen: true, verbose: true });

  const onReturn = useEffectEvent(fetch.tryAgain);
  useEffect(() => push.onReturn(() => onReturn()), []);
  useEffect(() => {
    if (!isOnScreen) return undefined;
    dispatch(showChat({ convoPk }));
    return () => void dispatch(hideChat({ convoPk }));
  }, [convoPk, dispatch, isOnScreen]);
  // Something came while another screen lay over this one.
  useUpdateEffect(() => {
    if (isOnScreen && hasNews) fetch.tryAgain();
  }, [isOnScreen]);
  return fetch;
}
