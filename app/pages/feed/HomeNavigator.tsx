/*
 * Holds the four top tabs and lays empty boxes over them for the tutorial hints. A box with a ref
 * is the anchor of one tooltip and must cover its tab, so the boxes follow the order of the tabs
 * and share their top inset. The hints are chained to the tutorials inside the tabs: the first
 * waits for HomeFeed, the second for ZephoraLocal, the third for the second.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Navbar } from '../../Components/frame/Navbar';
import { TopTabBar, TopTabs, type TabsOf } from '../../Components/frame/TopTabs';
import { LazyPotentialsPage } from '../../Components/potentials/LazyPotentialsPage';
import getEnvironment from '../../foundation/environment';
import { commonStyles, TABBAR_HEIGHT } from '../../foundation/styles';
import { useTutorial } from '../../hooks/tutorials';
import { FriendsFeed } from './FriendsFeed';
import { HomeFeed } from './HomeFeed';
import { ZephoraLocal } from './ZephoraLocal';

/**
 * A tab added or moved here needs its box in TabHints at the same place.
 */
const tabs: TabsOf<'feed'> = {
  homeFeed: { title: 'Home', screen: HomeFeed },
  zephoraLocal: { title: 'Local', screen: ZephoraLocal },
  friendsFeed: { title: 'Friends', screen: FriendsFeed },
  globalPotentials: { title: 'People', screen: LazyPotentialsPage },
};

/** Leads a new user from tab to tab. Its boxes lie over the tabs, for the hints to point at. */
function TabHints() {
  const { top } = useSafeAreaInsets();
  const local = useTutorial('ZephoraLocalTabTooltip', { tooltip: true, dependsOn: 'HomeFeed', delay: 1000 });
  // Waits for the tutorial that the Local tab itself starts under this name, not for the hint
  // above.
  const friends = useTutorial('FriendsFeedTabTooltip', { tooltip: true, dependsOn: 'ZephoraLocal' });
  const people = useTutorial('PeopleTabTooltip', {
    tooltip: true,
    dependsOn: 'FriendsFeedTabTooltip',
    delay: 1000,
  });
  // The boxes share the row equally: at a width of 400 the one for Local spans 100 to 200, and the
  // first only fills the place of Home. Without collapsable={false} Android may flatten such an
  // empty view away, leaving the ref nothing to measure. Touches pass through to the tabs.
  return (
    <View style={[styles.hints, { top }]} pointerEvents="none">
      <View style={styles.box} />
      <View ref={local.tooltipSourceRef} collapsable={false} style={styles.box} />
      <View ref={friends.tooltipSourceRef} collapsable={false} style={styles.box} />
      <View ref={people.tooltipSourceRef} collapsable={false} style={styles.box} />
    </View>
  );
}

/** The first tab: what goes on, at home and around. */
export default function HomeNavigator() {
  const { top } = useSafeAreaInsets();
  return (
    <>
      {getEnvironment.justSpaces && <Navbar hasBottomBorder={false} />}
      <View style={commonStyles.page}>
        <TopTabs tabs={tabs} renderTabBar={props => <TopTabBar {...props} style={{ paddingTop: top }} />} />
        <TabHints />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  hints: { position: 'absolute', left: 0, right: 0, height: TABBAR_HEIGHT, flexDirection: 'row' },
  box: { flex: 1 },
});
