/*
 * Draws a place's plans as cards in one of two layouts, kept in local state: a closed fan with one
 * full card and the edges of those behind it, or a column of full cards. The store gives the
 * attendance that settles the order and which cards are left out. Each card then looks up its own
 * plan and takes its border colour from how the attendance lies within the filter's range. A
 * caller that passes onPressEdge takes over the taps on the edge, while the control with the
 * number still switches the layout.
 */
import { memo, useState } from 'react';
import { LayoutAnimation, StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { ROUND_RIPPLE } from '../../Components/Buttons/PressableButton';
import { Icon } from '../../Components/media/Icon';
import { NumMemberView } from '../../Components/peeps/NumMemberView';
import { OwnJoinedStatus } from '../../Components/peeps/OwnJoinedStatus';
import { PlanName } from '../../Components/plans/PlanName';
import { AtPresent } from '../../Components/texts/AtPresent';
import { toPlanRelTime } from '../../foundation/dates';
import { WHOLE_LINES } from '../../foundation/styles';
import { palette, toMapHeatColor } from '../../foundation/theme';
import { useSelectPlan } from '../../hooks/lookups';
import { useIsOver } from '../../hooks/present';
import { useTSelector } from '../../hooks/useTSelector';
import { isEqual } from '../../state/equality';
import type { Pk, Plan } from '../../state/records';
import { MarkerButton } from './MarkerButton';
import { useOpenFromMap } from './useOpenFromMap';

/**
 * This limits the cards alone; the control still tells the full number of plans.
 */
const MOST_CARDS = 5;
/**
 * Both the card style and the computed size of the closed stack use these two, so that the box
 * fits its cards.
 */
const WIDTH = 150;
const HEIGHT = 44;
/** Larger text would not fit. Browsers go without the facts below the name. */
const fitting = { maxFontSizeMultiplier: 1 };
const FAN = 3;
const CONTROL_HEIGHT = 12;
const SPREADING = { duration: 300, update: { type: 'spring', springDamping: 0.7 } } as const;

/**
 * The share is turned round, so that more people give a lower value. With a range of 10 to 30, 20
 * people give 0.5, 30 or more give 0, and 10 or fewer give 1. The divisor is at least 1, which
 * avoids dividing by zero when both ends are equal. The default lets callers use the hook before
 * they know whether there is a plan.
 */
function useHeatColor(numPeeps = 0): string {
  const [low, high] = useTSelector(state => state.zadavFilter.hotnessRange);
  return toMapHeatColor(1 - Math.min(Math.max(numPeeps - low, 0) / Math.max(high - low, 1), 1));
}

interface CardProps {
  planId: Pk;
  style?: StyleProp<ViewStyle>;
  /**
   * Replaces opening the plan when it is given.
   */
  onPress?: () => void;
}

const PlanMapCell = memo(function PlanMapCell({ planId, style, onPress }: CardProps) {
  const open = useOpenFromMap();
  const plan = useSelectPlan(planId);
  const borderColor = useHeatColor(plan?.num_peeps);
  if (!plan || plan.active === false) return null;
  const openPlan = () => open(`plans/${planId}`);
  return (
    <MarkerButton
      shouldRasterizeIOS
      renderToHardwareTextureAndroid
      style={[styles.card, { borderColor }, style]}
      onPress={onPress ?? openPlan}
    >
      <PlanFacts plan={plan} />
    </MarkerButton>
  );
});

/** All that can be seen of a card behind another one. */
function CardEdge({ planId, style }: Pick<CardProps, 'planId' | 'style'>) {
  const plan = useSelectPlan(planId);
  const borderColor = useHeatColor(plan?.num_peeps);
  // An edge is a plain view without a press handler of its own; the button around all the edges
  // takes the tap. A plan that is unknown or no longer active leaves its spot in the fan empty.
  return !!plan && plan.active !== false && <View style={[styles.card, { borderColor }, style]} />;
}

function PlanFacts({ plan }: { plan: Plan }) {
  const isOver = useIsOver(plan);
  return (
    <>
      <PlanName plan={plan} numberOfLines={1} {...fitting} style={styles.name} />
      <View style={styles.facts}>
        <Text numberOfLines={1} {...fitting} style={[styles.time, isOver && styles.past]}>
          {/* The card is narrow. */}
          <AtPresent>{nowMs => toPlanRelTime(plan, nowMs).toLowerCase().replace(':00', '')}</AtPresent>
        </Text>
        <NumMemberView
          numMembers={plan.num_peeps}
          numFriends={plan.num_friends ?? 0}
          {...fitting}
          style={styles.count}
        />
        <OwnJoinedStatus entity={plan} iconOnly style={styles.joined} />
      </View>
    </>
  );
}

interface Props {
  planIds: Pk[];
  onPressEdge?: () => void;
  /**
   * Read on the first render only; later changes of this prop don't move the stack.
   */
  initialExpanded?: boolean;
  shouldShowExpand?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** The most attended plans as a fan of cards, which a tap on its edge spreads out. */
export const PlanMapStack = memo(function PlanMapStack({
  planIds,
  onPressEdge,
  initialExpanded = false,
  shouldShowExpand = false,
  style,
}: Props) {
  const [isExpanded, setIsExpanded] = useState(initialExpanded);
  // It also serves as the fallback for taps on the fan's edge and on the spread cards after the
  // first, when there is no onPressEdge.
  const toggle = () => {
    // This applies to the next layout change, so it has to come before the state is set.
    LayoutAnimation.configureNext(SPREADING);
    setIsExpanded(expanded => !expanded);
  };
  // The selector builds a new array on each run, and isEqual keeps that from causing a render
  // while the order stays the same. Unknown plans count as 0, and equally attended ones keep the
  // caller's order, as the sort is stable.
  const cards = useTSelector(({ entities }) => {
    const attendance = (pk: Pk) => entities.plans.get(pk)?.num_peeps ?? 0;
    return planIds.toSorted((a, b) => attendance(b) - attendance(a)).slice(0, MOST_CARDS);
  }, isEqual);
  const fan = FAN * (cards.length - 1);
  // Each card further back moves 3 to the right and 3 down. With five cards the fan is 12: the
  // first has left 0 and bottom 12, the last left 12 and bottom 0.
  const at = (index: number) => ({ left: FAN * index, bottom: fan - FAN * index });
  // The cards behind are drawn in reverse, the farthest first, because later siblings cover
  // earlier ones. With four of them the first drawn gets position 4 and the last position 1, and
  // the full card comes on top at 0.
  const [first, ...behind] = cards;
  // A single plan has nothing to spread, so it gets no control even if the caller asks for one.
  const hasControl = shouldShowExpand && planIds.length > 1;
  const above = hasControl ? CONTROL_HEIGHT : 0;
  // The fanned cards are positioned absolutely and take up no room, so the closed stack needs an
  // explicit size: five cards with a control make 150 + 12 = 162 wide and 44 + 12 + 12 = 68 high.
  // Spread cards lie in the normal flow and size the box themselves.
  const size = isExpanded ? { paddingTop: above } : { width: WIDTH + fan, height: HEIGHT + fan + above };
  return (
    <View style={[styles.stack, size, style]} pointerEvents="box-none">
      {hasControl && (
        <MarkerButton
          aria-label={`${planIds.length} plans here`}
          aria-expanded={isExpanded}
          style={styles.control}
          onPress={toggle}
        >
          <Text style={styles.controlText}>{planIds.length}</Text>
          <Icon name="unfold-more-horizontal" size={14} />
        </MarkerButton>
      )}
      {isExpanded ? (
        cards.map((planId, index) => (
          <PlanMapCell
            key={planId}
            planId={planId}
            onPress={index > 0 ? (onPressEdge ?? toggle) : undefined}
            style={styles.spread}
          />
        ))
      ) : (
        <>
          {behind.length > 0 && (
            <MarkerButton
              highlight={false}
              androidRipple={false}
              style={styles.fan}
              onPress={onPressEdge ?? toggle}
              aria-label="More plans here"
            >
              {behind.toReversed().map((planId, index) => (
                <CardEdge key={planId} planId={planId} style={[styles.fanned, at(behind.length - index)]} />
              ))}
            </MarkerButton>
          )}
          {first && <PlanMapCell planId={first} style={[styles.fanned, at(0)]} />}
        </>
      )}
    </View>
  );
});

/**
 * The control comes before the cards in the tree and would be covered by them without its zIndex.
 */
const styles = StyleSheet.create({
  stack: { justifyContent: 'flex-end', zIndex: 0 },
  card: {
    ...WHOLE_LINES,
    padding: 4,
    borderRadius: 4,
    borderRightWidth: 4,
    borderBottomWidth: 4,
    backgroundColor: '#2E215A',
    alignItems: 'center',
    justifyContent: 'center',
  },
  fan: { ...StyleSheet.absoluteFill },
  // Some devices' lines are taller than others and need the room.
  fanned: { position: 'absolute', width: WIDTH, height: HEIGHT, paddingVertical: 0 },
  spread: { minWidth: WIDTH, maxWidth: 190, marginBottom: 1 },
  name: { width: '100%', flexShrink: 0, fontSize: 14, fontWeight: '500', textAlign: 'center' },
  facts: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: 3 },
  time: { flexShrink: 1, color: palette.textMedium, fontSize: 12 },
  past: { opacity: 0.6 },
  count: { flexShrink: 0, fontSize: 12 },
  joined: { paddingHorizontal: 2, paddingVertical: 0 },
  control: {
    position: 'absolute',
    top: -8,
    right: 0,
    zIndex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 6,
    borderRadius: 16,
    ...ROUND_RIPPLE,
    backgroundColor: palette.surface,
  },
  controlText: { color: palette.text, fontSize: 13 },
});
