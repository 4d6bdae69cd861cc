import type { Photo, Pk } from '../../app/state/records';
import { makePhoto } from '../http/photos';
import type { World } from '../world/world';
import { captions } from './texts/posts';

/** The drawn pictures in seeds/media, by what they show, and how many of each there are. */
const drawn = {
  people: 60,
  visitors: 250,
  festivals: 12,
  cities: 5,
  places: 10,
  events: 12,
  posts: 24,
  artists: 8,
  graphics: 6,
  wide: 1,
  tall: 1,
};

export type Subject = keyof typeof drawn;
type Ending = '' | '-b' | '-c';

/**
 * People have the picture with their own number, and two more that end in "-b" and "-c"; beyond the last one,
 * pictures come again.
 */
export function picture(subject: Subject, number: number, ending: Ending = ''): string {
  const index = ((number - 1) % drawn[subject]) + 1;
  const type = subject === 'graphics' ? 'png' : 'jpg';
  return `/media/${subject}-${String(index).padStart(2, '0')}${ending}.${type}`;
}

/** The small square form of a picture of a person, a festival or a city. */
export const icon = (
  subject: 'people' | 'visitors' | 'festivals' | 'cities',
  number: number,
  ending?: Ending,
) => picture(subject, number, ending).replace('.jpg', '-small.jpg');

export function photo(world: World, me: Pk, subject: Subject, number: number, ending?: Ending): Photo {
  const url = picture(subject, number, ending);
  const isPortrait = subject === 'people' || subject === 'visitors';
  const made = makePhoto({ world, me }, { url, aspectRatio: isPortrait ? 0.8 : 1 });
  return isPortrait ? { ...made, image_thumb_url: icon(subject, number, ending) } : made;
}

const RECENT_PHOTOS = 6;

/** What somebody's account at the photo service shows, as its text. */
export const recentPhotos = (peep: Pk): string =>
  JSON.stringify({
    data: Array.from({ length: RECENT_PHOTOS }, (_, index) => ({
      id: `${peep}-${index}`,
      media_url: picture('posts', peep + index),
      caption: captions[(peep + index) % captions.length],
    })),
  });
