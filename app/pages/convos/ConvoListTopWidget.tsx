/*
 * Shows recent matches as a sideways row that loads further pages at its end. The feed supplies
 * the order, while the store decides which of its items still belong here, so an ended match
 * leaves without a fetch. When the screen is in focus and the store knows of a newer match than
 * the row shows, the first page is fetched again. A parent can reload the row through the ref,
 * which useRingRow serves.
 */
import { useFocusEffect } from '@react-navigation/native';
import { memo, useCallback, useMemo, useRef, type Ref } from 'react';
import { FlatList, Platform, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { Boundary } from '../../Components/frame/Boundary';
import { RingOutlines } from '../../Components/lists/RingOutlines';
import { sideways } from '../../Components/lists/sideways';
import { useRingRow, type RingRowHandle } from '../../Components/lists/useRingRow';
import { log } from '../../foundation/log';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import { useTSelector } from '../../hooks/useTSelector';
import { isShallowEqual } from '../../state/equality';
import type { Convo, Pk } from '../../state/records';
import { isCurrent, selectLatestCreatedMatchId } from '../../state/selectors/chat';
import { MatchCellSmall } from './MatchCellSmall';

interface Props {
  friendsOnly: boolean;
  cellSeparationSize?: number;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<RingRowHandle>;
}

/** The people whom the user met last, side by side. */
export const ConvoListTopWidget = memo(function ConvoListTopWidget({
  friendsOnly,
  cellSeparationSize = 0,
  style,
  ref,
}: Props) {
  const query = useMemo(() => ({ friends_only: friendsOnly, limit: 7 }), [friendsOnly]);
  const feed = useFeedFetch('/convos/recent_matches', query);
  const { items, totalCount, fetchFeedInitial, fetchFeedNext } = feed;
  const ids = useTSelector(({ entities }) => {
    // Items of another schema, and those whose record isn't in the store, become empty arrays and
    // are flattened away.
    const matches = items.flatMap(({ schema, id }) => (schema === 'convos' && entities.convos.get(id)) || []);
    const isMeant = (match: Convo) => isCurrent(match) && (!friendsOnly || !!match.is_friend);
    // The filter builds a new array on each run; isShallowEqual keeps the former one while the pks
    // are the same, which spares a render and keeps the focus effect below from running again.
    return matches.filter(isMeant).map(({ pk }) => pk);
  }, isShallowEqual);

  const { list, numAwaited } = useRingRow(feed, ref);

  const latest = useTSelector(selectLatestCreatedMatchId);
  // A ref rather than state, since remembering the match must not cause a render.
  const sought = useRef<Pk>(undefined);
  useFocusEffect(
    useCallback(() => {
      // A totalCount of null means that the first answer is still due, and it may well contain the
      // match.
      if (!latest || ids.includes(latest) || totalCount === null) return;
      // Once for each: a row that looks for a match that doesn't belong here would begin anew after each further page.
      if (sought.current === latest) return;
      // Noted before the fetch. Say the latest is 51 and the row holds 50 and 49: 51 is noted and
      // fetched for once. If friendsOnly keeps it out, the next run finds it noted and stops.
      sought.current = latest;
      log(`Match ${latest} is new, fetching recent matches again`);
      fetchFeedInitial();
    }, [ids, latest, totalCount, fetchFeedInitial]),
  );

  // FlatList takes this as a component type; a new function on each render would mount all
  // separators anew.
  const Gap = useMemo(() => () => <View style={{ width: cellSeparationSize }} />, [cellSeparationSize]);
  // Stands below the hooks. Placeholders still awaited keep the row in place even without a match.
  if (ids.length + numAwaited === 0) return null;
  return (
    <FlatList
      ref={list}
      {...sideways}
      data={ids}
      keyExtractor={String}
      renderItem={({ item }) => (
        <Boundary name={`match ${item}`} subject={items}>
          <MatchCellSmall convoId={item} />
        </Boundary>
      )}
      ItemSeparatorComponent={Gap}
      ListFooterComponent={<RingOutlines count={numAwaited} size={70} gap={14} />}
      ListFooterComponentStyle={styles.placeholders}
      onEndReached={() => fetchFeedNext()}
      initialNumToRender={4}
      windowSize={4}
      alwaysBounceHorizontal
      style={[styles.row, style]}
    />
  );
});

const styles = StyleSheet.create({
  row: { height: Platform.OS === 'android' ? 120 : 114 },
  placeholders: { flexDirection: 'row' },
});
