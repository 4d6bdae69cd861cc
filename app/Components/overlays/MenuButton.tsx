import { useRef, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { palette } from '../../foundation/theme';
import { useUpdateEffect } from '../../hooks/renders';
import { useTSelector } from '../../hooks/useTSelector';
import { MenuCell } from './MenuCell';
import { PopupMenu } from './PopupMenu';

interface Props {
  button: ReactNode;
  isOpen: boolean;
  onClose: () => void;
  /** The menu's rows; "Cancel" follows them. */
  children: ReactNode;
}

/** What failed is told at the top of the page, where an open menu lies over the words. */
function FailureCloses({ onClose }: Pick<Props, 'onClose'>) {
  const latest = useTSelector(({ globalSnacks }) => globalSnacks.snacks.findLast(({ about }) => about));
  useUpdateEffect(() => {
    if (latest) onClose();
  }, [latest]);
  return null;
}

/** A button with its menu beside it. */
export function MenuButton({ button, isOpen, onClose, children }: Props) {
  const anchor = useRef<View>(null);
  return (
    <View ref={anchor}>
      {button}
      <PopupMenu anchor={anchor} visible={isOpen} onDismiss={onClose}>
        <FailureCloses onClose={onClose} />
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
