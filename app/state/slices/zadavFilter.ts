/*
 * Holds the filter of the map: kind of entry, period, own entries only, search text and hotness
 * range. Each update action changes its own part and leaves the others, and a reset restores the
 * starting values. The period is either a preset or a span of days, and the reducer keeps the two
 * from mixing.
 */
import { createAction } from '../../foundation/requestConf';
import { slice } from '../slice';

/** Their order is that of the buttons. */
export const ZADAV_DATE_PRESETS = {
  TODAY: 'today',
  TOMORROW: 'tomorrow',
  WEEK_CURRENT: 'this week',
  WEEK_NEXT: 'next week',
  ALL: 'all',
  PAST: 'past',
} as const;
export type ZadavDatePreset = keyof typeof ZADAV_DATE_PRESETS;
export const DEFAULT_ZADAV_DATE_PRESET: ZadavDatePreset = 'WEEK_CURRENT';

/** What the map shows. */
export interface ZadavFilterState {
  /**
   * Null is the starting value, with neither kind chosen.
   */
  entityType: 'plans' | 'places' | null;
  datePreset: ZadavDatePreset;
  /** The first and the last of some days that no preset has. */
  dateStart: string | null;
  /**
   * Given together with `dateStart` in one action, and null while a preset applies.
   */
  dateEnd: string | null;
  onlyOwn: boolean;
  searchText: string;
  hotnessRange: readonly [number, number];
}

export const initialState: ZadavFilterState = {
  entityType: null,
  datePreset: DEFAULT_ZADAV_DATE_PRESET,
  dateStart: null,
  dateEnd: null,
  onlyOwn: false,
  searchText: '',
  hotnessRange: [0, 160],
};

export const zadavFilterReset = createAction('ZADAV_FILTER_RESET');
/**
 * Takes a preset or both dates. The reducer first resets all three fields, then lays the payload
 * over them: TOMORROW empties the dates, while two dates put the preset at ALL.
 */
export const updateFilterPeriod = createAction<
  Pick<ZadavFilterState, 'datePreset'> | Pick<ZadavFilterState, 'dateStart' | 'dateEnd'>
>('UPDATE_ZADAV_FILTER_PERIOD');
export const updateFilterEntityType = createAction<Pick<ZadavFilterState, 'entityType'>>(
  'UPDATE_ZADAV_FILTER_ENTITY_TYPE',
);
export const updateFilterOnlyOwn = createAction<Pick<ZadavFilterState, 'onlyOwn'>>(
  'UPDATE_ZADAV_FILTER_ONLY_OWN',
);
export const updateZadavFilterSearchText = createAction<Pick<ZadavFilterState, 'searchText'>>(
  'UPDATE_ZADAV_FILTER_SEARCH_TEXT',
);
/**
 * The payload is the pair itself, not an object with a `hotnessRange` field as in the neighbouring
 * actions.
 */
export const updateZadavFilterHotnessRange = createAction<readonly [number, number]>(
  'UPDATE_ZADAV_FILTER_HOTNESS_RANGE',
);

export const zadavFilter = slice<ZadavFilterState>(initialState, on => [
  on(zadavFilterReset, initialState),
  on(updateFilterPeriod, (state, period) => ({
    ...state,
    datePreset: 'ALL',
    dateStart: null,
    dateEnd: null,
    ...period,
  })),
  on(updateFilterEntityType, (state, { entityType }) => ({ ...state, entityType })),
  on(updateFilterOnlyOwn, (state, { onlyOwn }) => ({ ...state, onlyOwn })),
  on(updateZadavFilterSearchText, (state, { searchText }) => ({ ...state, searchText })),
  on(updateZadavFilterHotnessRange, (state, hotnessRange) => ({ ...state, hotnessRange })),
]);
