/*
 * Dresses `ThreadCellButton` as an upvote toggle that keeps no state of its own: the highlight
 * follows `hasLiked`.
 */
import { memo } from 'react';

import { ICON_UPVOTE_FILL, ICON_UPVOTE_OUTLINE } from '../../foundation/icons';
import { ThreadCellButton } from './ThreadCellButton';

interface Props {
  /** From `useHasLiked`, which knows at once. */
  hasLiked: boolean;
  hasText?: boolean;
  /**
   * Gets the opposite of `hasLiked`, so a press on a lit button passes `false`.
   */
  onPress: (isPositive: boolean) => void;
}

export const UpvoteButton = memo(function UpvoteButton({ hasLiked, hasText = false, onPress }: Props) {
  return (
    <ThreadCellButton
      icon={ICON_UPVOTE_OUTLINE}
      iconHighlighted={ICON_UPVOTE_FILL}
      highlighted={hasLiked}
      isToggle
      text={hasText ? 'Upvote' : undefined}
      label="Upvote"
      onPress={onPress}
    />
  );
});
