/*
 * Lets somebody edit their week: a row of days to answer, and below it the events they go to, with
 * a button to add more. The day views belong to the parent, and a change to one of them gives back
 * a whole new list. Events come from the store and are filtered by the current time, so they are
 * not part of that list. The event cell and the hook that finds the events also serve the story
 * page, where a delay for each cell makes them slide in one after another.
 */
import { useState, type ReactNode } from 'react';
import { Platform, StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { css } from 'react-native-reanimated';
import { useDispatch } from 'react-redux';

import { Button } from '../../Components/Buttons/Button';
import { PressableButton } from '../../Components/Buttons/PressableButton';
import { PlanName } from '../../Components/plans/PlanName';
import { AtPresent } from '../../Components/texts/AtPresent';
import { now } from '../../foundation/clock';
import { toPlanRelTime } from '../../foundation/dates';
import { animateOnce, motion, moving } from '../../foundation/motion';
import { pointDistString } from '../../foundation/places';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useCurrentLocation, useCurrentPeepPk, useSelectPlace, useSelectPlan } from '../../hooks/lookups';
import { useIsOver, usePresent } from '../../hooks/present';
import { useMemoSelector } from '../../hooks/useTSelector';
import { navigate } from '../../navigation/helpers';
import { openUrl } from '../../state/navigationActions';
import { planCanShowThisWeek } from '../../state/planTimes';
import type { Pk } from '../../state/records';
import { makeSelectEventPlansForPeep } from '../../state/selectors/plans';
import { ChildPlanEditCell } from './ChildPlanEditCell';
import { isDay, type ContainedView } from './storyForm';

/**
 * The movement for native platforms. No end is given, so it runs towards the view's own style.
 * Filling backwards applies the starting frame during the delay as well; without it, a waiting
 * cell would be visible in its place and then jump away to slide in.
 */
const slidingIn = moving({
  animationName: css.keyframes({ from: { opacity: 0, transform: [{ translateX: '-100%' }] } }),
  animationDuration: motion.openMs,
  animationTimingFunction: 'ease-out',
  animationFillMode: 'backwards',
} as const);

/**
 * The same movement for the web, with both ends written out.
 */
const SLIDES_IN = { opacity: [0, 1], transform: ['translateX(-100%)', 'none'] };

interface SlideInProps {
  animationDelay: number;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Comes from the left once; whoever returns finds it in its place. */
function SlideIn({ animationDelay: delay, style, children }: SlideInProps) {
  // React calls a ref callback again whenever it is a different function, so this one is made once
  // and kept in state; otherwise each render would hand the view to `animateOnce` anew. `useState`
  // runs the outer function and stores the inner one. The delay is therefore that of the first
  // render.
  const [slideIn] = useState(() => (view: unknown) => {
    animateOnce(view, SLIDES_IN, { duration: motion.openMs, delay, easing: 'ease-out', fill: 'backwards' });
  });
  return Platform.OS === 'web' ? (
    <View ref={slideIn} style={style}>
      {children}
    </View>
  ) : (
    <Animated.View style={[slidingIn, { animationDelay: delay }, style]}>{children}</Animated.View>
  );
}

interface EventProps {
  planId: Pk;
  /** In milliseconds, so that several follow one another. */
  animationDelay?: number;
  style?: StyleProp<ViewStyle>;
}

/** An event of the week, in two lines. */
export function PlanCellSmall2({ planId, animationDelay = 0, style }: EventProps) {
  const dispatch = useDispatch();
  const plan = useSelectPlan(planId);
  const place = useSelectPlace(plan?.place);
  const distance = pointDistString(place?.location_point, useCurrentLocation());
  const isOver = useIsOver(plan);
  // Compares with false on purpose: a plan that has no `active` field is still shown. The hooks
  // above have to run before this return.
  if (!plan || plan.active === false) return null;
  return (
    <SlideIn animationDelay={animationDelay} style={style}>
      <PressableButton
        onPress={() => dispatch(openUrl({ url: `zephora://plans/${planId}` }))}
        style={styles.event}
      >
        <PlanName plan={plan} style={type.title} />
        <Text style={[type.detail, styles.when, isOver && styles.past]} numberOfLines={1}>
          <AtPresent>{nowMs => toPlanRelTime(plan, nowMs, { withLast: true }).toLowerCase()}</AtPresent>
          {!!distance && `, ${distance}`}
        </Text>
      </PressableButton>
    </SlideIn>
  );
}

/** The events of this week that somebody goes to. */
export function useEventsThisWeek(peepId?: Pk | null) {
  // Hooks cannot be skipped, so without an id the selector is asked with 0 in its place.
  const events = useMemoSelector(makeSelectEventPlansForPeep, { peepId: peepId ?? 0 });
  // Takes the time as an argument because it is asked twice: with the time that `usePresent`
  // passes in, where only the count matters, and with `now()` for the list that is returned.
  const shown = (nowMs: number) => events.filter(plan => planCanShowThisWeek(plan, nowMs));
  // An event that is over leaves.
  usePresent(nowMs => shown(nowMs).length);
  return shown(now());
}

interface Props {
  containedPlanViews: readonly ContainedView[];
  /**
   * Receives the full list, including the entries that are not days.
   */
  setChildPlanViews: (views: ContainedView[]) => void;
}

/** One's week: the days to answer, and the events one goes to anyway. */
export function PlanScheduleCreationWidget({ containedPlanViews, setChildPlanViews }: Props) {
  const events = useEventsThisWeek(useCurrentPeepPk());
  // Entries that are not days draw nothing but keep their index, so the changed day lands in the
  // right place. For a day, something else and another day, a change to the last calls `with(2,
  // changed)`, which copies the list and leaves the first two as they are. Filtering before the
  // map would shift the indexes. A day without a `pk` is keyed by the start of its times.
  return (
    <View style={styles.schedule}>
      <View style={styles.days}>
        {containedPlanViews.map(
          (view, index) =>
            isDay(view) && (
              <ChildPlanEditCell
                key={view.pk ?? view.times?.lower}
                childPlanView={view}
                statusTextVisible={false}
                onChange={changed => setChildPlanViews(containedPlanViews.with(index, changed))}
                style={styles.day}
              />
            ),
        )}
      </View>
      <View style={styles.events}>
        {events.map(({ pk }) => (
          <PlanCellSmall2 key={pk} planId={pk} />
        ))}
        <Button
          text="Add Local Events"
          icon="plus"
          color={palette.text}
          compact
          onPress={() => navigate('addEventsToPlans')}
          style={styles.add}
        />
      </View>
    </View>
  );
}

/**
 * The background of an event is black at a fifth of full opacity (0x33 is 51 of 255), so the
 * colours behind it show through.
 */
const styles = StyleSheet.create({
  schedule: { gap: 16 },
  days: { flexDirection: 'row', gap: 4 },
  day: { width: 48, height: 70 },
  events: { gap: 8 },
  event: { gap: 2, padding: 12, borderRadius: 8, backgroundColor: '#00000033' },
  when: { color: palette.text },
  past: { opacity: 0.6 },
  add: { alignSelf: 'flex-start' },
});
