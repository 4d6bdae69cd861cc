import { useCallback, useEffect, useRef, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';

import { fetchSingleThread } from '../../api/endpoints/forum';
import { Button } from '../../Components/Buttons/Button';
import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { Navbar } from '../../Components/frame/Navbar';
import { RecordPage } from '../../Components/frame/RecordPage';
import { ActivityFooter } from '../../Components/lists/ActivityFooter';
import { OkoList, type OkoListHandle } from '../../Components/lists/OkoList';
import { Outlines } from '../../Components/lists/Outlines';
import { ForumThreadCell } from '../../Components/threads/ForumThreadCell';
import { REMOVED } from '../../foundation/errors';
import { EMPTY_ARRAY } from '../../foundation/frozen';
import { ICON_SHARE } from '../../foundation/icons';
import { commonStyles } from '../../foundation/styles';
import { useOnAppForeground } from '../../hooks/appState';
import { onceUncovered } from '../../hooks/keyboard';
import { useIsDevTeam, useRecord, useSelectBubble, useSelectPeep, useSelectPlan } from '../../hooks/lookups';
import { useEachMinute } from '../../hooks/present';
import { useOnReturn, useUpdateEffect } from '../../hooks/renders';
import { useCloseScreen } from '../../hooks/useCloseScreen';
import { useEffectEvent } from '../../hooks/useEffectEvent';
import { useRecordFetch } from '../../hooks/useRecordFetch';
import { useMemoSelector, useTSelector } from '../../hooks/useTSelector';
import { navigate } from '../../navigation/helpers';
import type { ScreenProps } from '../../navigation/screenProps';
import { openForumThreadShare } from '../../navigation/sharing';
import type { ForumThread, Peep, Pk } from '../../state/records';
import { makeSelectPbForBubblePk } from '../../state/selectors/memberships';
import { CommentActionModal } from './CommentActionModal';
import { CommentComposer, type CommentComposerHandle } from './CommentComposer';
import { ForumCommentCell } from './ForumCommentCell';
import { ThreadMoreButton } from './ThreadMoreButton';
import { useComments } from './useComments';

interface Target {
  /** Of a comment that answers none. */
  pk: Pk;
  /** The newest answer stands at its end. */
  part?: 'end';
}

/** The list needs a moment for what has just come. */
const SCROLL_DELAY_MS = 200;
/** The slowest answer takes no longer. */
const REMEMBERED_MS = 35_000;

function useTitle(thread?: ForumThread | null): string {
  const author = useSelectPeep(thread?.peep);
  const bubble = useSelectBubble(thread?.bubble);
  const plan = useSelectPlan(thread?.plan);
  if (thread?.bubble_suggestion) return 'Event Request';
  if (!thread || !author) return '';
  const place = thread.plan ? plan?.name : thread.bubble ? bubble?.display_name : 'Zephora Local';
  return `${author.first_name}'s post${place ? ` to ${place}` : ''}`;
}

/** A removed post closes its page, and says why. */
function useLeaveWhenGone(isGone: boolean, author: Peep | null) {
  const close = useCloseScreen();
  const [authorAtFirst] = useState(author);
  // Whoever has just upvoted or answered it reads so in a line, which may be over before the page itself hears of it.
  const isTelling = useTSelector(({ globalSnacks }) =>
    globalSnacks.snacks.some(({ text }) => text.endsWith(REMOVED)),
  );
  const toldAt = useRef(-Infinity);
  useEffect(() => {
    if (isTelling) toldAt.current = performance.now();
  }, [isTelling]);
  const leave = useEffectEvent(() => {
    const isTold = performance.now() - toldAt.current < REMEMBERED_MS;
    // Whoever has just blocked its author knows why it is gone.
    const wasBlocked = author?._inactive && !authorAtFirst?._inactive;
    if (close() && !isTold && !wasBlocked)
      navigate('tutorialModal', { title: '🧐', text: "This post doesn't exist or was removed" });
  });
  useEffect(() => {
    if (isGone) leave();
  }, [isGone]);
}

/** One post with all that people say to it. */
export default function ThreadDetailPage({ route }: ScreenProps<'threadDetail'>) {
  const { forumThreadPk } = route.params;
  const thread = useRecord('forumThreads', forumThreadPk);
  const author = useSelectPeep(thread?.peep);
  const isStaff = useIsDevTeam();
  const membership = useMemoSelector(makeSelectPbForBubblePk, { bubbleId: thread?.bubble });
  const canMod = isStaff || !!membership?.can_moderate;
  const fetch = useRecordFetch(fetchSingleThread, { forumThreadPk });
  const comments = useComments(forumThreadPk, thread);
  const pks = thread?.comments ?? EMPTY_ARRAY;
  const [actedOn, setActedOn] = useState<Pk | null>(null);
  const list = useRef<OkoListHandle>(null);
  const composer = useRef<CommentComposerHandle>(null);
  // One that was gone earlier may be back.
  useLeaveWhenGone(!!thread?._inactive && fetch.isAnswered, author);

  // Until a finger moves the list, it follows: pages that load later stand above one's own new comment.
  const [target, setTarget] = useState<Target>();
  const reached = useRef<Target>(undefined);
  const index = target ? pks.indexOf(target.pk) : -1;
  useEffect(() => {
    if (!target || index < 0) return undefined;
    const timer = setTimeout(() => {
      // Others' comments load right after one's own, and a list that still glides would end where that stood before.
      const glides = target.part !== 'end' && reached.current !== target;
      list.current?.scrollToIndex(index, target.part, glides);
      reached.current = target;
    }, SCROLL_DELAY_MS);
    return () => clearTimeout(timer);
  }, [target, index]);
  // Android's keyboard comes later than that, over the last rows, which only then can scroll out of its way.
  useEffect(() => {
    const aimAgain = () => setTarget(now => now && { ...now });
    const subscription = Keyboard.addListener('keyboardDidShow', aimAgain);
    return () => subscription.remove();
  }, []);

  const reply = useCallback((pk: Pk) => {
    composer.current?.replyTo(pk);
    setTarget({ pk });
  }, []);
  const write = useCallback(() => {
    composer.current?.focus();
    if (pks.length > 0) setTarget({ pk: pks[pks.length - 1] });
  }, [pks]);
  const renderItem = useCallback(
    ({ item }: { item: Pk }) => (
      <ForumCommentCell forumCommentId={item} onPress={setActedOn} onPressReply={reply} />
    ),
    [reply],
  );
  const refresh = () => {
    fetch.tryAgain();
    comments.lookAgain();
  };
  // A notice about a post that is open leads here again.
  useUpdateEffect(refresh, [route.params]);
  useOnReturn(comments.lookAgain);
  useOnAppForeground(comments.lookAgain);
  // Only some readers get notices of what others write.
  useEachMinute(comments.lookQuietly);

  return (
    <RecordPage
      record={thread}
      fetch={fetch}
      outlines={<Outlines of="posts" />}
      navbar={
        <Navbar title={useTitle(thread)}>
          {thread && author && (
            <OkoIconButton
              icon={ICON_SHARE}
              label="Share"
              onPress={() => void openForumThreadShare(thread, author.first_name ?? '')}
            />
          )}
          <ThreadMoreButton forumThreadPk={forumThreadPk} canMod={canMod} />
        </Navbar>
      }
    >
      {() => (
        <View style={commonStyles.column} onTouchMove={() => setTarget(undefined)}>
          <OkoList
            ref={list}
            data={pks}
            renderItem={renderItem}
            keyExtractor={String}
            estimatedItemSize={96}
            onRefresh={refresh}
            onEndReached={comments.fetchMore}
            onViewableItemsChanged={comments.noteRead}
            dismissKeyboardOnScroll
            ListHeaderComponent={
              <ForumThreadCell forumThreadPk={forumThreadPk} inDetail onCommentPress={write} />
            }
            ListFooterComponent={
              comments.hasFailed ? (
                <Button
                  mode="text"
                  text="Comments couldn’t be loaded. Try again"
                  onPress={comments.retry}
                  style={styles.retry}
                />
              ) : (
                <ActivityFooter animating={comments.isFetching} />
              )
            }
          />
          <CommentComposer
            ref={composer}
            forumThreadPk={forumThreadPk}
            onPosted={pk => {
              setTarget({ pk, part: 'end' });
              comments.lookAgain();
            }}
          />
          <CommentActionModal
            forumThreadPk={forumThreadPk}
            forumCommentId={actedOn}
            isParentOwner={canMod}
            onPressReply={pk => {
              setActedOn(null);
              onceUncovered(() => reply(pk));
            }}
            onDismiss={() => setActedOn(null)}
          />
        </View>
      )}
    </RecordPage>
  );
}

const styles = StyleSheet.create({
  retry: { margin: 12 },
});
