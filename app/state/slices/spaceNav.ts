import { createAction } from '../../foundation/requestConf';
import type { Photo, Pk, Rasset } from '../records';
import { slice } from '../slice';

/** A photo that waits for its place in a room. */
export interface StagedPhoto {
  width: number;
  height: number;
  /** The server's record of it. */
  photo?: Photo;
}

/** Which room is open, and what its user is about to place in it. */
export interface SpaceNavState {
  currentSpaceId: Pk | null;
  ownSpaceId: Pk | null;
  mainSheetVisible: boolean;
  zoneMakerVisible: boolean;
  stagedPhotoInfo: StagedPhoto | null;
  stagedRasset: Rasset | null;
  /** Chosen by pinching the staged picture. */
  stagedPhotoScale: number;
  stagedPortalToSpaceId: Pk | null;
  /** The zone that is being edited. */
  stagedZoneId: Pk | null;
}

const nothingChosen = { stagedPhotoInfo: null, stagedRasset: null, stagedPortalToSpaceId: null };

const nothingStaged = {
  ...nothingChosen,
  zoneMakerVisible: false,
  stagedPhotoScale: 1,
  stagedZoneId: null,
} satisfies Partial<SpaceNavState>;

const initialState: SpaceNavState = {
  ...nothingStaged,
  currentSpaceId: null,
  ownSpaceId: null,
  mainSheetVisible: false,
};

export const setMainSheetVisible = createAction<boolean>('SET_MAIN_SHEET_VISIBLE');
export const setCurrentSpaceId = createAction<Pk>('SET_CURRENT_SPACE_ID');
export const goToOwnSpace = createAction('GO_TO_OWN_SPACE');
export const setOwnSpaceId = createAction<Pk>('SET_OWN_SPACE_ID');
export const clearStagedZoneData = createAction('CLEAR_STAGED_ZONE_DATA');
export const setStagedPortalToSpaceId = createAction<Pk>('SET_STAGED_PORTAL_TO_SPACE_ID');
export const setZoneMakerVisible = createAction<boolean>('SET_ZONE_MAKER_VISIBLE');
export const setStagedPhotoInfo = createAction<{ photoInfo: StagedPhoto | null }>('SET_STAGED_PHOTO_INFO');
export const setStagedRasset = createAction<Rasset | null>('SET_STAGED_RASSET');
export const zoneRemove = createAction<{ spaceZoneId: Pk }>('ZONE_REMOVE');
export const editZone = createAction<Pk>('EDIT_ZONE');
export const setStagedPhotoScale = createAction<number>('SET_STAGED_PHOTO_SCALE');
export const clearSpaceNav = createAction('CLEAR_SPACE_NAV');

export const spaceNav = slice<SpaceNavState>(initialState, on => [
  on(setMainSheetVisible, (state, mainSheetVisible) => ({ ...state, mainSheetVisible })),
  on(setCurrentSpaceId, (state, currentSpaceId) => ({
    ...state,
    currentSpaceId,
    mainSheetVisible: state.mainSheetVisible && currentSpaceId === state.currentSpaceId,
  })),
  on(goToOwnSpace, state => ({ ...state, currentSpaceId: state.ownSpaceId, mainSheetVisible: false })),
  on(setOwnSpaceId, (state, ownSpaceId) => ({ ...state, ownSpaceId })),
  on(clearStagedZoneData, nothingStaged),
  // Whoever has chosen what to place goes back to the room to place it, and nothing that they chose before.
  on(setStagedPortalToSpaceId, (state, stagedPortalToSpaceId) => ({
    ...state,
    ...nothingChosen,
    stagedPortalToSpaceId,
    zoneMakerVisible: false,
  })),
  on(setZoneMakerVisible, (state, zoneMakerVisible) => ({ ...state, zoneMakerVisible })),
  on(setStagedPhotoInfo, (state, { photoInfo }) => ({
    ...state,
    ...(photoInfo && nothingChosen),
    stagedPhotoInfo: photoInfo,
    zoneMakerVisible: state.zoneMakerVisible && !photoInfo,
  })),
  on(setStagedRasset, (state, stagedRasset) => ({
    ...state,
    ...(stagedRasset && nothingChosen),
    stagedRasset,
    zoneMakerVisible: state.zoneMakerVisible && !stagedRasset,
  })),
  on(zoneRemove, { stagedZoneId: null }),
  on(editZone, (state, stagedZoneId) => ({ ...state, stagedZoneId })),
  on(setStagedPhotoScale, (state, stagedPhotoScale) => ({ ...state, stagedPhotoScale })),
  on(clearSpaceNav, () => initialState),
]);

export const spaceTutorialCircleLeave = createAction('SPACE_TUTORIAL_CIRCLE_LEAVE');

/** While it is true, a step out of one's circle needs no question. */
export const spaceTutorial = slice({ knowsCircleLeave: false }, on => [
  on(spaceTutorialCircleLeave, { knowsCircleLeave: true }),
]);
