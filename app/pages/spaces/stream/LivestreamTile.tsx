/*
 * Decides where the stream stands and how large it is. Docked, it takes the size of the closest
 * video zone and adds the area's offset to the zone's origin; without a zone, or when popped out,
 * it has a default size near the top and can be dragged. Glide gets the place, MovableWrapper
 * handles the dragging, and LivestreamPlayer fills the box.
 */
import { useEffect, useRef } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';

import type { Size } from '../../../foundation/geometry';
import { DEFAULT_SPACE_LIVESTREAM_HEIGHT, DEFAULT_SPACE_LIVESTREAM_WIDTH } from '../../../foundation/styles';
import { useTSelector } from '../../../hooks/useTSelector';
import { isEqual } from '../../../state/equality';
import { getClosestVideoZone, getLivestreamData } from '../../../state/selectors/spaces';
import { Glide } from '../floor/Glide';
import { useAreaOffset } from '../floor/useAreaOffset';
import { MovableWrapper, type Movable } from '../MovableWrapper';
import { LivestreamPlayer } from './LivestreamPlayer';

const MARGIN = 32;
const PADDING = 4;

/** The stream: in its place on the floor, with which it moves, or as a tile that can be dragged. */
export function LivestreamTile({ pane }: { pane: Size | null }) {
  // Compared by content, since the player looks its address up again when it gets another object.
  const data = useTSelector(getLivestreamData, isEqual);
  const offset = useAreaOffset(pane);
  const zone = useTSelector(state => (state.spaces.livestreamPoppedOut ? null : getClosestVideoZone(state)));
  const roomPosition = useTSelector(({ spaces }) => spaces.roomPosition);
  const { width: windowWidth } = useWindowDimensions();
  const wrapper = useRef<Movable>(null);
  const isDocked = !!zone;
  // Depends on whether there is a zone, not on which one, so a move from zone to zone in the same
  // room position resets nothing.
  useEffect(() => wrapper.current?.reset(), [isDocked, roomPosition]);
  if (!data || !offset) return null;

  const { width, height } = zone ?? {
    width: DEFAULT_SPACE_LIVESTREAM_WIDTH,
    height: DEFAULT_SPACE_LIVESTREAM_HEIGHT,
  };
  // The padding is subtracted so that the player itself is centred: in a pane of 400 a player of
  // 300 gives (400 - 300) / 2 - 4 = 46, and the padding of 4 puts its edge at 50.
  const place = zone
    ? { x: offset.x + zone.origin.x, y: offset.y + zone.origin.y }
    : { x: ((pane?.width ?? windowWidth) - width) / 2 - PADDING, y: MARGIN };
  return (
    <Glide to={place} style={styles.tile}>
      <MovableWrapper ref={wrapper} enabled={!zone} style={{ padding: zone ? 0 : PADDING }}>
        <LivestreamPlayer livestreamData={data} style={[styles.player, { width, height }]} />
      </MovableWrapper>
    </Glide>
  );
}

const styles = StyleSheet.create({
  tile: { position: 'absolute', top: 0, left: 0 },
  player: { borderRadius: 4, overflow: 'hidden' },
});
