/*
 * Draws an icon in a square of its size and, when its source changes, turns the old icon out while
 * the new one turns in. CrossFadeIcon keeps the shown and the previous source in state, and draws
 * a plain Icon until the first change. From then on it mounts an Exchange, where one shared value
 * runs from 1 to 0 and drives both icons.
 */
import { memo, useEffect, useState } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { Icon, type IconName } from './Icon';

interface IconProps {
  source: IconName;
  size: number;
  color: string;
}

interface Props extends IconProps {
  style?: StyleProp<ViewStyle>;
}

const FADE_MS = 200;

/** Turns one icon into another, once. */
function Exchange({ previous, source, ...look }: IconProps & { previous: IconName }) {
  // 1 shows the previous icon alone, 0 the new one. Halfway, at 0.5, both are half opaque, the old
  // one turned by -45 degrees and the new one by -90.
  const fade = useSharedValue(1);
  useEffect(() => fade.set(withTiming(0, { duration: FADE_MS })), [fade]);
  const leaving = useAnimatedStyle(() => ({
    opacity: fade.value,
    transform: [{ rotate: `${-90 * (1 - fade.value)}deg` }],
  }));
  const arriving = useAnimatedStyle(() => ({
    opacity: 1 - fade.value,
    transform: [{ rotate: `${-180 * fade.value}deg` }],
  }));
  return (
    <>
      <Animated.View style={[StyleSheet.absoluteFill, leaving]}>
        <Icon name={previous} {...look} />
      </Animated.View>
      <Animated.View style={[StyleSheet.absoluteFill, arriving]}>
        <Icon name={source} {...look} />
      </Animated.View>
    </>
  );
}

/** An icon whose changes turn and fade into one another. Most in a feed never change, and cost nothing for it. */
export const CrossFadeIcon = memo(function CrossFadeIcon({ style, ...icon }: Props) {
  const { source, size, color } = icon;
  const [shown, setShown] = useState<{ source: IconName; previous?: IconName }>({ source });
  // Set while rendering, so React renders again before the new icon could appear without its
  // predecessor. The comparison then holds and ends the loop. Because the source is also the key
  // of Exchange, a further change mounts a new one whose fade starts at 1.
  if (shown.source !== source) setShown({ source, previous: shown.source });
  return (
    <View style={[{ width: size, height: size }, style]}>
      {shown.previous ? (
        <Exchange key={source} previous={shown.previous} {...icon} />
      ) : (
        <Icon name={source} size={size} color={color} />
      )}
    </View>
  );
});
