/*
 * Lists the events of one community under a title made from its name. The route's id drives two
 * independent loads: the community's record for the frame, and the feed for the list inside it.
 */
import { useMemo } from 'react';

import { SearchList } from '../../Components/feeds/SearchList';
import { Navbar } from '../../Components/frame/Navbar';
import { RecordPage } from '../../Components/frame/RecordPage';
import { Outlines } from '../../Components/lists/Outlines';
import { sentence } from '../../foundation/wording';
import { useBubble } from '../../hooks/useBubble';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import type { ScreenProps } from '../../navigation/screenProps';

const FIRST_PAGE = { limit: 12, verbose: true, include_recommended: false };

/** The events of a community. */
export default function BubblePlanList({ route }: ScreenProps<'bubblePlanList'>) {
  const { bubbleId } = route.params;
  const { bubble, fetch } = useBubble(bubbleId);
  // Rebuilt only for another community, so that other renders pass the feed hook the same object.
  const query = useMemo(() => ({ ...FIRST_PAGE, bubble: bubbleId }), [bubbleId]);
  // Hooks cannot be called inside the frame's child function, so the feed is asked for here,
  // without waiting for the record.
  const feed = useFeedFetch('/explore/events', query);
  return (
    <RecordPage
      record={bubble}
      fetch={fetch}
      outlines={<Outlines of="cards" />}
      navbar={<Navbar title={sentence`${bubble?.display_name} Events`} />}
    >
      {() => <SearchList feed={feed} outlines="cards" emptyText="No events yet" />}
    </RecordPage>
  );
}
