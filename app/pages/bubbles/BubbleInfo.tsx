/*
 * Shows a bubble's info page from the record in the store while a request brings a fuller one with
 * friends included. RecordPage is given the record, the fetch and whether the user was removed,
 * and its child function draws the header for the record found.
 */
import { fetchBubbleSingle } from '../../api/endpoints/bubbles';
import { PageScroll } from '../../Components/frame/PageScroll';
import { RecordPage } from '../../Components/frame/RecordPage';
import { useSelectBubble, useSelectOwnPbStatus } from '../../hooks/lookups';
import { useRecordFetch } from '../../hooks/useRecordFetch';
import { useSystemBar } from '../../hooks/useSystemBar';
import type { ScreenProps } from '../../navigation/screenProps';
import { BubbleInfoHeader } from './BubbleInfoHeader';
import { BubbleToolbar } from './BubbleToolbar';

/** Everything about a community that does not change from day to day. */
export default function BubbleInfo({ route }: ScreenProps<'bubbleInfo'>) {
  const { bubbleId } = route.params;
  const bubble = useSelectBubble(bubbleId);
  const fetch = useRecordFetch(fetchBubbleSingle, {
    bubbleId,
    includeFriends: true,
    includeNumFriends: true,
  });
  // Used as bottom padding, so the end of the content can be scrolled clear of the system bar.
  const systemBar = useSystemBar();
  // Someone who was removed also loses the toolbar, and with it the share and mod buttons.
  const isRemoved = useSelectOwnPbStatus(bubbleId).accessLevel === 'REMOVED';
  return (
    <RecordPage
      record={bubble}
      isOver={isRemoved}
      fetch={fetch}
      navbar={
        isRemoved ? undefined : (
          <BubbleToolbar bubbleId={bubbleId} isLoading={fetch.isFetching} title="Info" />
        )
      }
    >
      {found => (
        <PageScroll contentContainerStyle={{ paddingBottom: systemBar }}>
          <BubbleInfoHeader bubble={found} />
        </PageScroll>
      )}
    </RecordPage>
  );
}
