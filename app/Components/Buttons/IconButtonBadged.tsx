import { memo } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { CountBadge } from './CountBadge';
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
      <CountBadge count={badgeCount} style={styles.badge} />
    </View>
  );
});

const styles = StyleSheet.create({
  badge: { top: 0, right: -2 },
});
