import { useBottomSheetInternal } from '@gorhom/bottom-sheet';
import {
  memo,
  useCallback,
  useEffect,
  useImperativeHandle,
  useMemo,
  useRef,
  useState,
  type ComponentProps,
  type ReactNode,
  type Ref,
} from 'react';
import { Keyboard, StyleSheet, Text, View, type TextInput } from 'react-native';
import Animated from 'react-native-reanimated';

import { alertError } from '../../foundation/errors';
import { commonStyles } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import { handleAtSelectionIndex, hasHandleStartSymbolAtSelection } from '../../foundation/handles';
import { isBlank } from '../../foundation/visibleText';
import { useDebouncedVal } from '../../hooks/timing';
import { getImageSize } from '../../hooks/useShowPhotoViewer';
import type { PickedFile } from '../../platform/imagePicker';
import { media } from '../../platform/media';
import type { Pk } from '../../state/records';
import type { RichMessage } from '../../state/slices/privateMessages';
import { OkoIconButton } from '../Buttons/OkoIconButton';
import { HandleAutocompleter } from './HandleAutocompleter';
import { ImageChooser, type ChooserOptions } from './ImageChooser';
import { OkoActivityIndicator } from '../lists/OkoActivityIndicator';
import { OkoTextInput } from '../inputs/OkoTextInput';
import { StagedMedia } from './StagedMedia';
import {
  cursorIn,
  getReadyToWrite,
  hasRealKeyboard,
  isInsideOf,
  keepsFocus,
  sendsOnEnter,
} from './composerInBrowser';
import { Overlay } from '../overlays/Overlay';

interface Composition extends RichMessage {
  text: string;
  /** Where the cursor stands while the field has the keyboard. */
  cursor?: number;
  isVideoLoading?: boolean;
}

const NO_MEDIA = { imageUri: undefined, movieUri: undefined, movieType: undefined, imageDims: undefined };

const toRichMessage = ({ text, imageUri, movieUri, movieType, imageDims }: Composition): RichMessage => ({
  text,
  imageUri,
  movieUri,
  movieType,
  imageDims,
});

const holdsSomething = ({ text, imageUri }: Composition) => !isBlank(text) || !!imageUri;

/** Says why nothing can be sent yet. */
const VideoLoading = memo(({ visible }: { visible: boolean }) => (
  <Overlay visible={visible} transparent animationType="fade">
    <View style={[commonStyles.centeredOverlay, styles.loading]}>
      <View style={styles.loadingCard}>
        <OkoActivityIndicator size={24} color={palette.primary} />
        <Text style={styles.loadingText}>Downloading video from cloud...</Text>
      </View>
    </View>
  </Overlay>
));

export interface TextInputBarHandle {
  /** Gives the keyboard to the bar; a text takes the place of what stands in it. */
  focus: (text?: string) => void;
  getRichMessage: () => RichMessage;
}

