/*
 * Maps a stored bubble to plain form values, so that a form can start from an existing record or,
 * without one, from empty texts and null pictures.
 */
import type { PhotoInfo } from '../../Components/media/PickableImage';
import type { Bubble } from '../../state/records';

export interface BubbleForm {
  name: string;
  info: string;
  communityGuidelines: string;
  /**
   * Null stands for no picture; toPhotoInfo also turns an empty URL into null.
   */
  coverPhotoInfo: PhotoInfo | null;
  iconInfo: PhotoInfo | null;
  tagsText: string;
}

/** A stored picture has no id that could be sent again. */
const toPhotoInfo = (image_url?: string | null): PhotoInfo | null =>
  image_url ? { photo: { pk: null, image_url } } : null;

export const defaultValsFromBubble = (bubble?: Bubble | null): BubbleForm => ({
  name: bubble?.display_name ?? '',
  info: bubble?.info ?? '',
  communityGuidelines: bubble?.community_guidelines ?? '',
  coverPhotoInfo: toPhotoInfo(bubble?.photo_url),
  iconInfo: toPhotoInfo(bubble?.icon_url),
  tagsText: bubble?.tags_text ?? '',
});
