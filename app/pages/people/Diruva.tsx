/*
 * Lists received Heys or matches, depending on the selected tab, within a bubble, a huddle or the
 * surroundings. The route parameters hold the filter: they shape the query, and the filter dialog
 * writes its result back into them, which renders the screen anew with another query. The bubble
 * also goes down through a context, where the rows pick it up.
 */
import { memo, useContext } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { FeedCell } from '../../Components/feeds/feedCells';
import { SearchList } from '../../Components/feeds/SearchList';
import { Navbar } from '../../Components/frame/Navbar';
import { BubbleDetailContext } from '../../foundation/contexts';
import { KM_TO_MILES_FACTOR, ZEPHORA_LOCAL_KM_THRESHOLD } from '../../foundation/distances';
import { PEEP_META_NUM_PCRUSHES_RECEIVED_LOCAL } from '../../foundation/peepMeta';
import { GENDER_FILTER } from '../../foundation/people';
import { commonStyles } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { countString } from '../../foundation/wording';
import { useSegmentedConf } from '../../hooks/lists';
import { useCurrentPeepPkOr0, useSelectBubble, useSelectHuddle } from '../../hooks/lookups';
import { useSearchFeed } from '../../hooks/useSearchFeed';
import { navigate } from '../../navigation/helpers';
import type { ScreenProps } from '../../navigation/screenProps';
import type { FeedItemKey } from '../../state/records';
import { DiruvaListCell } from './DiruvaListCell';

/**
 * The threshold is in kilometres, but the filter and its label count in whole miles.
 */
const LOCAL_MILES = Math.round(ZEPHORA_LOCAL_KM_THRESHOLD * KM_TO_MILES_FACTOR);
/**
 * Each tab brings the end of the request path, the extra query fields and the noun for the title,
 * so switching tabs changes all three together.
 */
const TABS = [
  { key: 'RECEIVED', title: 'Received', noun: 'Heys', path: 'pcrushes_received', query: {} },
  {
    key: 'MATCHED',
    title: 'Matched',
    noun: 'Matches',
    path: 'convos',
    query: { model_type: 'match', exclude_oko_match: 1 },
  },
] as const;

/**
 * The two tabs yield different kinds of items. Those with the schema 'peeps' get the cell with an
 * answer button, and the rest are left to the general feed cell.
 */
const Row = memo(function Row({ feedItemKey }: { feedItemKey: FeedItemKey }) {
  const bubbleId = useContext(BubbleDetailContext);
  return feedItemKey.schema === 'peeps' ? (
    <DiruvaListCell peepId={Number(feedItemKey.id)} bubbleId={bubbleId} />
  ) : (
    <FeedCell feedItemKey={feedItemKey} />
  );
});

/** Who said Hey to the user, and whom they matched with: in a community, in a group chat, or nearby. */
export default function Diruva({ route, navigation }: ScreenProps<'diruva'>) {
  const { bubbleId, huddleId, filterGender: gender = '', filterDistanceMiles } = route.params;
  const bubble = useSelectBubble(bubbleId);
  const huddle = useSelectHuddle(huddleId);
  const isLocal = !bubbleId && !huddleId;
  // A distance chosen by the user wins. Without one, only the local list falls back to a radius,
  // since a bubble or huddle already bounds who appears.
  const milesAway = filterDistanceMiles ?? (isLocal ? LOCAL_MILES : undefined);
  const tabs = useSegmentedConf(TABS);
  const { path, noun, query } = tabs.selectedConf;

  // Miles are turned back into kilometres and cut to a whole number: with a factor of 0.62, 10
  // miles become 16. Without a distance the radius stays undefined.
  const feed = useSearchFeed(`/peeps/${useCurrentPeepPkOr0()}/${path}`, {
    ...query,
    bubble_id: bubbleId ?? undefined,
    huddle_id: huddleId ?? undefined,
    gender,
    radius_km: milesAway ? Math.trunc(milesAway / KM_TO_MILES_FACTOR) : undefined,
    limit: 20,
    __peep_meta: PEEP_META_NUM_PCRUSHES_RECEIVED_LOCAL,
  });

  const place = bubble?.display_name ?? huddle?.name;
  // A total of zero and one that is not known yet both leave the title without a number.
  const count = feed.totalCount ? ` (${feed.totalCount})` : '';
  // The default radius of the local list counts as a filter too, so its distance is written out
  // and the icon is coloured even before the user has chosen anything.
  const isFiltered = !!gender || !!milesAway;
  // The dialog starts from the values in force, including the default radius, and may offer an
  // unlimited distance only outside the local list.
  const openFilter = () =>
    navigate('diruvaFilterModal', {
      diruvaFilter: { gender, milesAway },
      limitDistance: isLocal,
      onFilterChange: filter =>
        navigation.setParams({ filterGender: filter.gender, filterDistanceMiles: filter.milesAway }),
    });
  return (
    <BubbleDetailContext value={bubbleId ?? null}>
      <View style={commonStyles.page}>
        <Navbar title={(place ? `Your ${noun} in ${place}` : `Your Local ${noun}`) + count}>
          {isFiltered && (
            <View style={styles.filter}>
              {!!gender && (
                <Text style={styles.filterText}>
                  {GENDER_FILTER.find(({ value }) => value === gender)?.label}
                </Text>
              )}
              {!!milesAway && <Text style={styles.filterText}>{countString(milesAway, 'mile')}</Text>}
            </View>
          )}
          <OkoIconButton
            icon="filter"
            label="Filter"
            iconColor={isFiltered ? palette.primary : palette.icon}
            onPress={openFilter}
          />
        </Navbar>
        <SearchList
          feed={feed}
          CellComponent={Row}
          segments={tabs}
          placeholder="Search"
          emptyText="No more results"
        />
      </View>
    </BubbleDetailContext>
  );
}

const styles = StyleSheet.create({
  filter: { alignItems: 'flex-end' },
  filterText: { ...type.caption, textAlign: 'right' },
});
