/*
 * Lets someone search for a place and hands the pick back through the route's onChangePlace, after
 * which the screen closes. Two sources stand behind one list, our own feed and the outside search,
 * and isFromGoogle decides which of them fills the rows. The typed text goes to both, and a
 * suggested place leads the list while the text is empty. Whatever the source, a pick is turned
 * into a GooglePlace before it leaves, so the caller deals with one shape.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button } from '../../Components/Buttons/Button';
import { Navbar } from '../../Components/frame/Navbar';
import { VXSearchBar } from '../../Components/inputs/VXSearchBar';
import { EmptyFeed } from '../../Components/lists/EmptyFeed';
import { FirstPageState } from '../../Components/lists/FirstPageState';
import { OkoList } from '../../Components/lists/OkoList';
import { PlaceCellWide } from '../../Components/plans/PlaceCellWide';
import { log, pp } from '../../foundation/log';
import {
  googlePlaceDataToGooglePlace,
  googlePlaceToGooglePlaceData,
  placeToGooglePlace,
  type GooglePlace,
} from '../../foundation/places';
import { commonStyles } from '../../foundation/styles';
import { type } from '../../foundation/type';
import { useCurrentLocation } from '../../hooks/lookups';
import { useCloseScreen } from '../../hooks/useCloseScreen';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import { useTSelector } from '../../hooks/useTSelector';
import type { ScreenProps } from '../../navigation/screenProps';
import { feedKeyExtractor } from '../../state/feedItems';
import type { FeedItemKey } from '../../state/records';
import { PlacePickerCell } from './PlacePickerCell';
import { useOutsidePlaces, type OutsideRow } from './useOutsidePlaces';

type Row = FeedItemKey | OutsideRow;

/**
 * The schema field tells the two kinds of row apart, and through this guard TypeScript knows which
 * fields a row has. Both the keys and the cells depend on it.
 */
const isOutside = (row: Row): row is OutsideRow => row.schema === 'googlePlaceData';
const keyExtractor = (row: Row) => (isOutside(row) ? row.place_id : feedKeyExtractor(row));

const TYPING_MS = 600;
const PAGE_SIZE = 14;

/** Chooses a place for whoever opened it: one of our own, or one that the outside search knows. */
export default function PlacePicker({ route }: ScreenProps<'placePicker'>) {
  const {
    onChangePlace,
    initialSearchText = '',
    initialSearchLocation,
    initialGooglePlace,
    nearby = false,
  } = route.params;
  const close = useCloseScreen();
  const [text, setText] = useState(initialSearchText);
  // Emptying the text hides the switch below but leaves this as it was, so the next text searches
  // the same source.
  const [isFromGoogle, setIsFromGoogle] = useState(false);
  const here = useCurrentLocation();
  const recommended = useTSelector(state => state.place.recommendedGooglePlaces[0]);

  // An empty text becomes undefined instead of an empty q. The memo keeps the same object until
  // the text changes.
  const query = useMemo(() => ({ q: text || undefined, limit: PAGE_SIZE }), [text]);
  const own = useFeedFetch(isFromGoogle ? null : '/places', query);
  const outside = useOutsidePlaces({
    isOn: isFromGoogle,
    text,
    point: initialSearchLocation ?? here,
    nearby,
  });
  const feed = isFromGoogle ? outside : own;

  // Any text takes the suggestion away, including an initialSearchText that the caller passed.
  // Without text, the caller's own place goes before the recommended one, and with neither the
  // list starts with the feed.
  const first = text ? undefined : (initialGooglePlace ?? recommended);
  const rows = useMemo(() => {
    const top: OutsideRow[] = first
      ? [{ ...googlePlaceToGooglePlaceData(first), schema: 'googlePlaceData' }]
      : [];
    const all: Row[] = [...top, ...feed.items];
    // A row stays if its key is first met at its own index: for keys a, b, a the lookups give 0,
    // 1, 0, so the third row goes. The suggestion stands in front, so it wins over a later row
    // with the same place_id.
    const keys = all.map(keyExtractor);
    // The outside search finds some places on more than one of its pages, and the first one under a name of its own.
    return all.filter((_, index) => keys.indexOf(keys[index]) === index);
  }, [first, feed.items]);

  const choose = (place: GooglePlace) => {
    onChangePlace(place);
    // The place may have opened its next screen by now.
    close();
  };
  const renderItem = ({ item }: { item: Row }) => {
    if (isOutside(item))
      return <PlacePickerCell placeData={item} onPress={() => choose(googlePlaceDataToGooglePlace(item))} />;
    if (item.schema !== 'places') {
      log(`Cannot render place cell with ${pp(item)}, schema=${item.schema}`, true);
      return null;
    }
    return (
      <PlaceCellWide
        placeId={item.id as number}
        onPress={place => {
          // Without a place nothing is chosen and the picker stays open.
          if (place) choose(placeToGooglePlace(place));
          else log('onPress in PlaceCellWide not called with proper Place object.', true);
        }}
      />
    );
  };

  return (
    <View style={commonStyles.page}>
      <Navbar>
        <VXSearchBar
          searchText={text}
          setSearchText={setText}
          placeholderText="Search places"
          debounceMs={TYPING_MS}
          autoFocus
          style={styles.search}
        />
      </Navbar>
      <OkoList
        data={rows}
        renderItem={renderItem}
        keyExtractor={keyExtractor}
        estimatedItemSize={72}
        refreshing={feed.refreshing}
        isFetchingMore={feed.isFetchingMore}
        onRefresh={() => feed.fetchFeedInitial()}
        onEndReached={() => feed.fetchFeedNext()}
        error={feed.error}
        onRetryMore={feed.retryMore}
        EmptyComponent={<EmptyFeed text="No places match your query." />}
        ListFooterComponent={<FirstPageState feed={feed} shown={rows} of="things" />}
        ListHeaderComponent={
          text ? (
            <View style={styles.source}>
              <Text style={[type.detail, commonStyles.flex]}>
                You're searching places in {isFromGoogle ? 'Google' : 'Zephora'}
              </Text>
              <Button
                mode="text"
                text={`Search ${isFromGoogle ? 'Zephora' : 'Google'}`}
                onPress={() => {
                  outside.forget();
                  setIsFromGoogle(!isFromGoogle);
                }}
              />
            </View>
          ) : undefined
        }
      />
    </View>
  );
}

const styles = StyleSheet.create({
  search: { flex: 1, marginRight: 8 },
  source: { flexDirection: 'row', alignItems: 'center', paddingLeft: 12 },
});
