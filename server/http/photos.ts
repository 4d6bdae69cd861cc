import type { Photo, Pk } from '../../app/state/records';
import type { View } from '../show/view';
import type { Call } from './endpoint';
import type { ReceivedFile, SentPk } from './input';
import { refuse } from './refusal';

const toPhoto = (pk: Pk, image_url: string): Photo => ({
  pk,
  image_url,
  image_thumb_url: image_url,
  image_full_url: image_url,
});

/** Photos are uploaded first and named by their id afterwards. */
export function makePhoto({ world, me }: View, { url, aspectRatio }: ReceivedFile): Photo {
  const { pk, image_url } = world.insert('uploads', { peep: me, image_url: url, aspect_ratio: aspectRatio });
  return toPhoto(pk, image_url);
}

/** A photo that the same person has uploaded. */
export function photoOf({ world, me }: View, { toCompare: pk }: SentPk): Photo {
  const upload = world.find('uploads', { pk, peep: me });
  return upload
    ? toPhoto(pk, upload.image_url)
    : refuse(400, 'This photo is not on the server; please pick it again.');
}

/** What an editor sends of a picture: an upload's id, null when it was taken away, or nothing when it stays. */
export function photoChange<F extends string>(
  call: Call,
  name: string,
  field: F,
): { [K in F]?: string | null } {
  if (!call.body.has(name)) return {};
  const pk = call.body.pk(name);
  return { [field]: pk ? photoOf(call, pk).image_url : null } as { [K in F]?: string | null };
}
