/*
 * Counts down the seconds to a start time and says below it when plans open. The hook keeps the
 * remaining milliseconds in state; each timer reads the clock again, and the new state sets up the
 * next one.
 */
import { memo, useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { now } from '../../foundation/clock';
import { countdownParts, toShortRelTime } from '../../foundation/dates';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { AtPresent } from '../texts/AtPresent';

const SECOND_MS = 1000;

function useSecondsUntil(time: string) {
  const rest = () => Math.max(0, Date.parse(time) - now());
  const [restMs, setRestMs] = useState(rest);
  // Without a dependency list this runs after each render, which is what keeps the chain going.
  // With 5300 ms left the display says 6 and the timer waits 300 ms; at exactly 5000 the remainder
  // is 0, so it waits a full second.
  useEffect(() => {
    // At zero no further timer is set and the countdown rests.
    if (restMs <= 0) return undefined;
    // The shown second changes when it is over, however late the last timer was.
    const timer = setTimeout(() => setRestMs(rest()), restMs % SECOND_MS || SECOND_MS);
    return () => clearTimeout(timer);
  });
  // Rounded up, so 1 ms left still shows as 1 second and 0 appears only once the time is reached.
  return Math.ceil(restMs / SECOND_MS);
}

/** How long until weekly stories can be made. */
export const PlanCreationCountdown = memo(function PlanCreationCountdown({ start }: { start: string }) {
  const seconds = useSecondsUntil(start);
  return (
    <View style={styles.box}>
      <Text role="timer" style={styles.line}>
        {countdownParts(seconds).map(([count, unit], index) => (
          <Text key={unit}>
            {index > 0 && '  '}
            <Text style={styles.count}>{count}</Text>
            {unit}
          </Text>
        ))}
      </Text>
      <Text numberOfLines={2} style={styles.opens}>
        Plans open{' '}
        <Text style={styles.bold}>
          <AtPresent>{nowMs => toShortRelTime(start, nowMs, false, { expanded: true })}</AtPresent>
        </Text>
      </Text>
    </View>
  );
});

const styles = StyleSheet.create({
  box: { width: 180, height: 80, justifyContent: 'center', gap: 4 },
  line: { ...type.caption, fontSize: 11, textAlign: 'center', fontVariant: ['tabular-nums'] },
  count: { fontSize: 14, fontWeight: '500', letterSpacing: 1, color: palette.text },
  opens: { ...type.detail, textAlign: 'center', color: palette.text },
  bold: { fontWeight: '700' },
});
