/*
 * Turns navigation actions from the store into moves between screens. An openUrl action takes the
 * long way: its address is built, the part behind the scheme is matched against the app's links,
 * and then either the matching link's handler runs or the address goes to the in-app browser or
 * the system. The other watchers hand their payload on to the navigation helpers. Nothing runs
 * until navigationRootSaga starts the watchers.
 */
import { Linking, Platform } from 'react-native';
import { call, delay, put, select } from 'typed-redux-saga';

import { startWatchers, watch } from '../api/watchers';
import getEnvironment from '../foundation/environment';
import { log, logError } from '../foundation/log';
import { isOwnLink, mayOpen, openOutside, toWebAddress } from '../foundation/outsideLinks';
import { maskUrl } from '../foundation/redact';
import { AUTH_STATES } from '../foundation/session';
import { buildUrl } from '../foundation/urls';
import { canShow } from '../platform/webView';
import {
  closeBubblePages,
  openUrl,
  popRoute,
  pushRoute,
  showHuddleModal,
  showMatchModal,
} from '../state/navigationActions';
import type { RootState } from '../state/rootReducer';
import { selectAuthState } from '../state/selectors/core';
import { overlays } from '../state/sequels';
import { forgetLastLink } from '../state/slices/globalSnacks';
import { setMainSheetVisible } from '../state/slices/spaceNav';
import { closeBubble, navigate, navPop } from './helpers';
import { Link } from './link';
import { links } from './links';
import { createRecognizer } from './recognize';

const recognize = createRecognizer(links);

/** An address that is no link of ours. */
function* openElsewhere(address: string, inBrowser?: boolean) {
  // An address for the in-app browser is converted first, and both checks look at the converted
  // form. If one of them fails, that same form goes on to the system below.
  const url = inBrowser ? toWebAddress(address) : address;
  if (inBrowser && mayOpen(url) && canShow(url)) {
    navigate('browser', { url });
    return;
  }
  // Only iOS is asked whether it can open the address; elsewhere the answer counts as yes. An own
  // link stops here too, because it arrives only after no route was found for it.
  const canOpen = Platform.OS !== 'ios' || (yield* call([Linking, Linking.canOpenURL], url));
  if (!canOpen || isOwnLink(url)) {
    log('Cannot open url, doing nothing.');
    return;
  }
  log(`No route of the app found for ${maskUrl(url)}, handing it to the system.`);
  yield* call(openOutside, url);
}

const LOOK_AGAIN_MS = 200;

/**
 * On an iPhone the share sheet opens out of the menu in which one presses "Share". A menu that has to leave beneath it
 * takes it away in its own place, and lies over the whole app from then on, unseen.
 */
function* untilMenusCanLeave() {
  // Both flags are read afresh every 200 ms, so the wait ends as soon as either the share sheet or
  // the overlay is gone. It has no time limit.
  while (Platform.OS === 'ios' && overlays.hasShareSheet && overlays.open) yield* delay(LOOK_AGAIN_MS);
}

function* runLink(link: Link, handler: (typeof links)[string]) {
  // A handler returns a generator, one action or a list of actions. A generator is yielded so that
  // the saga runs it to its end; flat() turns a single action into a list of one, and an empty
  // list does nothing.
  const outcome = handler(link);
  if ('next' in outcome) yield outcome;
  else for (const action of [outcome].flat()) yield* put(action);
}

export function* openUrlSaga({ payload: { url: base, params, inBrowser } }: ReturnType<typeof openUrl>) {
  yield* untilMenusCanLeave();
  const url = buildUrl(base, params);
  const [, path] = url.split('://');
  const match = path === undefined ? undefined : recognize(path);
  log(`Opening URL from openUrlSaga: ${maskUrl(url)}`);
  yield* put(forgetLastLink);
  try {
    if (!match) {
      yield* call(openElsewhere, url, inBrowser);
      return;
    }
    // This stands behind the branch for foreign addresses, so those open for logged-out users as
    // well, while the app's own routes do not.
    if ((yield* select(selectAuthState)) === AUTH_STATES.LOGGED_OUT) return;
    const isSheetHidden = yield* select(({ spaceNav }: RootState) => !spaceNav.mainSheetVisible);
    if (getEnvironment.justSpaces && isSheetHidden) yield* put(setMainSheetVisible(true));
    yield* call(runLink, new Link(url, match.path, match.query), match.target);
  } catch (error) {
    logError(error);
  }
}

const watchers = [
  watch(openUrl, 'latest', openUrlSaga),
  watch(popRoute, 'latest', function* ({ payload }) {
    yield* call(navPop, payload);
  }),
  watch(closeBubblePages, 'every', function* ({ payload }) {
    yield* call(closeBubble, payload);
  }),
  watch(pushRoute, 'latest', function* ({ route }) {
    yield* call(navigate, route.routeName, route.params);
  }),
  watch(showMatchModal, 'latest', function* ({ payload }) {
    const { matchId } = payload;
    yield* call(() => navigate('matchModal', { matchId }));
  }),
  watch(showHuddleModal, 'latest', function* ({ payload }) {
    yield* call(() => navigate('huddleModal', payload));
  }),
];

export const navigationRootSaga = () => startWatchers(watchers);
