/*
 * Measures a picture before showing it, so that it can fill the width at its own proportions
 * without being cropped. A shimmering block holds the place meanwhile, and the caller's fallback
 * takes over if measuring fails.
 */
import { useEffect, useState, type ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { ShimmeringView } from '../../Components/lists/ShimmeringView';
import { Image } from '../../Components/media/Image';
import { logError } from '../../foundation/log';
import { useShowPhotoViewer } from '../../hooks/useShowPhotoViewer';
import { pictures } from '../../platform/pictures';

interface Props {
  url: string;
  /** What stands there when the picture fails to come. */
  otherwise: ReactNode;
}

/** A festival's poster, in its own shape. */
export function PromoImage({ url, otherwise }: Props) {
  const [aspectRatio, setAspectRatio] = useState<number>();
  const [hasFailed, setHasFailed] = useState(false);
  const { showPhotoViewer, photoViewerSourceRef } = useShowPhotoViewer({ imageUrl: url, canDownload: true });
  // A picture of 800 by 1200 gives a ratio of about 0.67, so at a width of 300 it stands 450 high.
  // Neither state is reset for another url, so the caller has to remount the component, as
  // BubbleInfoHeader does with a key.
  useEffect(() => {
    pictures
      .measure(url)
      .then(({ width, height }) => setAspectRatio(width / height))
      .catch(error => {
        logError(error);
        setHasFailed(true);
      });
  }, [url]);

  if (hasFailed) return otherwise;
  // Besides the time before measuring, this catches a ratio of 0 or NaN, which could not give the
  // picture a usable height.
  if (!aspectRatio) return <ShimmeringView style={styles.outline} />;
  return (
    <PressableOpacity ref={photoViewerSourceRef} aria-label="Open poster" onPress={showPhotoViewer}>
      <Image source={{ uri: url }} contentFit="contain" style={[styles.picture, { aspectRatio }]} />
    </PressableOpacity>
  );
}

const styles = StyleSheet.create({
  outline: { width: '100%', height: 160 },
  picture: { width: '100%', borderRadius: 8 },
});
