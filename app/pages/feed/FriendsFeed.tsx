/*
 * Shows the friends' posts below a row of stories and the OwnFriendWidget. Posts and stories load
 * separately: useFeedFetch supplies the posts, the story row is reached through a ref, and refresh
 * starts both. The list's onRefresh and the try-again action use refresh, while a return to the
 * screen calls only feed.lookAgain. NewPostButton puts its posts into the list through
 * feed.insertItem.
 */
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { FeedOkoList, feedListProps } from '../../Components/feeds/FeedOkoList';
import { EmptyFeed } from '../../Components/lists/EmptyFeed';
import { FirstPageState } from '../../Components/lists/FirstPageState';
import type { RingRowHandle } from '../../Components/lists/useRingRow';
import { OwnFriendWidget } from '../../Components/peeps/OwnFriendWidget';
import { PlanStoryList } from '../../Components/plans/PlanStoryList';
import { NewPostButton, ROOM_FOR_BUTTON } from '../../Components/threads/NewPostButton';
import { PEEP_META_NUM_FRIEND_REQUEST_PENDING } from '../../foundation/peepMeta';
import { FRIEND_COUNT_MILESTONE_1 } from '../../foundation/people';
import { commonStyles } from '../../foundation/styles';
import { useCurrentPeep } from '../../hooks/lookups';
import { useMaybePromptPhoneVerification } from '../../hooks/prompts';
import { useOnReturn } from '../../hooks/renders';
import { useTutorial } from '../../hooks/tutorials';
import { useFeedFetch } from '../../hooks/useFeedFetch';

/**
 * Kept outside the component so that each render passes the same object to useFeedFetch.
 */
const FIRST_PAGE = { limit: 15, __peep_meta: PEEP_META_NUM_FRIEND_REQUEST_PENDING };

const NoContent = () => <EmptyFeed text="No content from friends yet!" />;

/** What one's friends are up to. */
export function FriendsFeed() {
  const feed = useFeedFetch('/peeps/friends_feed', FIRST_PAGE);
  const stories = useRef<RingRowHandle>(null);
  // A record that is there but lacks num_friends counts below as 0 friends.
  const own = useCurrentPeep();
  // Until one's own record is there, nobody knows how many friends one has.
  const hasFewFriends = !!own && (own.num_friends ?? 0) < FRIEND_COUNT_MILESTONE_1;
  // Hooks must run on every render, so the condition lies in the argument, with null for no
  // tutorial, and not around the call.
  useTutorial(hasFewFriends ? 'FriendsFeed' : null);
  useMaybePromptPhoneVerification();
  useOnReturn(feed.lookAgain);
  // The story row may not be mounted, hence the optional call; the posts are fetched regardless.
  const refresh = () => {
    feed.fetchFeedInitial();
    stories.current?.reload();
  };
  return (
    <View style={commonStyles.flex}>
      <FeedOkoList
        {...feedListProps(feed)}
        onRefresh={refresh}
        ListHeaderComponent={
          <>
            <PlanStoryList ref={stories} friendsOnly />
            <OwnFriendWidget style={styles.ways} />
          </>
        }
        ListFooterComponent={<FirstPageState feed={feed} of="posts" onTryAgain={refresh} />}
        footerContainerStyle={ROOM_FOR_BUTTON}
        EmptyComponent={NoContent}
      />
      <NewPostButton insertItem={feed.insertItem} />
    </View>
  );
}

const styles = StyleSheet.create({ ways: { marginHorizontal: 16, marginVertical: 8 } });
