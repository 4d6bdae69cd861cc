import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { palette, withAlpha } from '../../foundation/theme';

type Stop = readonly [place: number, alpha: number];
type Stops = readonly [Stop, Stop, ...Stop[]];

const BEHIND_TEXTS: Stops = [
  [0, 0],
  [0.4, 0.65],
  [1, 0.65],
];
const START = { x: 0, y: 0 };
const DOWN = { x: 0, y: 1 };
const TO_LOWER_RIGHT = { x: 1, y: 1 };

interface Props {
  /** How dark it is where, from the top (0) to the bottom (1). */
  stops?: Stops;
  color?: string;
  /** From the upper left corner to the lower right one. */
  diagonal?: boolean;
  style?: StyleProp<ViewStyle>;
  /** Texts along the photo's lower edge. Without any, the shade covers all of the photo. */
  children?: ReactNode;
}

/** Darkens a photo so that texts on it can be read. Touches that miss its content reach the photo. */
export function PhotoShade({
  stops = BEHIND_TEXTS,
  color = palette.background,
  diagonal = false,
  style,
  children,
}: Props) {
  const [first, second, ...others] = stops;
  const colorAt = ([, alpha]: Stop) => withAlpha(color, alpha);
  return (
    <View pointerEvents="box-none" style={[children ? styles.texts : StyleSheet.absoluteFill, style]}>
      <LinearGradient
        colors={[colorAt(first), colorAt(second), ...others.map(colorAt)]}
        locations={[first[0], second[0], ...others.map(([place]) => place)]}
        start={START}
        end={diagonal ? TO_LOWER_RIGHT : DOWN}
        pointerEvents="none"
        style={StyleSheet.absoluteFill}
      />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  texts: { position: 'absolute', left: 0, right: 0, bottom: 0, padding: 12, paddingTop: 40 },
});
