/*
 * Opens a floating menu beside an anchor view. The outer component waits until the keyboard is
 * gone, then mounts the inner one in an overlay. That one measures the anchor in the window, keeps
 * the rectangle in state and works out the menu's place from it when it renders. Until the
 * rectangle arrives, only the layer that takes outside presses is there. Closing unmounts the
 * inner part, so each opening measures anew.
 */
import { useEffect, useState, type ReactNode, type RefObject } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, type View, type ViewStyle } from 'react-native';
import Animated, { css } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { Frame } from '../../foundation/geometry';
import { motion, moving } from '../../foundation/motion';
import { WIDEST_COLUMN } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import { useOnceKeyboardIsGone } from '../../hooks/keyboard';
import { measureInWindow } from '../../hooks/measure';
import { OutsidePress } from './OutsidePress';
import { Overlay } from './Overlay';

const GAP = 8;
const EDGE = 5;
/** With less room below its anchor the menu stands above it. */
const LOW_MENU_HEIGHT = 280;

/**
 * Only the start is given; the animation ends at the view's own style, opaque and at full size.
 */
const opening = moving({
  animationName: css.keyframes({ from: { opacity: 0, transform: [{ scale: 0.92 }] } }),
  animationDuration: motion.quickMs,
});

interface Props {
  /** The view beside which the menu opens. */
  anchor: RefObject<View | null>;
  visible: boolean;
  onDismiss: () => void;
  children: ReactNode;
  /** As wide as a phone's screen. */
  isWide?: boolean;
  backdropColor?: string;
}

/** A menu that opens beside what it is about. */
export function PopupMenu({ visible, ...rest }: Props) {
  const isOpen = useOnceKeyboardIsGone(visible);
  return (
    <Overlay
      visible={isOpen}
      transparent
      animationType="none"
      onRequestClose={rest.onDismiss}
      aria-label="Menu"
    >
      {isOpen && <Menu {...rest} />}
    </Overlay>
  );
}

function Menu({ anchor, onDismiss, children, isWide = false, backdropColor }: Omit<Props, 'visible'>) {
  const window = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const [rect, setRect] = useState<Frame>();
  // A new window size moves the anchor, so it is measured again.
  useEffect(() => {
    void measureInWindow(anchor).then(setRect);
  }, [anchor, window]);

  const ownWidth = isWide ? Math.min(WIDEST_COLUMN, window.width - 2 * EDGE) : undefined;
  // Keeps the menu off the window's edges. With a window 400 wide and a menu of 300, a side of 200
  // becomes 95.
  const inWindow = (side: number) => Math.max(EDGE, Math.min(side, window.width - EDGE - (ownWidth ?? 0)));
  const placeBeside = ({ x, y, width, height }: Frame): ViewStyle => {
    const roomAbove = y - insets.top - GAP;
    const roomBelow = window.height - insets.bottom - y - height - GAP;
    const isAtRight = x + width / 2 > window.width / 2;
    // In a window 800 high without insets, an anchor at y 700 and 40 high has 692 above and 52
    // below. As 52 is less than 280, the menu stands above, with `bottom` at 108. With under 280
    // on both sides, the roomier one wins.
    return {
      ...(roomBelow >= Math.min(LOW_MENU_HEIGHT, roomAbove)
        ? { top: y + height + GAP }
        : { bottom: Math.max(window.height - y, insets.bottom) + GAP }),
      ...(isAtRight ? { right: inWindow(window.width - x - width) } : { left: inWindow(x) }),
      width: ownWidth,
      maxHeight: Math.max(roomAbove, roomBelow, LOW_MENU_HEIGHT),
    };
  };

  return (
    <>
      <OutsidePress onPress={onDismiss} color={backdropColor} />
      {rect && (
        // Holds a browser's keyboard: a finger that had just written would open it with a frame around its first row.
        <Animated.View tabIndex={-1} style={[styles.menu, placeBeside(rect), opening]}>
          <ScrollView bounces={false} keyboardShouldPersistTaps="handled">
            {children}
          </ScrollView>
        </Animated.View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  menu: {
    position: 'absolute',
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: palette.surfaceAlt,
    boxShadow: '0 4px 24px #00000080',
  },
});
