/*
 * Shows the posts of a place as one list, with a search row that collapses above it and a button
 * for a new post over it. The forum passed in owns the feed, the chosen view and the refresh; this
 * component holds no state of its own. Typing changes the feed's search text, picking a segment
 * selects another view, and a finished post is inserted into that same feed.
 */
import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';

import { commonStyles } from '../../foundation/styles';
import type { Forum } from '../../hooks/useForum';
import { OkoSegmentedControl } from '../Buttons/OkoSegmentedControl';
import { FeedOkoList, feedListProps, useIsEmpty } from '../feeds/FeedOkoList';
import { SEARCH_ROW_HEIGHT, SearchRow } from '../inputs/SearchRow';
import { EmptyFeed } from '../lists/EmptyFeed';
import { FirstPageState } from '../lists/FirstPageState';
import { NewPostButton, ROOM_FOR_BUTTON } from './NewPostButton';

/**
 * Typing has to rest this long before the search text is passed on.
 */
const SEARCH_PAUSE_MS = 500;

interface Props {
  forum: Forum;
  /** Where one is welcome when there is nothing yet. */
  placeName: string;
  /** Names the place to the composer, as in "bubbleId=3&". */
  destination?: string;
  header?: ReactElement | null;
}

/** The posts of a place, with its views, its search and the button that adds to them. */
export function ForumList({ forum, placeName, destination = '', header }: Props) {
  const { feed, titles, selectedIndex, select, isMarketplace } = forum;
  // An album above the posts is none of them.
  const isEmpty = useIsEmpty(feed.items.filter(({ schema }) => schema !== 'feedSections'));
  // The destination is put right before the last parameter, so it must end in "&" or be empty:
  // "bubbleId=3&" in the marketplace gives "bubbleId=3&marketplaceSelected=1". An empty list
  // greets the reader unless a search is on, which says "No results" instead.
  return (
    <View style={commonStyles.flex}>
      <FeedOkoList
        {...feedListProps(feed)}
        ListFooterComponent={<FirstPageState feed={feed} of="posts" onTryAgain={forum.refresh} />}
        footerContainerStyle={ROOM_FOR_BUTTON}
        onRefresh={forum.refresh}
        isEmpty={isEmpty}
        headerHeight={SEARCH_ROW_HEIGHT}
        CollapsibleHeaderComponent={
          <SearchRow
            searchText={feed.searchText}
            setSearchText={feed.setSearchText}
            placeholderText="Search"
            debounceMs={SEARCH_PAUSE_MS}
          >
            <OkoSegmentedControl
              values={titles}
              selectedIndex={selectedIndex}
              onChange={({ nativeEvent }) => select(nativeEvent.selectedSegmentIndex)}
              style={styles.views}
            />
          </SearchRow>
        }
        ListHeaderComponent={header}
        EmptyComponent={
          <EmptyFeed
            text={
              feed.searchText
                ? 'No results'
                : `Welcome to ${placeName}! Post something with the + button to get started!`
            }
          />
        }
      />
      <NewPostButton
        url={`zephora://forum_threads/create?${destination}marketplaceSelected=${Number(isMarketplace)}`}
        insertItem={feed.insertItem}
      />
    </View>
  );
}

const styles = StyleSheet.create({ views: { minHeight: 40 } });
