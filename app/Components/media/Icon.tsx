import { memo, type ReactElement, type SVGProps } from 'react';
import { StyleSheet } from 'react-native';
// @ts-expect-error It brings no types.
import { unstable_createElement as createElement } from 'react-native-web';

import { palette } from '../../foundation/theme';
import type { IconProps } from './iconContract';
import { iconPaths } from './iconPaths';

export { isIconName, type IconName } from './iconContract';

const Svg = (props: Omit<SVGProps<SVGSVGElement>, 'style'> & Pick<IconProps, 'style'>): ReactElement =>
  createElement('svg', props);

/** Rows have many icons, and a browser draws them without the help that phones need. */
export const Icon = memo(function Icon({ name, size = 24, color = palette.icon, style }: IconProps) {
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" style={[styles.icon, style]} aria-hidden>
      <path d={iconPaths[name]} fill={String(color)} />
    </Svg>
  );
});

// Beside a long name a browser would shrink it to a dot.
const styles = StyleSheet.create({ icon: { flexShrink: 0 } });
