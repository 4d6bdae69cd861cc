/*
 * Lays out one row of a chat: an optional time heading, the author's photo, the lines above the
 * bubble, the bubble with its sending state, reactions, the read time, and a clock time that moves
 * with the list's side swipe. The cell owns whether its menu is open and the ref that anchors the
 * menu to the bubble; the bubble asks for opening, and the menu for closing. Retrying and opening
 * an author are handed up to the list. Changes in reactions are noticed by comparing with the
 * previous render, so that the layout can be animated.
 */
import { memo, useEffect, useRef, useState } from 'react';
import { LayoutAnimation, StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { css } from 'react-native-reanimated';
import { useDispatch } from 'react-redux';

import { toCalendarTime, toClockTime } from '../../foundation/dates';
import { MESSAGE_STATUS } from '../../foundation/messages';
import { motion } from '../../foundation/motion';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useSelectPeep } from '../../hooks/lookups';
import { usePrevious } from '../../hooks/renders';
import { openUrl } from '../../state/navigationActions';
import type { Peep, Pk } from '../../state/records';
import type { MessageRow } from '../../state/selectors/messages';
import type { PendingMessage } from '../../state/slices/privateMessages';
import { PressableOpacity } from '../Buttons/PressableOpacity';
import { OkoActivityIndicator } from '../lists/OkoActivityIndicator';
import { Image } from '../media/Image';
import { PeepName } from '../peeps/PeepName';
import { AtPresent } from '../texts/AtPresent';
import { TimeAgoText } from '../texts/TimeAgoText';
import { MessageBubble } from './MessageBubble';
import { MessageMenu } from './MessageMenu';
import { annoTypeToTopText } from './messageTexts';
import { ReactionPreview } from './ReactionPreview';
import type { SideShifts } from './sideSwipe';

/** What is quick needs no comment. */
const QUICK_MS = 1000;
/**
 * Fades from nothing to the view's own opacity. Together with QUICK_MS the spinner starts to show
 * after 1 second and is fully there after 3.
 */
const appearing = { animationName: css.keyframes({ from: { opacity: 0 } }), animationDuration: 2000 };

/**
 * Draws nothing until the timer fires. SendState drops this component as soon as the status is no
 * longer PENDING, and the cleanup then stops the timer: a message sent within 400 ms shows no
 * spinner. A retry mounts it anew and so waits a full second again.
 */
function Sending() {
  const [isSlow, setIsSlow] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsSlow(true), QUICK_MS);
    return () => clearTimeout(timer);
  }, []);
  return (
    isSlow && (
      <Animated.View style={[styles.pending, appearing]}>
        <OkoActivityIndicator size={12} color={palette.placeholder} accessibilityLabel="Sending" />
      </Animated.View>
    )
  );
}

interface SendStateProps {
  message: MessageRow;
  /**
   * Gets the pending part itself, which holds what is needed to post it again.
   */
  onRetry: (part: PendingMessage) => void;
}

/** Says how the sending goes. */
function SendState({ message: { status, pending }, onRetry }: SendStateProps) {
  if (status === MESSAGE_STATUS.PENDING) return <Sending />;
  // A failed message without its pending part offers no retry, because there would be nothing to
  // hand to onRetry.
  if (status !== MESSAGE_STATUS.FAILURE || !pending) return null;
  return (
    <PressableOpacity onPress={() => onRetry(pending)} hasHitSlop style={styles.retry}>
      <Text style={styles.retryText}>Tap to retry</Text>
    </PressableOpacity>
  );
}

