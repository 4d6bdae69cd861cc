import { memo, useEffect, useState } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { css } from 'react-native-reanimated';

import { now } from '../../foundation/clock';
import { motion } from '../../foundation/motion';
import { palette, withAlpha } from '../../foundation/theme';
import { useSpoken } from '../../hooks/useSpoken';
import { useTSelector } from '../../hooks/useTSelector';
import type { InfoLog } from '../../state/records';
import { rubberBand } from './floor/swing';

const SHOWN = 6;
const DURATION_MS = 5000;

const InfoLine = memo(function InfoLine({ infoLog }: { infoLog: InfoLog }) {
  const { text, color, duration_ms: durationMs = DURATION_MS } = infoLog;
  // The server's clock may be seconds apart from this device's.
  const [isShown, setIsShown] = useState(
    () => now() - (infoLog.time_received_ms ?? Date.parse(infoLog.created_on)) < durationMs,
  );
  useEffect(() => {
    const timer = setTimeout(() => setIsShown(false), durationMs + motion.fadeInMs);
    return () => clearTimeout(timer);
  }, [durationMs]);
  useSpoken(isShown ? text : null);
  if (!isShown) return null;
  return (
    <Animated.View style={[fading, { animationDelay: durationMs }]}>
      <Animated.Text style={[styles.line, rubberBand, !!color && { color }]}>{text}</Animated.Text>
    </Animated.View>
  );
});

/** What has just happened in the room, the newest last. */
export const InfoLogViewer = memo(function InfoLogViewer({ style }: { style?: StyleProp<ViewStyle> }) {
  const infoLogs = useTSelector(({ spaces }) => spaces.infoLogs);
  return (
    <View style={[styles.column, style]} pointerEvents="none" role="log">
      {infoLogs
        .slice(0, SHOWN)
        .map((infoLog, index) => (
          // New lines come first, so a line keeps its place from the end.
          <InfoLine key={infoLogs.length - index} infoLog={infoLog} />
        ))
        .toReversed()}
    </View>
  );
});

const fading = {
  animationName: css.keyframes({ to: { opacity: 0 } }),
  animationDuration: motion.fadeInMs,
  animationFillMode: 'forwards',
} as const;

const styles = StyleSheet.create({
  column: { alignItems: 'flex-end', padding: 4, maxWidth: '80%' },
  line: {
    margin: 4,
    paddingVertical: 2,
    paddingHorizontal: 8,
    borderRadius: 8,
    // People's videos lie below: even a red line must be readable over a bright one.
    backgroundColor: 'black',
    fontSize: 14,
    textAlign: 'right',
    color: withAlpha(palette.text, 0.87),
  },
});
