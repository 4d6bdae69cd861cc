import type { BottomSheetBackgroundProps, BottomSheetProps } from '@gorhom/bottom-sheet';
import { View } from 'react-native';

const Background = ({ style, pointerEvents }: BottomSheetBackgroundProps) => (
  <View style={style} pointerEvents={pointerEvents} />
);

/** For every sheet: its package calls it a slider, and screen readers leave out what a slider holds. */
export const notASlider: Partial<BottomSheetProps> = {
  backgroundComponent: Background,
  accessible: false,
  accessibilityRole: null,
  accessibilityLabel: null,
};
