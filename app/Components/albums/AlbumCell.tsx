/*
 * Draws an album as a pressable tile that opens the album's link. Hooks look up its first picture,
 * its owner and its bubble, and what they find decides between two layouts. With a picture to
 * show, the texts lie over it at the foot; otherwise the title, the bubble's icon and the counts
 * stand centred on a plain tile. Both layouts share one counts row, whose cells vanish at zero.
 */
import { memo, useContext } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { BubbleDetailContext } from '../../foundation/contexts';
import { ICON_UPVOTE_FILL } from '../../foundation/icons';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { isolated } from '../../foundation/visibleText';
import { useCurrentPeepPk, useRecord, useSelectBubble, useSelectPeep } from '../../hooks/lookups';
import { openUrl } from '../../state/navigationActions';
import type { Album } from '../../state/records';
import { PressableButton } from '../Buttons/PressableButton';
import { Image } from '../media/Image';
import { PhotoShade } from '../media/PhotoShade';
import { ActivityCell } from './ActivityCell';
import { albumStyles, TILE_SHADE } from './albumStyles';

interface Props {
  album: Album;
  showCoverImage?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** Somebody's pictures of an event, as a tile. */
export const AlbumCell = memo(function AlbumCell({ album, showCoverImage = true, style }: Props) {
  const dispatch = useDispatch();
  // A missing or empty items list leaves first undefined, so the lookup below gets null and the
  // tile falls back to the plain layout.
  const [first] = album.items ?? [];
  // The id counts as a forum thread just when the item's schema says so; another kind of item
  // passes null. The hook runs in either case, since React needs the same hooks in the same order
  // on each render.
  const cover = useRecord('forumThreads', first?.schema === 'forumThreads' ? first.id : null);
  const owner = useSelectPeep(album.peep);
  const bubble = useSelectBubble(album.bubble);
  const isOwn = useCurrentPeepPk() === album.peep;
  // The place is named over the photo just where it tells something new: with 5 in the context and
  // 5 in album.bubble it is left out, with 7 in the context it is shown.
  const isElsewhere = useContext(BubbleDetailContext) !== album.bubble;
  // An inactive cover makes this false, which selects the plain layout even if the record still
  // has a URL. With ||, an empty full URL also gives way to the other one.
  const photo = !cover?._inactive && (cover?.image_full_url || cover?.image_url);

  const counts = (
    <View style={styles.counts}>
      <ActivityCell count={album.num_items} iconName="image-multiple" />
      <ActivityCell count={album.num_likes} iconName={ICON_UPVOTE_FILL} />
      <ActivityCell count={album.num_comments} iconName="comment" />
    </View>
  );
  // Covers an owner who is not found as well as one without a first name.
  const ownerName = owner?.first_name ?? 'Somebody';
  return (
    <PressableButton
      aria-label={isOwn ? 'Your Album' : `${ownerName}'s Album`}
      onPress={() => dispatch(openUrl({ url: `zephora://albums/${album.pk}` }))}
      shouldRasterizeIOS
      renderToHardwareTextureAndroid
      style={[albumStyles.tile, styles.tile, style]}
    >
      {showCoverImage && photo ? (
        <>
          <Image source={{ uri: photo }} style={StyleSheet.absoluteFill} />
          <PhotoShade stops={TILE_SHADE} />
          <View style={styles.foot}>
            {!isOwn && (
              <Text numberOfLines={1} style={styles.name}>
                {isolated(ownerName)}
              </Text>
            )}
            {isElsewhere && !!bubble?.display_name && (
              <Text numberOfLines={1} style={styles.place}>
                {isolated(bubble.display_name)}
              </Text>
            )}
            {counts}
          </View>
        </>
      ) : (
        <View style={styles.plain}>
          <Text numberOfLines={2} style={styles.plainText}>
            {isOwn ? 'Your Album' : `${isolated(ownerName)}'s Album`}
          </Text>
          {!!bubble?.icon_url && (
            <Image source={{ uri: bubble.icon_url }} contentFit="contain" style={albumStyles.icon} />
          )}
          {counts}
        </View>
      )}
    </PressableButton>
  );
});

const styles = StyleSheet.create({
  tile: { borderRadius: 8, backgroundColor: palette.surfaceAlt },
  foot: { position: 'absolute', left: 0, right: 0, bottom: 0, padding: 8 },
  name: { ...type.detail, color: palette.text, fontWeight: '700' },
  place: { ...type.caption, color: palette.text },
  counts: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  plain: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 8, padding: 8 },
  plainText: { ...type.detail, color: palette.text, fontWeight: '600', textAlign: 'center' },
});
