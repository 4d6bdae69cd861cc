/*
 * Feeds two list components with canned data to show them filled, empty, loading and failed.
 * Tables hold the props for each state, and the selected key or index picks the entry. The lists
 * are keyed by that choice, so switching builds a new list instead of carrying over the old one's
 * state. Nothing is requested: the feed's functions do nothing, and a refresh is a timed wait.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { OkoSegmentedControl } from '../../Components/Buttons/OkoSegmentedControl';
import { FeedOkoList } from '../../Components/feeds/FeedOkoList';
import { SearchList } from '../../Components/feeds/SearchList';
import { EmptyFeed } from '../../Components/lists/EmptyFeed';
import { palette } from '../../foundation/theme';
import { sleep } from '../../foundation/timing';
import { useSegmentedConf } from '../../hooks/lists';
import type { Feed } from '../../hooks/useFeedFetch';
import type { FeedItemKey } from '../../state/records';
import { Example } from './Example';
import { faceless, groups, june, longName, longPlan, mara, seenStory, story, theo } from './samples';

/**
 * Makes references without the rest of the record: a peep with pk 7 becomes { schema: 'peeps', id:
 * 7 }.
 */
const keysOf = (schema: FeedItemKey['schema'], records: { pk: number }[]): FeedItemKey[] =>
  records.map(({ pk }) => ({ schema, id: pk }));
const KEYS = [
  ...keysOf('peeps', [mara, theo, june]),
  ...keysOf('plans', [story, longPlan, seenStory]),
  ...keysOf('peeps', [longName, faceless]),
  ...keysOf('convos', groups),
];

/**
 * Spread into the list after its refreshing prop, so an entry with a refreshing of its own wins:
 * Loading stays refreshing, while the other states follow the pull. Failed keeps its rows here,
 * unlike the Failed feed further down, which has none.
 */
const STATES = {
  Filled: { data: KEYS },
  Empty: { data: [] },
  Loading: { refreshing: true },
  Failed: { data: KEYS, error: new Error('Sorry, something went wrong with code 500') },
};
/**
 * The order of the titles ties a segment to its state: index 2 is 'Loading'. The cast is needed
 * because Object.keys is typed as string[].
 */
const TITLES = Object.keys(STATES) as (keyof typeof STATES)[];
const REFRESH_MS = 1500;

const NO_FEED: Feed = {
  items: [],
  refreshing: false,
  isFetchingMore: false,
  hasMoreData: false,
  hasReadOn: false,
  totalCount: null,
  error: null,
  lastInsertInfo: null,
  followReader: () => undefined,
  fetchFeedInitial: () => undefined,
  fetchFeedNext: () => undefined,
  lookAgain: async () => undefined,
  renew: async () => {},
  takeInNews: async () => undefined,
  catchUp: async () => undefined,
  retryMore: () => undefined,
  insertItem: () => undefined,
};
const FEEDS = {
  Filled: { ...NO_FEED, items: KEYS },
  Empty: NO_FEED,
  Loading: { ...NO_FEED, refreshing: true },
  Failed: { ...NO_FEED, error: new Error('Sorry, something went wrong with code 500') },
};
const VIEWS = (Object.keys(FEEDS) as (keyof typeof FEEDS)[]).map(key => ({ key, title: key }));

function SearchExample() {
  const segments = useSegmentedConf(VIEWS);
  // Kept outside the keyed list, so the typed text survives a change of view. It filters nothing
  // here: the items stay those of the chosen state.
  const [searchText, setSearchText] = useState('');
  return (
    <Example title="SearchList: its views show its states; search the empty one">
      <View style={styles.stage}>
        <SearchList
          key={segments.selectedKey}
          feed={{ ...FEEDS[segments.selectedKey], searchText, setSearchText }}
          segments={segments}
          placeholder="Search"
        />
      </View>
    </Example>
  );
}

export function ListExamples() {
  const [selected, setSelected] = useState(0);
  const [isRefreshing, setIsRefreshing] = useState(false);
  // The flag belongs to this component and not to the list, so switching from Filled to Empty
  // during the wait leaves the new list refreshing until the time is up.
  const refresh = async () => {
    setIsRefreshing(true);
    await sleep(REFRESH_MS);
    setIsRefreshing(false);
  };
  return (
    <>
      <SearchExample />
      <Example title="FeedOkoList: pull it, and scroll to hide its header">
        <OkoSegmentedControl
          values={TITLES}
          selectedIndex={selected}
          onChange={({ nativeEvent }) => setSelected(nativeEvent.selectedSegmentIndex)}
        />
        <View style={styles.stage}>
          <FeedOkoList
            key={selected}
            refreshing={isRefreshing}
            {...STATES[TITLES[selected]]}
            onRefresh={() => void refresh()}
            CollapsibleHeaderComponent={<Text style={styles.header}>A header that makes room</Text>}
            hasDynamicCollapsibleHeaderBorder
            EmptyComponent={<EmptyFeed text="Nobody here yet" />}
          />
        </View>
      </Example>
    </>
  );
}

/**
 * The page around the lists scrolls too; a fixed height gives them bounds of their own to scroll
 * within.
 */
const styles = StyleSheet.create({
  stage: { height: 560 },
  header: {
    padding: 14,
    color: palette.text,
    fontSize: 16,
    backgroundColor: palette.background,
  },
});
