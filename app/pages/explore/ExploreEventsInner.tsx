/*
 * Shows chips for place, order and period above a list of events. The filter belongs to the
 * caller: a chip's press becomes a set of changed fields, setEventsFilter hands them up, and the
 * new filter comes back as a prop from which the query is built. The query in use is kept apart
 * from the wanted one, so that small moves of the user do not reload the list. The date dialog
 * works on a draft that reaches the filter only on saving.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button } from '../../Components/Buttons/Button';
import { VXChip } from '../../Components/Buttons/VXChip';
import { SearchList } from '../../Components/feeds/SearchList';
import { FirstPageState } from '../../Components/lists/FirstPageState';
import { Icon } from '../../Components/media/Icon';
import { toShortDate } from '../../foundation/dates';
import { commonStyles } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useOnLocationSyncedWithBackend } from '../../hooks/activity';
import { useCurrentLocation, useSelectBubble } from '../../hooks/lookups';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import { navigate } from '../../navigation/helpers';
import { isEqual } from '../../state/equality';
import { ChipRow } from './ChipRow';
import { DateRangeDialog, type DayRange } from './DateRangeDialog';
import {
  customRange,
  dayOf,
  localDay,
  toEventsQuery,
  togglePreset,
  toggleUpcoming,
  type EventsFilter,
} from './eventsFilter';
import { useSearchedText } from './searchTabs';

/**
 * Upcoming and Custom have chips of their own below, because the first also depends on
 * orderedChrono and the second opens a dialog.
 */
const presets = [
  { key: 'WEEK_CURRENT', title: 'This Week' },
  { key: 'PAST', title: 'Past' },
];

interface Props {
  /** Which periods have a chip; all of them unless told otherwise. */
  datePresets?: readonly string[];
  eventsFilter: EventsFilter;
  /** Takes the fields that change. */
  setEventsFilter: (changes: Partial<EventsFilter>) => void;
}

/**
 * Holds two queries: wanted is built at each render from filter, place and text, while query is
 * the one that the feed runs on and may lag behind in its point.
 */
function useEvents(filter: EventsFilter, text: string) {
  const here = useCurrentLocation();
  const city = useSelectBubble(filter.bubbleId);
  const wanted = toEventsQuery(filter, { city, here, text });
  const [query, setQuery] = useState(wanted);
  // A step aside is no new neighbourhood: the list starts over when the search says something else.
  const isNew =
    !isEqual(
      { ...wanted, around_point: !!wanted.around_point },
      { ...query, around_point: !!query.around_point },
    ) ||
    (!!city && wanted.around_point !== query.around_point);
  // For the comparison around_point shrinks to whether there is one: moving from one point to
  // another is not new, but gaining or losing the point is. With a city the points themselves are
  // compared as well. Setting its own state while rendering makes React render again at once. That
  // ends when query matches wanted, so an unchanged place has to give a point that is equal by
  // ===.
  if (isNew) setQuery(wanted);
  const feed = useFeedFetch('/explore/events', query);
  // Here a small move is caught up with: once the location is synced, a wanted query that differs,
  // be it only in its point, becomes the query. When both are equal, setting it would bring no new
  // search, so the first page is fetched directly.
  useOnLocationSyncedWithBackend(() => {
    if (isEqual(wanted, query)) feed.fetchFeedInitial();
    else setQuery(wanted);
  }, feed.hasReadOn);
  return { feed, city };
}

/** Events by place, period and name. */
export function ExploreEventsInner({ datePresets, eventsFilter, setEventsFilter }: Props) {
  const text = useSearchedText();
  const { feed, city } = useEvents(eventsFilter, text);
  const { bubbleId, datePreset, nearbySelected, orderedChrono } = eventsFilter;
  const [isPicking, setIsPicking] = useState(false);
  // Kept here because the dialog is mounted only while picking: a choice that was dismissed
  // halfway is still there when it opens again.
  const [range, setRange] = useState<DayRange>({ start: null, end: null });
  // Taken from the filter and not from the draft, so the Custom chip shows saved days only. It
  // needs both of them; otherwise it shows its plain title.
  const [from, to] = [dayOf(eventsFilter.dateStart), dayOf(eventsFilter.dateEnd)];
  const shownPresets = useMemo(
    () => presets.filter(({ key }) => !datePresets || datePresets.includes(key)),
    [datePresets],
  );

  const choosePlace = () =>
    navigate('zadavChooser', {
      nearbySelected,
      selectedBubbleId: bubbleId,
      // Sets both place fields together, so that an earlier choice does not linger beside the new
      // one. No bubble is passed on as null.
      onSelect: (chosen, isNearby) =>
        setEventsFilter({ bubbleId: chosen?.pk ?? null, nearbySelected: isNearby }),
    });
  // Nearby goes before a city, and a bubble id without a record in the store reads as All.
  const place = nearbySelected ? 'Nearby' : (city?.display_name ?? 'All');
  // The offer to search everywhere needs a text and a place that limits the search. Its button
  // clears both place fields but leaves period and order as they are.
  const isNarrow = !!text && (nearbySelected || !!city);

  return (
    <View style={commonStyles.flex}>
      <ChipRow>
        <VXChip selected role="button" onPress={choosePlace}>
          {place} <Icon name="map-marker" size={14} color={palette.text} />
        </VXChip>
        <VXChip
          selected={orderedChrono && datePreset === 'ALL'}
          onPress={() => setEventsFilter(toggleUpcoming(eventsFilter))}
        >
          Upcoming
        </VXChip>
        {shownPresets.map(({ key, title }) => (
          <VXChip
            key={key}
            selected={datePreset === key}
            onPress={() => setEventsFilter(togglePreset(eventsFilter, key))}
          >
            {title}
          </VXChip>
        ))}
        <VXChip selected={datePreset === 'CUSTOM'} role="button" onPress={() => setIsPicking(true)}>
          {from && to ? (
            <Text style={styles.dates}>
              {toShortDate(localDay(from))} - {toShortDate(localDay(to))}
            </Text>
          ) : (
            'Custom'
          )}
        </VXChip>
      </ChipRow>
      <SearchList
        feed={feed}
        emptyText="Nothing matches your search"
        ListFooterComponent={
          <>
            <FirstPageState feed={feed} of="cards" />
            {isNarrow && !feed.refreshing && (
              <View style={styles.notice}>
                <Text style={type.detail}>
                  {city
                    ? `You're searching in ${city.display_name}`
                    : "You're searching only events near you"}
                </Text>
                <Button
                  mode="outlined"
                  text="Search All"
                  onPress={() => setEventsFilter({ bubbleId: null, nearbySelected: false })}
                />
              </View>
            )}
          </>
        }
      />
      {isPicking && (
        <DateRangeDialog
          range={range}
          onChange={setRange}
          onDismiss={() => setIsPicking(false)}
          onSave={(start, end) => {
            setIsPicking(false);
            // Only here does the draft reach the filter: customRange turns the two days into the
            // fields to change.
            setEventsFilter(customRange(start, end));
          }}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  dates: { color: palette.primaryLight, fontWeight: '500' },
  notice: { alignItems: 'center', gap: 12, padding: 24 },
});
