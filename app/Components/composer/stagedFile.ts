import type { PickedFile } from '../../platform/imagePicker';
import { keptFiles } from '../../platform/keptFiles';
import { media } from '../../platform/media';
import { pictures } from '../../platform/pictures';
import type { RichMessage } from '../../state/richMessage';

export type StagedFile = Omit<RichMessage, 'text'>;

/** What was picked, as it is shown and sent: a video goes with a picture of itself. */
export async function toStagedFile({ uri, type, width, height }: PickedFile): Promise<StagedFile> {
  if (!type.startsWith('video/')) return { imageUri: uri, imageDims: { width, height } };
  const movieUri = await keptFiles.keep(uri);
  const imageUri = await media.videoThumbnail(movieUri);
  return { movieUri, movieType: type, imageUri, imageDims: await pictures.measure(imageUri) };
}
