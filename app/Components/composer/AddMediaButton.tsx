/*
 * Offers a button that opens an image chooser and puts the picked file into the shared
 * composition. The chooser hands the file to stage, which prepares it, stores it in the
 * composition and then tells the caller. While a video is being prepared, a flag in the
 * composition shows an overlay. The flag lives there and not in this component, so other readers
 * of the composition can see it too.
 */
import { memo, useCallback, useMemo, useState, type RefObject } from 'react';
import { Keyboard, StyleSheet, Text, View, type TextInput } from 'react-native';

import { alertError } from '../../foundation/errors';
import { commonStyles } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import type { PickedFile } from '../../platform/imagePicker';
import { OkoIconButton } from '../Buttons/OkoIconButton';
import { FadeIn } from '../festive/FadeIn';
import { OkoActivityIndicator } from '../lists/OkoActivityIndicator';
import { Overlay } from '../overlays/Overlay';
import { hasRealKeyboard } from './composerInBrowser';
import { useComposed, type Composition } from './composition';
import { ImageChooser, type ChooserOptions } from './ImageChooser';
import { toStagedFile } from './stagedFile';

/** Says why nothing can be sent yet. It may be over at once, so the overlay doesn't move and only its content fades. */
const VideoLoading = memo(({ visible }: { visible: boolean }) => (
  <Overlay visible={visible} transparent animationType="none">
    <FadeIn style={[commonStyles.centeredOverlay, styles.loading]}>
      <View style={styles.loadingCard}>
        <OkoActivityIndicator size={24} color={palette.primary} />
        <Text style={styles.loadingText}>Downloading video from cloud...</Text>
      </View>
    </FadeIn>
  </Overlay>
));

interface Props {
  composition: Composition;
  input: RefObject<TextInput | null>;
  mediaType: ChooserOptions['mediaType'];
  onAdd?: () => void;
}

/** Puts a photo or video into a composition. */
export const AddMediaButton = memo(function AddMediaButton({ composition, input, mediaType, onAdd }: Props) {
  const [isChoosing, setIsChoosing] = useState(false);
  const isVideoLoading = useComposed(composition, composed => composed.isVideoLoading);
  // Keeps the options the same object until mediaType changes, so the chooser does not get new
  // ones on each render.
  const pickerOptions = useMemo(() => ({ mediaType }), [mediaType]);
  const stage = useCallback(
    async (picked: PickedFile) => {
      if (hasRealKeyboard()) input.current?.focus();
      // Set before the wait begins. A type such as video/mp4 raises the overlay, while image/jpeg
      // leaves it down.
      composition.change({ isVideoLoading: picked.type.startsWith('video/') });
      try {
        // The file is stored once toStagedFile has finished, so a failure there leaves the
        // composition's file as it was and skips onAdd.
        composition.change({ file: await toStagedFile(picked) });
        onAdd?.();
      } catch (error) {
        // An error thrown by onAdd ends here as well, though the file is already stored by then.
        alertError(error, 'This video can’t be opened. Please try another one.');
      } finally {
        // Runs after success and failure alike; without it a video that fails would leave the
        // overlay up.
        composition.change({ isVideoLoading: false });
      }
    },
    [composition, input, onAdd],
  );
  const openChooser = () => {
    // Puts the keyboard away before the chooser opens; with a real keyboard, stage gives the focus
    // back to the input after a pick.
    Keyboard.dismiss();
    setIsChoosing(true);
  };
  return (
    <>
      <OkoIconButton icon="camera-plus" label="Add photo or video" onPress={openChooser} />
      <ImageChooser
        visible={isChoosing}
        setVisible={setIsChoosing}
        onImageSelect={stage}
        pickerOptions={pickerOptions}
      />
      <VideoLoading visible={isVideoLoading} />
    </>
  );
});

const styles = StyleSheet.create({
  loading: { backgroundColor: '#00000066' },
  loadingCard: { gap: 16, padding: 24, borderRadius: 16, backgroundColor: palette.surface },
  loadingText: { color: palette.textMedium, fontSize: 20 },
});
