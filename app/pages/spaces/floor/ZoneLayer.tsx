/*
 * Draws the zones of a room and handles touches on them. ZoneLayer lists the ids, and each
 * SpaceZoneView looks up its zone, asks useIsShown whether to draw it, and shows either a Portal
 * or a Picture. A tap makes the zone wobble and opens its link if it has one, while a long press
 * opens it for editing. The outer view carries the endless throb and the inner one the wobble, so
 * the two scales combine instead of replacing each other.
 */
import { memo, useMemo, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated from 'react-native-reanimated';
import { useDispatch } from 'react-redux';

import { Boundary } from '../../../Components/frame/Boundary';
import { Image } from '../../../Components/media/Image';
import { ptInCircle, type Point } from '../../../foundation/geometry';
import { triggerHaptic } from '../../../foundation/haptics';
import { palette } from '../../../foundation/theme';
import { useSelectSpaceZone } from '../../../hooks/lookups';
import { useTSelector } from '../../../hooks/useTSelector';
import { openUrl } from '../../../state/navigationActions';
import type { Pk, SpaceZone } from '../../../state/records';
import type { RootState } from '../../../state/rootReducer';
import {
  getClosestVideoZone,
  getLivestreamData,
  getSortedSpaceZoneIds,
} from '../../../state/selectors/spaces';
import { editZone } from '../../../state/slices/spaceNav';
import { spaceMove } from '../../../state/slices/spaces';
import { Portal } from './Portal';
import { swing, usePlayState } from './swing';

/**
 * A push outwards: the zone grows to about 1.05 of its size and is at rest again within 700 ms.
 */
const wobble = swing({ velocity: 1.2, damping: 13, durationMs: 700 });
/**
 * Always the animation for count 0, so its name stays the same and a new render does not restart
 * it.
 */
const throb = {
  ...swing({ velocity: 0.3, damping: 13, durationMs: 800 })(0),
  animationIterationCount: 'infinite',
} as const;
const CAPTION_WIDTH = 120;

/** Touches of a zone. Beside a round one they are touches of the floor. */
function useZoneTouch(zone: SpaceZone | undefined) {
  const dispatch = useDispatch();
  const [presses, setPresses] = useState(0);
  // The gesture is rebuilt only when the zone changes, so a render caused by a press keeps the
  // same one.
  const touch = useMemo(() => {
    const press = ({ x, y }: Point) => {
      if (!zone) return;
      const { width, origin, circular, destination_url: url } = zone;
      triggerHaptic();
      // The touch area is a rectangle even for a round zone, so its corners have to be sorted out
      // here. In a zone 100 wide and high at (300, 200), a tap at (5, 5) is about 64 from the
      // middle, beyond the radius of 50, and becomes a step to (305, 205).
      if (circular && !ptInCircle({ x, y }, { x: width / 2, y: zone.height / 2 }, width / 2)) {
        dispatch(spaceMove({ x: x + origin.x, y: y + origin.y }));
        return;
      }
      // The count picks one of two animation names in turn, so a second tap wobbles again.
      setPresses(count => count + 1);
      if (url) dispatch(openUrl({ url }));
    };
    const edit = () => {
      if (!zone) return;
      triggerHaptic('impactMedium');
      dispatch(editZone(zone.pk));
    };
    // The tap has to wait until the long press has failed, so holding a zone never opens its link
    // as well. Both callbacks dispatch to the store and must run on the JS thread. A tap also ends
    // when it is cancelled, hence the check for success.
    return Gesture.Exclusive(
      Gesture.LongPress().runOnJS(true).onStart(edit),
      Gesture.Tap()
        .runOnJS(true)
        .onEnd((event, isSuccess) => isSuccess && press(event)),
    );
  }, [zone, dispatch]);
  return { presses, touch };
}

/**
 * Docked means that the stream is not popped out and this is the closest video zone.
 */
const selectIsDocked = (state: RootState, { pk }: SpaceZone) =>
  !state.spaces.livestreamPoppedOut && getClosestVideoZone(state)?.pk === pk;

/** The stream covers its place itself while it plays there. */
const useIsShown = (zone: SpaceZone | undefined) =>
  useTSelector(state => {
    // Also covers a zone that is not in the store or has no place. A video zone needs a running
    // stream that is not docked in it.
    if (!zone?.origin) return false;
    return zone.zone_type !== 'video' || (!!getLivestreamData(state) && !selectIsDocked(state, zone));
  });

function Picture({ zone }: { zone: SpaceZone }) {
  const thumbnail = useTSelector(({ spaces }) => spaces.livestreamThumbnail);
  // The zone's own image goes first. Only a video zone falls back to the stream's thumbnail.
  const uri = zone.image_url || (zone.zone_type === 'video' ? thumbnail : undefined);
  return (
    <>
      <Image
        source={uri ? { uri } : undefined}
        alt={zone.text ?? ''}
        style={[StyleSheet.absoluteFill, zone.circular && { borderRadius: zone.width / 2 }]}
      />
      {!!zone.text && (
        <Text numberOfLines={1} style={[styles.caption, { left: (zone.width - CAPTION_WIDTH) / 2 }]}>
          {zone.text}
        </Text>
      )}
    </>
  );
}

/** Something that stands on the floor: a picture, the place of the stream, or a way into another room. */
export const SpaceZoneView = memo(function SpaceZoneView({ spaceZoneId }: { spaceZoneId: Pk }) {
  const zone = useSelectSpaceZone(spaceZoneId);
  const isShown = useIsShown(zone);
  const { presses, touch } = useZoneTouch(zone);
  const playState = usePlayState();
  // Comes after all the hooks, which must run in the same order on every render.
  if (!zone || !isShown) return null;
  const { zone_type: type, origin, width, height, circular } = zone;
  if (type !== 'portal' && type !== 'image' && type !== 'video') return null;

  const content = (
    <Animated.View style={[StyleSheet.absoluteFill, presses > 0 && wobble(presses)]}>
      {type === 'portal' ? (
        <Portal width={width} height={height} text={zone.text} textColor={zone.text_color} />
      ) : (
        <Picture zone={zone} />
      )}
    </Animated.View>
  );
  // A zone that can be entered takes no touches, so they reach the floor beneath and one can step
  // onto it.
  return (
    <Animated.View
      pointerEvents={zone.can_enter ? 'none' : 'auto'}
      style={[
        styles.zone,
        { left: origin.x, top: origin.y, width, height },
        circular && { borderRadius: width / 2 },
        zone.pulsate && throb,
        zone.pulsate && playState,
      ]}
    >
      <GestureDetector gesture={touch} touchAction="none">
        {/* Keeps the floor from taking the same touch for a step. */}
        <View style={StyleSheet.absoluteFill} onStartShouldSetResponder={() => true}>
          {content}
        </View>
      </GestureDetector>
    </Animated.View>
  );
});

/** What is placed on something else mostly lies below it: hosts have furnished their rooms in this order. */
export const ZoneLayer = memo(function ZoneLayer() {
  // Later siblings are drawn on top, so the first id of the sorted list ends up uppermost.
  // toReversed makes a copy and leaves the selector's array as it was.
  const ids = useTSelector(getSortedSpaceZoneIds);
  return (
    <View style={StyleSheet.absoluteFill} pointerEvents="box-none">
      {ids.toReversed().map(id => (
        <Boundary key={id} name={`zone ${id}`}>
          <SpaceZoneView spaceZoneId={Number(id)} />
        </Boundary>
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  zone: { position: 'absolute' },
  caption: {
    position: 'absolute',
    top: -12,
    width: CAPTION_WIDTH,
    fontSize: 12,
    textAlign: 'center',
    color: palette.textMedium,
    backgroundColor: palette.surface,
  },
});
