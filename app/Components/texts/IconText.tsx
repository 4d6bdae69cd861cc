/*
 * Draws an icon and a text side by side, in a pressable row when there is an onPress and in a
 * plain one otherwise.
 */
import { StyleSheet, Text, View } from 'react-native';

import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { PressableOpacity } from '../Buttons/PressableOpacity';
import { Icon, type IconName } from '../media/Icon';

interface Props {
  iconName: IconName;
  text: string;
  color?: string;
  onPress?: () => void;
}

/** A fact behind a small icon: a place, an age, a time. */
export function IconText({ iconName, text, color = palette.text, onPress }: Props) {
  // Built once for both kinds of row, so that they can't come to look different.
  const parts = (
    <>
      <Icon name={iconName} size={16} color={color} style={styles.icon} />
      <Text style={[type.detail, styles.text, { color }]}>{text}</Text>
    </>
  );
  return onPress ? (
    <PressableOpacity onPress={onPress} hasHitSlop style={styles.row}>
      {parts}
    </PressableOpacity>
  ) : (
    <View style={styles.row}>{parts}</View>
  );
}

/**
 * In a narrow row the text gives way and the icon keeps its size.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, gap: 2 },
  icon: { flexShrink: 0 },
  text: { flexShrink: 1 },
});
