/*
 * Shows a picked picture as large as the window allows, with a frame that the user moves and
 * resizes to choose the part to keep. The frame is measured in pixels of the picture as shown, and
 * only the final choice is turned into the file's own pixels. Each pan remembers the frame it took
 * hold of and works out every new one from that.
 */
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';

import { constrainImageSizeStyle, type Point } from '../../foundation/geometry';
import { palette } from '../../foundation/theme';
import type { PickedFile, PickOptions, PicturePart } from '../../platform/imagePicker';
import { Button } from '../Buttons/Button';
import { Overlay } from '../overlays/Overlay';
import { CORNERS, firstFrame, moveFrame, resizeFrame, scaleFrame } from './cropFrame';
import { Image } from './Image';

const MARGIN = 24;
/**
 * Taken off the picture's room and added again as padding below it, so that the picture is centred
 * above the buttons.
 */
const BUTTONS_HEIGHT = 96;
const HANDLE = 44;

/**
 * The callbacks set React state, so they have to run on the JS thread.
 */
const byPan = (start: () => void, move: (by: Point) => void) =>
  Gesture.Pan()
    .runOnJS(true)
    .minDistance(0)
    .onStart(start)
    .onUpdate(({ translationX: x, translationY: y }) => move({ x, y }));

export interface CropDialogProps {
  file: PickedFile;
  shape: NonNullable<PickOptions['crop']>;
  /** Gets the part to keep, in the picture's pixels, or null when the user leaves. */
  onDone: (part: PicturePart | null) => void;
}

/** Lets the user choose a part of a picture. */
export function CropDialog({ file, shape: { width, height, freeStyle }, onDone }: CropDialogProps) {
  const window = useWindowDimensions();
  // A window of 390 by 844 leaves room for 342 by 700.
  const picture = constrainImageSizeStyle(file, {
    width: window.width - 2 * MARGIN,
    height: window.height - 2 * MARGIN - BUTTONS_HEIGHT,
  });
  // A shape of 800 by 800 gives 1. A free shape, or one that lacks a side, gives no ratio to keep.
  const ratio = !freeStyle && width && height ? width / height : undefined;
  const [frame, setFrame] = useState(() => firstFrame(picture, ratio));
  const [shownWidth, setShownWidth] = useState(picture.width);
  // On a phone that is turned the picture changes its size.
  if (shownWidth !== picture.width) {
    // State set while rendering makes React render again at once, and by then both widths agree,
    // so this happens once per change. From 342 to 171 the frame is halved.
    setShownWidth(picture.width);
    setFrame(scaleFrame(frame, picture.width / shownWidth));
  }
  // A pan reports its whole way since it began, so that is applied to the frame of that moment. On
  // the current frame, earlier steps would count twice.
  const [grabbed, setGrabbed] = useState(frame);
  const grab = () => setGrabbed(frame);
  const [isCutting, setIsCutting] = useState(false);
  // Between its corners a small frame, as on a panorama, has to leave room for the finger that moves it.
  const handle = Math.min(HANDLE, frame.width / 2, frame.height / 2);

  const choose = () => {
    // Nothing here sets it back: the dialog shows that it is at work until its owner takes it
    // away.
    setIsCutting(true);
    // On a picture 1200 wide that is shown at 342, a frame of 342 becomes 1200.
    onDone(scaleFrame(frame, file.width / picture.width));
  };
  const leave = () => onDone(null);
  return (
    <Overlay animationType="fade" onRequestClose={leave}>
      <View style={styles.screen} role="dialog" aria-label="Crop photo">
        <View style={[styles.picture, picture]}>
          <Image source={{ uri: file.uri }} style={StyleSheet.absoluteFill} />
          <GestureDetector gesture={byPan(grab, by => setFrame(moveFrame(grabbed, by, picture)))}>
            <View
              style={[
                styles.frame,
                { left: frame.x, top: frame.y, width: frame.width, height: frame.height },
              ]}
            />
          </GestureDetector>
          {CORNERS.map(corner => (
            <GestureDetector
              key={corner.join()}
              gesture={byPan(grab, by => setFrame(resizeFrame(grabbed, corner, by, picture, ratio)))}
            >
              <View
                style={[
                  styles.handle,
                  {
                    left: frame.x + (corner[0] > 0 ? frame.width : 0) - handle / 2,
                    top: frame.y + (corner[1] > 0 ? frame.height : 0) - handle / 2,
                    width: handle,
                    height: handle,
                  },
                ]}
              >
                <View style={styles.knob} />
              </View>
            </GestureDetector>
          ))}
        </View>
        <View style={styles.buttons}>
          <Button text="Cancel" mode="text" color={palette.textMedium} disabled={isCutting} onPress={leave} />
          <Button text="Use photo" loading={isCutting} onPress={choose} />
        </View>
      </View>
    </Overlay>
  );
}

const styles = StyleSheet.create({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingBottom: BUTTONS_HEIGHT,
    backgroundColor: palette.background,
  },
  picture: { overflow: 'visible' },
  // Its shadow darkens what will be cut off.
  frame: {
    position: 'absolute',
    borderWidth: 2,
    borderColor: 'white',
    boxShadow: '0px 0px 0px 4000px rgba(0, 0, 0, 0.6)',
  },
  handle: {
    position: 'absolute',
    alignItems: 'center',
    justifyContent: 'center',
  },
  knob: { width: 18, height: 18, borderRadius: 9, backgroundColor: 'white' },
  buttons: {
    position: 'absolute',
    bottom: 0,
    left: 0,
    right: 0,
    height: BUTTONS_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-around',
    backgroundColor: palette.background,
  },
});
