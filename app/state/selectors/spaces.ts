import { serverNow } from '../../foundation/clock';
import getEnvironment from '../../foundation/environment';
import { rectDistance } from '../../foundation/geometry';
import type { Space, SpaceZone } from '../records';
import type { RootState } from '../rootReducer';
import { createDeepEqualSelector, createMultiCacheSelector } from './creators';

export const selectCurrentSpace = ({ spaces }: RootState) => spaces.space;
export const selectCurrentSpaceName = ({ spaces }: RootState) => spaces.space?.name;
/** The room that the screen is about. */
export const selectCurrentSpaceId = ({ spaceNav }: RootState) => spaceNav.currentSpaceId;
export const selectZoneMakerVisible = ({ spaceNav }: RootState) => spaceNav.zoneMakerVisible;
/** Where there is nothing but rooms, whoever leaves one comes to their own, and out of the app from there. */
export const selectLeavesApp = ({ spaceNav: { currentSpaceId, ownSpaceId } }: RootState) =>
  getEnvironment.justSpaces && (!ownSpaceId || currentSpaceId === ownSpaceId);
/** Somebody else may remove it meanwhile. */
export const selectEditedZoneId = ({ spaceNav: { stagedZoneId }, spaces }: RootState) =>
  stagedZoneId && spaces.spaceZones[stagedZoneId] ? stagedZoneId : null;
/** Something waits for its place, or is being edited. */
export const selectZoneStagerVisible = (state: RootState) =>
  !!(
    state.spaceNav.stagedPhotoInfo ??
    state.spaceNav.stagedPortalToSpaceId ??
    selectEditedZoneId(state) ??
    state.spaceNav.stagedRasset
  );
export const getSelfPeepSpaceId = ({ spaces }: RootState) => spaces.selfPeepSpaceId;
export const getLivestreamData = ({ spaces }: RootState) => spaces.space?.livestream_data;

const selectPeepSpaces = ({ spaces }: RootState) => spaces.peepSpaces;
const selectCircles = ({ spaces }: RootState) => spaces.circles;
const selectZones = ({ spaces }: RootState) => spaces.spaceZones;

// The ids stay the same list for as long as nobody comes or goes, whatever becomes of the records.
const keysOf = (table: (state: RootState) => object) =>
  createDeepEqualSelector([state => Object.keys(table(state))], keys => keys);
const selectPeepSpaceKeys = keysOf(selectPeepSpaces);
const selectCircleKeys = keysOf(selectCircles);
const selectZoneKeys = keysOf(selectZones);

/** Whether a room's time has begun and not ended. */
export function isOpenAt({ open_period: period }: Space, timeMs: number): boolean {
  if (!period) return true;
  const { lower, upper } = period;
  return !!lower && !!upper && Date.parse(lower) < timeMs && timeMs < Date.parse(upper);
}

/** Found out when the record changes: the passing of time alone opens and closes nothing. */
export const selectCurrentSpaceIsOpen = createMultiCacheSelector(
  [selectCurrentSpace],
  space => !!space && isOpenAt(space, serverNow()),
);

export const getOtherPeepSpaceIds = createMultiCacheSelector(
  [selectPeepSpaceKeys, getSelfPeepSpaceId],
  (keys, self) => keys.map(Number).filter(pk => pk !== self),
);
/** @public */
export const getNumPeepsInSpace = (state: RootState) => selectPeepSpaceKeys(state).length;
/** @public */
export const getNumCircles = (state: RootState) => selectCircleKeys(state).length;

export const getSelfPeepSpace = ({ spaces }: RootState) =>
  spaces.selfPeepSpaceId === null ? undefined : spaces.peepSpaces[spaces.selfPeepSpaceId];
export const getAudioMode = (state: RootState) => getSelfPeepSpace(state)?.audio_mode ?? null;
export const getActiveCircleId = (state: RootState) => getSelfPeepSpace(state)?.active_circle_id ?? null;

/** The circle that the user stands in. */
export function getActiveCircle(state: RootState) {
  const id = getActiveCircleId(state);
  return id === null ? null : state.spaces.circles[id];
}

export const getIsSelfCircleHost = (state: RootState) => {
  const circle = getActiveCircle(state);
  return !!circle && circle.host_ps === state.spaces.selfPeepSpaceId;
};
/** In a circle its host decides whether people talk. */
export const getAudioModeControlsEnabled = (state: RootState) =>
  !getActiveCircle(state) || getIsSelfCircleHost(state);

// As texts, so "10" comes before "9": what is drawn later lies on top, on all devices alike.
export const getSortedCircleIds = createMultiCacheSelector([selectCircleKeys], keys => keys.toSorted());
export const getSortedSpaceZoneIds = createMultiCacheSelector([selectZoneKeys], keys => keys.toSorted());
// What has no place is nowhere.
export const getCircleObjs = createMultiCacheSelector([getSortedCircleIds, selectCircles], (ids, circles) =>
  ids.map(id => circles[Number(id)]).filter(({ center }) => center),
);
export const getSpaceZones = createMultiCacheSelector([selectZones], zones =>
  Object.values(zones).filter(({ origin }) => origin),
);

const isVideo = ({ zone_type }: SpaceZone) => zone_type === 'video';
export const getHasVideoZone = (state: RootState) => getSpaceZones(state).some(isVideo);

/** The place of the stream that is nearest to the user, however far that is. */
export const getClosestVideoZone = createMultiCacheSelector(
  [getSpaceZones, getSelfPeepSpace],
  (zones, self): SpaceZone | null => {
    if (!self?.location) return null;
    const distanceTo = ({ origin, width, height }: SpaceZone) =>
      rectDistance({ min: origin, max: { x: origin.x + width, y: origin.y + height } }, self.location);
    return zones
      .filter(isVideo)
      .reduce<SpaceZone | null>(
        (best, zone) => (best && distanceTo(best) <= distanceTo(zone) ? best : zone),
        null,
      );
  },
);