interface Props {
  onSubmit: (message: RichMessage) => void;
  placeholderText?: string;
  onFocus?: () => void;
  onHeightChange?: (height: number) => void;
  mediaType?: ChooserOptions['mediaType'];
  tintColor?: string;
  canAddMedia?: boolean | null;
  /** Stands above the field. */
  topComponent?: ReactNode;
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
  topComponent,
  initialRichMessage,
  convoPk,
  isMain = false,
  style,
  ref,
}: Props) {
  const [composition, setComposition] = useState<Composition>(() => ({ text: '', ...initialRichMessage }));
  const latest = useRef(composition);
  // A thumbnail may be ready long after more has been typed, so each change goes into what is there by then.
  const change = useCallback((changes: Partial<Composition>) => {
    latest.current = { ...latest.current, ...changes };
    setComposition(latest.current);
  }, []);
  /** Moves the cursor; the field itself does so at all other times. */
  const [placedCursor, setPlacedCursor] = useState<number>();
  const [isChoosing, setIsChoosing] = useState(false);
  const input = useRef<TextInput>(null);
  const bar = useRef<View>(null);
  const sheet = useBottomSheetInternal(true);
  useEffect(() => {
    if (isMain) getReadyToWrite(input);
  }, [isMain]);

  useImperativeHandle(
    ref,
    () => ({
      focus(text) {
        if (text) change({ text });
        input.current?.focus();
      },
      getRichMessage: () => toRichMessage(latest.current),
    }),
    [change],
  );

  const { text, cursor, imageUri, isVideoLoading = false } = composition;
  const canSend = holdsSomething(composition);
  // What a letter doesn't change keeps its functions, and isn't drawn anew.
  const send = useCallback(() => {
    if (!holdsSomething(latest.current)) return;
    onSubmit(toRichMessage(latest.current));
    latest.current = { text: '' };
    setComposition(latest.current);
  }, [onSubmit]);

  const stage = useCallback(
    async (file: PickedFile) => {
      if (hasRealKeyboard()) input.current?.focus();
      if (!file.type.startsWith('video/')) {
        change({ ...NO_MEDIA, imageUri: file.uri, imageDims: { width: file.width, height: file.height } });
        return;
      }
      change({ isVideoLoading: true });
      try {
        const thumbnail = await media.videoThumbnail(file.uri);
        const imageDims = await getImageSize(thumbnail);
        change({ movieUri: file.uri, movieType: file.type, imageUri: thumbnail, imageDims });
      } catch (error) {
        alertError(error, 'This video can’t be opened. Please try another one.');
      } finally {
        change({ isVideoLoading: false });
      }
    },
    [change],
  );
  const pickerOptions = useMemo(() => ({ mediaType }), [mediaType]);

  const handle = handleAtSelectionIndex(text, cursor);
  const searchedHandle = useDebouncedVal(handle);
  const isTagging = !!searchedHandle || !!handle || hasHandleStartSymbolAtSelection(text, cursor);
  const insertHandle = useCallback(
    (chosen: string) => {
      const { text: typed, cursor: end } = latest.current;
      if (end === undefined) return;
      const before = typed.slice(0, end - handleAtSelectionIndex(typed, end).length) + `${chosen} `;
      change({ text: before + typed.slice(end), cursor: before.length });
      setPlacedCursor(before.length);
      input.current?.focus();
    },
    [change],
  );

  const leaveField = (event: unknown) => {
    sheet?.animatedKeyboardState.set(state => ({ ...state, target: undefined }));
    if (!isInsideOf(bar, event)) change({ cursor: undefined });
  };
  const openChooser = useCallback(() => {
    Keyboard.dismiss();
    setIsChoosing(true);
  }, []);

  return (
    <Animated.View
      ref={bar}
      style={[styles.bar, style]}
      onLayout={onHeightChange && (({ nativeEvent }) => onHeightChange(nativeEvent.layout.height))}
    >
      {isTagging && (
        <View {...keepsFocus}>
          <HandleAutocompleter
            convoPk={convoPk}
            searchText={searchedHandle}
            onSelectHandle={insertHandle}
            style={styles.people}
          />
        </View>
      )}
      {topComponent}
      <View style={styles.row}>
        {canAddMedia && <OkoIconButton icon="camera-plus" label="Add photo or video" onPress={openChooser} />}
        <View style={styles.box}>
          {!!imageUri && (
            <StagedMedia
              media={composition}
              onRemove={() => change({ ...NO_MEDIA, isVideoLoading: false })}
            />
          )}
          <View style={styles.line}>
            <OkoTextInput
              ref={input}
              multiline
              value={text}
              selection={placedCursor === undefined ? undefined : { start: placedCursor, end: placedCursor }}
              onChangeText={typed => {
                setPlacedCursor(undefined);
                change({ text: typed, cursor: cursorIn(input) ?? latest.current.cursor });
              }}
              onSelectionChange={({ nativeEvent: { selection } }) => {
                setPlacedCursor(undefined);
                if (selection.start !== latest.current.cursor) change({ cursor: selection.start });
              }}
              onKeyPress={event => {
                if (sendsOnEnter(event)) send();
              }}
              onFocus={onFocus}
              onBlur={leaveField}
              placeholder={placeholderText}
              aria-label={placeholderText}
              selectionColor={tintColor}
              style={styles.input}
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
      <ImageChooser
        visible={isChoosing}
        setVisible={setIsChoosing}
        onImageSelect={stage}
        pickerOptions={pickerOptions}
      />
      <VideoLoading visible={isVideoLoading} />
    </Animated.View>
  );
});

const styles = StyleSheet.create({
  bar: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: palette.divider },
  people: { height: 200 },
  row: { flexDirection: 'row', alignItems: 'flex-end', paddingVertical: 6, paddingRight: 8 },
  box: { flex: 1, borderRadius: 24, backgroundColor: palette.surface },
  line: { flexDirection: 'row', alignItems: 'flex-end' },
  input: {
    flex: 1,
    minWidth: 0,
    maxHeight: 132,
    paddingTop: 11,
    paddingBottom: 11,
    paddingLeft: 16,
    paddingRight: 4,
    fontSize: 15,
    lineHeight: 20,
    color: palette.text,
  },
  send: { width: 32, height: 32, margin: 5 },
  loading: { backgroundColor: '#00000066' },
  loadingCard: { gap: 16, padding: 24, borderRadius: 16, backgroundColor: palette.surface },
  loadingText: { color: palette.textMedium, fontSize: 20 },
});
