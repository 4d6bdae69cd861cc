/*
 * Lets the user narrow the conversation list by distance or by one event or community. The current
 * filter comes in through the route params, the slider and the search field hold local drafts, and
 * a choice goes back as params of the 'convos' screen through applyFilter. Meanwhile usePlaces
 * fetches the places that match the search text and puts their bubbles in the store, because the
 * list screen receives just a pk and looks the bubble up there.
 */
import { memo, useEffect, useMemo, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { Button } from '../../Components/Buttons/Button';
import { PressableButton } from '../../Components/Buttons/PressableButton';
import { Navbar } from '../../Components/frame/Navbar';
import { DistanceSlider } from '../../Components/inputs/DistanceSlider';
import { VXSearchBar } from '../../Components/inputs/VXSearchBar';
import { EmptyFeed } from '../../Components/lists/EmptyFeed';
import { FirstPageState } from '../../Components/lists/FirstPageState';
import { OkoList } from '../../Components/lists/OkoList';
import { Image } from '../../Components/media/Image';
import { toBubbleDateStr } from '../../Components/texts/entityTexts';
import { commonStyles } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { isolated } from '../../foundation/visibleText';
import { countString } from '../../foundation/wording';
import { useCurrentPeepPkOr0 } from '../../hooks/lookups';
import { usePresent } from '../../hooks/present';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import { navigateMerging } from '../../navigation/helpers';
import type { ScreenProps } from '../../navigation/screenProps';
import { syncEntities } from '../../state/entities';
import type { RouteParams } from '../../state/navigationActions';
import { normalizeWithPeepMeta } from '../../state/normalize';
import type { Bubble } from '../../state/records';
import { Schemas } from '../../state/schemas';

/** A community, and how many of its people the user knows. */
interface Place {
  /**
   * A place may come without a bubble; it is then neither stored nor drawn.
   */
  bubble?: Bubble | null;
  match_count?: number;
}

/**
 * Kept outside the hook so that useFeedFetch gets the same object on each render. The syncing is
 * turned off because usePlaces dispatches the bubbles itself.
 */
const RAW = { shouldSyncEntities: false };

/**
 * Callers name just the params they set: "save" sends miAway, a chosen place sends both. Null
 * lifts a filter, since the list screen tests both values for truthiness.
 */
const applyFilter = (filter: Partial<NonNullable<RouteParams['convos']>>) =>
  navigateMerging('convos', filter);

/** The places to choose from. Their records go to the store, where the list looks up the chosen one. */
function usePlaces(searchText: string) {
  const dispatch = useDispatch();
  // An empty search text becomes undefined instead of an empty string. The memo keeps the object's
  // identity until the text changes, so a render for another reason, such as a moved slider,
  // doesn't look like a new query.
  const query = useMemo(() => ({ limit: 15, query: searchText || undefined }), [searchText]);
  const feed = useFeedFetch<Place>(`/peeps/${useCurrentPeepPkOr0()}/matches/completer`, query, RAW);
  const { items } = feed;
  useEffect(() => {
    // The empty array makes flatMap drop places without a bubble: of three places with one null
    // bubble, two bubbles remain.
    const bubbles = items.flatMap(({ bubble }) => bubble ?? []);
    // Before the first page arrives, and when nothing is found, there is nothing to store and no
    // action is sent.
    if (bubbles.length > 0)
      dispatch(syncEntities({ response: normalizeWithPeepMeta({ bubbles }, [Schemas.BUBBLE], 'bubbles') }));
  }, [items, dispatch]);
  return feed;
}

interface PlaceRowProps {
  place: Place;
  /**
   * Receives the bubble after the null check in the row, so that the caller can read its pk
   * directly.
   */
  onChoose: (bubble: Bubble) => void;
}

const PlaceRow = memo(function PlaceRow({ place: { bubble, match_count: count }, onChoose }: PlaceRowProps) {
  // This hook has to stand above the early return, as hooks must run in the same order on each
  // render. The date function therefore also gets to see a missing bubble.
  const dates = usePresent(nowMs => toBubbleDateStr(bubble, nowMs));
  if (!bubble) return null;
  // A count of 0 is turned into false by the double negation; a bare 0 would be rendered outside a
  // Text, which React Native doesn't allow.
  return (
    <PressableButton onPress={() => onChoose(bubble)} style={styles.place}>
      <Image
        source={bubble.icon_url ? { uri: bubble.icon_url } : null}
        contentFit="contain"
        style={styles.icon}
      />
      <View style={commonStyles.flex}>
        <Text numberOfLines={1} style={styles.name}>
          {isolated(bubble.display_name)}
        </Text>
        {!!count && <Text style={styles.detail}>{countString(count, 'connection')}</Text>}
        {!!dates && <Text style={styles.detail}>{dates}</Text>}
      </View>
    </PressableButton>
  );
});

/** Narrows the list of conversations to people nearby, or to one event or community. */
export default function ConvoFilter({ route }: ScreenProps<'convoFilter'>) {
  // "Clear filters" depends on these params and not on the drafts, so moving the slider alone
  // doesn't bring it up.
  const { filterBubbleId, miAway } = route.params;
  // A draft that takes effect with "save" or with the choice of a place. If the route says 10 and
  // the slider is moved to 25, pressing the place with pk 7 applies filterBubbleId 7 and miAway 25
  // together. Because the rows' onChoose closes over this value, the list gets it as extraData;
  // otherwise rows already drawn could send the old distance.
  const [miles, setMiles] = useState(miAway ?? null);
  const [searchText, setSearchText] = useState('');
  const feed = usePlaces(searchText);
  return (
    <View style={commonStyles.page}>
      <Navbar title="Filter Convos">
        {(!!filterBubbleId || !!miAway) && (
          <Button
            text="clear filters"
            mode="text"
            color={palette.icon}
            onPress={() => applyFilter({ filterBubbleId: null, miAway: null })}
          />
        )}
      </Navbar>
      <View style={styles.distance}>
        <DistanceSlider
          title="Filter by distance"
          milesAway={miles}
          onChange={setMiles}
          color={palette.pulse}
        />
        <Button
          text="save"
          mode="outlined"
          color={palette.text}
          onPress={() => applyFilter({ miAway: miles })}
          style={styles.save}
        />
      </View>
      <Text role="heading" style={styles.heading}>
        Filter by Event/Community
      </Text>
      <VXSearchBar
        searchText={searchText}
        setSearchText={setSearchText}
        debounceMs={0}
        placeholderText="Search your events & communities"
        style={styles.search}
      />
      <OkoList
        data={feed.items}
        error={feed.error}
        refreshing={feed.refreshing}
        isFetchingMore={feed.isFetchingMore}
        onRefresh={() => feed.fetchFeedInitial()}
        onEndReached={() => feed.fetchFeedNext()}
        onRetryMore={feed.retryMore}
        keyExtractor={({ bubble }) => String(bubble?.pk ?? 'local')}
        renderItem={({ item }) => (
          <PlaceRow place={item} onChoose={({ pk }) => applyFilter({ filterBubbleId: pk, miAway: miles })} />
        )}
        extraData={miles}
        estimatedItemSize={80}
        EmptyComponent={<EmptyFeed text="No events or communities found" />}
        ListFooterComponent={
          <>
            <FirstPageState feed={feed} of="rows" />
            <Text style={styles.hint}>
              Type in the search bar to see all other events/communities you have connections in!
            </Text>
          </>
        }
      />
    </View>
  );
}

/**
 * The fixed height of a place equals the list's estimatedItemSize of 80; change both together.
 */
const styles = StyleSheet.create({
  distance: { padding: 16, gap: 8 },
  save: { borderColor: palette.text },
  heading: { ...type.detail, marginHorizontal: 16, marginBottom: 8 },
  search: { marginHorizontal: 12, marginBottom: 8 },
  place: { height: 80, flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16 },
  icon: { width: 40, height: 40 },
  name: { color: palette.text, fontSize: 18 },
  detail: { ...type.body, color: palette.textMedium },
  hint: { ...type.detail, padding: 16, textAlign: 'center' },
});
