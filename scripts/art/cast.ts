/*
 * Turns the seeded people into sitters and draws them in groups as SVG text. A sitter is a number,
 * a gender and a look, and a look is read by position: skin, hair, clothes, place, then mood and
 * other details. Groups dress each member anew for a given day, so their pictures differ from the
 * portraits while skin, hair and lasting features stay.
 */
import { people } from '../../server/seeds/texts/people';
import { dice, round } from './paint';
import { dyes, looks, skins, type Detail, type Look } from './people';
import { drawSitter, type Sitter } from './portrait';
import { settings, type SettingName } from './settings';
import { glass, put } from './things';

/** The people of the sample world, in its order. */
export const cast: Sitter[] = people.map(([handle, , , gender], index) => ({
  number: index + 1,
  gender,
  look: looks[handle],
}));

/**
 * Details outside this list are dropped on another day. The old mood goes that way, which leaves
 * room for the newly picked one.
 */
const STAYS: readonly Detail[] = [
  'stubble',
  'full',
  'short',
  'moustache',
  'goatee',
  'freckles',
  'almondEyes',
  'lipstick',
  'noseRing',
  'glasses',
  'roundGlasses',
  'hoops',
  'pearls',
  'drops',
];
/**
 * Each entry is a kind of clothes, with a pattern after it where there is one. The color is put in
 * front, as in "tee stripes" after a dye's name.
 */
const wardrobe = {
  f: ['vneck', 'tank flowers', 'offShoulder', 'denim', 'turtleneck', 'tee stripes', 'blazer', 'straps dots'],
  m: ['tee', 'shirt leaves', 'hoodie', 'denim', 'tee stripes', 'shirt checks', 'turtleneck', 'leather'],
  o: ['tee stripes', 'hoodie', 'denim', 'shirt dots', 'turtleneck', 'dungarees'],
} as const;

/** The same person on another day: other clothes, another place, another mood. */
export function onAnotherDay({ number, gender, look }: Sitter, day: number): Sitter {
  const [skin, hair, , place, ...details] = look;
  // The seed rests on person and day alone: number 3 on day 2 gives 21 + 2018 = 2039.
  const chance = dice(number * 7 + day * 1009);
  const places = (Object.keys(settings) as SettingName[]).filter(other => other !== place);
  const color = chance.pick(Object.keys(dyes) as (keyof typeof dyes)[]);
  const another: Look = [
    skin,
    hair,
    `${color} ${chance.pick(wardrobe[gender])}`,
    chance.pick(places),
    chance.pick(['smile', 'laugh', 'grin'] as const),
    ...details.filter(detail => STAYS.includes(detail)),
  ];
  return { number, gender, look: another };
}

/** A hand that lifts a glass. */
function toast(
  x: number,
  y: number,
  size: number,
  { look: [skinName, , clothes] }: Sitter,
  drink: string,
): string {
  const skin = skins[skinName];
  const sleeve = dyes[clothes.split(' ')[0] as keyof typeof dyes];
  const finger = (at: number) =>
    `<rect x="-30" y="${at}" width="62" height="17" rx="8.500" fill="${skin}" stroke="#5a2a2a" stroke-opacity="0.25" stroke-width="2"/>`;
  // Paint order makes the grip: arm and sleeve first, then the glass, then four fingers across it.
  return put(
    `<path d="M0 0L10 300" stroke="${skin}" stroke-width="46" stroke-linecap="round"/><path d="M5 130L12 320" stroke="${sleeve}" stroke-width="66"/>${put(glass(drink), 0, 34, 1.2)}${[-36, -18, 0, 18].map(finger).join('')}`,
    x,
    y,
    size,
  );
}

interface Company {
  /**
   * Handles as in people. An unknown one finds no sitter, and drawing stops with an error.
   */
  names: string[];
  across: [from: number, to: number];
  y: number;
  size: number;
  day: number;
  /** What is in their glasses. */
  drinks?: string[];
}

/** Friends side by side, from the waist up. */
export function company({ names, across: [from, to], y, size, day, drinks = [] }: Company): string {
  const step = (to - from) / names.length;
  const figures = names.map((name, index) => {
    const sitter = onAnotherDay(cast[people.findIndex(([handle]) => handle === name)], day);
    const chance = dice(sitter.number + day * 17);
    // Each figure stands in the middle of its slot: three names across 0 to 900 stand at 150, 450
    // and 750.
    const x = from + step * (index + 0.5);
    const turn = (index < names.length / 2 ? 1 : -1) * chance.between(0.25, 0.7);
    // Every second figure stands behind: higher up, a little smaller and painted before the front
    // row.
    const isBehind = index % 2 === 1;
    const figure = `<g filter="url(#rim)"><g transform="translate(${round(x)} ${round(y - (isBehind ? 60 * size : 0))}) scale(${round(size * (isBehind ? 0.94 : 1) * 100) / 100})">${drawSitter(sitter, { turn, tilt: chance.between(-7, 7) })}</g></g>`;
    const drink = drinks[index] ? toast(x + step * 0.36, y + 190 * size, size, sitter, drinks[index]) : '';
    return { isBehind, figure, drink };
  });
  const front = figures.filter(({ isBehind }) => !isBehind);
  // Glasses come last, so that no neighbor's body covers them.
  return (
    [...figures.filter(({ isBehind }) => isBehind), ...front].map(({ figure }) => figure).join('') +
    figures.map(({ drink }) => drink).join('')
  );
}
