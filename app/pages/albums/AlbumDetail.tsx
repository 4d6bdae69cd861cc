/*
 * Shows one album as a grid, with its owner, its event and its number of pictures in the bar. The
 * record and the feed are fetched apart: the record fills the bar and the frame of the page, the
 * feed brings the keys for the grid. Those keys are checked against the store before they are
 * drawn, and the checked list also corrects the count. Adding a picture starts a tracker and then
 * opens the create screen; the tracker's callback puts the new thread into the feed.
 */
import { useMemo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { fetchAlbum } from '../../api/endpoints/forum';
import { Button } from '../../Components/Buttons/Button';
import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { SearchList } from '../../Components/feeds/SearchList';
import { Navbar } from '../../Components/frame/Navbar';
import { RecordPage } from '../../Components/frame/RecordPage';
import { Outlines } from '../../Components/lists/Outlines';
import { CroppedPhoto } from '../../Components/media/CroppedPhoto';
import { Icon } from '../../Components/media/Icon';
import { PeepName } from '../../Components/peeps/PeepName';
import { TextLink } from '../../Components/texts/TextLink';
import { BubbleDetailContext } from '../../foundation/contexts';
import { hasStatus } from '../../foundation/errors';
import { ICON_SHARE } from '../../foundation/icons';
import { commonStyles } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useCurrentPeepPk, useRecord, useSelectBubble, useSelectPeep } from '../../hooks/lookups';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import { useRecordFetch } from '../../hooks/useRecordFetch';
import { useThreadTracker } from '../../hooks/useThreadTracker';
import { useTSelector } from '../../hooks/useTSelector';
import { navigate } from '../../navigation/helpers';
import type { ScreenProps } from '../../navigation/screenProps';
import { isShallowEqual } from '../../state/equality';
import { openUrl, shareEntity } from '../../state/navigationActions';
import type { Album, FeedItemKey, Pk } from '../../state/records';
import { albumGrid } from './FeedCellAlbum';

/** Whose album it is, and of what. */
function Title({ album, count }: { album: Album; count: number | null }) {
  const dispatch = useDispatch();
  const owner = useSelectPeep(album.peep);
  const bubble = useSelectBubble(album.bubble);
  // Compares keys and not records, so the user's own title is right even while the owner's record
  // is missing. For another person's album a missing owner means no photo and the word 'Somebody';
  // a missing bubble leaves out the link.
  const isOwn = useCurrentPeepPk() === album.peep;
  const openOwner = () =>
    dispatch(openUrl({ url: `zephora://peeps/${album.peep}`, params: { referrer: `Album|${album.peep}` } }));
  return (
    <>
      {owner && (
        <PressableOpacity aria-label={owner.first_name} onPress={openOwner}>
          <CroppedPhoto photo={owner.photos?.[0]} style={styles.photo} />
        </PressableOpacity>
      )}
      <View style={styles.texts}>
        <Text role="heading" numberOfLines={2} maxFontSizeMultiplier={1} style={styles.title}>
          {isOwn ? (
            'Your Album in '
          ) : (
            <>
              {owner ? (
                <PeepName peep={owner} fontSize={14} handleFontSize={14} onPress={openOwner} />
              ) : (
                'Somebody'
              )}
              {"'s Album in "}
            </>
          )}
          {bubble && (
            <TextLink
              style={styles.bubble}
              onPress={() => dispatch(openUrl({ url: `zephora://bubbles/${bubble.pk}` }))}
            >
              {bubble.display_name}
            </TextLink>
          )}
        </Text>
        {count !== null && (
          <View style={styles.count}>
            <Icon name="image-multiple" size={12} color={palette.textMedium} />
            <Text maxFontSizeMultiplier={1} style={type.caption}>
              {count}
            </Text>
          </View>
        )}
      </View>
    </>
  );
}

