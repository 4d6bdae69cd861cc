import type { BackButton, Way } from './types';

const MARK = 'zephora-back';

const ways: Way[] = [];
let isLeavingMark = false;

const findWay = () => ways.findLast(({ canGoBack = () => true }) => canGoBack());
const isOnMark = () => (window.history.state as { mark?: string } | null)?.mark === MARK;

const pushMark = () => window.history.pushState({ mark: MARK }, '');

/** One marked entry lies on top of the page's own for as long as there is a way back; leaving it is a press. */
function refresh() {
  if (isLeavingMark) return;
  if (findWay() && !isOnMark()) pushMark();
  else if (!findWay() && isOnMark()) {
    isLeavingMark = true;
    window.history.back();
  }
}

function onPopState() {
  const way = findWay();
  if (isLeavingMark) isLeavingMark = false;
  else if (way && !isOnMark()) {
    // The next press can come while a slow device still draws, and would leave the app.
    pushMark();
    way.goBack();
  }
  // Most of what was left has gone by then.
  setTimeout(refresh);
}

export const backButton: BackButton = {
  listen(way) {
    window.addEventListener('popstate', onPopState);
    ways.push(way);
    refresh();
    return () => {
      ways.splice(ways.indexOf(way), 1);
      refresh();
    };
  },
  refresh,
};
