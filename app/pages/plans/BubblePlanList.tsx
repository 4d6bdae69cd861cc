import { useMemo } from 'react';
import { View } from 'react-native';

import { SearchList } from '../../Components/feeds/SearchList';
import { Navbar } from '../../Components/frame/Navbar';
import { commonStyles } from '../../foundation/styles';
import { sentence } from '../../foundation/wording';
import { useBubble } from '../../hooks/useBubble';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import type { ScreenProps } from '../../navigation/screenProps';

const FIRST_PAGE = { limit: 12, verbose: true, include_recommended: false };

/** The events of a community. */
export default function BubblePlanList({ route }: ScreenProps<'bubblePlanList'>) {
  const { bubbleId } = route.params;
  const { bubble } = useBubble(bubbleId);
  const query = useMemo(() => ({ ...FIRST_PAGE, bubble: bubbleId }), [bubbleId]);
  const feed = useFeedFetch('/explore/events', query);
  return (
    <View style={commonStyles.flex}>
      <Navbar title={sentence`${bubble?.display_name} Events`} />
      <SearchList feed={feed} outlines="cards" emptyText="No events yet." />
    </View>
  );
}
