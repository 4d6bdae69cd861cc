/*
 * Draws a logo in pieces that come together as a list is pulled and turn while it refreshes. The
 * scroll offset becomes a progress from 0 to 1, and each piece combines it with its own flight
 * into a shift, a turn and a scale. These run on shared values, without renders. Flights and the
 * occasional party are kept in state and drawn anew only while no refresh is running.
 */
import { useEffect, useState } from 'react';
import {
  Image,
  StyleSheet,
  View,
  type ImageSourcePropType,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  interpolate,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
  withRepeat,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';

import { logoSources, partyGuests, rocketSingle } from '../../foundation/images';
import { WINDOW_WIDTH } from '../../foundation/styles';
import { ZEPHORA_COLORS } from '../../foundation/theme';
import { useComponentWidth } from '../../hooks/layout';
import { useUpdateEffect } from '../../hooks/renders';
import { useTSelector } from '../../hooks/useTSelector';
import { selectMyPhotoThumbUrl } from '../../state/selectors/core';
import { OkoParty } from '../festive/OkoParty';
import { easings, genParamList, PIECE_SIZE, wayMade, type Flight } from './refreshFlight';

const TURN_MS = 800;
const PARTY_CHANCE = 0.03;
const NO_PARTY: ImageSourcePropType[] = [];
const PARTY_PICTURES = [rocketSingle, ...partyGuests];

/**
 * Needs a photo of the user and then succeeds in about 3 of 100 calls. The photo goes between two
 * pictures.
 */
function invite(photoUrl?: string | null): ImageSourcePropType[] {
  if (!photoUrl || Math.random() >= PARTY_CHANCE) return NO_PARTY;
  const first = Math.floor(Math.random() * PARTY_PICTURES.length);
  // Adds at least 1 and at most one less than the number of pictures, so the second differs from
  // the first if there are two or more. With 5 pictures and a first of 3, the sum is 4 to 7, which
  // wraps to 4, 0, 1 or 2.
  const second = first + 1 + Math.floor(Math.random() * (PARTY_PICTURES.length - 1));
  return [PARTY_PICTURES[first], { uri: photoUrl }, PARTY_PICTURES[second % PARTY_PICTURES.length]];
}

interface PieceProps {
  index: number;
  flight: Flight;
  /** How far the list is pulled, from 0 to 1. */
  progress: SharedValue<number>;
  /**
   * Parts of a whole turn, shared by all pieces.
   */
  spin: SharedValue<number>;
  refreshing: boolean;
}

function Piece({ index, flight, progress, spin, refreshing }: PieceProps) {
  // This piece's own turn on top of the shared one. It stays at 0 for a flight without an
  // animation.
  const extraTurn = useSharedValue(0);
  const { animation, direction, easing } = flight.animatableConfig;

  useEffect(() => {
    if (!refreshing || !animation) return undefined;
    const isReverse = direction.endsWith('reverse');
    // The timing starts from the current value, so this must come first: reverse runs from 1 to 0,
    // the others from 0 to 1. Alternating directions go back and forth, while the rest jump to
    // their start, which looks the same after a whole turn.
    extraTurn.set(isReverse ? 1 : 0);
    extraTurn.set(
      withRepeat(
        withTiming(isReverse ? 0 : 1, { duration: TURN_MS, easing: easings.get(easing) }),
        -1,
        direction.startsWith('alternate'),
      ),
    );
    // An endless repeat must be cancelled, and the 0 puts the piece upright again.
    return () => {
      cancelAnimation(extraTurn);
      extraTurn.set(0);
    };
  }, [animation, direction, easing, extraTurn, refreshing]);

  const motion = useAnimatedStyle(() => {
    const pulled = progress.get();
    const made = wayMade(pulled, flight);
    // A start of 90 degrees is at 225 halfway and at 360, which is upright, on arrival. A spin of
    // 0.25 adds another 90.
    const degrees = flight.startDeg + (360 - flight.startDeg) * made + 360 * (spin.get() + extraTurn.get());
    // The shift shrinks to nothing as the way is made. The scale grows from 0.8 to 1.1, with a
    // swell of 0.1 at half the pull.
    return {
      transform: [
        { translateX: flight.startX * (1 - made) },
        { translateY: flight.startY * (1 - made) },
        { rotate: `${degrees}deg` },
        {
          scale:
            interpolate(pulled, [0, 0.96, 1], [0.8, 1, 1.1]) + interpolate(pulled, [0, 0.5, 1], [0, 0.1, 0]),
        },
      ],
    };
  });
  return (
    <Animated.View style={[styles.piece, motion]}>
      <Image
        source={logoSources[index]}
        resizeMode="contain"
        style={[styles.picture, { tintColor: ZEPHORA_COLORS[index] }]}
      />
    </Animated.View>
  );
}

interface Props {
  refreshing: boolean;
  /** The list's scroll offset. */
  scrollAnim: SharedValue<number>;
  /** The height of the list's header. */
  progressViewOffset: number;
  /** How far the list must be pulled to refresh. */
  pullLength: number;
  canShowParty?: boolean;
  /**
   * Takes the place of the default position across the top instead of adding to it.
   */
  styleOverride?: StyleProp<ViewStyle>;
  outerWidth?: number;
}

/** The logo's quarters fly in while a list is pulled, and spin while it refreshes. */
export function SpinningRefreshLogo(props: Props) {
  const {
    refreshing,
    scrollAnim,
    progressViewOffset,
    pullLength,
    canShowParty = false,
    styleOverride,
  } = props;
  const [measuredWidth, onLayout] = useComponentWidth();
  // The window's width stands in until the first layout has been measured.
  const width = props.outerWidth ?? measuredWidth ?? WINDOW_WIDTH;
  const photoUrl = useTSelector(selectMyPhotoThumbUrl);
  const spin = useSharedValue(0);

  const draw = () => ({
    flights: logoSources.map((_, index) => genParamList(pullLength, index === logoSources.length - 1, width)),
    party: canShowParty ? invite(photoUrl) : NO_PARTY,
  });
  const [{ flights, party }, setDrawn] = useState(draw);
  useUpdateEffect(() => {
    // Changes during a refresh wait until it ends, so that pieces and guests don't switch in
    // mid-turn. The party is thus settled before the refresh that shows it.
    if (!refreshing) setDrawn(draw());
  }, [refreshing, width, pullLength, canShowParty, photoUrl]);

  useEffect(() => {
    if (!refreshing) return undefined;
    // Linear, since an easing would falter at the seam of every turn.
    spin.set(withRepeat(withTiming(1, { duration: TURN_MS, easing: Easing.linear }), -1));
    return () => {
      cancelAnimation(spin);
      spin.set(0);
    };
  }, [refreshing, spin]);

  // An offset of -90 with a header of 30 and a pull length of 120 gives 0.5. Scrolling down into
  // the list stays at 0, and pulling too far at 1.
  const progress = useDerivedValue(() =>
    Math.min(1, Math.max(0, (-scrollAnim.get() - progressViewOffset) / pullLength)),
  );

  return (
    <View
      style={[styles.box, { height: pullLength }, styleOverride ?? styles.acrossTheTop]}
      onLayout={onLayout}
      pointerEvents="none"
      aria-hidden
    >
      {refreshing && party.length > 0 && <OkoParty photos={party} style={styles.party} />}
      {flights.map((flight, index) => (
        <Piece
          key={index}
          index={index}
          flight={flight}
          progress={progress}
          spin={spin}
          refreshing={refreshing}
        />
      ))}
    </View>
  );
}

/**
 * The pieces all lie on one spot at the top centre, and only their transforms part them.
 */
const styles = StyleSheet.create({
  box: { alignItems: 'center' },
  acrossTheTop: { position: 'absolute', top: 0, left: 0, right: 0 },
  party: { position: 'absolute', top: 0, left: 12, right: 12 },
  piece: { position: 'absolute', top: 0 },
  picture: { width: PIECE_SIZE, height: PIECE_SIZE },
});
