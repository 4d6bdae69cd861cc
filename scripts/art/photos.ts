import { people, type SeedPerson } from '../../server/seeds/texts/people';
import { dice, type Dice } from './paint';
import { dyes, looks, type Detail, type Look } from './people';
import { drawPhoto, type Pose, type Sitter } from './portrait';
import { settings, type SettingName } from './settings';

export interface Photo {
  name: string;
  width: number;
  height: number;
  shows: string;
  draw: () => string;
}

const pose = (chance: Dice): Pose => ({
  turn: chance.between(0.25, 0.8) * (chance.chance(0.5) ? 1 : -1),
  tilt: chance.between(-6, 6),
  x: chance.between(-30, 30),
  y: chance.between(-10, 30),
  size: chance.between(1.32, 1.5),
});

const sitterOf = ([handle, , , gender]: SeedPerson, index: number): Sitter => ({
  number: index + 1,
  gender,
  look: looks[handle],
});
const sitters = people.map(sitterOf);

const WORN: readonly Detail[] = [
  'headphones',
  'phones',
  'camera',
  'scarf',
  'shadesUp',
  'sunglasses',
  'flower',
  'flowerCrown',
  'headband',
  'glitter',
  'paint',
  'backpack',
  'beads',
  'cap',
  'smile',
  'laugh',
  'calm',
  'grin',
  'closedEyes',
];
const wardrobe = {
  f: ['vneck', 'tank flowers', 'offShoulder', 'denim', 'turtleneck', 'tee stripes', 'blazer', 'straps dots'],
  m: ['tee', 'shirt leaves', 'hoodie', 'denim', 'tee stripes', 'shirt checks', 'turtleneck', 'leather'],
  o: ['tee stripes', 'hoodie', 'denim', 'shirt dots', 'turtleneck', 'dungarees'],
} as const;

/** The same person on another day: other clothes, another place, another mood. */
function onAnotherDay(
  { number, gender, look: [skin, hair, , place, ...details] }: Sitter,
  day: number,
): Sitter {
  const chance = dice(number * 7 + day * 1009);
  const places = (Object.keys(settings) as SettingName[]).filter(other => other !== place);
  const color = chance.pick(Object.keys(dyes) as (keyof typeof dyes)[]);
  const stays = details.filter(detail => !WORN.includes(detail));
  const look: Look = [
    skin,
    hair,
    `${color} ${chance.pick(wardrobe[gender])}`,
    chance.pick(places),
    chance.pick(['smile', 'laugh', 'grin'] as const),
    ...stays,
  ];
  return { number, gender, look };
}

const words = (text: string) => text.replace(/[A-Z]/g, letter => ` ${letter.toLowerCase()}`);
const GENDERS = { f: 'woman', m: 'man', o: 'person' };

function describe({ gender, look: [skin, hair, clothes, place, ...details] }: Sitter): string {
  const [style, color] = hair.split(' ');
  return `${GENDERS[gender]}, ${skin} skin, ${color} hair (${words(style)}), ${words(clothes)}; ${words(place)}${details.length ? `; ${details.map(words).join(', ')}` : ''}`;
}

const portraits = sitters.flatMap((sitter, index): Photo[] => {
  const [, name, , , age] = people[index];
  const chance = dice(index + 77);
  const file = `people-${String(index + 1).padStart(2, '0')}`;
  const size = { width: 800, height: 1000 };
  const later = onAnotherDay(sitter, 1);
  const out = onAnotherDay(sitter, 2);
  const friend = onAnotherDay(sitters[(index + 1) % sitters.length], 3);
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

export const photos: Photo[] = [...portraits];
