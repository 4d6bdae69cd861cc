/*
 * Lays out the writing bar and ties its parts together through one composition, which holds text,
 * cursor and file outside of React state. The field, the media button and the mentions share it,
 * while the bar itself follows only the file and whether there is something to send, so most
 * letters don't redraw it. Sending turns the composition into a message, passes that on and clears
 * it. Parents reach the same composition through the ref, and hear of unsent text through onPause.
 */
import { useBottomSheetInternal } from '@gorhom/bottom-sheet';
import {
  memo,
  useCallback,
  useEffect,
  useImperativeHandle,
  useRef,
  useState,
  type ComponentProps,
  type ReactNode,
  type Ref,
} from 'react';
import { StyleSheet, View, type TextInput } from 'react-native';
import Animated from 'react-native-reanimated';
import { useStore } from 'react-redux';

import { palette } from '../../foundation/theme';
import { debounce } from '../../foundation/timing';
import { whenLeaving } from '../../hooks/appState';
import { useEffectEvent } from '../../hooks/useEffectEvent';
import { writeIn } from '../../platform/keyboard';
import type { Pk } from '../../state/records';
import type { RichMessage } from '../../state/richMessage';
import type { RootState } from '../../state/rootReducer';
import { selectCurrentPeepPk } from '../../state/selectors/core';
import { OkoIconButton } from '../Buttons/OkoIconButton';
import { AddMediaButton } from './AddMediaButton';
import { ComposerField } from './ComposerField';
import { getReadyToWrite, isInsideOf, keepsFocus } from './composerInBrowser';
import { ComposerMentions } from './ComposerMentions';
import { createComposition, holdsSomething, messageIn, useComposed } from './composition';
import type { ChooserOptions } from './ImageChooser';
import { StagedMedia } from './StagedMedia';

const PAUSE_MS = 500;

export interface TextInputBarHandle {
  /** Gives the keyboard to the bar; a text takes the place of what stands in it. */
  focus: (text?: string) => void;
  getRichMessage: () => RichMessage | undefined;
  /** Takes the place of all that stands in the bar. */
  setRichMessage: (message?: RichMessage) => void;
}

interface Props {
  onSubmit: (message: RichMessage) => void;
  placeholderText?: string;
  onFocus?: () => void;
  onHeightChange?: (height: number) => void;
  mediaType?: ChooserOptions['mediaType'];
  tintColor?: string;
  canAddMedia?: boolean | null;
  /** Told of each photo or video that now waits in the bar. */
  onAddMedia?: () => void;
  /** Stands above the field. */
  topComponent?: ReactNode;
  /** Gets what stands in the bar, if anything does, whenever nobody has typed for a moment, and when the bar goes. */
  onPause?: (message?: RichMessage) => void;
  /** What was left unsent; read once. */
  initialRichMessage?: RichMessage;
  convoPk?: Pk | null;
  /** Writing is what the screen is for. */
  isMain?: boolean;
  style?: ComponentProps<typeof Animated.View>['style'];
  ref?: Ref<TextInputBarHandle>;
}

