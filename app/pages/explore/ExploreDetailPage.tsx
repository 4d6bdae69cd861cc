/*
 * Shows four search tabs under the shared explore head and gives that head a plus. Tabs and plus
 * are joined by route name: the same keys stand in the table of tabs and in the table of urls, and
 * the route in front at the time of a press picks the url.
 */
import { useDispatch } from 'react-redux';

import { TopTabs, type TabsOf } from '../../Components/frame/TopTabs';
import { getCurrentRoute } from '../../navigation/helpers';
import type { ScreenProps } from '../../navigation/screenProps';
import { openUrl } from '../../state/navigationActions';
import { ExploreEvents } from './ExploreEvents';
import { ExploreHead } from './ExploreHead';
import { ExploreTabBar } from './ExploreTabBar';
import { ExploreAll, HuddleList, PeepList } from './searchTabs';

const tabs: TabsOf<'exploreDetailPage'> = {
  exploreAll: { title: 'All', screen: ExploreAll },
  exploreEvents: { title: 'Events + Communities', screen: ExploreEvents },
  exploreGroups: { title: 'Group Chats', screen: HuddleList },
  explorePeeps: { title: 'People', screen: PeepList },
};

/**
 * One width for each tab, in the order of the table above: 44 goes with All, 67 with People. A tab
 * that is added or moved needs its width at the same place here.
 */
const WIDTHS = [44, 156, 96, 67];

/** What the plus makes, by the tab on screen. */
const created: Record<string, string> = {
  exploreAll: 'zephora://create',
  exploreEvents: 'zephora://bubble_suggestions',
  exploreGroups: 'zephora://huddles/create',
  explorePeeps: 'zephora://friend_inviter',
};

/** The search with a way back. */
export default function ExploreDetailPage({ route }: ScreenProps<'exploreDetailPage'>) {
  const dispatch = useDispatch();
  const add = () => {
    // Read at the press and not while rendering, so it follows the tab in front without a
    // subscription. No route, or one without an entry, gives undefined, and the plus then does
    // nothing.
    const url = created[getCurrentRoute()?.name ?? ''];
    if (url) dispatch(openUrl({ url }));
  };
  return (
    <ExploreHead asked={route.params} onAdd={add}>
      <TopTabs<'exploreDetailPage'>
        tabs={tabs}
        renderTabBar={props => <ExploreTabBar {...props} widths={WIDTHS} />}
      />
    </ExploreHead>
  );
}
