/* eslint-disable react/refs -- gestures are made while drawing, and call what reads them only later */
import '../lists/mouseDrag';
import {
  memo,
  useCallback,
  useContext,
  useDeferredValue,
  useImperativeHandle,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
  type ReactNode,
  type Ref,
} from 'react';
import { Platform, StyleSheet, useWindowDimensions, type StyleProp, type ViewStyle } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, {
  clamp,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { springTo } from '../../foundation/motion';
import { useInert } from '../../hooks/useInert';
import { ownLayer } from '../../platform/layers';
import type { Pk } from '../../state/records';
import { dragEndsPress } from '../Buttons/dragEndsPress';
import { PageSwipeContext } from '../frame/Pager';
import { renumber, sideOf, type Pile, type Side } from './throwing';

const SHOWN = 3;
const STEP_PX = 4;
const LIFTED_AT_PX = 100;
const TILT_DEGREES = 10;
const FALLS_BACK = { mass: 1, stiffness: 375, damping: 13 };
const FLIGHT_MS = 220;
const NOBODY: Pile<Pk> = { ids: [], top: 0 };
const RETURNS = { duration: 200 };
/** Widths of the window: far enough for a tilted card to be out of sight. */
const AWAY = 1.5;
/**
 * After 10 points an iPhone takes a finger anywhere on the page for the one that leads back, and a Hey would leave it. From
 * the page's edge on it still does.
 */
const THROWN_FROM_PX = 7;
const BESIDE_EDGE = { left: -8 };

type RenderCard = (id: Pk) => ReactNode;

interface CardProps {
  id: Pk;
  number: number;
  isTop: boolean;
  renderCard: RenderCard;
  width: number;
  x: SharedValue<number>;
  y: SharedValue<number>;
  /** The number of the top card; those below it have left. */
  top: SharedValue<number>;
}

const Card = memo(function Card({ id, number, isTop, renderCard, width, x, y, top }: CardProps) {
  const style = useAnimatedStyle(() => {
    const depth = number - top.get();
    if (depth < 0)
      return { transform: [{ translateX: 2 * AWAY * width }, { translateY: 0 }, { rotate: '0deg' }] };
    if (depth > 0) {
      const lift = depth === 1 ? clamp(Math.abs(x.get()) / LIFTED_AT_PX, 0, 1) : 0;
      const offset = STEP_PX * (1 - lift);
      return { transform: [{ translateX: offset }, { translateY: offset }, { rotate: '0deg' }] };
    }
    const tilt = (TILT_DEGREES * x.get()) / width;
    return { transform: [{ translateX: x.get() }, { translateY: y.get() }, { rotate: `${tilt}deg` }] };
  });
  return (
    <Animated.View
      {...ownLayer}
      {...useInert(!isTop)}
      style={[StyleSheet.absoluteFill, ownLayer.style, style]}
    >
      {renderCard(id)}
    </Animated.View>
  );
});

export interface CardPileHandle {
  /** Throws the top card; does nothing while another one flies. */
  decide: (side: Exclude<Side, 0>, superText?: string) => void;
}

type Decided = (id: Pk, side: Side, superText?: string) => void;

interface Props {
  /** The top card first. */
  ids: readonly Pk[];
  renderCard: RenderCard;
  /** The top card was let go; it is still in sight. */
  onThrown: Decided;
  /** The card has left the screen. */
  onDecided: Decided;
  /** How far the top card has been moved aside. */
  x: SharedValue<number>;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<CardPileHandle>;
}

/** A pile of cards, of which the top one is thrown to either side. */
export const CardPile = memo(function CardPile({
  renderCard,
  onThrown,
  onDecided,
  x,
  style,
  ref,
  ...props
}: Props) {
  const { width } = useWindowDimensions();
  // A new card lies hidden under two others, so it is made in the pauses between touches.
  const ids = useDeferredValue(props.ids);
  const [lastPile, setPile] = useState<Pile<Pk>>({ ids, top: 0 });
  const pile = renumber(lastPile, ids);
  if (pile !== lastPile) setPile(pile);

  const y = useSharedValue(0);
  const top = useSharedValue(pile.top);
  /** How far the whole pile still has to come. */
  const away = useSharedValue(-AWAY * width);
  const isFlying = useSharedValue(false);
  /** What the finger had already moved when the card before was gone. */
  const missed = useSharedValue(0);

  /** Behind the last card there is nothing to throw. */
  const end = useSharedValue(0);

  const latest = useRef({ pile: NOBODY as Pile<Pk>, onThrown, onDecided });
  useLayoutEffect(() => {
    const before = latest.current.pile;
    const isPutBack = pile.top < before.top;
    latest.current = { pile, onThrown, onDecided };
    end.set(pile.top + pile.ids.length);
    if (!pile.ids.length) away.set(-AWAY * width);
    else if (!before.ids.length) away.set(withTiming(0, RETURNS));
    else if (isPutBack) {
      x.set(-AWAY * width);
      x.set(withTiming(0, RETURNS));
    }
    // A thrown card has moved the count on already.
    if (isPutBack || pile.top > top.get()) top.set(pile.top);
  }, [away, end, onDecided, onThrown, pile, top, width, x]);

  const report = useCallback(
    (event: 'onThrown' | 'onDecided', number: number, side: Side, superText?: string) => {
      const { ids: known, top: first } = latest.current.pile;
      const id = known.at(number - first);
      if (id !== undefined && number >= first) latest.current[event](id, side, superText);
    },
    [],
  );

  const fly = useCallback(
    (side: Side, easing: (t: number) => number, superText?: string) => {
      'worklet';
      if (top.get() >= end.get()) {
        x.set(0);
        y.set(0);
        return;
      }
      isFlying.set(true);
      scheduleOnRN(report, 'onThrown', top.get(), side, superText);
      y.set(withTiming(0, { duration: FLIGHT_MS }));
      x.set(
        withTiming(side * AWAY * width, { duration: FLIGHT_MS, easing }, () => {
          const number = top.get();
          // All in one go: no frame may show the old card in the new one's place.
          top.set(number + 1);
          x.set(0);
          y.set(0);
          isFlying.set(false);
          scheduleOnRN(report, 'onDecided', number, side, superText);
        }),
      );
    },
    [end, isFlying, report, top, width, x, y],
  );
  useImperativeHandle(
    ref,
    () => ({
      decide: (side, superText) => {
        if (!isFlying.get()) fly(side, Easing.in(Easing.quad), superText);
      },
    }),
    [fly, isFlying],
  );

  const coming = useAnimatedStyle(() => ({ transform: [{ translateX: away.get() }] }));
  const outerSwipe = useContext(PageSwipeContext);
  const pan = useMemo(() => {
    const gesture = Gesture.Pan()
      .maxPointers(1)
      .onStart(() => missed.set(0))
      .onUpdate(({ translationX, translationY }) => {
        if (isFlying.get()) {
          missed.set(translationX);
          return;
        }
        x.set(translationX - missed.get());
        y.set(translationY);
      })
      .onEnd(({ translationX, velocityX }, isReleased) => {
        if (isFlying.get()) return;
        // A second finger or a call takes the card out of the hand, which says nothing about the person.
        const side = isReleased ? sideOf(translationX, velocityX) : 0;
        if (side) {
          fly(side, Easing.linear);
          return;
        }
        x.set(springTo(0, FALLS_BACK));
        y.set(springTo(0, FALLS_BACK));
      });
    if (Platform.OS === 'ios') gesture.minDistance(THROWN_FROM_PX).hitSlop(BESIDE_EDGE);
    return outerSwipe ? gesture.blocksExternalGesture(outerSwipe) : gesture;
  }, [fly, isFlying, missed, outerSwipe, x, y]);

  return (
    <GestureDetector gesture={pan} touchAction="none">
      <Animated.View {...dragEndsPress} style={[style, coming]}>
        {ids
          .slice(0, SHOWN)
          .map((id, index) => (
            <Card
              key={id}
              id={id}
              number={pile.top + index}
              isTop={index === 0}
              renderCard={renderCard}
              {...{ width, x, y, top }}
            />
          ))
          .toReversed()}
      </Animated.View>
    </GestureDetector>
  );
});
