import { useState } from 'react';
import { useDispatch } from 'react-redux';

import { digest, newKey } from '../../api/attempts';
import { toStagedFile } from '../../Components/composer/stagedFile';
import { alertError } from '../../foundation/errors';
import { maybeAlertLargeFile } from '../../foundation/largeFiles';
import { useTSelector } from '../../hooks/useTSelector';
import type { PickedFile } from '../../platform/imagePicker';
import { clearStagedMedia, updateStagedData, type ThreadDestination } from '../../state/slices/postThread';

const placeOf = ({ bubbleId, planId, inAlbum }: ThreadDestination) =>
  [bubbleId, planId, inAlbum && 'album'].join();

/** The photo or video of the post that is being written, and the key under which the post is made once. */
export function usePostMedia(destination: ThreadDestination) {
  const dispatch = useDispatch();
  const [isReading, setIsReading] = useState(false);
  const [ownKey] = useState(newKey);
  const post = useTSelector(state => state.postThread);
  const { stagedImageUrl, stagedMovieUrl, stagedImageWidth, stagedImageHeight, unanswered } = post;

  const stage = async (file: PickedFile) => {
    setIsReading(true);
    try {
      const { imageUri, movieUri, movieType, imageDims } = await toStagedFile(file);
      dispatch(updateStagedData({ imageUrl: imageUri, movieUrl: movieUri, movieType, ...imageDims }));
      if (file.sizeBytes) maybeAlertLargeFile(file.sizeBytes);
    } catch (error) {
      alertError(error, 'This file can’t be opened. Please try another one.');
    } finally {
      setIsReading(false);
    }
  };

  // Whoever only finds other words for what got no answer makes one post. With another photo, or after it, comes the next.
  const newPost = `${ownKey}-${digest(`${stagedImageUrl} ${post.lastPostOnMs}`)}`;
  // Also when the form was closed meanwhile.
  const isSamePost =
    !!unanswered && placeOf(unanswered) === placeOf(destination) && unanswered.imageUrl === stagedImageUrl;
  const formKey = (isSamePost && unanswered.formKey) || newPost;

  return {
    formKey,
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
