import { memo } from 'react';
import { Platform, Switch, type SwitchProps } from 'react-native';

import { palette, withAlpha } from '../../foundation/theme';

interface Props extends Omit<SwitchProps, 'trackColor' | 'thumbColor'> {
  color?: string;
}

const THUMB_OFF = '#d0d0d4';

/** A switch in one of the app's colours. */
export const SwitchThemed = memo(function SwitchThemed({ color = palette.primary, ...rest }: Props) {
  const trackColor = {
    true: rest.disabled ? palette.disabled : withAlpha(color, 0.7),
    false: palette.outline,
  };
  // iPhones have a white thumb, and browsers name the thumb's two colours apart.
  const thumb = Platform.select({
    ios: undefined,
    android: { thumbColor: rest.value ? color : THUMB_OFF },
    default: { thumbColor: THUMB_OFF, activeThumbColor: color },
  });
  return <Switch trackColor={trackColor} ios_backgroundColor={palette.outline} {...thumb} {...rest} />;
});
