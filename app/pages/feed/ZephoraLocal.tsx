import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { OkoSegmentedControl } from '../../Components/Buttons/OkoSegmentedControl';
import { EmptyFeed } from '../../Components/lists/EmptyFeed';
import { FeedOkoList, feedListProps } from '../../Components/feeds/FeedOkoList';
import { FirstPageState } from '../../Components/lists/FirstPageState';
import { SEARCH_ROW_HEIGHT, SearchRow } from '../../Components/inputs/SearchRow';
import { DiruvaButton } from '../../Components/peeps/DiruvaButton';
import { PEEP_META_NUM_PCRUSHES_RECEIVED_LOCAL } from '../../foundation/peepMeta';
import { commonStyles } from '../../foundation/styles';
import { useCurrentPeepPkOr0 } from '../../hooks/lookups';
import { useMaybeRequestAndSavePermissions } from '../../hooks/prompts';
import { useTutorial } from '../../hooks/tutorials';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import { useTSelector } from '../../hooks/useTSelector';
import type { ScreenProps } from '../../navigation/screenProps';
import { selectHasLocalPcrushes } from '../../state/selectors/core';
import { NewPostButton } from './NewPostButton';

const SEGMENTS = [
  { title: 'Active', ordering: 'active', is_marketplace: 0 },
  { title: 'New', ordering: 'new', is_marketplace: 0 },
  { title: 'Marketplace', ordering: 'new', is_marketplace: 1 },
] as const;
const TITLES = SEGMENTS.map(({ title }) => title);
const MARKETPLACE = TITLES.indexOf('Marketplace');

const SEARCH_PAUSE_MS = 500;
const SHORTEST_SEARCH = 2;

function emptyText(searchText: string, isMarketplace: boolean) {
  if (searchText) return 'No results';
  const place = isMarketplace ? 'the Zephora Local Marketplace' : 'Zephora Local';
  return `Welcome to ${place}! Post something with the + button to get started!`;
}

/** The forum of the people around. */
export function ZephoraLocal({ route, navigation }: ScreenProps<'zephoraLocal'>) {
  const { marketplaceSelected, initialForumthreadId } = route.params ?? {};
  const [selected, setSelected] = useState(marketplaceSelected ? MARKETPLACE : 0);
  const [searchText, setSearchText] = useState('');
  const isMarketplace = selected === MARKETPLACE;
  const peepPk = useCurrentPeepPkOr0();

  // A link may ask for the marketplace at any time; once it is shown, the user is free to leave it.
  if (marketplaceSelected && !isMarketplace) setSelected(MARKETPLACE);
  useEffect(() => {
    if (marketplaceSelected) navigation.setParams({ marketplaceSelected: false });
  }, [marketplaceSelected, navigation]);

  const q = searchText.length >= SHORTEST_SEARCH ? searchText : undefined;
  const query = useMemo(() => {
    const { ordering, is_marketplace } = SEGMENTS[selected];
    return {
      limit: 20,
      q,
      ordering,
      is_marketplace,
      initial_forum_thread_id: initialForumthreadId ?? undefined,
      __peep_meta: PEEP_META_NUM_PCRUSHES_RECEIVED_LOCAL,
    };
  }, [selected, q, initialForumthreadId]);
  const feed = useFeedFetch(`/peeps/${peepPk}/local_forum_threads`, query);

  const hasHeys = useTSelector(selectHasLocalPcrushes);

  const refresh = () => {
    // Without the post that a link asked for, the list is another one and starts over by itself.
    if (initialForumthreadId) navigation.setParams({ initialForumthreadId: undefined });
    else feed.fetchFeedInitial();
  };

  const askForPermissions = useEffectEvent(useMaybeRequestAndSavePermissions());
  useEffect(() => void askForPermissions(), []);
  useTutorial('ZephoraLocal');

  return (
    <View style={commonStyles.flex}>
      <FeedOkoList
        {...feedListProps(feed)}
        ListFooterComponent={<FirstPageState feed={feed} of="posts" />}
        onRefresh={refresh}
        headerHeight={SEARCH_ROW_HEIGHT}
        CollapsibleHeaderComponent={
          <SearchRow
            searchText={searchText}
            setSearchText={setSearchText}
            placeholderText="Search"
            debounceMs={SEARCH_PAUSE_MS}
          >
            <OkoSegmentedControl
              values={TITLES}
              selectedIndex={selected}
              onChange={({ nativeEvent }) => setSelected(nativeEvent.selectedSegmentIndex)}
              style={styles.segments}
            />
          </SearchRow>
        }
        ListHeaderComponent={hasHeys ? <DiruvaButton style={styles.heys} /> : null}
        EmptyComponent={<EmptyFeed text={emptyText(searchText, isMarketplace)} />}
      />
      <NewPostButton
        url={`zephora://forum_threads/create?marketplaceSelected=${Number(isMarketplace)}`}
        insertItem={feed.insertItem}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  segments: { minHeight: 40 },
  heys: { marginHorizontal: 16, marginVertical: 8 },
});
