/*
 * Turns a person's number, look and pose into SVG text, and sets one or more such figures into a
 * scene. drawSitter decodes the words of the look, rolls the remaining features from dice seeded
 * with the number, and stacks hair, body, face and extras. drawPhoto calls it for each person,
 * places the results over the setting and lays tints across the whole picture. The parts are
 * joined as strings, so what comes later is painted on top, and they find the shared filters by
 * fixed ids.
 */
import { drawBody, type Clothes, type ClothesKind, type Pattern } from './clothes';
import { headwear, neckwear, type Headwear, type Neckwear } from './details';
import { drawFace, type Face } from './face';
import { drawBeard, drawHair, type Beard, type HairStyle } from './hair';
import { darker, dice, freshId, mix } from './paint';
import { dyes, hairColors, skins, type Detail, type Look } from './people';
import { settings, type SettingName } from './settings';

/**
 * The number seeds the features, the clothes and the hair, so changing it changes the person even
 * when the look stays the same.
 */
export interface Sitter {
  /** Whose face it is: one number, one face. */
  number: number;
  /**
   * Measurements differ for 'm' alone; 'f' and 'o' share the other ranges.
   */
  gender: 'f' | 'm' | 'o';
  look: Look;
}
/**
 * Turn and tilt shape the figure itself in drawSitter, while x, y and size place it in the picture
 * and are read by drawPhoto.
 */
export interface Pose {
  /** From -1 to 1: where they look. */
  turn: number;
  /**
   * Degrees, clockwise when positive. The head turns about a point 160 below the face's middle,
   * while the body stays upright.
   */
  tilt: number;
  x?: number;
  /**
   * Added to a point 44% down the picture, so positive values lower the figure.
   */
  y?: number;
  size?: number;
}

/**
 * Typed as details so that includes accepts any detail, while satisfies still checks that the
 * entries are beards. It doesn't check that the list is complete: a new beard left out here would
 * be ignored.
 */
const beards: readonly Detail[] = ['stubble', 'full', 'short', 'moustache', 'goatee'] satisfies Beard[];
const mouths: readonly Detail[] = ['smile', 'laugh', 'calm', 'grin'] satisfies Face['mouth'][];
const isBeard = (detail: Detail): detail is Beard => beards.includes(detail);
const isMouth = (detail: Detail): detail is Face['mouth'] => mouths.includes(detail);
/**
 * Asks the drawing table itself, so a new entry there is recognised without a second list to keep
 * up.
 */
const isHeadwear = (detail: Detail): detail is Headwear => detail in headwear;
const isNeckwear = (detail: Detail): detail is Neckwear => detail in neckwear;

const irises = ['#5a3a22', '#6b4a2b', '#3f2a1e', '#7a5a2e'];
const lightIrises = ['#4d7da3', '#5d8a6b', '#6b8fb5', '#7a6a3a'];

