/*
 * Shows a form's photo with a button to remove it, or a plus button that opens the image picker. A
 * tap, or open on the ref, runs the picker and hands its result to onChange; the remove button
 * hands over null. The component keeps no picture of its own: what it shows comes from photoInfo,
 * so the owner has to pass the picked photo back in. Its state merely notes that a pick is under
 * way.
 */
import { useImperativeHandle, useState, type ComponentProps, type Ref } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { alertError } from '../../foundation/errors';
import { BLACK_PRESSED, palette, theme, withAlpha } from '../../foundation/theme';
import { useIsComponentMounted } from '../../hooks/renders';
import { useTSelector } from '../../hooks/useTSelector';
import type { PickOptions } from '../../platform/imagePicker';
import { selectRequester } from '../../state/selectors/core';
import { inDialog, rememberScreen, toAction } from '../../state/sequels';
import { OkoIconButton } from '../Buttons/OkoIconButton';
import { PressableButton } from '../Buttons/PressableButton';
import { OkoActivityIndicator } from '../lists/OkoActivityIndicator';
import { Icon } from './Icon';
import { Image } from './Image';
import { openImagePicker, type PickResult } from './imagePicking';

/** What was picked, or the photo that a record has already. */
export interface PhotoInfo extends Partial<Omit<PickResult, 'photo'>> {
  /**
   * A missing, null or empty image_url brings back the plus, whatever else is known of the photo.
   */
  photo?: { pk?: number | null; image_url?: string | null };
}

interface PickableImageHandle {
  /** Does what a tap does. */
  open: () => void;
}

/**
 * Widens the plus button's touch area from 40 to 48 each way.
 */
const HIT_SLOP = 4;
const NOT_UPLOADED = 'Your photo couldn’t be uploaded. Please choose it again.';

interface Props {
  /** Gets null when the photo is taken away. */
  onChange: (picked: PickResult | null) => void;
  /** Told when a photo is being chosen and uploaded, and when that ends. */
  setIsUploading?: (isUploading: boolean) => void;
  photoInfo?: PhotoInfo | null;
  /** The size to crop to; without it the user is free to choose a shape. */
  imageWidth?: number;
  imageHeight?: number;
  /**
   * Follows from the crop's shape unless given: a crop of 300 by 200 at height 100 is shown 150
   * wide. When either crop measure is missing, the picture is a square.
   */
  displayWidth?: number;
  displayHeight?: number;
  /**
   * Replaces the default as a whole, crop included. imageWidth and imageHeight then affect nothing
   * but the displayed width.
   */
  pickerOptions?: Partial<PickOptions>;
  resizeMode?: ComponentProps<typeof Image>['contentFit'];
  /** What a screen reader calls it. */
  label?: string;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<PickableImageHandle>;
}

/** A form's photo: a plus until there is one. */
export function PickableImage({
  onChange,
  setIsUploading,
  photoInfo,
  imageWidth,
  imageHeight,
  displayHeight = 100,
  displayWidth = imageWidth && imageHeight ? (displayHeight * imageWidth) / imageHeight : displayHeight,
  pickerOptions = { crop: { width: imageWidth, height: imageHeight, freeStyle: !imageWidth } },
  resizeMode = 'contain',
  label = 'Photo',
  style,
  ref,
}: Props) {
  const dispatch = useDispatch();
  const requester = useTSelector(selectRequester);
  const [isPicking, setIsPicking] = useState(false);
  const isMounted = useIsComponentMounted();

  // Tells the owner of the start before the picker opens and of the end after onChange, so the
  // picked photo is handed over before the upload counts as finished.
  const open = async () => {
    // A second tap, or a call through the ref, does nothing while a pick is running.
    if (isPicking) return;
    setIsPicking(true);
    setIsUploading?.(true);
    // Has to come before the wait: it notes the screen as it is at the tap, and the result is
    // asked for only when an error is reported, perhaps much later.
    const isInFront = rememberScreen();
    const picked = await openImagePicker(pickerOptions, requester, true, (error, text) => {
      alertError(error);
      // Who has closed the form wants no photo for it.
      if (!isMounted.current) return;
      // toAction may return nothing; then no dialog is dispatched and alertError alone has heard
      // of the error.
      const action = toAction({ ...inDialog('Sorry!', text), line: NOT_UPLOADED }, isInFront());
      if (action) dispatch(action);
    });
    // A pick without a result leaves the present photo as it is, because null would mean its
    // removal. After unmounting, onChange stays silent, but setIsUploading still gets its false,
    // so an owner that outlives the form isn't left waiting.
    if (picked && isMounted.current) onChange(picked);
    setIsPicking(false);
    setIsUploading?.(false);
  };
  // Without a list of dependencies the handle is renewed on each render. An older one would keep
  // an open that sees an outdated isPicking.
  useImperativeHandle(ref, () => ({ open: () => void open() }));

  const imageUrl = photoInfo?.photo?.image_url;
  if (!imageUrl)
    return (
      <PressableButton
        aria-label={`Add ${label.toLowerCase()}`}
        aria-busy={isPicking}
        onPress={() => void open()}
        overlayColor={BLACK_PRESSED}
        hitSlop={HIT_SLOP}
        style={[styles.empty, style]}
      >
        {isPicking ? <OkoActivityIndicator /> : <Icon name="plus" size={24} color={palette.primary} />}
      </PressableButton>
    );
  return (
    <View style={[{ width: displayWidth, height: displayHeight }, style]}>
      <Image source={{ uri: imageUrl }} contentFit={resizeMode} alt={label} style={styles.picture} />
      <OkoIconButton
        icon="close-circle-outline"
        label={`Remove ${label.toLowerCase()}`}
        containerColor={palette.backdrop}
        onPress={() => onChange(null)}
        style={styles.remove}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  empty: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: theme.roundness,
    borderColor: palette.primary,
    backgroundColor: withAlpha(palette.primary, 0.1),
  },
  picture: { flex: 1 },
  remove: { position: 'absolute', top: -8, right: -8, margin: 0 },
});
