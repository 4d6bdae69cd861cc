/*
 * Lists a city's plans in a feed with three filter chips above it. The city comes from context and
 * the chips from local state; both go into one memoised query, so a tap on a chip changes what the
 * feed is asked for. The items then pass through a selector that drops plans the user has left,
 * and the result replaces the feed's own items in the list's props.
 */
import { useContext, useMemo, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { VXChip } from '../../Components/Buttons/VXChip';
import { FeedOkoList, feedListProps } from '../../Components/feeds/FeedOkoList';
import { FirstPageState } from '../../Components/lists/FirstPageState';
import { BubbleDetailContext } from '../../foundation/contexts';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useSheetSnapOnFocus } from '../../hooks/mapSheet';
import { useOnReturn } from '../../hooks/renders';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import { useTSelector } from '../../hooks/useTSelector';
import { isShallowEqual } from '../../state/equality';
import type { FeedItemKey } from '../../state/records';

/**
 * Each name is at once the chip's text, its key and the flag it toggles, so another chip needs a
 * flag of the same name and a place in the query.
 */
const CHIPS = ['joined', 'own', 'past'] as const;
const HEADER_HEIGHT = 38;

/** What goes on in the city. */
export function ZadavCalendar() {
  const cityPk = useContext(BubbleDetailContext);
  const [{ joined, own, past }, setFlags] = useState({ joined: false, own: false, past: false });
  const flags = { joined, own, past };
  // Stays the same object until the city or a chip changes. The chips combine: `joined` with
  // `past` gives only_own true and date_preset PAST.
  const query = useMemo(
    () => ({
      bubble: cityPk,
      limit: 12,
      only_own: joined,
      only_own_created: own,
      date_preset: past ? 'PAST' : 'ALL',
      verbose: true,
      shuffle: true,
      has_huddle_primary: own ? undefined : true,
    }),
    [cityPk, joined, own, past],
  );
  const feed = useFeedFetch('/plans', query);
  // The button above makes plans, too.
  useOnReturn(() => void feed.takeInNews());
  useSheetSnapOnFocus('64%', true);
  // Only an explicit false drops a plan; one that is not in the store stays. `filter` builds a new
  // array at each run, which would count as a change at every store update without the shallow
  // comparison.
  const items = useTSelector(({ entities }) => {
    // Whoever leaves an event is no more among those who joined it, though the list takes in only what is new.
    const isThere = ({ id }: FeedItemKey) => !joined || entities.plans.get(id)?.is_member !== false;
    return feed.items.filter(isThere);
  }, isShallowEqual);
  return (
    <FeedOkoList
      {...feedListProps({ ...feed, items })}
      headerHeight={HEADER_HEIGHT}
      CollapsibleHeaderComponent={
        <View style={styles.chips}>
          {CHIPS.map(chip => (
            <VXChip
              key={chip}
              selected={flags[chip]}
              onPress={() => setFlags(known => ({ ...known, [chip]: !known[chip] }))}
              style={styles.chip}
            >
              {chip}
            </VXChip>
          ))}
        </View>
      }
      ListFooterComponent={<FirstPageState feed={feed} of="cards" />}
      EmptyComponent={<Text style={styles.empty}>No Plans</Text>}
    />
  );
}

const styles = StyleSheet.create({
  chips: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 12,
    backgroundColor: palette.background,
  },
  chip: { paddingVertical: 6 },
  empty: { ...type.title, padding: 24, fontSize: 18, textAlign: 'center' },
});
