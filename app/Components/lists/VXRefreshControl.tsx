/*
 * Gives the gesture handler's refresh control the app's colours. The caller's props are spread
 * last, so they win over these defaults.
 */
import { Platform, type RefreshControlProps } from 'react-native';
import { RefreshControl } from 'react-native-gesture-handler';

import { palette, ZEPHORA_COLORS } from '../../foundation/theme';

export const VXRefreshControl = (props: RefreshControlProps) => (
  <RefreshControl
    colors={[...ZEPHORA_COLORS]}
    tintColor={Platform.OS === 'ios' ? palette.textMedium : palette.primary}
    progressBackgroundColor={palette.surface}
    {...props}
  />
);
