/*
 * Shows a small time text and a message icon for a plan's chat, computed from the huddle's
 * updated_on against the present time. It draws nothing while the huddle isn't found or has no
 * messages.
 */
import { memo } from 'react';
import { Image, StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { shortTimeAgo } from '../../foundation/dates';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useSelectHuddle } from '../../hooks/lookups';
import type { Plan } from '../../state/records';
import { AtPresent } from '../texts/AtPresent';

const messages = require('../../../assets/images/messagesFill.png') as number;

interface Props {
  plan: Plan;
  style?: StyleProp<ViewStyle>;
}

/** When somebody last wrote in the plan's chat. */
export const PlanChatActivityWidget = memo(function PlanChatActivityWidget({ plan, style }: Props) {
  const huddle = useSelectHuddle(plan.huddle_primary);
  // The empty object lets the destructuring work without a huddle; both values are then undefined
  // and the next line returns null. The count is only tested, never shown, so 0 hides the widget
  // too.
  const { num_privatemessages: count, updated_on: updatedOn } = huddle ?? {};
  if (!count || !updatedOn) return null;
  return (
    <View style={[styles.row, style]}>
      <Text style={styles.time}>
        <AtPresent>{nowMs => shortTimeAgo(updatedOn, nowMs)}</AtPresent>
      </Text>
      <Image
        source={messages}
        aria-label="since the last message"
        tintColor={palette.text}
        style={styles.icon}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  time: { ...type.detail, color: palette.text, fontWeight: '600' },
  icon: { width: 10, height: 10 },
});
