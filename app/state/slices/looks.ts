import { nowIso } from '../../foundation/clock';
import { EMPTY_ARRAY } from '../../foundation/frozen';
import { createAction } from '../../foundation/requestConf';
import { createReducer } from '../createReducer';
import type { IsoTime, Pk } from '../records';

/** One stretch of time during which a person page or a plan was on screen. */
export interface LookRecord {
  content_type: 'Peep' | 'Plan';
  object_id: Pk;
  look_start: IsoTime;
  look_end: IsoTime;
}

export interface LooksState {
  cachedLooks: LookRecord[];
  lastSyncOn: IsoTime | null;
}

export const RECORD_LOOK = 'RECORD_LOOK';
/** A look at a plan also marks the plan as seen, through the entity store. */
export const recordLook = ({ look, shouldSync = false }: { look: LookRecord; shouldSync?: boolean }) => ({
  type: RECORD_LOOK,
  payload: {
    look,
    shouldSync,
    response:
      look.content_type === 'Plan'
        ? { entities: { plans: { [look.object_id]: { seen_on: nowIso() } } } }
        : undefined,
  },
});
export const SYNC_LOOKS = 'SYNC_LOOKS';
export const syncLooks = createAction(SYNC_LOOKS);
export const SYNC_LOOKS_SUCCESS = 'SYNC_LOOKS_SUCCESS';
export const syncLooksSuccess = createAction<{ lastSyncOn: IsoTime; looks: LookRecord[] }>(
  SYNC_LOOKS_SUCCESS,
);

export const looks = createReducer<LooksState>(
  { cachedLooks: EMPTY_ARRAY, lastSyncOn: null },
  {
    [RECORD_LOOK]: (state, { look }) => ({ ...state, cachedLooks: [...state.cachedLooks, look] }),
    // Looks that were recorded during the upload stay for the next one.
    [SYNC_LOOKS_SUCCESS]: (
      state,
      { lastSyncOn, looks: sent }: { lastSyncOn: IsoTime; looks: LookRecord[] },
    ) => {
      const uploaded = new Set(sent);
      return { lastSyncOn, cachedLooks: state.cachedLooks.filter(look => !uploaded.has(look)) };
    },
  },
);
