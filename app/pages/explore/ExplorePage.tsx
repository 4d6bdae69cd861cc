/*
 * Joins the search field of ExploreHead to five result tabs. The parameters of the route go into
 * ExploreHead as what was asked for, and the text comes down to the tabs through SearchContext, so
 * nothing here holds or passes it. A press on the plus button dispatches the create link.
 */
import { useDispatch } from 'react-redux';

import { TopTabs, type TabsOf } from '../../Components/frame/TopTabs';
import getEnvironment from '../../foundation/environment';
import { useMaybeRequestAndSavePermissions } from '../../hooks/prompts';
import { useTutorial } from '../../hooks/tutorials';
import type { ScreenProps } from '../../navigation/screenProps';
import { openUrl } from '../../state/navigationActions';
import { ExploreEvents } from './ExploreEvents';
import { ExploreHead } from './ExploreHead';
import { ExploreTabBar } from './ExploreTabBar';
import { ExploreAll, ExploreFestivals, ExploreGroups, PeepList } from './searchTabs';

/**
 * ExploreTabBar takes its widths by position, so a tab added, moved or renamed here needs its
 * number in WIDTHS at the same index.
 */
const tabs: TabsOf<'explorePage'> = {
  exploreAll: { title: 'All', screen: ExploreAll },
  exploreEvents: { title: 'Local Events', screen: ExploreEvents },
  exploreFestivals: { title: 'Festivals', screen: ExploreFestivals },
  exploreGroups: { title: 'Groups', screen: ExploreGroups },
  explorePeeps: { title: 'People', screen: PeepList },
};

/** What is public in the app, to browse and to search. */
export default function ExplorePage({ route }: ScreenProps<'explorePage'>) {
  const dispatch = useDispatch();
  const askForPermissions = useMaybeRequestAndSavePermissions();
  // Dismissing the tutorial is what sets off the permission request here.
  useTutorial('ExploreFeed', { delay: 500, onDismiss: askForPermissions });
  return (
    <ExploreHead
      hideBackButton={!getEnvironment.justSpaces}
      asked={route.params}
      onAdd={() => dispatch(openUrl({ url: 'zephora://create' }))}
    >
      <TopTabs<'explorePage'> tabs={tabs} renderTabBar={props => <ExploreTabBar {...props} />} />
    </ExploreHead>
  );
}
