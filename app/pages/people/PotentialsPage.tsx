/*
 * Shows proposed people as a pile of cards that can be decided by button, arrow key or the pile
 * itself. Buttons and keys go through the pile's handle, and the request to the server is sent in
 * the callback the pile is given. The shared value x links the pile to the buttons, which swell
 * with it without a React render. The ids come from the store, which is filled by a fetch on
 * mounting.
 */
import { useIsFocused } from '@react-navigation/native';
import { useCallback, useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Extrapolation,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
} from 'react-native-reanimated';
import { useDispatch, useStore } from 'react-redux';

import { HeyButton } from '../../Components/Buttons/HeyButton';
import { BouncyButton } from '../../Components/Buttons/BouncyButton';
import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { photoAddress } from '../../Components/media/CroppedPhoto';
import { EMPTY_ARRAY } from '../../foundation/frozen';
import { palette, ZEPHORA_YELLOW } from '../../foundation/theme';
import { triggerHaptic } from '../../foundation/haptics';
import { useKeys } from '../../hooks/useKeys';
import { useTSelector } from '../../hooks/useTSelector';
import { pictures } from '../../platform/pictures';
import type { Pk } from '../../state/records';
import type { RootState } from '../../state/rootReducer';
import { selectPeep } from '../../state/selectors/core';
import { crushPeepRequest, fetchPotentialsRequest, rewindPotential } from '../../state/slices/potentials';
import { CardPile, type CardPileHandle } from './CardPile';
import { PotentialCard } from './PotentialCard';
import type { Side } from './throwing';

const skip = require('../../../assets/images/skipButton.png') as number;
/**
 * The key of the one stack this page works with; the list of ids and the rewind button have to
 * read the same one.
 */
const STACK = 'Global';
/** Cards below those that are drawn whose pictures are fetched ahead. */
const AHEAD = [3, 6] as const;

/**
 * Defined once outside the page, so the pile gets the same function on each render.
 */
const renderCard = (id: Pk) => <PotentialCard peepId={id} />;

/** Redraws by itself: with it the whole page would, at each decision. */
function RewindButton() {
  const dispatch = useDispatch();
  // Reduced to a boolean, so the button renders again only when rewinding becomes possible or
  // impossible, not at each further decision.
  const canRewind = useTSelector(state => !!state.potentials.lastPeepIdsByStack[STACK]);
  const rewind = () => dispatch(rewindPotential({}));
  // useIsFocused has to come first: behind canRewind it would be skipped at times, and hooks must
  // run in the same order on each render. Without focus, Backspace belongs to the screen on top.
  useKeys({ Backspace: rewind }, useIsFocused() && canRewind);
  return (
    <OkoIconButton
      icon="undo-variant"
      label="Rewind"
      size={28}
      iconColor={ZEPHORA_YELLOW}
      disabled={!canRewind}
      onPress={rewind}
    />
  );
}

/** The people whom the server proposes, one card each. */
export default function PotentialsPage() {
  const dispatch = useDispatch();
  // The shared empty array keeps its identity. A new one from each call would look like a change
  // to the selector and to the effect that depends on ids.
  const ids = useTSelector(state => state.potentials.idsByStack[STACK] ?? EMPTY_ARRAY) as readonly Pk[];
  // Gives the effect below a way to read people without subscribing the page to them.
  const store = useStore<RootState>();
  const pile = useRef<CardPileHandle>(null);
  const x = useSharedValue(0);

  useEffect(() => {
    dispatch(fetchPotentialsRequest({ gender: '' }));
  }, [dispatch]);
  useEffect(() => {
    // Takes the cards at index 3, 4 and 5. A person who is unknown or has no photo yields an empty
    // array, which flatMap drops. With fewer than four ids nothing is left to fetch.
    const next = ids.slice(...AHEAD).flatMap(pk => selectPeep(store.getState(), { pk })?.photos?.[0] ?? []);
    pictures.prepare(next.map(photo => photoAddress(photo, true)));
  }, [ids, store]);

  // Kept stable by useCallback, so a render of the page does not hand the pile a new callback.
  const onDecided = useCallback(
    (peepId: Pk, side: Side) => {
      // Side 1 becomes a Hey, side -1 a skip.
      dispatch(crushPeepRequest({ peepId, isPositive: side > 0, isSuper: false, superText: '' }));
    },
    [dispatch],
  );
  // Sends no request itself; that is left to onDecided. Without a mounted pile the call does
  // nothing beyond the haptic.
  const decide = (side: 1 | -1) => {
    triggerHaptic('impactMedium');
    pile.current?.decide(side);
  };
  useKeys({ ArrowRight: () => decide(1), ArrowLeft: () => decide(-1) }, useIsFocused());

  // The button grows to 1.2 as x goes from 0 to 100, then shrinks back to 1 at 1000; at 50 it
  // stands at 1.1. Clamping holds it at 1 for negative x.
  const heyStyle = useAnimatedStyle(() => ({
    transform: [{ scale: interpolate(x.get(), [0, 100, 1000], [1, 1.2, 1], Extrapolation.CLAMP) }],
  }));
  // The same curve with x negated, so only one of the two buttons is enlarged at a time.
  const skipStyle = useAnimatedStyle(() => ({
    transform: [{ scale: interpolate(-x.get(), [0, 100, 1000], [1, 1.2, 1], Extrapolation.CLAMP) }],
  }));

  return (
    <View style={styles.page}>
      <CardPile
        ref={pile}
        ids={ids}
        renderCard={renderCard}
        onDecided={onDecided}
        x={x}
        style={styles.pile}
      />
      <View style={styles.buttons}>
        <RewindButton />
        <Animated.View style={skipStyle}>
          <BouncyButton
            label="Skip"
            imageSource={skip}
            imageStyle={styles.large}
            onPress={() => decide(-1)}
          />
        </Animated.View>
        <Animated.View style={heyStyle}>
          <HeyButton imageStyle={styles.large} onPress={() => decide(1)} />
        </Animated.View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.background, overflow: 'hidden' },
  pile: { flex: 1, margin: 8 },
  buttons: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-evenly',
    height: 96,
    marginBottom: 20,
  },
  large: { width: 70, height: 70 },
});
