/*
 * Draws one post: who wrote it and where, its text and media, its numbers and its buttons. The
 * cell gets a key and looks up the post and then its author in the store, and draws nothing until
 * both are there and active. The parts below it receive these loaded records and look up just what
 * else they need. Taps leave through the store as URLs to open, apart from the list of likers,
 * which is navigated to directly.
 */
import { memo, useCallback, useContext } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { BubbleDetailContext } from '../../foundation/contexts';
import { LIKABLE_OBJ_TYPE } from '../../foundation/likes';
import { peepPlaceString } from '../../foundation/places';
import { WIDEST_POST } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { countString, nounString } from '../../foundation/wording';
import { useRecord, useSelectBubble, useSelectPeep, useSelectPlan } from '../../hooks/lookups';
import { navigate } from '../../navigation/helpers';
import { isMod } from '../../state/accessLevels';
import { openUrl } from '../../state/navigationActions';
import type { ForumThread, Peep, Pk } from '../../state/records';
import { PressableButton } from '../Buttons/PressableButton';
import { PressableOpacity } from '../Buttons/PressableOpacity';
import { staysWhileHeld } from '../Buttons/staysWhileHeld';
import { SLOP_BELOW } from '../Buttons/TouchArea';
import { Icon } from '../media/Icon';
import { AccessLevelBadge } from '../peeps/AccessLevelBadge';
import { PeepAvatar } from '../peeps/PeepAvatar';
import { PeepName } from '../peeps/PeepName';
import { LinkingText } from '../texts/LinkingText';
import { TextLink } from '../texts/TextLink';
import { TimeAgoText } from '../texts/TimeAgoText';
import { ThreadActions } from './ThreadActions';
import { ThreadMedia } from './ThreadMedia';

/**
 * The cell checks both records before it draws a part, so the parts need no test for missing ones.
 */
interface PartProps {
  thread: ForumThread;
  author: Peep;
}

/**
 * Gives the handler that opens the author's page. The referrer names the post, as in
 * "ForumThread|12", and the bubble is added just when the post has one, since spreading an empty
 * value adds no key.
 */
function useOpenAuthor({ pk, peep, bubble }: ForumThread) {
  const dispatch = useDispatch();
  const params = { referrer: `ForumThread|${pk}`, ...(bubble && { bubblePk: bubble }) };
  return () => dispatch(openUrl({ url: `zephora://peeps/${peep}`, params }));
}

/** Where the post was made, unless its reader is there already. */
function Destination({ thread }: { thread: ForumThread }) {
  const dispatch = useDispatch();
  // Both lookups run whatever the post has, because hooks must be called in the same order on each
  // render; the early returns come after them.
  const bubble = useSelectBubble(thread.bubble);
  const plan = useSelectPlan(thread.plan);
  const bubbleOfScreen = useContext(BubbleDetailContext);
  // A post of a plan names its plan even on the screen of its own bubble. Outside a bubble's
  // screen the context is empty and the destination is shown.
  if (!thread.plan && bubbleOfScreen && thread.bubble === bubbleOfScreen) return null;
  // The plan goes before the bubble, so a post that has both says "in" and the plan's name. A post
  // with neither belongs to the local feed, whose name is fixed.
  const [word, name, url] = thread.plan
    ? ['in', plan?.name, `zephora://plans/${thread.plan}`]
    : thread.bubble
      ? ['to', bubble?.display_name, `zephora://bubbles/${thread.bubble}`]
      : ['to', 'Zephora Local', 'zephora://zephora_local'];
  // The plan or bubble may not be loaded yet; then the word "to" or "in" must not stand alone.
  if (!name) return null;
  return (
    <Text numberOfLines={1} style={styles.titleText}>
      <Text style={styles.quiet}>{word} </Text>
      <TextLink style={styles.destination} onPress={() => dispatch(openUrl({ url }))}>
        {name}
      </TextLink>
    </Text>
  );
}

function Head({ thread, author }: PartProps) {
  const openAuthor = useOpenAuthor(thread);
  const place = peepPlaceString(author, true);
  // The level may be absent, and the badge is drawn just for levels that count as a moderator's.
  const level = thread.bubble_access_level;
  return (
    <View style={styles.head}>
      <PeepAvatar peep={author} onPress={openAuthor} innerRingColor={palette.surface} />
      <View style={styles.title}>
        <View style={styles.titleLines}>
          <PeepName peep={author} numberOfLines={1} style={styles.titleText} onPress={openAuthor} />
          <Destination thread={thread} />
        </View>
        <View style={styles.place} pointerEvents="none">
          {level && isMod(level) && <AccessLevelBadge accessLevel={level} style={styles.badge} />}
          {!!place && (
            <>
              <Icon name="map-marker" size={14} color={palette.textMedium} />
              <Text numberOfLines={1} style={[styles.small, styles.shrinking]}>
                {place}
              </Text>
            </>
          )}
        </View>
      </View>
      {thread.is_marketplace && <Icon name="storefront-outline" size={32} color={palette.marketplace} />}
    </View>
  );
}

/**
 * A count of zero leaves a falsy entry that the filter drops, so no likes and one comment give the
 * comment part alone, without a leading space. Likes are called vouches in the marketplace.
 */
