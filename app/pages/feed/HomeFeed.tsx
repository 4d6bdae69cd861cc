/*
 * Shows the home feed below a row of stories and decides how strongly each event renews it.
 * refresh loads the feed and the stories anew and notes the time; refreshIfOld does so only when
 * the last refresh is older than STAYS_FRESH_MS; feed.lookAgain serves where a reader should keep
 * their place. isReading tells these cases apart from the feed's state and the list's handle.
 * useWelcome runs beside this and leads from the tutorials to the permission request.
 */
import { useRef } from 'react';
import { View } from 'react-native';

import { HOME_FEED_PAGE, homeFeedPath } from '../../api/homeFeed';
import { FeedOkoList, feedListProps, isReadOn } from '../../Components/feeds/FeedOkoList';
import { EmptyFeed } from '../../Components/lists/EmptyFeed';
import { FirstPageState } from '../../Components/lists/FirstPageState';
import type { OkoListHandle } from '../../Components/lists/OkoList';
import type { RingRowHandle } from '../../Components/lists/useRingRow';
import { PlanStoryList } from '../../Components/plans/PlanStoryList';
import { NewPostButton, ROOM_FOR_BUTTON } from '../../Components/threads/NewPostButton';
import { now } from '../../foundation/clock';
import { commonStyles } from '../../foundation/styles';
import { useOnLocationSyncedWithBackend } from '../../hooks/activity';
import { STAYS_FRESH_MS, useOnAppForeground } from '../../hooks/appState';
import { useCurrentPeepPkOr0 } from '../../hooks/lookups';
import { useMaybePromptPhoneVerification, useMaybeRequestAndSavePermissions } from '../../hooks/prompts';
import { useOnReturn, useUpdateEffect } from '../../hooks/renders';
import { useTutorial } from '../../hooks/tutorials';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import { useTSelector } from '../../hooks/useTSelector';

function useWelcome() {
  const askForPermissions = useMaybeRequestAndSavePermissions();
  useTutorial('FirstEncounter', { delay: 300 });
  // Waits for FirstEncounter. Both outcomes, dismissed or not shown, lead to the permission
  // request; with onDismiss alone, a user who gets no tutorial would not be asked here.
  useTutorial('HomeFeed', {
    delay: 1000,
    dependsOn: 'FirstEncounter',
    onDismiss: askForPermissions,
    onNoShow: askForPermissions,
  });
  useMaybePromptPhoneVerification();
}

const NoContent = () => (
  <EmptyFeed text="It’s quiet here. Post something with the + button to get started!" />
);

/** The first screen of a signed-in user. */
export function HomeFeed() {
  const peepPk = useCurrentPeepPkOr0();
  const feed = useFeedFetch(homeFeedPath(peepPk), HOME_FEED_PAGE);
  useWelcome();

  const stories = useRef<RingRowHandle>(null);
  const list = useRef<OkoListHandle>(null);
  // A ref, as a new time needs no render. Only refresh writes it, so before the first refresh the
  // age is counted from 0.
  const lastRefreshMs = useRef(0);
  const refresh = () => {
    lastRefreshMs.current = now();
    feed.fetchFeedInitial();
    stories.current?.reload();
  };
  const refreshIfOld = () => {
    if (now() - lastRefreshMs.current > STAYS_FRESH_MS) refresh();
  };
  // A function, not a value: the list's handle is null during the first render and has to be read
  // when an event occurs.
  const isReading = () => isReadOn(feed.hasReadOn, list.current);
  const comeBack = () => {
    // After days the news begin at the top.
    if (isReading()) list.current?.scrollToTop(false);
    // Runs whether or not the list has jumped, and leaves a feed alone that was refreshed within
    // STAYS_FRESH_MS.
    refreshIfOld();
  };
  useOnAppForeground(() => {
    // Whoever has read on would lose their place for a glance at another app.
    if (isReading()) void feed.lookAgain();
    else refreshIfOld();
  });
  // A newly synced location calls for a refresh whatever the age of the feed, so no time is
  // checked; only somebody who has read on gets the milder lookAgain.
  useOnLocationSyncedWithBackend(() => (isReading() ? void feed.lookAgain() : refresh()));

  // The sections follow what the user joins and leaves.
  const numChanged = useTSelector(state => state.bubbleStatus.numChanged);
  // numChanged is a mere signal: its value isn't used, only the fact that it has changed.
  useUpdateEffect(feed.lookAgain, [numChanged]);
  useOnReturn(feed.lookAgain);

  return (
    <View style={commonStyles.flex}>
      <FeedOkoList
        {...feedListProps(feed)}
        ref={list}
        ListHeaderComponent={<PlanStoryList ref={stories} />}
        ListFooterComponent={<FirstPageState feed={feed} of="posts" onTryAgain={refresh} />}
        footerContainerStyle={ROOM_FOR_BUTTON}
        onRefresh={refresh}
        onComeBack={comeBack}
        EmptyComponent={NoContent}
      />
      <NewPostButton insertItem={feed.insertItem} />
    </View>
  );
}
