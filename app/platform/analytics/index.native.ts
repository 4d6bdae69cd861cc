/*
 * Forwards analytics calls to two native SDKs: the `google` half goes to Firebase, the `product`
 * half to Amplitude. Events and screen views discard what the SDK returns, so a caller can neither
 * await them nor see them fail.
 */
import * as amplitude from '@amplitude/analytics-react-native';
import {
  getAnalytics,
  logEvent,
  logScreenView,
  setUserId,
  setUserProperty,
} from '@react-native-firebase/analytics';

import type { Analytics } from './types';

export * from './types';

export const analytics: Analytics = {
  // Without a key Amplitude is not initialised; Firebase takes no part in this call either way.
  start: productKey => void (productKey && amplitude.init(productKey)),
  google: {
    logEvent: (name, params) => void logEvent(getAnalytics(), name, params),
    logScreenView: screenName =>
      void logScreenView(getAnalytics(), { screen_name: screenName, screen_class: screenName }),
    setUserId: id => setUserId(getAnalytics(), id),
    setUserProperty: (name, value) => setUserProperty(getAnalytics(), name, value),
  },
  product: {
    track: (name, params) => void amplitude.track(name, params),
    setUserId: id => amplitude.setUserId(id),
    reset: () => amplitude.reset(),
  },
};
