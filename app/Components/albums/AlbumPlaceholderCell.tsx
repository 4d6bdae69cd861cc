/*
 * Draws a dashed box with a plus that calls the given handler when pressed. Its wording depends on
 * whether a bubble name is given, and either stands under the plus or serves as the accessibility
 * label alone.
 */
import { memo } from 'react';
import { StyleSheet, Text, type StyleProp, type ViewStyle } from 'react-native';

import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { PressableButton } from '../Buttons/PressableButton';
import { Icon } from '../media/Icon';

interface Props {
  onPress: () => void;
  /** Says what the plus is for. */
  createVisible?: boolean;
  /** Where the album will belong, when that is settled. */
  bubbleName?: string | null;
  style?: StyleProp<ViewStyle>;
}

/** An album that is not there yet. */
export const AlbumPlaceholderCell = memo(function AlbumPlaceholderCell({
  onPress,
  createVisible = false,
  bubbleName,
  style,
}: Props) {
  // The name itself is not printed; it just picks the wording. Null, undefined and an empty name
  // lead to the general invitation.
  const text = bubbleName ? 'Your album' : 'Create an album for any of your events';
  return (
    <PressableButton aria-label={text} onPress={onPress} style={[styles.box, style]}>
      <Icon name="plus" size={24} color={palette.textDisabled} />
      {createVisible && <Text style={styles.text}>{text}</Text>}
    </PressableButton>
  );
});

const styles = StyleSheet.create({
  box: {
    width: 80,
    height: 80,
    padding: 4,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderStyle: 'dashed',
    borderRadius: 8,
    borderColor: palette.textDisabled,
  },
  text: { ...type.caption, textAlign: 'center' },
});