function countsOf({ total_likes: likes, total_comments: comments, is_marketplace }: ForumThread): string {
  const liked = is_marketplace ? nounString('vouch', likes, 'es') : nounString('upvote', likes);
  return [likes && `${likes} ${liked}`, comments && `${comments} ${nounString('comment', comments)}`]
    .filter(Boolean)
    .join(' ');
}

function Counts({ thread }: { thread: ForumThread }) {
  return <Text style={styles.counts}>{countsOf(thread)}</Text>;
}

/** Leads to the people behind the number. */
function Likers({ thread }: { thread: ForumThread }) {
  // The empty view holds the left place in the row. Without it, the space between the two children
  // would be gone and the origin would move to the left edge.
  if (!thread.total_likes) return <View />;
  const openLikes = () =>
    navigate('likes', { likableObjType: LIKABLE_OBJ_TYPE.THREAD, likableObjPk: thread.pk });
  return (
    <PressableOpacity onPress={openLikes} hitSlop={SLOP_BELOW}>
      <Text style={styles.counts}>
        <Text style={styles.strong}>{countString(thread.total_likes, '', 'people', 'person')} </Text>
        {thread.is_marketplace ? 'vouched for' : 'upvoted'} this
      </Text>
    </PressableOpacity>
  );
}

/**
 * A requested bubble has no head in the cell, so its author is named here instead of the time. The
 * hook stays above the branch to run on each render.
 */
function Origin({ thread, author }: PartProps) {
  const openAuthor = useOpenAuthor(thread);
  // As with the likers, an empty view keeps two children in the row when the time is unknown.
  if (!thread.bubble_suggestion)
    return thread.created_on ? <TimeAgoText timeIso={thread.created_on} style={styles.small} /> : <View />;
  return (
    <Text numberOfLines={1} style={[styles.small, styles.shrinking]}>
      Requested by <PeepName peep={author} onPress={openAuthor} />
    </Text>
  );
}

interface Props {
  forumThreadPk: Pk;
  /** Heads the post's own page, which has no reason to open it again. */
  inDetail?: boolean;
  /**
   * Left out, the comment button opens the post's page.
   */
  onCommentPress?: () => void;
}

/** A post with all that can be done with it. */
export const ForumThreadCell = memo(function ForumThreadCell({
  forumThreadPk,
  inDetail = false,
  onCommentPress,
}: Props) {
  const dispatch = useDispatch();
  const thread = useRecord('forumThreads', forumThreadPk);
  // The post may still be missing here, yet the hook has to run, so it is asked with an undefined
  // key.
  const author = useSelectPeep(thread?.peep);
  // Kept the same between renders, as a new function would make the memoized action bar render
  // again.
  const openThread = useCallback(
    () => dispatch(openUrl({ url: `zephora://forum_threads/${forumThreadPk}` })),
    [dispatch, forumThreadPk],
  );
  // An inactive author hides the post as well. This return must stay below the hooks.
  if (!thread || thread._inactive || !author || author._inactive) return null;

  // A requested bubble shows its name in place of head, message and media, while the numbers and
  // buttons below are shared by both kinds. The double negations keep an empty string from being
  // rendered outside a Text, which React Native does not allow.
  return (
    <PressableButton
      role="article"
      aria-label={`Post by ${author.first_name}`}
      {...staysWhileHeld}
      onPress={inDetail ? undefined : openThread}
      style={styles.cell}
    >
      {thread.bubble_suggestion ? (
        <Text style={styles.suggestion}>{thread.bubble_suggestion.name}</Text>
      ) : (
        <>
          <Head thread={thread} author={author} />
          {!!thread.message && (
            <LinkingText linkifyHandles style={styles.message}>
              {thread.message}
            </LinkingText>
          )}
          {!!thread.image_url && <ThreadMedia thread={thread} inDetail={inDetail} openThread={openThread} />}
        </>
      )}
      <View style={styles.info}>
        {inDetail ? <Likers thread={thread} /> : <Counts thread={thread} />}
        <Origin thread={thread} author={author} />
      </View>
      <ThreadActions thread={thread} author={author} onCommentPress={onCommentPress ?? openThread} />
    </PressableButton>
  );
});

/**
 * The cell fills a narrow screen and is centred at its widest on a broad one. The info row has a
 * least height, so it does not collapse when it has no numbers to show.
 */
const styles = StyleSheet.create({
  cell: {
    width: '100%',
    maxWidth: WIDEST_POST,
    alignSelf: 'center',
    paddingTop: 12,
    backgroundColor: palette.surface,
  },
  head: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 12, gap: 10 },
  title: { flex: 1, gap: 2 },
  // A long name takes a line of its own, and leaves the other one to the destination.
  titleLines: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 4 },
  titleText: { maxWidth: '100%', marginBottom: 0, color: palette.text, fontSize: 15, lineHeight: 20 },
  quiet: { color: palette.textMedium },
  destination: { color: palette.text, fontWeight: '700' },
  place: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  badge: { marginRight: 5 },
  small: type.detail,
  shrinking: { flexShrink: 1 },
  message: { ...type.body, marginTop: 10, marginHorizontal: 12 },
  suggestion: { marginHorizontal: 12, color: palette.primaryLight, fontSize: 22, fontWeight: '700' },
  info: {
    minHeight: 38,
    paddingHorizontal: 12,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
  },
  counts: { ...type.detail, flexShrink: 0 },
  strong: { color: palette.text, fontWeight: '700' },
});
