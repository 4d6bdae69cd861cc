import '../../Components/lists/mouseDrag';
import { memo, useContext, useDeferredValue, useRef } from 'react';
import { Platform, StyleSheet, useWindowDimensions, View } from 'react-native';
import { GestureDetector, type PanGesture } from 'react-native-gesture-handler';
import Animated, { Extrapolation, interpolate, useAnimatedStyle } from 'react-native-reanimated';

import { dragEndsPress } from '../../Components/Buttons/dragEndsPress';
import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { PageSwipeContext } from '../../Components/frame/Pager';
import { OkoActivityIndicator } from '../../Components/lists/OkoActivityIndicator';
import { BottomSheetAnimValueContext } from '../../foundation/contexts';
import { palette } from '../../foundation/theme';
import { useRecordLook } from '../../hooks/activity';
import { belowSheetEdge } from '../../hooks/mapSheet';
import { useUpdateEffect } from '../../hooks/renders';
import { useCloseScreen } from '../../hooks/useCloseScreen';
import { useDialogFocus } from '../../hooks/useDialogFocus';
import { useInert } from '../../hooks/useInert';
import { useKeys } from '../../hooks/useKeys';
import { resetNav, TUTORIAL_STORY } from '../../navigation/helpers';
import type { ScreenProps } from '../../navigation/screenProps';
import { ownLayer } from '../../platform/layers';
import type { Pk } from '../../state/records';
import type { Step } from './paging';
import { PlanStory } from './PlanStory';
import { PlanTutorialStory } from './PlanTutorialStory';
import { useStoryPager, type Motion } from './useStoryPager';

const ASIDE_SCALE = 0.8;
const PULL_DEPTH = 250;
const FADED = 0.4;
const PULL_FOLLOWS = 0.25;
const CORNER_STEP = 20;

interface SlotProps extends Motion {
  planId: Pk;
  number: number;
  isLast: boolean;
  /** It has the screen; `isCurrent` follows when there is time for all that comes with it. */
  isOnScreen: boolean;
  isCurrent: boolean;
  isOpen: boolean;
  pull: PanGesture;
  onTurn: (step: Step) => void;
  onClose: () => void;
}

const Slot = memo(function Slot(props: SlotProps) {
  const { planId, number, isLast, isOnScreen, isCurrent, isOpen, pull, onTurn, onClose } = props;
  const { position, shake, pullX, pullY, fingerX, fingerY } = props;
  const { width, height } = useWindowDimensions();
  const style = useAnimatedStyle(() => {
    const aside = number - position.get();
    const depth = interpolate(pullY.get(), [0, PULL_DEPTH], [1, FADED], Extrapolation.CLAMP);
    const isHidden = Math.abs(aside) > 1 || (pullY.get() !== 0 && Math.abs(aside) > 0.5);
    const scale = depth * interpolate(Math.abs(aside), [0, 1], [1, ASIDE_SCALE], Extrapolation.CLAMP);
    const shrunk = 1 - depth;
    return {
      opacity: isHidden ? 0 : depth,
      // In steps: a browser paints the whole story anew for each radius. Never square: Chromium would take the story
      // in the map's sheet for one that covers the map, and leave that out.
      borderRadius:
        CORNER_STEP * Math.round((3 * (1 - Math.max(scale, ASIDE_SCALE))) / (1 - ASIDE_SCALE)) || 1,
      transform: [
        { translateX: aside * width + shake.get() + pullX.get() + shrunk * (fingerX.get() - width / 2) },
        { translateY: PULL_FOLLOWS * pullY.get() + shrunk * (fingerY.get() - height / 2) },
        { scale },
      ],
    };
  });
  return (
    <Animated.View
      {...ownLayer}
      {...useInert(!isOnScreen)}
      style={[StyleSheet.absoluteFill, styles.slot, ownLayer.style, style]}
    >
      {planId === TUTORIAL_STORY ? (
        <PlanTutorialStory onTurn={onTurn} onClose={onClose} />
      ) : (
        <PlanStory
          planId={planId}
          isSelected={isCurrent}
          canReactToKeyboard={isCurrent && isOpen}
          pull={pull}
          onTurn={onTurn}
          onClose={onClose}
        />
      )}
      {/* Fingers press a story's side, which a screen reader can't find. */}
      {!isLast && (
        <PressableOpacity
          aria-label="Next story"
          tabIndex={-1}
          onPress={() => onTurn(1)}
          style={styles.unseen}
        />
      )}
    </Animated.View>
  );
});

