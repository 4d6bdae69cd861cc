/*
 * Shows a feed of gathering requests from one endpoint, each drawn by OwnInviteCell. The feed hook
 * supplies the rows, and the count of notices goes to the list beside it.
 */
import { View } from 'react-native';

import { feedCellWith } from '../../Components/feeds/feedCells';
import { SearchList } from '../../Components/feeds/SearchList';
import { Navbar } from '../../Components/frame/Navbar';
import { commonStyles } from '../../foundation/styles';
import { useNumNotices } from '../../hooks/lookups';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import { OwnInviteCell } from './requestCells';

const FIRST_PAGE = { limit: 15 };

/**
 * Made once, outside the component: a cell type created during render would differ each time, and
 * React would remount its rows.
 */
const Row = feedCellWith({ GatheringRequest: request => <OwnInviteCell gatheringRequest={request} /> });

/** What others ask the user to join. */
export default function OwnInviteList() {
  const feed = useFeedFetch('/gathering_requests/own', FIRST_PAGE);
  const numNotices = useNumNotices();
  return (
    <View style={commonStyles.page}>
      <Navbar title="Invites" />
      <SearchList feed={feed} news={numNotices} CellComponent={Row} emptyText="No invites yet" />
    </View>
  );
}
