import { DarkTheme, type NavigationState } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { useDispatch, useStore } from 'react-redux';

import { getFCMToken } from '../api/deviceInfo';
import { logScreenView } from '../foundation/analytics';
import { logError } from '../foundation/log';
import { hasNotifsEnabled } from '../foundation/permissions';
import { palette } from '../foundation/theme';
import { useHandleNotifications, useHandleUrls } from '../hooks/arrivals';
import { useCurrentPeepPk } from '../hooks/lookups';
import { getCurrentRoute, navigationRef } from '../navigation/helpers';
import { backButton } from '../platform/backButton';
import { splash } from '../platform/splash';
import type { RootState } from '../state/rootReducer';
import { updateRemoteNotificationStatus } from '../state/slices/user';
import { useKeepPage } from './keptPage';
import { openLaunchLink, useTakenLinks } from './launchLink';
import { followPages } from './pageMotion';

// What the app and its flavour of rooms alone have in common once somebody is signed in.

/** Popping a stack's first entry changes nothing, which is no mistake. */
const ignore = () => {};

const navigationTheme = {
  ...DarkTheme,
  colors: { ...DarkTheme.colors, background: 'transparent', text: palette.text },
};

/** Tells the server where push messages reach this device, and whether they may. */
function useSyncPushStatus() {
  const dispatch = useDispatch();
  const store = useStore<RootState>();
  useEffect(() => {
    const sync = async () => {
      const known = store.getState().user;
      // A device that has none just now may still be reached at its last one.
      const fcmToken = (await getFCMToken()) || known.fcmToken;
      const notificationsEnabled = await hasNotifsEnabled();
      // What was known is in the profile's patch at the start.
      if (fcmToken !== known.fcmToken || notificationsEnabled !== known.notificationsEnabled)
        dispatch(updateRemoteNotificationStatus({ fcmToken: fcmToken ?? undefined, notificationsEnabled }));
    };
    sync().catch((error: unknown) => logError(error, { notifyBugsnag: true }));
  }, [dispatch, store]);
}

/** Messages and links that come while the app runs. */
export function useArrivals() {
  useSyncPushStatus();
  useHandleNotifications();
  useHandleUrls();
  useTakenLinks();
  useKeepPage();
}

/** What the app's one navigation container needs, whichever screens are in it. */
export function useContainer() {
  const dispatch = useDispatch();
  const vxPk = useCurrentPeepPk();
  const lastScreen = useRef<string>(undefined);
  return {
    ref: navigationRef,
    theme: navigationTheme,
    documentTitle: { enabled: false },
    onUnhandledAction: ignore,
    onReady() {
      followPages(navigationRef.getRootState());
      backButton.refresh();
      openLaunchLink(dispatch, vxPk)
        .catch(logError)
        .finally(() => splash.hide());
    },
    onStateChange(state?: NavigationState) {
      followPages(state);
      backButton.refresh();
      const name = getCurrentRoute()?.name;
      if (name && name !== lastScreen.current) logScreenView(name);
      lastScreen.current = name;
    },
  };
}
