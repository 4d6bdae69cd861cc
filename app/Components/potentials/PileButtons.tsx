/*
 * Draws the row of buttons under a card pile and hands taps to the owner through callbacks, with
 * side 1 for Hey and -1 for Skip. Rewinding is the exception: it dispatches to the store by
 * itself, for the stack that the place names. The shared value x ties the row to the pile, as Hey
 * and Skip grow with the movement of the top card without a React render. The filter button lists
 * the chosen values beneath its icon.
 */
import { useIsFocused } from '@react-navigation/native';
import { memo } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import Animated, {
  Extrapolation,
  interpolate,
  useAnimatedStyle,
  type SharedValue,
} from 'react-native-reanimated';
import { useDispatch, useStore } from 'react-redux';

import { sendEventWithName } from '../../foundation/analytics';
import { GENDER_FILTER } from '../../foundation/people';
import { palette, ZEPHORA_YELLOW } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useCurrentPeepPk, useSelectPeepActivePulsePk } from '../../hooks/lookups';
import { useKeys } from '../../hooks/useKeys';
import { useTSelector } from '../../hooks/useTSelector';
import { openUrl, type PeopleFilter } from '../../state/navigationActions';
import { getMatchId } from '../../state/relations';
import type { RootState } from '../../state/rootReducer';
import { rewindPotential, toStackId } from '../../state/slices/potentials';
import { useCountsOnce } from '../Buttons/doubleTap';
import { HeyButton, PotentialSkipButton, SuperCrushButton } from '../Buttons/HeyButton';
import { OkoIconButton } from '../Buttons/OkoIconButton';
import { isFiltering, type PlaceOfStack } from './usePotentials';

const ICON = 28;
const LARGE = 70;
const SMALL = 50;

export function PulseButton() {
  const dispatch = useDispatch();
  const hasPulse = !!useSelectPeepActivePulsePk(useCurrentPeepPk());
  return (
    <OkoIconButton
      icon="star-four-points"
      label="Your pulse"
      size={ICON}
      iconColor={hasPulse ? palette.pulse : palette.icon}
      onPress={() => dispatch(openUrl({ url: 'zephora://own_pulse' }))}
    />
  );
}

/** Redraws by itself: with it the whole row would, at each decision. */
function RewindButton({ place }: { place: PlaceOfStack }) {
  // The subscription covers only whether there is something to rewind. The rest is read from the
  // store when the button is pressed.
  const dispatch = useDispatch();
  const store = useStore<RootState>();
  const stack = toStackId(place.bubbleId, place.huddleId);
  // True while this stack remembers a last person and there is no match with them: once a Hey has
  // become a match, it can't be taken back here.
  const canRewind = useTSelector(({ potentials, entities }) => {
    const last = potentials.lastPeepIdsByStack[stack];
    return !!last && !getMatchId(entities.peeps.get(last));
  });
  const rewind = () => {
    // Sent before the dispatch, so the event names the person on top before the rewind changes the
    // stack.
    sendEventWithName('potentialsRewind', {
      firstPeepId: store.getState().potentials.idsByStack[stack]?.[0],
    });
    dispatch(rewindPotential(place));
  };
  // The key follows the same condition as the button. Without the focus check, a page that stays
  // mounted under another would rewind its stack as well.
  useKeys({ Backspace: rewind }, useIsFocused() && canRewind);
  return (
    <OkoIconButton
      icon="undo-variant"
      label="Rewind"
      size={ICON}
      iconColor={ZEPHORA_YELLOW}
      disabled={!canRewind}
      onPress={rewind}
    />
  );
}

/**
 * Gives one line for each value that is set: local, ages 25 to 30 and 5 miles become "Local", "25
 * - 30" and "5 miles". A gender that GENDER_FILTER doesn't list gives no line, and neither does a
 * distance of 0.
 */
