/*
 * Remembers a tab index for each bubble. Selecting a tab overwrites that bubble's entry in a
 * copied map; an action without bubbleId or index is refused.
 */
import { createAction } from '../../foundation/requestConf';
import type { Pk } from '../records';
import { slice } from '../slice';

export const selectBubbleTab = createAction<{ bubbleId: Pk; index: number }>('SELECT_BUBBLE_TAB');

/** The tab last selected on each community's page. */
export const navigation = slice<{ selectedBubbleTabIndexes: Record<Pk, number> }>(
  { selectedBubbleTabIndexes: {} },
  on => [
    on(selectBubbleTab, ['bubbleId', 'index'], (state, { bubbleId, index }) => ({
      selectedBubbleTabIndexes: { ...state.selectedBubbleTabIndexes, [bubbleId]: index },
    })),
  ],
);
