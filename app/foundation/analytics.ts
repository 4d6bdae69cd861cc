import { analytics, type EventParams } from '../platform/analytics';

/** The one way to report what a user does; both services get it alike. */
export function sendEventWithName(name: string, params?: EventParams) {
  analytics.google.logEvent(name, params);
  analytics.product.track(name, params);
}

export function logScreenView(screenName: string) {
  analytics.google.logScreenView(screenName);
  analytics.product.track('VXScreenView', { screenName });
}

// User properties of the analytics service
export const FIREBASE_PK_USER_PROPERTY_KEY = 'pk';
export const FIREBASE_HAS_EVEN_PK_USER_PROPERTY_KEY = 'hasEvenPk';
export const FIREBASE_ANDROID_VERSION_CODE_USER_PROPERTY_KEY = 'versionCodeAndroid';
