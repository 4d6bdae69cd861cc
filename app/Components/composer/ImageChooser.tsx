import { memo } from 'react';
import { Platform, StyleSheet } from 'react-native';

import { log, pp } from '../../foundation/log';
import { checkAndRequestPermissions, getStoragePermissions } from '../../foundation/permissions';
import { palette } from '../../foundation/theme';
import { sleep } from '../../foundation/timing';
import { imagePicker, type PickedFile, type PickOptions } from '../../platform/imagePicker';
import { Button } from '../Buttons/Button';
import { handleImagePickerError } from '../media/imagePicking';
import { BottomCard } from '../overlays/BottomCard';
import { modalsAtRest } from '../overlays/useModalTurn';

export type ChooserOptions = Omit<PickOptions, 'source'>;

const PROFILE_PHOTO: ChooserOptions = { mediaType: 'photo', crop: { width: 800, height: 800 } };

const titles = { photo: 'Choose Photo', video: 'Choose Video', mixed: 'Choose Photo or Video' } as const;

const reasons = {
  camera: 'Please enable Camera permissions in Settings to use this feature',
  library: 'Please enable Photo permissions in Settings to use this feature',
} as const;

/** A picker can't open while a dialog is still on its way out. */
const DIALOG_LEAVES_MS = 500;

interface Props {
  visible: boolean;
  setVisible: (isVisible: boolean) => void;
  /** Called once, and only when something was picked. */
  onImageSelect: (file: PickedFile) => void;
  /** A square photo unless told otherwise. */
  pickerOptions?: ChooserOptions;
  /** Offers the albums of the social network, too. */
  onOpenFacebook?: () => void;
}

/** Asks where a photo or video comes from, and fetches it from there. */
export const ImageChooser = memo(function ImageChooser({
  visible,
  setVisible,
  onImageSelect,
  pickerOptions = PROFILE_PHOTO,
  onOpenFacebook,
}: Props) {
  const close = () => setVisible(false);

  const choose = async (source: PickOptions['source']) => {
    const permissions = getStoragePermissions();
    // A browser hands over to the phone's own camera, and only as long as the touch counts: no question fits in.
    const needsCamera = source === 'camera' && Platform.OS !== 'web';
    const isAllowed = await checkAndRequestPermissions(
      needsCamera ? ['camera', ...permissions] : permissions,
      reasons[source],
    );
    close();
    await sleep(DIALOG_LEAVES_MS);
    // On a busy phone the card takes longer to leave.
    await modalsAtRest();
    if (!isAllowed) return;
    const options: PickOptions = {
      ...pickerOptions,
      source,
      ...(source === 'camera' && { mediaType: 'photo' }),
    };
    try {
      log(`Opening picker with options: ${pp(options)}`);
      const file = await imagePicker.pick(options);
      log(`Got image from picker: ${pp(file)}`);
      if (file) onImageSelect(file);
    } catch (error) {
      log(`Error opening image picker: ${String(error)}`, true);
      handleImagePickerError(error, true);
    }
  };

  return (
    <BottomCard isVisible={visible} title={titles[pickerOptions.mediaType]} onDismiss={close}>
      {imagePicker.hasCamera() && (
        <Button
          mode="text"
          icon="camera"
          text="From Camera"
          onPress={() => void choose('camera')}
          style={styles.choice}
        />
      )}
      <Button
        mode="text"
        icon="image-multiple"
        text="From Library"
        onPress={() => void choose('library')}
        style={styles.choice}
      />
      {onOpenFacebook && (
        <Button
          mode="text"
          icon="facebook"
          text="From Facebook"
          onPress={() => {
            close();
            onOpenFacebook();
          }}
          style={styles.choice}
        />
      )}
      <Button mode="text" text="Cancel" color={palette.textMedium} onPress={close} style={styles.choice} />
    </BottomCard>
  );
});

const styles = StyleSheet.create({ choice: { justifyContent: 'flex-start', minHeight: 52 } });
