/*
 * Draws one picture or video of an album as a pressable tile that opens its thread. The upper row
 * holds the play mark and, for the owner, a star that makes the picture the album's cover. The
 * lower row holds the counts, the bubble's icon when the tile is seen elsewhere, and an upvote
 * button for other people's pictures outside the marketplace. The star asks the server through
 * patchAlbum and reports in a snack, while the upvote dispatches a like request.
 */
import { memo, useContext } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { patchAlbum } from '../../api/endpoints/forum';
import { BubbleDetailContext } from '../../foundation/contexts';
import { ICON_COMMENT_OUTLINE, ICON_UPVOTE_OUTLINE, ICON_VOUCH_OUTLINE } from '../../foundation/icons';
import { LIKABLE_OBJ_TYPE } from '../../foundation/likes';
import { palette } from '../../foundation/theme';
import { useCurrentPeepPk, useHasLiked, useRecord, useSelectBubble } from '../../hooks/lookups';
import { useAsk } from '../../hooks/useAsk';
import { openUrl } from '../../state/navigationActions';
import type { ForumThread } from '../../state/records';
import { confirmInSnack } from '../../state/slices/globalSnacks';
import { likeObjRequest } from '../../state/slices/requestStatus';
import { OkoIconButton } from '../Buttons/OkoIconButton';
import { PressableButton } from '../Buttons/PressableButton';
import { Icon } from '../media/Icon';
import { Image } from '../media/Image';
import { PhotoShade } from '../media/PhotoShade';
import { UpvoteButton } from '../threads/UpvoteButton';
import { ActivityCell } from './ActivityCell';
import { albumStyles, TILE_SHADE } from './albumStyles';

/** Makes the picture the one that stands for its album. */
function CoverStar({ thread }: { thread: ForumThread }) {
  const dispatch = useDispatch();
  const album = useRecord('albums', thread.album);
  // While the album is not found this is false, so the star is an outline. A press then still
  // sends the change, which needs just the thread's own album id.
  const isCover = album?.cover_forum_thread === thread.pk;
  const tell = (text: string) => dispatch(confirmInSnack(text));
  // The message hangs on done and not on the press, so pressing alone does not announce a new
  // cover.
  const [change] = useAsk(patchAlbum, { done: () => tell('Changed Cover Photo') });
  // The star of the present cover sends no request and just says so. Otherwise thread 12 in album
  // 3 sends albumId 3 and coverForumThreadId 12. A thread without an album does nothing.
  const press = () => {
    if (isCover) tell("This is already the album's cover photo");
    else if (thread.album) void change({ albumId: thread.album, coverForumThreadId: thread.pk });
  };
  return (
    <OkoIconButton
      icon={isCover ? 'star' : 'star-outline'}
      label={isCover ? 'Cover photo' : 'Make it the cover photo'}
      iconColor={isCover ? palette.plan : palette.text}
      containerColor={palette.backdrop}
      size={20}
      onPress={press}
      style={styles.star}
    />
  );
}

function Upvote({ thread }: { thread: ForumThread }) {
  const dispatch = useDispatch();
  // The lookup and the request below name the same object type; they must stay alike, or the
  // button would show the state of one kind of like and send another.
  const hasLiked = useHasLiked(LIKABLE_OBJ_TYPE.THREAD, thread);
  return (
    <UpvoteButton
      hasLiked={hasLiked}
      onPress={isPositive => dispatch(likeObjRequest(thread.pk, LIKABLE_OBJ_TYPE.THREAD, isPositive))}
    />
  );
}

interface Props {
  forumThread: ForumThread;
  style?: StyleProp<ViewStyle>;
}

/** A picture of an album, as a tile. */
export const AlbumFtCell = memo(function AlbumFtCell({ forumThread: thread, style }: Props) {
  const dispatch = useDispatch();
  const bubble = useSelectBubble(thread.bubble);
  // Separates the two controls: the star needs an own picture and the upvote somebody else's, so
  // they never share a tile.
  const isOwn = useCurrentPeepPk() === thread.peep;
  const isElsewhere = useContext(BubbleDetailContext) !== thread.bubble;
  const photo = thread.image_full_url || thread.image_url;
  const label = thread.movie_url ? 'Video' : 'Photo';
  // This return has to stay below the hooks. A thread that turns inactive while its tile is
  // mounted would otherwise change the number of hooks called, which React rejects.
  if (thread._inactive) return null;
  return (
    <PressableButton
      role="article"
      aria-label={label}
      onPress={() => dispatch(openUrl({ url: `zephora://forum_threads/${thread.pk}` }))}
      shouldRasterizeIOS
      renderToHardwareTextureAndroid
      style={[albumStyles.tile, styles.tile, style]}
    >
      {!!photo && <Image source={{ uri: photo }} alt={label} style={StyleSheet.absoluteFill} />}
      <PhotoShade stops={TILE_SHADE} />
      <View style={styles.row}>
        {!!thread.movie_url && <Icon name="play" size={20} color={palette.text} />}
        <View style={styles.filler} />
        {isOwn && <CoverStar thread={thread} />}
      </View>
      <View style={styles.row}>
        <ActivityCell
          count={thread.total_likes}
          iconName={thread.is_marketplace ? ICON_VOUCH_OUTLINE : ICON_UPVOTE_OUTLINE}
        />
        <ActivityCell count={thread.total_comments} iconName={ICON_COMMENT_OUTLINE} />
        {isElsewhere && !!bubble?.icon_url && (
          <Image source={{ uri: bubble.icon_url }} contentFit="contain" style={albumStyles.icon} />
        )}
        <View style={styles.filler} />
        {!isOwn && !thread.is_marketplace && <Upvote thread={thread} />}
      </View>
    </PressableButton>
  );
});

/**
 * With space-between the two rows keep to the top and bottom edges. In each row the filler takes
 * the spare width, so whatever follows it sits at the right.
 */
const styles = StyleSheet.create({
  tile: { justifyContent: 'space-between', padding: 6, borderRadius: 4, backgroundColor: palette.surface },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  filler: { flex: 1 },
  star: { margin: 0 },
});
