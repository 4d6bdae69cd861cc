import { useRoute } from '@react-navigation/native';
import { Text } from 'react-native';

import { TopTabs } from '../app/Components/frame/TopTabs';
import type { RouteName } from '../app/state/navigationActions';

// Stands in for the app's screens where only the way to them matters: each shows its name.

function Plain() {
  return <Text>{useRoute().name}</Text>;
}

const withTabs = (...names: RouteName[]) => {
  const tabs = names.map(name => ({ name, title: name, screen: Plain }));
  return () => <TopTabs tabs={tabs} />;
};

const personPage = withTabs(
  'peepDetailTabAll',
  'peepDetailTabEvents',
  'peepDetailTabPosts',
  'peepDetailTabFriends',
);

const screens: Partial<Record<RouteName, typeof Plain>> = {
  feed: withTabs('homeFeed', 'zephoraLocal', 'friendsFeed', 'globalPotentials'),
  explorePage: withTabs('exploreAll', 'exploreEvents', 'exploreFestivals', 'exploreGroups', 'explorePeeps'),
  planDetail: withTabs('planMessaging', 'planPotentials'),
  bubbleDetail: withTabs('bubbleForum', 'bubblePeople'),
  peepDetailExtended: personPage,
  profile: personPage,
};

export const screenOf = (name: RouteName) => screens[name] ?? Plain;

export const preloadScreens = () => {};

export const hasScreen = () => true;
