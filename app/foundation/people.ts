/*
 * Holds the choices for gender and the limits for age, distance and repeated prompts.
 */
import { DAY_MS } from './timing';

export const GENDER_CHOICES = [
  { label: 'Woman', value: 'f' },
  { label: 'Man', value: 'm' },
  { label: 'Non-binary', value: 'o' },
] as const;

export const GENDER_FILTER = [
  { label: 'All', value: '' },
  { label: 'Women', value: 'f' },
  { label: 'Men', value: 'm' },
] as const;

export const FRIEND_COUNT_MILESTONE_1 = 5;
export const PEEP_MIN_AGE = 18;
export const PEEP_AGE_RANGE_FILTER: readonly [number, number] = [18, 100];
export const POTENTIALS_MILES_AWAY_MIN = 2;
export const POTENTIALS_MILES_AWAY_MAX = 250;
export const POTENTIALS_MILES_AWAY_DEFAULT = 250;
/**
 * In seconds, 43,200 of them, unlike the period on the next line, which is in milliseconds.
 */
export const CONTACT_UPLOAD_FREQUENCY_SECONDS = 12 * 60 * 60;
export const FRIEND_ADD_PROMPT_REFRESH_PERIOD_MS = 7 * DAY_MS;
export const OKO_PK = 68;
