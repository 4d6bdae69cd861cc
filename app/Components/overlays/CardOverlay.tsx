import type { ReactNode } from 'react';
import { KeyboardAvoidingView, StyleSheet } from 'react-native';

import { commonStyles } from '../../foundation/styles';
import { OutsidePress } from './OutsidePress';
import { Overlay } from './Overlay';

interface Props {
  onDismiss: () => void;
  /** A `ModalCard`, as a rule. */
  children: ReactNode;
}

/** Darkens what lies around a card, and keeps the card clear of the keyboard. */
export const DimmedScreen = ({ onDismiss, children }: Props) => (
  <KeyboardAvoidingView behavior="padding" style={[commonStyles.dimmedBackground, styles.screen]}>
    <OutsidePress onPress={onDismiss} />
    {children}
  </KeyboardAvoidingView>
);

/** Shows a card over the screen that opened it. */
export const CardOverlay = ({ isVisible, ...card }: Props & { isVisible: boolean }) => (
  <Overlay visible={isVisible} transparent animationType="fade" onRequestClose={card.onDismiss}>
    <DimmedScreen {...card} />
  </Overlay>
);

const styles = StyleSheet.create({ screen: { flex: 1, alignItems: 'center' } });
