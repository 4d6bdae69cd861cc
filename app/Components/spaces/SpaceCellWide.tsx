/*
 * Draws a live room as a row of picture and name. A press calls the caller's onPress when there is
 * one, and otherwise dispatches openUrl with an address made from the room's pk.
 */
import { memo } from 'react';
import { StyleSheet, Text, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { placeholderSpaceImg } from '../../foundation/images';
import { palette } from '../../foundation/theme';
import { isolated } from '../../foundation/visibleText';
import { openUrl } from '../../state/navigationActions';
import type { Space } from '../../state/records';
import { PressableButton } from '../Buttons/PressableButton';
import { Image } from '../media/Image';

interface Props {
  space: Space;
  /** Takes the room instead of opening it. */
  onPress?: () => void;
  /**
   * Like onPress, it is compared by reference in memo: an object made anew in each render of the
   * parent draws the row again.
   */
  style?: StyleProp<ViewStyle>;
}

/** A live room as a row. */
export const SpaceCellWide = memo(function SpaceCellWide({ space, onPress, style }: Props) {
  const dispatch = useDispatch();
  const { pk, name, promo_image_url: uri } = space;
  const open = () => dispatch(openUrl({ url: `zephora://spaces/${pk}` }));
  return (
    <PressableButton onPress={onPress ?? open} style={[styles.row, style]}>
      <Image source={uri ? { uri } : placeholderSpaceImg} contentFit="contain" style={styles.picture} />
      <Text numberOfLines={2} style={styles.name}>
        {isolated(name)}
      </Text>
    </PressableButton>
  );
});

/**
 * The picture of 44 leaves 8 above and below in a row of 60, and a name of two lines may make the
 * row taller.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    minHeight: 60,
    paddingLeft: 12,
    paddingRight: 16,
  },
  picture: { width: 44, height: 44, borderRadius: 4 },
  name: { flex: 1, fontSize: 18, fontWeight: '500', color: palette.text },
});
