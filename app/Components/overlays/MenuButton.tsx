import { useRef, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { palette } from '../../foundation/theme';
import { MenuCell } from './MenuCell';
import { PopupMenu } from './PopupMenu';

interface Props {
  button: ReactNode;
  isOpen: boolean;
  onClose: () => void;
  /** The menu's rows; "Cancel" follows them. */
  children: ReactNode;
}

/** A button with its menu beside it. */
export function MenuButton({ button, isOpen, onClose, children }: Props) {
  const anchor = useRef<View>(null);
  return (
    <View ref={anchor}>
      {button}
      <PopupMenu anchor={anchor} visible={isOpen} onDismiss={onClose}>
        {children}
        <View style={styles.divider} />
        <MenuCell title="Cancel" onPress={onClose} />
      </PopupMenu>
    </View>
  );
}

const styles = StyleSheet.create({
  divider: { height: StyleSheet.hairlineWidth, backgroundColor: palette.divider },
});
