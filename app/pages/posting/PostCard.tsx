/*
 * Frames the post forms with a bar for closing and sending, a scrolling body and room for
 * something below the card. The form that uses it owns the draft and the media, and passes in
 * whether the post is ready and whether it is on its way. While posting, the keyboard is put away,
 * the body is made inert and a dimmed veil covers it. The bar lies outside both, so the card can
 * still be closed.
 */
import { useEffect, type ReactNode } from 'react';
import { Keyboard, KeyboardAvoidingView, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { Button } from '../../Components/Buttons/Button';
import { XButton } from '../../Components/Buttons/OkoIconButton';
import { DialogCard } from '../../Components/overlays/DialogCard';
import { OutsidePress } from '../../Components/overlays/OutsidePress';
import { commonStyles, WIDEST_POST } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useFieldInSight } from '../../hooks/useFieldInSight';
import { useInert } from '../../hooks/useInert';
import { popRoute } from '../../state/navigationActions';

interface Props {
  action: string;
  color?: string;
  /**
   * Governs only whether the action can be pressed. What a press then does is left to onPost,
   * which may ask a question first.
   */
  isReady: boolean;
  isPosting: boolean;
  /**
   * Used only for the waiting text. With a movieUri it speaks of a video, otherwise of an image,
   * and with null the veil appears without words.
   */
  staged: { movieUri?: string } | null;
  onPost: () => void;
  /** Stands below the card. */
  below?: ReactNode;
  children: ReactNode;
}

/** The card in which a post is written, over whatever was on screen. */
export function PostCard({ action, color, isReady, isPosting, staged, onPost, below, children }: Props) {
  const dispatch = useDispatch();
  // Closing only pops the route. It does not clear the draft or stop a post that is under way.
  const close = () => dispatch(popRoute());
  // What is written now would neither go out nor stay.
  const waiting = useInert(isPosting);
  const inSight = useFieldInSight();
  // Runs when isPosting changes, since a request may begin without the field losing focus. The
  // change back to false does nothing.
  useEffect(() => {
    if (isPosting) Keyboard.dismiss();
  }, [isPosting]);
  return (
    <KeyboardAvoidingView behavior="padding" pointerEvents="box-none" style={styles.frame}>
      <DialogCard aria-label="New post" onClose={close} pointerEvents="box-none" style={styles.cards}>
        <View style={styles.card}>
          <View style={styles.bar}>
            {/* A long text has no key that puts the keyboard away. */}
            <OutsidePress onPress={() => Keyboard.dismiss()} />
            <XButton onPress={close} />
            <Button
              mode="text"
              text={action}
              color={color}
              disabled={!isReady}
              loading={isPosting}
              onPress={onPost}
            />
          </View>
          <View style={styles.body}>
            <View {...waiting} style={styles.body}>
              <ScrollView
                {...inSight}
                keyboardShouldPersistTaps="handled"
                contentContainerStyle={styles.content}
              >
                {children}
              </ScrollView>
            </View>
            {isPosting && (
              <View
                role="progressbar"
                aria-label="Posting"
                style={[commonStyles.centeredOverlay, commonStyles.dimmedBackground, styles.veil]}
              >
                {staged && (
                  <Text style={styles.wait}>
                    Your {staged.movieUri ? 'video' : 'image'} might take a sec to upload, sit tight!
                  </Text>
                )}
              </View>
            )}
          </View>
        </View>
        {below}
      </DialogCard>
    </KeyboardAvoidingView>
  );
}

/**
 * The frame is capped at the full height, and cards, card and body may all shrink. When the
 * keyboard takes space, the loss therefore falls on the scrolling content, while the bar stays
 * visible. Without flexShrink on each level a long post would grow past the screen instead of
 * scrolling.
 */
const styles = StyleSheet.create({
  frame: {
    width: '100%',
    maxWidth: WIDEST_POST,
    maxHeight: '100%',
    paddingHorizontal: 12,
    paddingTop: 12,
  },
  cards: { flexShrink: 1, gap: 12 },
  card: { flexShrink: 1, borderRadius: 16, overflow: 'hidden', backgroundColor: palette.surface },
  bar: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', padding: 4 },
  body: { flexShrink: 1 },
  veil: { padding: 24 },
  wait: { ...type.title, textAlign: 'center' },
  content: { gap: 8, paddingHorizontal: 16, paddingBottom: 12 },
});
