/*
 * Shows the comments of one post that are still being sent or have failed, above which the
 * thread's own comments go on as usual. OutgoingComments picks them from the store's waiting list
 * and leaves out those that hasArrived finds among the loaded comments. Outgoing draws one of them
 * and dispatches a new attempt or its removal. Hiding a comment that has arrived changes nothing
 * in the store.
 */
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { addressed } from '../../api/comments';
import { Button } from '../../Components/Buttons/Button';
import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { Image } from '../../Components/media/Image';
import { type } from '../../foundation/type';
import { useTSelector } from '../../hooks/useTSelector';
import { isShallowEqual } from '../../state/equality';
import type { Pk } from '../../state/records';
import type { RootState } from '../../state/rootReducer';
import { discardComment, sendComment, type OutgoingComment } from '../../state/slices/outgoingComments';

/**
 * Three states: being posted, with no buttons; failed, with "Try again" and discard; failed and
 * too late, with discard alone. isTooLate affects the buttons and the status only once hasFailed
 * is set.
 */
function Outgoing({ comment }: { comment: OutgoingComment }) {
  const dispatch = useDispatch();
  const { message, hasFailed, isTooLate } = comment;
  return (
    <View style={styles.row}>
      {!!message.imageUri && <Image source={{ uri: message.imageUri }} alt="" style={styles.picture} />}
      <View style={styles.texts}>
        {/* What can't be posted here can still be read and copied. */}
        {!!message.text && (
          <Text style={type.detail} numberOfLines={isTooLate ? undefined : 1} selectable={isTooLate}>
            {message.text}
          </Text>
        )}
        <Text role="status" style={type.caption}>
          {!hasFailed ? 'Posting…' : isTooLate ? 'Not posted: what it answers was removed' : 'Not posted'}
        </Text>
      </View>
      {hasFailed && (
        <>
          {!isTooLate && (
            <Button mode="text" text="Try again" onPress={() => dispatch(sendComment(comment))} />
          )}
          <OkoIconButton
            icon="close"
            label="Discard comment"
            onPress={() => dispatch(discardComment(comment))}
          />
        </>
      )}
    </View>
  );
}

/** A comment whose answer got lost stands among the others all the same. */
function hasArrived(state: RootState, { forumThreadPk, message, replyingTo, createdOn }: OutgoingComment) {
  const { entities, user } = state;
  // The parent has to be worked out first, because an answer is listed in its parent's
  // child_comments and not in the thread's comments.
  const { parentCommentId, text } = addressed(message, replyingTo, state);
  const row = parentCommentId
    ? entities.forumComments.get(parentCommentId)?.child_comments
    : entities.forumThreads.get(forumThreadPk)?.comments;
  // Counts as arrived if the author and the trimmed words agree and it is newer than the waiting
  // one. Without the comparison of times, an earlier "Thanks!" by the same user would hide a
  // second one still on its way. An id without a record has no time and so can't match. Two
  // comments without text, such as bare pictures, agree in their words.
  return !!row?.some(pk => {
    const { peep, message: words, created_on: arrivedOn = '' } = entities.forumComments.get(pk) ?? {};
    return peep === user.vxPk && (words?.trim() ?? '') === text.trim() && arrivedOn > createdOn;
  });
}

/** The user's comments on a post that the server has not taken yet. */
export function OutgoingComments({ forumThreadPk }: { forumThreadPk: Pk }) {
  // filter builds a new array on each run; comparing the items spares a render when the same
  // comments are still waiting.
  const waiting = useTSelector(
    state =>
      state.outgoingComments.waiting.filter(
        comment => comment.forumThreadPk === forumThreadPk && !hasArrived(state, comment),
      ),
    isShallowEqual,
  );
  return (
    // An iPhone's status bar would lead to the top of neither this nor the comments.
    <ScrollView scrollsToTop={false} keyboardShouldPersistTaps="handled" style={styles.list}>
      {waiting.map(comment => (
        <Outgoing key={comment.createdOn} comment={comment} />
      ))}
    </ScrollView>
  );
}

/**
 * A row is at least 48 high, so about three fit into the list's 150 before it scrolls. flexGrow 0
 * replaces the ScrollView's own growing, so a single row doesn't claim the whole height.
 */
const styles = StyleSheet.create({
  /** However many wait, the field stays in sight. */
  list: { flexGrow: 0, maxHeight: 150 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 48, paddingHorizontal: 12 },
  picture: { width: 36, height: 36, borderRadius: 4 },
  texts: { flex: 1 },
});
