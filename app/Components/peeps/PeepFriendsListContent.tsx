/*
 * Shows a searchable list of a person's friends, loaded page by page through a feed. For the
 * user's own list, people known to be friends no more are filtered out on the spot, and the widget
 * for finding friends goes on top. Other people's lists are shown as the feed delivers them.
 */
import { memo } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { PEEP_META_NUM_FRIEND_REQUEST_PENDING } from '../../foundation/peepMeta';
import { useCurrentPeepPk, useSelectPeep } from '../../hooks/lookups';
import { useSearchFeed } from '../../hooks/useSearchFeed';
import { useTSelector } from '../../hooks/useTSelector';
import { isShallowEqual } from '../../state/equality';
import type { FeedItemKey, Pk } from '../../state/records';
import { SearchList } from '../feeds/SearchList';
import { OwnFriendWidget } from './OwnFriendWidget';

/**
 * Kept outside the component so that each render passes the very same object to the feed.
 */
const FIRST_PAGE = { limit: 12, __peep_meta: PEEP_META_NUM_FRIEND_REQUEST_PENDING };

interface Props {
  peepId: Pk;
  style?: StyleProp<ViewStyle>;
}

/** Somebody's friends; one's own begin with the ways to more of them. */
export const PeepFriendsListContent = memo(function PeepFriendsListContent({ peepId, style }: Props) {
  const isOwn = useCurrentPeepPk() === peepId;
  const feed = useSearchFeed(`/peeps/${peepId}/friends`, FIRST_PAGE);
  // A refresh, which would bring a list without them, costs whoever has read on their place.
  const items = useTSelector(({ entities }) => {
    // Only an explicit false removes somebody. A person not in the store, or without a friendship
    // status, stays in the list.
    const isFriend = ({ id }: FeedItemKey) => entities.peeps.get(id)?.friendship_status?.is_friend !== false;
    // `filter` makes a new array at every store change. The shallow comparison keeps the former
    // one while its items are the same, which spares the list a render.
    return isOwn ? feed.items.filter(isFriend) : feed.items;
  }, isShallowEqual);
  return (
    <SearchList
      feed={{ ...feed, items }}
      news={useSelectPeep(peepId)?.num_friends}
      placeholder="Search"
      top={isOwn && <OwnFriendWidget style={styles.ways} />}
      emptyText={feed.searchText ? undefined : 'No friends here yet'}
      style={style}
    />
  );
});

const styles = StyleSheet.create({ ways: { marginHorizontal: 12, marginTop: 8 } });