/** Head and shoulders, around the middle of the face. */
export function drawSitter({ number, gender, look }: Sitter, { turn, tilt }: Pose): string {
  // The gap skips the place, which drawPhoto receives separately as its setting.
  const [skinName, hairWords, clothesWords, , ...details] = look;
  // One stream feeds the whole person, so the order of rolls is part of the likeness: adding,
  // removing or moving one changes the features rolled after it. The face's shape comes first,
  // before rolls that depend on the details.
  const chance = dice(number * 101 + 3);
  const skin = skins[skinName];
  const [hair, hairName] = hairWords.split(' ') as [HairStyle, keyof typeof hairColors | keyof typeof dyes];
  const color =
    hairName in hairColors
      ? hairColors[hairName as keyof typeof hairColors]
      : dyes[hairName as keyof typeof dyes];
  const [dye, kind, pattern] = clothesWords.split(' ') as [keyof typeof dyes, ClothesKind, Pattern?];
  const isMan = gender === 'm';
  const isPale = skinName === 'porcelain' || skinName === 'fair';
  const isDark = skinName === 'deep' || skinName === 'dark' || skinName === 'brown';
  // The colour for brows and beard, which may differ from the hair shown. A headscarf, a colour
  // from dyes, or pink, violet or teal gives espresso: 'spaceBuns violet' has violet hair over
  // dark brows.
  const ownHair =
    hair === 'headscarf'
      ? hairColors.espresso
      : hairName in hairColors && !['pink', 'violet', 'teal'].includes(hairName)
        ? color
        : hairColors.espresso;
  const jaw = isMan ? [97, 104] : [84, 92];
  // Brows are pulled towards espresso so that fair hair still shows on pale skin. Platinum #eadbb8
  // moved a quarter of the way gives #beae92; other skins move a tenth.
  const face: Face = {
    id: freshId(),
    skin,
    hairColor: mix(ownHair, hairColors.espresso, isPale ? 0.25 : 0.1),
    shape: [
      chance.between(111, 118) + (isMan ? 2 : 0),
      chance.between(jaw[0], jaw[1]),
      isMan ? chance.between(40, 52) : chance.between(26, 36),
      chance.between(161, 168) + (isMan ? 3 : 0),
    ],
    turn,
    eyes: details.includes('closedEyes') ? 'laughing' : chance.chance(0.3) ? 'soft' : 'open',
    iris: chance.pick(isPale ? lightIrises : irises),
    mouth: details.find(isMouth) ?? 'smile',
    lips: details.includes('lipstick') ? chance.pick(['#c2263f', '#b0304f', '#d1453f']) : undefined,
    lashes: !isMan,
    brow: isMan ? chance.between(4, 8) : chance.between(0, 3),
    freckles: details.includes('freckles'),
    almond: details.includes('almondEyes'),
    nose: isDark ? chance.between(1.05, 1.2) : chance.between(0.85, 1.05),
    fullness: isDark ? chance.between(1.15, 1.3) : chance.between(0.9, 1.12),
  };
  // The garment's own colour is removed before the second is picked, so a pattern can't vanish
  // into the cloth. Navy, for instance, leaves three candidates.
  const clothes: Clothes = {
    kind,
    color: dyes[dye],
    second: chance.pick(['#fbf8f3', '#27366b', '#eeb033', '#2a2531'].filter(other => other !== dyes[dye])),
    pattern,
    shoulders: isMan ? chance.between(226, 246) : chance.between(186, 204),
    neck: isMan ? 54 : 40,
    skin,
    seed: number,
  };
  const accent = chance.pick(
    ['#f50057', '#17bebb', '#ffd836', '#5db630', '#ee7b3a'].filter(other => other !== dyes[dye]),
  );
  // Shared by neckwear and headwear, so that extras follow the same turn and the face width rolled
  // above.
  const on = { turn, skin, color: accent, cheek: face.shape[0] };
  const grown = drawHair({ style: hair, color, seed: number });
  const beard = details.find(isBeard);
  // Painting order is back to front: hair behind, body, neckwear, then face, beard, front hair and
  // headwear. The last four sit in the rotated group and tilt together, while the hair behind
  // stays with the body.
  return `${grown.behind ?? ''}${drawBody(clothes)}${details
    .filter(isNeckwear)
    .map(detail => neckwear[detail](on))
    .join('')}
<g transform="rotate(${tilt} 0 160)">${drawFace(face)}${beard ? drawBeard(beard, darker(ownHair, 0.05), face) : ''}${grown.front}${details
    .filter(isHeadwear)
    .map(detail => headwear[detail](on))
    .join('')}</g>`;
}

/**
 * Both rim and edge shift the silhouette left and down, subtract it from the original, and tint
 * the strip left along the top and right; edge does so with a quarter of the shift or less. Ids
 * are fixed, so these definitions must be in each document whose art refers to them.
 */
