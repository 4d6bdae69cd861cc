/*
 * Lists whom the user has blocked, fed by the `/peep_blocks` endpoint.
 */
import { View } from 'react-native';

import { SearchList } from '../../Components/feeds/SearchList';
import { Navbar } from '../../Components/frame/Navbar';
import { commonStyles } from '../../foundation/styles';
import { useFeedFetch } from '../../hooks/useFeedFetch';

export default function PeepBlockList() {
  // The list shows its empty text when this feed brings nothing.
  const feed = useFeedFetch('/peep_blocks');
  return (
    <View style={commonStyles.flex}>
      <Navbar title="Your blocks" />
      <SearchList feed={feed} emptyText="You have not blocked anyone yet" />
    </View>
  );
}
