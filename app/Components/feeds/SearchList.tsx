import { useLayoutEffect, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { palette } from '../../foundation/theme';
import { useRefreshOnReturn, type useSegmentedConf } from '../../hooks/lists';
import { useUpdateEffect } from '../../hooks/renders';
import { useEffectEvent } from '../../hooks/useEffectEvent';
import type { Feed } from '../../hooks/useFeedFetch';
import type { SearchFeed } from '../../hooks/useSearchFeed';
import { OkoSegmentedControl } from '../Buttons/OkoSegmentedControl';
import { GivesWay } from '../frame/GivesWay';
import { VXSearchBar } from '../inputs/VXSearchBar';
import { EmptyFeed } from '../lists/EmptyFeed';
import { FirstPageState } from '../lists/FirstPageState';
import type { OutlineShape } from '../lists/Outlines';
import { FeedOkoList, feedListProps, type FeedOkoListProps } from './FeedOkoList';

const ROW_HEIGHT = 52;

interface Props extends Partial<FeedOkoListProps> {
  /** From `useSearchFeed`, or from `useFeedFetch` for a list without a search of its own. */
  feed: Feed & Partial<Pick<SearchFeed, 'searchText' | 'setSearchText'>>;
  /** What can be searched for. Without it there is no search field. */
  placeholder?: string;
  debounceMs?: number;
  /** From `useSegmentedConf`: views of the same list. */
  segments?: Pick<ReturnType<typeof useSegmentedConf>, 'controlValues' | 'selectedIndex' | 'onChange'>;
  /** Stands above the search, and slides away with it. On small phones what is found needs its room. */
  top?: ReactNode;
  /** How high that is: the list is drawn before it can be measured. */
  topHeight?: number;
  /** What changes when others add to the list while it is open. */
  news?: number;
  emptyText?: string;
  /** What stands in for the first page while it loads. */
  outlines?: OutlineShape;
}

/** A list of records with its search and its views, outlines while it loads, and words for when there is nothing. */
export function SearchList({
  feed,
  placeholder,
  debounceMs,
  segments,
  top,
  topHeight = 0,
  news,
  emptyText,
  outlines = 'rows',
  backgroundColor = palette.background,
  ...rest
}: Props) {
  const { searchText, setSearchText } = feed;
  const isSearchable = placeholder !== undefined && !!setSearchText;
  const numRows = (segments ? 1 : 0) + (isSearchable ? 1 : 0);
  useRefreshOnReturn(feed);
  useUpdateEffect(() => void feed.takeInNews(), [news]);
  // It failed before its page was there to show it. Whoever has tried that again has tried this, too.
  const begin = useEffectEvent(() => {
    if (feed.error) feed.fetchFeedInitial();
  });
  useLayoutEffect(() => begin(), []);
  const nothing = searchText ? `Nothing found for “${searchText}”` : 'Nothing here yet';
  return (
    <FeedOkoList
      {...feedListProps(feed)}
      CollapsibleHeaderComponent={
        numRows > 0 || top ? (
          <View style={[styles.header, { backgroundColor }]}>
            {!!top && <GivesWay always={!!searchText}>{top}</GivesWay>}
            {segments && (
              <OkoSegmentedControl
                values={segments.controlValues}
                selectedIndex={segments.selectedIndex}
                onChange={segments.onChange}
                style={styles.segments}
              />
            )}
            {isSearchable && (
              <VXSearchBar
                searchText={searchText}
                setSearchText={setSearchText}
                placeholderText={placeholder}
                debounceMs={debounceMs}
                style={[styles.search, backgroundColor === palette.surface && styles.raised]}
              />
            )}
          </View>
        ) : undefined
      }
      initialHeaderHeight={numRows * ROW_HEIGHT + topHeight}
      EmptyComponent={<EmptyFeed text={emptyText ?? nothing} />}
      ListFooterComponent={<FirstPageState feed={feed} of={outlines} onTryAgain={rest.onRefresh} />}
      estimatedItemSize={72}
      backgroundColor={backgroundColor}
      {...rest}
    />
  );
}

const styles = StyleSheet.create({
  header: { flexGrow: 1, justifyContent: 'space-evenly' },
  segments: { height: 40, marginHorizontal: 12, marginVertical: 6 },
  search: { marginHorizontal: 12, marginVertical: 6 },
  raised: { backgroundColor: palette.surfaceAlt },
});
