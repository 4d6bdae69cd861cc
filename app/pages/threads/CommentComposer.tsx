/*
 * Writes comments for one thread and hands them to the store, which holds them until they are
 * posted or refused. The draft is read once on mounting and written back when the bar pauses.
 * Results return through the store: a posted comment is reported to the parent, while a refused
 * one goes back into the field if that is empty. The answered comment is kept beside the text, so
 * draft, sending and refusal carry both.
 */
import { useEffect, useImperativeHandle, useRef, useState, type Ref } from 'react';
import { Keyboard } from 'react-native';
import { useDispatch, useStore } from 'react-redux';

import { TextInputBar, type TextInputBarHandle } from '../../Components/composer/TextInputBar';
import { nowIso } from '../../foundation/clock';
import { useUpdateEffect } from '../../hooks/renders';
import { useComposerInset } from '../../hooks/useComposerInset';
import { useTSelector } from '../../hooks/useTSelector';
import type { Pk } from '../../state/records';
import type { RichMessage } from '../../state/richMessage';
import type { RootState } from '../../state/rootReducer';
import { keepCommentDraft } from '../../state/slices/commentDrafts';
import { discardComment, sendComment } from '../../state/slices/outgoingComments';
import { CommentReplyWidget } from './CommentReplyWidget';
import { OutgoingComments } from './OutgoingComments';

export interface CommentComposerHandle {
  focus: () => void;
  /**
   * Focuses the field too, and leaves the text that is in it.
   */
  replyTo: (forumCommentId: Pk) => void;
}

interface Props {
  forumThreadPk: Pk;
  /** Gets the top-level comment under which the new one stands, or the new one itself. */
  onPosted: (topLevelPk: Pk) => void;
  ref?: Ref<CommentComposerHandle>;
}

/** Writes comments and answers. A half-written one is there at the next visit. */
export function CommentComposer({ forumThreadPk, onPosted, ref }: Props) {
  const dispatch = useDispatch();
  const store = useStore<RootState>();
  const bar = useRef<TextInputBarHandle>(null);
  // Not a subscription: the drafts that keep writes must not come back into the field while
  // someone is typing.
  const [draft] = useState(() => store.getState().commentDrafts[forumThreadPk]);
  const [replyingTo, setReplyingTo] = useState<Pk | null>(draft?.replyingTo ?? null);

  // Without a message the stored draft is cleared, and the choice of whom to answer goes with it.
  const keep = (message?: RichMessage) =>
    void dispatch(keepCommentDraft({ forumThreadPk, draft: message && { message, replyingTo } }));
  useImperativeHandle(ref, () => ({
    focus: () => bar.current?.focus(),
    replyTo(pk) {
      setReplyingTo(pk);
      bar.current?.focus();
    },
  }));

  const submit = (message: RichMessage) => {
    const createdOn = nowIso();
    // Takes replyingTo along before it is reset below.
    dispatch(sendComment({ forumThreadPk, message, replyingTo, createdOn }));
    // The next one may answer somebody else.
    setReplyingTo(null);
  };
  // One value for all threads, so the effect passes over what was posted in another one.
  const posted = useTSelector(state => state.outgoingComments.lastPosted);
  useUpdateEffect(() => {
    if (posted?.forumThreadPk !== forumThreadPk) return;
    // Whoever writes on, here or elsewhere, still needs it.
    if (bar.current && !bar.current.getRichMessage()) Keyboard.dismiss();
    onPosted(posted.topLevelPk);
  }, [posted]);

  // Gives one refused comment at a time. With two of them, the first goes into the empty field and
  // is discarded; the second is then found, meets a filled field and stays in the list.
  const refused = useTSelector(state =>
    state.outgoingComments.waiting.find(
      comment => comment.forumThreadPk === forumThreadPk && comment.hasFailed && comment.isRefused,
    ),
  );
  // Runs on mounting too, so a comment refused since the last visit is put into the field if no
  // draft is there.
  useEffect(() => {
    // Whoever writes the next one already finds it above the field.
    if (!refused || !bar.current || bar.current.getRichMessage()) return;
    // Text and answered comment are restored together, and the entry is then discarded, or it
    // would stand above the field as well as in it.
    bar.current.setRichMessage(refused.message);
    setReplyingTo(refused.replyingTo);
    dispatch(discardComment(refused));
  }, [dispatch, refused]);

  const inset = useComposerInset();
  return (
    <TextInputBar
      ref={bar}
      onSubmit={submit}
      onPause={keep}
      initialRichMessage={draft?.message}
      topComponent={
        <>
          <OutgoingComments forumThreadPk={forumThreadPk} />
          {replyingTo && (
            <CommentReplyWidget forumCommentId={replyingTo} onPressCancel={() => setReplyingTo(null)} />
          )}
        </>
      }
      style={inset}
    />
  );
}
