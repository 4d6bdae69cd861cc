/*
 * Lists a city's hub as a feed of sections, with a special cell for people. Cells are chosen in
 * two steps: `Row` takes over the entries of the FeedSection kind, and within such a section
 * `SectionItem` picks the cell by the item's schema. Mounting this tab also dispatches a reset of
 * the map's filter.
 */
import { useContext, useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { feedCellWith } from '../../Components/feeds/feedCells';
import { FeedOkoList, feedListProps } from '../../Components/feeds/FeedOkoList';
import { FeedSectionCell } from '../../Components/feeds/FeedSectionCell';
import type { SectionItemCell } from '../../Components/feeds/SectionCarousel';
import { FeedSectionItemCellHOC } from '../../Components/feeds/sectionCells';
import { FirstPageState } from '../../Components/lists/FirstPageState';
import { BubbleDetailContext } from '../../foundation/contexts';
import { type } from '../../foundation/type';
import { useSheetSnapOnFocus } from '../../hooks/mapSheet';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import { zadavFilterReset } from '../../state/slices/zadavFilter';
import { PeepCellDiscover } from './PeepCellDiscover';

/**
 * Shared by all renders, so the feed gets the same query object each time.
 */
const FIRST_PAGE = { limit: 12 };

/**
 * The cast relies on the ids of peeps being numbers. Items of other schemas go to the shared cell
 * with their props untouched.
 */
const SectionItem: SectionItemCell = props => {
  const { schema, id } = props.feedSectionItemKey;
  return schema === 'peeps' ? (
    <PeepCellDiscover peepId={id as number} linkToPotentials />
  ) : (
    <FeedSectionItemCellHOC {...props} />
  );
};

/**
 * Built once, outside of any render: a component type made while rendering would be new each time,
 * and React would mount the rows anew.
 */
const Row = feedCellWith({
  FeedSection: section => <FeedSectionCell feedSection={section} SectionCellComponent={SectionItem} />,
});

/** Who is in the city. */
export function ZadavHub() {
  const dispatch = useDispatch();
  const cityPk = useContext(BubbleDetailContext);
  // City 5 asks for /bubbles/5/hub. Without a city there is no path to build, so null goes in its
  // place.
  const feed = useFeedFetch(cityPk ? `/bubbles/${cityPk}/hub` : null, FIRST_PAGE);
  useSheetSnapOnFocus('64%', true);
  // `void` makes the effect return undefined, as React would take a returned value for a cleanup
  // function. It runs on mount and not at later renders, because `dispatch` stays the same.
  useEffect(() => void dispatch(zadavFilterReset()), [dispatch]);
  return (
    <FeedOkoList
      {...feedListProps(feed)}
      CellComponent={Row}
      ListFooterComponent={<FirstPageState feed={feed} of="sections" />}
      EmptyComponent={
        <View style={styles.empty}>
          <Text style={styles.text}>Sorry something went wrong, reload in a sec!</Text>
          <OkoIconButton icon="refresh" label="Refresh" onPress={() => feed.fetchFeedInitial()} />
        </View>
      }
    />
  );
}

const styles = StyleSheet.create({
  empty: { alignItems: 'center', padding: 24, gap: 8 },
  text: { ...type.title, fontSize: 18, textAlign: 'center' },
});
