/*
 * Lists the gatherings of one community, or the local ones when the route names none, with a
 * button to create another. The place decides the title and whether the button shows, while the
 * feed depends only on the community's id. A ref remembers a trip to the create page, so that
 * coming back can reload the list.
 */
import { useMemo, useRef } from 'react';
import { useDispatch } from 'react-redux';

import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { SearchList } from '../../Components/feeds/SearchList';
import { Navbar } from '../../Components/frame/Navbar';
import { RecordPage } from '../../Components/frame/RecordPage';
import { useOnReturn } from '../../hooks/renders';
import { useBubble } from '../../hooks/useBubble';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import type { ScreenProps } from '../../navigation/screenProps';
import { openUrl } from '../../state/navigationActions';

/**
 * Stands in for a community's record, so the local list has a name without one.
 */
const NEARBY = { display_name: 'Local' };

/** The gatherings of a community, or of the neighbourhood. */
export default function GatheringList({ route }: ScreenProps<'gatheringList'>) {
  // The route may come without params at all, which means the local list.
  const { bubbleId } = route.params ?? {};
  const dispatch = useDispatch();
  const { bubble, fetch } = useBubble(bubbleId);
  const place = bubbleId ? bubble : NEARBY;
  const name = place?.display_name;
  // An id of null or 0 is sent as undefined. The object stays the same until the id changes.
  const query = useMemo(() => ({ limit: 20, bubble_id: bubbleId || undefined, past: 0 }), [bubbleId]);
  const feed = useFeedFetch('/gatherings', query);

  // Who went off to create one finds it here when they are back, though they had read on before.
  const hasLeftToCreate = useRef(false);
  useOnReturn(() => {
    // The flag is cleared on each return, reload or not, so coming back from another screen later
    // doesn't reload the list.
    if (hasLeftToCreate.current && feed.hasReadOn) feed.fetchFeedInitial();
    hasLeftToCreate.current = false;
  });
  const create = () => {
    // Set before the dispatch, so that it holds by the time the screen is left.
    hasLeftToCreate.current = true;
    dispatch(
      openUrl({
        url: 'zephora://gatherings/create',
        params: bubbleId ? { bubbleId: String(bubbleId) } : undefined,
      }),
    );
  };
  return (
    <RecordPage
      record={place}
      fetch={fetch}
      navbar={
        <Navbar title={name ? `Gatherings in ${name}` : 'Gatherings'}>
          {place && <OkoIconButton icon="plus" label="Create" onPress={create} />}
        </Navbar>
      }
    >
      {() => (
        <SearchList
          feed={feed}
          emptyText={`No Gatherings found in ${name}. Tap the + above to create your own.`}
        />
      )}
    </RecordPage>
  );
}
