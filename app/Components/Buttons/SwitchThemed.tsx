import { memo } from 'react';
import { Platform, Switch, type SwitchProps } from 'react-native';

import { palette, withAlpha } from '../../foundation/theme';
import { useCountsOnce } from './doubleTap';
import { SwitchLabel } from './SwitchLabel';

interface Props extends Omit<SwitchProps, 'trackColor' | 'thumbColor'> {
  color?: string;
}

const THUMB_OFF = '#d0d0d4';

/** A switch in one of the app's colours. */
export const SwitchThemed = memo(function SwitchThemed({
  color = palette.primary,
  onValueChange,
  ...rest
}: Props) {
  const change = useCountsOnce((isOn: boolean) => void onValueChange?.(isOn));
  const trackColor = {
    true: rest.disabled ? palette.disabled : withAlpha(color, 0.7),
    false: palette.outline,
  };
  const thumbOn = rest.disabled ? withAlpha(color, 0.4) : color;
  const thumbOff = rest.disabled ? palette.textDisabled : THUMB_OFF;
  // iPhones have a white thumb, and browsers name the thumb's two colours apart.
  const thumb = Platform.select({
    ios: undefined,
    android: { thumbColor: rest.value ? thumbOn : thumbOff },
    default: { thumbColor: thumbOff, activeThumbColor: thumbOn },
  });
  return (
    <SwitchLabel>
      <Switch
        trackColor={trackColor}
        ios_backgroundColor={palette.outline}
        {...thumb}
        {...rest}
        // Those of phones don't know the other name for it.
        accessibilityLabel={rest['aria-label']}
        onValueChange={change}
      />
    </SwitchLabel>
  );
});
