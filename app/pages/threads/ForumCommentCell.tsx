/*
 * Draws one comment of a post with its author, text, picture and upvotes, and below it the replies
 * that are known. ForumCommentCell and Replies call each other, but a reply is drawn with
 * isChildComment, which draws no Replies of its own, so the nesting ends after one level. Replies
 * starts from the ids that the comment carries and asks the server for further pages once the
 * reader wants more. Taps are handed up with the comment's pk, while upvotes go straight to the
 * store.
 */
import { memo, useState } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { PressableButton } from '../../Components/Buttons/PressableButton';
import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { staysWhileHeld } from '../../Components/Buttons/staysWhileHeld';
import { SLOP_BELOW } from '../../Components/Buttons/TouchArea';
import { CroppedPhotoLinked } from '../../Components/media/CroppedPhoto';
import { Icon } from '../../Components/media/Icon';
import { Image } from '../../Components/media/Image';
import { AccessLevelBadge } from '../../Components/peeps/AccessLevelBadge';
import { PeepName } from '../../Components/peeps/PeepName';
import { LinkingText } from '../../Components/texts/LinkingText';
import { TimeAgoText } from '../../Components/texts/TimeAgoText';
import { UpvoteButton } from '../../Components/threads/UpvoteButton';
import { LIKABLE_OBJ_TYPE } from '../../foundation/likes';
import { WIDEST_POST } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { nounString } from '../../foundation/wording';
import { useHasLiked, useRecord, useSelectPeep } from '../../hooks/lookups';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import { useShowPhotoViewer } from '../../hooks/useShowPhotoViewer';
import { useTSelector } from '../../hooks/useTSelector';
import { opens } from '../../navigation/helpers';
import { isMod } from '../../state/accessLevels';
import { isShallowEqual } from '../../state/equality';
import type { ForumComment, Pk } from '../../state/records';
import { likeObjRequest } from '../../state/slices/requestStatus';

/**
 * Shared by the padding of styles.replies and the width reckoned in CommentMedia: if one changed
 * without the other, a wide picture in a reply would no longer fit its row.
 */
const INDENT = 50;
const MEDIA_HEIGHT = 150;
/** The author's photo, the upvote button and the space around them. */
const BESIDE_MEDIA = 106;
/**
 * A constant outside the component stays the same object from one render to the next.
 */
const REPLY_PAGE = { limit: 6 };

/**
 * Both take the pk, so a list can give the same functions to its rows and memo can skip those that
 * didn't change. Without onPressReply the "Reply" link isn't drawn; without onPress a tap on the
 * row does nothing.
 */
interface Handlers {
  onPress?: (pk: Pk) => void;
  onPressReply?: (pk: Pk) => void;
}

/**
 * Drawn just for comments with image_full_url. That image is also the still under a video's play
 * icon; movie_url adds the icon and changes the spoken label.
 */
function CommentMedia({ comment, isChild }: { comment: ForumComment; isChild: boolean }) {
  const { image_full_url: imageUrl, movie_url: videoUrl, aspect_ratio } = comment;
  // The radius of 8 repeats that of styles.media, from which the viewer opens.
  const { showPhotoViewer, photoViewerSourceRef } = useShowPhotoViewer({
    imageUrl,
    videoUrl,
    fromBorderRadius: 8,
  });
  // A ratio that is missing or 0 counts as a square, which also keeps the division below from
  // failing.
  const ratio = aspect_ratio || 1;
  // What a row leaves for the picture. In a window 390 wide, if WIDEST_POST is no less, a reply
  // has 390 - 106 - 50 = 234.
  const room = Math.min(useWindowDimensions().width, WIDEST_POST) - BESIDE_MEDIA - (isChild ? INDENT : 0);
  // The picture is 150 high unless that makes it too wide; then the width gives way and the height
  // follows it. With room for 234, a ratio of 1.5 gives 225 by 150, while a ratio of 2 would need
  // 300 and so becomes 234 by 117.
  const width = Math.min(MEDIA_HEIGHT * ratio, room);
  return (
    <PressableOpacity
      ref={photoViewerSourceRef}
      aria-label={videoUrl ? 'Open video' : 'Open photo'}
      onPress={showPhotoViewer}
      style={[styles.media, { width, height: width / ratio }]}
    >
      <Image source={{ uri: imageUrl ?? undefined }} style={StyleSheet.absoluteFill} />
      {!!videoUrl && (
        <View style={styles.video}>
          <Icon name="play" size={36} color="white" />
        </View>
      )}
    </PressableOpacity>
  );
}

