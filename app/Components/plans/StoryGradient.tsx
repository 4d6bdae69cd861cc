import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { Platform, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { palette } from '../../foundation/theme';
import { planIdToGradient } from '../../state/planTimes';
import type { Pk } from '../../state/records';
import { PhotoShade } from '../media/PhotoShade';

type Colors = ReturnType<typeof planIdToGradient>;

/** Of the story that explains stories. */
export const TUTORIAL_COLORS_ID = 80085;

const START = { x: 0, y: 0 };
const DOWN = { x: 0, y: 1 };
const TO_LOWER_RIGHT = { x: 1, y: 1 };
const SEEN: Colors = [palette.disabled, palette.disabled];

/** White on the lightest colours needs it. */
const SHADE = [
  [0, 0.4],
  [0.4, 0.25],
  [1, 0.25],
] as const;

interface Props {
  planId?: Pk | null;
  /** In place of the plan's own. */
  colors?: Colors;
  darkenBy?: number;
  /** From top to bottom, as behind whole pages. */
  vertical?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A story's colours behind white texts, filling what it stands in. */
export const StoryGradient = ({ planId, colors, darkenBy, vertical = false, style }: Props) => (
  <View style={[styles.behindTexts, style]} pointerEvents="none">
    <LinearGradient
      colors={colors ?? planIdToGradient(planId, darkenBy)}
      start={START}
      end={vertical ? DOWN : TO_LOWER_RIGHT}
      style={StyleSheet.absoluteFill}
    />
    {!darkenBy && <PhotoShade stops={SHADE} />}
  </View>
);

const IN_BROWSER = Platform.OS === 'web';

/** The gradient above measures itself and is drawn again, which many faces in a list can't afford. */
const paintSquare = (colors: Colors) =>
  ({ backgroundImage: `linear-gradient(135deg, ${colors.join(', ')})` }) as ViewStyle;

interface RingProps {
  /** Without one there is no ring, and the picture stays where it was. */
  planId?: Pk | null;
  isSeen?: boolean;
  size: number;
  /** A round picture, smaller than the ring. */
  children: ReactNode;
}

/** A story's colours around somebody's picture; grey once it was seen. */
export function StoryRing({ planId, isSeen = false, size, children }: RingProps) {
  const colors = planId ? (isSeen ? SEEN : planIdToGradient(planId)) : undefined;
  return (
    <View
      style={[
        styles.ring,
        { width: size, height: size, borderRadius: size / 2 },
        IN_BROWSER && colors && paintSquare(colors),
      ]}
    >
      {!IN_BROWSER && colors && (
        <LinearGradient colors={colors} start={START} end={TO_LOWER_RIGHT} style={StyleSheet.absoluteFill} />
      )}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  behindTexts: { ...StyleSheet.absoluteFill, overflow: 'hidden', opacity: 0.8 },
  ring: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
});
