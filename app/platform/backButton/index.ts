import type { BackButton, Way } from './types';

const MARK = 'zephora-back';

const ways: Way[] = [];
let isLeavingMark = false;

const findWay = () => ways.findLast(({ canGoBack = () => true }) => canGoBack());
const isOnMark = () => (window.history.state as { mark?: string } | null)?.mark === MARK;

/** One marked entry lies on top of the page's own for as long as there is a way back; leaving it is a press. */
function refresh() {
  if (isLeavingMark) return;
  if (findWay() && !isOnMark()) window.history.pushState({ mark: MARK }, '');
  else if (!findWay() && isOnMark()) {
    isLeavingMark = true;
    window.history.back();
  }
}

function onPopState() {
  if (isLeavingMark) isLeavingMark = false;
  else if (!isOnMark()) findWay()?.goBack();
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
