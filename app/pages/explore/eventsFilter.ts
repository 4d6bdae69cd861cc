import dayjs from 'dayjs';

import type { GeoPoint } from '../../foundation/places';
import type { UrlParams } from '../../foundation/urls';
import type { Bubble, Pk } from '../../state/records';

export interface EventsFilter {
  datePreset: string;
  /** Days, written as they are called here: 2026-07-04. */
  dateStart?: string | null;
  dateEnd?: string | null;
  bubbleId?: Pk | null;
  orderedChrono: boolean;
  nearbySelected: boolean;
}

const DAY = /^\d{4}-\d\d-\d\d/;

/** The day that a text names, whatever time and zone follow it. */
export const dayOf = (text?: string | null) => text?.match(DAY)?.[0];

/** Midnight of a day on the device's clock, for wording it. */
export const localDay = (day: string) => dayjs(day).toDate();

interface Surroundings {
  city?: Bubble | null;
  here?: GeoPoint | null;
  text: string;
}

function pointOf({ nearbySelected }: EventsFilter, { city, here }: Surroundings) {
  if (city?.latitude && city.longitude) return `${city.latitude},${city.longitude}`;
  return nearbySelected && here ? `${here.lat},${here.lng}` : undefined;
}

export const toEventsQuery = (filter: EventsFilter, surroundings: Surroundings): UrlParams => ({
  bubble: filter.bubbleId || undefined,
  limit: 12,
  verbose: true,
  date_preset: filter.datePreset,
  date_start: dayOf(filter.dateStart),
  date_end: dayOf(filter.dateEnd),
  around_point: pointOf(filter, surroundings),
  ordering: filter.orderedChrono ? 'chrono' : undefined,
  q: surroundings.text || undefined,
});

const NO_DATES = { dateStart: null, dateEnd: null };

/** What a press on "Upcoming" changes. */
export const toggleUpcoming = ({ orderedChrono }: EventsFilter): Partial<EventsFilter> => ({
  orderedChrono: !orderedChrono,
  datePreset: 'ALL',
  ...NO_DATES,
});

/** What a press on a period changes: a chosen one is let go. */
export const togglePreset = ({ datePreset }: EventsFilter, key: string): Partial<EventsFilter> => ({
  datePreset: datePreset === key ? 'ALL' : key,
  orderedChrono: false,
  ...NO_DATES,
});

export const customRange = (dateStart: string, dateEnd: string): Partial<EventsFilter> => ({
  datePreset: 'CUSTOM',
  orderedChrono: false,
  dateStart,
  dateEnd,
});
