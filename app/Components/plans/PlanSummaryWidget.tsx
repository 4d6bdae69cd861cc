/*
 * Draws a card with somebody's week: the story's words and days over its colours, and below them
 * the events planned from today on, grouped by date. Whether plans can be created and whether the
 * story belongs to this week together decide if it is shown. The same two conditions, with whose
 * page it is, choose where a press on the card leads. On one's own page the card also offers to
 * create a story or tells when plans open.
 */
import { memo } from 'react';
import {
  Pressable,
  StyleSheet,
  Text,
  View,
  type GestureResponderEvent,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import { useDispatch } from 'react-redux';

import { getTzUnawareDateStr, toShortRelTime } from '../../foundation/dates';
import { palette, theme } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { isolated } from '../../foundation/visibleText';
import { useCurrentPeepPk, useCurrentPlanForPeep, useSelectPeep } from '../../hooks/lookups';
import { useCanCreatePlan, useNextPlanCreation } from '../../hooks/planCreation';
import { usePresent } from '../../hooks/present';
import { useMemoSelector } from '../../hooks/useTSelector';
import { showStoryTutorial } from '../../navigation/helpers';
import { openUrl } from '../../state/navigationActions';
import { planCanShowThisWeek } from '../../state/planTimes';
import type { Pk, Plan } from '../../state/records';
import { makeSelectEventPlansByDate } from '../../state/selectors/plans';
import { Button } from '../Buttons/Button';
import { inParts } from '../Buttons/inParts';
import { PressableOpacity } from '../Buttons/PressableOpacity';
import { SLOP_BELOW } from '../Buttons/TouchArea';
import { AtPresent } from '../texts/AtPresent';
import { OWN_STORY_CELL_WIDTH, PlanOwnStoryCell } from './PlanOwnStoryCell';
import { PlanScheduleWidget } from './PlanScheduleWidget';
import { StoryGradient } from './StoryGradient';

interface DateProps {
  /** YYYY-MM-DD */
  date: string;
  plans: readonly Plan[];
  dayStyle?: StyleProp<TextStyle>;
}

/** What somebody has planned for one date. */
export const PlanDateSummaryCell = memo(function PlanDateSummaryCell({ date, plans, dayStyle }: DateProps) {
  const dispatch = useDispatch();
  // The outer Pressable has no handler, yet it claims touches that land beside a name, so they
  // don't reach the card's own onPress. It is kept out of the tab order and isn't one accessible
  // element, which leaves the names reachable one by one.
  return (
    // A near miss opens nothing else.
    <Pressable accessible={false} tabIndex={-1} style={styles.date}>
      <Text style={[styles.day, dayStyle]}>
        <AtPresent>{nowMs => toShortRelTime(date, nowMs)}</AtPresent>
      </Text>
      <View style={styles.divider} />
      <View style={styles.names}>
        {plans.map(({ pk, name }) => (
          <PressableOpacity
            key={pk}
            hitSlop={SLOP_BELOW}
            onPress={() => dispatch(openUrl({ url: `zephora://plans/${pk}` }))}
          >
            <Text numberOfLines={1} style={styles.name}>
              {name}
            </Text>
          </PressableOpacity>
        ))}
      </View>
    </Pressable>
  );
});

interface Props {
  peepId: Pk;
  style?: StyleProp<ViewStyle>;
}

/** Somebody's week on their page: their story, and the events they go to. */
export const PlanSummaryWidget = memo(function PlanSummaryWidget({ peepId, style }: Props) {
  const dispatch = useDispatch();
  const peep = useSelectPeep(peepId);
  const isOwn = useCurrentPeepPk() === peepId;
  const story = useCurrentPlanForPeep(peepId);
  const { canCreatePlan } = useCanCreatePlan();
  const opensOn = useNextPlanCreation();
  const today = usePresent(getTzUnawareDateStr);
  // Dates are written YYYY-MM-DD, so comparing them as strings orders them by time: day 09 sorts
  // before day 10 of the same month. Today itself stays in the list.
  const dates = useMemoSelector(makeSelectEventPlansByDate, { peepId }).filter(({ date }) => date >= today);
  // Asked on each page, so planCanShowThisWeek has to cope with a missing story.
  const isThisWeek = usePresent(nowMs => planCanShowThisWeek(story, nowMs));
  // Even a story of this week is held back while no plan can be created. The gradient, the words,
  // the days and the colour of the dates all follow this one value.
  const shownStory = canCreatePlan && isThisWeek ? story : null;
  // One's own card is kept even when empty, since it holds the own story cell and the way to
  // create a plan.
  const hasNothing = !isOwn && !shownStory && dates.length === 0;
  // Stands below all the hooks, which must run in the same order whether or not there is anything
  // to draw.
  if (!peep || hasNothing) return null;

  // Shared by the button and by a press anywhere else on one's own card.
  const createStory = () => dispatch(openUrl({ url: 'zephora://plans/create_story' }));
  const open = (event: GestureResponderEvent) => {
    // One's own card leads to creating a story, or to the tutorial while that isn't possible.
    // Somebody else's leads to their story if it is of this week; otherwise the press does
    // nothing, as when only events are listed.
    if (isOwn && canCreatePlan) createStory();
    else if (isOwn) showStoryTutorial(event, 72, OWN_STORY_CELL_WIDTH);
    else if (isThisWeek) dispatch(openUrl({ url: `zephora://plans/${story?.pk}` }));
  };
  // The gradient comes first and fills the card, so everything after it is painted on top. Giving
  // darkenBy also makes StoryGradient leave out its shade.
  return (
    <Pressable role="article" aria-label="This week" {...inParts} onPress={open} style={[styles.card, style]}>
      {shownStory && <StoryGradient planId={shownStory.pk} darkenBy={0.5} style={styles.gradient} />}
      <View style={styles.top}>
        {isOwn && <PlanOwnStoryCell imageSize={40} textVisible={false} />}
        {isOwn && !isThisWeek && canCreatePlan && (
          <Button text="create your plan" mode="text" color={palette.plan} compact onPress={createStory} />
        )}
        {shownStory && (
          <>
            <View style={styles.texts}>
              <Text style={[type.caption, styles.onColors]}>
                {isOwn ? 'Your' : `${isolated(peep.first_name)}'s`} Plan for this week
              </Text>
              {!!shownStory.description_public && (
                <Text numberOfLines={1} style={styles.name}>
                  {shownStory.description_public}
                </Text>
              )}
            </View>
            <PlanScheduleWidget planId={shownStory.pk} style={styles.days} />
          </>
        )}
        {isOwn && !canCreatePlan && !!opensOn && (
          <Text numberOfLines={2} style={styles.opens}>
            Plans open{' '}
            <Text style={styles.bold}>
              <AtPresent>{nowMs => toShortRelTime(opensOn, nowMs, false, { expanded: true })}</AtPresent>
            </Text>
          </Text>
        )}
      </View>
      <View style={!canCreatePlan && styles.closed}>
        {dates.map(({ date, plans }) => (
          <PlanDateSummaryCell
            key={date}
            date={date}
            plans={plans}
            dayStyle={shownStory && styles.onColors}
          />
        ))}
      </View>
    </Pressable>
  );
});

/**
 * The gradient's opacity of 0.55 replaces the 0.8 that StoryGradient sets, because the style
 * passed in is applied last. The day's minimum width of 68 with right-aligned text lines up the
 * dividers of successive dates while their labels fit into it.
 */
const styles = StyleSheet.create({
  card: { padding: 8, borderWidth: 1, borderColor: palette.divider, borderRadius: theme.roundness },
  // White text can be read on the brightest of them.
  gradient: { borderRadius: 8, opacity: 0.55 },
  onColors: { color: palette.text },
  top: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  // On narrow screens the days move below the words.
  texts: { flex: 1, minWidth: 110 },
  days: { marginLeft: 'auto' },
  opens: { ...type.detail, flex: 1, color: palette.text },
  bold: { fontWeight: '700' },
  closed: { opacity: 0.4 },
  date: { flexDirection: 'row', paddingVertical: 4, alignItems: 'center' },
  day: { ...type.detail, minWidth: 68, flexShrink: 0, textAlign: 'right' },
  divider: { width: 1, height: 10, marginHorizontal: 6, backgroundColor: palette.divider },
  names: { flexShrink: 1 },
  name: { color: palette.text, fontSize: 15, fontWeight: '500' },
});
