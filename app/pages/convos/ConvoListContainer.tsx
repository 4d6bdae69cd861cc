/*
 * Shows the user's conversations with search, filters and a row of recent matches on top. The
 * route params and the search text form the query for one paged feed. Without a filter the rows
 * come from the store, and the feed mainly decides how many of them may show; with a filter the
 * rows are the feed's own items, since the match was made by the server. Each row then checks the
 * store for membership, so that a chat which has ended disappears without another fetch.
 */
import { useFocusEffect } from '@react-navigation/native';
import { memo, useCallback, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { useComesAndGoes } from '../../Components/Buttons/doubleTap';
import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { ConvoCell } from '../../Components/convos/ConvoCell';
import { FeedCell } from '../../Components/feeds/feedCells';
import { FeedOkoList, feedListProps } from '../../Components/feeds/FeedOkoList';
import { Navbar } from '../../Components/frame/Navbar';
import { VXSearchBar } from '../../Components/inputs/VXSearchBar';
import { EmptyFeed } from '../../Components/lists/EmptyFeed';
import { FirstPageState } from '../../Components/lists/FirstPageState';
import type { OkoListHandle } from '../../Components/lists/OkoList';
import type { RingRowHandle } from '../../Components/lists/useRingRow';
import { Image } from '../../Components/media/Image';
import getEnvironment from '../../foundation/environment';
import { EMPTY_ARRAY } from '../../foundation/frozen';
import { zephoraMascots } from '../../foundation/images';
import { commonStyles } from '../../foundation/styles';
import { palette, ZEPHORA_YELLOW } from '../../foundation/theme';
import { smartTruncate } from '../../foundation/wording';
import { useOnAppForegroundDelayedFetch } from '../../hooks/appState';
import { useCurrentPeepPkOr0, useSelectBubble } from '../../hooks/lookups';
import { useOnReturn, useUpdateEffect } from '../../hooks/renders';
import { useFeedFetch, type Feed } from '../../hooks/useFeedFetch';
import { useMemoSelector, useTSelector } from '../../hooks/useTSelector';
import { opens } from '../../navigation/helpers';
import type { ScreenProps } from '../../navigation/screenProps';
import type { FeedItemKey, Pk } from '../../state/records';
import { fetchConvosConf, fetchOkoMatchConf } from '../../state/requestConfs';
import {
  makeSelectConvoList,
  selectActiveMatchPreviewItems,
  selectConvoIsMember,
} from '../../state/selectors/chat';
import { resetConvoBadgeCount } from '../../state/slices/convos';
import { ConvoEmptyView } from './ConvoEmptyView';
import {
  describeNoResults,
  describeResults,
  filterOf,
  FIRST_PAGE_SIZE,
  toConvoQuery,
  toFilterKey,
  withPreviews,
  type ConvoFilterKey,
} from './convoFilters';
import { ConvoListHeader } from './ConvoListHeader';
import { ConvoListTopWidget } from './ConvoListTopWidget';

const mascot = require('../../../assets/images/mascotButton.png') as number;

const PAUSE_BETWEEN_REFRESHES_MS = 20_000;
/**
 * Applies to the name in the results line; the text for an empty result gets the full name.
 */
const LONGEST_BUBBLE_NAME = 23;

/**
 * Draws both kinds of keys that the list can hold: conversations by their pk, and other items,
 * such as those mixed in by withPreviews, through the general FeedCell.
 */
const Row = memo(function Row({ feedItemKey }: { feedItemKey: FeedItemKey }) {
  const isConvo = feedItemKey.schema === 'convos';
  const convoPk = feedItemKey.id as Pk;
  // The hook runs for other items too, because it can't follow a return; isConvo then spares them
  // the lookup, whose pk would mean nothing.
  const isMember = useTSelector(state => isConvo && selectConvoIsMember(state, { convoPk }));
  if (!isConvo) return <FeedCell feedItemKey={feedItemKey} />;
  return isMember ? <ConvoCell convoPk={convoPk} /> : null;
});

/** Messages count as noticed from when the list is opened until it is left. */
function useNoticed() {
  const dispatch = useDispatch();
  // The callback must keep its identity, or the effect would be cleaned up and run again on each
  // render while the screen is in focus.
  useFocusEffect(
    useCallback(() => {
      dispatch(resetConvoBadgeCount());
      // Runs on blur or unmount and covers messages that came in while the list was open. The void
      // keeps the cleanup from returning the dispatched action.
      return () => void dispatch(resetConvoBadgeCount());
    }, [dispatch]),
  );
}

/** Conversations also arrive by other ways than this list's pages, and show at once. */
function useStoredRows(key: ConvoFilterKey, { items, totalCount, hasMoreData }: Feed) {
  const { modelType: modelTypeStr, isFriend, hasPlanPrimary } = filterOf(key);
  const convos = useMemoSelector(makeSelectConvoList, { modelTypeStr, isFriend, hasPlanPrimary });
  const previews = useTSelector(selectActiveMatchPreviewItems);
  // A totalCount of null means that the size isn't known yet, so a missing next page alone doesn't
  // prove that everything is loaded.
  const isComplete = totalCount !== null && !hasMoreData;
  // While pages are outstanding, as many stored rows show as the feed has items, but no fewer than
  // FIRST_PAGE_SIZE. With 60 items loaded and 80 conversations stored, and a first page no larger
  // than 60, 60 rows show and 20 wait for further paging. Once the feed is complete, Infinity lets
  // slice keep them all.
  const count = isComplete ? Infinity : Math.max(items.length, FIRST_PAGE_SIZE);
  return useMemo(
    () => (key === 'ALL' ? withPreviews(previews, convos, count) : convos.slice(0, count)),
    [key, previews, convos, count],
  );
}

/** What the server has found, without the chats that have ended since. */
function useFoundRows({ items, totalCount }: Feed) {
  // Counts loaded items of which the user is no longer a member. As the selector returns a number,
  // the component renders again just when that number changes, not on each change of the store.
  const numOver = useTSelector(
    state => items.filter(({ id }) => !selectConvoIsMember(state, { convoPk: id as Pk })).length,
  );
  // If all loaded items are over, the shared empty array lets the list show its empty state;
  // otherwise the items stay as they are and Row draws nothing for the ended ones. Of a totalCount
  // of 12 with 2 over, numFound is 10. Null and 0 pass through unchanged, so an unknown total
  // doesn't become a negative number.
  return {
    found: numOver < items.length ? items : EMPTY_ARRAY,
    numFound: totalCount && totalCount - numOver,
  };
}

/** All of the user's conversations. */
export default function ConvoListContainer({ route, navigation }: ScreenProps<'convos'>) {
  // The screen can be opened without params; toFilterKey then gets undefined and has to settle on
  // a key.
  const { filterKey, filterBubbleId: bubbleId, miAway } = route.params ?? {};
  const key = toFilterKey(filterKey);
  const { title, isAboutPeople } = filterOf(key);
  useComesAndGoes(key);
  const [searchText, setSearchText] = useState('');
  // Leaves out the search text, as this colours the filter button, and that button's screen knows
  // nothing of the search.
  const isNarrowed = !!bubbleId || !!miAway;
  const isFiltered = !!searchText || isNarrowed;
  // Found in the store by pk. A place chosen in ConvoFilter is there because usePlaces has
  // dispatched it.
  const bubble = useSelectBubble(bubbleId);
  const dispatch = useDispatch();

  // The memo gives the feed a new query only when the kind, the text, the bubble or the distance
  // changes.
  const query = useMemo(
    () => toConvoQuery(key, { searchText, bubbleId, miAway }),
    [key, searchText, bubbleId, miAway],
  );
  const feed = useFeedFetch(`/peeps/${useCurrentPeepPkOr0()}/convos`, query, {
    fetchNextIgnoresIsFetching: true,
  });
  const storedRows = useStoredRows(key, feed);
  const { found, numFound } = useFoundRows(feed);
  // Stored rows can't answer a search or a distance here, so any filter switches to the feed's
  // items.
  const rows = isFiltered ? found : storedRows;

  // Another view has its rows at once: the list is never empty in between, which would bring it to its top.
  const list = useRef<OkoListHandle>(null);
  // Depends on isFiltered and not on the text: in a list without other filters the first letter
  // typed goes to the top, while the second leaves the position alone.
  useUpdateEffect(() => list.current?.scrollToTop(false), [key, isFiltered]);

  const recentMatches = useRef<RingRowHandle>(null);
  // Three sources have to be renewed together: the paged feed, the conversations requested through
  // fetchConvosConf, and the recent matches. The last has no handle while its widget isn't
  // mounted, as with the kinds that aren't about people, hence the optional call.
  const refresh = () => {
    feed.fetchFeedInitial();
    dispatch(fetchConvosConf.requestAction());
    recentMatches.current?.reload();
  };
  const listProps = feedListProps(feed);
  // Refresh begins with fetchFeedInitial, so on a return to the app it is used just while
  // feed.hasReadOn is false; otherwise lookAgain takes its place.
  useOnAppForegroundDelayedFetch(feed.hasReadOn ? feed.lookAgain : refresh, PAUSE_BETWEEN_REFRESHES_MS);
  // Messages come by themselves, but nobody tells of new names and photos, or that a member is a friend no more.
  useOnReturn(feed.lookAgain);
  useNoticed();

  // Both halves are needed, because either the params or the search text alone would keep
  // isFiltered true. The chosen kind isn't touched, as setParams merges into the present params.
  const clear = () => {
    navigation.setParams({ filterBubbleId: null, miAway: null });
    setSearchText('');
  };
  const [bubbleName] = smartTruncate(bubble?.display_name ?? '', LONGEST_BUBBLE_NAME);

  // ConvoEmptyView belongs to the footer and not to the empty state: it waits until the total is
  // known, no page is left and none is being fetched, and then also stands below a full list. The
  // filter button passes the present bubble and distance along, so that ConvoFilter starts from
  // them.
  return (
    <View style={commonStyles.flex}>
      <Navbar hideBackButton={!getEnvironment.justSpaces} hasBottomBorder={false} style={styles.bar}>
        <VXSearchBar
          searchText={searchText}
          setSearchText={setSearchText}
          placeholderText={`Your ${key === 'ALL' ? 'Convos' : title}`}
          style={commonStyles.flex}
        />
        <OkoIconButton
          icon={() => <Image source={mascot} tintColor={ZEPHORA_YELLOW} style={styles.mascot} />}
          label="Chat with Oko"
          onPress={() => dispatch(fetchOkoMatchConf.requestAction())}
          style={styles.button}
        />
        <OkoIconButton
          icon="filter"
          label="Filter"
          iconColor={isNarrowed ? palette.primary : palette.onBackground}
          {...opens('convoFilter', { filterBubbleId: bubbleId, miAway })}
          style={styles.button}
        />
        <OkoIconButton icon="plus" label="Create" {...opens('contentCreationSheet')} style={styles.button} />
      </Navbar>
      <FeedOkoList
        {...listProps}
        ref={list}
        data={rows}
        CellComponent={Row}
        onRefresh={refresh}
        initialHeaderHeight={44}
        CollapsibleHeaderComponent={
          <ConvoListHeader
            filterKey={key}
            onChangeFilter={next => navigation.setParams({ filterKey: next })}
            results={isFiltered ? describeResults(key, { searchText, bubbleName, miAway }, numFound) : ''}
            onClear={clear}
          />
        }
        ListHeaderComponent={
          isAboutPeople ? <ConvoListTopWidget ref={recentMatches} friendsOnly={key === 'FRIENDS'} /> : null
        }
        EmptyComponent={
          isFiltered ? (
            <EmptyFeed
              text={describeNoResults(key, { searchText, bubbleName: bubble?.display_name, miAway })}
            />
          ) : (
            <Image source={zephoraMascots} resizeMode="contain" style={styles.mascots} aria-hidden />
          )
        }
        ListFooterComponent={
          <>
            <FirstPageState feed={feed} shown={rows} of="rows" onTryAgain={refresh} />
            {feed.totalCount !== null && !feed.hasMoreData && !feed.isFetchingMore && (
              <ConvoEmptyView convoType={key} filterBubble={bubble} />
            )}
          </>
        }
        contentPaddingTop={4}
        estimatedItemSize={83}
        canShowParty={false}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { paddingLeft: 8 },
  button: { marginHorizontal: 4 },
  mascot: { width: 22, height: 24 },
  mascots: { alignSelf: 'center', width: 160, height: 120, marginTop: 40 },
});
