/*
 * Draws small whole people as SVG markup from a stance, colours and a haircut. limbsOf unpacks the
 * stance into joints, and drawFigure connects them to fixed shoulders and hips, painting from back
 * to front. somebody fills in a Figure by chance and hands it to drawFigure. Of each pair of
 * limbs, the first is the back one and gets a darker shade.
 */
import { darker, lighter, round, type Dice } from './paint';
import { skins } from './people';

type Point = [x: number, y: number];
type Limb = [bend: Point, end: Point];

/**
 * Splits a stance into four limbs and a lean. For walk, the first part '-13 -62 -19 -48' becomes
 * an elbow at -13 -62 and a hand at -19 -48. The separators must be exactly a comma with a space,
 * and single spaces between numbers.
 */
function limbsOf(stance: StanceName): { arms: [Limb, Limb]; legs: [Limb, Limb]; lean: number } {
  const [left, right, back, front, [lean]] = stances[stance]
    .split(', ')
    .map(part => part.split(' ').map(Number));
  const limb = ([x, y, endX, endY]: number[]): Limb => [
    [x, y],
    [endX, endY],
  ];
  return { arms: [limb(left), limb(right)], legs: [limb(back), limb(front)], lean };
}

// Elbow and hand of both arms, knee and foot of both legs, and how far they lean. A standing person is 100
// high, with the feet at 0.
const stances = {
  stand: '-15 -62 -13 -46, 15 -62 13 -46, -5 -25 -6 0, 5 -25 6 0, 0',
  cheer: '-18 -88 -14 -108, 18 -90 17 -110, -7 -25 -9 0, 7 -25 9 0, 0',
  dance: '-19 -84 -9 -104, 19 -66 28 -80, -10 -28 -4 0, 11 -28 17 -2, -6',
  swing: '-20 -70 -31 -62, 17 -88 30 -98, -4 -25 -8 0, 13 -34 25 -18, 7',
  walk: '-13 -62 -19 -48, 13 -62 20 -52, -3 -26 -12 -1, 7 -27 11 0, 0',
  toast: '-14 -62 -11 -47, 19 -72 23 -90, -5 -25 -6 0, 5 -25 7 0, 0',
  play: '-16 -64 0 -58, 16 -66 6 -72, -6 -25 -9 0, 6 -25 9 0, -3',
  sit: '-17 -60 -20 -44, 15 -62 20 -57, 14 -62 24 -43, 20 -60 32 -41, 0', // on the ground
};

export type StanceName = keyof typeof stances;

export interface Figure {
  x: number;
  /**
   * Ground level under the feet; the body extends upwards from it.
   */
  y: number;
  size: number;
  stance: StanceName;
  skin: string;
  hair: string;
  cut: 'long' | 'short' | 'bun' | 'round' | 'cap';
  top: string;
  bottom: string;
  dress?: boolean;
  flip?: boolean;
}

