/*
 * Draws the row of buttons under a post and carries out what they do. Marketplace posts are
 * vouched for and other posts are upvoted, but both end in the same like request. Commenting is
 * left to the caller, sharing goes to the share screen, and an author may also get a button that
 * adds the post to the bubble's album.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { patchThread } from '../../api/endpoints/forum';
import { triggerHaptic } from '../../foundation/haptics';
import { ICON_COMMENT_OUTLINE } from '../../foundation/icons';
import { LIKABLE_OBJ_TYPE } from '../../foundation/likes';
import { palette } from '../../foundation/theme';
import { useCurrentPeepPk, useHasLiked, useSelectBubble } from '../../hooks/lookups';
import { useAsk } from '../../hooks/useAsk';
import { navigate } from '../../navigation/helpers';
import { openForumThreadShare } from '../../navigation/sharing';
import type { ForumThread, Peep } from '../../state/records';
import { confirmInSnack, enqueueGlobalSnack } from '../../state/slices/globalSnacks';
import { likeObjRequest } from '../../state/slices/requestStatus';
import { Button } from '../Buttons/Button';
import { ThreadCellButton } from './ThreadCellButton';
import { UpvoteButton } from './UpvoteButton';
import { VouchButton } from './VouchButton';

interface Props {
  thread: ForumThread;
  author: Peep;
  onCommentPress: () => void;
}

/**
 * The snack comes after the request is done. A bubble that is not loaded leaves its name out of
 * the text.
 */
function AddToAlbum({ thread }: { thread: ForumThread }) {
  const dispatch = useDispatch();
  const bubble = useSelectBubble(thread.bubble);
  const [patch, isAdding] = useAsk(patchThread, {
    done: () => dispatch(confirmInSnack(`Added post to your ${bubble?.display_name ?? ''} Album!`)),
  });
  return (
    <Button
      text="Add"
      icon="image-plus"
      color={palette.plan}
      compact
      loading={isAdding}
      onPress={() => void patch({ forumThreadPk: thread.pk, inAlbum: true })}
    />
  );
}

export const ThreadActions = memo(function ThreadActions({ thread, author, onCommentPress }: Props) {
  // Whether one has vouched is read from the post itself, with a missing field taken as no, while
  // an upvote is looked up through the hook below.
  const { pk, has_liked: hasVouched = false, is_marketplace: isMarketplace } = thread;
  const dispatch = useDispatch();
  const isOwn = useCurrentPeepPk() === thread.peep;
  const hasUpvoted = useHasLiked(LIKABLE_OBJ_TYPE.THREAD, thread);

  const like = (isPositive: boolean) => dispatch(likeObjRequest(pk, LIKABLE_OBJ_TYPE.THREAD, isPositive));
  // One's own post gets a buzz and a snack, and no request is sent. A new vouch opens a modal with
  // the post's key instead of sending the like from here; taking one back sends it at once.
  const vouch = (isPositive: boolean) => {
    if (isOwn) {
      triggerHaptic('impactMedium');
      dispatch(enqueueGlobalSnack({ text: "You can't vouch for yourself" }));
    } else if (isPositive) navigate('vouchModal', { forumThreadPk: pk });
    else like(false);
  };

  // The album button needs the reader's own post, made in a bubble, with an image and not yet in
  // an album.
  return (
    <View style={styles.bar}>
      <View style={styles.buttons}>
        {isMarketplace ? (
          <VouchButton hasLiked={hasVouched} hasText onPress={vouch} />
        ) : (
          <UpvoteButton hasLiked={hasUpvoted} hasText onPress={like} />
        )}
        <ThreadCellButton icon={ICON_COMMENT_OUTLINE} text="Comment" onPress={onCommentPress} />
        <ThreadCellButton
          icon="share-outline"
          text="Share"
          onPress={() => void openForumThreadShare(thread, author.first_name ?? '')}
        />
      </View>
      {isOwn && !!thread.bubble && !!thread.image_url && !thread.album && <AddToAlbum thread={thread} />}
    </View>
  );
});

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    // On a narrow screen the last button gets a line of its own.
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    marginHorizontal: 12,
    minHeight: 48,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: palette.divider,
  },
  buttons: { flexGrow: 1, flexDirection: 'row', justifyContent: 'space-around', gap: 4 },
});
