/*
 * Draws a small pressable pill with the emoji of a message's reactions and, from two reactions on,
 * their number. The emoji are joined into one string, which serves both as the visible text and in
 * the label that screen readers speak. A press opens the reaction list for the message key given
 * in the props. Memo compares props by reference, so a new summary array or style object draws the
 * pill again.
 */
import { memo } from 'react';
import { StyleSheet, Text, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { BounceIn } from 'react-native-reanimated';

import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { nounString } from '../../foundation/wording';
import { opens } from '../../navigation/helpers';
import type { Pk, ReactionCount } from '../../state/records';
import { PressableOpacity } from '../Buttons/PressableOpacity';

interface Props {
  privateMessagePk: Pk;
  numReactions: number;
  reactionSummary: ReactionCount[];
  /** It came while the message was in sight. */
  isNew?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** The reactions on a message's corner. They lead to who gave them. */
export const ReactionPreview = memo(function ReactionPreview({
  privateMessagePk,
  numReactions,
  reactionSummary,
  isNew = false,
  style,
}: Props) {
  // Only the first part of an entry is read, so the number comes from numReactions alone: 3 with
  // two entries shows "3" and two emoji.
  const emoji = reactionSummary.map(([one]) => one).join('');
  return (
    <Animated.View entering={isNew ? BounceIn.duration(1000) : undefined} style={style}>
      <PressableOpacity
        aria-label={`${numReactions} ${nounString('reaction', numReactions)}: ${emoji}`}
        {...opens('reactionList', { privateMessagePk })}
        hitSlop={8}
        style={styles.pill}
      >
        {numReactions > 1 && <Text style={styles.count}>{numReactions}</Text>}
        <Text style={styles.emoji}>{emoji}</Text>
      </PressableOpacity>
    </Animated.View>
  );
});

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 6,
    paddingVertical: 2,
    borderRadius: 16,
    borderWidth: 2,
    borderColor: palette.background,
    backgroundColor: palette.surfaceAlt,
  },
  count: { ...type.body, color: palette.textMedium },
  emoji: type.body,
});
