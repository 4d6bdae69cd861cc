/*
 * Lays out a live room and ties its socket to the lifetime of the component. Measured sizes flow
 * from the floor and the control bar into the overlays: the pane size goes to the floor, the
 * stream and the zone stager, and the height of the controls becomes the bottom offset of what
 * must stay above them. The modals take no props here and decide from the store whether they show.
 */
import { useEffect } from 'react';
import { StatusBar, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { disconnect } from '../../api/socket/actions';
import { Voredivo } from '../../Components/festive/Voredivo';
import { Boundary } from '../../Components/frame/Boundary';
import { UnseenText } from '../../Components/texts/UnseenText';
import getEnvironment from '../../foundation/environment';
import { CLIP } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import { useOnAppForeground } from '../../hooks/appState';
import { useComponentHeight, useComponentSize } from '../../hooks/layout';
import { useTSelector } from '../../hooks/useTSelector';
import { nativeModules } from '../../platform/nativeModules';
import { push } from '../../platform/push';
import type { Pk } from '../../state/records';
import { getLivestreamData } from '../../state/selectors/spaces';
import { spaceConnect } from '../../state/slices/spaces';
import { Room } from './circle/Room';
import { ZoneMakerModal } from './decorate/ZoneMakerModal';
import { ZoneStager } from './decorate/ZoneStager';
import { SpaceArea } from './floor/SpaceArea';
import { InfoLogViewer } from './InfoLogViewer';
import { PeepSpaceModal } from './PeepSpaceModal';
import { SapMainSheetContainer } from './sheet/SapMainSheetContainer';
import { SpaceActionModal } from './SpaceActionModal';
import { SpaceControls } from './SpaceControls';
import { SpaceEntryway } from './SpaceEntryway';
import { SpacePermissionsModal } from './SpacePermissionsModal';
import { SpaceSelfMenu } from './SpaceSelfMenu';
import { LivestreamTile } from './stream/LivestreamTile';
import { VolumeWidget } from './stream/VolumeWidget';

/**
 * Width divided by height, so a stream 360 wide is 202.5 high.
 */
const STREAM_SHAPE = 16 / 9;
/** A row of video tiles with the space around it. */
const TILES_HEIGHT = 280;

/** Holds the room's socket for as long as the room is shown. */
function useConnection(spaceId: Pk) {
  const dispatch = useDispatch();
  const isConnected = useTSelector(({ spaces }) => spaces.wsConnected);
  // When spaceId changes, the cleanup runs before the next connect, so the old room is
  // disconnected and its audio ended before the new socket is requested.
  useEffect(() => {
    dispatch(spaceConnect(spaceId));
    return () => {
      dispatch(disconnect());
      nativeModules.audio.endRoom();
    };
  }, [spaceId, dispatch]);
  // Coming back to the foreground reconnects only if the store says that the connection is gone,
  // so a socket that survived is left alone.
  useOnAppForeground(() => {
    if (!isConnected) dispatch(spaceConnect(spaceId));
  });
  // Reconnects after a sleep whatever wsConnected says. The arrow hands the result of onReturn
  // back to React as the effect's cleanup, and void keeps the callback from returning the
  // dispatched action.
  useEffect(
    () => push.onReturn(hasSlept => void (hasSlept && dispatch(spaceConnect(spaceId)))),
    [spaceId, dispatch],
  );
}

/** A live room: the floor, and everything that lies over it. */
export function SpaceContainer({ spaceId }: { spaceId: Pk }) {
  useConnection(spaceId);
  const { width: windowWidth } = useWindowDimensions();
  // Has no value until the floor has reported its layout, so readers must allow for a missing
  // pane.
  const [pane, onPaneLayout] = useComponentSize();
  const [controlsHeight, onControlsLayout] = useComponentHeight(0);
  const name = useTSelector(({ spaces }) => spaces.space?.name ?? 'Live room');
  const hasEntered = useTSelector(({ spaces }) => spaces.selfPeepSpaceId !== null);
  const isSheetOpen = useTSelector(({ spaceNav }) => spaceNav.mainSheetVisible);
  const hasStream = useTSelector(state => !!getLivestreamData(state));
  const aboveControls = { bottom: controlsHeight };
  // In a wide window the tiles would be pushed down over the controls.
  const lowestTop = (pane?.height ?? 0) - TILES_HEIGHT;
  // The tiles start where the stream ends, but no lower than lowestTop. With a pane 700 high,
  // lowestTop is 420: a window 390 wide gives min(219.4, 420), about 219, and one 1280 wide gives
  // min(720, 420), so 420. Without a stream this is false, which a style array ignores.
  const belowStream = hasStream && { top: Math.min(windowWidth / STREAM_SHAPE, lowestTop), zIndex: 2 };
  return (
    <View style={styles.room}>
      <UnseenText role="heading">{name}</UnseenText>
      <StatusBar hidden={!isSheetOpen} barStyle="light-content" animated />
      <SpaceArea pane={pane} onLayout={onPaneLayout} />
      <Boundary name="the stream">
        <LivestreamTile pane={pane} />
      </Boundary>
      <SpaceControls onLayout={onControlsLayout} />
      {hasEntered && <Voredivo />}
      <Room style={[aboveControls, belowStream]} />
      <InfoLogViewer style={[styles.ticker, styles.overTiles, aboveControls]} />
      <ZoneStager pane={pane} style={[styles.overTiles, aboveControls]} />
      <SpacePermissionsModal />
      <SpaceActionModal />
      <PeepSpaceModal />
      <SpaceSelfMenu />
      {!getEnvironment.justSpaces && (
        <SapMainSheetContainer>
          {isSheetOpen && <SpaceEntryway spaceId={spaceId} actionsVisible={false} />}
        </SapMainSheetContainer>
      )}
      <ZoneMakerModal />
      <VolumeWidget style={[styles.volume, aboveControls]} />
    </View>
  );
}

/**
 * The zIndex values form one scale with those set elsewhere: 2 for the tiles below a stream, 3 for
 * the ticker and the zone stager, 5 for the volume and 6 for the profile card.
 */
const styles = StyleSheet.create({
  room: { flex: 1, alignItems: 'center', overflow: CLIP, backgroundColor: palette.background },
  ticker: { position: 'absolute', right: 0 },
  overTiles: { zIndex: 3 },
  volume: { zIndex: 5 },
});
