/*
 * Dresses `ThreadCellButton` as a vouch toggle in the marketplace colour, lit by `hasLiked` alone.
 */
import { memo } from 'react';

import { ICON_VOUCH_FILL, ICON_VOUCH_OUTLINE } from '../../foundation/icons';
import { palette } from '../../foundation/theme';
import { ThreadCellButton } from './ThreadCellButton';

interface Props {
  hasLiked: boolean;
  /**
   * Without it no text is drawn, but the label still names the button.
   */
  hasText?: boolean;
  /**
   * Gets the state that is wanted, the opposite of `hasLiked`.
   */
  onPress: (isPositive: boolean) => void;
}

/** Only lights up once the vouch is stored, because a question may come first. */
export const VouchButton = memo(function VouchButton({ hasLiked, hasText = false, onPress }: Props) {
  return (
    <ThreadCellButton
      icon={ICON_VOUCH_OUTLINE}
      iconHighlighted={ICON_VOUCH_FILL}
      highlighted={hasLiked}
      highlightColor={palette.marketplace}
      isToggle
      text={hasText ? 'Vouch' : undefined}
      label="Vouch"
      onPress={onPress}
    />
  );
});
