/*
 * Lists the join requests and invitations of one gathering or crew, in three segments. The chosen
 * segment's query decides both the endpoint and the parameters of the feed, and each row is drawn
 * by the cell that fits its request type. The title opens the chat.
 */
import { useMemo } from 'react';
import { View } from 'react-native';
import { useDispatch } from 'react-redux';

import { feedCellWith } from '../../Components/feeds/feedCells';
import { SearchList } from '../../Components/feeds/SearchList';
import { Navbar } from '../../Components/frame/Navbar';
import { commonStyles } from '../../foundation/styles';
import type { UrlParams } from '../../foundation/urls';
import { useSegmentedConf } from '../../hooks/lists';
import { useSelectGathering } from '../../hooks/lookups';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import type { ScreenProps } from '../../navigation/screenProps';
import { openUrl } from '../../state/navigationActions';
import { GatheringApplicationCell, GatheringInviteCell } from './requestCells';

/**
 * A segment without a query is more than unfiltered: its absence picks the other endpoint, other
 * parameters and another empty text below. Giving "All" an empty object would send it down the
 * filtered path.
 */
const segments: readonly { key: string; title: string; query?: UrlParams }[] = [
  { key: 'all', title: 'All' },
  {
    key: 'applications',
    title: 'New Requests',
    query: { status: 'PENDING', request_type: 'APPLICATION' },
  },
  { key: 'invites', title: 'Invites', query: { request_type: 'INVITATION' } },
];

const Row = feedCellWith({
  GatheringRequest(request) {
    // Only INVITATION gets the invite cell; a request of another type is drawn as an application.
    const Cell = request.request_type === 'INVITATION' ? GatheringInviteCell : GatheringApplicationCell;
    return <Cell gatheringRequest={request} />;
  },
});

/** Who wants to join a gathering or crew, and who was asked to. */
export default function GatheringApplicationViewer({ route }: ScreenProps<'gatheringApplicationViewer'>) {
  const { gatheringPk } = route.params;
  const dispatch = useDispatch();
  // May be undefined while the feed already loads, since that needs only the pk. The title then
  // says "crew".
  const gathering = useSelectGathering(gatheringPk);
  const segmented = useSegmentedConf(segments);
  const { title, query } = segmented.selectedConf;
  // The object stays the same until the gathering or segment changes, where a plain literal would
  // be new on each render. For gathering 7, "Invites" gives request_type INVITATION, limit 20 and
  // gathering_id 7.
  const params = useMemo(
    () => (query ? { ...query, limit: 20, gathering_id: gatheringPk } : { limit: 20 }),
    [gatheringPk, query],
  );
  // "All" names the gathering in the path, as in /gatherings/7/gathering_requests, and so sends
  // only the limit. The shared endpoint learns of it through gathering_id.
  const feed = useFeedFetch(
    query ? '/gathering_requests' : `/gatherings/${gatheringPk}/gathering_requests`,
    params,
  );
  return (
    <View style={commonStyles.page}>
      <Navbar
        title={`Requests + Invites for ${gathering?.name ?? 'crew'}`}
        titleOnPress={() => dispatch(openUrl({ url: `zephora://convos/${gatheringPk}` }))}
      />
      <SearchList
        feed={feed}
        segments={segmented}
        news={gathering?.num_pending_applications}
        CellComponent={Row}
        emptyText={
          query
            ? `No ${title} yet!`
            : 'When you invite people or they request to join, they will show up here!'
        }
      />
    </View>
  );
}
