/*
 * Assembles the list of pictures for the sample world, each with a file name, a size, a caption
 * and a function that returns its SVG text. Portraits and bands go through drawPhoto, while
 * scenes, cut-out graphics and the mascot are wrapped by framed. Drawing mostly waits until draw
 * is called, though the art of the graphics is built on loading. File names and most seeds come
 * from positions in the source lists, so inserting an entry in the middle renames and redraws
 * those after it.
 */
import { readFileSync } from 'node:fs';

import { people } from '../../server/seeds/texts/people';
import { cast, onAnotherDay } from './cast';
import { dice, type Dice } from './paint';
import { drawPhoto, filters, MARGIN, type Pose, type Sitter } from './portrait';
import { lantern, palm, type Frame } from './scenery';
import { cities } from './scenes/cities';
import { events } from './scenes/events';
import { festivals } from './scenes/festivals';
import { places } from './scenes/places';
import { posts } from './scenes/posts';
import { tall, wide } from './scenes/shapes';
import { settings, type SettingName } from './settings';
import { chairWithCat, mirrorBall, neonArrow, put, sofa } from './things';
import { visitingCast } from './visitors';

/**
 * Width and height are the drawing's own units, without the margin that the SVG's viewBox adds
 * around them.
 */
export interface Photo {
  name: string;
  width: number;
  height: number;
  shows: string;
  /** Cut out, to be laid on something else. */
  isCutOut?: boolean;
  /** Of the file, when that is smaller than the drawing. */
  keptWidth?: number;
  /**
   * Returns a whole SVG document. Dice are created inside the call rather than kept outside it, so
   * a second call starts its chances from the same seed.
   */
  draw: () => string;
}

/**
 * Counts from one and pads to two digits: index 0 of people gives people-01, index 99 gives
 * people-100.
 */
const fileName = (subject: string, index: number) => `${subject}-${String(index + 1).padStart(2, '0')}`;

/**
 * The turn takes two rolls, one for its amount and one for its direction, so its size stays at
 * 0.25 or more and nobody looks straight ahead. Fields are rolled in the order written; moving one
 * changes the pose for the same seed.
 */
const pose = (chance: Dice): Pose => ({
  turn: chance.between(0.25, 0.8) * (chance.chance(0.5) ? 1 : -1),
  tilt: chance.between(-6, 6),
  x: chance.between(-30, 30),
  y: chance.between(-10, 30),
  size: chance.between(1.32, 1.5),
});

/**
 * Turns camel case into plain words: 'longWavy' becomes 'long wavy'. Spaces already there stay.
 */
const words = (text: string) => text.replace(/[A-Z]/g, letter => ` ${letter.toLowerCase()}`);
const GENDERS = { f: 'woman', m: 'man', o: 'person' };

/**
 * For an 'f' sitter with Mara's look this gives 'woman, fair skin, auburn hair (long wavy), cream
 * denim; sunset; smile, freckles, hoops'. With no details the last semicolon is left out too.
 */
function describe({ gender, look: [skin, hair, clothes, place, ...details] }: Sitter): string {
  const [style, color] = hair.split(' ');
  return `${GENDERS[gender]}, ${skin} skin, ${color} hair (${words(style)}), ${words(clothes)}; ${words(place)}${details.length ? `; ${details.map(words).join(', ')}` : ''}`;
}

/**
 * Yields three photos per sitter: alone, alone on another day, and with a friend. The cast and
 * people lists must run in the same order, since one index fetches the face from the first and the
 * name and age from the second.
 */
const portraits = cast.flatMap((sitter, index): Photo[] => {
  const [, name, , , age] = people[index];
  const chance = dice(index + 77);
  const file = fileName('people', index);
  const size = { width: 800, height: 1000 };
  const later = onAnotherDay(sitter, 1);
  const out = onAnotherDay(sitter, 2);
  // The remainder wraps round, so the last person is paired with the first.
  const friend = onAnotherDay(cast[(index + 1) % cast.length], 3);
  // Rolled once on loading. At 1 the sitter stands left at -125 and the friend right at 170, with
  // opposite turns; at -1 the whole arrangement is mirrored.
  const side = chance.chance(0.5) ? 1 : -1;
  return [
    {
      ...size,
      name: file,
      shows: `${name}, ${age}: ${describe(sitter)}`,
      draw: () =>
        drawPhoto({
          ...size,
          seed: index + 1,
          setting: sitter.look[3],
          people: [{ sitter, pose: pose(dice(index + 77)) }],
        }),
    },
    {
      ...size,
      name: `${file}-b`,
      shows: `${name} again: ${describe(later)}`,
      // Size and y come after the spread so that they replace the rolled values, giving a smaller,
      // lower figure than in the first photo.
      draw: () =>
        drawPhoto({
          ...size,
          seed: index + 101,
          setting: later.look[3],
          people: [{ sitter: later, pose: { ...pose(dice(index + 177)), size: 1.2, y: 70 } }],
        }),
    },
    {
      ...size,
      name: `${file}-c`,
      shows: `${name} with ${people[(index + 1) % people.length][1]}: ${describe(out)}`,
      // The sitter is listed first because drawPhoto puts the first person in front; the friend is
      // a little smaller and higher, as someone further back.
      draw: () =>
        drawPhoto({
          ...size,
          seed: index + 201,
          setting: out.look[3],
          people: [
            { sitter: out, pose: { turn: side * 0.5, tilt: side * 7, x: -side * 125, y: 60, size: 1.2 } },
            {
              sitter: friend,
              pose: { turn: -side * 0.5, tilt: -side * 6, x: side * 170, y: 10, size: 1.12 },
            },
          ],
        }),
    },
  ];
});

