/*
 * Shows a staged photo, or the still picture of a video, at a small size worked out from its
 * dimensions. A press on it opens the photo viewer, and the button at its corner calls onRemove. A
 * video also gets either a mark or, with isPlaying, a player laid over the picture.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { useShowPhotoViewer } from '../../hooks/useShowPhotoViewer';
import type { RichMessage } from '../../state/richMessage';
import { XButton } from '../Buttons/OkoIconButton';
import { PressableOpacity } from '../Buttons/PressableOpacity';
import { useIsCramped } from '../frame/GivesWay';
import { lazyComponent } from '../frame/lazyComponent';
import { Icon } from '../media/Icon';
import { Image } from '../media/Image';

const StagedVideo = lazyComponent(() => import('./StagedVideo').then(file => file.StagedVideo));

const LONGER_SIDE = 140;
/** A panorama is still seen, and pressed. */
const SHORTEST_SIDE = 56;

interface Props {
  media: Pick<RichMessage, 'imageUri' | 'movieUri' | 'imageDims'>;
  /** Shows a video itself in place of its mark. */
  isPlaying?: boolean;
  onRemove: () => void;
  style?: StyleProp<ViewStyle>;
}

/** The photo or video that goes with what is being written. */
export function StagedMedia({ media, isPlaying = false, onRemove, style }: Props) {
  const { imageUri, movieUri, imageDims } = media;
  const { showPhotoViewer, photoViewerSourceRef } = useShowPhotoViewer({
    imageUrl: imageUri,
    videoUrl: movieUri,
  });
  // Without dimensions the picture counts as a square, which comes out at 140 by 140, or 56 by 56
  // when small.
  const { width, height } = imageDims ?? { width: 1, height: 1 };
  // There its text needs the room.
  const isSmall = useIsCramped() && !isPlaying;
  // 800 by 600 gives a scale of 0.175, so 140 by 105. A panorama of 2000 by 200 gives 0.07 and
  // would be 14 high, but is raised to 56. When small, the longer side is 56 already and the
  // shorter one is raised to it, so the frame is a square whatever the picture.
  const scale = (isSmall ? SHORTEST_SIDE : LONGER_SIDE) / Math.max(width, height);
  const sized = (side: number) => Math.max(SHORTEST_SIDE, side * scale);
  return (
    <View style={[styles.frame, { width: sized(width), height: sized(height) }, style]}>
      <PressableOpacity
        ref={photoViewerSourceRef}
        aria-label={movieUri ? 'Chosen video' : 'Chosen photo'}
        onPress={showPhotoViewer}
        style={StyleSheet.absoluteFill}
      >
        <Image source={{ uri: imageUri }} style={styles.picture} />
      </PressableOpacity>
      {!!movieUri && isPlaying && <StagedVideo key={movieUri} uri={movieUri} />}
      {!!movieUri && !isPlaying && (
        <View pointerEvents="none" style={styles.video}>
          <Icon name="video" color="white" />
        </View>
      )}
      <XButton onPress={onRemove} style={styles.remove} />
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { marginTop: 16, marginLeft: 20, marginBottom: 4 },
  picture: { flex: 1, borderRadius: 2 },
  video: { position: 'absolute', top: 4, right: 4 },
  remove: {
    position: 'absolute',
    top: -8,
    left: -8,
    margin: 0,
    width: 28,
    height: 28,
    backgroundColor: '#000000b0',
  },
});
