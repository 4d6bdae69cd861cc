import { useEffect, useLayoutEffect } from 'react';
import { useDispatch } from 'react-redux';

import getEnvironment from '../../foundation/environment';
import { useBackButton } from '../../hooks/useBackButton';
import { useTSelector } from '../../hooks/useTSelector';
import type { ScreenProps } from '../../navigation/screenProps';
import type { Pk } from '../../state/records';
import { selectCurrentSpaceId, selectCurrentSpaceIsOpen } from '../../state/selectors/spaces';
import { clearSpaceNav, clearStagedZoneData, setCurrentSpaceId } from '../../state/slices/spaceNav';
import { setEntryPending, spaceLeave, spacesClearStore } from '../../state/slices/spaces';
import { SpaceContainer } from './SpaceContainer';
import { SpaceEntryway } from './SpaceEntryway';

/** Makes a room the current one for as long as it is on the screen. */
function useVisit(spaceId: Pk) {
  const dispatch = useDispatch();
  useEffect(() => {
    dispatch(setCurrentSpaceId(spaceId));
    return () => {
      dispatch(spacesClearStore());
      // Where there is nothing but rooms, that state also knows which is the user's own.
      dispatch(getEnvironment.justSpaces ? clearStagedZoneData() : clearSpaceNav());
      dispatch(setEntryPending(false));
    };
  }, [spaceId, dispatch]);
}

/** An open room is entered at once. Whoever had to wait at the entrance enters by a press alone. */
function useOpenDoor() {
  const dispatch = useDispatch();
  const isKnown = useTSelector(({ spaces }) => !!spaces.space);
  const wasOpen = useTSelector(state => state.spaces.entryPending && selectCurrentSpaceIsOpen(state));
  useLayoutEffect(() => {
    if (isKnown && wasOpen) dispatch(setEntryPending(false));
    // eslint-disable-next-line react/exhaustive-deps -- time that passes, or another record, opens no door
  }, [isKnown, dispatch]);
}

export function SpaceAuthWrapper({ spaceId, actionsVisible }: { spaceId: Pk; actionsVisible: boolean }) {
  useVisit(spaceId);
  useOpenDoor();
  const isCurrent = useTSelector(selectCurrentSpaceId) === spaceId;
  const isWaiting = useTSelector(({ spaces }) => spaces.entryPending);
  // What the last visit left behind must not open this room's socket.
  if (!isCurrent) return null;
  return isWaiting ? (
    <SpaceEntryway key={spaceId} spaceId={spaceId} actionsVisible={actionsVisible} />
  ) : (
    <SpaceContainer spaceId={spaceId} />
  );
}

/** A live room, or its entrance. */
export default function SpacePage({ route }: ScreenProps<'space'>) {
  const { spaceId = 0, actionsVisible = true, fromId } = route.params ?? {};
  const dispatch = useDispatch();
  const isWaiting = useTSelector(({ spaces }) => spaces.entryPending);
  useBackButton(isWaiting && !!fromId, () => dispatch(spaceLeave()));
  return <SpaceAuthWrapper spaceId={spaceId} actionsVisible={actionsVisible} />;
}
