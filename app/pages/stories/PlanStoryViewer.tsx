/* eslint-disable react/refs -- gestures are made while drawing, and call what reads them only later */
import '../../Components/lists/mouseDrag';

import { memo, useCallback, useDeferredValue, useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, {
  Extrapolation,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';
import { scheduleOnRN, scheduleOnUI } from 'react-native-worklets';

import { OkoActivityIndicator } from '../../Components/lists/OkoActivityIndicator';
import { palette } from '../../foundation/theme';
import { triggerHaptic } from '../../foundation/haptics';
import { useRecordLook } from '../../hooks/activity';
import { useCloseScreen } from '../../hooks/useCloseScreen';
import { useDialogFocus } from '../../hooks/useDialogFocus';
import { useInert } from '../../hooks/useInert';
import { useKeys } from '../../hooks/useKeys';
import { resetNav, TUTORIAL_STORY } from '../../navigation/helpers';
import type { ScreenProps } from '../../navigation/screenProps';
import { ownLayer } from '../../platform/layers';
import type { Pk } from '../../state/records';
import { move, travelOf, type Effect, type Paging, type PagingEvent, type Step } from './paging';
import { PlanStory } from './PlanStory';
import { PlanTutorialStory } from './PlanTutorialStory';

const SLIDES = { duration: 250 };
const FALLS_BACK = { duration: 200 };
const SPRING = { damping: 50, stiffness: 1300 };
const SHAKE_VELOCITY = 300;
const ASIDE_SCALE = 0.8;
const PULL_DEPTH = 250;
const FADED = 0.4;
const PULL_FOLLOWS = 0.25;
const CORNER_STEP = 20;

interface Motion {
  /** The story on screen, with a fraction between two of them. */
  position: SharedValue<number>;
  shake: SharedValue<number>;
  pullX: SharedValue<number>;
  pullY: SharedValue<number>;
  /** The pulled story shrinks towards the finger. */
  fingerX: SharedValue<number>;
  fingerY: SharedValue<number>;
}

interface SlotProps extends Motion {
  planId: Pk;
  number: number;
  /** It has the screen; `isCurrent` follows when there is time for all that comes with it. */
  isOnScreen: boolean;
  isCurrent: boolean;
  isOpen: boolean;
  onTurn: (step: Step) => void;
  onClose: () => void;
}

const Slot = memo(function Slot(props: SlotProps) {
  const { planId, number, isOnScreen, isCurrent, isOpen, onTurn, onClose } = props;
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
      // In steps: a browser paints the whole story anew for each radius.
      borderRadius: CORNER_STEP * Math.round((3 * (1 - Math.max(scale, ASIDE_SCALE))) / (1 - ASIDE_SCALE)),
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
          onTurn={onTurn}
          onClose={onClose}
        />
      )}
    </Animated.View>
  );
});

