import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';

const MOST = 99;

interface Props {
  count?: number | null;
  /** Its place over the thing that it belongs to. */
  style?: StyleProp<ViewStyle>;
}

/** How many things wait behind a button. It says nothing to a screen reader: the button's own label does. */
export const CountBadge = ({ count, style }: Props) =>
  count ? (
    <View style={[styles.badge, style]} pointerEvents="none" aria-hidden>
      <Text style={styles.count}>{count > MOST ? `${MOST}+` : count}</Text>
    </View>
  ) : null;

const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    minWidth: 22,
    height: 22,
    paddingHorizontal: 4,
    borderRadius: 11,
    borderWidth: 2,
    borderColor: palette.background,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: palette.primaryDark,
  },
  count: { ...type.caption, color: palette.text, fontWeight: '700' },
});
