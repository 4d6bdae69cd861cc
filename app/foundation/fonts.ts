import { Platform } from 'react-native';

// Browsers and iPhones bring their own text face; the title face comes with the app.
export const FONT_SYSTEM = Platform.select({
  ios: 'System',
  android: 'Roboto',
  default: 'system-ui, sans-serif',
});
export const FONT_SYSTEM_MEDIUM = Platform.select({
  ios: 'System',
  android: 'sans-serif-medium',
  default: 'system-ui, sans-serif',
});
export const FONT_EMO_SEMIBOLD = 'Dosis-SemiBold';
