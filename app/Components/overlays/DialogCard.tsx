import { useRef } from 'react';
import { View, type ViewProps } from 'react-native';

import { useDialogFocus } from '../../hooks/useDialogFocus';

interface Props extends ViewProps {
  'aria-label': string | undefined;
  onClose: () => void;
}

/** The box of whatever lies over a screen. In a browser it has the keyboard until it is closed. */
export function DialogCard({ onClose, ...rest }: Props) {
  const card = useRef<View>(null);
  useDialogFocus(card, onClose);
  return <View ref={card} role="dialog" aria-modal tabIndex={-1} onAccessibilityEscape={onClose} {...rest} />;
}
