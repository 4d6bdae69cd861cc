/*
 * Draws a pressable plus tile on top of four coloured strips that stick out a little past its
 * edges. The strips are positioned absolutely and come before the tile in the markup, so the tile
 * paints over their inner parts and leaves only narrow rims. It keeps no state; a press goes
 * straight to the caller's `onPress`.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { Icon } from '../../Components/media/Icon';
import { palette, ZEPHORA_BLUE, ZEPHORA_GREEN, ZEPHORA_PINK, ZEPHORA_YELLOW } from '../../foundation/theme';

interface Props {
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

const HIT_SLOP = 20;

/** A "+" with one of the app's colours at each of its sides. */
export const ZadavAddButton = ({ onPress, style }: Props) => (
  <PressableOpacity
    onPress={onPress}
    hitSlop={HIT_SLOP}
    aria-label="Say where you are"
    style={[styles.button, style]}
  >
    <View style={[styles.strip, styles.below]} />
    <View style={[styles.strip, styles.above]} />
    <View style={[styles.strip, styles.left]} />
    <View style={[styles.strip, styles.right]} />
    <View style={styles.tile}>
      <Icon name="plus" size={28} color={palette.onPrimary} />
    </View>
  </PressableOpacity>
);

/**
 * Far more than is seen: a strip sticks out by 2 above or below and by 4 at the sides, so 28 or 26
 * of its 30 lie under the tile. That hidden part fills the notches which the tile's rounded
 * corners leave.
 */
const THICKNESS = 30;

const styles = StyleSheet.create({
  button: { marginRight: 8 },
  tile: {
    flex: 1,
    minHeight: 28,
    paddingHorizontal: 18,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: palette.icon,
  },
  strip: { position: 'absolute', borderRadius: 8 },
  below: { left: 0, right: 0, bottom: -2, height: THICKNESS, backgroundColor: ZEPHORA_YELLOW },
  above: { left: 0, right: 0, top: -2, height: THICKNESS, backgroundColor: ZEPHORA_BLUE },
  left: { top: 0, bottom: 0, left: -4, width: THICKNESS, backgroundColor: ZEPHORA_PINK },
  right: { top: 0, bottom: 0, right: -4, width: THICKNESS, backgroundColor: ZEPHORA_GREEN },
});
