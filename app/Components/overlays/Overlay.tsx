import { useEffect, useLayoutEffect, useState } from 'react';
// oxlint-disable-next-line no-restricted-imports
import { Keyboard, Modal, Platform, type ModalProps } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';

import { useIsInSight, useUpdateEffect } from '../../hooks/renders';
import { useBackButton } from '../../hooks/useBackButton';
import { overlays } from '../../state/sequels';
import { useComesAndGoes } from '../Buttons/doubleTap';
import { useModalTurn } from './useModalTurn';

interface Props extends ModalProps {
  /** What "back" and Escape do; without it they do nothing. */
  onRequestClose?: () => void;
}

/** In browsers a click goes on to what the overlay was opened from: a touched text field would press the row behind it. */
const KEEPS_CLICKS = { onClick: (event: { stopPropagation(): void }) => event.stopPropagation() };

/** Lies over all screens, and on Android too reaches below the clock. "Back" goes to the topmost one alone. */
export function Overlay({ visible = true, transparent, onRequestClose, children, ...rest }: Props) {
  const isInSight = useIsInSight();
  // One that only its own buttons close waits for the way back. An iPhone opens none from under another page.
  const isOpen = visible && isInSight;
  useComesAndGoes(isOpen);
  useEffect(() => {
    overlays.open += Number(isOpen);
    return () => {
      overlays.open -= Number(isOpen);
    };
  }, [isOpen]);
  // On iPhones the keyboard of the page below could stay, and cover its buttons. Its own field asks for one later.
  useLayoutEffect(() => {
    if (Platform.OS === 'ios' && transparent && isOpen) Keyboard.dismiss();
  }, [isOpen, transparent]);
  useBackButton(isOpen, () => onRequestClose?.());
  const turn = useModalTurn(isOpen);
  // A notice can lead away from what it is about.
  useUpdateEffect(() => {
    if (visible && !isInSight) onRequestClose?.();
  }, [isInSight]);
  // In browsers a closed one also has its place in the page, which stays for good when a drawing is given up half done.
  const [isNeeded, setIsNeeded] = useState(isOpen);
  if (isOpen && !isNeeded) setIsNeeded(true);
  return (
    isNeeded && (
      <Modal {...turn} transparent={transparent} onRequestClose={onRequestClose} {...KEEPS_CLICKS} {...rest}>
        {/* Android's has a window of its own, where swipes would reach nobody. VoiceOver asks a view that is there. */}
        <GestureHandlerRootView collapsable={false} onAccessibilityEscape={onRequestClose}>
          {children}
        </GestureHandlerRootView>
      </Modal>
    )
  );
}
