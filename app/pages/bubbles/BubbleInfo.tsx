import { PageScroll } from '../../Components/frame/PageScroll';
import { RecordPage } from '../../Components/frame/RecordPage';
import { useBubble } from '../../hooks/useBubble';
import type { ScreenProps } from '../../navigation/screenProps';
import { BubbleInfoHeader } from './BubbleInfoHeader';
import { BubbleToolbar } from './BubbleToolbar';

/** Everything about a community that does not change from day to day. */
export default function BubbleInfo({ route }: ScreenProps<'bubbleInfo'>) {
  const { bubbleId } = route.params;
  const { bubble, fetch } = useBubble(bubbleId);
  return (
    <RecordPage
      record={bubble}
      fetch={fetch}
      navbar={<BubbleToolbar bubbleId={bubbleId} isLoading={fetch.isFetching} title="Info" />}
    >
      {found => (
        <PageScroll>
          <BubbleInfoHeader bubble={found} />
        </PageScroll>
      )}
    </RecordPage>
  );
}
