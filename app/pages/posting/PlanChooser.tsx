/*
 * Lists local events from a search feed and reports the id of the one chosen. PlanChoices is the
 * list itself, used both inside the destination chooser and in the standalone screen at the end.
 * The selected id and the callback travel to the rows through a context, because the feed's cells
 * receive only a record. Each row looks up its plan by id and decides whether a press selects it
 * or opens it.
 */
import { createContext, memo, useContext, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { Button } from '../../Components/Buttons/Button';
import { PressableButton } from '../../Components/Buttons/PressableButton';
import { feedCellWith } from '../../Components/feeds/feedCells';
import { SearchList } from '../../Components/feeds/SearchList';
import { OwnJoinedStatus } from '../../Components/peeps/OwnJoinedStatus';
import { PlanName } from '../../Components/plans/PlanName';
import { PlanWhenWhere } from '../../Components/plans/PlanWhenWhere';
import { palette, theme } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useSelectPlan } from '../../hooks/lookups';
import { useJoinPlan, useWasRemoved } from '../../hooks/useJoinPlan';
import { useSearchFeed } from '../../hooks/useSearchFeed';
import type { ScreenProps } from '../../navigation/screenProps';
import { openUrl, popRoute } from '../../state/navigationActions';
import type { Pk } from '../../state/records';
import { ChooserCard } from './ChooserCard';

interface Choice {
  selectedPlanId?: Pk | null;
  onSelect: (planId: Pk) => void;
}

/** The rows are drawn by the list, which hands them nothing but their record. */
const ChoiceContext = createContext<Choice>({ onSelect: () => {} });

/**
 * The memo spares a row when the list draws again with the same planId. A change in the context or
 * in the looked-up plan still redraws it.
 */
const PlanChooserCell = memo(function PlanChooserCell({ planId }: { planId: Pk }) {
  const dispatch = useDispatch();
  const { selectedPlanId, onSelect } = useContext(ChoiceContext);
  const plan = useSelectPlan(planId);
  const [join, isJoining] = useJoinPlan(planId);
  const wasRemoved = useWasRemoved(plan);
  // This check comes after the hooks, which must run in the same order on each render. Only an
  // explicit false hides a plan, so one whose active field is missing is still shown.
  if (!plan || plan.active === false) return null;
  // Only members can choose an event as the destination. For anyone else a press opens the event's
  // page, and the join button lets them become a member without leaving the list.
  const choose = () => {
    if (plan.is_member) onSelect(planId);
    else dispatch(openUrl({ url: `zephora://plans/${planId}` }));
  };
  return (
    <PressableButton
      aria-selected={planId === selectedPlanId}
      onPress={choose}
      style={[styles.row, planId === selectedPlanId && styles.selected]}
    >
      <View style={styles.texts}>
        <PlanName plan={plan} style={type.title} />
        <PlanWhenWhere plan={plan} withDistance />
      </View>
      {!plan.is_member && !wasRemoved && <Button text="join" loading={isJoining} onPress={join} />}
      <OwnJoinedStatus entity={plan} />
    </PressableButton>
  );
});

/**
 * Built once at module level. Creating it during a render would give a new component type each
 * time and remount the rows.
 */
const Row = feedCellWith({ Plan: ({ pk }) => <PlanChooserCell planId={pk} /> });

/** The events that a post can go to. */
export function PlanChoices(choice: Choice) {
  const { selectedPlanId, onSelect } = choice;
  const feed = useSearchFeed('/search/plan_autocomplete', { limit: 15 });
  // Keeps the context value the same while neither part changes, so a redraw caused by the feed
  // does not reach the rows through the context. A parent that passes a new onSelect on each
  // render still produces a new value.
  const value = useMemo(() => ({ selectedPlanId, onSelect }), [selectedPlanId, onSelect]);
  return (
    <ChoiceContext value={value}>
      <SearchList
        feed={feed}
        outlines="fields"
        placeholder="Search local events"
        CellComponent={Row}
        backgroundColor={palette.surface}
      />
    </ChoiceContext>
  );
}

export default function PlanChooser({ route }: ScreenProps<'planChooser'>) {
  // The choice goes straight to the caller's onSelect. The route is popped here only through
  // onClose, so a caller that wants the card gone after a choice has to see to it.
  const { onSelect, selectedPlanId } = route.params;
  const dispatch = useDispatch();
  return (
    <ChooserCard title="Choose a local event" onClose={() => dispatch(popRoute())}>
      <PlanChoices selectedPlanId={selectedPlanId} onSelect={onSelect} />
    </ChooserCard>
  );
}

/**
 * The selected row differs by its border, which is added to the base style and leaves the rest
 * unchanged.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    marginHorizontal: 12,
    padding: 12,
    borderRadius: 2 * theme.roundness,
    backgroundColor: palette.surfaceAlt,
  },
  selected: { borderWidth: 2, borderColor: palette.primary },
  texts: { flex: 1, gap: 4 },
});
