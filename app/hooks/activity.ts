import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { useDispatch, useStore } from 'react-redux';

import { onOutdated } from '../api/line';
import {
  sendEventWithName,
  FIREBASE_ANDROID_VERSION_CODE_USER_PROPERTY_KEY,
  FIREBASE_HAS_EVEN_PK_USER_PROPERTY_KEY,
  FIREBASE_PK_USER_PROPERTY_KEY,
} from '../foundation/analytics';
import { nowIso } from '../foundation/clock';
import { setDateLocale } from '../foundation/dates';
import { haversine } from '../foundation/distances';
import { logError } from '../foundation/log';
import { PEEP_META_NUM_SUPERCRUSHES_LEFT } from '../foundation/peepMeta';
import { CONTACT_UPLOAD_FREQUENCY_SECONDS } from '../foundation/people';
import { getIsContactsAuthorized } from '../foundation/permissions';
import type { GeoPoint } from '../foundation/places';
import { isWithoutUser } from '../foundation/presence';
import { getCurrentLocale, getCurrentLocation, PATIENTLY_MS } from '../foundation/whereabouts';
import { analytics } from '../platform/analytics';
import { deviceInfo } from '../platform/deviceInfo';
import { permissions } from '../platform/permissions';
import { push } from '../platform/push';
import { shortLinks } from '../platform/shortLinks';
import type { Pk } from '../state/records';
import {
  fetchAppConfigConf,
  fetchConvosConf,
  fetchPeepMetaConf,
  getAndUploadSystemContactsConf,
} from '../state/requestConfs';
import type { RootState } from '../state/rootReducer';
import { selectMyPeep, selectRehydrationComplete } from '../state/selectors/core';
import { recordLook, syncLooks, type LookRecord } from '../state/slices/looks';
import { fetchNotificationsRequest } from '../state/slices/notifications';
import { maybePromptModals, type PromptModal } from '../state/slices/plans';
import {
  patchProfileRequest,
  sendOkoventRequest,
  setCurrentLocation,
  setIsContactsAuthorized,
} from '../state/slices/user';
import {
  useAppStateStatus,
  useEffectWithForeground,
  useOnAppBackground,
  useOnAppForeground,
} from './appState';
import { useCurrentPeepPk } from './lookups';
import { useUpdateEffect } from './renders';
import { useIsAhead } from './timing';
import { useEffectEvent } from './useEffectEvent';
import { useTSelector } from './useTSelector';

const NEWEST_NOTIFICATIONS = 3;
/** The server hears of a way as long as this. */
const MOVED_KM = 0.1;
/** What is nearby is something else after a way as long as this. */
const TOWN_KM = 20;

const kmBetween = (from: GeoPoint, to: GeoPoint) => haversine(from.lat, from.lng, to.lat, to.lng);
export const isElsewhere = (from: GeoPoint | null, to: GeoPoint) => !from || kmBetween(from, to) > TOWN_KM;

const PROMPTS: PromptModal[] = ['planStoryCreator'];

/** Gives a call that notes where the user is, and tells the server when they have moved. */
export function useNoteLocation() {
  const dispatch = useDispatch();
  const store = useStore<RootState>();
  return (location: GeoPoint) => {
    const told = store.getState().user.toldLocation;
    dispatch(setCurrentLocation({ location }));
    if (!told || kmBetween(told, location) > MOVED_KM) dispatch(patchProfileRequest());
  };
}

/** What the app does whenever it comes to the foreground or leaves it. */
export function useWatchActivity(runNow: boolean, prompts = PROMPTS) {
  const dispatch = useDispatch();
  const store = useStore<RootState>();
  const noteLocation = useNoteLocation();

  const updateLocation = async () => {
    const location = await getCurrentLocation(PATIENTLY_MS);
    if (location) noteLocation(location);
  };

  const updateContacts = async () => {
    const isContactsAuthorized = await getIsContactsAuthorized();
    dispatch(setIsContactsAuthorized({ isContactsAuthorized }));
    if (!isContactsAuthorized) return;
    dispatch(
      getAndUploadSystemContactsConf.requestAction({
        navigateOnSuccess: false,
        uploadFrequencySeconds: CONTACT_UPLOAD_FREQUENCY_SECONDS,
      }),
    );
  };

  const fetchNews = () => {
    dispatch(fetchConvosConf.requestAction());
    dispatch(fetchNotificationsRequest({ limit: NEWEST_NOTIFICATIONS }));
    // A new week brings new Super Heys, and last week's count would refuse them.
    if (store.getState().user.numSuperCrushesLeft === 0)
      dispatch(fetchPeepMetaConf.requestAction({ fields: [PEEP_META_NUM_SUPERCRUSHES_LEFT] }));
  };

  const onForeground = () => {
    setDateLocale(getCurrentLocale()).catch(logError);
    dispatch(sendOkoventRequest({ name: 'app_start' }));
    fetchNews();
    sendEventWithName('VXAppForeground');
    void updateLocation();
    updateContacts().catch(logError);
    dispatch(maybePromptModals({ modalTypes: prompts }));
  };

  const onMount = useEffectEvent(() => {
    if (runNow && !isWithoutUser()) onForeground();
  });
  const onReturn = useEffectEvent(fetchNews);
  const onLocationAllowed = useEffectEvent(updateLocation);
  useEffect(() => {
    onMount();
    const endings = [
      push.onReturn(() => onReturn()),
      onOutdated(() => onReturn()),
      permissions.onLocationAllowed(() => void onLocationAllowed()),
    ];
    return () => endings.forEach(end => end());
  }, []);
  useOnAppForeground(onForeground);
  // Pushes are not heard while a room is open.
  const isInSpace = useTSelector(({ spaces }) => spaces.currentSpaceId !== null);
  useUpdateEffect(() => {
    if (!isInSpace) fetchNews();
  }, [isInSpace]);
  useOnAppBackground(() => {
    dispatch(syncLooks());
    dispatch(sendOkoventRequest({ name: 'app_end' }));
    sendEventWithName('VXAppBackground');
  });
}

