import { Platform } from 'react-native';
import { useAnimatedKeyboard, useAnimatedStyle } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { TABBAR_HEIGHT } from '../foundation/styles';
import { useTrackKeyboardIOS } from './keyboard';
import { useInBottomSheet } from './useInBottomSheet';

const SHEET_OFFSET = TABBAR_HEIGHT + 35;

function useInsetIOS() {
  const { bottom } = useSafeAreaInsets();
  const { keyboardHeight, keyboardShowing } = useTrackKeyboardIOS();
  const sheetOffset = useInBottomSheet() ? SHEET_OFFSET : 0;
  const paddingBottom = keyboardShowing ? keyboardHeight - sheetOffset : bottom;
  return useAnimatedStyle(() => ({ paddingBottom }), [paddingBottom]);
}

/** Android tells where its keyboard is on every frame. */
function useInsetAndroid() {
  const { bottom } = useSafeAreaInsets();
  const { height } = useAnimatedKeyboard();
  const sheetOffset = useInBottomSheet() ? SHEET_OFFSET : 0;
  return useAnimatedStyle(() => {
    const keyboardHeight = height.get();
    return {
      paddingBottom: Math.max(0, Math.max(0, bottom - keyboardHeight) + keyboardHeight - sheetOffset),
    };
  }, [bottom, sheetOffset]);
}

/** The room that the composer leaves below itself: the keyboard's, or the edge of the screen. */
export const useComposerInset = Platform.OS === 'ios' ? useInsetIOS : useInsetAndroid;
