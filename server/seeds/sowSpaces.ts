/*
 * Builds the live rooms, the people inside them and the things that stand there, plus a bubble for
 * those who meet in rooms and a set of graphics. sowSpaces inserts the rooms first and furnishes
 * them in a second pass, because a room's portal needs the pk of the next room. Names and photos
 * of the people inside are copied from the world, so people have to be sown before.
 */
import { ONE_HOUR_MS } from '../../app/foundation/timing';
import type { LivestreamData, Pk, Times } from '../../app/state/records';
import type { NewRow, World } from '../world/world';
import { onDay } from './clock';
import { picture } from './pictures';
import { sowBubble } from './sowCommunities';
import { pkOf } from './sowPeople';
import type { SeedBubble } from './texts/bubbles';

interface SeedSpace {
  /** For the one that the app knows by its number. */
  pk?: number;
  name: string;
  by: string;
  color: string;
  picture: number;
  text: string;
  tinsel?: string;
  /** The day and hour at which it opens, or how many full hours ago it did, and how many it stays open. */
  opens?: { day?: number; hour: number; lasts: number };
  inside: string[];
  /** Has no poster, so no list for everybody shows it. */
  isBackstage?: boolean;
  /**
   * A livestream_url turns the head of the room into a video; a youtube_video_id alone leaves it a
   * picture.
   */
  stream?: LivestreamData;
}

/**
 * The order matters: portals lead from one entry to the next.
 */
const spaces: SeedSpace[] = [
  {
    name: 'The Listening Room',
    by: 'otis',
    color: '#17BEBB',
    picture: 2,
    text: 'One record at a time, all evening. Walk up to people, they don’t bite.',
    tinsel: 'Side B is on',
    stream: { livestream_url: '/media/stream/live.m3u8' },
    inside: ['otis', 'leo', 'wren'],
  },
  {
    name: 'Rooftop After Hours',
    by: 'camila',
    color: '#F50057',
    picture: 5,
    text: 'For when the stairs are too many. Same music, softer chairs.',
    tinsel: 'Until the neighbours ring',
    opens: { hour: -1, lasts: 7 },
    stream: { youtube_video_id: 'rooftop' },
    inside: ['andre', 'ayla'],
  },
  {
    name: 'Lantern Night Online',
    by: 'noor',
    color: '#5DB630',
    picture: 9,
    text: 'Light a lantern from wherever you are.',
    tinsel: 'Bring your own light',
    opens: { day: 1, hour: 20, lasts: 5 },
    inside: [],
  },
  {
    name: 'Soup Radio Live',
    by: 'bea',
    color: '#FFD836',
    picture: 4,
    text: 'Two pots, one microphone. It was delicious.',
    opens: { day: -1, hour: 19, lasts: 2 },
    inside: [],
  },
  {
    pk: 9,
    name: 'Dev Space',
    by: 'sam',
    color: '#17BEBB',
    picture: 6,
    text: 'Where we try things before they break somewhere else.',
    isBackstage: true,
    inside: ['sam'],
  },
];

/** The app that has nothing but rooms leads there. */
const community: SeedBubble = {
  pk: 23,
  name: 'Room Hoppers',
  info: 'For everybody who meets in live rooms: what’s on tonight, who streams, and where the soft chairs are.',
  by: 'otis',
  mods: ['camila'],
  guidelines: 'Say hello when you come in.',
  picture: 9,
  every: 7,
};

/**
 * The picture of a name is its place in this list plus one, so a name put in the middle would
 * shift the later ones onto other pictures.
 */
const graphics = ['Paper lantern', 'Palm', 'Mirror ball', 'Cat on a chair', 'Neon arrow', 'Sofa'];

