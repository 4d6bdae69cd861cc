/*
 * Searches people by the letters typed so far and lists them under a header with a button for
 * inviting friends. Search text and conversation form the query for useFeedFetch, whose result
 * fills the list. Pressing a row hands onSelectHandle the text to insert and a check for known
 * handles; the text being written is changed by the caller, not here.
 */
import { memo, useMemo } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch, useStore } from 'react-redux';

import type { HandleChosen } from '../../foundation/handles';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import { openUrl } from '../../state/navigationActions';
import type { Peep, Pk } from '../../state/records';
import type { RootState } from '../../state/rootReducer';
import { Button } from '../Buttons/Button';
import { feedCellWith } from '../feeds/feedCells';
import { FeedOkoList, feedListProps } from '../feeds/FeedOkoList';
import { PeepFeedCell } from '../peeps/PeepFeedCell';

/**
 * An empty handle counts as none. Somebody called Juno without a handle gives " Juno", and the
 * leading blank sets the name apart from a handle.
 */
const textFor = ({ handle, first_name: firstName }: Peep) => handle || ` ${firstName}`;

const NobodyFound = ({ searchText }: { searchText: string }) => (
  <View style={styles.empty}>
    <Text style={styles.emptyTitle}>{`No one with Zephora handle "${searchText}" exists`}</Text>
    <Text style={styles.emptyText}>
      If you&apos;re trying to tag someone in this thread, tell them to claim their handle 😉
    </Text>
  </View>
);

interface Props {
  /** What has been typed of a handle. */
  searchText: string;
  /** Gets the handle; for a person without one, a blank and the first name. */
  onSelectHandle: HandleChosen;
  convoPk?: Pk | null;
  style?: StyleProp<ViewStyle>;
}

/** Offers people while somebody is being mentioned. */
export const HandleAutocompleter = memo(function HandleAutocompleter({
  searchText,
  onSelectHandle,
  convoPk,
  style,
}: Props) {
  const dispatch = useDispatch();
  const store = useStore<RootState>();
  // Stays the same object until the search or the conversation changes. A convoPk that is null or
  // empty becomes undefined, so convo_id holds either a real key or nothing.
  const query = useMemo(
    () => ({ limit: 10, q: searchText, convo_id: convoPk || undefined }),
    [searchText, convoPk],
  );
  // The memo keeps one cell type between drawings; with a new type React would throw the rows away
  // and build them again. The store is read only when isHandle is called, so the rows needn't
  // follow it. Only the stored handle is lowercased: the word has to come in lower case, since
  // "Theo" would never match.
  const Row = useMemo(() => {
    const isHandle = (word: string) =>
      store
        .getState()
        .entities.peeps.all()
        .some(({ handle }) => handle?.toLowerCase() === word);
    return feedCellWith({
      Peep: peep => (
        <PeepFeedCell peepId={peep.pk} compact onPress={() => onSelectHandle(textFor(peep), isHandle)} />
      ),
    });
  }, [onSelectHandle, store]);
  const feed = useFeedFetch('/search/peep_autocomplete', query);
  return (
    <View style={[styles.panel, style]}>
      <View style={styles.header}>
        <View style={styles.titles}>
          <Text style={styles.title}>Tag by Zephora handle</Text>
          <Text style={styles.hint}>friends appear first</Text>
        </View>
        <Button
          text="add friends"
          mode="outlined"
          color={palette.icon}
          compact
          onPress={() => dispatch(openUrl({ url: 'zephora://friend_inviter' }))}
        />
      </View>
      <FeedOkoList
        {...feedListProps(feed)}
        CellComponent={Row}
        EmptyComponent={<NobodyFound searchText={searchText} />}
        estimatedItemSize={62}
        dismissKeyboardOnScroll={false}
        backgroundColor="transparent"
        style={styles.list}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  panel: { borderTopLeftRadius: 8, borderTopRightRadius: 8, overflow: 'hidden' },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 12,
    paddingVertical: 6,
    backgroundColor: palette.surface,
  },
  titles: { flex: 1 },
  title: { ...type.detail, color: palette.text },
  hint: { color: palette.textMedium, fontSize: 11 },
  list: { borderWidth: StyleSheet.hairlineWidth, borderColor: palette.divider },
  empty: { margin: 24, gap: 8 },
  emptyTitle: { ...type.body, textAlign: 'center' },
  emptyText: { color: palette.textMedium, fontSize: 15, textAlign: 'center' },
});