function identify(pk: Pk) {
  const id = String(pk);
  const { google, product } = analytics;
  const linked = shortLinks.setIdentity(id);
  product.setUserId(id.padStart(5, '0'));
  Promise.all([
    linked,
    google.setUserId(id),
    google.setUserProperty(FIREBASE_PK_USER_PROPERTY_KEY, id),
    google.setUserProperty(FIREBASE_HAS_EVEN_PK_USER_PROPERTY_KEY, String(pk % 2 === 0)),
    google.setUserProperty(FIREBASE_ANDROID_VERSION_CODE_USER_PROPERTY_KEY, deviceInfo.buildNumber()),
  ]).catch(logError);
}

/** Tells the analytics services who the user is, once that is known. */
export function useSyncAnalytics() {
  const pk = useCurrentPeepPk();
  const isRehydrated = useTSelector(selectRehydrationComplete);
  useEffect(() => {
    if (!pk || !isRehydrated) return;
    identify(pk);
    sendEventWithName('VXInitialAppOpen');
  }, [pk, isRehydrated]);
}

/** Keeps the app configuration here and the device information on the server fresh. */
export function useAppConfigSync() {
  const dispatch = useDispatch();
  const pk = useCurrentPeepPk();
  useEffectWithForeground(() => {
    if (!pk) return;
    dispatch(fetchAppConfigConf.requestAction());
    dispatch(patchProfileRequest());
  }, [dispatch, pk]);
  const isPlanning = useIsAhead(
    'planCreationEnd',
    useTSelector(state => state.appConfig.planCreationEnd),
  );
  useUpdateEffect(() => {
    // Only now the server tells of the next window for plans.
    if (pk && !isPlanning) dispatch(fetchAppConfigConf.requestAction());
  }, [isPlanning]);
}

/**
 * Calls `fn` when the server first learns where a newly signed-in user is, and when they have come to another town. On a
 * train whoever has read on keeps their place until the list begins anew.
 */
export function useOnLocationSyncedWithBackend(fn: () => void, hasReadOn = false) {
  const isKnown = useTSelector(state => !!selectMyPeep(state)?.location_text);
  const wasSignedIn = useTSelector(state => state.statePersistence.loggedInOnInitialRehydration);
  useUpdateEffect(() => {
    if (isKnown && !wasSignedIn) fn();
  }, [isKnown]);
  const told = useTSelector(state => state.user.toldLocation);
  const town = useRef(told);
  useUpdateEffect(() => {
    const { current: last } = town;
    if (!told || hasReadOn || !isElsewhere(last, told)) return;
    town.current = told;
    if (last || wasSignedIn) fn();
  }, [told, hasReadOn]);
}

/** Records for how long the screen showed a person or a plan. */
export function useRecordLook(
  target: Partial<Pick<LookRecord, 'object_id' | 'content_type'>> | null,
  shouldSync = false,
) {
  const dispatch = useDispatch();
  const store = useStore<RootState>();
  const isFocused = useIsFocused();
  const isSeen = useAppStateStatus() === 'active' && isFocused;
  const { object_id, content_type } = target ?? {};
  useEffect(() => {
    if (!isSeen || !object_id || !content_type) return undefined;
    const look_start = nowIso();
    return () => {
      const { peeps, plans } = store.getState().entities;
      // A page that has not loaded showed nothing.
      if (!(content_type === 'Plan' ? plans : peeps).get(object_id)) return;
      const look = { content_type, object_id, look_start, look_end: nowIso() };
      dispatch(recordLook({ look, shouldSync }));
    };
  }, [dispatch, store, isSeen, object_id, content_type, shouldSync]);
}
