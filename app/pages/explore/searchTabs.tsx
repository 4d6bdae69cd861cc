/*
 * Builds the result tabs that need little more than a path and a fixed query. The text comes from
 * SearchContext, is held back by useSearchedText while the tab is out of focus, and enters the
 * memoised parameters for useFeedFetch, whose feed SearchList shows. searchTab makes such a
 * component from its settings; ExploreFestivals goes the same way by hand and also switches
 * between two paths.
 */
import { useContext, useMemo, useState } from 'react';
import { View } from 'react-native';

import { VXChip } from '../../Components/Buttons/VXChip';
import { SearchList } from '../../Components/feeds/SearchList';
import type { OutlineShape } from '../../Components/lists/Outlines';
import { SearchContext } from '../../foundation/contexts';
import { commonStyles } from '../../foundation/styles';
import type { UrlParams } from '../../foundation/urls';
import { useValThatOnlyChangesWhenFocused } from '../../hooks/renders';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import { ChipRow } from './ChipRow';

/** What the page searches for; a tab that nobody looks at hears of it when it is shown. */
export const useSearchedText = () => useValThatOnlyChangesWhenFocused(useContext(SearchContext));

interface Search {
  path: string;
  query: UrlParams;
  /** Where the text goes; an empty one is left out unless the server insists on it. */
  searchKey?: string;
  sendsEmptyText?: boolean;
  emptyText: string;
  outlines?: OutlineShape;
}

/** A tab that lists what the page searches for. */
const searchTab = ({ path, query, searchKey = 'q', sendsEmptyText = false, emptyText, outlines }: Search) =>
  function SearchTab() {
    // Calls of searchTab belong at module level: one made during a render would give a new
    // component type each time, and React would remount the tab.
    const text = useSearchedText();
    // The settings are fixed once searchTab has been called, so the text is the only dependency.
    const params = useMemo(
      () => ({ ...query, [searchKey]: text || (sendsEmptyText ? '' : undefined) }),
      [text],
    );
    return <SearchList feed={useFeedFetch(path, params)} emptyText={emptyText} outlines={outlines} />;
  };

export const ExploreAll = searchTab({
  path: '/explore',
  query: { limit: 14 },
  outlines: 'sections',
  emptyText:
    "Nothing matched your search\n\nTry searching for the name of an Event, Community, or person. If you can't find what you're looking for, create your own with the plus button!",
});

export const ExploreGroups = searchTab({
  path: '/explore/groups',
  query: { limit: 13 },
  emptyText: 'Nothing matches your search',
});

/**
 * For the text 'abc' the query holds limit 15 and search_text 'abc', and no q.
 */
export const HuddleList = searchTab({
  path: '/huddles/',
  query: { limit: 15 },
  searchKey: 'search_text',
  emptyText: 'No Group Chats yet',
});

export const PeepList = searchTab({
  path: '/search/',
  query: { limit: 20, entity_type: 'peeps' },
  sendsEmptyText: true,
  emptyText: 'No one matches this search',
});

/**
 * Period is derived from these keys, so a new entry widens the type; the path below is chosen by
 * 'PAST' alone, and any other key leads to '/bubbles/future'.
 */
const periods = [
  { key: 'ALL', title: 'Upcoming' },
  { key: 'PAST', title: 'Past' },
] as const;
type Period = (typeof periods)[number]['key'];

export function ExploreFestivals() {
  const text = useSearchedText();
  const [period, setPeriod] = useState<Period>('ALL');
  const params = useMemo(() => ({ limit: 10, date_start__isnull: 0, q: text || undefined }), [text]);
  // A change of period changes only the path; params stays the same object until the text changes.
  const feed = useFeedFetch(period === 'PAST' ? '/bubbles/past' : '/bubbles/future', params);
  // The chips act as radio buttons: a press on the chosen one falls back to 'ALL', so one is
  // always selected.
  return (
    <View style={commonStyles.flex}>
      <ChipRow>
        {periods.map(({ key, title }) => (
          <VXChip
            key={key}
            role="radio"
            selected={key === period}
            onPress={() => setPeriod(key === period ? 'ALL' : key)}
          >
            {title}
          </VXChip>
        ))}
      </ChipRow>
      <SearchList
        feed={feed}
        outlines="banners"
        emptyText="Nothing matches your search, try searching in another location!"
      />
    </View>
  );
}
