/*
 * Lists crews, either those of one event or, without a bubbleId, those from everywhere. The pk
 * from the route steers the page: it picks the bubble to load, narrows the feed and decides on
 * title and header. RecordPage waits for the bubble, and the header can have the feed fetched
 * again from its start.
 */
import { useMemo } from 'react';

import { ConvoCell } from '../../Components/convos/ConvoCell';
import { feedCellWith } from '../../Components/feeds/feedCells';
import { SearchList } from '../../Components/feeds/SearchList';
import { Navbar } from '../../Components/frame/Navbar';
import { RecordPage } from '../../Components/frame/RecordPage';
import { sentence } from '../../foundation/wording';
import { useBubble } from '../../hooks/useBubble';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import type { ScreenProps } from '../../navigation/screenProps';
import { CrewListHeader } from './CrewListHeader';

/**
 * For other gatherings it returns undefined and so leaves the cell to feedCellWith.
 */
const Row = feedCellWith({
  // One's own crew is a chat like any other.
  Gathering: crew => (crew.is_crew && crew.is_member ? <ConvoCell convoPk={crew.pk} /> : undefined),
});

/**
 * Without an event there is no bubble to wait for, so this object is the record and lets
 * RecordPage draw its content.
 */
const EVERYWHERE = {};

/** The crews that go to an event. */
export default function CrewList({ route }: ScreenProps<'crewList'>) {
  const bubbleId = route.params?.bubbleId ?? 0;
  const { bubble, fetch } = useBubble(bubbleId);
  // A bubbleId of 0 becomes undefined, so the query names no event. The memo keeps the same object
  // until the event changes.
  const query = useMemo(() => ({ limit: 15, bubble_id: bubbleId || undefined }), [bubbleId]);
  const feed = useFeedFetch('/gatherings/crews', query);
  return (
    <RecordPage
      record={bubbleId ? bubble : EVERYWHERE}
      fetch={fetch}
      navbar={<Navbar title={bubbleId ? sentence`${bubble?.display_name} Crews` : 'Crews'} />}
    >
      {() => (
        <SearchList
          feed={feed}
          CellComponent={Row}
          emptyText="No crews yet"
          ListHeaderComponent={
            bubbleId ? (
              <CrewListHeader bubbleId={bubbleId} refreshCrews={() => feed.fetchFeedInitial()} />
            ) : undefined
          }
        />
      )}
    </RecordPage>
  );
}
