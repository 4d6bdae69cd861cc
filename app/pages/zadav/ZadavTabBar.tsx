/*
 * Lays out one row above the sheet's pages: an inbox button with a badge, the tabs, and an add
 * button that starts a live plan. The badge's number comes from a feed request whose entries are
 * ignored, and which is repeated on focus and when the number of notices changes.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';

import { IconButtonBadged } from '../../Components/Buttons/IconButtonBadged';
import { TopTabBar, type TopTabBarProps } from '../../Components/frame/TopTabs';
import { useNumNotices } from '../../hooks/lookups';
import { useUpdateEffect } from '../../hooks/renders';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import { opens } from '../../navigation/helpers';
import { useStartLivePlan } from './useStartLivePlan';
import { ZadavAddButton } from './ZadavAddButton';

/**
 * One entry is enough, since only totalCount is read from the answer. Being a module constant, the
 * object also stays the same between renders.
 */
const PENDING = { status: 'PENDING', limit: 1 };

/** How many invitations wait for an answer, asked anew whenever the user is back from them or hears news. */
function usePendingInvitations() {
  const { totalCount, fetchFeedInitial } = useFeedFetch('/gathering_requests/own', PENDING, {
    manualInitialFetch: true,
    useCache: false,
    delayInitialCompletion: false,
  });
  // useFocusEffect runs its callback again whenever that function's identity changes while the
  // screen is focused, so without useCallback every render would send another request.
  useFocusEffect(useCallback(() => fetchFeedInitial(), [fetchFeedInitial]));
  const numNotices = useNumNotices();
  useUpdateEffect(() => fetchFeedInitial(), [numNotices]);
  return totalCount;
}

export function ZadavTabBar(props: TopTabBarProps) {
  const startLivePlan = useStartLivePlan();
  return (
    <View style={styles.bar}>
      <IconButtonBadged
        icon="inbox"
        label="Invites"
        badgeCount={usePendingInvitations()}
        {...opens('ownInviteList')}
        style={styles.inbox}
      />
      <TopTabBar {...props} indicatorColor="transparent" style={styles.tabs} />
      <ZadavAddButton onPress={startLivePlan} style={styles.add} />
    </View>
  );
}

/**
 * The tabs want a width of 200 but may shrink, which leaves room for the buttons on a narrow
 * screen.
 */
const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 4,
    paddingBottom: 4,
  },
  inbox: { marginLeft: 12 },
  tabs: { flexShrink: 1, width: 200, borderBottomWidth: 0, backgroundColor: 'transparent' },
  add: { height: 40, marginRight: 12 },
});
