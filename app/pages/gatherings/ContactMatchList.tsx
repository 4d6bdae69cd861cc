/*
 * Lists the user's matches with a search box, for picking people to add. The feed hook does the
 * fetching and holds the search text, SearchList draws each result as a PersonToAdd, and somebody
 * without matches is led to the People page instead.
 */
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { Button } from '../../Components/Buttons/Button';
import { PersonToAdd } from '../../Components/contacts/PersonToAdd';
import { SearchList } from '../../Components/feeds/SearchList';
import { type } from '../../foundation/type';
import { useCurrentPeepPkOr0 } from '../../hooks/lookups';
import { useSearchFeed } from '../../hooks/useSearchFeed';
import { openUrl } from '../../state/navigationActions';

const FIRST_PAGE = { model_type: 'Match', exclude_oko_match: 1, limit: 11 };

function NoMatches() {
  const dispatch = useDispatch();
  return (
    <View style={styles.empty}>
      <Button text="To People" onPress={() => dispatch(openUrl({ url: 'zephora://potentials' }))} />
      <Text style={styles.text}>Hey more people to get matches!</Text>
    </View>
  );
}

/** The people with whom the user has a chat. */
export const ContactMatchList = memo(function ContactMatchList() {
  // NoMatches is passed only while the search box is empty. A search that finds nothing does not
  // mean that there are no matches, so that case is left to SearchList.
  const feed = useSearchFeed(`/peeps/${useCurrentPeepPkOr0()}/convos`, FIRST_PAGE, 'name_contains');
  return (
    <SearchList
      feed={feed}
      placeholder="Search"
      CellComponent={PersonToAdd}
      {...(!feed.searchText && { EmptyComponent: NoMatches })}
    />
  );
});

const styles = StyleSheet.create({
  empty: { alignItems: 'center', gap: 16, padding: 16, paddingTop: 56 },
  text: { ...type.body, textAlign: 'center' },
});
