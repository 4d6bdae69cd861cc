/*
 * Shows photo, video and picker components with sample photos and a video from the API's address.
 * Local state links some of them: the large swiper reports its page to a separate page control, a
 * button tells the first video whether it is in sight, and two pickers share one picked photo. The
 * broken photo serves as the failure case of both the swiper and the video.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { OkoTextButton } from '../../Components/Buttons/OkoTextButton';
import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { PageControl } from '../../Components/frame/PageControl';
import { Image } from '../../Components/media/Image';
import { PhotoSwiper } from '../../Components/media/PhotoSwiper';
import { PickableImage, type PhotoInfo } from '../../Components/media/PickableImage';
import { VideoPlayerView } from '../../Components/media/VideoPlayerView';
import { config } from '../../foundation/environment';
import { useShowPhotoViewer } from '../../hooks/useShowPhotoViewer';
import type { Photo } from '../../state/records';
import { Example } from './Example';
import { brokenPhoto, photo } from './samples';

const PHOTOS = [photo(1), photo(2), photo(3)];
const VIDEO = `${config.ZEPHORA_API_URL}/media/posts-04.mp4`;

/**
 * A component of its own because its hook has to be called once per photo, and hooks can't be
 * called in the parent's loop. The ref and the callback from one call go on the same pressable, so
 * each thumbnail opens its own photo.
 */
function Thumbnail({ of }: { of: Photo }) {
  // The radius of 36 repeats that of the thumbnail style, half of its 72, so the two have to
  // change together if the photo is to start from the shape on screen.
  const { showPhotoViewer, photoViewerSourceRef } = useShowPhotoViewer({
    imageUrl: of.image_url,
    fromBorderRadius: 36,
  });
  return (
    <PressableOpacity ref={photoViewerSourceRef} aria-label="Open photo" onPress={showPhotoViewer}>
      <Image source={{ uri: of.image_url }} style={styles.thumbnail} />
    </PressableOpacity>
  );
}

export function MediaExamples() {
  // Set by the large swiper alone. The control below the swipers counts 3 + 1 = 4 pages, since the
  // broken photo is added to that swiper's list.
  const [page, setPage] = useState(0);
  const [isViewable, setIsViewable] = useState(true);
  // Null until something is picked. The first two pickers both read and set it, so a photo chosen
  // in one is handed to the other as well; 800 by 400 gives the second its shape of 2 by 1.
  const [picked, setPicked] = useState<PhotoInfo | null>(null);
  return (
    <>
      <Example title="PhotoSwiper: opens the viewer, with a broken one; taps only; empty" row>
        <PhotoSwiper
          photos={[...PHOTOS, brokenPhoto]}
          showPageControl
          canOpenPhotoViewer
          onPhotoSelected={setPage}
          style={styles.large}
        />
        <PhotoSwiper
          photos={PHOTOS}
          showPageControl
          pageControlPosition="bottom"
          scrollEnabled={false}
          squishFromTop
          style={styles.small}
        />
        <PhotoSwiper photos={[]} showPageControl style={styles.small} />
      </Example>
      <PageControl currentPage={page} pageCount={PHOTOS.length + 1} />
      <Example title="A photo that grows out of its thumbnail" row>
        {PHOTOS.map(one => (
          <Thumbnail key={one.pk} of={one} />
        ))}
      </Example>
      <Example title="VideoPlayerView: in sight or not, and one that is gone">
        <VideoPlayerView uri={VIDEO} isViewable={isViewable} showLoadingIndicator style={styles.video} />
        <OkoTextButton
          text={isViewable ? 'Out of sight' : 'Into sight'}
          onPress={() => setIsViewable(!isViewable)}
        />
        <VideoPlayerView uri={brokenPhoto.image_url} style={styles.video} />
      </Example>
      <Example title="PickableImage: any shape, 2 by 1, filled" row>
        <PickableImage photoInfo={picked} onChange={setPicked} />
        <PickableImage photoInfo={picked} onChange={setPicked} imageWidth={800} imageHeight={400} />
        <PickableImage photoInfo={{ photo: photo(4) }} onChange={() => {}} resizeMode="cover" />
      </Example>
    </>
  );
}

const styles = StyleSheet.create({
  large: { width: '100%', height: 360 },
  small: { width: 140, height: 180 },
  thumbnail: { width: 72, height: 72, borderRadius: 36 },
  video: { height: 200, borderRadius: 12 },
});
