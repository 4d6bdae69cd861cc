/*
 * Draws one day of a plan as a box with its answer, weekday and date. It holds no answer itself: a
 * press works out the next one with withNextStatus and hands the new view to onChange, and the
 * cell changes when the parent passes that view back in. Days gone by are faded and can't be
 * pressed.
 */
import { memo } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { dayStrings } from '../../foundation/dates';
import { triggerHaptic } from '../../foundation/haptics';
import { PLAN_STATUS_CONFIG } from '../../foundation/plans';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { usePresent } from '../../hooks/present';
import { dayInWords, planIsPast, planStartMdate, statusVerbMap, type DayView } from '../../state/planTimes';
import { withNextStatus } from './storyForm';

interface Props {
  childPlanView: DayView;
  onChange: (view: DayView) => void;
  /**
   * When false the line below the box goes altogether, along with the two lines of height it
   * reserves.
   */
  statusTextVisible?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** One day of one's week; each press gives another answer. */
export const ChildPlanEditCell = memo(function ChildPlanEditCell({
  childPlanView,
  onChange,
  statusTextVisible = true,
  style,
}: Props) {
  const { status } = childPlanView;
  // Weekday and date are both read in UTC, so the two agree with each other and don't shift with
  // the time zone of the device.
  const start = planStartMdate(childPlanView).utc();
  const isPast = usePresent(nowMs => planIsPast(childPlanView, nowMs));
  // An answered box has a white ground, so its text needs the other colour; without a status this
  // is falsy, which a style list ignores.
  const dark = status && styles.dark;
  const press = () => {
    triggerHaptic();
    onChange(withNextStatus(childPlanView));
  };
  // A blank stands in for a missing emoji or verb, so the text keeps its line and the box doesn't
  // jump at the first answer.
  return (
    <View style={[styles.cell, isPast && styles.past]}>
      <PressableOpacity
        disabled={isPast}
        onPress={press}
        aria-label={dayInWords(childPlanView)}
        style={[styles.box, status && styles.answered, status === 'MAYBE' && styles.maybe, style]}
      >
        <Text style={styles.emoji}>{status ? PLAN_STATUS_CONFIG[status] : ' '}</Text>
        <Text style={[styles.day, dark]}>{dayStrings[start.day()]}</Text>
        <Text style={[styles.date, dark]}>{start.date()}</Text>
      </PressableOpacity>
      {statusTextVisible && <Text style={styles.verb}>{status ? statusVerbMap[status] : ' '}</Text>}
    </View>
  );
});

const styles = StyleSheet.create({
  cell: { alignItems: 'center', gap: 4 },
  past: { opacity: 0.5 },
  box: {
    width: 52,
    height: 76,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: palette.outline,
  },
  answered: { backgroundColor: '#ffffff' },
  maybe: { backgroundColor: '#ffffffb3' },
  emoji: { fontSize: 16 },
  day: { ...type.body, fontWeight: '600' },
  date: { ...type.caption, color: palette.text },
  dark: { color: palette.onPrimary },
  verb: {
    ...type.caption,
    width: 64,
    // Some answers need two lines, and the card must not move when one is given.
    minHeight: 2 * type.caption.lineHeight,
    textAlign: 'center',
    color: palette.text,
  },
});
