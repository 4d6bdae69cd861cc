import { useEffect } from 'react';
import { Linking, Platform } from 'react-native';
import type { Dispatch } from 'redux';

import { log } from '../foundation/log';
import { maskUrl } from '../foundation/redact';
import { sleep } from '../foundation/timing';
import { useCurrentPeepPk } from '../hooks/lookups';
import { isShortLink } from '../hooks/useGoToUrl';
import { navigationRef } from '../navigation/helpers';
import { openUrl, type RouteParams } from '../state/navigationActions';
import type { Pk } from '../state/records';

interface FocusedState {
  index?: number;
  routes: { name: string; params?: object; state?: FocusedState }[];
}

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

/** Whoever signs in next begins at home. */
const keptFor = (vxPk: Pk | null) => `zephora-page-${vxPk}`;

/** What a page's link is made of, for those that a reloaded browser shows again. */
const pages: { [Name in keyof RouteParams]?: (params: RouteParams[Name]) => string } = {
  albumDetail: ({ albumId }) => `/albums/${albumId}`,
  bubbleDetail: ({ bubbleId }) => `/bubbles/${bubbleId}`,
  messaging: ({ convoPk }) => `/convos/${convoPk}`,
  peepDetailExtended: ({ peepId }) => `/peeps/${peepId}`,
  placeDetail: ({ placeId }) => `/places/${placeId}`,
  planDetail: ({ planId }) => `/plans/${planId}`,
  space: ({ spaceId } = {}) => `/spaces/${spaceId}`,
  threadDetail: ({ forumThreadPk }) => `/forum_threads/${forumThreadPk}`,
};

function findPageInFront() {
  let state: FocusedState | undefined = navigationRef.getRootState();
  while (state) {
    const { name, params, state: inner }: FocusedState['routes'][number] = state.routes[state.index ?? 0];
    const toPath = pages[name as keyof RouteParams] as ((given?: object) => string) | undefined;
    if (toPath) return toPath(params);
    state = inner;
  }
  return undefined;
}

/** Whoever reloads the browser's page stays where they are. */
export function useKeepPage() {
  const vxPk = useCurrentPeepPk();
  useEffect(() => {
    if (Platform.OS !== 'web') return undefined;
    const keep = () => {
      if (navigationRef.isReady()) window.sessionStorage.setItem(keptFor(vxPk), findPageInFront() ?? '');
    };
    window.addEventListener('pagehide', keep);
    return () => window.removeEventListener('pagehide', keep);
  }, [vxPk]);
}

function takeKeptPage(vxPk: Pk | null) {
  const path = window.sessionStorage.getItem(keptFor(vxPk));
  window.sessionStorage.removeItem(keptFor(vxPk));
  const [load] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
  return path && load?.type === 'reload' ? `zephora:/${path}` : null;
}

/** The app's pages have the same paths as its links, so a browser is launched by its address. */
async function takeLink(vxPk: Pk | null): Promise<string | null> {
  if (Platform.OS !== 'web') {
    const url = await Linking.getInitialURL();
    // The link service hears of its own links as well, and knows where they lead. The system would open a browser.
    if (!url || taken.has(url) || isShortLink(url)) return null;
    taken.add(url);
    return url;
  }
  const { pathname, search } = window.location;
  if (pathname === '/') return takeKeptPage(vxPk);
  // The photo service answers on a page of its own, over the one that waits for it. Some browsers keep it open.
  if (pathname.startsWith('/instagram_auth/')) window.close();
  // Loading the page again later should not lead here again.
  window.history.replaceState(null, '', '/');
  return `zephora:/${pathname}${search}`;
}

/** Opens the link that launched the app, if there is one, and waits for its screen. */
export async function openLaunchLink(dispatch: Dispatch, vxPk: Pk | null) {
  const url = await takeLink(vxPk);
  if (!url) return;
  log(`RootNavigator started with initialURL: ${maskUrl(url)} isReady: ${navigationRef.isReady()}`);
  let stopListening = () => {};
  const opened = new Promise<void>(resolve => {
    stopListening = navigationRef.addListener('state', () => resolve());
  });
  dispatch(openUrl({ url }));
  await Promise.race([opened, sleep(LIMIT_MS)]);
  stopListening();
}
