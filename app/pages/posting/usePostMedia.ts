import { useState } from 'react';
import { useDispatch } from 'react-redux';

import { alertError } from '../../foundation/errors';
import { maybeAlertLargeFile } from '../../foundation/largeFiles';
import { getImageSize } from '../../hooks/useShowPhotoViewer';
import { useTSelector } from '../../hooks/useTSelector';
import type { PickedFile } from '../../platform/imagePicker';
import { media } from '../../platform/media';
import { clearStagedMedia, updateStagedData } from '../../state/slices/postThread';

/** The photo or video of the post that is being written; a video goes out with a picture of itself. */
export function usePostMedia() {
  const dispatch = useDispatch();
  const [isReading, setIsReading] = useState(false);
  const { stagedImageUrl, stagedMovieUrl, stagedImageWidth, stagedImageHeight } = useTSelector(
    state => state.postThread,
  );

  const stage = async (file: PickedFile) => {
    setIsReading(true);
    try {
      if (file.type.startsWith('video/')) {
        const imageUrl = await media.videoThumbnail(file.uri);
        const size = await getImageSize(imageUrl);
        dispatch(updateStagedData({ movieUrl: file.uri, movieType: file.type, imageUrl, ...size }));
      } else {
        dispatch(updateStagedData({ imageUrl: file.uri, width: file.width, height: file.height }));
      }
      if (file.sizeBytes) maybeAlertLargeFile(file.sizeBytes);
    } catch (error) {
      alertError(error, 'This file can’t be opened. Please try another one.');
    } finally {
      setIsReading(false);
    }
  };

  return {
    isReading,
    stage,
    clear: () => dispatch(clearStagedMedia()),
    staged: stagedImageUrl
      ? {
          imageUri: stagedImageUrl,
          movieUri: stagedMovieUrl ?? undefined,
          imageDims:
            stagedImageWidth && stagedImageHeight
              ? { width: stagedImageWidth, height: stagedImageHeight }
              : undefined,
        }
      : null,
  };
}
