/*
 * Draws a member as a square, pressable photo with the name at its lower left. Photo and shade
 * come before the name, since later children are drawn over earlier ones. The caller's style comes
 * last and can therefore override even the size.
 */
import { memo } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import type { Peep } from '../../state/records';
import { PressableOpacity } from '../Buttons/PressableOpacity';
import { Image } from '../media/Image';
import { PhotoShade } from '../media/PhotoShade';
import { PeepName } from '../peeps/PeepName';

/**
 * Outside the component, so that each render passes the same array.
 */
const SHADE = [
  [0, 0],
  [0.9, 0.65],
] as const;

interface Props {
  peep: Peep;
  size?: number;
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** A member as a square photo. */
export const HuddleMemberTile = memo(function HuddleMemberTile({ peep, size = 100, onPress, style }: Props) {
  return (
    <PressableOpacity
      aria-label={peep.first_name}
      onPress={onPress}
      style={[styles.tile, { width: size, height: size }, style]}
    >
      <Image source={{ uri: peep.photos?.[0]?.image_full_url ?? '' }} style={StyleSheet.absoluteFill} />
      <PhotoShade stops={SHADE} />
      <PeepName peep={peep} nameOnly fontSize={12} numberOfLines={1} />
    </PressableOpacity>
  );
});

/**
 * The photo is positioned absolutely and takes no room, so flex-end moves only the name; overflow
 * cuts the photo to the round corners.
 */
const styles = StyleSheet.create({
  tile: {
    justifyContent: 'flex-end',
    alignItems: 'flex-start',
    paddingHorizontal: 6,
    borderRadius: 8,
    overflow: 'hidden',
  },
});
