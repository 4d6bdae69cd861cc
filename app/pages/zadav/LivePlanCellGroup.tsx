/*
 * Shows the creators of several plans as a row of small, slightly overlapping round photos, each
 * with a badge that tells the plan's time. The group settles which ids get a photo and sums up the
 * others in a circle with their number. Each cell then looks up its own plan and creator, and a
 * tap on it opens the plan. The badge takes both its text and its colour from the present time, so
 * the two change without new props.
 */
import { memo } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { CroppedPhoto } from '../../Components/media/CroppedPhoto';
import { AtPresent } from '../../Components/texts/AtPresent';
import { palette, toMapHeatColor } from '../../foundation/theme';
import { ONE_HOUR_MS } from '../../foundation/timing';
import { useSelectPeep, useSelectPlan } from '../../hooks/lookups';
import { usePresent } from '../../hooks/present';
import { getPlanRelTimeShort, getPlanTimeStatus } from '../../state/planTimes';
import type { Pk, Plan } from '../../state/records';
import { getMatchId } from '../../state/relations';
import { MarkerButton } from './MarkerButton';
import { useOpenFromMap } from './useOpenFromMap';

const HOURS_TO_COOL = 24;
const MOST_PHOTOS = 4;
const OVERLAP = 2;

/**
 * Plans that are running or still to come have a fixed colour. A past one is coloured by the share
 * of 24 hours since its end: 6 hours give 6 / 24 = 0.25, and after more than a day the value
 * exceeds 1. Without times or without an end there is nothing to measure, hence grey.
 */
function badgeColor(plan: Pick<Plan, 'times' | 'date_only'>, nowMs: number): string {
  const status = plan.times ? getPlanTimeStatus(plan, nowMs) : 'past';
  if (status !== 'past') return status === 'now' ? 'magenta' : 'cyan';
  const end = plan.times?.upper;
  return end ? toMapHeatColor((nowMs - Date.parse(end)) / ONE_HOUR_MS / HOURS_TO_COOL) : 'grey';
}

function TimeBadge({ plan }: { plan: Plan }) {
  const backgroundColor = usePresent(nowMs => badgeColor(plan, nowMs));
  return (
    <Text style={[styles.badge, { backgroundColor }]}>
      <AtPresent>{nowMs => getPlanRelTimeShort(plan, nowMs)}</AtPresent>
    </Text>
  );
}

/** Who is out: the creator's photo and when that is. */
export const LivePlanCellMini = memo(function LivePlanCellMini({
  planId,
  size = 40,
}: {
  planId: Pk;
  size?: number;
}) {
  const open = useOpenFromMap();
  const plan = useSelectPlan(planId);
  const creator = useSelectPeep(plan?.creator);
  // Only an explicit false hides a plan; one whose record lacks the field is still shown.
  if (!plan || plan.active === false || !creator) return null;
  const ring = getMatchId(creator) ? styles.matched : styles.plain;
  return (
    <MarkerButton
      onPress={() => open(`plans/${planId}`)}
      style={{ width: size, height: size, borderRadius: size / 2 }}
      aria-label={creator.first_name}
    >
      <CroppedPhoto photo={creator.photos?.[0]} style={[styles.photo, { borderRadius: size / 2 }, ring]} />
      <TimeBadge plan={plan} />
    </MarkerButton>
  );
});

interface Props {
  planIds: Pk[];
  cellSize?: number;
  onPressExtraCircle?: () => void;
  style?: StyleProp<ViewStyle>;
}

/**
 * Ids are compared as text, character by character, so 9 comes before 10.
 */
const descendingAsText = (a: Pk, b: Pk) => (String(a) < String(b) ? 1 : -1);

export const LivePlanCellGroup = memo(function LivePlanCellGroup({
  planIds,
  cellSize = 30,
  onPressExtraCircle,
  style,
}: Props) {
  if (planIds.length === 0) return null;
  // Four plans are shown as four photos. Five become three photos and a circle with +2, so a row
  // never holds more than four circles.
  const isCrowd = planIds.length > MOST_PHOTOS;
  // A crowd keeps the caller's order and shows its first three, while a small group is sorted.
  // toSorted works on a copy, which leaves the array in the props untouched.
  const shown = isCrowd ? planIds.slice(0, MOST_PHOTOS - 1) : planIds.toSorted(descendingAsText);
  return (
    <View style={[styles.row, style]} pointerEvents="box-none">
      {shown.map(planId => (
        <View key={planId} style={styles.overlapping}>
          <LivePlanCellMini planId={planId} size={cellSize} />
        </View>
      ))}
      {isCrowd && (
        <MarkerButton
          onPress={onPressExtraCircle}
          style={[styles.extra, { width: cellSize, height: cellSize, borderRadius: cellSize / 2 }]}
        >
          <Text style={styles.extraText}>+{planIds.length - shown.length}</Text>
        </MarkerButton>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center' },
  overlapping: { marginRight: -OVERLAP },
  photo: { width: '100%', height: '100%' },
  matched: { borderWidth: 2, borderColor: palette.friend },
  plain: { borderWidth: 1, borderColor: palette.buttonOutline },
  badge: {
    position: 'absolute',
    right: -2,
    bottom: -2,
    padding: 1,
    borderRadius: 4,
    color: 'black',
    fontSize: 11,
    fontWeight: '600',
  },
  extra: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: palette.buttonOutline,
    backgroundColor: '#00000080',
  },
  extraText: { color: palette.friend, fontSize: 12, fontWeight: '600' },
});
