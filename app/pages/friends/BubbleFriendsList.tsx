/*
 * Shows a searchable feed of friends for the bubble named by the route, under a title put together
 * from the bubble's record and the feed's count.
 */
import { View } from 'react-native';

import { SearchList } from '../../Components/feeds/SearchList';
import { Navbar } from '../../Components/frame/Navbar';
import { commonStyles } from '../../foundation/styles';
import { useBubble } from '../../hooks/useBubble';
import { useSearchFeed } from '../../hooks/useSearchFeed';
import type { ScreenProps } from '../../navigation/screenProps';

const FIRST_PAGE = { limit: 12 };

/** Which of one's friends belong to a community or go to a festival. */
export default function BubbleFriendsList({ route }: ScreenProps<'bubbleFriendsList'>) {
  const { bubbleId } = route.params;
  const { bubble } = useBubble(bubbleId);
  const feed = useSearchFeed(`/bubbles/${bubbleId}/friends`, FIRST_PAGE);
  // A count of null or 0 becomes an empty string, and trim() then drops the space left in front:
  // 12 gives "12 Friends in ...", 0 gives "Friends in ...".
  const title = bubble ? `${feed.totalCount || ''} Friends in ${bubble.display_name}`.trim() : 'Friends';
  return (
    <View style={commonStyles.page}>
      <Navbar title={title} />
      <SearchList
        feed={feed}
        placeholder="Search"
        emptyText={feed.searchText ? undefined : 'None of your friends are here yet'}
      />
    </View>
  );
}
