import { createAction } from '../../foundation/requestConf';
import { createReducer } from '../createReducer';
import type { Pk, SpaceZone } from '../records';

/** The virtual room that the user is in. */
export interface SpacesState {
  currentSpaceId: Pk | null;
  entryPending: boolean;
  wsConnected: boolean;
  spaceZones: Record<Pk, SpaceZone>;
}

export const spaces = createReducer<SpacesState>(
  { currentSpaceId: null, entryPending: true, wsConnected: false, spaceZones: {} },
  {},
);

export const spaceTutorial = createReducer(
  { knowsCircleLeave: false },
  { SPACE_TUTORIAL_CIRCLE_LEAVE: () => ({ knowsCircleLeave: true }) },
);

export interface SpaceNavState {
  zoneMakerVisible: boolean;
  mainSheetVisible: boolean;
  currentSpaceId: Pk | null;
  ownSpaceId: Pk | null;
  stagedPhotoInfo: unknown;
  stagedRasset: unknown;
  stagedPhotoScale: number;
  stagedZoneId: Pk | null;
  stagedPortalToSpaceId: Pk | null;
  editZone: unknown;
}

export const clearStagedZoneData = createAction('CLEAR_STAGED_ZONE_DATA');
export const setOwnSpaceId = createAction<Pk>('SET_OWN_SPACE_ID');
export const goToOwnSpace = createAction('GO_TO_OWN_SPACE');
export const setCurrentSpaceId = createAction<Pk>('SET_CURRENT_SPACE_ID');
export const setMainSheetVisible = createAction<boolean>('SET_MAIN_SHEET_VISIBLE');

export const spaceNav = createReducer<SpaceNavState>(
  {
    zoneMakerVisible: false,
    mainSheetVisible: false,
    currentSpaceId: null,
    ownSpaceId: null,
    stagedPhotoInfo: null,
    stagedRasset: null,
    stagedPhotoScale: 1,
    stagedZoneId: null,
    stagedPortalToSpaceId: null,
    editZone: null,
  },
  {
    CLEAR_STAGED_ZONE_DATA: state => ({
      ...state,
      zoneMakerVisible: false,
      stagedPortalToSpaceId: null,
      stagedPhotoScale: 1,
      stagedZoneId: null,
      stagedPhotoInfo: null,
      stagedRasset: null,
    }),
    SET_OWN_SPACE_ID: (state, _, { payload }) => ({ ...state, ownSpaceId: payload }),
    SET_CURRENT_SPACE_ID: (state, _, { payload }) => ({
      ...state,
      currentSpaceId: payload,
      mainSheetVisible: state.mainSheetVisible && payload === state.currentSpaceId,
    }),
    SET_MAIN_SHEET_VISIBLE: (state, _, { payload }) => ({ ...state, mainSheetVisible: payload }),
    GO_TO_OWN_SPACE: state => ({ ...state, currentSpaceId: state.ownSpaceId, mainSheetVisible: false }),
  },
);
