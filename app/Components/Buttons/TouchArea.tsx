import { Platform, StyleSheet, View } from 'react-native';

// As far beside the button as it is smaller than a fingertip.
const BESIDE = 'min(0px, calc((100% - 44px) / 2))';

/** Browsers know no `hitSlop`. There this unseen box makes a small button as large as a fingertip. */
export const TouchArea = () => (Platform.OS === 'web' ? <View style={styles.area} /> : null);

const styles = StyleSheet.create({
  area: { position: 'absolute', top: BESIDE, right: BESIDE, bottom: BESIDE, left: BESIDE } as object,
});
