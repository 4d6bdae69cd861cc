import { Platform, StyleSheet, View, type PressableProps } from 'react-native';

// As far beside the button as it is smaller than a fingertip.
const BESIDE = 'min(0px, calc((100% - 44px) / 2))';
const BELOW = 'min(0px, calc(100% - 44px))';

/** For what stands right below something else that can be pressed. */
export const SLOP_BELOW = { top: 0, right: 12, bottom: 12, left: 12 };

/** Browsers know no `hitSlop`. There this unseen box makes a small button as large as a fingertip. */
export const TouchArea = ({ hitSlop }: Pick<PressableProps, 'hitSlop'>) =>
  Platform.OS === 'web' ? <View style={[styles.area, hitSlop === SLOP_BELOW && styles.below]} /> : null;

const styles = StyleSheet.create({
  area: { position: 'absolute', top: BESIDE, right: BESIDE, bottom: BESIDE, left: BESIDE } as object,
  below: { top: 0, bottom: BELOW } as object,
});
