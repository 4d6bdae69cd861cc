import { Platform } from 'react-native';
import { call, put, select } from 'typed-redux-saga';

import { startWatchers, watch } from '../api/watchers';
import { sendEventWithName } from '../foundation/analytics';
import getEnvironment from '../foundation/environment';
import { triggerHaptic } from '../foundation/haptics';
import { log } from '../foundation/log';
import { nativeModules } from '../platform/nativeModules';
import { selectCurrentSpace, selectLeavesApp } from '../state/selectors/spaces';
import { goToOwnSpace } from '../state/slices/spaceNav';
import { spaceLeave, spaceShareCurrent } from '../state/slices/spaces';
import { logout } from '../state/slices/user';
import { closeScreen } from './helpers';
import { openSpaceShare } from './sharing';

const watchers = [
  watch(spaceLeave, 'leading', function* () {
    const spacePk = (yield* select(selectCurrentSpace))?.pk ?? null;
    if (Platform.OS === 'ios') yield* call(nativeModules.audio.setAmbient);
    if (yield* select(selectLeavesApp)) yield* put(logout());
    else if (getEnvironment.justSpaces) yield* put(goToOwnSpace());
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
    yield* call(openSpaceShare, space);
    sendEventWithName('spacesSharePress', { spacePk: space.pk, location });
  }),
];

export const spaceSagas = () => startWatchers(watchers);
