/*
 * Holds the fixed choices around plans and renames the fields of a picked place for the server.
 */
import type { GooglePlace } from './places';
import { ONE_HOUR_MS } from './timing';

/** A day's answer in a weekly plan story. */
export const PLAN_STATUS_CONFIG = { '': '💤', MAYBE: '🤔', GOING: '🥳' } as const;

export const BUBBLE_TENSES = [
  { name: 'Future', value: 'future' },
  { name: 'Past', value: 'past' },
] as const;

export const planVisibilityConfig = [
  { value: 'PUBLIC', text: 'Public', icon: 'eye' },
  { value: 'FRIENDS', text: 'Friends', icon: 'eye' },
  { value: 'FRIENDS_AND_MATCHES', text: 'Friends + Matches', icon: 'eye' },
] as const;

/**
 * Derived from the list above, so a new entry there widens the type by itself. It needs the list's
 * `as const`, without which this would be any string.
 */
export type PlanVisibility = (typeof planVisibilityConfig)[number]['value'];
export const PLAN_PROMPT_REFRESH_PERIOD_MS = 20 * ONE_HOUR_MS;

/** What the server needs to know of a place. */
export const placeFields = (place: GooglePlace) => ({
  locationPoint: { lng: place.location.longitude, lat: place.location.latitude },
  locationName: place.name,
  address: place.address,
  googlePlaceId: place.placeID,
  placeTypes: place.types,
});
