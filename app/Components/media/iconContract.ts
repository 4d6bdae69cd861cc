/*
 * Takes the icon names from the keys of the path table, so that the two can't drift apart.
 */
import type { ColorValue, StyleProp, ViewStyle } from 'react-native';

import { iconPaths } from './iconPaths';

export type IconName = keyof typeof iconPaths;

/**
 * Inherited keys such as toString don't pass as icons.
 */
export const isIconName = (name?: string | null): name is IconName =>
  !!name && Object.hasOwn(iconPaths, name);

export interface IconProps {
  name: IconName;
  size?: number;
  color?: ColorValue;
  style?: StyleProp<ViewStyle>;
}
