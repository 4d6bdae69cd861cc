import { Platform, StyleSheet, View } from 'react-native';

/** Browsers know no `hitSlop`. There this unseen box makes a small button as large as a fingertip. */
export const TouchArea = () => (Platform.OS === 'web' ? <View style={styles.area} /> : null);

const styles = StyleSheet.create({
  area: {
    position: 'absolute',
    top: '50%',
    left: '50%',
    width: '100%',
    height: '100%',
    minWidth: 44,
    minHeight: 44,
    transform: [{ translateX: '-50%' }, { translateY: '-50%' }],
  },
});