function periodOf(world: World, { day, hour, lasts }: NonNullable<SeedSpace['opens']>): Times {
  const thisHour = Math.floor(world.now() / ONE_HOUR_MS) * ONE_HOUR_MS;
  // Without a day, the hour counts from the current full hour: at 20:40, hour -1 and lasts 7 give
  // 19:00 to 02:00. With a day, it is the time of the clock on that day. The test is against
  // undefined because day 0 would be falsy too.
  const lowerMs = day === undefined ? thisHour + hour * ONE_HOUR_MS : Date.parse(onDay(world, day, hour));
  return {
    lower: new Date(lowerMs).toISOString(),
    upper: new Date(lowerMs + lasts * ONE_HOUR_MS).toISOString(),
  };
}

function sowSpace(world: World, seed: SeedSpace) {
  // A room without opens gets no open_period. A backstage room has no poster, but its entryway
  // still shows the picture.
  const room = world.insert('spaces', {
    ...(seed.pk && { pk: seed.pk }),
    name: seed.name,
    peep: pkOf(seed.by),
    theme_color: seed.color,
    promo_image_url: seed.isBackstage ? null : picture('places', seed.picture),
    entryway_markdown: `![](${picture('places', seed.picture)})\n\n# ${seed.name}\n\n${seed.text}`,
    tinsel: seed.tinsel,
    livestream_data: seed.stream,
    width: 1400,
    height: 1800,
    open_period: seed.opens && periodOf(world, seed.opens),
  });
  // Three people stand in a zigzag at (560, 700), (700, 790) and (840, 700).
  seed.inside.forEach((handle, index) => {
    const peep = world.get('peeps', pkOf(handle));
    world.insert('peepSpaces', {
      space: room.pk,
      peep_id: pkOf(handle),
      peep_first_name: peep?.first_name ?? '',
      peep_photo: peep?.photos[0],
      location: { x: 560 + index * 140, y: 700 + (index % 2) * 90 },
      active_circle_id: null,
      audio_mode: 'dance',
    });
  });
  return room;
}

type Zone = Omit<NewRow<'spaceZones'>, 'space'>;

/** What stands in a room: a picture or the stream at its head, a carpet to walk on, and a way into another room. */
function furnish(world: World, space: Pk, seed: SeedSpace, next: { pk: Pk; name: string }) {
  // Positions have to fit the 1400 by 1800 that sowSpace gives a room. The head and the carpet
  // share its centre line: 520 + 360 / 2 and 640 + 120 / 2 are both 700. The portal stands to
  // their right, from 1080 to 1230.
  const zones: Zone[] = [
    {
      zone_type: seed.stream?.livestream_url ? 'video' : 'image',
      image_url: picture('places', seed.picture),
      // As wide as a phone shows at once.
      origin: { x: 520, y: 400 },
      width: 360,
      height: 202,
      text: seed.stream?.livestream_url && 'Tonight’s record',
    },
    {
      zone_type: 'image',
      image_url: picture('graphics', 3),
      origin: { x: 640, y: 1010 },
      width: 120,
      height: 120,
      circular: true,
      can_enter: true,
      pulsate: true,
    },
    {
      zone_type: 'portal',
      origin: { x: 1080, y: 620 },
      width: 150,
      height: 150,
      circular: true,
      text: next.name,
      text_color: seed.color,
      destination_url: `zephora://spaces/${next.pk}`,
    },
  ];
  for (const zone of zones) world.insert('spaceZones', { space, ...zone });
}

export function sowSpaces(world: World) {
  sowBubble(world, community, spaces.length);
  const rooms = spaces.map(seed => sowSpace(world, seed));
  // The remainder closes the ring, so the last of the five rooms leads back to the first. The
  // backstage room is part of it and can be reached from the room before.
  rooms.forEach(({ pk }, index) => furnish(world, pk, spaces[index], rooms[(index + 1) % rooms.length]));
  graphics.forEach((name, index) =>
    world.insert('rassets', {
      name,
      image_url: picture('graphics', index + 1),
      image_width: 300,
      image_height: 300,
    }),
  );
}
