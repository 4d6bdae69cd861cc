import { fetchBubbleSingle } from '../../api/endpoints/bubbles';
import { PageScroll } from '../../Components/frame/PageScroll';
import { RecordPage } from '../../Components/frame/RecordPage';
import { useSelectOwnPbStatus } from '../../hooks/lookups';
import { useOnReturn } from '../../hooks/renders';
import { useAsk } from '../../hooks/useAsk';
import { useBubble } from '../../hooks/useBubble';
import type { ScreenProps } from '../../navigation/screenProps';
import { BubbleInfoHeader } from './BubbleInfoHeader';
import { BubbleToolbar } from './BubbleToolbar';

/** Everything about a community that does not change from day to day. */
export default function BubbleInfo({ route }: ScreenProps<'bubbleInfo'>) {
  const { bubbleId } = route.params;
  const { bubble, fetch } = useBubble(bubbleId);
  const [lookAgain] = useAsk(fetchBubbleSingle, { failed: () => {} });
  // The faces lead to friends, who may be friends no more.
  useOnReturn(() => void lookAgain({ bubbleId, includeFriends: true, includeNumFriends: true }));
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
        <PageScroll>
          <BubbleInfoHeader bubble={found} />
        </PageScroll>
      )}
    </RecordPage>
  );
}
