/*
 * Shows a searchable list of the user's events, and on request their communities, from which one
 * can be chosen. A hook keeps fetching pages of memberships while the store supplies those already
 * known, so rows can appear before the loading ends. The component turns these into choices,
 * leaves out the excluded ones and puts an entry for the people around first. A press hands the
 * bubble to the caller, or undefined for that entry; the selection mark comes from the caller too,
 * as no choice is kept here.
 */
import { useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { EMPTY_ARRAY } from '../../foundation/frozen';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { isolated } from '../../foundation/visibleText';
import { toSearchable } from '../../foundation/wording';
import { useCurrentPeepPkOr0 } from '../../hooks/lookups';
import { usePresent } from '../../hooks/present';
import { useUpdateEffect } from '../../hooks/renders';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import { useTSelector } from '../../hooks/useTSelector';
import { pbDateSort } from '../../state/accessLevels';
import type { Bubble, Pk } from '../../state/records';
import { selectMyPbsWithBubbles, type MembershipWithBubble } from '../../state/selectors/memberships';
import { PressableButton } from '../Buttons/PressableButton';
import { Navbar } from '../frame/Navbar';
import { VXSearchBar } from '../inputs/VXSearchBar';
import { EmptyFeed } from '../lists/EmptyFeed';
import { FirstPageState } from '../lists/FirstPageState';
import { OkoList, type OkoListHandle } from '../lists/OkoList';
import { Icon } from '../media/Icon';
import { Image } from '../media/Image';
import { toBubbleDateStr } from '../texts/entityTexts';

/**
 * Kept outside the hook so that the feed gets the same object on each render.
 */
const QUERY = { limit: 20, verbose: 0 };

/** Stands for the people around, who are no community. */
const LOCAL = 'local';
/**
 * A choice is a whole membership or the bare string, so code has to compare with LOCAL before it
 * reads a field.
 */
type Choice = MembershipWithBubble | typeof LOCAL;

/**
 * Both dates are needed: a bubble with just a start date counts as a community, and is offered
 * only with includeCommunities.
 */
const isEvent = ({ bubbleObj }: MembershipWithBubble) => !!bubbleObj.date_start && !!bubbleObj.date_end;

/** Loads all of the user's memberships, page by page. Once they are there, none that has ended is left. */
function useAllMemberships() {
  const feed = useFeedFetch(`/peeps/${useCurrentPeepPkOr0()}/peep_bubbles`, QUERY, { useCache: false });
  const { items, totalCount, hasMoreData, refreshing, isFetchingMore, error, fetchFeedNext } = feed;
  // An error counts as not idle. Without that, a failed page would be asked for again by the
  // effect below as soon as fetching stopped.
  const isIdle = !refreshing && !isFetchingMore && !error;
  // Loads the pages one after another: when a page is in, isIdle turns true again and the effect
  // asks for the next one while hasMoreData holds. With 45 memberships and 20 to a page that takes
  // three.
  useEffect(() => {
    if (hasMoreData && isIdle) fetchFeedNext();
  }, [hasMoreData, isIdle, fetchFeedNext]);
  const known = useTSelector(selectMyPbsWithBubbles);
  // While totalCount is null the list does not count as whole, even if hasMoreData is false.
  // Otherwise a feed that has not answered yet could empty the list.
  const isWhole = totalCount !== null && !hasMoreData;
  // Until the feed is whole, whatever the store knows is shown. Then just memberships the feed
  // returned remain: with 1, 2 and 3 known and 1 and 3 in the feed, 2 goes away. Filtering earlier
  // would hide those on pages still to come.
  const memberships = useMemo(
    () => (isWhole ? known.filter(({ pk }) => items.some(({ id }) => id === pk)) : known),
    [isWhole, items, known],
  );
  return { feed, memberships };
}

interface RowProps {
  choice: Choice;
  isSelected: boolean;
  onPress: () => void;
}

function Row({ choice, isSelected, onPress }: RowProps) {
  const bubble = choice === LOCAL ? null : choice.bubbleObj;
  // The hook runs for the local entry too, with a null bubble, because it can't be skipped for
  // some rows. That row shows a fixed text instead of the result.
  const dates = usePresent(nowMs => toBubbleDateStr(bubble, nowMs));
  return (
    <PressableButton onPress={onPress} aria-selected={isSelected} style={styles.row}>
      {bubble ? (
        <Image
          source={bubble.icon_url ? { uri: bubble.icon_url } : null}
          contentFit="contain"
          style={styles.icon}
        />
      ) : (
        <Icon name="map-marker" size={40} color={palette.primary} />
      )}
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.name}>
          {bubble ? isolated(bubble.display_name) : 'Zephora Local'}
        </Text>
        <Text numberOfLines={1} style={styles.detail}>
          {bubble ? dates : 'Post to people around you'}
        </Text>
      </View>
      {isSelected && <Icon name="check" size={30} color={palette.accent} />}
    </PressableButton>
  );
}

