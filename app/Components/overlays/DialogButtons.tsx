import { Children, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { palette } from '../../foundation/theme';
import { LabelButton } from '../Buttons/LabelButton';

interface Props {
  /** What the way out is called. */
  cancel?: string;
  onCancel: () => void;
  /** The button of the next step; several stand above the way out. */
  children?: ReactNode;
}

/** How all dialogs end: the way out at the left, the next step at the right, or above it where both are long. */
export const DialogButtons = ({ cancel = 'Cancel', onCancel, children }: Props) => (
  <View style={styles.row}>
    <LabelButton
      text={cancel}
      mode="text"
      color={palette.textMedium}
      onPress={onCancel}
      style={styles.button}
    />
    {children && <View style={[styles.steps, Children.count(children) > 1 && styles.wide]}>{children}</View>}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap-reverse', gap: 8 },
  button: { flexGrow: 1, minWidth: '40%' },
  // A button that names somebody breaks its line within the card.
  steps: { flexGrow: 1, minWidth: '40%', maxWidth: '100%', gap: 8 },
  wide: { minWidth: '100%' },
});
