/*
 * Draws a checkbox row that keeps no state of its own. A press reports the opposite of isOn, so a
 * ticked row calls onChange(false), and the mark changes once the parent passes the new value
 * back.
 */
import { StyleSheet, Text } from 'react-native';

import { useCountsOnce } from '../../Components/Buttons/doubleTap';
import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { Icon } from '../../Components/media/Icon';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';

interface Props {
  text: string;
  isOn: boolean;
  onChange: (isOn: boolean) => void;
}

export const CheckRow = ({ text, isOn, onChange }: Props) => (
  <PressableOpacity
    role="checkbox"
    aria-checked={isOn}
    onPress={useCountsOnce(() => onChange(!isOn))}
    style={styles.row}
  >
    <Icon
      name={isOn ? 'checkbox-marked' : 'checkbox-blank-outline'}
      size={24}
      color={isOn ? palette.primaryLight : palette.textMedium}
    />
    <Text style={type.detail}>{text}</Text>
  </PressableOpacity>
);

/**
 * The icon is 24 high, so the minimum height gives the finger a larger target.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44 },
});