interface Props {
  /** Gets nothing when the people around are chosen. */
  didChooseBubble: (bubble?: Bubble) => void;
  title?: string;
  /**
   * Goes to the Navbar's back button, so it has no effect when navBarVisible is false.
   */
  dismiss?: () => void;
  /** Null leaves out the people around. */
  excludedBubblePks?: readonly (Pk | null)[];
  /** Null marks the people around; without it nothing is marked. */
  selectedBubblePk?: Pk | null;
  includeCommunities?: boolean;
  navBarVisible?: boolean;
}

/** Lets the user choose one of their events, or of their communities too. */
export function BubbleChooser({
  didChooseBubble,
  title,
  dismiss,
  excludedBubblePks = EMPTY_ARRAY,
  selectedBubblePk,
  includeCommunities = false,
  navBarVisible = true,
}: Props) {
  const { feed, memberships } = useAllMemberships();
  const [searchText, setSearchText] = useState('');
  // The default for excludedBubblePks is a shared constant, so it does not cause a new
  // computation. A caller that builds its array anew on each render makes this run each time.
  const choices = useMemo((): Choice[] => {
    // Compares the bubble's pk, not the membership's own pk, which serves as the row's key.
    const offered = memberships.filter(({ bubble }) => !excludedBubblePks.includes(bubble));
    const wanted = toSearchable(searchText);
    // The local entry comes first, but not while something is being searched or when null is
    // excluded. Events follow in the reverse of pbDateSort's order; toReversed makes a copy and
    // leaves the sorted array as it is.
    return [
      ...(excludedBubblePks.includes(null) || searchText ? [] : [LOCAL as typeof LOCAL]),
      ...pbDateSort(offered.filter(isEvent))
        .toReversed()
        .filter(({ bubbleObj }) => toSearchable(bubbleObj.display_name ?? '').includes(wanted)),
      ...(includeCommunities ? offered.filter(membership => !isEvent(membership)) : []),
    ];
  }, [memberships, excludedBubblePks, searchText, includeCommunities]);

  // What is found begins with its first row.
  const list = useRef<OkoListHandle>(null);
  useUpdateEffect(() => list.current?.scrollToTop(false), [searchText]);

  // Without a bar of its own it lies on somebody's card.
  const backgroundColor = navBarVisible ? palette.background : palette.surface;
  const kinds = `festivals${includeCommunities ? ' & communities' : ''}`;
  // Undefined has to be ruled out apart from null, since null stands for the local entry. With
  // null that entry is marked, with 7 the membership whose bubble is 7, and with undefined none.
  const isSelected = (choice: Choice) =>
    selectedBubblePk !== undefined && selectedBubblePk === (choice === LOCAL ? null : choice.bubble);
  return (
    <View style={[styles.screen, { backgroundColor }]}>
      {navBarVisible && <Navbar title={title} backButtonOnPress={dismiss} />}
      <VXSearchBar
        searchText={searchText}
        setSearchText={setSearchText}
        placeholderText={`Your ${kinds}`}
        style={[styles.search, !navBarVisible && styles.raised]}
      />
      <OkoList
        ref={list}
        data={choices}
        error={feed.error}
        refreshing={feed.refreshing}
        onRefresh={() => feed.fetchFeedInitial()}
        onRetryMore={feed.retryMore}
        keyExtractor={choice => (choice === LOCAL ? LOCAL : String(choice.pk))}
        renderItem={({ item }) => (
          <Row
            choice={item}
            isSelected={isSelected(item)}
            onPress={() => didChooseBubble(item === LOCAL ? undefined : item.bubbleObj)}
          />
        )}
        backgroundColor={backgroundColor}
        extraData={selectedBubblePk}
        estimatedItemSize={70}
        ListFooterComponent={<FirstPageState feed={feed} shown={choices} of="things" />}
        EmptyComponent={<EmptyFeed text={searchText ? 'No results' : `The ${kinds} you join appear here`} />}
      />
    </View>
  );
}

/**
 * The row's height of 70 is also the list's estimatedItemSize, so the two should change together.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  search: { margin: 8 },
  raised: { backgroundColor: palette.surfaceAlt },
  row: { height: 70, flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16 },
  icon: { width: 40, height: 40 },
  texts: { flex: 1 },
  name: type.body,
  detail: type.detail,
});
