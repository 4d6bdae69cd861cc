import { nowIso } from '../../foundation/clock';
import { EMPTY_ARRAY } from '../../foundation/frozen';
import { createAction, prepareAction } from '../../foundation/requestConf';
import type { IsoTime, Pk } from '../records';
import { slice } from '../slice';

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

/** A look at a plan also marks the plan as seen, through the entity store. */
export const recordLook = prepareAction(
  'RECORD_LOOK',
  ({ look, shouldSync = false }: { look: LookRecord; shouldSync?: boolean }) => ({
    payload: {
      look,
      shouldSync,
      response:
        look.content_type === 'Plan'
          ? { entities: { plans: { [look.object_id]: { seen_on: nowIso() } } } }
          : undefined,
    },
  }),
);
export const syncLooks = createAction('SYNC_LOOKS');
export const syncLooksSuccess = createAction<{ lastSyncOn: IsoTime; looks: LookRecord[] }>(
  'SYNC_LOOKS_SUCCESS',
);

export const looks = slice<LooksState>({ cachedLooks: EMPTY_ARRAY, lastSyncOn: null }, on => [
  on(recordLook, (state, { look }) => ({ ...state, cachedLooks: [...state.cachedLooks, look] })),
  // Looks that were recorded during the upload stay for the next one.
  on(syncLooksSuccess, (state, { lastSyncOn, looks: sent }) => {
    const uploaded = new Set(sent);
    return { lastSyncOn, cachedLooks: state.cachedLooks.filter(look => !uploaded.has(look)) };
  }),
]);
