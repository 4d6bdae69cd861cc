import { useIsFocused } from '@react-navigation/native';
import { useCallback, useEffect } from 'react';
import { useDispatch, useStore } from 'react-redux';
import type { Dispatch } from 'redux';

import { now } from '../foundation/clock';
import { log, logError } from '../foundation/log';
import {
  hasNotifsEnabled,
  maybeRequestLocationPermission,
  maybeRequestNotifPerms,
  maybeRequestOrRedirectToNotifPerms,
  type PermissionAnswer,
} from '../foundation/permissions';
import { DAY_MS } from '../foundation/timing';
import { getCurrentLocation, PATIENTLY_MS } from '../foundation/whereabouts';
import { nativeModules } from '../platform/nativeModules';
import { pushRoute } from '../state/navigationActions';
import type { RootState } from '../state/rootReducer';
import { selectHasShared } from '../state/selectors/core';
import { canPrompt } from '../state/sequels';
import {
  didPromptPhoneVerify,
  patchProfileRequest,
  setCurrentLocation,
  updateRemoteNotificationStatus,
} from '../state/slices/user';
import { useEffectWithForeground } from './appState';
import { useCurrentPeep } from './lookups';
import { useTSelector } from './useTSelector';

const PHONE_PROMPT_PAUSE_MS = 3 * DAY_MS;

/** Asks people without a phone number for one, now and then. */
export function useMaybePromptPhoneVerification() {
  const dispatch = useDispatch();
  const peep = useCurrentPeep();
  const isFocused = useIsFocused();
  const knowsHome = useTSelector(state => state.tutorial.HomeFeed);
  const lastPromptMs = useTSelector(state => state.user.lastPromptPhoneVerifyMs);
  const isDue = !!peep && !peep.phone_number && isFocused && knowsHome;

  useEffect(() => {
    if (!isDue || !canPrompt() || (lastPromptMs && now() - lastPromptMs <= PHONE_PROMPT_PAUSE_MS)) return;
    dispatch(didPromptPhoneVerify({ timeMs: now() }));
    dispatch(pushRoute('phoneVerifyModal'));
  }, [dispatch, isDue, lastPromptMs]);
}

/** Gives a call that opens the mascot's game, which people earn by sharing the app. */
export function useMaybeShowOkoGame() {
  const dispatch = useDispatch();
  const hasShared = useTSelector(selectHasShared);
  return useCallback(() => {
    if (!hasShared) {
      dispatch(pushRoute('bubbleShareModal'));
      return;
    }
    log('Showing the mascot game');
    nativeModules.bridge.showOkoGame();
  }, [dispatch, hasShared]);
}

/** Android takes a second refusal for good, so nobody is asked twice while the app runs. */
let wasAsked = false;

const isNew = ({ hasPermission, wasRequested }: PermissionAnswer) => hasPermission && wasRequested;

/** What is granted, app and server make use of at once. */
async function tellPosition(dispatch: Dispatch, timeoutMs?: number) {
  const location = await getCurrentLocation(timeoutMs);
  if (location) dispatch(setCurrentLocation({ location }));
  dispatch(patchProfileRequest());
}

/** Gives a call that asks for position and notifications. */
export function useMaybeRequestAndSavePermissions() {
  const dispatch = useDispatch();
  return useCallback(async () => {
    if (wasAsked) return;
    wasAsked = true;
    try {
      // In browsers many leave the second question without an answer.
      if (isNew(await maybeRequestLocationPermission(false))) void tellPosition(dispatch, PATIENTLY_MS);
      if (isNew(await maybeRequestNotifPerms())) dispatch(patchProfileRequest());
    } catch (error) {
      logError(error);
    }
  }, [dispatch]);
}

/** Gives a call that asks for the position, for what is of little use without it. */
export function useAskForPosition() {
  const dispatch = useDispatch();
  return useCallback(async () => {
    const answer = await maybeRequestLocationPermission();
    if (isNew(answer)) await tellPosition(dispatch);
    return answer;
  }, [dispatch]);
}

function useCheckNotifications() {
  const dispatch = useDispatch();
  const store = useStore<RootState>();
  return async () => {
    const notificationsEnabled = await hasNotifsEnabled();
    const stored = store.getState().user.notificationsEnabled;
    log(`Notification permissions checked: enabled=${notificationsEnabled}, stored=${stored}`);
    if (notificationsEnabled !== stored) dispatch(updateRemoteNotificationStatus({ notificationsEnabled }));
  };
}

/** Notices when notifications were switched on or off in the system's settings. */
export function useRefreshNotificationPermissions() {
  const check = useCheckNotifications();
  useEffectWithForeground(() => void check().catch(logError), []);
}

/** Gives a call that asks for notifications, or leads to where they are allowed. */
export function useEnableNotifications() {
  const check = useCheckNotifications();
  // Nobody leaves the app for a browser's question.
  return () => void maybeRequestOrRedirectToNotifPerms().then(check).catch(logError);
}
