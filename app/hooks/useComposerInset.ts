import { useAnimatedStyle } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

/** Browsers make room for their keyboard themselves. */
export function useComposerInset() {
  const { bottom } = useSafeAreaInsets();
  return useAnimatedStyle(() => ({ paddingBottom: bottom }), [bottom]);
}
