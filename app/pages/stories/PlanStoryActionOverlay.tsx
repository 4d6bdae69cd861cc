import { useCallback, useEffect, useImperativeHandle, useRef, useState, type Ref } from 'react';
import { Keyboard, Platform, Pressable, StyleSheet, Text, View } from 'react-native';
import Animated, {
  Extrapolation,
  interpolate,
  useAnimatedProps,
  useAnimatedReaction,
  useAnimatedStyle,
  type SharedValue,
} from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnRN } from 'react-native-worklets';
import { useDispatch, useStore } from 'react-redux';

import { TextInputBar, type TextInputBarHandle } from '../../Components/composer/TextInputBar';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { onceUncovered } from '../../hooks/keyboard';
import { useSelectPeep } from '../../hooks/lookups';
import { useBackButton } from '../../hooks/useBackButton';
import { useInert } from '../../hooks/useInert';
import { useKeyboardHeight } from '../../platform/keyboard';
import type { Pk, Plan } from '../../state/records';
import { getMatchId } from '../../state/relations';
import { withoutLostFile, type RichMessage } from '../../state/richMessage';
import type { RootState } from '../../state/rootReducer';
import { formName, keepFormDraft } from '../../state/slices/formDrafts';
import { PlanResponseBar } from './PlanResponseBar';

const AnimatedPressable = Animated.createAnimatedComponent(Pressable);

const FULL_DIM_HEIGHT = 300;

/** A half-written answer waits for the next look at its story: a banner or the next story leads away from it. */
function useHalfWrittenAnswer(planId: Pk) {
  const dispatch = useDispatch();
  const store = useStore<RootState>();
  const form = formName('story answer', planId);
  const [draft] = useState(() => store.getState().formDrafts[form] as RichMessage | undefined);
  return {
    initialRichMessage: draft && withoutLostFile(draft),
    onPause: (message?: RichMessage) => void dispatch(keepFormDraft({ form, draft: message })),
  };
}

export interface PlanStoryActionOverlayHandle {
  focusTextInput: () => void;
}

interface Props {
  plan: Plan;
  onSubmitMessage: (message: RichMessage) => void;
  /** 1 while an answer is said to be sent. */
  confirmationProgress: SharedValue<number>;
  ref?: Ref<PlanStoryActionOverlayHandle>;
}

/** Over a story: the composer that rides on the keyboard, and the word that an answer has left. */
export function PlanStoryActionOverlay({ plan, onSubmitMessage, confirmationProgress, ref }: Props) {
  const creator = useSelectPeep(plan.creator);
  const { bottom } = useSafeAreaInsets();
  const bar = useRef<TextInputBarHandle>(null);
  const halfWritten = useHalfWrittenAnswer(plan.pk);
  const [isWriting, setIsWriting] = useState(false);
  const [isUnfolded, setIsUnfolded] = useState(false);
  const isFolded = !isWriting && !isUnfolded;
  // The folded sheet has no size, but a browser's tab key would still find its buttons.
  const folded = useInert(isFolded);
  const keyboard = useKeyboardHeight(folded.ref);
  useBackButton(isWriting, () => {
    Keyboard.dismiss();
    // Where no keyboard has come, none tells that it went.
    setIsWriting(false);
  });
  useEffect(() => {
    if (isWriting) bar.current?.focus();
  }, [isWriting]);
  useAnimatedReaction(
    () => keyboard.get() > 0,
    (isUp, wasUp) => {
      if (isUp !== wasUp) scheduleOnRN(setIsUnfolded, isUp);
      if (wasUp && !isUp) scheduleOnRN(setIsWriting, false);
    },
  );
  useImperativeHandle(
    ref,
    () => ({
      focusTextInput() {
        // The keyboard may not have come the first time.
        if (isWriting) bar.current?.focus();
        else setIsWriting(true);
      },
    }),
    [isWriting],
  );
  // The sheet folded when the photos opened. Nobody would see what they have chosen.
  const writeAgain = useCallback(() => onceUncovered(() => setIsWriting(true)), []);

  const backdropStyle = useAnimatedStyle(() => ({
    opacity: Math.min(
      1,
      interpolate(keyboard.get(), [0, FULL_DIM_HEIGHT], [0, 1], Extrapolation.CLAMP) +
        confirmationProgress.get(),
    ),
  }));
  const touches = useAnimatedProps(() => ({
    pointerEvents: keyboard.get() > 0 ? ('auto' as const) : ('none' as const),
  }));
  // It unfolds where it stands: a browser would scroll to a field that waits outside of the screen.
  const sheetStyle = useAnimatedStyle(() => ({
    transform: [
      { translateY: -keyboard.get() },
      { scaleY: interpolate(keyboard.get(), [0, 1], [0, 1], Extrapolation.CLAMP) },
    ],
  }));
  const confirmationStyle = useAnimatedStyle(() => ({
    // Screen readers would read what is merely too small to be seen.
    display: confirmationProgress.get() > 0 ? 'flex' : 'none',
    transform: [{ scale: confirmationProgress.get() }],
  }));
  const isMatched = !!getMatchId(creator);
  return (
    <>
      <AnimatedPressable
        accessible={false}
        aria-hidden
        tabIndex={-1}
        animatedProps={touches}
        onPressIn={() => Keyboard.dismiss()}
        style={[StyleSheet.absoluteFill, styles.backdrop, backdropStyle]}
      />
      <View style={styles.confirmation} pointerEvents="none">
        <Animated.View style={[styles.note, confirmationStyle]}>
          <Text style={styles.text}>
            {isMatched ? 'Response sent' : 'Response sent, if they accept your response, a chat will open'}
          </Text>
        </Animated.View>
      </View>
      {isMatched && (
        <Animated.View
          {...folded}
          // Android would still hand its text field the fingers that press the story's own answers there. After a look at
          // another app it brings back the keyboard, and the sheet with it, though nobody has pressed "Custom" again.
          pointerEvents={isFolded ? 'none' : 'auto'}
          style={[styles.sheet, sheetStyle]}
        >
          <PlanResponseBar
            plan={plan}
            onSubmitMessage={onSubmitMessage}
            showOpenChat
            style={styles.replies}
          />
          <TextInputBar
            {...halfWritten}
            ref={bar}
            placeholderText={`Message ${creator?.first_name}`}
            onSubmit={onSubmitMessage}
            onAddMedia={writeAgain}
            convoPk={getMatchId(creator)}
            // A phone's keyboard counts the screen's lower edge as its own.
            style={{ paddingBottom: Platform.OS === 'web' ? bottom : 0 }}
          />
        </Animated.View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  backdrop: { backgroundColor: '#0000004d' },
  confirmation: { position: 'absolute', top: 300, left: 24, right: 24, alignItems: 'center' },
  note: { padding: 16, borderRadius: 8, backgroundColor: '#000000cc' },
  text: { ...type.body, textAlign: 'center' },
  sheet: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    transformOrigin: 'bottom',
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
    backgroundColor: palette.background,
  },
  replies: { padding: 12 },
});
