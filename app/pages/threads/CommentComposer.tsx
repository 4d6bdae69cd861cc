import { useImperativeHandle, useLayoutEffect, useRef, useState, type Ref } from 'react';
import { Keyboard, StyleSheet, Text } from 'react-native';
import { useDispatch, useStore } from 'react-redux';

import { postComment } from '../../api/endpoints/forum';
import { TextInputBar, type TextInputBarHandle } from '../../Components/composer/TextInputBar';
import { refusalReason } from '../../foundation/errors';
import { type } from '../../foundation/type';
import { isBlank } from '../../foundation/visibleText';
import { useAsk } from '../../hooks/useAsk';
import { useComposerInset } from '../../hooks/useComposerInset';
import { syncEntities } from '../../state/entities';
import type { Pk } from '../../state/records';
import type { RootState } from '../../state/rootReducer';
import { keepCommentDraft } from '../../state/slices/commentDrafts';
import type { RichMessage } from '../../state/slices/privateMessages';
import { addressed, countNewComment } from './answers';
import { CommentReplyWidget } from './CommentReplyWidget';

export interface CommentComposerHandle {
  focus: () => void;
  replyTo: (forumCommentId: Pk) => void;
}

interface Props {
  forumThreadPk: Pk;
  /** Gets the top-level comment under which the new one stands, or the new one itself. */
  onPosted: (topLevelPk: Pk) => void;
  ref?: Ref<CommentComposerHandle>;
}

const isEmpty = ({ text, imageUri }: RichMessage) => isBlank(text) && !imageUri;

/** Writes comments and answers. What could not be posted comes back, here or at the next visit. */
export function CommentComposer({ forumThreadPk, onPosted, ref }: Props) {
  const dispatch = useDispatch();
  const store = useStore<RootState>();
  const bar = useRef<TextInputBarHandle>(null);
  const [draft, setDraft] = useState(() => store.getState().commentDrafts[forumThreadPk]);
  // A bar reads its first text once; another key gives it another one.
  const [barKey, setBarKey] = useState(0);
  const [replyingTo, setReplyingTo] = useState<Pk | null>(draft?.replyingTo ?? null);
  const [post, isPosting] = useAsk(postComment, {
    failed: error => `Your comment couldn’t be posted. ${refusalReason(error) || 'It is still here.'}`,
  });

  const latestTarget = useRef(replyingTo);
  const unsent = useRef<{ message: RichMessage; replyingTo: Pk | null }>(undefined);
  useLayoutEffect(() => {
    latestTarget.current = replyingTo;
  });
  useLayoutEffect(
    () => () => {
      const message = bar.current?.getRichMessage();
      const kept =
        message && !isEmpty(message) ? { message, replyingTo: latestTarget.current } : unsent.current;
      dispatch(keepCommentDraft({ forumThreadPk, draft: kept }));
    },
    [dispatch, forumThreadPk],
  );
  useImperativeHandle(ref, () => ({
    focus: () => bar.current?.focus(),
    replyTo(pk) {
      setReplyingTo(pk);
      bar.current?.focus();
    },
  }));

  const submit = async (message: RichMessage) => {
    unsent.current = { message, replyingTo };
    const before = store.getState();
    const addressee = addressed(message, replyingTo, before);
    const answer = await post({
      forumThreadPk,
      ...addressee,
      imageUri: message.imageUri,
      movieUri: message.movieUri,
      movieType: message.movieType,
    });
    if (answer) {
      unsent.current = undefined;
      const entities = countNewComment([before, store.getState()], forumThreadPk, addressee.parentCommentId);
      dispatch(syncEntities({ response: { entities } }));
      dispatch(keepCommentDraft({ forumThreadPk }));
      const next = bar.current?.getRichMessage();
      // Whoever writes on, here or elsewhere, still needs it.
      if (next && isEmpty(next)) Keyboard.dismiss();
      // By now the next comment may answer somebody else.
      setReplyingTo(target => (target === replyingTo ? null : target));
      onPosted(
        store.getState().entities.forumComments.get(answer.result)?.parent_comment_id ?? answer.result,
      );
      return;
    }
    const written = bar.current?.getRichMessage();
    if (!bar.current) dispatch(keepCommentDraft({ forumThreadPk, draft: unsent.current }));
    else if (written && isEmpty(written)) {
      setDraft(unsent.current);
      setBarKey(barKey + 1);
    }
    // The next comment may be half written by now.
    else bar.current.focus([message.text, written?.text].filter(Boolean).join('\n'));
  };

  const inset = useComposerInset();
  return (
    <TextInputBar
      key={barKey}
      ref={bar}
      onSubmit={message => void submit(message)}
      initialRichMessage={draft?.message}
      topComponent={
        isPosting ? (
          <Text role="status" style={styles.posting}>
            Posting…
          </Text>
        ) : (
          replyingTo && (
            <CommentReplyWidget forumCommentId={replyingTo} onPressCancel={() => setReplyingTo(null)} />
          )
        )
      }
      style={inset}
    />
  );
}

const styles = StyleSheet.create({ posting: { ...type.detail, paddingHorizontal: 12, paddingVertical: 8 } });