/** The bar in which everything is written that is sent at once: messages, comments and answers. */
export const TextInputBar = memo(function TextInputBar({
  onSubmit,
  placeholderText = 'Write a comment...',
  onFocus,
  onHeightChange,
  mediaType = 'mixed',
  tintColor = palette.messageBubble,
  canAddMedia = true,
  onAddMedia,
  topComponent,
  onPause,
  initialRichMessage,
  convoPk,
  isMain = false,
  style,
  ref,
}: Props) {
  // Made once, at the first drawing; an initialRichMessage that changes later has no effect, and
  // setRichMessage is the way to replace the contents.
  const [composition] = useState(() => createComposition(initialRichMessage));
  const input = useRef<TextInput>(null);
  const bar = useRef<View>(null);
  // With true, the hook gives null outside of a bottom sheet instead of throwing, so the bar can
  // stand in either place.
  const sheet = useBottomSheetInternal(true);
  useEffect(() => {
    if (isMain) getReadyToWrite(input);
  }, [isMain]);

  const store = useStore<RootState>();
  const tellPause = useEffectEvent((author: Pk | null) => {
    // A sign-out takes the text away, for good.
    if (selectCurrentPeepPk(store.getState()) !== author) return;
    // An empty bar is told as undefined, which lets the owner tell "nothing left" from a message.
    onPause?.(messageIn(composition.get()));
  });
  useEffect(() => {
    // The author is held from the start, so that a report which comes late can be compared with
    // whoever is signed in by then.
    const author = selectCurrentPeepPk(store.getState());
    const tell = debounce(() => tellPause(author), PAUSE_MS);
    const stop = composition.watch(tell);
    // The app may not come back once it is left, so a waiting report goes out without the rest of
    // its pause.
    const stopWatching = whenLeaving(tell.flush);
    // The waiting report is cancelled before the last one is made directly. Otherwise its timer
    // could still fire after the bar is gone and tell the same text twice.
    return () => {
      stop();
      stopWatching();
      tell.cancel();
      tellPause(author);
    };
  }, [composition, store]);

  useImperativeHandle(
    ref,
    () => ({
      focus(text) {
        // An empty text leaves the bar as it is, and a staged file stays in either case.
        if (text) composition.change({ text });
        writeIn(input.current);
      },
      getRichMessage: () => messageIn(composition.get()),
      // Called without a message, it empties text and file. An older placement is dropped, as it
      // may lie beyond the end of the new text.
      setRichMessage: ({ text = '', ...file } = {}) =>
        composition.change({ text, file, placedCursor: undefined }),
    }),
    [composition],
  );

  // The selector hands back the stored object itself. One built anew at each call would look like
  // a change every time, and React would draw without end.
  const file = useComposed(composition, composed => composed.file);
  const canSend = useComposed(composition, holdsSomething);
  const send = useCallback(() => {
    // Read afresh, so the last letter is included though the bar wasn't redrawn for it. The enter
    // key leads here too, past the disabled button, so blanks alone have to be stopped here.
    const message = messageIn(composition.get());
    if (!message) return;
    // The message is handed over before the bar is emptied, so an onSubmit that throws leaves the
    // text standing.
    onSubmit(message);
    composition.clear();
  }, [composition, onSubmit]);

  const leaveField = useCallback(
    (event: unknown) => {
      // Only the target is taken out of the sheet's keyboard state; the rest is copied over
      // unchanged.
      sheet?.animatedKeyboardState.set(state => ({ ...state, target: undefined }));
      // In a browser the cursor stays while focus moves within the bar, since a handle can't be
      // inserted without it. On a phone isInsideOf is false, so each blur takes the cursor away.
      if (!isInsideOf(bar, event)) composition.change({ cursor: undefined });
    },
    [composition, sheet],
  );
  return (
    <Animated.View
      ref={bar}
      style={[styles.bar, style]}
      onLayout={onHeightChange && (({ nativeEvent }) => onHeightChange(nativeEvent.layout.height))}
    >
      <ComposerMentions composition={composition} input={input} convoPk={convoPk} />
      {topComponent}
      <View style={styles.row}>
        {canAddMedia && (
          <AddMediaButton composition={composition} input={input} mediaType={mediaType} onAdd={onAddMedia} />
        )}
        <View style={styles.box}>
          {!!file.imageUri && (
            <StagedMedia
              media={file}
              onRemove={() => composition.change({ file: {}, isVideoLoading: false })}
            />
          )}
          <View style={styles.line}>
            <ComposerField
              composition={composition}
              input={input}
              onSend={send}
              onFocus={onFocus}
              onBlur={leaveField}
              placeholder={placeholderText}
              selectionColor={tintColor}
            />
            <View {...keepsFocus}>
              <OkoIconButton
                icon="arrow-up"
                label="Send"
                size={20}
                disabled={!canSend}
                iconColor={canSend ? palette.icon : palette.textDisabled}
                containerColor={canSend ? tintColor : palette.disabled}
                onPress={send}
                style={styles.send}
              />
            </View>
          </View>
        </View>
      </View>
    </Animated.View>
  );
});

const styles = StyleSheet.create({
  bar: { flexShrink: 1, borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: palette.divider },
  row: { flexDirection: 'row', alignItems: 'flex-end', paddingVertical: 6, paddingRight: 8 },
  box: { flex: 1, borderRadius: 24, backgroundColor: palette.surface },
  line: { flexDirection: 'row', alignItems: 'flex-end' },
  send: { width: 32, height: 32, margin: 5 },
});
