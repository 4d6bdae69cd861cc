/*
 * Reports nothing to a service: calls that would report something become records in the exported
 * `sentEvents`. Screen views and identity changes get fixed event names, so a single list shows
 * the order of calls across both services.
 */
import type { Analytics, EventParams } from './types';

export * from './types';

export interface SentEvent {
  service: 'google' | 'product';
  name: string;
  params?: EventParams;
}

const KEPT_EVENTS = 500;

/** What would have been reported, newest last. */
export const sentEvents: SentEvent[] = [];

function keep(event: SentEvent) {
  sentEvents.push(event);
  // The 501st event pushes out the first. The array is changed in place, so whoever imported it
  // keeps seeing the current events.
  if (sentEvents.length > KEPT_EVENTS) sentEvents.shift();
}

export const analytics: Analytics = {
  start() {},
  google: {
    logEvent: (name, params) => keep({ service: 'google', name, params }),
    logScreenView: screenName =>
      keep({ service: 'google', name: 'screen_view', params: { screen_name: screenName } }),
    // Async only because the interface promises a result; the event is in the list before the
    // caller gets its promise.
    setUserId: async id => keep({ service: 'google', name: 'set_user_id', params: { id } }),
    setUserProperty: async (name, value) =>
      keep({ service: 'google', name: 'set_user_property', params: { [name]: value } }),
  },
  product: {
    track: (name, params) => keep({ service: 'product', name, params }),
    setUserId: id => keep({ service: 'product', name: 'set_user_id', params: { id } }),
    reset: () => keep({ service: 'product', name: 'reset' }),
  },
};
