/*
 * Puts a plan's time, the name of its place and, if asked for, the distance to it into a single
 * line that is cut off when too long. The time is worded from the present moment that AtPresent
 * supplies, and coloured to suit the plan.
 */
import { memo } from 'react';
import { StyleSheet, Text } from 'react-native';

import { toPlanRelTime } from '../../foundation/dates';
import { pointDistString } from '../../foundation/places';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useCurrentLocation, useSelectPlace } from '../../hooks/lookups';
import { useTimeColor } from '../../hooks/present';
import type { Plan } from '../../state/records';
import { AtPresent } from '../texts/AtPresent';

interface Props {
  plan: Plan;
  /** Names the day in full. */
  expanded?: boolean;
  withDistance?: boolean;
}

/** "Tomorrow 8:00pm at The Foundry" in one line. */
export const PlanWhenWhere = memo(function PlanWhenWhere({
  plan,
  expanded = false,
  withDistance = false,
}: Props) {
  const place = useSelectPlace(plan.place);
  // Worked out even when it isn't shown, because the location hook can't be called conditionally.
  // The place may still be missing here; its name comes from the plan itself and doesn't wait for
  // it.
  const distance = pointDistString(place?.location_point, useCurrentLocation(), false);
  const color = useTimeColor(plan);
  return (
    <Text numberOfLines={1} style={styles.line}>
      <Text style={[styles.time, { color }]}>
        <AtPresent>{nowMs => toPlanRelTime(plan, nowMs, { expanded, withLast: true })}</AtPresent>
      </Text>
      {!!plan.location_name && (
        <>
          {' at '}
          <Text style={styles.place}>{plan.location_name}</Text>
        </>
      )}
      {withDistance && !!distance && ` ${distance}`}
    </Text>
  );
});

const styles = StyleSheet.create({
  line: type.detail,
  time: { fontWeight: '600' },
  place: { color: palette.placeLight, fontWeight: '600' },
});
