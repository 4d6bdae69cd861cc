/*
 * Shows one photo at a time and turns to others by swipe, tap or arrow key. Taps and keys go
 * through step, which turns the page or, at either end, shakes the box; swipes and the full-size
 * viewer report to select directly. So select is the one place where the owner is told and the
 * page changes. The page lives in React state, while its position is a shared value that the Pager
 * gets as well.
 */
import { memo, useState } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';

import { triggerHaptic } from '../../foundation/haptics';
import { springs, springTo } from '../../foundation/motion';
import { palette, theme } from '../../foundation/theme';
import { useKeys } from '../../hooks/useKeys';
import { useShowPhotoViewer } from '../../hooks/useShowPhotoViewer';
import type { Photo } from '../../state/records';
import { PressableOpacity } from '../Buttons/PressableOpacity';
import { PageBarControl } from '../frame/PageControl';
import { Pager } from '../frame/Pager';
import { CroppedPhoto } from './CroppedPhoto';

const SHAKE_VELOCITY = 300;

interface Props {
  /**
   * May be empty: the Pager then gets one page, for which renderPage has nothing to draw.
   */
  photos: Photo[];
  /** Called with the index of each photo that is turned to. */
  onPhotoSelected?: (index: number) => void;
  showPageControl?: boolean;
  /**
   * Serves as the style key too: the bars sit 2 from the edge it names.
   */
  pageControlPosition?: 'top' | 'bottom';
  onPressCenter?: () => void;
  /** Without an action of its own, the middle opens the photo in full size. */
  canOpenPhotoViewer?: boolean;
  /**
   * Governs swiping alone; taps and arrow keys turn the photos regardless.
   */
  scrollEnabled?: boolean;
  bordered?: boolean;
  /** Shows each photo as a square that begins at the top. */
  squishFromTop?: boolean;
  initialSelectedPage?: number;
  /** For photos that have the whole window: the arrow keys turn them, too. */
  hasKeys?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** Photos that are turned by swiping, and by tapping on their left and right thirds. */
export const PhotoSwiper = memo(function PhotoSwiper({
  photos,
  onPhotoSelected,
  showPageControl = false,
  pageControlPosition = 'top',
  onPressCenter,
  canOpenPhotoViewer = false,
  scrollEnabled = true,
  bordered = false,
  squishFromTop = false,
  initialSelectedPage = 0,
  hasKeys = false,
  style,
}: Props) {
  // The initial page counts at mounting only; a later change of the prop doesn't turn the photos.
  const [selectedPage, setPage] = useState(initialSelectedPage);
  // The last photo may have been taken away.
  const page = Math.min(selectedPage, Math.max(0, photos.length - 1));
  const position = useSharedValue(initialSelectedPage);
  const shake = useSharedValue(0);
  const shakeStyle = useAnimatedStyle(() => ({ transform: [{ translateX: shake.get() }] }));
  // Gets the index of a photo that exists, since step checks before it calls.
  const select = (index: number) => {
    onPhotoSelected?.(index);
    setPage(index);
  };
  // With select as onTurn, a turn reported from the viewer moves this swiper along and reaches the
  // owner like a swipe.
  const { showPhotoViewer, photoViewerSourceRef } = useShowPhotoViewer({
    photos,
    initialPhotoIndex: page,
    onTurn: select,
  });
  // With three photos, a step of 1 from page 2 looks for photos[3], and a step of -1 from page 0
  // for photos[-1]. Both are undefined, so there is no wrapping round: the box knocks instead.
  const step = (direction: -1 | 1) => {
    const next = page + direction;
    if (photos[next]) {
      triggerHaptic();
      // Tapped and keyed turns set the position outright, without a spring.
      position.set(next);
      select(next);
    } else {
      triggerHaptic('impactHeavy');
      shake.set(direction);
      // The speed runs against the step: past the last photo the box starts 1 to the right, is
      // flung left at 300 and settles at 0.
      shake.set(springTo(0, { ...springs.follow, velocity: -direction * SHAKE_VELOCITY }));
    }
  };
  // Keys share step with the taps, so they knock at the ends as well.
  useKeys({ ArrowLeft: () => step(-1), ArrowRight: () => step(1) }, hasKeys);
  // The owner's action wins over the viewer. With neither, this is undefined and the middle third
  // is no button.
  const openCenter = onPressCenter ?? (canOpenPhotoViewer ? showPhotoViewer : undefined);

  return (
    <Animated.View ref={photoViewerSourceRef} style={[styles.box, style, shakeStyle]}>
      <Pager
        pageCount={Math.max(1, photos.length)}
        page={page}
        position={position}
        onChangePage={select}
        isSwipeable={scrollEnabled}
        canOverscroll={page > 0}
        renderPage={index =>
          photos[index] && (
            <CroppedPhoto
              photo={photos[index]}
              full
              bordered={bordered}
              squishFromTop={squishFromTop}
              style={styles.photo}
            />
          )
        }
      >
        <View style={styles.zones}>
          <PressableOpacity aria-label="Previous photo" onPress={() => step(-1)} style={styles.zone} />
          {openCenter ? (
            <PressableOpacity aria-label="Open" onPress={openCenter} style={styles.zone} />
          ) : (
            <View style={styles.zone} />
          )}
          <PressableOpacity aria-label="Next photo" onPress={() => step(1)} style={styles.zone} />
        </View>
      </Pager>
      {showPageControl && (
        <PageBarControl
          pageCount={photos.length}
          currentPage={page}
          multicolored
          style={[styles.bars, { [pageControlPosition]: 2 }]}
        />
      )}
    </Animated.View>
  );
});

/**
 * The three zones lie over the photo and share its width equally through flex. The box clips
 * whatever reaches past its rounded corners.
 */
const styles = StyleSheet.create({
  box: { overflow: 'hidden', borderRadius: theme.roundness, backgroundColor: palette.surface },
  photo: { flex: 1, borderRadius: theme.roundness },
  zones: { ...StyleSheet.absoluteFill, flexDirection: 'row' },
  zone: { flex: 1 },
  bars: { position: 'absolute', left: 2, right: 2 },
});
