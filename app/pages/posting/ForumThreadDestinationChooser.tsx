/*
 * Lets the writer pick a post's destination from two lists, festivals and communities or local
 * events. The segmented control decides which list is mounted. Either list ends in choose, which
 * hands the place to the route's onSelect and then closes the screen.
 */
import { StyleSheet } from 'react-native';
import { useDispatch } from 'react-redux';

import { BubbleChooser } from '../../Components/bubbles/BubbleChooser';
import { OkoSegmentedControl } from '../../Components/Buttons/OkoSegmentedControl';
import { useSegmentedConf } from '../../hooks/lists';
import type { ScreenProps } from '../../navigation/screenProps';
import { popRoute, type ThreadPlace } from '../../state/navigationActions';
import { ChooserCard } from './ChooserCard';
import { PlanChoices } from './PlanChooser';

const kinds = [
  { key: 'bubbles', title: 'Festivals' },
  { key: 'plans', title: 'Local Events' },
] as const;

/** Where a post goes. */
export default function ForumThreadDestinationChooser({
  route,
}: ScreenProps<'forumThreadDestinationChooser'>) {
  const { onSelect, selectedDestination } = route.params;
  const dispatch = useDispatch();
  // Opens on the list that holds the present choice: a destination with a planId starts on Local
  // Events, and anything else starts on Festivals.
  const segments = useSegmentedConf(kinds, selectedDestination?.planId ? 'plans' : 'bubbles');
  // Each choice builds a new place with a single id, so a community and an event are never set
  // together. When the bubble chooser reports no bubble, bubbleId is undefined, which the post
  // screen shows as Zephora Local.
  const choose = (destination: ThreadPlace) => {
    onSelect(destination);
    dispatch(popRoute());
  };
  return (
    <ChooserCard title="Choose where to post" onClose={() => dispatch(popRoute())}>
      <OkoSegmentedControl
        values={segments.controlValues}
        selectedIndex={segments.selectedIndex}
        onChange={segments.onChange}
        style={styles.kinds}
      />
      {segments.selectedKey === 'bubbles' ? (
        <BubbleChooser
          includeCommunities
          navBarVisible={false}
          selectedBubblePk={selectedDestination?.bubbleId ?? undefined}
          didChooseBubble={bubble => choose({ bubbleId: bubble?.pk })}
        />
      ) : (
        <PlanChoices selectedPlanId={selectedDestination?.planId} onSelect={planId => choose({ planId })} />
      )}
    </ChooserCard>
  );
}

const styles = StyleSheet.create({ kinds: { marginHorizontal: 12, marginBottom: 8 } });
