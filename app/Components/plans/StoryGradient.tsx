import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { palette } from '../../foundation/theme';
import { planIdToGradient } from '../../state/planTimes';
import type { Pk } from '../../state/records';

type Colors = ReturnType<typeof planIdToGradient>;

/** Of the story that explains stories. */
export const TUTORIAL_COLORS_ID = 80085;

const START = { x: 0, y: 0 };
const DOWN = { x: 0, y: 1 };
const TO_LOWER_RIGHT = { x: 1, y: 1 };
const SEEN: Colors = [palette.disabled, palette.disabled];

interface Props {
  planId?: Pk | null;
  /** In place of the plan's own. */
  colors?: Colors;
  darkenBy?: number;
  /** From top to bottom, as behind whole pages. */
  vertical?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A story's colours, filling what it stands in. */
export const StoryGradient = ({ planId, colors, darkenBy, vertical = false, style }: Props) => (
  <LinearGradient
    colors={colors ?? planIdToGradient(planId, darkenBy)}
    start={START}
    end={vertical ? DOWN : TO_LOWER_RIGHT}
    pointerEvents="none"
    style={[StyleSheet.absoluteFill, style]}
  />
);

interface RingProps {
  /** Without one there is no ring, and the picture stays where it was. */
  planId?: Pk | null;
  isSeen?: boolean;
  size: number;
  /** A round picture, smaller than the ring. */
  children: ReactNode;
}

/** A story's colours around somebody's picture; grey once it was seen. */
export const StoryRing = ({ planId, isSeen = false, size, children }: RingProps) => (
  <View style={[styles.ring, { width: size, height: size, borderRadius: size / 2 }]}>
    {!!planId && <StoryGradient planId={planId} colors={isSeen ? SEEN : undefined} />}
    {children}
  </View>
);

const styles = StyleSheet.create({
  ring: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
});
