/*
 * Shows the activity feed of the plan whose id comes with the route, as a list under a title bar,
 * and hands the number of notices to that list as its news.
 */
import { View } from 'react-native';

import { SearchList } from '../../Components/feeds/SearchList';
import { Navbar } from '../../Components/frame/Navbar';
import { commonStyles } from '../../foundation/styles';
import { useNumNotices } from '../../hooks/lookups';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import type { ScreenProps } from '../../navigation/screenProps';

/**
 * Stands outside the component so that the hook gets the same object on every render.
 */
const FIRST_PAGE = { limit: 15 };

/** Who looked at one's story, and what they answered. */
export default function LookList({ route }: ScreenProps<'lookList'>) {
  const feed = useFeedFetch(`/plans/${route.params.planId}/creator_activity_feed`, FIRST_PAGE);
  const numNotices = useNumNotices();
  return (
    <View style={commonStyles.page}>
      <Navbar title="Activity on your Plan" />
      <SearchList feed={feed} news={numNotices} emptyText="No views yet" />
    </View>
  );
}
