import { memo, useEffect, useState } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { usePrevious } from '../../hooks/renders';
import { Icon, type IconName } from './Icon';

interface Props {
  source: IconName;
  size: number;
  color: string;
  style?: StyleProp<ViewStyle>;
}

const FADE_MS = 200;

/** An icon whose changes turn and fade into one another. */
export const CrossFadeIcon = memo(function CrossFadeIcon({ source, size, color, style }: Props) {
  const last = usePrevious(source);
  const [previous, setPrevious] = useState<IconName | null>(null);
  const fade = useSharedValue(0);
  if (last && last !== source && previous !== last) setPrevious(last);

  useEffect(() => {
    if (!previous) return;
    fade.set(1);
    fade.set(withTiming(0, { duration: FADE_MS }));
  }, [fade, previous, source]);

  const leaving = useAnimatedStyle(() => ({
    opacity: fade.value,
    transform: [{ rotate: `${-90 * (1 - fade.value)}deg` }],
  }));
  const arriving = useAnimatedStyle(() => ({
    opacity: 1 - fade.value,
    transform: [{ rotate: `${-180 * fade.value}deg` }],
  }));

  return (
    <View style={[{ width: size, height: size }, style]}>
      {previous && (
        <Animated.View style={[StyleSheet.absoluteFill, leaving]}>
          <Icon name={previous} size={size} color={color} />
        </Animated.View>
      )}
      <Animated.View style={[StyleSheet.absoluteFill, arriving]}>
        <Icon name={source} size={size} color={color} />
      </Animated.View>
    </View>
  );
});
