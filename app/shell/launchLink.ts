import { useEffect } from 'react';
import { Linking, Platform } from 'react-native';
import type { Action, Dispatch } from 'redux';

import { log } from '../foundation/log';
import { maskUrl } from '../foundation/redact';
import { sleep } from '../foundation/timing';
import { isShortLink } from '../hooks/useGoToUrl';
import { navigationRef } from '../navigation/helpers';
import { openUrl } from '../state/navigationActions';
import type { Pk } from '../state/records';
import { endWaysBack, takeWaysBack } from './keptPage';

/** Some links lead nowhere, or to the screen that is there already. */
const LIMIT_MS = 2000;

/** The system tells the same link as long as the app's window is there, also to the next person who signs in. */
const taken = new Set<string>();

/** Android can close the window and let the app run on. The next window may be there for the same link. */
export const forgetLaunchLinks = () => taken.clear();

/** For Android the newest link is the one that launched the app, also when that was running and has opened it. */
export function useTakenLinks() {
  useEffect(() => {
    const subscription = Linking.addEventListener('url', ({ url }) => taken.add(url));
    return () => subscription.remove();
  }, []);
}

/** The app's pages have the same paths as its links, so a browser is launched by its address. */
async function takeLink(): Promise<string | null> {
  if (Platform.OS !== 'web') {
    const url = await Linking.getInitialURL();
    // The link service hears of its own links as well, and knows where they lead. The system would open a browser.
    if (!url || taken.has(url) || isShortLink(url)) return null;
    taken.add(url);
    return url;
  }
  const { pathname, search } = window.location;
  if (pathname === '/') return null;
  // The photo service answers on a page of its own, over the one that waits for it. Some browsers keep it open.
  if (pathname.startsWith('/instagram_auth/')) window.close();
  // Loading the page again later should not lead here again.
  window.history.replaceState(null, '', '/');
  return `zephora:/${pathname}${search}`;
}

/** Waits for the screen that an action leads to. */
async function open(dispatch: Dispatch, action: Action) {
  let stopListening = () => {};
  const opened = new Promise<void>(resolve => {
    stopListening = navigationRef.addListener('state', () => resolve());
  });
  dispatch(action);
  await Promise.race([opened, sleep(LIMIT_MS)]);
  stopListening();
}

/** Opens the link that launched the app, or the page that was reloaded, and waits for its screen. */
export async function openLaunchLink(dispatch: Dispatch, vxPk: Pk | null) {
  const url = await takeLink();
  const waysBack = await takeWaysBack(vxPk);
  // A phone that has started anew also tells the link of the start before.
  const isNew = Platform.OS === 'web' || waysBack === undefined;
  const actions = url && isNew ? [openUrl({ url })] : (waysBack ?? []);
  if (!actions.length) return endWaysBack();
  log(`RootNavigator started with initialURL: ${maskUrl(url ?? '')} isReady: ${navigationRef.isReady()}`);
  for (const action of actions) await open(dispatch, action);
  endWaysBack();
}
