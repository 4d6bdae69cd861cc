import { memo } from 'react';

import { ICON_UPVOTE_FILL, ICON_UPVOTE_OUTLINE } from '../../foundation/icons';
import { useInitialValueTrackingState } from '../../hooks/renders';
import { ThreadCellButton } from './ThreadCellButton';

interface Props {
  hasLikedExternal: boolean;
  hasText?: boolean;
  onPress: (isPositive: boolean) => void;
}

/** Lights up at once, and follows the record whenever that changes. */
export const UpvoteButton = memo(function UpvoteButton({
  hasLikedExternal,
  hasText = false,
  onPress,
}: Props) {
  const [highlighted, setHighlighted] = useInitialValueTrackingState(hasLikedExternal);
  const press = (isPositive: boolean) => {
    setHighlighted(isPositive);
    onPress(isPositive);
  };
  return (
    <ThreadCellButton
      icon={ICON_UPVOTE_OUTLINE}
      iconHighlighted={ICON_UPVOTE_FILL}
      highlighted={highlighted}
      isToggle
      text={hasText ? 'Upvote' : undefined}
      label="Upvote"
      onPress={press}
    />
  );
});
