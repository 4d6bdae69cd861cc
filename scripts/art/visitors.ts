/*
 * Gives every visitor from the seed texts a number and a look for a portrait. Only the gender is
 * taken from the text; `look` draws the rest from the lists here, first the hair, then a skin that
 * suits it, then a colour that suits the skin. Each visitor has a seed made from the place in the
 * list, so changing the order changes who gets which look.
 */
import { visitors } from '../../server/seeds/texts/visitors';
import { dice, type Dice } from './paint';
import { dyes, hairColors, skins, type Detail, type Look } from './people';
import type { Sitter } from './portrait';
import { settings, type SettingName } from './settings';

// Nobody thinks up the looks of some hundred people one by one: chance does, within what goes together.

const hair = {
  f: 'longWavy,lob,bob,curly,bun,longStraight,braids,ponytail,pixie,afro,spaceBuns',
  m: 'sidePart,shortAfro,quiff,crop,curlyTop,buzz,curtains,beanie,shoulderLength,manBun,locs,bald',
  o: 'pixie,curlyTop,bob,buzz,curtains,lob,beanie',
};
const clothes = {
  f: 'vneck,tank flowers,offShoulder,denim,turtleneck,tee stripes,blazer,straps dots,dungarees,raincoat',
  m: 'tee,shirt leaves,hoodie,denim,tee stripes,shirt checks,turtleneck,leather,shirt,raincoat',
  o: 'tee stripes,hoodie,denim,shirt dots,turtleneck,dungarees',
};
const extras: Record<Sitter['gender'], Detail[]> = {
  f: ['hoops', 'pearls', 'drops', 'lipstick', 'glasses', 'roundGlasses', 'shadesUp', 'freckles', 'noseRing'],
  m: ['stubble', 'short', 'full', 'moustache', 'goatee', 'glasses', 'roundGlasses', 'shadesUp', 'phones'],
  o: ['glasses', 'noseRing', 'freckles', 'hoops', 'phones'],
};

const natural = ['black', 'espresso', 'brown', 'chestnut', 'auburn', 'honey', 'blond', 'silver'] as const;
/** Tightly curled hair and dark skin mostly come with dark hair. */
const darkStyles = ['afro', 'shortAfro', 'locs', 'braids'];
const darkSkins = ['caramel', 'brown', 'deep', 'dark'];

function look(gender: Sitter['gender'], chance: Dice): Look {
  // Splits at commas only: `tank flowers` stays one choice, and a space after a comma would become
  // part of the name.
  const pickFrom = (names: string) => chance.pick(names.split(','));
  const style = pickFrom(hair[gender]);
  const skinNames = Object.keys(skins).filter(
    name => !darkStyles.includes(style) || darkSkins.includes(name),
  );
  const skin = chance.pick(skinNames);
  // The first three natural colours are the dark ones, so the order of that list matters.
  const color = darkSkins.includes(skin) ? chance.pick(natural.slice(0, 3)) : chance.pick(natural);
  const dyed = chance.chance(0.06) ? chance.pick(['pink', 'violet', 'teal'] as const) : color;
  // Each of two picks stays with a chance of 0.6, so about 16 in 100 people get no detail. Both
  // may be the same, which the `Set` below reduces to one.
  const details = [chance.pick(extras[gender]), chance.pick(extras[gender])].filter(() => chance.chance(0.6));
  return [
    skin as keyof typeof skins,
    `${style} ${dyed satisfies keyof typeof hairColors}` as Look[1],
    `${chance.pick(Object.keys(dyes))} ${pickFrom(clothes[gender])}` as Look[2],
    chance.pick(Object.keys(settings) as SettingName[]),
    chance.pick(['smile', 'laugh', 'grin', 'calm', 'smile'] as const),
    ...new Set(details),
  ];
}

/**
 * The fourth visitor has index 3, number 1003 and seed 98.
 */
export const visitingCast: Sitter[] = visitors.map(({ gender }, index) => ({
  number: 1000 + index,
  gender,
  look: look(gender, dice(index * 31 + 5)),
}));
