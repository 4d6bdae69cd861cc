/*
 * Gives the palettes and the typed vocabulary in which a person's appearance is written, then a
 * table of such appearances by handle. Each appearance is a short tuple of words, and the colour
 * words in it are keys of the palettes here, so a misspelt colour fails at compile time. The
 * portrait code takes the tuple apart by position, splits the hair and clothes entries at their
 * spaces and looks the colours up in these tables. Renaming a palette key therefore means changing
 * the tuples and the code that compares those names.
 */
import type { ClothesKind, Pattern } from './clothes';
import type { Headwear, Neckwear } from './details';
import type { Face } from './face';
import type { Beard, HairStyle } from './hair';
import type { SettingName } from './settings';

/**
 * The key does more than find a colour: drawSitter treats porcelain and fair as pale, which
 * selects lighter irises and softer brows, and brown, deep and dark as a group with its own nose
 * and fullness ranges. Beige, olive and caramel fall in neither group, as would a new key until it
 * is added to one of those tests.
 */
export const skins = {
  porcelain: '#f7d3ba',
  fair: '#f1c3a0',
  beige: '#e6b088',
  olive: '#d69c6e',
  caramel: '#bd7f53',
  brown: '#97603f',
  deep: '#7a4830',
  dark: '#5f3827',
};
/**
 * drawSitter searches this table before dyes, so a name found in both, black or teal, takes its
 * hair colour from here. Pink, violet and teal are listed there by name as not grown naturally,
 * and brows and beard then use espresso; another such colour has to join that list. Values must
 * stay six-digit hex, because mix reads the channels at fixed positions.
 */
export const hairColors = {
  black: '#221a20',
  espresso: '#3b2620',
  brown: '#5e3b28',
  chestnut: '#7d4527',
  auburn: '#9c4526',
  ginger: '#cc6a2c',
  honey: '#b9833f',
  blond: '#dcb169',
  platinum: '#eadbb8',
  silver: '#8d8b93',
  pink: '#e8638f',
  violet: '#7a4fb0',
  teal: '#2a8f92',
};
/**
 * Colours for clothes, and for a hair word that hairColors lacks. Some values are repeated as
 * literals in drawSitter, which compares strings to keep a second or accent colour from matching
 * the garment: white, navy, mustard and black for the second colour, orange for the accent. Change
 * one of these here without its twin there and the comparison no longer excludes it, so a garment
 * may get trimmings in nearly its own colour.
 */
export const dyes = {
  red: '#d23a4c',
  rose: '#ee8398',
  orange: '#ee7b3a',
  mustard: '#eeb033',
  cream: '#f3e8d6',
  white: '#fbf8f3',
  olive: '#6f7f45',
  green: '#3d8f5f',
  mint: '#a5dcc4',
  teal: '#1f8f92',
  sky: '#6fb6e2',
  navy: '#27366b',
  purple: '#6d4aa8',
  lilac: '#bda3e6',
  black: '#2a2531',
  terracotta: '#bf5f3f',
};
type Dye = keyof typeof dyes;

/**
 * One flat list serves several kinds of detail, and drawSitter sorts them out by name. For a mouth
 * or a beard the first match wins, and without a mouth the person smiles. Headwear and neckwear
 * may be combined, and are drawn in the order listed, later pieces over earlier ones.
 */
export type Detail =
  | Beard
  | Headwear
  | Neckwear
  | Face['mouth']
  | 'closedEyes'
  | 'freckles'
  | 'almondEyes'
  | 'lipstick';

/**
 * Position carries the meaning, so the first four entries are fixed and the details follow in any
 * number. Single spaces separate the words within an entry: 'white tee stripes' splits into dye
 * white, kind tee and pattern stripes, while 'mustard hoodie' leaves the pattern undefined. A name
 * made of two words must be in camel case, as in 'longWavy'; a space inside it would push the
 * following word out of place.
 */
