import { Platform } from 'react-native';

// Browsers and phones bring their own text face; the title face comes with the app.
export const FONT_SYSTEM = Platform.select({ android: 'Roboto', default: 'System' });
export const FONT_SYSTEM_MEDIUM = Platform.select({ android: 'sans-serif-medium', default: 'System' });
export const FONT_EMO_SEMIBOLD = 'Dosis-SemiBold';
