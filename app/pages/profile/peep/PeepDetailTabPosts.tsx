import { memo, useContext } from 'react';
import { StyleSheet, Text } from 'react-native';

import { feedCellWith } from '../../../Components/feeds/feedCells';
import { FeedOkoList, feedListProps } from '../../../Components/feeds/FeedOkoList';
import { FirstPageState } from '../../../Components/lists/FirstPageState';
import { ListHeaderContext } from '../../../foundation/contexts';
import { PEEP_DETAIL_TABBAR_HEIGHT } from '../../../foundation/styles';
import { palette } from '../../../foundation/theme';
import { useCurrentPeepPk } from '../../../hooks/lookups';
import { useFeedFetch } from '../../../hooks/useFeedFetch';
import type { ScreenProps } from '../../../navigation/screenProps';
import type { Pk } from '../../../state/records';
import { TIMELINE } from './PeepDetailTabAll';

const OWN_EMPTY = 'When you join Events and Communities, post and comment, it will all show up here!';

/** Says what belongs on one's own page, and on others' what there is none of. */
export const TabEmpty = ({ peepId, text }: { peepId: Pk; text: string }) => (
  <Text style={styles.empty}>{useCurrentPeepPk() === peepId ? OWN_EMPTY : text}</Text>
);

const PostsTabCell = feedCellWith({ ForumThread: post => (post.show_on_timeline ? undefined : null) });

/** What somebody posted, as far as they show it here. */
export const PeepDetailTabPosts = memo(function PeepDetailTabPosts({
  route,
}: ScreenProps<'peepDetailTabPosts'>) {
  const peepId = route.params?.peepId ?? 0;
  const { navbarHeight } = useContext(ListHeaderContext);
  const feed = useFeedFetch(`/peeps/${peepId}/timeline`, TIMELINE);
  return (
    <FeedOkoList
      {...feedListProps(feed)}
      CellComponent={PostsTabCell}
      headerHeight={navbarHeight + PEEP_DETAIL_TABBAR_HEIGHT}
      showsVerticalScrollIndicator={false}
      EmptyComponent={<TabEmpty peepId={peepId} text="No posts here yet!" />}
      ListFooterComponent={<FirstPageState feed={feed} of="posts" />}
    />
  );
});

const styles = StyleSheet.create({ empty: { margin: 24, color: palette.text, fontSize: 18 } });