/**
 * A record without the active field counts as there; just an explicit false hides it. The type
 * predicate lets callers use the comment without further null checks.
 */
const isThere = (comment?: ForumComment | null): comment is ForumComment =>
  !!comment && !comment._inactive && comment.active !== false;

/**
 * Either sign is enough, as the count may be absent while reply ids are known, or the other way
 * round.
 */
const isAnswered = ({ child_comments, num_child_comments }: ForumComment) =>
  !!num_child_comments || !!child_comments?.length;

/** The answers that are known, and the way to the others. */
function Replies({ comment, ...handlers }: Handlers & { comment: ForumComment }) {
  const { pk, child_comments: known = [], num_child_comments: numAll = 0 } = comment;
  const [isExpanded, setIsExpanded] = useState(false);
  // The path is null until showMore sets isExpanded, so up to then the replies come from the
  // comment itself.
  const feed = useFeedFetch(isExpanded ? `/forum_comments/${pk}/child_comments` : null, REPLY_PAGE);
  // A reply may be both in the feed and among the known ids; the Set keeps it once, and React
  // needs the keys below to be unique. Number makes the feed's ids comparable with the known ones.
  // The result is a new array on each run, hence isShallowEqual, which compares the items instead.
  const shown = useTSelector(
    ({ entities }) =>
      [...new Set([...feed.items.map(({ id }) => Number(id)), ...known])]
        .filter(reply => isThere(entities.forumComments.get(reply)))
        .toSorted((a, b) => a - b),
    isShallowEqual,
  );
  const isLoading = feed.refreshing || feed.isFetchingMore;
  // Before expanding, the server's count is the sole hint of more; afterwards the feed knows. A
  // failed feed keeps the button, since pressing it is the way to try again.
  const hasMore = isExpanded ? feed.hasMoreData || !!feed.error : numAll > shown.length;
  // With 10 replies counted and 3 shown the button says "Show 7 more replies". The count can lag
  // behind what is shown, so the difference stops at 0, and then the button leaves the number out.
  const numOthers = Math.max(0, numAll - shown.length);
  // The first press just sets the path of the feed. Later ones ask for the next page, or for the
  // first again if the feed failed and knows of no more data.
  const showMore = () => {
    if (!isExpanded) setIsExpanded(true);
    else if (feed.error && !feed.hasMoreData) feed.fetchFeedInitial();
    else feed.fetchFeedNext();
  };
  return (
    <View style={styles.replies}>
      {shown.map(reply => (
        <ForumCommentCell key={reply} forumCommentId={reply} isChildComment {...handlers} />
      ))}
      {(hasMore || isLoading) && (
        <PressableOpacity onPress={isLoading ? undefined : showMore} style={styles.more}>
          <View style={styles.rule} />
          <Text style={type.caption}>
            {isLoading
              ? 'loading...'
              : `Show ${numOthers ? `${numOthers} ` : ''}more ${numOthers === 1 ? 'reply' : 'replies'}`}
          </Text>
        </PressableOpacity>
      )}
    </View>
  );
}

interface Props extends Handlers {
  forumCommentId: Pk;
  /** Stands under the comment that it answers. */
  isChildComment?: boolean;
}

