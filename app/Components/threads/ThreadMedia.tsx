/*
 * Shows a post's picture in a box whose height is fixed before anything has loaded, with a video
 * and an album button laid over it where the post has them. The width comes from the window and
 * the height from the post's aspect ratio, and what lies in the box fills it absolutely. A press
 * goes to the thread from a list and to the photo viewer in detail, which takes its source from
 * the box's ref.
 */
import { memo } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { motion } from '../../foundation/motion';
import { WIDEST_POST } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import { useShowPhotoViewer } from '../../hooks/useShowPhotoViewer';
import { useTSelector } from '../../hooks/useTSelector';
import { openUrl } from '../../state/navigationActions';
import type { ForumThread } from '../../state/records';
import { OkoIconButton } from '../Buttons/OkoIconButton';
import { PressableOpacity } from '../Buttons/PressableOpacity';
import { lazyComponent } from '../frame/lazyComponent';
import { Picture } from '../media/Picture';

const ForumThreadVideo = lazyComponent(() =>
  import('./ForumThreadVideo').then(file => file.ForumThreadVideo),
);

/** A panorama is cut at its sides, so that it is more than a stripe. */
const MIN_HEIGHT = 120;
const MAX_HEIGHT = 600;
const MAX_HEIGHT_IN_DETAIL = 850;
const DEFAULT_ASPECT_RATIO = 4 / 3;

interface Props {
  thread: ForumThread;
  /**
   * Raises the height limit from 600 to 850 and makes a press open the viewer. Outside of it the
   * video gets `undefined` for `isViewable`, not `false`.
   */
  inDetail: boolean;
  openThread: () => void;
}

/** A post's photo or video, as wide as the post. */
export const ThreadMedia = memo(function ThreadMedia({ thread, inDetail, openThread }: Props) {
  const { pk, album, image_url: imageUrl, image_full_url: fullUrl, movie_url: movieUrl } = thread;
  const dispatch = useDispatch();
  const ownPhoto = useTSelector(state => state.postThread.ownPhotos[pk]);
  const width = Math.min(useWindowDimensions().width, WIDEST_POST);
  const { showPhotoViewer, photoViewerSourceRef } = useShowPhotoViewer({ imageUrl, videoUrl: movieUrl });
  // A missing or zero ratio counts as 4:3. At a width of 400, a ratio of 4 gives 100 and is raised
  // to 120; a ratio of 0.5 gives 800, which stays in detail but is cut to 600 in a list.
  const height = Math.min(
    Math.max(MIN_HEIGHT, width / (thread.aspect_ratio || DEFAULT_ASPECT_RATIO)),
    inDetail ? MAX_HEIGHT_IN_DETAIL : MAX_HEIGHT,
  );
  return (
    <View ref={photoViewerSourceRef} style={[styles.area, { height }]}>
      <PressableOpacity
        onPress={inDetail ? showPhotoViewer : openThread}
        aria-label={movieUrl ? 'Video' : 'Photo'}
        style={StyleSheet.absoluteFill}
      >
        {/* What has just been posted stays in sight while it comes back from the server. */}
        {!!ownPhoto && <Picture source={{ uri: ownPhoto }} style={StyleSheet.absoluteFill} />}
        <Picture
          source={{ uri: fullUrl || imageUrl || undefined }}
          fadeMs={motion.quickMs}
          style={StyleSheet.absoluteFill}
        />
      </PressableOpacity>
      {!!movieUrl && (
        <ForumThreadVideo
          forumThreadPk={pk}
          uri={movieUrl}
          isViewable={inDetail || undefined}
          initialMuted
          showLoadingIndicator
          style={StyleSheet.absoluteFill}
        />
      )}
      {!!album && (
        <OkoIconButton
          icon="image-multiple"
          label="Open album"
          containerColor={palette.backdrop}
          onPress={() => dispatch(openUrl({ url: `zephora://albums/${album}` }))}
          style={[styles.album, !!movieUrl && styles.aboveVideoControls]}
        />
      )}
    </View>
  );
});

/**
 * `aboveVideoControls` comes after `album` in the style array, so its `bottom` of 44 replaces the
 * 4.
 */
const styles = StyleSheet.create({
  area: { marginTop: 8, overflow: 'hidden', backgroundColor: palette.surfaceAlt },
  album: { position: 'absolute', right: 4, bottom: 4 },
  aboveVideoControls: { bottom: 44 },
});
