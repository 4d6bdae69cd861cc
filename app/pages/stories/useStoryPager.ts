/* eslint-disable react/refs -- gestures are made while drawing, and call what reads them only later */
import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { Gesture, type GestureType } from 'react-native-gesture-handler';
import { useSharedValue, withTiming, type SharedValue } from 'react-native-reanimated';
import { scheduleOnRN, scheduleOnUI } from 'react-native-worklets';

import { triggerHaptic } from '../../foundation/haptics';
import { springs, springTo } from '../../foundation/motion';
import { useUpdateEffect } from '../../hooks/renders';
import { useLatest } from '../../hooks/useLatest';
import type { RouteParams } from '../../state/navigationActions';
import { move, travelOf, type Effect, type Paging, type PagingEvent, type Step } from './paging';

/**
 * Also the time after which the viewer is closed, so the way back into the cell and the closing
 * take equally long.
 */
const SLIDES = { duration: 250 };
const FALLS_BACK = { duration: 200 };
const SPRING = springs.follow;
const SHAKE_VELOCITY = 300;

export interface Motion {
  /** The story on screen, with a fraction between two of them. */
  position: SharedValue<number>;
  /**
   * Rests at 0. A shake puts it at 1 or -1 and lets it spring back.
   */
  shake: SharedValue<number>;
  /**
   * How far the finger has pulled the story from its place, in points. Both go back to 0 when the
   * story falls back.
   */
  pullX: SharedValue<number>;
  pullY: SharedValue<number>;
  /** The pulled story shrinks towards the finger. */
  fingerX: SharedValue<number>;
  fingerY: SharedValue<number>;
}

