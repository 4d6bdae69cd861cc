import type { World } from '../world/world';
import { hoursAgo } from './clock';
import { picture } from './pictures';
import { pkOf } from './sowPeople';

interface SeedSpace {
  name: string;
  by: string;
  color: string;
  picture: number;
  text: string;
  tinsel?: string;
  /** Hours from now until it opens and how many it stays open. */
  opens?: [inHours: number, lasts: number];
  inside: string[];
}

const spaces: SeedSpace[] = [
  {
    name: 'The Listening Room',
    by: 'otis',
    color: '#17BEBB',
    picture: 2,
    text: 'One record at a time, all evening. Walk up to people, they don’t bite.',
    tinsel: 'Open now',
    inside: ['otis', 'leo', 'wren'],
  },
  {
    name: 'Rooftop After Hours',
    by: 'camila',
    color: '#F50057',
    picture: 5,
    text: 'For when the stairs are too many. Same music, softer chairs.',
    inside: ['andre', 'ayla'],
  },
  {
    name: 'Lantern Night Online',
    by: 'noor',
    color: '#5DB630',
    picture: 9,
    text: 'Light a lantern from wherever you are.',
    opens: [26, 5],
    inside: [],
  },
];

const graphics = ['Paper lantern', 'Palm', 'Mirror ball', 'Cat on a chair', 'Neon arrow', 'Sofa'];

export function sowSpaces(world: World) {
  for (const seed of spaces) {
    const { pk: space } = world.insert('spaces', {
      name: seed.name,
      peep: pkOf(seed.by),
      theme_color: seed.color,
      promo_image_url: picture('places', seed.picture),
      entryway_markdown: seed.text,
      tinsel: seed.tinsel,
      width: 1400,
      height: 1800,
      open_period: seed.opens && {
        lower: hoursAgo(world, -seed.opens[0]),
        upper: hoursAgo(world, -seed.opens[0] - seed.opens[1]),
      },
    });
    world.insert('spaceZones', {
      space,
      zone_type: 'image',
      image_url: picture('places', seed.picture),
      origin: { x: 500, y: 200 },
      width: 400,
      height: 300,
      circular: false,
    });
    seed.inside.forEach((handle, index) => {
      const peep = world.get('peeps', pkOf(handle));
      world.insert('peepSpaces', {
        space,
        peep_id: pkOf(handle),
        peep_first_name: peep?.first_name ?? '',
        peep_photo: peep?.photos[0],
        location: { x: 560 + index * 140, y: 700 + (index % 2) * 90 },
        active_circle_id: null,
        audio_mode: 'dance',
      });
    });
  }
  graphics.forEach((name, index) =>
    world.insert('rassets', {
      name,
      image_url: picture('graphics', index + 1),
      image_width: 300,
      image_height: 300,
    }),
  );
}
