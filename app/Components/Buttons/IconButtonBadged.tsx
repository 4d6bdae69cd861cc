import { memo } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { palette } from '../../foundation/theme';
import { OkoIconButton, type OkoIconButtonProps } from './OkoIconButton';

interface Props extends Omit<OkoIconButtonProps, 'iconColor' | 'style'> {
  badgeCount?: number | null;
  color?: string;
  /** Of the view around the button. */
  style?: StyleProp<ViewStyle>;
}

/** An icon button with the number of things that wait behind it. */
export const IconButtonBadged = memo(function IconButtonBadged({
  badgeCount,
  color,
  label,
  style,
  ...rest
}: Props) {
  return (
    <View style={style}>
      <OkoIconButton {...rest} label={badgeCount ? `${label}, ${badgeCount}` : label} iconColor={color} />
      {!!badgeCount && (
        <View style={styles.badge} pointerEvents="none" aria-hidden>
          <Text style={styles.count}>{badgeCount}</Text>
        </View>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    top: 2,
    right: 0,
    minWidth: 18,
    height: 18,
    paddingHorizontal: 5,
    borderRadius: 9,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: palette.notification,
  },
  count: { color: 'white', fontSize: 11, lineHeight: 14, fontWeight: '700' },
});
