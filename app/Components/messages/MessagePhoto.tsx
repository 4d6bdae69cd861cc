import { useEffect, type Ref } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { palette } from '../../foundation/theme';
import type { IsoTime } from '../../state/records';
import type { MessageRow } from '../../state/selectors/messages';
import { Icon } from '../media/Icon';
import { Image } from '../media/Image';

const SIDE_SPACE = 96;
const PHOTO_HEIGHT = 260;
/** Wide windows are for reading, not for wider lines. */
export const useBubbleMaxWidth = () => Math.min(useWindowDimensions().width - SIDE_SPACE, 480);

function usePhotoSize(aspect?: number | null) {
  const ratio = aspect || 1;
  const width = Math.min(PHOTO_HEIGHT * ratio, useBubbleMaxWidth());
  return { width, height: width / ratio };
}

/** Photos that left from this device, by when they were sent. */
const ownFiles = new Map<IsoTime, string>();

interface Props {
  message: MessageRow;
  ref?: Ref<View>;
}

/** A photo, or the first picture of a video. */
export function MessagePhoto({ message, ref }: Props) {
  const { imageUri, imageAspect, movieUri, createdOn, pending } = message;
  const size = usePhotoSize(imageAspect);
  useEffect(() => {
    if (pending?.imageUri) ownFiles.set(createdOn, pending.imageUri);
  }, [createdOn, pending]);
  return (
    <View ref={ref} style={[styles.frame, size]}>
      <Image
        source={{ uri: imageUri ?? undefined }}
        // What has just been sent stays in sight while it comes back from the server.
        placeholder={message.isOwn ? undefined : { uri: ownFiles.get(createdOn) }}
        placeholderContentFit="cover"
        accessibilityLabel={movieUri ? 'Video' : 'Photo'}
        style={StyleSheet.absoluteFill}
      />
      {!!movieUri && (
        <View style={styles.video} pointerEvents="none">
          <Icon name="play" size={36} color="white" />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  // A failed one leaves room for the frame around it.
  frame: {
    maxWidth: '100%',
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: palette.surfaceTransparent,
  },
  video: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#0000004d',
  },
});
