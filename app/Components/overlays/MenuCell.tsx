/*
 * Draws one menu row: a title with an optional description below it, and an optional icon on
 * either side. A press goes through a guard from the double-tap helpers before it reaches the
 * caller's handler.
 */
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useCountsOnce } from '../Buttons/doubleTap';
import { PressableButton } from '../Buttons/PressableButton';
import { CrossFadeIcon } from '../media/CrossFadeIcon';
import type { IconName } from '../media/Icon';

const ICON_SIZE = 24;

interface Props {
  title: string;
  description?: string;
  icon?: IconName;
  /** Stands at the right, such as the state of a check box. */
  accessoryIcon?: IconName;
  /**
   * Tints both icons; the texts keep their own colours.
   */
  color?: string;
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** A row of a menu. */
export function MenuCell({
  title,
  description,
  icon,
  accessoryIcon,
  color = palette.icon,
  onPress,
  style,
}: Props) {
  // Hooks must run on every render, so the guard exists even for a row without a handler. The
  // button gets `undefined` in that case.
  const press = useCountsOnce(() => onPress?.());
  return (
    <PressableButton onPress={onPress && press} style={[styles.row, style]}>
      {icon && <CrossFadeIcon source={icon} size={ICON_SIZE} color={color} style={styles.icon} />}
      <View style={styles.texts}>
        <Text style={styles.title}>{title}</Text>
        {!!description && <Text style={styles.description}>{description}</Text>}
      </View>
      {accessoryIcon && (
        <CrossFadeIcon source={accessoryIcon} size={ICON_SIZE} color={color} style={styles.icon} />
      )}
    </PressableButton>
  );
}

/**
 * The texts take the spare width, which moves the accessory icon to the right, and may shrink so
 * that long ones wrap.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    flexShrink: 1,
    padding: 16,
  },
  icon: { marginRight: 12 },
  // A menu is as wide as its texts: on phones `flex: 1` would count them as nothing.
  texts: { flexGrow: 1, flexShrink: 1 },
  title: { color: palette.text, fontSize: 18, fontWeight: '500' },
  description: { ...type.detail, marginTop: 2 },
});
