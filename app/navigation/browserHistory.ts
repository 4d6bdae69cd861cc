import { Platform } from 'react-native';

import { navigationRef } from './helpers';

const MARK = 'zephora-back';

/** What the browser's back button goes back through. */
interface Way {
  canGoBack: () => boolean;
  goBack: () => void;
}

const screens: Way = {
  canGoBack: () => navigationRef.isReady() && navigationRef.canGoBack(),
  goBack: () => navigationRef.goBack(),
};

let isLeavingMark = false;

const isOnMark = () => (window.history.state as { mark?: string } | null)?.mark === MARK;

/**
 * Lets the browser's back button go back one screen. One marked entry lies on top of the page's own for as long
 * as there is a screen to go back to; leaving it is a press on back.
 */
export function syncBrowserHistory({ canGoBack }: Pick<Way, 'canGoBack'> = screens) {
  if (Platform.OS !== 'web') return;
  if (canGoBack() && !isOnMark()) window.history.pushState({ mark: MARK }, '');
  else if (!canGoBack() && isOnMark()) {
    isLeavingMark = true;
    window.history.back();
  }
}

/** Listens for the back button until the returned function is called. */
export function listenToBrowserBack(way: Way = screens): () => void {
  if (Platform.OS !== 'web') return () => {};
  const onPopState = () => {
    if (isLeavingMark) {
      isLeavingMark = false;
      return;
    }
    if (isOnMark() || !way.canGoBack()) return;
    way.goBack();
    syncBrowserHistory(way);
  };
  window.addEventListener('popstate', onPopState);
  return () => window.removeEventListener('popstate', onPopState);
}