/** A comment with its answers. */
export const ForumCommentCell = memo(function ForumCommentCell({
  forumCommentId,
  isChildComment = false,
  onPress,
  onPressReply,
}: Props) {
  // The hooks stand before the early return because React needs the same hooks in the same order
  // on each render, whether the comment is there or not.
  const dispatch = useDispatch();
  const comment = useRecord('forumComments', forumCommentId);
  const author = useSelectPeep(comment?.peep);
  // The bare pk stands in while the record is missing, so that the hook still gets an object to
  // look up.
  const hasLiked = useHasLiked(LIKABLE_OBJ_TYPE.COMMENT, comment ?? { pk: forumCommentId });
  // Whoever was blocked takes along what they wrote.
  if (!isThere(comment) || author?._inactive) return null;
  const { pk, message, num_likes: numLikes, bubble_access_level: level, created_on: createdOn } = comment;
  // Replies get a smaller photo; half of the size as radius makes it round.
  const size = isChildComment ? 30 : 40;
  // The parameters of the 'likes' screen, which uses the type to tell a comment's pk from a
  // thread's.
  const likes = { likableObjType: LIKABLE_OBJ_TYPE.COMMENT, likableObjPk: pk };
  return (
    <View>
      <PressableButton role="article" {...staysWhileHeld} onPress={() => onPress?.(pk)} style={styles.row}>
        {author && (
          <CroppedPhotoLinked
            photo={author.photos?.[0]}
            linkedPeepPk={author.pk}
            referrer={`ForumComment|${pk}`}
            style={{ width: size, height: size, borderRadius: size / 2 }}
          />
        )}
        <View style={styles.texts}>
          {author && (
            <View style={styles.name}>
              <PeepName
                peep={author}
                fontSize={14}
                handleFontSize={13}
                numberOfLines={1}
                style={styles.shrinks}
              />
              {level && isMod(level) && <AccessLevelBadge accessLevel={level} />}
            </View>
          )}
          {!!message && (
            <LinkingText linkifyHandles style={type.body}>
              {message}
            </LinkingText>
          )}
          {!!comment.image_full_url && <CommentMedia comment={comment} isChild={isChildComment} />}
          <View style={styles.foot}>
            {createdOn && <TimeAgoText timeIso={createdOn} short style={type.caption} />}
            {!!numLikes && (
              <PressableOpacity hitSlop={SLOP_BELOW} {...opens('likes', likes)}>
                <Text style={type.caption}>
                  {numLikes} {nounString('upvote', numLikes)}
                </Text>
              </PressableOpacity>
            )}
            {onPressReply && (
              <PressableOpacity hitSlop={SLOP_BELOW} onPress={() => onPressReply(pk)}>
                <Text style={[type.caption, styles.reply]}>Reply</Text>
              </PressableOpacity>
            )}
          </View>
        </View>
        <UpvoteButton
          hasLiked={hasLiked}
          onPress={isPositive => dispatch(likeObjRequest(pk, LIKABLE_OBJ_TYPE.COMMENT, isPositive))}
        />
      </PressableButton>
      {/* Most comments have no answers, and a list for them is not free. */}
      {!isChildComment && isAnswered(comment) && (
        <Replies comment={comment} onPress={onPress} onPressReply={onPressReply} />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 10, paddingHorizontal: 12, paddingVertical: 8 },
  texts: { flex: 1, gap: 4 },
  name: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  shrinks: { flexShrink: 1 },
  media: { overflow: 'hidden', borderRadius: 8, backgroundColor: palette.surfaceAlt },
  video: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.3)',
  },
  foot: { flexDirection: 'row', alignItems: 'center', gap: 16, minHeight: 24 },
  reply: { fontWeight: '600' },
  replies: { paddingLeft: INDENT },
  more: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 44, paddingLeft: 12 },
  rule: { width: 32, height: StyleSheet.hairlineWidth, backgroundColor: palette.textMedium },
});