interface AuthorPhotoProps {
  author?: Peep | null;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

/**
 * The author may be unknown. The label is then "Profile" and the image gets no uri, but the press
 * still goes to the parent, which decides what to do without an id.
 */
function AuthorPhoto({ author, onPress, style }: AuthorPhotoProps) {
  return (
    <PressableOpacity
      aria-label={author?.first_name ?? 'Profile'}
      onPress={onPress}
      hitSlop={4}
      style={[styles.avatar, style]}
    >
      <Image source={{ uri: author?.photos?.[0]?.image_thumb_url ?? undefined }} style={styles.face} />
    </PressableOpacity>
  );
}

/**
 * Leads to the plan that the message answers, through the same openUrl action that MessageList
 * uses for authors.
 */
function PlanLine({ planId }: { planId: Pk }) {
  const dispatch = useDispatch();
  return (
    <PressableOpacity onPress={() => dispatch(openUrl({ url: `zephora://plans/${planId}` }))} hasHitSlop>
      <Text style={styles.plan}>responding to plan</Text>
    </PressableOpacity>
  );
}

/**
 * The cell is memoized and these are compared shallowly, so a callback made anew on each render
 * would redraw every row. MessageList keeps its own stable with useCallback.
 */
interface Props {
  message: MessageRow;
  convoId: Pk;
  /** The user may remove other people's messages. */
  canMod: boolean;
  /**
   * Animated styles that the list shares among its rows, so one swipe moves them together: one for
   * others' rows, one for the user's, one for the times.
   */
  shifts: SideShifts;
  /**
   * MessageList passes the function that posts new messages. It keeps the createdOn of the part if
   * there is one, so a retry does not get a new time.
   */
  onRetryPressed: (part: PendingMessage) => void;
  onAvatarPressed: (peepId?: Pk) => void;
}

/** One message, or a part of one that is on its way. */
export const MessageCell = memo(function MessageCell({
  message,
  convoId,
  canMod,
  shifts,
  onRetryPressed,
  onAvatarPressed,
}: Props) {
  // Here too isOwn is true for other people's messages. Everything below goes by isOthers: the
  // side, the photo, the shift and the right to remove.
  const { pk, isOwn: isOthers, peepId, createdOn, annoPlan, numReactions, reactionSummary, seenOn } = message;
  const author = useSelectPeep(peepId);
  // The menu is mounted only while this is true. For a pending message a request to open sets it
  // to false, so nothing opens.
  const [isMenuOpen, setIsMenuOpen] = useState(false);
  const bubble = useRef<View>(null);
  const annotation = annoTypeToTopText(message.annoType, author?.first_name);
  // The pk is required as well, because ReactionPreview needs it to know which message it is
  // about.
  const hasReactions = !!numReactions && !!pk;
  // Tells a change from a first appearance. When numReactions goes from 0 to 1 this is false while
  // hasReactions is true, so the room is animated and the preview counts as new. Null means there
  // is nothing to compare with, and neither happens. A step from 1 to 2 moves nothing, as the room
  // is there already.
  const hadReactions = usePrevious(hasReactions);
  // The others make room for them, which has to be announced before it is drawn.
  if (hadReactions !== null && hadReactions !== hasReactions)
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
  // The column's alignment: it keeps the lines above and below the bubble on the same edge as the
  // bubble.
  const side = isOthers ? styles.left : styles.right;

  return (
    <>
      {message.showTime && (
        <Text style={styles.heading}>
          <AtPresent>{nowMs => toCalendarTime(createdOn, nowMs)}</AtPresent>
        </Text>
      )}
      <View>
        <Animated.View
          style={[styles.row, isOthers ? styles.others : styles.own, isOthers ? shifts.others : shifts.own]}
        >
          {isOthers && (
            <AuthorPhoto
              author={author}
              onPress={() => onAvatarPressed(peepId)}
              style={hasReactions && styles.aboveReactions}
            />
          )}
          <View style={side}>
            {!!annoPlan && <PlanLine planId={annoPlan} />}
            {!!annotation && <Text style={styles.annotation}>{annotation}</Text>}
            {message.peepNameVisible && author && (
              <PeepName
                peep={author}
                fontSize={11}
                handleFontSize={11}
                boldName={false}
                style={styles.name}
              />
            )}
            <View style={[styles.bubbleRow, hasReactions && styles.aboveReactions]}>
              <SendState message={message} onRetry={onRetryPressed} />
              <MessageBubble
                ref={bubble}
                message={message}
                isMenuOpen={isMenuOpen}
                // What is on its way can't be called back.
                onOpenMenu={() => setIsMenuOpen(message.status !== MESSAGE_STATUS.PENDING)}
              />
            </View>
            {hasReactions && (
              <ReactionPreview
                privateMessagePk={pk}
                numReactions={numReactions}
                reactionSummary={reactionSummary ?? []}
                isNew={hadReactions === false}
                style={styles.reactions}
              />
            )}
            {!!seenOn && (
              <Text style={styles.seen}>
                Read <TimeAgoText timeIso={seenOn} />
              </Text>
            )}
          </View>
        </Animated.View>
        <Animated.View style={[styles.timeBox, shifts.time]} pointerEvents="none">
          <Text style={styles.time}>
            {/* After a flight it was another hour. */}
            <AtPresent>{() => toClockTime(createdOn)}</AtPresent>
          </Text>
        </Animated.View>
      </View>
      {isMenuOpen && (
        <MessageMenu
          visible
          anchor={bubble}
          message={message}
          canDeactivate={canMod || !isOthers}
          convoId={convoId}
          onDismiss={() => setIsMenuOpen(false)}
        />
      )}
    </>
  );
});

/** For browsers, which know no layout animation. */
const makingRoom = {
  transitionProperty: 'margin-bottom',
  transitionDuration: `${motion.openMs}ms`,
} as object;

/**
 * Some numbers belong together. The face's radius of 18 is half of the avatar's 36, which makes a
 * circle. The avatar and the bubble row both get the margin of 20 from aboveReactions, so their
 * lower edges stay level. The timeBox ends 6 above the bottom because the row has a paddingBottom
 * of 6, which centres the time on the row's content. The pending box has no width, so the spinner
 * does not push the bubble when it comes or goes.
 */
const styles = StyleSheet.create({
  heading: {
    // It goes when older messages come, and the browser would move the rest into its place.
    overflowAnchor: 'none',
    marginTop: 14,
    marginBottom: 10,
    color: palette.textMedium,
    fontSize: 13,
    textAlign: 'center',
  } as object,
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: 8, paddingHorizontal: 8, paddingBottom: 6 },
  others: { justifyContent: 'flex-start' },
  own: { justifyContent: 'flex-end' },
  left: { flexShrink: 1, alignItems: 'flex-start' },
  right: { flexShrink: 1, alignItems: 'flex-end' },
  avatar: { width: 36, height: 36, ...makingRoom },
  face: { flex: 1, borderRadius: 18, backgroundColor: palette.surfaceAlt },
  plan: { ...type.caption, marginHorizontal: 14, marginBottom: 2, color: palette.plan },
  annotation: { marginHorizontal: 14, marginBottom: 2, color: palette.accent, fontSize: 11 },
  name: { marginLeft: 14 },
  bubbleRow: { flexDirection: 'row', alignItems: 'center', ...makingRoom },
  aboveReactions: { marginBottom: 20 },
  // Takes no height, but makes room for all of them beside a short message.
  reactions: { alignSelf: 'flex-start', height: 0, justifyContent: 'flex-end', top: 4, marginLeft: 12 },
  pending: { width: 0, alignItems: 'flex-end', right: 8 },
  retry: { marginRight: 8 },
  retryText: { color: palette.textMedium, fontSize: 13 },
  seen: { alignSelf: 'flex-end', marginTop: 2, color: palette.textMedium, fontSize: 11 },
  timeBox: { position: 'absolute', top: 0, right: 0, bottom: 6, width: 80, justifyContent: 'center' },
  time: { color: palette.textMedium, fontSize: 11, textAlign: 'center' },
});
