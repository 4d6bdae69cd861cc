/*
 * Shows the card that asks for this week's days and passes them on to the story editor. The days
 * shown are the user's own choice while it belongs to the suggested week, and the suggestion
 * otherwise. Meanwhile the user's record is fetched, and if it turns out that a story for this
 * week exists, the card opens that story's editor instead of starting a new one.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { fetchPeep } from '../../api/endpoints/people';
import { OkoTextButton } from '../../Components/Buttons/OkoTextButton';
import { ModalCard } from '../../Components/overlays/ModalCard';
import { StoryGradient } from '../../Components/plans/StoryGradient';
import { anyOf } from '../../foundation/chance';
import { now } from '../../foundation/clock';
import { storyGradients } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useCurrentPeepPkOr0, useSelectPlan } from '../../hooks/lookups';
import { useCanCreatePlan } from '../../hooks/planCreation';
import { usePresent } from '../../hooks/present';
import { useRecordFetch } from '../../hooks/useRecordFetch';
import { useTSelector } from '../../hooks/useTSelector';
import { navigate } from '../../navigation/helpers';
import { popRoute } from '../../state/navigationActions';
import {
  getDefaultChildPlanViews,
  nextPlanCreationPeriodStr,
  planCanShowThisWeek,
  type DayView,
} from '../../state/planTimes';
import { planStoryCreationPromptShown } from '../../state/slices/plans';
import { ChildPlanEditCell } from './ChildPlanEditCell';

/** Asks on which days one may go out; the rest of the story follows. */
export default function PlanStoryCreatorInitial() {
  const dispatch = useDispatch();
  const me = useCurrentPeepPkOr0();
  const { planCreationStart } = useCanCreatePlan();
  // The card may be left open until another day, which suggests others; what was chosen stays until the week is over.
  const suggested = JSON.parse(usePresent(() => JSON.stringify(getDefaultChildPlanViews(me)))) as DayView[];
  // Undefined until the first change, then the complete list and not just the changed day.
  const [chosen, setChosen] = useState<DayView[]>();
  // The start of the first day identifies the week. A choice whose list starts on Monday the 3rd
  // is dropped once the suggestion starts on Monday the 10th; the next change then builds on the
  // new list.
  const days = chosen && chosen[0].times?.lower === suggested[0].times?.lower ? chosen : suggested;
  const [colors] = useState(() => anyOf(storyGradients));
  useEffect(() => void dispatch(planStoryCreationPromptShown({ timeMs: now() })), [dispatch]);
  // The card is popped before the editor opens. The other way round, the pop would take away the
  // editor just opened. The days go along even if the user changed none.
  const next = () => {
    dispatch(popRoute());
    navigate('planStoryCreator', { initialContainedPlanViews: days });
  };

  // A new story would undo one that was just made on another device.
  useRecordFetch(fetchPeep, { peepId: me });
  // Read from the store, so a story that the fetch above brings in reaches the effect below
  // without further wiring.
  const initialPlanId = useTSelector(({ user }) => user.ownFeaturedPlan);
  const story = useSelectPlan(initialPlanId);
  const isPlanned = usePresent(nowMs => planCanShowThisWeek(story, nowMs));
  const isFocused = useIsFocused();
  // Focus is part of the condition so that a story arriving while another screen lies on top
  // doesn't push the editor over it; the effect runs again when the card regains focus.
  useEffect(() => {
    if (isFocused && isPlanned && initialPlanId) navigate('planStoryCreator', { initialPlanId });
  }, [isFocused, isPlanned, initialPlanId]);
  // `with` copies the list and replaces one entry, so neither the suggestion nor the earlier
  // choice is mutated. Cells are keyed by their day's start, which lets them keep their identity
  // when another day changes.
  return (
    <ModalCard aria-label="Going out this week?" hasCloseButton contentStyle={styles.content}>
      <StoryGradient colors={colors} />
      <Text role="heading" style={styles.title}>
        Going out this week?
      </Text>
      <Text style={styles.subtitle}>Choose which days</Text>
      <View style={styles.days}>
        {days.map((day, index) => (
          <ChildPlanEditCell
            key={day.times?.lower}
            childPlanView={day}
            onChange={changed => setChosen(days.with(index, changed))}
          />
        ))}
      </View>
      <OkoTextButton text="NEXT" onPress={next} />
      {!!planCreationStart && (
        <Text style={styles.subtitle}>*{nextPlanCreationPeriodStr(planCreationStart, false)}</Text>
      )}
    </ModalCard>
  );
}

const styles = StyleSheet.create({
  content: { alignItems: 'center' },
  // Clear of the close button.
  title: { ...type.heading, paddingHorizontal: 20, textAlign: 'center' },
  subtitle: { ...type.body, textAlign: 'center' },
  days: { flexDirection: 'row', gap: 4, marginVertical: 8 },
});