export const filters = (rim: string) => `<defs>
<filter id="soft"><feGaussianBlur stdDeviation="12"/></filter>
<filter id="near" x="-5%" y="-5%" width="110%" height="110%"><feGaussianBlur stdDeviation="5"/></filter>
<filter id="far" x="-5%" y="-5%" width="110%" height="110%"><feGaussianBlur stdDeviation="11"/></filter>
<filter id="rim" x="0" y="0" width="100%" height="100%"><feOffset in="SourceAlpha" dx="-10" dy="7" result="moved"/><feComposite in="SourceAlpha" in2="moved" operator="out"/><feGaussianBlur stdDeviation="2" result="edge"/><feFlood flood-color="${rim}"/><feComposite in2="edge" operator="in"/><feComposite in2="SourceAlpha" operator="in" result="light"/><feMerge><feMergeNode in="SourceGraphic"/><feMergeNode in="light"/></feMerge></filter>
<filter id="edge" x="0" y="0" width="100%" height="100%"><feOffset in="SourceAlpha" dx="-2.500" dy="1.500" result="moved"/><feComposite in="SourceAlpha" in2="moved" operator="out"/><feGaussianBlur stdDeviation="0.500" result="edge"/><feFlood flood-color="${rim}"/><feComposite in2="edge" operator="in"/><feComposite in2="SourceAlpha" operator="in" result="light"/><feMerge><feMergeNode in="SourceGraphic"/><feMergeNode in="light"/></feMerge></filter>
<linearGradient id="hairLight" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#fff" stop-opacity=".14"/><stop offset=".5" stop-color="#fff" stop-opacity="0"/><stop offset="1" stop-color="#000" stop-opacity=".16"/></linearGradient>
<linearGradient id="ballShade" x1="0" y1="0" x2="1" y2="1"><stop offset=".3" stop-color="#fff" stop-opacity=".25"/><stop offset="1" stop-color="#1a1040" stop-opacity=".6"/></linearGradient>
<linearGradient id="windowLight" x1="0" y1="0" x2="1" y2="1"><stop offset="0" stop-color="#fff2c9" stop-opacity=".35"/><stop offset=".5" stop-color="#fff2c9" stop-opacity="0"/><stop offset="1" stop-color="#1a1040" stop-opacity=".35"/></linearGradient>
<linearGradient id="fall" x1="0" y1="0" x2="0" y2="1"><stop offset=".4" stop-color="#120a24" stop-opacity="0"/><stop offset="1" stop-color="#120a24" stop-opacity=".45"/></linearGradient>
</defs>`;

/** Filters need some picture beyond the edges, which is cut off afterwards. */
export const MARGIN = 50;

interface Photo {
  width: number;
  height: number;
  setting: SettingName;
  seed: number;
  people: { sitter: Sitter; pose: Pose }[];
}

/** A photo of one person or some friends; the first one stands in front. */
export function drawPhoto({ width, height, setting, seed, people }: Photo): string {
  // The setting has its own dice, so changes to how people are rolled leave the background alone.
  const { behind, rim, mood } = settings[setting](dice(seed * 31 + 5));
  // Backgrounds are laid out for 800 by 1000 and enlarged to cover the picture, with the overflow
  // split evenly. For 800 by 800 the fit is 1 and the scene moves up by 100.
  const fit = Math.max(width / 800, height / 1000);
  // Reversed so that the first person is painted last, in front; toReversed copies, leaving the
  // caller's list as it was. The filter sits on the outer group, outside the scaling, so the rim
  // of light is equally wide on figures of different sizes.
  const figures = people
    .toReversed()
    .map(
      ({ sitter, pose }) =>
        `<g filter="url(#rim)"><g transform="translate(${width / 2 + (pose.x ?? 0)} ${height * 0.44 + (pose.y ?? 0)}) scale(${pose.size ?? 1.42})">${drawSitter(sitter, pose)}</g></g>`,
    );
  // Covers the margin as well, from -50 to 850 across for a width of 800, so the tints have no
  // edge inside the picture.
  const all = `M${-MARGIN} ${-MARGIN}H${width + MARGIN}V${height + MARGIN}H${-MARGIN}Z`;
  // The mood's tint lies over people and setting alike, which ties their colours together. Its
  // strength is doubled, and opacity stops at 1, so values above 0.5 add nothing.
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${-MARGIN} ${-MARGIN} ${width + 2 * MARGIN} ${height + 2 * MARGIN}">${filters(rim)}
<g transform="translate(${(width - 800 * fit) / 2} ${(height - 1000 * fit) / 2}) scale(${fit})">${behind}</g>${figures.join('')}
<path d="${all}" fill="${mood[0]}" style="mix-blend-mode:soft-light" opacity="${mood[1] * 2}"/><path d="${all}" fill="url(#fall)" opacity="0.4"/></svg>`;
}