export type Look = [
  skin: keyof typeof skins,
  hair: `${HairStyle} ${keyof typeof hairColors | Dye}`,
  clothes: `${Dye} ${ClothesKind}` | `${Dye} ${ClothesKind} ${Pattern}`,
  place: SettingName,
  ...details: Detail[],
];

/** How the people of the sample world look, by handle. */
export const looks: Record<string, Look> = {
  mara: ['fair', 'longWavy auburn', 'cream denim', 'sunset', 'smile', 'freckles', 'hoops'],
  theo: ['porcelain', 'sidePart blond', 'mustard hoodie', 'mural', 'grin'],
  noor: ['olive', 'lob espresso', 'red blazer', 'lanterns', 'smile', 'lipstick', 'drops'],
  juno: [
    'beige',
    'bob black',
    'lilac turtleneck',
    'blossoms',
    'calm',
    'almondEyes',
    'roundGlasses',
    'camera',
  ],
  sam: ['deep', 'shortAfro black', 'teal hoodie', 'cityNight', 'grin', 'short', 'glasses'],
  ines: ['caramel', 'curly chestnut', 'mustard straps', 'seaside', 'laugh', 'closedEyes', 'necklace'],
  kofi: ['dark', 'locs black', 'white leather', 'festival', 'smile', 'goatee'],
  lena: ['fair', 'bun blond', 'green dungarees', 'greenhouse', 'grin', 'pearls'],
  mateo: ['olive', 'quiff espresso', 'terracotta shirt', 'cafe', 'smile', 'short'],
  priya: ['brown', 'longStraight black', 'navy offShoulder', 'starry', 'smile', 'drops', 'noseRing'],
  otis: ['dark', 'bald black', 'mustard tee stripes', 'records', 'grin', 'full', 'roundGlasses'],
  yuki: ['porcelain', 'lob black', 'red leather', 'neon', 'smile', 'almondEyes', 'lipstick'],
  felix: ['fair', 'shoulderLength honey', 'white tee stripes', 'seaside', 'smile', 'stubble', 'shadesUp'],
  amara: ['deep', 'braids black', 'mustard turtleneck', 'studio', 'laugh', 'hoops', 'lipstick'],
  luca: ['beige', 'curlyTop espresso', 'olive shirt', 'cafe', 'calm', 'stubble'],
  hana: ['porcelain', 'ponytail brown', 'sky vneck', 'rooftop', 'smile', 'pearls'],
  dev: ['brown', 'quiff black', 'purple tee', 'mural', 'grin', 'stubble', 'glasses'],
  rosa: ['olive', 'curly espresso', 'teal dungarees', 'mural', 'laugh', 'headband', 'paint'],
  eli: ['fair', 'curlyTop chestnut', 'cream tee stripes', 'studio', 'calm', 'noseRing', 'freckles'],
  nadia: ['porcelain', 'longStraight honey', 'black turtleneck', 'park', 'calm', 'lipstick', 'scarf'],
  jonas: ['fair', 'beanie blond', 'navy turtleneck', 'seaside', 'smile', 'full'],
  camila: ['caramel', 'longWavy black', 'black straps', 'neon', 'smile', 'headphones', 'hoops'],
  tariq: ['olive', 'crop black', 'cream turtleneck', 'cafe', 'smile', 'short'],
  wren: ['porcelain', 'pixie ginger', 'mustard raincoat', 'mountains', 'smile', 'freckles', 'phones'],
  marco: ['beige', 'sidePart silver', 'navy blazer', 'cityNight', 'grin', 'moustache', 'glasses'],
  sofia: ['porcelain', 'longWavy blond', 'rose tank flowers', 'blossoms', 'smile', 'flower'],
  andre: ['deep', 'buzz black', 'white shirt leaves', 'rooftop', 'laugh', 'goatee'],
  mei: ['beige', 'bun black', 'terracotta dungarees', 'studio', 'smile', 'almondEyes'],
  ravi: ['brown', 'crop black', 'orange tee', 'mountains', 'grin', 'stubble', 'backpack'],
  clara: ['fair', 'bob chestnut', 'olive turtleneck', 'records', 'smile', 'glasses'],
  zane: ['porcelain', 'curlyTop ginger', 'purple shirt dots', 'studio', 'laugh', 'freckles'],
  leila: ['olive', 'longWavy espresso', 'teal blazer', 'greenhouse', 'calm', 'lipstick', 'drops'],
  oscar: ['fair', 'manBun honey', 'olive shirt checks', 'park', 'smile', 'full'],
  ivy: ['fair', 'spaceBuns ginger', 'black tee stripes', 'neon', 'laugh', 'closedEyes', 'lipstick'],
  kenji: ['beige', 'curtains black', 'mint hoodie', 'records', 'smile', 'almondEyes', 'phones'],
  bea: ['brown', 'afro espresso', 'rose dungarees', 'cafe', 'laugh', 'headband', 'hoops'],
  tomas: ['caramel', 'curlyTop black', 'mustard denim', 'sunset', 'smile', 'moustache', 'camera'],
  ayla: ['olive', 'ponytail espresso', 'teal tank', 'mountains', 'grin', 'backpack'],
  noah: ['beige', 'sidePart brown', 'orange shirt', 'studio', 'laugh', 'roundGlasses'],
  greta: ['fair', 'longStraight platinum', 'mustard raincoat', 'festival', 'grin', 'glitter', 'flowerCrown'],
  malik: ['deep', 'shortAfro black', 'red leather', 'neon', 'smile', 'short'],
  freya: ['porcelain', 'lob platinum', 'teal turtleneck', 'seaside', 'smile', 'freckles'],
  diego: ['caramel', 'shoulderLength black', 'red shirt flowers', 'rooftop', 'grin', 'moustache'],
  anika: ['caramel', 'bob black', 'lilac vneck', 'neon', 'grin', 'shadesUp', 'hoops'],
  hugo: ['fair', 'quiff silver', 'purple blazer', 'cafe', 'smile', 'short'],
  thea: ['olive', 'spaceBuns violet', 'mustard offShoulder', 'festival', 'smile', 'glitter', 'beads'],
  cyrus: ['olive', 'curtains espresso', 'black leather', 'cityNight', 'calm', 'stubble'],
  olive: ['beige', 'pixie teal', 'red dungarees', 'greenhouse', 'smile', 'almondEyes', 'drops'],
  pablo: ['caramel', 'crop black', 'teal shirt leaves', 'mural', 'laugh', 'moustache'],
  ruth: ['brown', 'curly black', 'orange vneck', 'festival', 'smile', 'hoops', 'lipstick'],
  emil: ['fair', 'curtains honey', 'green tee', 'park', 'laugh'],
  zola: ['dark', 'buzz black', 'white denim', 'festival', 'smile', 'hoops', 'lipstick', 'phones'],
  arlo: ['fair', 'beanie brown', 'olive raincoat', 'mountains', 'smile', 'short', 'backpack'],
  nina: ['beige', 'longWavy brown', 'cream shirt', 'records', 'smile', 'glasses', 'lipstick'],
  caleb: ['beige', 'sidePart auburn', 'red shirt checks', 'lanterns', 'grin', 'full'],
  iris: ['caramel', 'curly honey', 'sky dungarees', 'studio', 'smile', 'freckles', 'shadesUp'],
  sana: ['olive', 'headscarf teal', 'mustard denim', 'park', 'smile'],
  leo: ['olive', 'curlyTop brown', 'navy turtleneck', 'cityNight', 'smile', 'stubble', 'roundGlasses'],
  vera: ['fair', 'longWavy ginger', 'green straps flowers', 'rooftop', 'laugh', 'lipstick', 'hoops'],
  rex: ['beige', 'quiff brown', 'white blazer', 'neon', 'calm', 'goatee', 'sunglasses'],
};
