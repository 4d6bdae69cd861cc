import type { Photo, Pk } from '../../app/state/records';
import { makePhoto } from '../http/photos';
import type { World } from '../world/world';

/** The drawn pictures in seeds/media, by what they show, and how many of each there are. */
const drawn = { people: 60, places: 12, festivals: 12, posts: 24 };

export type Subject = keyof typeof drawn;

/** People have the picture with their own number; beyond the last one, pictures come again. */
export function picture(subject: Subject, number: number): string {
  const index = ((number - 1) % drawn[subject]) + 1;
  return `/media/${subject}-${String(index).padStart(2, '0')}.jpg`;
}

export const photo = (world: World, me: Pk, subject: Subject, number: number): Photo =>
  makePhoto({ world, me }, { url: picture(subject, number), aspectRatio: 1 });
