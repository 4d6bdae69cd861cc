/*
 * Draws a row that rides on the sheet's upper edge, with a check-in prompt that comes and goes
 * and, unless a bubble's context surrounds it, an add button. Both buttons run the same
 * startLivePlan. The prompt's words are React state while its height is a shared value, so a
 * finished animation step has to cross from the UI thread to change the words. The place it asks
 * about is the first recommended one in the store, which the component itself requests.
 */
import type { BottomSheetBackdropProps } from '@gorhom/bottom-sheet';
import { useContext, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withSequence } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useDispatch } from 'react-redux';

import { PressableButton, ROUND_RIPPLE } from '../../Components/Buttons/PressableButton';
import { OkoParty } from '../../Components/festive/OkoParty';
import { BubbleDetailContext } from '../../foundation/contexts';
import { zephoraOko1 } from '../../foundation/images';
import { stepAfter } from '../../foundation/motion';
import { palette } from '../../foundation/theme';
import { useEffectWithForeground } from '../../hooks/appState';
import { useTSelector } from '../../hooks/useTSelector';
import { getFsqRecommended } from '../../state/slices/place';
import { useStartLivePlan } from './useStartLivePlan';
import { ZadavAddButton } from './ZadavAddButton';

const HIGHEST = 120;
const HIDDEN_BY = 100;
const mascot = [zephoraOko1];

const GREETING = 'Hey u out';
const INVITATION = 'Check in';

/** Looks over the sheet's edge, rises, asks twice, and sinks again. */
function useCheckInPrompt() {
  // Nothing while it is down: what hops there unseen would cost the map its frames.
  const [text, setText] = useState<string | null>(GREETING);
  // Goes from 0, fully lowered, to 1, fully raised; only the style below reads it, so the motion
  // itself needs no render.
  const risen = useSharedValue(0);
  useEffectWithForeground(() => {
    // The inner function is a worklet because the animation calls it on the UI thread, and
    // scheduleOnRN carries the new text back to React. A step that was interrupted reports
    // isFinished as false and leaves the text alone, so an old sequence can't overwrite the
    // greeting of a new one.
    const thenSay = (next: string | null) => (isFinished?: boolean) => {
      'worklet';
      if (isFinished) scheduleOnRN(setText, next);
    };
    // A completed run ends with null, which unmounts the prompt, so a further run has to put the
    // greeting back before it raises anything.
    setText(GREETING);
    risen.set(
      withSequence(
        stepAfter(1000, 0.6),
        stepAfter(1000, 1),
        stepAfter(5000, 1, 0, thenSay(INVITATION)),
        stepAfter(5000, 0, undefined, thenSay(null)),
      ),
    );
  }, [risen]);
  // At 0.6, for example, the prompt still sits 100 * (1 - 0.6) = 40 below its final place.
  const rising = useAnimatedStyle(() => ({
    transform: [{ translateY: HIDDEN_BY * (1 - risen.get()) }],
  }));
  return { text, rising };
}

/** Stands on the sheet's upper edge: a question whether one is out, and a way to say so. */
export function ZadavSheetBackdrop({ style, animatedPosition }: BottomSheetBackdropProps) {
  const dispatch = useDispatch();
  const startLivePlan = useStartLivePlan();
  // Undefined while the list is empty; the question mark then follows the prompt's text instead of
  // the place's name.
  const placeName = useTSelector(state => state.place.recommendedFsqPlaces[0]?.name);
  const isLocated = useTSelector(state => !!state.user.currentLocation);
  // Depending on isLocated makes it ask again once a location becomes known. The void keeps the
  // dispatch's result from being taken for a cleanup.
  useEffectWithForeground(() => void dispatch(getFsqRecommended()), [dispatch, isLocated]);
  // A city's tab bar has the same button.
  const hasCity = !!useContext(BubbleDetailContext);
  const { text, rising } = useCheckInPrompt();
  // The row follows the sheet but stops at 120: a sheet at 400 puts it at 400, one at 50 leaves it
  // at 120.
  const onEdge = useAnimatedStyle(() => ({
    transform: [{ translateY: Math.max(animatedPosition.get(), HIGHEST) }],
  }));
  return (
    <View style={style} pointerEvents="box-none">
      <Animated.View style={[styles.edge, onEdge]} pointerEvents="box-none">
        <View style={styles.row} pointerEvents="box-none">
          {text && (
            <Animated.View style={[styles.prompt, rising]} pointerEvents="box-none">
              <OkoParty photos={mascot} />
              <PressableButton onPress={startLivePlan} style={styles.pill}>
                <Text style={styles.text}>{placeName ? text : `${text}?`}</Text>
                {!!placeName && (
                  <Text numberOfLines={1} style={styles.place}>
                    at {placeName}?
                  </Text>
                )}
              </PressableButton>
            </Animated.View>
          )}
          {!hasCity && <ZadavAddButton onPress={startLivePlan} style={styles.add} />}
        </View>
      </Animated.View>
    </View>
  );
}

/**
 * The edge has no height, as its only child is positioned absolutely; the row therefore grows
 * upward and ends 8 above the sheet.
 */
const styles = StyleSheet.create({
  edge: { position: 'absolute', top: 0, left: 12, right: 12 },
  row: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 8,
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: 16,
  },
  prompt: { flexShrink: 1, flexDirection: 'row', alignItems: 'center' },
  pill: {
    flexShrink: 1,
    paddingHorizontal: 16,
    paddingVertical: 6,
    borderRadius: 100,
    ...ROUND_RIPPLE,
    backgroundColor: palette.plan,
  },
  text: { color: palette.onPrimary, fontSize: 14, fontWeight: '500' },
  place: { color: palette.onPrimary, fontSize: 15, fontWeight: '700' },
  add: { height: 40, marginLeft: 'auto' },
});
