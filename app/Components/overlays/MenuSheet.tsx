import './sheetsInBrowser';
import BottomSheet, {
  BottomSheetBackdrop,
  BottomSheetView,
  type BottomSheetBackdropProps,
  type BottomSheetProps,
} from '@gorhom/bottom-sheet';
import type { BottomSheetMethods } from '@gorhom/bottom-sheet/lib/typescript/types';
import {
  memo,
  useCallback,
  useEffect,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  type ReactNode,
  type Ref,
  type RefObject,
} from 'react';
import { Keyboard, Pressable, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { springs } from '../../foundation/motion';
import { palette } from '../../foundation/theme';
import { useNavigationOptional } from '../../hooks/renders';
import { useCloseScreen } from '../../hooks/useCloseScreen';
import { useDialogFocus } from '../../hooks/useDialogFocus';
import { dragEndsPress } from '../Buttons/dragEndsPress';
import { notASlider } from './notASlider';

const MIN_BOTTOM_SPACE = 12;
const CLOSE_AGAIN_MS = 100;

interface Props extends Partial<Omit<BottomSheetProps, 'children' | 'onChange'>> {
  /** What a screen reader calls it. */
  'aria-label': string;
  children?: ReactNode;
  contentStyle?: StyleProp<ViewStyle>;
  /** Holds the sheet and what else belongs to its menu; the sheet alone is a dialog otherwise. */
  dialog?: RefObject<View | null>;
  ref?: Ref<BottomSheetMethods>;
}

/**
 * The body of a menu's route: a sheet as tall as its content. Closing it leaves the route, and going back from
 * the route closes it first.
 */
export const MenuSheet = memo(function MenuSheet({
  'aria-label': label,
  children,
  contentStyle,
  dialog,
  onClose,
  ref,
  ...rest
}: Props) {
  const { bottom } = useSafeAreaInsets();
  const navigation = useNavigationOptional();
  const closeScreen = useCloseScreen();
  const sheet = useRef<BottomSheetMethods>(null);
  const content = useRef<View>(null);
  useImperativeHandle(ref, () => sheet.current as BottomSheetMethods);
  // A sheet doesn't listen while it rises or is measured anew, so it is told until it is gone.
  const closing = useRef<ReturnType<typeof setInterval>>(undefined);
  const close = useCallback(() => {
    sheet.current?.close();
    closing.current ??= setInterval(() => sheet.current?.close(), CLOSE_AGAIN_MS);
  }, []);
  useEffect(() => () => clearInterval(closing.current), []);
  // A phone's keyboard stays with the page below, and would cover the sheet. A field beside that asks for its own later.
  useLayoutEffect(() => Keyboard.dismiss(), []);
  useDialogFocus(dialog ?? content, close);

  useEffect(
    () =>
      navigation?.addListener('beforeRemove', event => {
        if (event.data.action.type !== 'GO_BACK') return;
        event.preventDefault();
        close();
      }),
    [close, navigation],
  );
  const leave = () => {
    clearInterval(closing.current);
    closing.current = undefined;
    onClose?.();
    // Something else may have opened above it by now, and going back would close that.
    closeScreen();
  };

  const renderBackdrop = useCallback(
    (props: BottomSheetBackdropProps) => (
      <BottomSheetBackdrop
        {...props}
        appearsOnIndex={0}
        disappearsOnIndex={-1}
        // Its own press would take the second half of the double tap that opens the sheet.
        pressBehavior="none"
        accessible={false}
        accessibilityRole={null}
        accessibilityLabel={null}
      >
        <Pressable
          role="button"
          aria-label="Close"
          tabIndex={-1}
          onPress={close}
          style={StyleSheet.absoluteFill}
        />
      </BottomSheetBackdrop>
    ),
    [close],
  );

  return (
    <BottomSheet
      ref={sheet}
      enablePanDownToClose
      enableDynamicSizing={!rest.snapPoints}
      animationConfigs={springs.sheet}
      backdropComponent={renderBackdrop}
      backgroundStyle={styles.background}
      handleIndicatorStyle={styles.handle}
      // Else it would stay where the keyboard has lifted it.
      keyboardBlurBehavior="restore"
      {...notASlider}
      {...rest}
      onClose={leave}
    >
      <BottomSheetView style={[{ paddingBottom: Math.max(bottom, MIN_BOTTOM_SPACE) }, contentStyle]}>
        <View
          {...dragEndsPress}
          ref={content}
          role={dialog ? 'group' : 'dialog'}
          aria-modal={!dialog}
          aria-label={label}
          tabIndex={-1}
          onAccessibilityEscape={close}
        >
          {children}
        </View>
      </BottomSheetView>
    </BottomSheet>
  );
});

const styles = StyleSheet.create({
  background: { borderRadius: 16, backgroundColor: palette.surface },
  handle: { backgroundColor: palette.surfaceAlt },
});
