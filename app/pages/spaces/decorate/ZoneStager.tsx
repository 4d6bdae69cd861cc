/*
 * Shows what is about to be placed in a room, or the zone being edited, with a box of hints and
 * buttons. Preview draws the staged picture, writes its scale to the store as the user pinches,
 * and turns a tap into a point on the floor for spaceMove. ZoneStager decides from the store
 * whether anything shows at all and which hints and buttons fit. Cancelling clears the staged
 * data.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, Text, useWindowDimensions, View, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { Button } from '../../../Components/Buttons/Button';
import { Image } from '../../../Components/media/Image';
import { constrainImageSizeStyle, type Point, type Size } from '../../../foundation/geometry';
import { triggerHaptic } from '../../../foundation/haptics';
import { palette, withAlpha } from '../../../foundation/theme';
import { type } from '../../../foundation/type';
import { useTSelector } from '../../../hooks/useTSelector';
import { selectEditedZoneId, selectZoneStagerVisible } from '../../../state/selectors/spaces';
import { clearStagedZoneData, setStagedPhotoScale, zoneRemove } from '../../../state/slices/spaceNav';
import { spaceMove } from '../../../state/slices/spaces';
import { useAreaOffset, useAreaSize } from '../floor/useAreaOffset';
import { MovableWrapper } from '../MovableWrapper';

/**
 * Serves as the width of the box and also as the side of a picture whose size is unknown.
 */
const WIDTH = 200;
/** Of the screen, so that a large photo leaves room for the place where it shall go. */
const LARGEST = { width: 0.8, height: 0.4 };

/** The picture that waits for its place, as large as it will be there. */
function Preview({ pane }: { pane: Size | null }) {
  const dispatch = useDispatch();
  const window = useWindowDimensions();
  const [pinched, setPinched] = useState(1);
  const photo = useTSelector(({ spaceNav }) => spaceNav.stagedPhotoInfo);
  const rasset = useTSelector(({ spaceNav }) => spaceNav.stagedRasset);
  // The fallback also covers the case of no picture at all, since the hooks below run before the
  // early return and need a size to divide by.
  const size = photo ?? { width: rasset?.image_width ?? WIDTH, height: rasset?.image_height ?? WIDTH };
  // The limits are never above the picture's own size, so a small one isn't enlarged. In a window
  // 400 wide, a photo of 1000 may take 320.
  const fitting = constrainImageSizeStyle(size, {
    width: Math.min(size.width, window.width * LARGEST.width),
    height: Math.min(size.height, window.height * LARGEST.height),
  });
  // Relates the size on screen to the picture's own pixels, not to the fitted size. A photo 1000
  // wide, fitted to 320 and pinched to 1.5, gives 1.5 * 320 / 1000 = 0.48.
  const scale = (pinched * fitting.width) / size.width;
  useEffect(() => void dispatch(setStagedPhotoScale(scale)), [scale, dispatch]);
  const offset = useAreaOffset(pane);
  const floor = useAreaSize();
  if (!photo && !rasset) return null;
  /** A tap is meant for the floor that the picture hides. */
  const place = (tapped: Point) => {
    // Turns the tapped point into one on the floor: a tap at 150 with an offset of 30 gives 120.
    // An unknown offset gives NaN.
    const x = tapped.x - (offset?.x ?? NaN);
    const y = tapped.y - (offset?.y ?? NaN);
    // Written as a negated whole because comparisons with NaN are false: an unknown offset ends
    // here too, which a test for x < 0 would let through.
    if (!(x >= 0 && x <= floor.width && y >= 0 && y <= floor.height)) return;
    triggerHaptic();
    dispatch(spaceMove({ x, y }));
  };
  return (
    <MovableWrapper onScaleChange={setPinched} onTap={place} style={styles.movable}>
      <Image
        source={{ uri: photo?.photo?.image_url ?? rasset?.image_url }}
        alt="Picture to place"
        contentFit="contain"
        style={[styles.picture, fitting]}
      />
    </MovableWrapper>
  );
}

interface Props {
  /** The window onto the floor. */
  pane: Size | null;
  style?: StyleProp<ViewStyle>;
}

/** What is about to be placed, or the zone that is being edited. */
export function ZoneStager({ pane, style }: Props) {
  const dispatch = useDispatch();
  const isVisible = useTSelector(selectZoneStagerVisible);
  // A staged portal counts only once its room is in the store with a name.
  const hasHint = useTSelector(
    ({ spaceNav, entities }) =>
      !!(spaceNav.stagedPhotoInfo ?? spaceNav.stagedRasset) ||
      !!entities.spaces.get(spaceNav.stagedPortalToSpaceId)?.name,
  );
  const zoneId = useTSelector(selectEditedZoneId);
  // Returning null also unmounts Preview, so the next picture starts with a pinch of 1.
  if (!isVisible) return null;
  return (
    <View style={[styles.column, style]} pointerEvents="box-none">
      <Preview pane={pane} />
      <View style={styles.box}>
        {hasHint && <Text style={styles.text}>Tap in Space to place, pinch to resize</Text>}
        {zoneId !== null && (
          <>
            <Text style={styles.text}>Editing Zone</Text>
            <Button text="remove" onPress={() => dispatch(zoneRemove({ spaceZoneId: zoneId }))} />
          </>
        )}
        <Button text="cancel" mode="text" onPress={() => dispatch(clearStagedZoneData())} />
      </View>
    </View>
  );
}

/**
 * The column sets no vertical position of its own; that is left to the style from the parent.
 */
const styles = StyleSheet.create({
  column: { position: 'absolute', left: 0, alignItems: 'flex-start' },
  movable: { alignSelf: 'flex-start' },
  picture: { borderWidth: 2, borderColor: palette.accent },
  box: {
    width: WIDTH,
    margin: 8,
    padding: 8,
    gap: 4,
    borderRadius: 8,
    backgroundColor: withAlpha('black', 0.85),
  },
  text: { ...type.detail, color: palette.text, textAlign: 'center' },
});
