/*
 * Shows a photo, a video or a set of photos over a dark backdrop, and closes when it is pulled
 * down. Three shared values drive the drawing: opening runs between the thumbnail's place at 0 and
 * the resting place at 1, drag holds the way of the finger, and zoom is shared with Zoomable. The
 * resting place is computed from the media's size, which starts with the route's dimensions and is
 * replaced when the photo has loaded. The close button, the dialog hook and the closing animations
 * all end in leave.
 */
import '../../Components/lists/mouseDrag';
import { useEffect, useRef, useState } from 'react';
import { Platform, StyleSheet, useWindowDimensions, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, {
  interpolateColor,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnRN } from 'react-native-worklets';
import { useDispatch } from 'react-redux';

import { photoDragEndsPress } from '../../Components/Buttons/dragEndsPress';
import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { Navbar } from '../../Components/frame/Navbar';
import { LateSpinner } from '../../Components/frame/ScreenPlaceholder';
import { Image } from '../../Components/media/Image';
import { PhotoSwiper } from '../../Components/media/PhotoSwiper';
import { VideoPlayerView } from '../../Components/media/VideoPlayerView';
import { AlertText } from '../../Components/texts/AlertText';
import { downloadImage } from '../../foundation/downloads';
import { constrainImageSizeStyle, type Size } from '../../foundation/geometry';
import { log } from '../../foundation/log';
import { NAVBAR_HEIGHT } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useComponentHeight } from '../../hooks/layout';
import { useDialogFocus } from '../../hooks/useDialogFocus';
import type { ScreenProps } from '../../navigation/screenProps';
import { enqueueGlobalSnack } from '../../state/slices/globalSnacks';
import { closesViewer, placeMedia } from './viewerPlace';
import { Zoomable } from './Zoomable';

/**
 * Stands in when the route brings no dimensions, until a loaded photo reports its own.
 */
const UNKNOWN_SIZE = { width: 250, height: 250 };
const OPENS = { duration: 300 };
const FALLS_BACK = { duration: 200 };
/** The media follows a drag by this share of its way. */
const FOLLOWS = 0.25;
/**
 * Where drag ends when there is no thumbnail to return to. The media follows by a quarter, so -400
 * lifts it 100 points above its resting place.
 */
const FLIES_AWAY = -400;

interface PhotoProps {
  uri: string;
  /** The video in front of it says itself how far it is. */
  isPoster: boolean;
  onLoad: (size: Size) => void;
}

function WholePhoto({ uri, isPoster, onLoad }: PhotoProps) {
  // The spinner and the error text both hang on this, and neither is drawn for a poster. The
  // ground behind the picture waits for loaded, so it doesn't show as an empty box before.
  const [progress, setProgress] = useState<'loading' | 'loaded' | 'broken'>('loading');
  return (
    <>
      {progress === 'loading' && !isPoster && <LateSpinner />}
      {progress === 'broken' && !isPoster && (
        <AlertText style={styles.problem}>This photo didn’t make it here.</AlertText>
      )}
      <View pointerEvents="none" style={[StyleSheet.absoluteFill, Platform.OS !== 'web' && styles.sharp]}>
        <Image
          source={{ uri }}
          onLoad={({ source: { width, height } }) => {
            // Goes to the viewer's mediaSize, from which the box around this picture is computed
            // anew.
            onLoad({ width, height });
            setProgress('loaded');
          }}
          onError={() => setProgress('broken')}
          style={[styles.picture, progress === 'loaded' && styles.ground]}
        />
      </View>
    </>
  );
}

