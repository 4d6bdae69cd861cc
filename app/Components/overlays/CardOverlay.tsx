import type { ReactNode } from 'react';
import { KeyboardAvoidingView, Platform, StyleSheet } from 'react-native';

import { commonStyles } from '../../foundation/styles';
import { OutsidePress } from './OutsidePress';
import { Overlay } from './Overlay';

interface Props {
  isVisible: boolean;
  onDismiss: () => void;
  /** A `ModalCard`, as a rule. */
  children: ReactNode;
}

/** Shows a card over the screen that opened it, clear of the keyboard. */
export const CardOverlay = ({ isVisible, onDismiss, children }: Props) => (
  <Overlay visible={isVisible} transparent animationType="fade" onRequestClose={onDismiss}>
    <KeyboardAvoidingView
      behavior={Platform.OS === 'ios' ? 'padding' : undefined}
      style={[commonStyles.dimmedBackground, styles.screen]}
    >
      <OutsidePress onPress={onDismiss} />
      {children}
    </KeyboardAvoidingView>
  </Overlay>
);

const styles = StyleSheet.create({ screen: { flex: 1, alignItems: 'center' } });
