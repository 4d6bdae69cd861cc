/*
 * Draws one radio button for each entry of GENDER_CHOICES and marks the one that equals the given
 * gender. It keeps no state: a press only reports the value, and the mark moves once the parent
 * passes it back. Being memoized, it skips renders as long as its props stay the same, handler and
 * style included.
 */
import { memo } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { GENDER_CHOICES } from '../../foundation/people';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { PressableOpacity } from '../Buttons/PressableOpacity';
import { Icon } from '../media/Icon';

interface Props {
  /**
   * Null, undefined or a value outside the choices leaves every button unmarked.
   */
  gender: string | null | undefined;
  /**
   * Also called when the marked choice is pressed again.
   */
  onValueChange: (gender: string) => void;
  style?: StyleProp<ViewStyle>;
}

/** A radio control for each gender, side by side unless the style says otherwise. */
export const GenderChanger = memo(function GenderChanger({ gender, onValueChange, style }: Props) {
  return (
    <View role="radiogroup" aria-label="Gender" style={[styles.choices, style]}>
      {GENDER_CHOICES.map(({ label, value }) => {
        const isSelected = value === gender;
        return (
          <PressableOpacity
            key={value}
            role="radio"
            aria-checked={isSelected}
            onPress={() => onValueChange(value)}
            style={[styles.choice, isSelected && styles.selected]}
          >
            <Icon
              name={isSelected ? 'radiobox-marked' : 'radiobox-blank'}
              size={20}
              color={isSelected ? palette.primary : palette.textMedium}
            />
            <Text style={styles.label}>{label}</Text>
          </PressableOpacity>
        );
      })}
    </View>
  );
});

/**
 * Each choice has a border, transparent until it is selected, so that marking one doesn't shift
 * its content by a pixel.
 */
const styles = StyleSheet.create({
  choices: { flexDirection: 'row', gap: 8 },
  choice: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 48,
    paddingHorizontal: 12,
    borderRadius: 8,
    borderWidth: 1,
    borderColor: 'transparent',
    backgroundColor: palette.surface,
  },
  selected: { borderColor: palette.primary },
  label: type.body,
});
