/*
 * Shows a community or event in tabs for its forum, its people and, if it has a start date, its
 * groups. Opening it fetches the record and reports the view to the store. The tabs wait for
 * neither, since they need nothing but the bubbleId. When the user's own access is REMOVED, the
 * page is told that it is over and the toolbar goes away.
 */
import { useEffect } from 'react';
import { Platform, StyleSheet } from 'react-native';
import { useDispatch } from 'react-redux';

import { fetchBubbleSingle } from '../../api/endpoints/bubbles';
import { RecordPage } from '../../Components/frame/RecordPage';
import { TopTabBar, TopTabs, type TabsOf } from '../../Components/frame/TopTabs';
import { LazyPotentialsPage } from '../../Components/potentials/LazyPotentialsPage';
import { BubbleDetailContext } from '../../foundation/contexts';
import { useSelectBubble, useSelectOwnPbStatus } from '../../hooks/lookups';
import { useRecordFetch } from '../../hooks/useRecordFetch';
import { useTSelector } from '../../hooks/useTSelector';
import type { ScreenProps } from '../../navigation/screenProps';
import type { PageTabs } from '../../state/navigationActions';
import { recordBubbleView } from '../../state/slices/prompts';
import { BubbleForum } from './BubbleForum';
import { BubbleGroupvents } from './BubbleGroupvents';
import { BubbleToolbar } from './BubbleToolbar';

/** Links name the tabs by their place. */
const ORDER: PageTabs['bubbleDetail'][] = ['bubbleForum', 'bubblePeople', 'bubbleGroupvents'];

/** A community or festival: what is said there, who is there, and which groups they made. */
export default function BubbleDetail({ route }: ScreenProps<'bubbleDetail'>) {
  const { bubbleId } = route.params;
  const dispatch = useDispatch();
  const bubble = useSelectBubble(bubbleId);
  // The store keeps a place for each bubble; one without an entry opens at place 0, the forum.
  const firstTab = useTSelector(state => state.navigation.selectedBubbleTabIndexes[bubbleId] ?? 0);
  const fetch = useRecordFetch(fetchBubbleSingle, {
    bubbleId,
    includeNumPcrushesReceived: true,
    includeFriends: true,
    includeNumFriends: true,
    markSeen: true,
  });
  // Runs once the screen is mounted and again for another bubbleId, so later renders do not count
  // as further views.
  useEffect(() => {
    dispatch(recordBubbleView({ bubbleId }));
  }, [bubbleId, dispatch]);

  const isRemoved = useSelectOwnPbStatus(bubbleId).accessLevel === 'REMOVED';

  const initialParams = { bubbleId };
  // null stands for a tab that is not there. As the start date comes with the record, a bubble
  // that is not yet in the store begins with two tabs, and "Groups" joins them when a record with
  // a date arrives.
  const tabs: TabsOf<'bubbleDetail'> = {
    bubbleForum: { title: 'Forum', screen: BubbleForum, initialParams },
    bubblePeople: { title: 'People', screen: LazyPotentialsPage, initialParams },
    bubbleGroupvents: bubble?.date_start
      ? { title: 'Groups', screen: BubbleGroupvents, initialParams }
      : null,
  };
  // Place 2 is the groups. If that tab is null, as in a community without a date, the check below
  // passes undefined and leaves the choice to TopTabs. A place outside ORDER ends the same way,
  // because it finds no name and so no tab.
  const wanted = ORDER[firstTab];
  return (
    <BubbleDetailContext value={bubbleId}>
      <RecordPage
        // The tabs load by themselves, before the record is there and when it fails to come.
        record={bubble ?? initialParams}
        isOver={isRemoved}
        fetch={fetch}
        navbar={
          isRemoved ? undefined : (
            <BubbleToolbar bubbleId={bubbleId} isLoading={fetch.isFetching} showInfoButton />
          )
        }
      >
        {() => (
          <TopTabs
            tabs={tabs}
            initialTab={tabs[wanted] ? wanted : undefined}
            opensAll
            renderTabBar={props => <TopTabBar {...props} labelStyle={styles.label} />}
          />
        )}
      </RecordPage>
    </BubbleDetailContext>
  );
}

const styles = StyleSheet.create({ label: { fontSize: Platform.OS === 'android' ? 14 : 16 } });