/** One photo, one video or a person's photos, as large as the screen. */
export default function PhotoViewer({ route, navigation }: ScreenProps<'photoViewer'>) {
  const { imageUrl, videoUrl, photos, navigatingCoords: thumbnail, canDownload = true } = route.params;
  const { initialPhotoIndex, onTurn, dimensions = UNKNOWN_SIZE } = route.params;
  const dispatch = useDispatch();
  const [mediaSize, setMediaSize] = useState(dimensions);
  const [isSaving, setIsSaving] = useState(false);

  const window = useWindowDimensions();
  // A sheet leaves it less than the window.
  const [height, onLayout] = useComponentHeight(window.height);
  const { top, bottom } = useSafeAreaInsets();
  const areaTop = top + NAVBAR_HEIGHT;
  // The media may fill what the navbar and the safe areas leave free, in the height that was
  // measured and not that of the window.
  const size = constrainImageSizeStyle(mediaSize, {
    width: window.width,
    height: height - areaTop - bottom,
  });
  // Centred across but not down: a width of 300 in a window of 400 gives x = 50, while y stays
  // right below the navbar.
  const rest = { x: (window.width - size.width) / 2, y: areaTop, ...size };

  const opening = useSharedValue(0);
  const drag = useSharedValue(0);
  const zoom = useSharedValue(1);
  // The shared value keeps its identity between renders, so the opening plays once, after the
  // first one.
  useEffect(() => opening.set(withTiming(1, OPENS)), [opening]);

  const leave = () => {
    // Several ways out can meet, such as the close button during a closing animation. After the
    // first goBack the screen has lost the focus, and a second one would take away the page
    // beneath.
    if (navigation.isFocused()) navigation.goBack();
  };
  // Starts after 15 points downwards and gives up after 5 upwards, so small movements and upward
  // swipes are left to others. The limit of one pointer keeps a pinch from pulling the media
  // along.
  const pull = Gesture.Pan()
    .activeOffsetY(15)
    .failOffsetY(-5)
    .maxPointers(1)
    .onUpdate(({ translationY }) => drag.set(translationY))
    .onEnd(({ translationY, velocityY }, isReleased) => {
      // Runs on the UI thread, hence the worklet mark and the way back through scheduleOnRN. An
      // animation that is cut short by a new value reports false, and then the viewer stays open.
      const onEnd = (isFinished?: boolean) => {
        'worklet';
        if (isFinished) scheduleOnRN(leave);
      };
      // A gesture that was cancelled also ends here, with isReleased false, and falls back however
      // far it went.
      if (!isReleased || !closesViewer(translationY, velocityY)) drag.set(withTiming(0, FALLS_BACK));
      else if (thumbnail) {
        // Pull, zoom and opening return within the same 300 ms, so the media reaches the thumbnail
        // unzoomed and without an offset. Only the last of them carries onEnd, which makes for a
        // single call of leave.
        drag.set(withTiming(0, OPENS));
        zoom.set(withTiming(1, OPENS));
        opening.set(withTiming(0, OPENS, onEnd));
      } else drag.set(withTiming(FLIES_AWAY, OPENS, onEnd));
    });

  // A video goes before its poster, so the download fetches the video. With neither, there is no
  // download button and the photos are shown in the swiper.
  const address = videoUrl ?? imageUrl;
  const download = async () => {
    if (!address) return;
    log(`Attempting to download from PhotoViewer: ${address}`);
    // Disables the button until the download is done, so a second press can't start another.
    setIsSaving(true);
    const { message } = await downloadImage(address);
    setIsSaving(false);
    if (message) dispatch(enqueueGlobalSnack({ text: message }));
  };

  const screen = useRef<View>(null);
  useDialogFocus(screen, leave);

  const barStyle = useAnimatedStyle(() => ({ opacity: opening.get() }));
  const backdropStyle = useAnimatedStyle(() => ({
    backgroundColor: interpolateColor(opening.get(), [0, 1], ['#00000000', '#00000080']),
  }));
  const mediaStyle = useAnimatedStyle(() => {
    const { x, y, scale, width, height } = placeMedia(opening.get(), rest, thumbnail);
    // The shift stands before the scale, so it isn't scaled itself: a pull of 100 points moves the
    // media by 25 at any scale. The corners straighten as it opens; a thumbnail radius of 20 is
    // down to 5 when opening is 0.75.
    return {
      width,
      height,
      transform: [{ translateX: x }, { translateY: y + FOLLOWS * drag.get() }, { scale }],
      borderRadius: (thumbnail?.borderRadius ?? 0) * (1 - opening.get()),
    };
  });

  return (
    <View
      {...photoDragEndsPress}
      ref={screen}
      onLayout={onLayout}
      role="dialog"
      aria-modal
      aria-label={videoUrl ? 'Video' : 'Photo'}
      tabIndex={-1}
      style={styles.screen}
    >
      <Navbar title="" hideBackButton closeButtonOnPress={leave} style={[styles.bar, barStyle]}>
        {canDownload && !!address && (
          <OkoIconButton
            icon="download"
            label="Download"
            disabled={isSaving}
            onPress={() => void download()}
          />
        )}
      </Navbar>
      <GestureDetector gesture={pull}>
        <Animated.View style={[styles.area, backdropStyle]}>
          <Zoomable zoom={zoom} origin={{ x: 0, y: areaTop }}>
            <Animated.View style={[styles.media, { left: rest.x }, mediaStyle]}>
              <View style={[styles.whole, size]}>
                {!!imageUrl && <WholePhoto uri={imageUrl} isPoster={!!videoUrl} onLoad={setMediaSize} />}
                {!!videoUrl && (
                  <VideoPlayerView
                    uri={videoUrl}
                    initialMuted={false}
                    showLoadingIndicator
                    style={StyleSheet.absoluteFill}
                  />
                )}
                {!address && !!photos && (
                  <PhotoSwiper
                    photos={photos}
                    initialSelectedPage={initialPhotoIndex}
                    onPhotoSelected={onTurn}
                    showPageControl
                    hasKeys
                    style={StyleSheet.absoluteFill}
                  />
                )}
              </View>
            </Animated.View>
          </Zoomable>
        </Animated.View>
      </GestureDetector>
    </View>
  );
}

/**
 * In sharp, a box 300 wide gives a picture laid out at 600 and drawn at half of that, so it fills
 * the box again. The origin at the top left keeps both corners together; scaling around the centre
 * would shift it.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  // An enlarged photo never hides the way out.
  bar: { zIndex: 1 },
  area: { flex: 1 },
  media: {
    position: 'absolute',
    top: 0,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    transformOrigin: 'top left',
  },
  whole: { flexShrink: 0, alignItems: 'center', justifyContent: 'center' },
  // A browser would take it for something to be dragged elsewhere.
  picture: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  // Behind a drawing that can be seen through, the page below would show.
  ground: { backgroundColor: palette.surfaceAlt },
  // Phones keep of a photo only what its place can show, and two fingers ask for more.
  sharp: { width: '200%', height: '200%', transform: [{ scale: 0.5 }], transformOrigin: 'top left' },
  problem: { ...type.body, padding: 16, borderRadius: 8, backgroundColor: palette.surfaceAlt },
});
