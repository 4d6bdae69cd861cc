/*
 * Shows the user's notifications, newest pages first loaded by a feed and then read from the
 * store. The feed tells how much has been loaded, while the rows come from a selector, so that
 * entries which arrived another way appear too. Gaining focus fetches the latest ones and clears
 * the badge, and losing it clears the badge again. The header leads to friend requests and Super
 * Heys.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useMemo } from 'react';
import { View } from 'react-native';
import { useDispatch } from 'react-redux';

import { IconButtonBadged } from '../../Components/Buttons/IconButtonBadged';
import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { FeedOkoList, feedListProps } from '../../Components/feeds/FeedOkoList';
import { Navbar } from '../../Components/frame/Navbar';
import { EmptyFeed } from '../../Components/lists/EmptyFeed';
import { FirstPageState } from '../../Components/lists/FirstPageState';
import { Image } from '../../Components/media/Image';
import getEnvironment from '../../foundation/environment';
import { PEEP_META_NUM_FRIEND_REQUEST_PENDING } from '../../foundation/peepMeta';
import { commonStyles } from '../../foundation/styles';
import { useCurrentPeepPkOr0 } from '../../hooks/lookups';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import { useTSelector } from '../../hooks/useTSelector';
import { opens } from '../../navigation/helpers';
import { openUrl } from '../../state/navigationActions';
import { selectRecentNotifications } from '../../state/selectors/chat';
import { fetchNotificationsRequest, resetNotifBadgeCount } from '../../state/slices/notifications';

/**
 * Shared by the first page, the fetch on focus and the least number of rows shown, so that the
 * three agree.
 */
const PAGE_SIZE = 15;
/**
 * Stands outside the component so that each render passes the same object to the feed hook.
 */
const FIRST_PAGE = { limit: PAGE_SIZE, __peep_meta: PEEP_META_NUM_FRIEND_REQUEST_PENDING };

const superHey = require('../../../assets/images/superHeyButton.png') as number;

/** Notifications count as noticed from when the list is opened until it is left. */
function useNoticed() {
  const dispatch = useDispatch();
  // The callback has to keep its identity between renders: a new one would run the effect again
  // while the list is in focus, and so fetch and reset again.
  useFocusEffect(
    useCallback(() => {
      dispatch(fetchNotificationsRequest({ limit: PAGE_SIZE }));
      dispatch(resetNotifBadgeCount());
      // Clears what was counted while the list was open. The void keeps the result of dispatch
      // from being returned by the cleanup.
      return () => void dispatch(resetNotifBadgeCount());
    }, [dispatch]),
  );
}

function Actions() {
  const dispatch = useDispatch();
  const numFriendRequests = useTSelector(state => state.user.numFriendRequestPending);
  return (
    <>
      <IconButtonBadged
        icon="inbox"
        label="Friend requests"
        badgeCount={numFriendRequests}
        onPress={() => dispatch(openUrl({ url: 'zephora://friend_requests' }))}
      />
      <OkoIconButton
        icon={() => <Image source={superHey} style={{ width: 28, height: 28 }} />}
        label="Super Heys"
        {...opens('superHeyList')}
      />
    </>
  );
}

const NoNotifications = () => (
  <EmptyFeed text="You don't have any notifications yet. Join some Events, post, or comment to get some!" />
);

export default function NotificationsList() {
  const peepPk = useCurrentPeepPkOr0();
  const feed = useFeedFetch(`/peeps/${peepPk}/notifications/`, FIRST_PAGE);
  useNoticed();

  // Notifications also arrive by other ways than this list's pages, and show at once.
  const recent = useTSelector(selectRecentNotifications);
  const numLoaded = feed.items.length;
  // New ones push out the oldest, which no further page would bring back.
  const isWhole = numLoaded > 0 && !feed.hasMoreData;
  // With 15 loaded and more to come, a 16th entry in the store stays cut off until the next page
  // raises the limit. Before anything is loaded, up to 15 stored entries can show already. Once
  // the last page is in, the limit is lifted.
  const numShown = isWhole ? recent.length : Math.max(PAGE_SIZE, numLoaded);
  const shown = useMemo(() => recent.slice(0, numShown), [recent, numShown]);

  return (
    <View style={commonStyles.flex}>
      <Navbar title="Notifications" hideBackButton={!getEnvironment.justSpaces}>
        <Actions />
      </Navbar>
      <FeedOkoList
        {...feedListProps(feed)}
        ListFooterComponent={<FirstPageState feed={feed} shown={shown} of="rows" />}
        data={shown}
        EmptyComponent={NoNotifications}
      />
    </View>
  );
}
