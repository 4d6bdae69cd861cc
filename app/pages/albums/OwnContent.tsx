/*
 * Shows a feed of the user's own content below a strip of their albums. The two load separately,
 * so a refresh has to start both.
 */
import { useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { SearchList } from '../../Components/feeds/SearchList';
import { Navbar } from '../../Components/frame/Navbar';
import { commonStyles } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useCurrentPeepPk } from '../../hooks/lookups';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import { OwnAlbumWidget, type OwnAlbumHandle } from './OwnAlbumWidget';

/**
 * Lives outside the component, so each render passes the same object to the feed.
 */
const FIRST_PAGE = { limit: 10 };

/** Where the user belongs, and what they posted and commented. */
export default function OwnContent() {
  const ownPk = useCurrentPeepPk();
  // Without a key there is no path to ask for, and null stands for that instead of a path with
  // "undefined" in it. As soon as the key is known, the next render passes the real path.
  const feed = useFeedFetch(ownPk ? `/peeps/${ownPk}/own_content` : null, FIRST_PAGE);
  const albums = useRef<OwnAlbumHandle>(null);
  // The strip sits in the list's header and may not be mounted yet, so its handle can be null; the
  // feed is fetched all the same. As it gets no bubbleId, the strip holds albums of all events and
  // ends with a box for another.
  const refresh = () => {
    feed.fetchFeedInitial();
    albums.current?.refresh();
  };
  return (
    <View style={commonStyles.page}>
      <Navbar title="My Stuff" />
      <SearchList
        feed={feed}
        outlines="cards"
        onRefresh={refresh}
        ListHeaderComponent={
          <View style={styles.albums}>
            <Text style={styles.label}>Albums</Text>
            <OwnAlbumWidget ref={albums} cellSize={130} />
          </View>
        }
        EmptyComponent={
          <Text style={styles.empty}>
            When you join Events and Communities, post and comment, it will all show up here!
          </Text>
        }
      />
    </View>
  );
}

const styles = StyleSheet.create({
  albums: { paddingTop: 8 },
  label: { color: palette.textMedium, fontSize: 13, marginHorizontal: 12 },
  empty: { ...type.body, padding: 24, fontSize: 18, lineHeight: 25 },
});
