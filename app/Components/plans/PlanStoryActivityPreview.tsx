/*
 * Shows how many responses and views a story has, in a small box that opens the lookList screen
 * for the same plan. Both counts come from the stored plan, so nothing is drawn while that is
 * missing.
 */
import { memo } from 'react';
import { StyleSheet, Text, type StyleProp, type ViewStyle } from 'react-native';

import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { countString } from '../../foundation/wording';
import { useSelectPlan } from '../../hooks/lookups';
import { navigate } from '../../navigation/helpers';
import type { Pk } from '../../state/records';
import { PressableOpacity } from '../Buttons/PressableOpacity';
import { SLOP_BELOW } from '../Buttons/TouchArea';

interface Props {
  planId: Pk;
  /**
   * True when left out, so callers ask for the larger text with false.
   */
  small?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** How many looked at one's story and answered it; leads to who they were. */
export const PlanStoryActivityPreview = memo(function PlanStoryActivityPreview({
  planId,
  small = true,
  style,
}: Props) {
  const plan = useSelectPlan(planId);
  if (!plan) return null;
  // The size changes only the text; the box keeps its padding. With 0 responses the first line is
  // dropped, while 0 views are still put into words, so the box is never empty.
  const text = small ? styles.small : styles.large;
  return (
    <PressableOpacity
      hitSlop={SLOP_BELOW}
      onPress={() => navigate('lookList', { planId })}
      style={[styles.box, style]}
    >
      {!!plan.response_count && <Text style={text}>{countString(plan.response_count, 'Response')}</Text>}
      <Text style={text}>{countString(plan.look_count, 'View')}</Text>
    </PressableOpacity>
  );
});

const styles = StyleSheet.create({
  box: {
    paddingVertical: 1,
    paddingHorizontal: 8,
    alignItems: 'center',
    borderRadius: 8,
    backgroundColor: palette.surfaceTransparent,
  },
  // Two lines below a ring are as much as the lowered map's sheet shows.
  small: { ...type.caption, fontWeight: '600', lineHeight: 14, color: palette.text },
  large: { ...type.detail, fontWeight: '700', color: palette.text },
});