/** A whole person, small enough to need no more than a smile. */
export function drawFigure({
  x,
  y,
  size,
  stance,
  skin,
  hair,
  cut,
  top,
  bottom,
  dress,
  flip,
}: Figure): string {
  const { arms, legs, lean } = limbsOf(stance);
  // A Point in a template turns into '-8.5,-76', which SVG accepts as a coordinate pair. The elbow
  // is a control point here, so arms curve past it, whereas bent leads legs straight through the
  // knee.
  const line = ([bend, end]: Limb, from: Point, color: string, width: number) =>
    `<path d="M${from}Q${bend} ${end}" stroke="${color}" stroke-width="${width}"/>`;
  const bent = (limb: Limb, from: Point, color: string, width: number) =>
    `<path d="M${from}L${limb[0]}L${limb[1]}" stroke="${color}" stroke-width="${width}"/>`;
  // Reaches halfway to the elbow: for the right arm of stand, that is 11.75 -69 before rounding.
  // It is wider than the arm and must be drawn after it.
  const sleeve = ([bend]: Limb, from: Point) =>
    `<path d="M${from}L${round((from[0] + bend[0]) / 2)} ${round((from[1] + bend[1]) / 2)}" stroke="${top}" stroke-width="6.400"/>`;
  const shoulders: [Point, Point] = [
    [-8.5, -76],
    [8.5, -76],
  ];
  const hips: [Point, Point] = [
    [-4, -48],
    [4, -48],
  ];
  const legColor = dress ? skin : bottom;
  // Points towards positive x, from 2 behind the foot to 3 in front; flip turns it round with the
  // rest.
  const shoe = ([, [footX, footY]]: Limb) =>
    `<path d="M${footX - 2} ${footY}h5" stroke="${darker(bottom, 0.5)}" stroke-width="4.200"/>`;
  const cuts = {
    long: `<path d="M-8 -92C-9 -103 9 -103 8.500 -92C9 -84 12 -78 10 -70C6 -68 4 -72 5 -80H-5C-4 -72 -6 -68 -10 -70C-12 -78 -9 -84 -8 -92Z"/>`,
    short: `<path d="M-7.500 -90C-9 -103 9 -103 7.500 -90L6 -94H-5Z"/>`,
    bun: `<path d="M-7.500 -89C-9 -102 9 -102 7.500 -89L6 -94H-5Z"/><circle cy="-102" r="4"/>`,
    round: `<circle cy="-94" r="10.500"/>`,
    cap: `<path d="M-7.500 -93C-8 -103 8 -103 7.500 -93H13V-91H-7.500Z"/>`,
  };
  // Long and round hair would hide the face, so it goes behind the head and a separate fringe is
  // added in front.
  const behind = cut === 'long' || cut === 'round';
  // Size 100 means scale 1; a flipped 150 gives -1.5 across and 1.5 down. The lean turns about the
  // hips at 0 -48, so it swings the feet as well as the head. The group sets fill to none, hence
  // the haircuts need their own filled group.
  return `<g transform="translate(${round(x)} ${round(y)}) scale(${(round(size) / 100) * (flip ? -1 : 1)} ${round(size) / 100}) rotate(${lean} 0 -48)" fill="none" stroke-linecap="round" stroke-linejoin="round">
${behind ? `<g fill="${hair}">${cuts[cut]}</g>` : ''}
${bent(legs[0], hips[0], darker(legColor, 0.15), 6.6)}${bent(legs[1], hips[1], legColor, 6.6)}${shoe(legs[0])}${shoe(legs[1])}
${line(arms[0], shoulders[0], darker(skin, 0.12), 4.3)}${sleeve(arms[0], shoulders[0])}
<path d="M0 -84V-74" stroke="${darker(skin, 0.15)}" stroke-width="5.500"/>
<path d="${dress ? 'M-10 -78Q0 -74 10 -78L8 -58L15 -32Q0 -27 -15 -32L-8 -58Z' : 'M-10 -78.500Q0 -74 10 -78.500Q9 -62 7 -58L8 -45H-8L-7 -58Q-9 -62 -10 -78.500Z'}" fill="${top}"/><path d="M3 -76Q10 -78 10.500 -77L${dress ? '8 -58L15 -32L6 -30Z' : '8.500 -46H4Z'}" fill="${lighter(top, 0.3)}" opacity="0.5"/>
${line(arms[1], shoulders[1], skin, 4.3)}${sleeve(arms[1], shoulders[1])}
<ellipse cy="-90" rx="7" ry="8" fill="${skin}"/>
${behind ? `<path d="M-7.500 -90C-8 -101 8 -101 7.500 -90Q4 -96 0 -96T-7.500 -90Z" fill="${hair}"/>` : `<g fill="${hair}">${cuts[cut]}</g>`}
<path d="M-2.500 -90v.5M3 -90v.5" stroke="#2a1a20" stroke-width="1.700"/><path d="M-2 -86.500Q.5 -84.500 3 -86.500" stroke="#7a2a30" stroke-width="1.200"/></g>`;
}

const TOPS = [
  '#f50057',
  '#ffd836',
  '#17bebb',
  '#5db630',
  '#ff8f5e',
  '#fbf8f3',
  '#bda3e6',
  '#6fb6e2',
] as const;
const BOTTOMS = ['#27366b', '#2a2531', '#5a4a8a', '#f3e8d6', '#3f5a4a'] as const;
const HAIRS = ['#221a20', '#3b2620', '#7d4527', '#cc6a2c', '#dcb169', '#5e3b28'] as const;

/** Somebody, by chance. */
export function somebody(chance: Dice, x: number, y: number, size: number, stance: StanceName): string {
  // Fields draw on chance from top to bottom, so reordering them changes who comes out. Long and
  // short stand twice among the cuts to weigh double. The dress roll precedes the stance test, so
  // sitting people use it up too.
  return drawFigure({
    x,
    y,
    size: size * chance.between(0.94, 1.06),
    stance,
    skin: chance.pick(Object.values(skins)),
    hair: chance.pick(HAIRS),
    cut: chance.pick(['long', 'short', 'bun', 'round', 'short', 'long', 'cap'] as const),
    top: chance.pick(TOPS),
    bottom: chance.pick(BOTTOMS),
    dress: chance.chance(0.3) && stance !== 'sit',
    flip: chance.chance(0.5),
  });
}
