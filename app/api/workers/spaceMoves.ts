import { Platform } from 'react-native';
import { call, put, select, take } from 'typed-redux-saga';

import { confirm } from '../../foundation/alert';
import { PLAIN_FAILURE } from '../../foundation/errors';
import { ptInCircle, type Point, type Size } from '../../foundation/geometry';
import { triggerHaptic } from '../../foundation/haptics';
import { getSpacePermissionStatus } from '../../foundation/permissions';
import type { RootState } from '../../state/rootReducer';
import { getActiveCircle, getCircleObjs } from '../../state/selectors/spaces';
import { enqueueGlobalSnack } from '../../state/slices/globalSnacks';
import { clearStagedZoneData, setCurrentSpaceId, type SpaceNavState } from '../../state/slices/spaceNav';
import {
  spaceMove,
  spacePermAccepted,
  spacePermModalHide,
  spacePermModalShow,
  spacesClearStore,
} from '../../state/slices/spaces';
import { send } from '../socket/actions';

const PORTAL_SIZE = 150;

/** Asks the server for something. While the line is away the user reads that nothing will come of it. */
export function* order(command: string, payload: object) {
  const isConnected = yield* select(({ spaces }: RootState) => spaces.wsConnected);
  yield* put(isConnected ? send({ command, payload }) : enqueueGlobalSnack({ text: PLAIN_FAILURE }));
  return isConnected;
}

const centredOn = ({ x, y }: Point, { width, height }: Size) => ({
  origin: { x: x - width / 2, y: y - height / 2 },
  width,
  height,
});

/** The zone that waits for its place, as the server wants it; nothing when none does. */
function toStagedZone(staged: SpaceNavState, location: Point) {
  const { stagedPortalToSpaceId, stagedPhotoInfo, stagedRasset, stagedPhotoScale: scale } = staged;
  if (stagedPortalToSpaceId)
    return {
      destination_space: stagedPortalToSpaceId,
      ...centredOn(location, { width: PORTAL_SIZE, height: PORTAL_SIZE }),
      zone_type: 'portal',
      circular: true,
    };
  const picture = (width: number, height: number) => ({
    ...centredOn(location, { width: width * scale, height: height * scale }),
    zone_type: 'image',
  });
  if (stagedPhotoInfo?.photo)
    return {
      photo: stagedPhotoInfo.photo.pk,
      ...picture(stagedPhotoInfo.width, stagedPhotoInfo.height),
    };
  return (
    stagedRasset && {
      rasset: stagedRasset.pk,
      ...picture(stagedRasset.image_width, stagedRasset.image_height),
    }
  );
}

/** Whether the user lets the people of a circle see and hear them. A question that is left open ends with the room. */
function* askPermissions() {
  const { allPermissionsAccepted } = yield* call(getSpacePermissionStatus);
  if (allPermissionsAccepted) return true;
  yield* put(spacePermModalShow());
  const answers = [spacePermAccepted, spacePermModalHide, spacesClearStore, setCurrentSpaceId];
  const { type } = yield* take(answers.map(answer => answer.type));
  return type === spacePermAccepted.type;
}

const askToLeaveCircle = () =>
  confirm({
    title: Platform.OS === 'ios' ? '🥺' : '😯',
    text: 'Tapping here takes you outside of the Circle',
    confirm: 'ok',
    cancel: 'cancel',
  });

function* mayMoveTo(location: Point) {
  const circle = yield* select(getActiveCircle);
  if (circle) {
    const knowsCircleLeave = yield* select(({ spaceTutorial }: RootState) => spaceTutorial.knowsCircleLeave);
    const staysInside = ptInCircle(location, circle.center, circle.radius);
    return knowsCircleLeave || staysInside || (yield* call(askToLeaveCircle));
  }
  const circles = yield* select(getCircleObjs);
  const entersCircle = circles.some(({ center, radius }) => ptInCircle(location, center, radius));
  return !entersCircle || (yield* askPermissions());
}

/** A touch of the floor: places what waits for its place, or else leads there. */
export function* onSpaceMove({ payload: { location } }: ReturnType<typeof spaceMove>) {
  const zone = toStagedZone(yield* select(({ spaceNav }: RootState) => spaceNav), location);
  if (zone) {
    // It waits for its place until there is a line.
    if (yield* order('zone_edit', zone)) yield* put(clearStagedZoneData());
  } else if (yield* mayMoveTo(location)) {
    yield* put(send({ command: 'move', payload: { location } }));
  }
}

/** A command that puts the user before a camera. */
export const onCircleCommand = (command: 'circle_join' | 'circle_create') =>
  function* () {
    triggerHaptic('impactMedium');
    if (yield* askPermissions()) yield* order(command, {});
  };
