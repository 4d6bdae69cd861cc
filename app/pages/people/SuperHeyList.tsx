/*
 * Shows one list under two tabs, where the chosen tab decides what is fetched. The tab's key
 * becomes the `sent` flag of the query, the query and the current user's pk make the request, and
 * the resulting feed supplies both the count in the heading and the rows.
 */
import { useMemo } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { FeedCell } from '../../Components/feeds/feedCells';
import { SearchList } from '../../Components/feeds/SearchList';
import { Navbar } from '../../Components/frame/Navbar';
import { commonStyles } from '../../foundation/styles';
import { type } from '../../foundation/type';
import { useSegmentedConf } from '../../hooks/lists';
import { useCurrentPeepPkOr0, useNumNotices } from '../../hooks/lookups';
import { useFeedFetch } from '../../hooks/useFeedFetch';

const TABS = [
  {
    key: 'RECEIVED',
    title: 'Received',
    emptyText: "When people send you Super Heys, they'll show up here!",
  },
  { key: 'SENT', title: 'Sent', emptyText: "When you send Super Heys, they'll show up here!" },
] as const;

/** The Super Heys that the user received or sent. */
export default function SuperHeyList() {
  const tabs = useSegmentedConf(TABS);
  const sent = tabs.selectedKey === 'SENT';
  // The memo keeps one object per tab choice, so a render for another reason does not hand the
  // feed hook a query that looks new.
  const query = useMemo(() => ({ sent, limit: 20 }), [sent]);
  // A total of 0, or none yet, leaves the heading bare; 12 makes it "Super Heys (12)".
  const feed = useFeedFetch(`/peeps/${useCurrentPeepPkOr0()}/super_crushes`, query);
  const numNotices = useNumNotices();
  return (
    <View style={commonStyles.page}>
      <Navbar title="">
        <Text role="heading" style={styles.title}>
          Super Heys{feed.totalCount ? ` (${feed.totalCount})` : ''}
        </Text>
      </Navbar>
      <SearchList
        feed={feed}
        news={numNotices}
        CellComponent={FeedCell}
        segments={tabs}
        emptyText={tabs.selectedConf.emptyText}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  title: { ...type.title, marginHorizontal: 12 },
});
