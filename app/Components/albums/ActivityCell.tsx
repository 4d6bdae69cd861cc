/*
 * Draws a small icon with a number beside it, and draws nothing when there is nothing to count.
 */
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { palette } from '../../foundation/theme';
import { Icon, type IconName } from '../media/Icon';

const ICON_SIZE = 12;

/** How much of something there is; nothing for none. */
export const ActivityCell = memo(function ActivityCell({
  count,
  iconName,
}: {
  count?: number;
  iconName: IconName;
}) {
  // Undefined and 0 both end here. A bare 0 passed on by && in JSX would be rendered as a value,
  // while null draws nothing.
  if (!count) return null;
  return (
    <View style={styles.row}>
      <Icon name={iconName} size={ICON_SIZE} color={palette.text} />
      <Text style={styles.count}>{count}</Text>
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  count: {
    color: palette.text,
    fontSize: 13,
    fontWeight: '500',
    textShadowColor: 'black',
    textShadowRadius: 2,
  },
});
