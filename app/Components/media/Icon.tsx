import { memo } from 'react';
import type { ColorValue, StyleProp, ViewStyle } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import { palette } from '../../foundation/theme';
import { iconPaths } from './iconPaths';

export type IconName = keyof typeof iconPaths;

export const isIconName = (name?: string | null): name is IconName =>
  !!name && Object.hasOwn(iconPaths, name);

interface Props {
  name: IconName;
  size?: number;
  color?: ColorValue;
  style?: StyleProp<ViewStyle>;
}

/** A material design icon. It says nothing to a screen reader; what it stands in does. */
export const Icon = memo(function Icon({ name, size = 24, color = palette.icon, style }: Props) {
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" style={style} aria-hidden>
      <Path d={iconPaths[name]} fill={color} />
    </Svg>
  );
});
