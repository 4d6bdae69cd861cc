/*
 * Lists the albums of one event in a grid, below a strip of the user's own albums and a row of
 * filters. Pressing a filter changes the state from which the feed's query is made. The grid and
 * the strip have separate feeds, so a refresh starts both again, the strip's through the handle in
 * its ref.
 */
import { useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { VXChip } from '../../Components/Buttons/VXChip';
import { SearchList } from '../../Components/feeds/SearchList';
import { Navbar } from '../../Components/frame/Navbar';
import { BubbleDetailContext } from '../../foundation/contexts';
import { commonStyles } from '../../foundation/styles';
import { sentence } from '../../foundation/wording';
import { useBubble } from '../../hooks/useBubble';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import { useTSelector } from '../../hooks/useTSelector';
import { navigate } from '../../navigation/helpers';
import type { ScreenProps } from '../../navigation/screenProps';
import { albumGrid } from './FeedCellAlbum';
import { OwnAlbumWidget, type OwnAlbumHandle } from './OwnAlbumWidget';

/**
 * The height of what stands above the grid: the strip with its cells of 130 and the 24 around
 * them, then the filter row of 50, so 130 + 24 + 50 = 204. Whoever changes one of these has to
 * change this number as well.
 */
const HEADER_HEIGHT = 204;
/**
 * The first word of each pair is a key of the filters state and, through the query, also the name
 * of a request parameter. It has to be the same in all three places; 'as const' lets the compiler
 * check it against the state.
 */
const FILTERS = [
  ['filter_matches', 'Your Matches'],
  ['filter_popular', 'Popular'],
  ['filter_friends', 'Friends'],
] as const;

/** What people photographed at an event. */
export default function AlbumList({ route }: ScreenProps<'albumList'>) {
  const { bubbleId } = route.params;
  const { bubble } = useBubble(bubbleId);
  const explainer = useTSelector(state => state.appConfig.albumExplainerMarkdown) ?? '';
  const own = useRef<OwnAlbumHandle>(null);
  // The filters are independent of each other, so several can be on at once. Those that are off
  // are part of the query too, as false.
  const [filters, setFilters] = useState({
    filter_matches: false,
    filter_popular: false,
    filter_friends: false,
  });
  const isFiltered = Object.values(filters).includes(true);
  // setFilters gets a new object at each press, so the query changes exactly then and stays the
  // same object through other renders.
  const query = useMemo(() => ({ ...filters, limit: 12 }), [filters]);
  const feed = useFeedFetch(`/bubbles/${bubbleId}/albums`, query);
  // The ref is null while the strip is not mounted, hence the question mark; the grid's feed
  // starts again in either case.
  const refresh = () => {
    feed.fetchFeedInitial();
    own.current?.refresh();
  };
  return (
    <View style={commonStyles.flex}>
      <Navbar title={sentence`${bubble?.display_name} Albums`} hasBottomBorder={false}>
        <OkoIconButton
          icon="information-outline"
          label="About albums"
          size={18}
          onPress={() => navigate('tutorialModal', { title: 'Albums', text: explainer })}
        />
      </Navbar>
      <BubbleDetailContext value={bubbleId}>
        <View style={commonStyles.column}>
          <SearchList
            outlines="tiles"
            feed={feed}
            emptyText={isFiltered ? 'No albums like these yet' : 'No albums yet'}
            {...albumGrid}
            onRefresh={refresh}
            initialHeaderHeight={HEADER_HEIGHT}
            top={
              <>
                <OwnAlbumWidget ref={own} bubbleId={bubbleId} cellSize={130} />
                <View style={styles.filters}>
                  {FILTERS.map(([name, title]) => (
                    <VXChip
                      key={name}
                      selected={filters[name]}
                      onPress={() => setFilters({ ...filters, [name]: !filters[name] })}
                      style={styles.chip}
                    >
                      {title}
                    </VXChip>
                  ))}
                </View>
              </>
            }
          />
        </View>
      </BubbleDetailContext>
    </View>
  );
}

const styles = StyleSheet.create({
  filters: { flexDirection: 'row', alignItems: 'center', gap: 8, height: 50, paddingHorizontal: 8 },
  chip: { borderRadius: 20 },
});
