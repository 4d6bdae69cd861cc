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
import { debounce } from '../../foundation/timing';
import { handleAtSelectionIndex, hasHandleStartSymbolAtSelection } from '../../foundation/handles';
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
import { StagedMedia } from './StagedMedia';
import { getReadyToWrite, hasRealKeyboard, isInsideOf, keepsFocus } from './composerInBrowser';
import { ComposerField } from './ComposerField';
import { createComposition, holdsSomething, toRichMessage, useComposed } from './composition';
import { Overlay } from '../overlays/Overlay';

const PAUSE_MS = 500;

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
  /** Gets what stands in the bar whenever nobody has typed for a moment. */
  onPause?: (message: RichMessage) => void;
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
  onPause,
  initialRichMessage,
  convoPk,
  isMain = false,
  style,
  ref,
}: Props) {
  const [composition] = useState(() => createComposition(initialRichMessage));
  const [isChoosing, setIsChoosing] = useState(false);
  const input = useRef<TextInput>(null);
  const bar = useRef<View>(null);
  const sheet = useBottomSheetInternal(true);
  useEffect(() => {
    if (isMain) getReadyToWrite(input);
  }, [isMain]);

  useEffect(() => {
    if (!onPause) return undefined;
    const tell = debounce(() => onPause(toRichMessage(composition.get())), PAUSE_MS);
    const stop = composition.watch(tell);
    return () => {
      stop();
      tell.cancel();
    };
  }, [composition, onPause]);

  useImperativeHandle(
    ref,
    () => ({
      focus(text) {
        if (text) composition.change({ text });
        input.current?.focus();
      },
      getRichMessage: () => toRichMessage(composition.get()),
    }),
    [composition],
  );

  const file = useComposed(composition, composed => composed.file);
  const isVideoLoading = useComposed(composition, composed => composed.isVideoLoading);
  const canSend = useComposed(composition, holdsSomething);
  const send = useCallback(() => {
    const composed = composition.get();
    if (!holdsSomething(composed)) return;
    onSubmit(toRichMessage(composed));
    composition.clear();
  }, [composition, onSubmit]);

  const stage = useCallback(
    async ({ uri, type, width, height }: PickedFile) => {
      if (hasRealKeyboard()) input.current?.focus();
      if (!type.startsWith('video/')) {
        composition.change({ file: { imageUri: uri, imageDims: { width, height } } });
        return;
      }
      composition.change({ isVideoLoading: true });
      try {
        const imageUri = await media.videoThumbnail(uri);
        const imageDims = await getImageSize(imageUri);
        composition.change({ file: { movieUri: uri, movieType: type, imageUri, imageDims } });
      } catch (error) {
        alertError(error, 'This video can’t be opened. Please try another one.');
      } finally {
        composition.change({ isVideoLoading: false });
      }
    },
    [composition],
  );
  const pickerOptions = useMemo(() => ({ mediaType }), [mediaType]);

  const handle = useComposed(composition, ({ text, cursor }) => handleAtSelectionIndex(text, cursor));
  const hasStarted = useComposed(composition, ({ text, cursor }) =>
    hasHandleStartSymbolAtSelection(text, cursor),
  );
  const searchedHandle = useDebouncedVal(handle);
  const isTagging = !!searchedHandle || !!handle || hasStarted;
  const insertHandle = useCallback(
    (chosen: string) => {
      const { text, cursor } = composition.get();
      if (cursor === undefined) return;
      const before = text.slice(0, cursor - handleAtSelectionIndex(text, cursor).length) + `${chosen} `;
      const end = before.length;
      composition.change({ text: before + text.slice(cursor), cursor: end, placedCursor: end });
      input.current?.focus();
    },
    [composition],
  );

  const leaveField = useCallback(
    (event: unknown) => {
      sheet?.animatedKeyboardState.set(state => ({ ...state, target: undefined }));
      if (!isInsideOf(bar, event)) composition.change({ cursor: undefined });
    },
    [composition, sheet],
  );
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
  send: { width: 32, height: 32, margin: 5 },
  loading: { backgroundColor: '#00000066' },
  loadingCard: { gap: 16, padding: 24, borderRadius: 16, backgroundColor: palette.surface },
  loadingText: { color: palette.textMedium, fontSize: 20 },
});
