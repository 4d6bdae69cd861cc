import {
  BottomSheetHandle,
  type BottomSheetBackgroundProps,
  type BottomSheetHandleProps,
  type BottomSheetProps,
} from '@gorhom/bottom-sheet';
import { View } from 'react-native';

const Background = ({ style, pointerEvents }: BottomSheetBackgroundProps) => (
  <View style={style} pointerEvents={pointerEvents} />
);

const NAMELESS = { accessible: false, accessibilityRole: null, accessibilityLabel: null };

/** Browsers hand a finger to whatever near it can be pressed, as a sheet's content beside its handle. */
export const KEEPS_FINGERS = { onClick: () => undefined };

const Handle = (props: BottomSheetHandleProps) => (
  <View {...KEEPS_FINGERS}>
    <BottomSheetHandle {...props} {...NAMELESS} accessibilityHint={null} />
  </View>
);

/** For every sheet: its package calls it a slider, and screen readers leave out what a slider holds. */
export const notASlider: Partial<BottomSheetProps> = {
  backgroundComponent: Background,
  handleComponent: Handle,
  ...NAMELESS,
};