/**
 * Android leaves a story that the map has opened in the map's sheet, whose end lies below the screen: there one answers.
 * An iPhone lays it over all.
 */
function useAboveSheetEdge() {
  const sheetTop = useContext(BottomSheetAnimValueContext);
  return useAnimatedStyle(() => ({
    marginBottom: Platform.OS === 'android' ? Math.max(0, belowSheetEdge(sheetTop?.get())) : 0,
  }));
}

/** Weekly stories, one at a time, as large as the screen. */
export default function StoryViewer({ route, navigation }: ScreenProps<'planStoryViewer'>) {
  const { planIds, fetchMoreData } = route.params;
  const { width, height } = useWindowDimensions();
  // By then another story may have been opened over this one.
  const closeScreen = useCloseScreen();
  const goBack = () => void (navigation.canGoBack() ? closeScreen() : resetNav());
  const { index, stage, cell, opening, motion, pans, swipeRef, pull, turn, close } = useStoryPager(
    route.params,
    goBack,
  );
  const isOpen = stage !== 'opening';
  useKeys({ ArrowRight: () => turn(1), ArrowLeft: () => turn(-1), ArrowDown: close });
  const screen = useRef<View>(null);
  useDialogFocus(screen, close);
  useUpdateEffect(() => {
    // In a browser, what had the focus has left with its story.
    if (Platform.OS === 'web') screen.current?.focus();
  }, [index]);

  const pagerStyle = useAnimatedStyle(() => {
    const away = 1 - opening.get();
    const { x, y, width: cellWidth } = cell.get();
    return {
      transform: [
        { translateX: away * (x - width / 2) },
        { translateY: away * (y - height / 2) },
        { scale: 1 - away * (1 - cellWidth / width) },
      ],
    };
  });
  const roomStyle = useAboveSheetEdge();
  const { pullY } = motion;
  const backdropStyle = useAnimatedStyle(() => ({
    opacity: opening.get() * interpolate(pullY.get(), [0, PULL_DEPTH], [1, FADED], Extrapolation.CLAMP),
  }));

  // The story turned to is there already. What follows from it, a new neighbour above all, waits for a pause.
  const current = useDeferredValue(index);
  const shownId = planIds[current];
  useRecordLook(shownId > 0 ? { object_id: shownId, content_type: 'Plan' } : null, true);
  const shown = useDeferredValue(isOpen) ? [current - 1, current, current + 1] : [current];
  return (
    <View
      {...dragEndsPress}
      ref={screen}
      role="dialog"
      aria-modal
      aria-label="Stories"
      tabIndex={-1}
      style={styles.screen}
    >
      <Animated.View style={[StyleSheet.absoluteFill, styles.backdrop, backdropStyle]} />
      <GestureDetector gesture={pans} touchAction="none">
        <Animated.View {...ownLayer} style={[styles.pager, ownLayer.style, pagerStyle, roomStyle]}>
          <PageSwipeContext value={swipeRef}>
            {shown.map(
              number =>
                planIds[number] !== undefined && (
                  <Slot
                    key={planIds[number]}
                    planId={planIds[number]}
                    number={number}
                    isLast={number === planIds.length - 1}
                    isOnScreen={number === index}
                    isCurrent={number === current}
                    isOpen={isOpen}
                    pull={pull}
                    onTurn={turn}
                    onClose={close}
                    {...motion}
                  />
                ),
            )}
          </PageSwipeContext>
        </Animated.View>
      </GestureDetector>
      {isOpen && stage !== 'closing' && !!fetchMoreData && index > planIds.length - 2 && (
        <OkoActivityIndicator style={styles.loading} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, overflow: 'hidden' },
  backdrop: { backgroundColor: 'black' },
  // While the viewer shrinks, the neighbours would show beside the story.
  pager: { flex: 1, overflow: 'hidden' },
  slot: { overflow: 'hidden', backgroundColor: palette.background },
  unseen: { position: 'absolute', bottom: 8, left: 8, width: 1, height: 1 },
  loading: { position: 'absolute', right: 24, top: 108 },
});
