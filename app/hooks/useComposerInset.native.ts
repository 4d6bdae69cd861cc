import { useContext, useMemo } from 'react';
import { Platform } from 'react-native';
import { useAnimatedStyle } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { BottomSheetOuterContext } from '../foundation/contexts';
import { TABBAR_HEIGHT } from '../foundation/styles';
import { useKeyboardHeight } from '../platform/keyboard';
import { useTrackKeyboardIOS } from './keyboard';

/** The tabs stay below the map's sheet. */
const useIsAboveTabs = () => useContext(BottomSheetOuterContext) !== null;

function useInsetIOS() {
  const { bottom } = useSafeAreaInsets();
  const { keyboardHeight } = useTrackKeyboardIOS();
  const tabsHeight = useIsAboveTabs() ? TABBAR_HEIGHT + bottom : 0;
  // Beside a keyboard of metal and plastic only a row of tools shows, or nothing.
  const paddingBottom = Math.max(bottom, keyboardHeight - tabsHeight);
  // A plain style takes part in the movement that was announced for the keyboard.
  return useMemo(() => ({ paddingBottom }), [paddingBottom]);
}

/** Android tells where its keyboard is on every frame, and has no tabs while it is open. */
function useInsetAndroid() {
  const { bottom } = useSafeAreaInsets();
  const height = useKeyboardHeight();
  const atRest = useIsAboveTabs() ? 0 : bottom;
  return useAnimatedStyle(() => ({ paddingBottom: Math.max(atRest, height.get()) }), [atRest]);
}

/** The room that the composer leaves below itself: the keyboard's, or the edge of the screen. */
export const useComposerInset = Platform.OS === 'ios' ? useInsetIOS : useInsetAndroid;
