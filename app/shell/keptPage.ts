import { useEffect } from 'react';
import { Platform } from 'react-native';

import { useCurrentPeepPk } from '../hooks/lookups';
import { navigationRef } from '../navigation/helpers';
import type { RouteParams } from '../state/navigationActions';
import type { Pk } from '../state/records';

interface FocusedState {
  index?: number;
  routes: { name: string; params?: object; state?: FocusedState }[];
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

/** The page that a browser showed before it was reloaded. */
export function takeKeptPage(vxPk: Pk | null) {
  const path = window.sessionStorage.getItem(keptFor(vxPk));
  window.sessionStorage.removeItem(keptFor(vxPk));
  const [load] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
  return path && load?.type === 'reload' ? `zephora:/${path}` : null;
}
