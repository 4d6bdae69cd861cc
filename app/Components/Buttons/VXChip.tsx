import { memo, type ReactNode } from 'react';
import { StyleSheet, Text, type StyleProp, type ViewStyle } from 'react-native';

import { palette } from '../../foundation/theme';
import { useCountsOnce } from './doubleTap';
import { PressableOpacity } from './PressableOpacity';

interface Props {
  children?: ReactNode;
  selected?: boolean;
  fontSize?: number;
  onPress?: () => void;
  /** Tells a screen reader whether chips exclude one another. */
  role?: 'checkbox' | 'radio' | 'button';
  style?: StyleProp<ViewStyle>;
}

// Chips stand side by side.
const HIT_SLOP = { top: 4, bottom: 4 };

/** A small label that can be switched on. */
export const VXChip = memo(function VXChip({
  children,
  selected = false,
  fontSize = 14,
  onPress,
  role = 'checkbox',
  style,
}: Props) {
  const press = useCountsOnce(() => onPress?.());
  return (
    <PressableOpacity
      role={onPress && role}
      aria-checked={selected}
      onPress={onPress && press}
      hitSlop={HIT_SLOP}
      style={[styles.chip, selected && styles.selected, style]}
    >
      <Text style={[styles.label, selected && styles.selectedLabel, { fontSize }]}>{children}</Text>
    </PressableOpacity>
  );
});

const styles = StyleSheet.create({
  chip: {
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderRadius: 8,
    backgroundColor: palette.surface,
  },
  selected: { backgroundColor: palette.surfaceAlt },
  label: { fontWeight: '500', textAlign: 'center', color: palette.textMedium },
  selectedLabel: { color: palette.text },
});
