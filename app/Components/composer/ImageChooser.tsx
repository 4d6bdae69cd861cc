import { memo, type ReactNode } from 'react';
import { StyleSheet, Text } from 'react-native';
import { Gesture, GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnRN } from 'react-native-worklets';

import { log, pp } from '../../foundation/log';
import { checkAndRequestPermissions, getStoragePermissions } from '../../foundation/permissions';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { sleep } from '../../foundation/timing';
import { imagePicker, type PickedFile, type PickOptions } from '../../platform/imagePicker';
import { Button } from '../Buttons/Button';
import { handleImagePickerError } from '../media/imagePicking';
import { OutsidePress } from '../overlays/OutsidePress';
import { Overlay } from '../overlays/Overlay';

export type ChooserOptions = Omit<PickOptions, 'source' | 'multiple'>;

const PROFILE_PHOTO: ChooserOptions = { mediaType: 'photo', crop: { width: 800, height: 800 } };

const titles = { photo: 'Choose Photo', video: 'Choose Video', mixed: 'Choose Photo or Video' } as const;

const reasons = {
  camera: 'Please enable Camera permissions in Settings to use this feature',
  library: 'Please enable Photo permissions in Settings to use this feature',
} as const;

/** A picker can't open while a dialog is still on its way out. */
const DIALOG_LEAVES_MS = 500;
const SWIPED_PX = 80;
const FLUNG_PX_PER_SECOND = 800;

interface CardProps {
  title: string;
  onSwipeAway: () => void;
  children: ReactNode;
}

function SwipeableCard({ title, onSwipeAway, children }: CardProps) {
  const { bottom } = useSafeAreaInsets();
  const pull = useSharedValue(0);
  const motion = useAnimatedStyle(() => ({ transform: [{ translateY: pull.get() }] }));
  const swipe = Gesture.Pan()
    .activeOffsetY(12)
    .onUpdate(({ translationY }) => pull.set(Math.max(0, translationY)))
    .onEnd(({ translationY, velocityY }) => {
      if (translationY > SWIPED_PX || velocityY > FLUNG_PX_PER_SECOND) scheduleOnRN(onSwipeAway);
      else pull.set(withSpring(0));
    });
  return (
    <GestureDetector gesture={swipe}>
      <Animated.View
        role="dialog"
        aria-label={title}
        style={[styles.card, { marginBottom: bottom + 16 }, motion]}
      >
        <Text role="heading" style={styles.title}>
          {title}
        </Text>
        {children}
      </Animated.View>
    </GestureDetector>
  );
}

interface Props {
  visible: boolean;
  setVisible: (isVisible: boolean) => void;
  /** Called once, and only when something was picked. */
  onImageSelect: (file: PickedFile) => void;
  /** A square photo unless told otherwise. */
  pickerOptions?: ChooserOptions;
}

/** Asks where a photo or video comes from, and fetches it from there. */
export const ImageChooser = memo(function ImageChooser({
  visible,
  setVisible,
  onImageSelect,
  pickerOptions = PROFILE_PHOTO,
}: Props) {
  const close = () => setVisible(false);

  const choose = async (source: PickOptions['source']) => {
    const permissions = getStoragePermissions();
    const isAllowed = await checkAndRequestPermissions(
      source === 'camera' ? ['camera', ...permissions] : permissions,
      reasons[source],
    );
    close();
    await sleep(DIALOG_LEAVES_MS);
    if (!isAllowed) return;
    const options: PickOptions = {
      ...pickerOptions,
      source,
      ...(source === 'camera' && { mediaType: 'photo' }),
    };
    try {
      log(`Opening picker with options: ${pp(options)}`);
      const [file] = await imagePicker.pick(options);
      log(`Got image from picker: ${pp(file)}`);
      if (file) onImageSelect(file);
    } catch (error) {
      log(`Error opening image picker: ${String(error)}`, true);
      handleImagePickerError(error, true);
    }
  };

  return (
    <Overlay visible={visible} transparent animationType="fade" onRequestClose={close}>
      <GestureHandlerRootView style={styles.screen}>
        <OutsidePress onPress={close} />
        <SwipeableCard title={titles[pickerOptions.mediaType]} onSwipeAway={close}>
          <Button
            mode="text"
            icon="camera"
            text="From Camera"
            onPress={() => void choose('camera')}
            style={styles.choice}
          />
          <Button
            mode="text"
            icon="image-multiple"
            text="From Library"
            onPress={() => void choose('library')}
            style={styles.choice}
          />
          <Button
            mode="text"
            text="Cancel"
            color={palette.textMedium}
            onPress={close}
            style={styles.choice}
          />
        </SwipeableCard>
      </GestureHandlerRootView>
    </Overlay>
  );
});

const styles = StyleSheet.create({
  // Low enough for a thumb.
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'flex-end',
    backgroundColor: 'rgba(0, 0, 0, 0.6)',
  },
  card: {
    width: '92%',
    maxWidth: 400,
    padding: 12,
    borderRadius: 16,
    backgroundColor: palette.surface,
  },
  title: { ...type.heading, padding: 12 },
  choice: { justifyContent: 'flex-start', minHeight: 52 },
});