/** Moves the viewer's stories: by fingers, by calls, and by what the opener hands over. */
export function useStoryPager(params: RouteParams['planStoryViewer'], goBack: () => void) {
  const { initialSelectedPlanIndex = 0, navigatingCoords, fetchMoreData } = params;
  const { width, height } = useWindowDimensions();
  const count = params.planIds.length;
  const canFetchMore = !!fetchMoreData;

  // The state that decides what an event does. Only sendEvent writes it, while gestures merely
  // read it; React gets a copy of index and stage through setShown.
  const paging = useSharedValue<Paging>({
    stage: 'opening',
    index: initialSelectedPlanIndex,
    count,
    canFetchMore,
  });
  /** What is drawn of it. */
  const [{ index, stage }, setShown] = useState({ index: initialSelectedPlanIndex, stage: 'opening' });

  /** The centre and the size of what the viewer grows out of, and returns into. */
  const cell = useSharedValue(navigatingCoords ?? { x: width / 2, y: height / 2, width: 0, height: 0 });
  const position = useSharedValue(initialSelectedPlanIndex);
  // From 0, where the viewer is as small as its cell, to 1, where it is open.
  const opening = useSharedValue(0);
  const shake = useSharedValue(0);
  const pullX = useSharedValue(0);
  const pullY = useSharedValue(0);
  const fingerX = useSharedValue(width / 2);
  const fingerY = useSharedValue(height / 2);
  const motion = { position, shake, pullX, pullY, fingerX, fingerY };

  const latest = useLatest({ params, goBack });
  const tell = useCallback(
    (effect: Effect, at: number) => {
      // Read at the time of the call, so a changed list or callback is used without making tell,
      // send and the gestures anew.
      const { planIds, fetchMoreData, onDismiss } = latest.current.params;
      if (effect === 'show') triggerHaptic();
      else if (effect === 'shakeOn' || effect === 'shakeBack') triggerHaptic('impactHeavy');
      else if (effect === 'fetchMore') fetchMoreData?.();
      else if (effect === 'leave') {
        // The opener may answer with the place of the story that is on screen by now. Without an
        // answer the viewer returns into the cell it has.
        const target = onDismiss?.(planIds[at]);
        if (target) cell.set(target);
        // Not left to the movement, which another one can cut short.
        setTimeout(() => latest.current.goBack(), SLIDES.duration);
      }
    },
    [cell, latest],
  );

  // Named, since a worklet that calls itself can't be reached through the constant around it.
  const send = useCallback(
    function sendEvent(event: PagingEvent) {
      'worklet';
      const before = paging.get();
      const [after, ...effects] = move(before, event);
      // Stored before the effects run, because a slide that ends at once sends its own event from
      // inside this call and has to find the new state.
      paging.set(after);
      // Comes first: where the system asks for less motion, a slide ends within the call that begins it.
      if (after.index !== before.index || after.stage !== before.stage)
        scheduleOnRN(setShown, { index: after.index, stage: after.stage });
      // Aims at the neighbour of the index: from 2, a step of 1 moves the position to 3. How it
      // ended goes back as an event, with isFinished false when another movement took over, so
      // move can tell the two apart.
      const slide = (step: Step) =>
        position.set(
          withTiming(after.index + step, SLIDES, isFinished =>
            sendEvent({ type: 'slid', step, isFinished: !!isFinished }),
          ),
        );
      const shakeTowards = (step: Step) => {
        // The jump gives the spring a distance to cover. For a step of 1 it starts at -1 with a
        // velocity of 300 towards 0 and swings past it.
        shake.set(-step);
        shake.set(springTo(0, { ...SPRING, velocity: step * SHAKE_VELOCITY }));
      };
      for (const effect of effects) {
        if (effect === 'show') position.set(after.index);
        else if (effect === 'slideOn') slide(1);
        else if (effect === 'slideBack') slide(-1);
        else if (effect === 'shakeOn') shakeTowards(1);
        else if (effect === 'shakeBack') shakeTowards(-1);
        else if (effect === 'fallBack') {
          // The effect doesn't say which gesture was given up, so both the swipe and the pull are
          // undone. What had not moved stays where it is.
          position.set(springTo(after.index, SPRING));
          pullX.set(withTiming(0, FALLS_BACK));
          pullY.set(withTiming(0, FALLS_BACK));
        } else if (effect === 'leave') opening.set(withTiming(0, SLIDES));
        // Haptics, fetching and closing need the JavaScript thread, so each effect is passed on
        // there together with the index it belongs to.
        scheduleOnRN(tell, effect, after.index);
      }
    },
    [opening, paging, position, pullX, pullY, shake, tell],
  );

  // The callback ignores whether the timing finished, so the event also comes when the growing is
  // cut short.
  useEffect(() => {
    opening.set(withTiming(1, SLIDES, () => send({ type: 'opened' })));
  }, [opening, send]);
  // A new fetchMoreData is reported even if count and canFetchMore are the same as before.
  useUpdateEffect(
    () => scheduleOnUI(send, { type: 'given', count, canFetchMore }),
    [canFetchMore, count, fetchMoreData],
  );

  // Calls go to the UI thread, where the gestures send their events too, so the events are handled
  // one after the other on the same state.
  const turn = useCallback((step: Step) => scheduleOnUI(send, { type: 'turn', step }), [send]);
  const close = useCallback(() => scheduleOnUI(send, { type: 'close' }), [send]);

  const swipeRef = useRef<GestureType>(undefined);
  const { pans, pull } = useMemo(() => {
    // A swipe that is cancelled instead of released reports a travel of 0, whatever the distance.
    // The 15 points before it begins leave taps and small movements alone.
    const swipe = Gesture.Pan()
      .withRef(swipeRef)
      .maxPointers(1)
      .activeOffsetX([-15, 15])
      .onUpdate(({ translationX }) => {
        // Moving left goes on to the next story: at index 2 on a width of 400, a translation of
        // -100 gives 2.25. While the stage is not open the finger moves nothing, so a running
        // slide is not disturbed.
        const { stage: now, index: at } = paging.get();
        if (now === 'open') position.set(at - translationX / width);
      })
      .onEnd(({ translationX, velocityX }, isReleased) =>
        send({ type: 'swiped', travel: isReleased ? travelOf(translationX, velocityX) : 0 }),
      );
    // Only downward movement starts it. Five points upwards make it fail, which leaves that touch
    // to others.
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
      .onEnd(({ translationY, velocityY }, isReleased) =>
        send({ type: 'pulled', travel: isReleased ? travelOf(translationY, velocityY) : 0 }),
      );
    // Whichever of the two begins first cancels the other, so a story is never swiped and pulled
    // by one touch.
    return { pans: Gesture.Race(swipe, pull), pull };
  }, [fingerX, fingerY, paging, position, pullX, pullY, send, width]);

  return { index, stage, cell, opening, motion, pans, swipeRef, pull, turn, close };
}
