/*
 * Fetches the feed_tst feed of a chosen peep and shows it in the regular feed list. The id starts
 * as one's own and can be overtyped in the search bar, while the segmented control narrows the
 * model type. Both go into useFeedFetch, the id as part of the path and the type in the query.
 */
import { useMemo, useState } from 'react';
import { View } from 'react-native';

import { OkoSegmentedControl } from '../../Components/Buttons/OkoSegmentedControl';
import { FeedOkoList, feedListProps } from '../../Components/feeds/FeedOkoList';
import { Navbar } from '../../Components/frame/Navbar';
import { VXSearchBar } from '../../Components/inputs/VXSearchBar';
import { commonStyles } from '../../foundation/styles';
import { useSegmentedConf } from '../../hooks/lists';
import { useCurrentPeepPkOr0 } from '../../hooks/lookups';
import { useFeedFetch } from '../../hooks/useFeedFetch';

/**
 * 'ALL' has no modelType, so model_type is undefined and no kind is singled out.
 */
const SEGMENTS = [
  { key: 'ALL', title: 'All', modelType: undefined },
  { key: 'THREADS', title: 'Threads', modelType: 'ForumThread' },
  { key: 'BUBBLES', title: 'Bubbles', modelType: 'Bubble' },
] as const;

/** Shows the people who work on the app what others are shown. */
export default function FeedTst() {
  // Held as text, since the search bar edits it; the current peep's id only supplies the first
  // value.
  const [peepId, setPeepId] = useState(String(useCurrentPeepPkOr0()));
  const { selectedConf, selectedIndex, controlValues, onChange } = useSegmentedConf(SEGMENTS);
  const query = useMemo(() => ({ limit: 20, model_type: selectedConf.modelType }), [selectedConf]);
  // Escaped because anything can be typed: 'a/b' becomes 'a%2Fb' and stays one segment of the
  // path.
  const feed = useFeedFetch(`/peeps/${encodeURIComponent(peepId)}/feed_tst`, query);
  return (
    <View style={commonStyles.flex}>
      <Navbar>
        <VXSearchBar searchText={peepId} setSearchText={setPeepId} style={commonStyles.flex} />
      </Navbar>
      <FeedOkoList
        {...feedListProps(feed)}
        headerHeight={52}
        CollapsibleHeaderComponent={
          <OkoSegmentedControl
            values={controlValues}
            selectedIndex={selectedIndex}
            onChange={onChange}
            style={{ margin: 6 }}
          />
        }
      />
    </View>
  );
}