/** Weekly stories, one at a time, as large as the screen. */
export default function StoryViewer({ route, navigation }: ScreenProps<'planStoryViewer'>) {
  const { planIds, initialSelectedPlanIndex = 0, navigatingCoords, fetchMoreData } = route.params;
  const { width, height } = useWindowDimensions();
  const count = planIds.length;
  const canFetchMore = !!fetchMoreData;

  const paging = useSharedValue<Paging>({
    stage: 'opening',
    index: initialSelectedPlanIndex,
    count,
    canFetchMore,
  });
  /** What is drawn of it. */
  const [{ index, stage }, setShown] = useState({ index: initialSelectedPlanIndex, stage: 'opening' });
  const isOpen = stage !== 'opening';

  /** The centre and the size of what the viewer grows out of, and returns into. */
  const cell = useSharedValue(navigatingCoords ?? { x: width / 2, y: height / 2, width: 0, height: 0 });
  const position = useSharedValue(initialSelectedPlanIndex);
  const opening = useSharedValue(0);
  const shake = useSharedValue(0);
  const pullX = useSharedValue(0);
  const pullY = useSharedValue(0);
  const fingerX = useSharedValue(width / 2);
  const fingerY = useSharedValue(height / 2);
  const motion = { position, shake, pullX, pullY, fingerX, fingerY };

  // By then another story may have been opened over this one.
  const closeScreen = useCloseScreen();
  const goBack = () => void (navigation.canGoBack() ? closeScreen() : resetNav());
  const latest = useRef({ ...route.params, goBack });
  useEffect(() => {
    latest.current = { ...route.params, goBack };
  });
  const tell = useCallback(
    (effect: Effect, at: number) => {
      if (effect === 'show') triggerHaptic();
      else if (effect === 'shakeOn' || effect === 'shakeBack') triggerHaptic('impactHeavy');
      else if (effect === 'fetchMore') latest.current.fetchMoreData?.();
      else if (effect === 'leave') {
        const target = latest.current.onDismiss?.(latest.current.planIds[at]);
        if (target) cell.set(target);
        // Not left to the movement, which another one can cut short.
        setTimeout(() => latest.current.goBack(), SLIDES.duration);
      }
    },
    [cell],
  );

  // Named, since a worklet that calls itself can't be reached through the constant around it.
  const send = useCallback(
    function sendEvent(event: PagingEvent) {
      'worklet';
      const before = paging.get();
      const [after, ...effects] = move(before, event);
      paging.set(after);
      const slide = (step: Step) =>
        position.set(
          withTiming(after.index + step, SLIDES, isFinished =>
            sendEvent({ type: 'slid', step, isFinished: !!isFinished }),
          ),
        );
      const shakeTowards = (step: Step) => {
        shake.set(-step);
        shake.set(withSpring(0, { ...SPRING, velocity: step * SHAKE_VELOCITY }));
      };
      for (const effect of effects) {
        if (effect === 'show') position.set(after.index);
        else if (effect === 'slideOn') slide(1);
        else if (effect === 'slideBack') slide(-1);
        else if (effect === 'shakeOn') shakeTowards(1);
        else if (effect === 'shakeBack') shakeTowards(-1);
        else if (effect === 'fallBack') {
          position.set(withSpring(after.index, SPRING));
          pullX.set(withTiming(0, FALLS_BACK));
          pullY.set(withTiming(0, FALLS_BACK));
        } else if (effect === 'leave') opening.set(withTiming(0, SLIDES));
        scheduleOnRN(tell, effect, after.index);
      }
      if (after.index !== before.index || after.stage !== before.stage)
        scheduleOnRN(setShown, { index: after.index, stage: after.stage });
    },
    [opening, paging, position, pullX, pullY, shake, tell],
  );

  useEffect(() => {
    opening.set(withTiming(1, SLIDES, () => send({ type: 'opened' })));
  }, [opening, send]);
  const isFirstList = useRef(true);
  useEffect(() => {
    if (!isFirstList.current) scheduleOnUI(send, { type: 'given', count, canFetchMore });
    isFirstList.current = false;
  }, [canFetchMore, count, fetchMoreData, send]);

  const turn = useCallback((step: Step) => scheduleOnUI(send, { type: 'turn', step }), [send]);
  const close = useCallback(() => scheduleOnUI(send, { type: 'close' }), [send]);
  useKeys({ ArrowRight: () => turn(1), ArrowLeft: () => turn(-1), ArrowDown: close });
  const screen = useRef<View>(null);
  useDialogFocus(screen, close);

  const pans = useMemo(() => {
    const swipe = Gesture.Pan()
      .maxPointers(1)
      .activeOffsetX([-15, 15])
      .onUpdate(({ translationX }) => {
        const { stage: now, index: at } = paging.get();
        if (now === 'open') position.set(at - translationX / width);
      })
      .onEnd(({ translationX, velocityX }) =>
        send({ type: 'swiped', travel: travelOf(translationX, velocityX) }),
      );
    const pull = Gesture.Pan()
      .maxPointers(1)
      .activeOffsetY(15)
      .failOffsetY(-5)
      .onUpdate(({ translationX, translationY, x, y }) => {
        if (paging.get().stage !== 'open') return;
        fingerX.set(x);
        fingerY.set(y);
        pullX.set(translationX);
        pullY.set(translationY);
      })
      .onEnd(({ translationY, velocityY }) =>
        send({ type: 'pulled', travel: travelOf(translationY, velocityY) }),
      );
    return Gesture.Race(swipe, pull);
  }, [fingerX, fingerY, paging, position, pullX, pullY, send, width]);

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
  const backdropStyle = useAnimatedStyle(() => ({
    opacity: opening.get() * interpolate(pullY.get(), [0, PULL_DEPTH], [1, FADED], Extrapolation.CLAMP),
  }));

  // The story turned to is there already. What follows from it, a new neighbour above all, waits for a pause.
  const current = useDeferredValue(index);
  const shownId = planIds[current];
  useRecordLook(shownId > 0 ? { object_id: shownId, content_type: 'Plan' } : null, true);
  const neighbours = useDeferredValue(isOpen) ? [current + 1, current - 1] : [];
  const shown = [...neighbours, current];
  return (
    <View ref={screen} role="dialog" aria-modal aria-label="Stories" tabIndex={-1} style={styles.screen}>
      <Animated.View style={[StyleSheet.absoluteFill, styles.backdrop, backdropStyle]} />
      <GestureDetector gesture={pans} touchAction="none">
        <Animated.View {...ownLayer} style={[styles.pager, ownLayer.style, pagerStyle]}>
          {shown.map(
            number =>
              planIds[number] !== undefined && (
                <Slot
                  key={planIds[number]}
                  planId={planIds[number]}
                  number={number}
                  isOnScreen={number === index}
                  isCurrent={number === current}
                  isOpen={isOpen}
                  onTurn={turn}
                  onClose={close}
                  {...motion}
                />
              ),
          )}
        </Animated.View>
      </GestureDetector>
      {isOpen && stage !== 'closing' && canFetchMore && index > count - 2 && (
        <OkoActivityIndicator style={styles.loading} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, overflow: 'hidden', outlineWidth: 0 },
  backdrop: { backgroundColor: 'black' },
  // While the viewer shrinks, the neighbours would show beside the story.
  pager: { flex: 1, overflow: 'hidden' },
  slot: { overflow: 'hidden', backgroundColor: palette.background },
  loading: { position: 'absolute', right: 24, top: 108 },
});
