import { View } from 'react-native';

import { FeedOkoList, feedListProps } from '../../Components/feeds/FeedOkoList';
import { Navbar } from '../../Components/frame/Navbar';
import { EmptyFeed } from '../../Components/lists/EmptyFeed';
import { FirstPageState } from '../../Components/lists/FirstPageState';
import { commonStyles } from '../../foundation/styles';
import { useFeedFetch } from '../../hooks/useFeedFetch';

const NoBlocks = () => <EmptyFeed text="You have not blocked anyone yet" />;

export default function PeepBlockList() {
  const feed = useFeedFetch('/peep_blocks');
  return (
    <View style={commonStyles.flex}>
      <Navbar title="Your blocks" />
      <FeedOkoList
        {...feedListProps(feed)}
        ListFooterComponent={<FirstPageState feed={feed} of="rows" />}
        EmptyComponent={NoBlocks}
      />
    </View>
  );
}
