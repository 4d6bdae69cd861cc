/*
 * Shows friend requests in three views that share one list. The selected segment supplies the
 * query, the query drives the feed, and the segment's key decides which texts and which footer the
 * list gets. Once the incoming view has been read to its end, the footer closes with a hint and
 * the user's own widget.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { SearchList } from '../../Components/feeds/SearchList';
import { Navbar } from '../../Components/frame/Navbar';
import { FirstPageState } from '../../Components/lists/FirstPageState';
import { OwnFriendWidget } from '../../Components/peeps/OwnFriendWidget';
import { PEEP_META_NUM_FRIEND_REQUEST_PENDING } from '../../foundation/peepMeta';
import { commonStyles } from '../../foundation/styles';
import { type } from '../../foundation/type';
import { useSegmentedConf } from '../../hooks/lists';
import { useNumNotices } from '../../hooks/lookups';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import { openUrl } from '../../state/navigationActions';

/**
 * Spread into the three queries, so a change to the page size or the requested meta reaches each
 * view.
 */
const page = { limit: 15, __peep_meta: PEEP_META_NUM_FRIEND_REQUEST_PENDING };
/**
 * PENDING and SENT both ask for status PENDING; sent: 1 is what tells them apart. The constant
 * sits outside the component, so a view's query stays the same object from render to render.
 */
const segments = [
  { key: 'PENDING', title: 'Incoming', query: { ...page, status: 'PENDING' } },
  { key: 'SENT', title: 'Outgoing', query: { ...page, status: 'PENDING', sent: 1 } },
  { key: 'ACCEPTED', title: 'Accepted', query: { ...page, status: 'ACCEPTED' } },
] as const;

/** Who asked to be friends, whom the user asked, and what came of it. */
export default function FriendRequestList() {
  const dispatch = useDispatch();
  const segmented = useSegmentedConf(segments);
  const { key, query } = segmented.selectedConf;
  const feed = useFeedFetch('/friend_requests', query);
  const numNotices = useNumNotices();
  // Turns off the list's empty state and allows the closing hint, which also waits until the feed
  // has stopped refreshing, has no error and has no more data. An inbox without requests thus
  // still ends with the hint.
  const isIncoming = key === 'PENDING';
  return (
    <View style={commonStyles.page}>
      <Navbar title="Friend Requests">
        <OkoIconButton
          icon="plus"
          label="Add friends"
          onPress={() => dispatch(openUrl({ url: 'zephora://friend_inviter' }))}
        />
      </Navbar>
      <SearchList
        feed={feed}
        segments={segmented}
        news={numNotices}
        // The end of one's own inbox says the same, and what to do about it.
        {...(isIncoming && { EmptyComponent: null })}
        emptyText={key === 'SENT' ? 'No outgoing requests' : 'No accepted requests yet'}
        ListFooterComponent={
          <>
            <FirstPageState feed={feed} of="rows" />
            {isIncoming && !feed.refreshing && !feed.error && !feed.hasMoreData && (
              <View style={styles.end}>
                <Text style={styles.endText}>
                  That&apos;s all your requests, share your link so people can request you easier!
                </Text>
                <OwnFriendWidget />
              </View>
            )}
          </>
        }
      />
    </View>
  );
}

const styles = StyleSheet.create({
  end: { padding: 12, paddingTop: 24, gap: 12 },
  endText: { ...type.detail, textAlign: 'center' },
});
