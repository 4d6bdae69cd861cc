import type { Photo, Pk } from '../../app/state/records';
import type { World } from '../world/world';
import type { ReceivedFile } from './input';
import { refuse } from './refusal';

/** Photos are uploaded first and named by their id afterwards. */
export function makePhoto(world: World, { url, aspectRatio }: ReceivedFile): Photo {
  return photoOf(world, world.insert('uploads', { image_url: url, aspect_ratio: aspectRatio }).pk);
}

export function photoOf(world: World, pk: Pk): Photo {
  const upload =
    world.get('uploads', pk) ?? refuse(400, 'This photo is not on the server; please pick it again.');
  const { image_url } = upload;
  return { pk, image_url, image_thumb_url: image_url, image_full_url: image_url };
}
