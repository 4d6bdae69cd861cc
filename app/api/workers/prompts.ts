/*
 * Decides whether a question may be put to the user now, and opens at most one for each trigger.
 * The three workers first look at what is on the screen, then ask selectors whether a prompt is
 * due, and then open a route or link. They differ in strictness: a return to the app has to pass
 * the most checks, a viewed community the fewest.
 */
import { delay, put, select } from 'typed-redux-saga';

import { isWriting } from '../../platform/keyboard/isWriting';
import { openUrl, pushRoute } from '../../state/navigationActions';
import type { RootState } from '../../state/rootReducer';
import {
  selectShouldPromptFriendAdd,
  selectShouldPromptPlanCreation,
  selectShouldPromptRating,
  selectShouldPromptShare,
} from '../../state/selectors/prompts';
import { canPrompt, isInsideTab, isOverTabs } from '../../state/sequels';
import { ABOUT_LINK } from '../../state/slices/globalSnacks';
import { maybePromptModals } from '../../state/slices/plans';
import { maybeRatingPrompt, recordBubbleView } from '../../state/slices/prompts';
import { watch, type Watcher } from '../watchers';

/** Whoever comes back to the app looks around first. */
const PROMPT_DELAY_MS = 2000;

function* promptAfterReturn({ payload: { modalTypes } }: ReturnType<typeof maybePromptModals>) {
  // The checks come after the wait, because the user may have opened or begun something in those
  // two seconds. A further return meanwhile cancels this wait and starts a new one.
  yield* delay(PROMPT_DELAY_MS);
  // Whoever goes on writing would lose letters, and whoever reads, their page; the next return will do.
  if (!canPrompt() || isOverTabs() || isInsideTab() || isWriting()) return;
  // Whoever came by a link that leads nowhere would see the question in place of the reason.
  const { snacks } = yield* select(({ globalSnacks }: RootState) => globalSnacks);
  if (snacks.some(({ about }) => about === ABOUT_LINK)) return;
  // Friends go first whatever the order in `modalTypes`. If that prompt is listed but not due, the
  // one for a plan still gets its turn.
  if (modalTypes.includes('friendAddModal') && (yield* select(selectShouldPromptFriendAdd)))
    yield* put(pushRoute('friendAddModal'));
  else if (modalTypes.includes('planStoryCreator') && (yield* select(selectShouldPromptPlanCreation)))
    yield* put(openUrl({ url: 'zephora://plans/create_story' }));
}

function* promptAfterScreen() {
  // No wait here, and pages inside a tab don't hold this prompt back.
  if (!canPrompt() || isOverTabs()) return;
  if (yield* select(selectShouldPromptFriendAdd)) yield* put(pushRoute('friendAddModal'));
  else if (yield* select(selectShouldPromptRating)) yield* put(pushRoute('ratingPromptModal'));
}

function* promptToShare({ payload: { bubbleId } }: ReturnType<typeof recordBubbleView>) {
  // The selector runs after the reducers have handled the action, so the present visit already
  // counts.
  if (canPrompt() && (yield* select(selectShouldPromptShare, { bubbleId })))
    yield* put(pushRoute('bubbleShareModal', { bubbleId }));
}

export const promptWatchers: Watcher[] = [
  watch(maybePromptModals, 'latest', promptAfterReturn),
  watch(maybeRatingPrompt, 'latest', promptAfterScreen),
  watch(recordBubbleView, 'latest', promptToShare),
];
