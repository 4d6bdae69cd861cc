import { useRef } from 'react';
import type { View } from 'react-native';
import { useDispatch } from 'react-redux';

import { logError, rlog } from '../foundation/log';
import { sleep } from '../foundation/timing';
import { pictures } from '../platform/pictures';
import { pushRoute } from '../state/navigationActions';
import type { Photo } from '../state/records';
import { measureInWindow } from './measure';

/** A photo that is slow to come, or fails to, opens in the shape of its thumbnail. */
const PATIENCE_MS = 250;

interface Source {
  imageUrl?: string | null;
  videoUrl?: string | null;
  photos?: Photo[];
  initialPhotoIndex?: number;
  /** Told of each photo that is turned to in the viewer, which shrinks back into the thumbnail. */
  onTurn?: (index: number) => void;
  canDownload?: boolean;
  /** The thumbnail's corners, from which the photo grows. */
  fromBorderRadius?: number;
}

/** Gives a call that grows a photo out of its thumbnail, the view that `photoViewerSourceRef` is bound to. */
export function useShowPhotoViewer(source: Source) {
  const dispatch = useDispatch();
  const photoViewerSourceRef = useRef<View>(null);
  const opening = useRef<Promise<void>>(undefined);

  const openImage = async (shownUrl: string) => {
    const { imageUrl, videoUrl, photos, initialPhotoIndex, onTurn, canDownload, fromBorderRadius } = source;
    const known = pictures.measure(shownUrl).catch(() => undefined);
    const size = await Promise.race([known, sleep(PATIENCE_MS)]);
    const rect = await measureInWindow(photoViewerSourceRef);
    if (!rect) return;
    dispatch(
      pushRoute('photoViewer', {
        imageUrl: imageUrl ?? undefined,
        videoUrl: videoUrl ?? undefined,
        photos,
        initialPhotoIndex,
        onTurn,
        canDownload,
        navigatingCoords: { ...rect, borderRadius: fromBorderRadius },
        dimensions: size ?? { width: rect.width, height: rect.height },
      }),
    );
  };

  const showPhotoViewer = () => {
    const { videoUrl, photos, initialPhotoIndex = 0, canDownload } = source;
    const photo = photos?.[initialPhotoIndex];
    const shownUrl = photos ? photo?.image_full_url || photo?.image_url : source.imageUrl;
    // The second half of a double tap may learn another size, and would lay a second viewer over the first.
    if (shownUrl)
      opening.current ??= openImage(shownUrl)
        .catch(logError)
        .finally(() => {
          opening.current = undefined;
        });
    else if (videoUrl) dispatch(pushRoute('photoViewer', { videoUrl, canDownload }));
    else rlog.error('Photo viewer tried to present without videoUrl or imageUrl');
  };

  return { showPhotoViewer, photoViewerSourceRef };
}
