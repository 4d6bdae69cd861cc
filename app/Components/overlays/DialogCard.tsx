import { useRef } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';

import { useDialogFocus } from '../../hooks/useDialogFocus';

interface Props extends ViewProps {
  'aria-label': string | undefined;
  onClose: () => void;
}

/** The box of whatever lies over a screen. In a browser it has the keyboard until it is closed. */
export function DialogCard({ onClose, style, ...rest }: Props) {
  const card = useRef<View>(null);
  useDialogFocus(card, onClose);
  return <View ref={card} role="dialog" aria-modal tabIndex={-1} {...rest} style={[styles.quiet, style]} />;
}

const styles = StyleSheet.create({
  // It only holds the keyboard; what is in it shows where that is.
  quiet: { outlineStyle: 'solid', outlineWidth: 0 },
});