function describe({ gender, local, ageRange, milesAway }: PeopleFilter): string[] {
  return [
    gender ? GENDER_FILTER.find(({ value }) => value === gender)?.label : undefined,
    local ? 'Local' : undefined,
    ageRange?.join(' - '),
    milesAway ? `${milesAway} miles` : undefined,
  ].filter(line => line !== undefined);
}

function FilterButton({ filter, onPress }: { filter: PeopleFilter; onPress: () => void }) {
  return (
    <View style={styles.side}>
      <OkoIconButton
        icon="filter"
        label="Filter"
        size={ICON}
        iconColor={isFiltering(filter) ? palette.pulse : palette.text}
        onPress={onPress}
      />
      {describe(filter).map(line => (
        <Text key={line} numberOfLines={1} style={styles.filter}>
          {line}
        </Text>
      ))}
    </View>
  );
}

interface Props {
  place: PlaceOfStack;
  filter: PeopleFilter;
  /** How far the top card has been moved aside. */
  x: SharedValue<number>;
  /** There is nobody to decide about. */
  isEmpty: boolean;
  onDecide: (side: 1 | -1) => void;
  onSuperHey: () => void;
  onFilter: () => void;
}

/** Below the cards: decides without a swipe, takes the last decision back, and narrows the choice. */
export const PileButtons = memo(function PileButtons({
  place,
  filter,
  x,
  isEmpty,
  onDecide,
  onSuperHey,
  onFilter,
}: Props) {
  // The global page has a pulse button at its top, so this row adds one only for a community or a
  // group chat.
  const isGlobal = !place.bubbleId && !place.huddleId;
  // Nobody can take back a Hey to somebody whom they haven't even seen yet.
  const sayHey = useCountsOnce(() => onDecide(1));
  // Hey reaches 1.1 at x = 50, peaks with 1.2 at 100 and is down to 1.1 again at 550. The clamp
  // keeps it at 1 while the card is on the left, where x is negative.
  const heyStyle = useAnimatedStyle(() => ({
    transform: [{ scale: interpolate(x.get(), [0, 100, 1000], [1, 1.2, 1], Extrapolation.CLAMP) }],
  }));
  // The sign is turned round, so a card at -100 gives 1.2 here while Hey rests at 1.
  const skipStyle = useAnimatedStyle(() => ({
    transform: [{ scale: interpolate(-x.get(), [0, 100, 1000], [1, 1.2, 1], Extrapolation.CLAMP) }],
  }));
  // With large text they would not all fit.
  const scale = Math.min(1, useWindowDimensions().width / 320);
  // A window 256 wide has a scale of 0.8, which makes the sizes 56 and 40 instead of 70 and 50.
  // From 320 upwards they stay as they are.
  const large = { width: LARGE * scale, height: LARGE * scale };
  const small = { width: SMALL * scale, height: SMALL * scale };
  // Shared by the three buttons that decide. Rewind and filter don't get it, so an emptied stack
  // can still be rewound or filtered anew.
  const button = { disabled: isEmpty, style: isEmpty && styles.resting };
  return (
    <View style={styles.row}>
      <View style={styles.side}>
        <RewindButton place={place} />
        {!isGlobal && <PulseButton />}
      </View>
      <Animated.View style={skipStyle}>
        <PotentialSkipButton {...button} imageStyle={large} onPress={() => onDecide(-1)} />
      </Animated.View>
      <SuperCrushButton {...button} imageStyle={small} onPress={onSuperHey} />
      <Animated.View style={heyStyle}>
        <HeyButton {...button} imageStyle={large} onPress={sayHey} />
      </Animated.View>
      <FilterButton filter={filter} onPress={onFilter} />
    </View>
  );
});

const styles = StyleSheet.create({
  row: {
    minHeight: 96,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-evenly',
    paddingHorizontal: 4,
  },
  side: { flexShrink: 1, width: 64, minWidth: 44, alignItems: 'center' },
  resting: { opacity: 0.35 },
  filter: { ...type.caption, color: palette.pulse },
});
