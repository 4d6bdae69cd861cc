import { ActivityIndicator, type ActivityIndicatorProps } from 'react-native';

import { palette } from '../../foundation/theme';

export const OkoActivityIndicator = (props: ActivityIndicatorProps) => (
  <ActivityIndicator size="small" color={palette.textMedium} accessibilityLabel="Loading" {...props} />
);