/** Without the posts that were removed, or taken out of the album, since they came: each would leave a hole. */
const useAlbumItems = (items: readonly FeedItemKey[], albumId: Pk) =>
  useTSelector(({ entities }) => {
    // Only a thread that the store holds can prove that it is gone, so albums and threads not in
    // the store stay. An undefined album says nothing and counts as still belonging. In album 7, a
    // thread whose album is 9 or null falls out, and so does an inactive one.
    const isStillThere = ({ schema, id }: FeedItemKey) => {
      const thread = schema === 'forumThreads' ? entities.forumThreads.get(id) : null;
      return !thread || (!thread._inactive && (thread.album === undefined || thread.album === albumId));
    };
    // filter makes a new array on each run. The shallow comparison keeps the former one while it
    // has the same keys in the same order, so other changes in the store do not redraw the grid.
    return items.filter(isStillThere);
  }, isShallowEqual);

/** The pictures that somebody took at an event. */
export default function AlbumDetail({ route }: ScreenProps<'albumDetail'>) {
  const { albumId } = route.params;
  const dispatch = useDispatch();
  const album = useRecord('albums', albumId);
  const isOwn = useCurrentPeepPk() === album?.peep;
  const fetch = useRecordFetch(fetchAlbum, { albumId });
  // One object for the life of the screen, so that a new render does not look like a new query to
  // whatever compares it by identity.
  const query = useMemo(() => ({ limit: 12 }), []);
  const feed = useFeedFetch(`/albums/${albumId}/items`, query);
  const items = useAlbumItems(feed.items, albumId);
  // The list's own number is from before photos came or went here.
  const newestCount = feed.hasMoreData ? album?.num_items : items.length;
  // Stays null until the feed knows a total, which hides the counter. From then on the record's
  // number counts while more pages are to come, and the length of the checked list once all are
  // loaded. With 30 in the record and 12 loaded it shows 30; with all 30 loaded and one of them
  // removed it shows 29. The feed's total serves only when the record is missing or has no number.
  const count = feed.totalCount === null ? null : (newestCount ?? feed.totalCount);
  const { trackThread } = useThreadTracker(id => feed.insertItem({ schema: 'forumThreads', id }));

  // Tracking has to be on before the screen opens on which the new thread is made, so these two
  // calls keep their order.
  const add = () => {
    trackThread();
    navigate('createAlbumFt', { bubbleId: album?.bubble });
  };
  // Until the album is there, an empty flexible View takes the title's room. Sharing is offered
  // unless active is exactly false, so a record without that field can be shared. A 404 hides the
  // button too, because a record can still be in the store when the fetch reports that the album
  // does not exist.
  return (
    <RecordPage
      record={album}
      fetch={fetch}
      outlines={<Outlines of="tiles" />}
      navbar={
        <Navbar>
          {album ? <Title album={album} count={count} /> : <View style={styles.texts} />}
          {isOwn && <Button text="Add" icon="image-plus" color={palette.plan} compact onPress={add} />}
          {album && album.active !== false && !hasStatus(fetch.error, 404) && (
            <OkoIconButton
              icon={ICON_SHARE}
              label="Share"
              onPress={() => dispatch(shareEntity({ pk: albumId, entityType: 'Album' }))}
            />
          )}
        </Navbar>
      }
    >
      {({ bubble }) => (
        <BubbleDetailContext value={bubble ?? null}>
          <View style={commonStyles.column}>
            <SearchList feed={feed} data={items} news={album?.num_items} outlines="tiles" {...albumGrid} />
          </View>
        </BubbleDetailContext>
      )}
    </RecordPage>
  );
}

/**
 * The radius is half of the photo's 40 points, which makes it a circle. Two title lines of 17 take
 * 34 points, and since the title's maxFontSizeMultiplier is 1, a larger text setting of the system
 * does not change that.
 */
const styles = StyleSheet.create({
  photo: { width: 40, height: 40, borderRadius: 20 },
  texts: { flex: 1, marginHorizontal: 8 },
  // Two lines and the count fit into the bar.
  title: { ...type.detail, lineHeight: 17, color: palette.text },
  count: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  bubble: { fontWeight: '700' },
});
