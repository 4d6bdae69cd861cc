import { createAction } from '../../foundation/requestConf';
import { createReducer, requiring } from '../createReducer';
import type { Pk } from '../records';

export const selectBubbleTab = createAction<{ bubbleId: Pk; index: number }>('SELECT_BUBBLE_TAB');

/** The tab last selected on each community's page. */
export const navigation = createReducer<{ selectedBubbleTabIndexes: Record<Pk, number> }>(
  { selectedBubbleTabIndexes: {} },
  {
    SELECT_BUBBLE_TAB: requiring(['bubbleId', 'index'], (state, { bubbleId, index }) => ({
      selectedBubbleTabIndexes: { ...state.selectedBubbleTabIndexes, [bubbleId]: index },
    })),
  },
);
