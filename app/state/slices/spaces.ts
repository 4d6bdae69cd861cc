import { createAction } from '../../foundation/requestConf';
import type { Pk, SpaceZone } from '../records';
import { slice } from '../slice';

/** The virtual room that the user is in. */
export interface SpacesState {
  currentSpaceId: Pk | null;
  entryPending: boolean;
  wsConnected: boolean;
  spaceZones: Record<Pk, SpaceZone>;
}

export const spaces = slice<SpacesState>(
  { currentSpaceId: null, entryPending: true, wsConnected: false, spaceZones: {} },
  () => [],
);

export const spaceTutorialCircleLeave = createAction('SPACE_TUTORIAL_CIRCLE_LEAVE');
export const spaceTutorial = slice({ knowsCircleLeave: false }, on => [
  on(spaceTutorialCircleLeave, { knowsCircleLeave: true }),
]);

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

export const spaceNav = slice<SpaceNavState>(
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
  on => [
    on(clearStagedZoneData, {
      zoneMakerVisible: false,
      stagedPortalToSpaceId: null,
      stagedPhotoScale: 1,
      stagedZoneId: null,
      stagedPhotoInfo: null,
      stagedRasset: null,
    }),
    on(setOwnSpaceId, (state, ownSpaceId) => ({ ...state, ownSpaceId })),
    on(setCurrentSpaceId, (state, currentSpaceId) => ({
      ...state,
      currentSpaceId,
      mainSheetVisible: state.mainSheetVisible && currentSpaceId === state.currentSpaceId,
    })),
    on(setMainSheetVisible, (state, mainSheetVisible) => ({ ...state, mainSheetVisible })),
    on(goToOwnSpace, state => ({ ...state, currentSpaceId: state.ownSpaceId, mainSheetVisible: false })),
  ],
);
