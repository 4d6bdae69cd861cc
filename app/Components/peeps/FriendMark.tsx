/*
 * Draws the friend icon on a small round patch, placed absolutely against its parent.
 */
import { StyleSheet, View } from 'react-native';

import { ICON_FRIEND } from '../../foundation/icons';
import { palette } from '../../foundation/theme';
import { Icon } from '../media/Icon';

/** Sits at the corner of a friend's photo. */
export const FriendMark = () => (
  <View style={styles.mark}>
    <Icon name={ICON_FRIEND} size={12} color={palette.friend} />
  </View>
);

/**
 * An icon of 12 with padding 4 on both sides makes 20, so a radius of 10 gives a circle.
 */
const styles = StyleSheet.create({
  mark: {
    position: 'absolute',
    right: -4,
    bottom: -4,
    padding: 4,
    borderRadius: 10,
    backgroundColor: palette.background,
  },
});
