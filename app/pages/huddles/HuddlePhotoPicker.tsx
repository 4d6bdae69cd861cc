/*
 * Lets somebody pick one photo, or shows the picked one with a button to take it away. The photo
 * itself belongs to the parent: it comes in as a prop, and each change goes out through
 * imageChanged, after which the parent renders anew. The sole state kept here is whether the
 * picker is open.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '../../Components/Buttons/Button';
import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { Image } from '../../Components/media/Image';
import { openImagePicker } from '../../Components/media/imagePicking';
import { constrainImageSizeStyle } from '../../foundation/geometry';
import { useTSelector } from '../../hooks/useTSelector';
import { selectRequester } from '../../state/selectors/core';

const SIDE = 240;
const BOX = { width: SIDE, height: SIDE };
const OPTIONS = { crop: { width: 400, height: 400, freeStyle: true } };

/** A photo on the device, before it is sent. */
export interface ChosenPhoto {
  url: string;
  width: number;
  height: number;
}

interface Props {
  photo: ChosenPhoto | null;
  /**
   * Null means that the photo was removed; the button to choose one then comes back.
   */
  imageChanged: (photo: ChosenPhoto | null) => void;
}

/** Chooses the photo with which somebody introduces themselves. */
export function HuddlePhotoPicker({ photo, imageChanged }: Props) {
  const requester = useTSelector(selectRequester);
  const [isPicking, setIsPicking] = useState(false);
  const choose = async () => {
    setIsPicking(true);
    const picked = await openImagePicker(OPTIONS, requester, false);
    setIsPicking(false);
    // Without a result nothing is reported, so the parent keeps what it had.
    if (picked) imageChanged({ url: picked.imageResponse.uri, width: picked.width, height: picked.height });
  };
  if (!photo)
    return (
      <Button text="choose photo" loading={isPicking} onPress={() => void choose()} style={styles.button} />
    );
  // The fallback uses || rather than ??, because a side of 0 has to be replaced too: 0 by 0 is
  // treated as 240 by 240 instead of an invisible picture.
  const size = constrainImageSizeStyle({ width: photo.width || SIDE, height: photo.height || SIDE }, BOX);
  return (
    <View style={styles.frame}>
      <Image source={{ uri: photo.url }} alt="Your photo" style={[styles.photo, size]} />
      <OkoIconButton
        icon="close"
        label="Remove photo"
        iconColor="white"
        onPress={() => imageChanged(null)}
        style={styles.remove}
      />
    </View>
  );
}

/**
 * The frame is centred and so shrinks to the photo's width, which puts the absolutely placed
 * button on the photo's own corner rather than on that of the card.
 */
const styles = StyleSheet.create({
  button: { alignSelf: 'center' },
  frame: { alignSelf: 'center' },
  photo: { borderRadius: 4 },
  remove: { position: 'absolute', top: 0, left: 0, margin: 0, filter: 'drop-shadow(0 1px 3px black)' },
});
