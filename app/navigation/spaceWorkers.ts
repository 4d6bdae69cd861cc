/*
 * Handles leaving the current space and sharing it. On leaving, the audio mode is reset on iOS,
 * one way out is chosen from the user's situation, and the event is sent last. Sharing hands the
 * current space to the share sheet.
 */
import { Platform } from 'react-native';
import { call, put, select } from 'typed-redux-saga';

import { startWatchers, watch } from '../api/watchers';
import { sendEventWithName } from '../foundation/analytics';
import getEnvironment from '../foundation/environment';
import { triggerHaptic } from '../foundation/haptics';
import { log } from '../foundation/log';
import { nativeModules } from '../platform/nativeModules';
import type { RouteParams } from '../state/navigationActions';
import type { RootState } from '../state/rootReducer';
import { selectCurrentSpace, selectLeavesApp } from '../state/selectors/spaces';
import { goToOwnSpace } from '../state/slices/spaceNav';
import { spaceLeave, spaceShareCurrent } from '../state/slices/spaces';
import { logout } from '../state/slices/user';
import { closeScreen, getCurrentRoute, navigate } from './helpers';
import { openSpaceShare } from './sharing';

/** The room whose portal has led to the entrance of this one. */
function* findWayBack() {
  // A room to return to is given only while entry is still pending and the current route is a
  // space; otherwise the answer is undefined.
  const isOutside = yield* select(({ spaces }: RootState) => spaces.entryPending);
  const { name, params } = getCurrentRoute() ?? {};
  return isOutside && name === 'space' ? (params as RouteParams['space'])?.fromId : undefined;
}

const watchers = [
  watch(spaceLeave, 'leading', function* () {
    // The pk is kept before anything is left, since logging out or navigating may change the
    // current space and the event at the end needs it.
    const spacePk = (yield* select(selectCurrentSpace))?.pk ?? null;
    if (Platform.OS === 'ios') yield* call(nativeModules.audio.setAmbient);
    const spaceId = yield* findWayBack();
    // The first case that applies wins: logging out goes before the own space, that before the
    // room one came from, and closing the screen is the last resort.
    if (yield* select(selectLeavesApp)) yield* put(logout());
    else if (getEnvironment.justSpaces) yield* put(goToOwnSpace());
    else if (spaceId) navigate('space', { spaceId });
    else closeScreen('space');
    sendEventWithName('spacesLeave', { spacePk });
  }),
  watch(spaceShareCurrent, 'latest', function* ({ payload: { location } }) {
    triggerHaptic();
    const space = yield* select(selectCurrentSpace);
    if (!space) {
      log('Tried to share Space but none is currently set');
      return;
    }
    // The saga waits here until sharing has finished, and the event follows even if the user
    // shared nothing.
    yield* call(openSpaceShare, space);
    sendEventWithName('spacesSharePress', { spacePk: space.pk, location });
  }),
];

export const spaceSagas = () => startWatchers(watchers);
