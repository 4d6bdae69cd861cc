/*
 * Draws the days of a plan as a row of small pills. The widget looks up the plan, has getStoryDays
 * derive its days from the store, and hands each day to the small cell. That cell chooses text
 * size, emoji and background by the day's status and fades the day once it is past.
 */
import { memo } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { dayStrings } from '../../foundation/dates';
import { PLAN_STATUS_CONFIG } from '../../foundation/plans';
import { palette } from '../../foundation/theme';
import { useSelectPlan } from '../../hooks/lookups';
import { usePresent } from '../../hooks/present';
import { useTSelector } from '../../hooks/useTSelector';
import { isEqual } from '../../state/equality';
import { dayInWords, getStoryDays, planIsPast, planStartMdate, type DayView } from '../../state/planTimes';
import type { Pk } from '../../state/records';
import { OkoActivityIndicator } from '../lists/OkoActivityIndicator';

interface DayProps {
  childPlanView: DayView;
  style?: StyleProp<ViewStyle>;
}

/** One day of somebody's week, larger the surer they are. */
export const ChildPlanCellSmall = memo(function ChildPlanCellSmall({ childPlanView, style }: DayProps) {
  const { status } = childPlanView;
  // Weekday and date are both read in UTC, so they don't shift with the viewer's time zone: a
  // start at 00:00 UTC on the 5th shows 5 even where it is still the evening of the 4th.
  const start = planStartMdate(childPlanView).utc();
  const isPast = usePresent(nowMs => planIsPast(childPlanView, nowMs));
  // A day without a status falls back to NONE; the same absence leaves out the emoji and the
  // tinted background.
  const look = looks[status || 'NONE'];
  return (
    <View accessible role="img" aria-label={dayInWords(childPlanView)} style={[styles.day, style]}>
      {!!status && (
        <Text style={[styles.emoji, status === 'GOING' && styles.bigEmoji]}>
          {PLAN_STATUS_CONFIG[status]}
        </Text>
      )}
      <View style={[styles.pill, !!status && styles.answered, isPast && styles.past]}>
        <Text style={look}>{dayStrings[start.day()]}</Text>
        <Text style={styles.date}>{start.date()}</Text>
      </View>
    </View>
  );
});

interface Props {
  planId: Pk;
  style?: StyleProp<ViewStyle>;
}

/** The days of a weekly story. */
export const PlanScheduleWidget = memo(function PlanScheduleWidget({ planId, style }: Props) {
  const plan = useSelectPlan(planId);
  // Runs before the check below because hooks must be called in the same order each time, so
  // getStoryDays has to accept a missing plan. isEqual keeps a newly built but equal list of days
  // from drawing the row again.
  const days = useTSelector(state => getStoryDays(plan, state), isEqual);
  if (!plan) return <OkoActivityIndicator />;
  return (
    <View style={[styles.row, style]}>
      {days.map(day => (
        <ChildPlanCellSmall key={day.pk ?? day.times?.lower} childPlanView={day} style={styles.gap} />
      ))}
    </View>
  );
});

/**
 * Keyed by status, as the day cell looks them up directly; a new status needs an entry here.
 */
const looks = StyleSheet.create({
  NONE: { fontSize: 13, color: palette.textMedium },
  MAYBE: { fontSize: 16, fontWeight: '500', color: palette.text },
  GOING: { fontSize: 18, fontWeight: '700', color: palette.text },
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', minHeight: 80 },
  gap: { marginHorizontal: 1 },
  day: { minWidth: 30, alignItems: 'center', justifyContent: 'flex-end' },
  emoji: { fontSize: 20, marginBottom: -8, zIndex: 1 },
  bigEmoji: { fontSize: 28 },
  pill: {
    height: 52,
    alignItems: 'center',
    justifyContent: 'flex-end',
    paddingHorizontal: 4,
    paddingBottom: 4,
    borderRadius: 60,
  },
  answered: { paddingHorizontal: 8, backgroundColor: '#0000000d' },
  past: { opacity: 0.5 },
  date: { fontSize: 12, color: palette.textMedium },
});
