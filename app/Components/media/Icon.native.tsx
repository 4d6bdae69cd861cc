import { memo } from 'react';
import Svg, { Path } from 'react-native-svg';

import { palette } from '../../foundation/theme';
import type { IconProps } from './iconContract';
import { iconPaths } from './iconPaths';

export { isIconName, type IconName } from './iconContract';

/** A material design icon. It says nothing to a screen reader; what it stands in does. */
export const Icon = memo(function Icon({ name, size = 24, color = palette.icon, style }: IconProps) {
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" style={style} aria-hidden>
      <Path d={iconPaths[name]} fill={color} />
    </Svg>
  );
});