/** People from elsewhere have one photo each, and a small one. */
const visiting = visitingCast.map((sitter, index): Photo => {
  // Seeds follow the sitter's number, not the position, so reordering the visitors changes file
  // names but not the drawings.
  const size = { width: 800, height: 1000 };
  const draw = () =>
    drawPhoto({
      ...size,
      seed: sitter.number,
      setting: sitter.look[3],
      people: [{ sitter, pose: pose(dice(sitter.number + 77)) }],
    });
  return { ...size, keptWidth: 400, name: fileName('visitors', index), shows: describe(sitter), draw };
});

/**
 * The viewBox reaches MARGIN beyond each side: 1200 by 800 becomes '-50 -50 1300 900'. The shared
 * filters are included because art refers to them by id within its own document.
 */
const framed = ({ width, height }: Pick<Photo, 'width' | 'height'>, art: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${-MARGIN} ${-MARGIN} ${width + 2 * MARGIN} ${height + 2 * MARGIN}">${filters('#ffc98a')}${art}</svg>`;

type Scenes = Record<string, (frame: Frame, chance: Dice) => string>;

/**
 * The key of each scene doubles as its caption. Seeds run 9, 22, 35 and so on, starting again for
 * each subject.
 */
const sceneries = (subject: string, scenes: Scenes, width: number, height: number): Photo[] =>
  Object.entries(scenes).map(([shows, drawScene], index) => ({
    name: fileName(subject, index),
    width,
    height,
    shows,
    draw: () => framed({ width, height }, drawScene({ w: width, h: height }, dice(index * 13 + 9))),
  }));

/** Who plays at Lanternfall, in the order of its programme. */
const bands: [name: string, setting: SettingName, members: number[]][] = [
  ['Paper Boats', 'lanterns', [26, 43]],
  ['Ondine Vale', 'blossoms', [42]],
  ['Goose & Engine', 'neon', [35, 16]],
  ['The Low Voices', 'studio', [14, 55, 11]],
  ['Saltwater Parade', 'seaside', [13, 6, 37]],
  ['Camila Soto', 'neon', [22]],
  ['Breakfast Brass', 'mural', [27, 2, 36]],
  ['Lantern Choir', 'lanterns', [50, 25, 20]],
];

const artists = bands.map(([name, setting, members], index): Photo => {
  const size = { width: 800, height: 800 };
  // Places by number of members: one in the middle, two at either side, three with the first in
  // the centre. Only one to three members have an entry; a larger band needs a new row, or reading
  // its places fails.
  const across = [[0], [-150, 150], [0, -230, 230]][members.length - 1];
  // Member numbers count from one, so 26 means cast[25]. Dividing by -50 leans people inwards: x
  // of 150 gives a tilt of -3.
  const draw = () =>
    drawPhoto({
      ...size,
      setting,
      seed: index + 301,
      people: members.map((number, place) => ({
        sitter: onAnotherDay(cast[number - 1], 20 + index),
        pose: {
          turn: across[place] > 0 ? -0.4 : 0.5,
          tilt: across[place] / -50,
          x: across[place],
          y: place ? 10 : 50,
          size: members.length > 1 ? 1.05 : 1.2,
        },
      })),
    });
  return { ...size, name: fileName('artists', index), shows: `${name}, a band of ${members.length}`, draw };
});

/** What people can put into a room. */
const graphics = (
  [
    ['A paper lantern', lantern(150, 150, 45)],
    ['A palm', palm(120, 292, 210, '#2f8a62', 0.1)],
    [
      'A mirror ball',
      `<path d="M150 0V70" stroke="#cfc8d6" stroke-width="4"/>${put(mirrorBall, 150, 165, 2)}`,
    ],
    ['A cat on a chair', put(chairWithCat, 145, 284, 1.7)],
    ['A neon arrow', put(neonArrow, 138, 150, 1.5)],
    ['A sofa', put(sofa('#f50057'), 150, 220, 1.05)],
  ] as const
).map(([shows, art], index): Photo => {
  const size = { width: 300, height: 300 };
  return { ...size, name: fileName('graphics', index), shows, isCutOut: true, draw: () => framed(size, art) };
});

/** The mascot's own picture: with his friend, where the music is. */
const oko: Photo = {
  name: 'oko',
  width: 800,
  height: 1000,
  shows: 'The mascot and his friend at a festival',
  // The file is read when drawing, by a path relative to the working directory, and a missing file
  // throws. Position and size go into its first svg tag, so it nests inside the frame 760 wide
  // with 20 free on either side.
  draw: () => {
    const art = readFileSync('assets/art/mascots.svg', 'utf8').replace(
      '<svg ',
      '<svg x="20" y="260" width="760" height="595" ',
    );
    return framed({ width: 800, height: 1000 }, settings.festival(dice(9)).behind + art);
  },
};

export const photos: Photo[] = [
  oko,
  ...portraits,
  ...visiting,
  ...sceneries('festivals', festivals, 1200, 800),
  ...sceneries('cities', cities, 1200, 800),
  ...sceneries('places', places, 1200, 800),
  ...sceneries('events', events, 1200, 800),
  ...sceneries('posts', posts, 1000, 1000),
  ...sceneries('wide', wide, 1600, 500),
  ...sceneries('tall', tall, 600, 1500),
  ...artists,
  ...graphics,
];
