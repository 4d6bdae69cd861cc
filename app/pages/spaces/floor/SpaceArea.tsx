import { memo, useEffect, useRef, useState } from 'react';
import { StyleSheet, View, type GestureResponderEvent, type LayoutChangeEvent } from 'react-native';
import { useDispatch } from 'react-redux';

import { Boundary } from '../../../Components/frame/Boundary';
import { KEEPS_FINGERS } from '../../../Components/overlays/notASlider';
import type { Size } from '../../../foundation/geometry';
import { triggerHaptic } from '../../../foundation/haptics';
import { CLIP } from '../../../foundation/styles';
import { palette, withAlpha } from '../../../foundation/theme';
import { useTSelector } from '../../../hooks/useTSelector';
import {
  getOtherPeepSpaceIds,
  getSelfPeepSpaceId,
  selectZoneStagerVisible,
} from '../../../state/selectors/spaces';
import { spaceMove } from '../../../state/slices/spaces';
import { CircleLayer } from './CircleLayer';
import { Glide } from './Glide';
import { MovementMarker } from './MovementMarker';
import { AVATAR_SIZE, PeepSpaceAvatar } from './PeepSpaceAvatar';
import { useAreaOffset, useAreaSize } from './useAreaOffset';
import { ZoneLayer } from './ZoneLayer';

const SPACING = 100;
const AT_A_TIME = 5;
/** A finger that moves further than this doesn't tap. */
const TAP_DISTANCE = 11;

function SpaceGrid({ width, height }: Size) {
  const theme = useTSelector(({ spaces }) => spaces.space?.theme_color);
  const color = theme ? withAlpha(theme, 0.2) : palette.outline;
  const line = (size: number) =>
    Array.from({ length: Math.floor((size - 1) / SPACING) }, (_, index) => index);
  return (
    <View style={StyleSheet.absoluteFill} pointerEvents="none">
      <View style={[StyleSheet.absoluteFill, styles.columns]}>
        {line(width).map(key => (
          <View key={key} style={{ width: 1, backgroundColor: color }} />
        ))}
      </View>
      <View style={[StyleSheet.absoluteFill, styles.rows]}>
        {line(height).map(key => (
          <View key={key} style={{ height: 1, backgroundColor: color }} />
        ))}
      </View>
    </View>
  );
}

/** Lets a crowd in a few at a time: drawing a hundred people at once would keep every touch waiting. */
function useFewAtATime<T>(items: readonly T[]): readonly T[] {
  const [count, setCount] = useState(AT_A_TIME);
  const isWaiting = count < items.length;
  useEffect(() => {
    if (!isWaiting) return undefined;
    const timer = setTimeout(() => setCount(count + AT_A_TIME), 0);
    return () => clearTimeout(timer);
  }, [count, isWaiting]);
  return isWaiting ? items.slice(0, count) : items;
}

/** Everybody else; drawn anew only when somebody comes or goes. */
const People = memo(function People() {
  return useFewAtATime(useTSelector(getOtherPeepSpaceIds)).map(pk => (
    <Boundary key={pk} name={`visitor ${pk}`}>
      <PeepSpaceAvatar peepSpaceId={pk} />
    </Boundary>
  ));
});

interface Props {
  /** The window onto the floor. */
  pane: Size | null;
  onLayout: (event: LayoutChangeEvent) => void;
}

/** The floor of a room. It slides so that one's own place stays in the middle. */
export function SpaceArea({ pane, onLayout }: Props) {
  const dispatch = useDispatch();
  const offset = useAreaOffset(pane);
  const selfId = useTSelector(getSelfPeepSpaceId);
  const { width, height } = useAreaSize();

  const walk = ({ nativeEvent: { locationX: x, locationY: y } }: GestureResponderEvent) => {
    triggerHaptic();
    dispatch(spaceMove({ x, y }));
  };
  // Whoever decorates may pinch beside the picture, which must not be placed by their first finger.
  const isDecorating = useTSelector(selectZoneStagerVisible);
  const start = useRef({ x: 0, y: 0 });
  const touch = (event: GestureResponderEvent) => {
    const { pageX: x, pageY: y } = event.nativeEvent;
    start.current = { x, y };
    if (!isDecorating) walk(event);
  };
  const lift = (event: GestureResponderEvent) => {
    const { pageX, pageY } = event.nativeEvent;
    const distance = Math.hypot(pageX - start.current.x, pageY - start.current.y);
    if (isDecorating && distance < TAP_DISTANCE) walk(event);
  };
  return (
    <View style={styles.pane} onLayout={onLayout}>
      {pane && offset && selfId && (
        <>
          <Glide to={offset} style={[styles.floor, { width, height }]}>
            <View
              {...KEEPS_FINGERS}
              style={StyleSheet.absoluteFill}
              onStartShouldSetResponder={() => true}
              onResponderGrant={touch}
              onResponderRelease={lift}
              // A browser's click comes only then, and would close the question that the touch has raised.
              onTouchEnd={event => event.cancelable && event.preventDefault()}
              testID="floor"
            >
              <Boundary name="the grid">
                <SpaceGrid width={width} height={height} />
              </Boundary>
              <ZoneLayer />
              <CircleLayer />
              <MovementMarker />
            </View>
            <People />
          </Glide>
          <View
            style={{
              position: 'absolute',
              top: (pane.height - AVATAR_SIZE.height) / 2,
              left: (pane.width - AVATAR_SIZE.width) / 2,
            }}
            pointerEvents="box-none"
          >
            <Boundary name="the user">
              <PeepSpaceAvatar peepSpaceId={selfId} isOwn />
            </Boundary>
          </View>
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  // A browser would enlarge the whole page, and push the room's buttons out of sight.
  pane: { flex: 1, alignSelf: 'stretch', overflow: CLIP, touchAction: 'none' } as object,
  floor: { position: 'absolute', top: 0, left: 0, borderRadius: 8, backgroundColor: palette.surface },
  columns: { flexDirection: 'row', justifyContent: 'space-evenly' },
  rows: { justifyContent: 'space-evenly' },
});
