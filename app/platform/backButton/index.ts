import type { BackButton, Way } from './types';

const MARK = 'zephora-back';

/**
 * Browsers pass by an entry that a page has made while nobody touched it for some seconds, and leave the app. So a touch
 * brings entries for several presses, and one more for each page: whoever has read for a while can go all the way back.
 */
const MARKS = 3;
const MOST_MARKS = 10;

const ways: Way[] = [];
let isLeavingMarks = false;

const findWay = () => ways.findLast(({ canGoBack = () => true }) => canGoBack());

/** How many marked entries lie below the page, with its own. */
function countMarks(): number {
  const state = window.history.state as { mark?: string; count?: number } | null;
  return state?.mark === MARK ? (state.count ?? 1) : 0;
}

let lastCount = 0;

/** Those from before a reload wait for the pages that open again: new ones would be passed by. */
let areKept = countMarks() > 0;

function pushMark() {
  lastCount = countMarks() + 1;
  window.history.pushState({ mark: MARK, count: lastCount }, '');
}

/** Marked entries lie on top of the page's own for as long as there is a way back; leaving one of them is a press. */
function refresh() {
  if (isLeavingMarks) return;
  lastCount = countMarks();
  if (findWay()) {
    areKept = false;
    const several = Math.min(Math.max(MARKS, lastCount + 1), MOST_MARKS);
    const wanted = navigator.userActivation?.isActive ? several : 1;
    while (lastCount < wanted) pushMark();
  } else if (lastCount && !areKept) {
    isLeavingMarks = true;
    window.history.go(-lastCount);
  }
}

function onPopState() {
  const way = findWay();
  const count = countMarks();
  const isPress = count < lastCount;
  lastCount = count;
  areKept = false;
  if (isLeavingMarks) isLeavingMarks = false;
  else if (way && isPress) {
    // The next press can come while a slow device still draws, and would leave the app.
    if (!count) pushMark();
    way.goBack();
  }
  // Most of what was left has gone by then.
  setTimeout(refresh);
}

/** A page that was loaded again has one entry, which it made by itself. Buttons and fields keep their clicks to themselves. */
const onClick = () => void (countMarks() < MARKS && refresh());

export const backButton: BackButton = {
  listen(way) {
    window.addEventListener('popstate', onPopState);
    window.addEventListener('click', onClick, { capture: true });
    // Chromium would also put a chat back to where it was when the entry was made.
    window.history.scrollRestoration = 'manual';
    ways.push(way);
    refresh();
    return () => {
      ways.splice(ways.indexOf(way), 1);
      refresh();
    };
  },
  refresh,
};
