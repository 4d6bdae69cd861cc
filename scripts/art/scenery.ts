/*
 * Builds pieces of scenery as strings of SVG markup: skies, water, hills, houses, lights, crowds,
 * plants and furniture. A caller joins the strings in paint order, since later markup covers
 * earlier markup. Gradients are tied to their shapes through ids from freshId, so that several
 * pieces can stand in one document. Where a function takes a Dice, its variation comes from that
 * argument in draw order, so adding or moving a draw changes what later shapes get. Larger pieces
 * reuse smaller ones: a lamp or a sun brings its own glow, and the sea starts from a wash.
 */
import { darker, freshId, lighter, mix, round, times, type Dice } from './paint';

export interface Frame {
  w: number;
  h: number;
}

/** A soft glow around a point. */
export function glow(x: number, y: number, r: number, color: string, opacity = 0.8): string {
  const id = freshId();
  // The middle stop drops to 35% of the opacity at 40% of the radius, so the light is dense at the
  // core and thins out over a long edge: 0.8 becomes 0.28 and then 0.
  return `<radialGradient id="${id}"><stop offset="0" stop-color="${color}" stop-opacity="${opacity}"/><stop offset="0.4" stop-color="${color}" stop-opacity="${opacity * 0.35}"/><stop offset="1" stop-color="${color}" stop-opacity="0"/></radialGradient><circle cx="${round(x)}" cy="${round(y)}" r="${round(r)}" fill="url(#${id})"/>`;
}

/**
 * Paints a full-width band between from and to, with the colours spread evenly from top to bottom.
 * Needs at least two colours, because the stops divide by the length minus one; three colours land
 * at 0%, 50% and 100%. The gradient is measured on the band itself, so a band from 400 to 800
 * still runs through all its colours.
 */
export function wash({ w, h }: Frame, colors: string[], from = 0, to = h): string {
  const id = freshId();
  return `<linearGradient id="${id}" x1="0" y1="0" x2="0" y2="1">${colors.map((color, index) => `<stop offset="${round((index / (colors.length - 1)) * 100)}%" stop-color="${color}"/>`).join('')}</linearGradient><path d="M0 ${from}H${w}V${to}H0Z" fill="url(#${id})"/>`;
}

export const sun = (x: number, y: number, r: number, color = '#fff3c4') =>
  `${glow(x, y, r * 5, color, 0.75)}<circle cx="${x}" cy="${y}" r="${r}" fill="${color}"/>`;

/**
 * Multiplying two rolls for the height crowds the stars towards the top and thins them out near
 * depth, which bounds how far down they reach.
 */
export const stars = ({ w }: Frame, chance: Dice, count: number, depth: number) =>
  `<g fill="#fff">${times(count, () => `<circle cx="${round(chance.between(0, w))}" cy="${round(chance.between(0, depth) * chance.between(0.2, 1))}" r="${round(chance.between(0.8, 2.6))}" opacity="${round(chance.between(0.3, 0.9))}"/>`).join('')}</g>`;

export const clouds = ({ w }: Frame, chance: Dice, y: number, color: string, count = 5) =>
  times(count, index => {
    // One cloud per slot of w / count, kept 10% clear of the slot's ends. With w 1200 and 5
    // clouds, the third lands between 504 and 696.
    const [x, size] = [((index + chance.between(0.1, 0.9)) * w) / count, chance.between(50, 110)];
    const top = y + chance.between(-50, 50);
    return `<path transform="translate(${round(x)} ${round(top)}) scale(${round(size) / 50})" d="M-70 12C-72 -2 -50 -8 -42 -4C-38 -24 -8 -28 0 -12C10 -20 32 -16 34 -2C48 -8 68 0 66 12Z" fill="${color}" opacity="0.75"/>`;
  }).join('');

/** A ridge from edge to edge: hills, dunes, tree tops. */
export function ridge(
  { w, h }: Frame,
  chance: Dice,
  y: number,
  height: number,
  color: string,
  waves = 4,
): string {
  const step = w / waves;
  let path = `M0 ${round(y + chance.between(-height, height))}`;
  let previous = 0;
  times(waves, index => {
    const next = chance.between(-height, height);
    // From the second wave on, the first handle has the height of the last joint, and the second
    // handle has the height of the next one, so two waves meet level and without a kink. previous
    // carries that height along, which is why the waves must be built in order.
    path += `C${round(step * (index + 0.4))} ${round(y + previous)} ${round(step * (index + 0.6))} ${round(y + next)} ${round(step * (index + 1))} ${round(y + next)}`;
    previous = next;
  });
  return `<path d="${path}V${h}H0Z" fill="${color}"/>`;
}

/**
 * Water from y down to the value of to, with strokes of light gathered below sunX. Pass the x of
 * the sun to make the two line up.
 */
export function sea(
  frame: Frame,
  chance: Dice,
  y: number,
  colors: string[],
  glint: string,
  sunX = frame.w / 2,
  to = frame.h,
): string {
  const glints = times(70, () => {
    // The power pulls values towards 0, the horizon: a roll of 0.5 becomes about 0.41. The same
    // depth then widens the spread, enlarges the glint and lowers it, which gives the perspective.
    const depth = chance.between(0, 1) ** 1.3;
    const spread = 40 + depth * frame.w * 0.35;
    const x = sunX + chance.between(-spread, spread);
    return `<rect x="${round(x - 10 - depth * 40)}" y="${round(y + 4 + depth * (to - y))}" width="${round(20 + depth * 80)}" height="${round(2 + depth * 5)}" rx="3" opacity="${round(chance.between(0.25, 0.85))}"/>`;
  });
  return `${wash(frame, colors, y, to)}<g fill="${glint}">${glints.join('')}</g>`;
}

/** Houses with some windows lit. */
export function skyline(
  { w, h }: Frame,
  chance: Dice,
  y: number,
  height: number,
  color: string,
  lit: string,
  share = 0.4,
): string {
  let x = -20;
  const houses: string[] = [];
  // Starts left of the frame and stops once the next house would begin past the right edge. A step
  // is at least 46 - 6 = 40, so the loop ends; the negative gap lets houses overlap.
  while (x < w) {
    const [width, tall] = [Math.round(chance.between(46, 110)), Math.round(height * chance.between(0.35, 1))];
    const top = y - tall;
    const roof = chance.pick([
      '',
      `<path d="M${x + width / 2} ${top}V${top - height * 0.18}" stroke="${color}" stroke-width="4"/>`,
      `<path d="M${x + width * 0.2} ${top}V${top - 26}H${x + width * 0.55}V${top}Z" fill="${color}"/>`,
      `<path d="M${x} ${top + 1}L${x + width / 2} ${top - 30}L${x + width} ${top + 1}Z" fill="${color}"/>`,
    ]);
    // Windows sit on a grid of 17 by 24. A house 80 wide gets floor(66 / 17) = 3 columns, and the
    // cap of 330 stops at 13 rows however tall the house is.
    const windows = times(Math.floor((width - 14) / 17), column =>
      times(Math.floor(Math.min(tall, 330) / 24), row =>
        chance.chance(share)
          ? `<rect x="${x + 10 + column * 17}" y="${top + 14 + row * 24}" width="8" height="12" rx="1" opacity="${round(chance.between(0.4, 1))}"/>`
          : '',
      ).join(''),
    );
    houses.push(
      `${roof}<path d="M${x} ${top}h${width}V${h}h-${width}Z" fill="${color}"/><g fill="${lit}">${windows.join('')}</g>`,
    );
    x += width + chance.pick([-6, 0, 8]);
  }
  return houses.join('');
}

export const bokeh = (
  { w, h }: Frame,
  chance: Dice,
  colors: readonly string[],
  count: number,
  [small, large] = [14, 60],
  from = 0,
  to = h,
) =>
  times(count, () => {
    const r = round(chance.between(small, large));
    const color = chance.pick(colors);
    return `<circle cx="${round(chance.between(0, w))}" cy="${round(chance.between(from, to))}" r="${r}" fill="${color}" opacity="${round(chance.between(0.15, 0.6))}" stroke="${lighter(color, 0.5)}" stroke-opacity="0.5" stroke-width="2"/>`;
  }).join('');

/** Bulbs on a line that sags between its ends. */
export function stringLights(
  x1: number,
  y1: number,
  x2: number,
  y2: number,
  sag: number,
  colors: readonly string[] = ['#ffe9a8'],
  count = 12,
  size = 7,
): string {
  // 4t(1 - t) is 0 at both ends and 1 in the middle, so the lights hang exactly sag below the
  // straight line there. The wire in the return is the same curve: a quadratic whose control point
  // lies at twice the sag passes through sag at its middle.
  const at = (t: number) => [x1 + (x2 - x1) * t, y1 + (y2 - y1) * t + sag * 4 * t * (1 - t)];
  const bulbs = times(count, index => {
    const [x, y] = at((index + 0.5) / count);
    const color = colors[index % colors.length];
    return `${glow(x, y + size, size * 5, color, 0.7)}<circle cx="${round(x)}" cy="${round(y + size)}" r="${size}" fill="${lighter(color, 0.45)}"/>`;
  });
  return `<path d="M${x1} ${y1}Q${(x1 + x2) / 2} ${(y1 + y2) / 2 + sag * 2} ${x2} ${y2}" fill="none" stroke="#1a1428" stroke-width="3"/>${bulbs.join('')}`;
}

/**
 * Hangs flags along the same sagging curve as stringLights, with the top edge of a flag centred on
 * the cord. Flags stay upright instead of turning with the slope.
 */
export function bunting(
  x1: number,
  y1: number,
  x2: number,
  y2: number,
  sag: number,
  colors: readonly string[],
  count = 12,
  size = 34,
): string {
  const flags = times(count, index => {
    const t = (index + 0.5) / count;
    const [x, y] = [x1 + (x2 - x1) * t, y1 + (y2 - y1) * t + sag * 4 * t * (1 - t)];
    return `<path d="M${round(x - size / 2)} ${round(y)}h${size}l-${size / 2} ${round(size * 1.2)}Z" fill="${colors[index % colors.length]}"/>`;
  });
  return `<path d="M${x1} ${y1}Q${(x1 + x2) / 2} ${(y1 + y2) / 2 + sag * 2} ${x2} ${y2}" fill="none" stroke="#fff" stroke-opacity="0.7" stroke-width="3"/>${flags.join('')}`;
}

/** Light that falls from a lamp. */
export function beam(
  x: number,
  y: number,
  angle: number,
  length: number,
  width: number,
  color: string,
  opacity = 0.5,
): string {
  const id = freshId();
  // The beam is drawn straight down and then turned about the lamp, 10 wide at the source and
  // width at the far end. A positive angle swings it to the left, and 180 points it up. The
  // gradient belongs to the path before the turn, so the fade follows the beam.
  return `<linearGradient id="${id}" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="${color}" stop-opacity="${opacity}"/><stop offset="1" stop-color="${color}" stop-opacity="0"/></linearGradient><path transform="translate(${round(x)} ${round(y)}) rotate(${round(angle)})" d="M-5 0H5L${width / 2} ${length}H${-width / 2}Z" fill="url(#${id})" style="mix-blend-mode:screen"/>`;
}

/** People seen from behind, row by row towards the front, some with their arms up. */
export function crowd(
  { w, h }: Frame,
  chance: Dice,
  y: number,
  rows: number,
  color: string,
  light: string,
  joy = 0.4,
): string {
  return times(rows, row => {
    const near = (row + 1) / rows;
    const size = 16 + near * 34;
    const tone = mix(mix(color, light, 0.3), color, near);
    // Rows are painted from back to front and drop by growing steps. With y 620, h 800 and three
    // rows the heads sit around 655, 705 and 764, and the front row has the full size of 50.
    const line = y + near ** 1.3 * (h - y) * 0.8;
    const people = times(Math.ceil(w / (size * 1.9)) + 1, index => {
      const x = round(index * size * 1.9 + chance.between(-size * 0.4, size * 0.4) + (row % 2) * size);
      const top = round(line + chance.between(-size * 0.4, size * 0.4));
      const s = round(size * chance.between(0.9, 1.08));
      const hair = chance.pick([
        '',
        `<circle cx="${x}" cy="${top - s * 0.62}" r="${round(s * 0.24)}"/>`,
        `<path d="M${x - s * 0.48} ${top}q-${s * 0.2} ${s * 0.9} 0 ${s}h${s * 0.96}q${s * 0.2} -${s * 0.4} 0 -${s}Z"/>`,
      ]);
      const arm = (side: number) =>
        `<path d="M${round(x + side * s * 0.85)} ${round(top + s * 1.3)}Q${round(x + side * s * 1.35)} ${round(top + s * 0.2)} ${round(x + side * s * chance.between(0.7, 1.3))} ${round(top - s * chance.between(0.9, 1.7))}" fill="none" stroke="${tone}" stroke-width="${round(s * 0.34)}" stroke-linecap="round"/>`;
      // joy is the share of people with an arm up, and 60% of those raise the second one too. Arms
      // come first in the markup, so the shoulders cover the place where they join.
      const arms = chance.chance(joy) ? arm(1) + (chance.chance(0.6) ? arm(-1) : '') : '';
      return `${arms}<g fill="${tone}"><ellipse cx="${x}" cy="${top}" rx="${round(s * 0.46)}" ry="${round(s * 0.54)}"/>${hair}<path d="M${round(x - s * 1.05)} ${h + 5}V${round(top + s * 1.4)}Q${round(x - s)} ${round(top + s * 0.8)} ${x} ${round(top + s * 0.62)}Q${round(x + s)} ${round(top + s * 0.8)} ${round(x + s * 1.05)} ${round(top + s * 1.4)}V${h + 5}Z"/></g><path d="M${round(x + s * 0.1)} ${round(top - s * 0.52)}Q${round(x + s * 0.46)} ${round(top - s * 0.4)} ${round(x + s * 0.44)} ${round(top + s * 0.1)}M${round(x + s * 0.4)} ${round(top + s * 0.72)}Q${round(x + s * 0.98)} ${round(top + s * 0.86)} ${round(x + s * 1.02)} ${round(top + s * 1.4)}" fill="none" stroke="${light}" stroke-width="${round(s * 0.07)}" stroke-linecap="round" opacity="${round(0.75 - near * 0.35)}"/>`;
    });
    return people.join('');
  }).join('');
}

/**
 * x and y are the foot of the trunk. The crown moves sideways by height * lean while the bend gets
 * a quarter of that, so the trunk curves: a height of 470 with lean 0.2 puts the crown 94 to the
 * right. A negative lean goes left.
 */
export function palm(x: number, y: number, height: number, color: string, lean = 0.12): string {
  const [top, bow] = [x + height * lean, x + height * lean * 0.25];
  const leaf =
    'M0 0C30 -34 92 -40 132 6C136 14 130 18 124 12C112 4 104 4 98 12C88 2 78 0 70 8C60 -2 48 -4 40 4C28 -4 12 -4 0 0Z';
  const leaves = [-62, -34, -8, 22, 52].map(
    angle =>
      `<path d="${leaf}" transform="rotate(${angle})"/><path d="${leaf}" transform="scale(-1 1) rotate(${angle + 9})"/>`,
  );
  return `<g fill="${color}"><path d="M${round(x - height * 0.026)} ${y}Q${round(bow - height * 0.016)} ${round(y - height * 0.55)} ${round(top - 4)} ${round(y - height)}h8Q${round(bow + height * 0.016)} ${round(y - height * 0.55)} ${round(x + height * 0.026)} ${y}Z"/><g transform="translate(${round(top)} ${round(y - height)}) scale(${round(height / 3.2) / 100})">${leaves.join('')}<circle cx="-9" cy="6" r="9"/><circle cx="9" cy="8" r="9"/></g></g>`;
}

export function tree(x: number, y: number, height: number, color: string, chance: Dice): string {
  const blobs = times(
    9,
    () =>
      `<circle cx="${round(x + chance.between(-0.3, 0.3) * height)}" cy="${round(y - height * chance.between(0.5, 0.95))}" r="${round(height * chance.between(0.14, 0.22))}"/>`,
  );
  // Highlights stay on the right half and reach higher than the centres of the crown's circles, so
  // the light seems to come from the upper right.
  const shine = times(
    7,
    () =>
      `<circle cx="${round(x + chance.between(0, 0.26) * height)}" cy="${round(y - height * chance.between(0.66, 0.98))}" r="${round(height * chance.between(0.05, 0.1))}"/>`,
  );
  return `<path d="M${x - height * 0.035} ${y}L${x - height * 0.02} ${y - height * 0.6}h${height * 0.04}L${x + height * 0.035} ${y}Z" fill="${darker('#7a5236', 0.4)}"/><g fill="${color}">${blobs.join('')}</g><g fill="${lighter(color, 0.25)}" opacity="0.45">${shine.join('')}</g>`;
}

export const pine = (x: number, y: number, height: number, color: string) =>
  `<path d="M${x} ${y - height}L${round(x + height * 0.13)} ${round(y - height * 0.62)}h-${round(height * 0.05)}L${round(x + height * 0.2)} ${round(y - height * 0.3)}h-${round(height * 0.07)}L${round(x + height * 0.25)} ${y}H${round(x - height * 0.25)}L${round(x - height * 0.13)} ${round(y - height * 0.3)}h-${round(height * 0.07)}L${round(x - height * 0.08)} ${round(y - height * 0.62)}h-${round(height * 0.05)}Z" fill="${color}"/>`;

/** A paper lantern with its light. */
export const lantern = (x: number, y: number, size: number, color = '#ffb347') =>
  `${glow(x, y, size * 3.2, color, 0.7)}<path transform="translate(${round(x)} ${round(y)}) scale(${round(size) / 20})" d="M-11 -20H11Q22 0 13 20H-13Q-22 0 -11 -20Z" fill="${lighter(color, 0.3)}"/><path transform="translate(${round(x)} ${round(y)}) scale(${round(size) / 20})" d="M-17 -5H17M-17 6H17" stroke="${darker(color, 0.2)}" stroke-width="1.500" opacity="0.5"/>`;

/** A shelf full of upright things: books, records. */
export function shelf(
  x: number,
  y: number,
  width: number,
  height: number,
  colors: readonly string[],
  chance: Dice,
  wood = '#7a4a2e',
): string {
  const spines: string[] = [];
  let at = x + 6;
  // A spine is up to 24 thick, so none is started in the last 20 units. The board, painted at the
  // end, reaches 6 past both sides.
  while (at < x + width - 20) {
    const [thick, tall] = [chance.between(9, 24), height * chance.between(0.6, 0.92)];
    spines.push(
      `<rect x="${round(at)}" y="${round(y - tall)}" width="${round(thick)}" height="${round(tall)}" rx="2" fill="${chance.pick(colors)}"/>`,
    );
    at += thick + 2;
  }
  return `<path d="M${x} ${y - height}h${width}v${height}h-${width}Z" fill="${darker(wood, 0.45)}"/>${spines.join('')}<path d="M${x - 6} ${y}h${width + 12}v12h-${width + 12}Z" fill="${wood}"/>`;
}

/**
 * Leaves fan out from -80 to 80 degrees in steps of 16, give or take 6, and the pot goes on last
 * to hide where they meet.
 */
export function plant(x: number, y: number, size: number, color: string, pot: string, chance: Dice): string {
  const leaves = times(11, index => {
    const angle = -80 + index * 16 + chance.between(-6, 6);
    return `<path transform="translate(${x} ${round(y - size * 0.3)}) rotate(${round(angle)}) scale(${round(size * chance.between(0.75, 1.1)) / 100})" d="M0 0C-24 -40 -18 -80 0 -108C18 -80 24 -40 0 0Z" fill="${index % 2 ? color : darker(color, 0.22)}"/>`;
  });
  return `${leaves.join('')}<path d="M${x - size * 0.24} ${y - size * 0.36}h${size * 0.48}l-${size * 0.07} ${size * 0.4}h-${size * 0.34}Z" fill="${pot}"/>`;
}

/**
 * The cord runs from the top edge of the picture, so y is the hanging length as well as the top of
 * the shade.
 */
export const pendant = (x: number, y: number, size: number, shade: string, light = '#ffe2a0') =>
  `<path d="M${x} 0V${y}" stroke="#241a22" stroke-width="3"/>${glow(x, y + size * 0.8, size * 4, light, 0.65)}<path d="M${x - size * 0.2} ${y}h${size * 0.4}Q${x + size} ${y + size * 0.2} ${x + size} ${y + size * 0.8}H${x - size}Q${x - size} ${y + size * 0.2} ${x - size * 0.2} ${y}Z" fill="${shade}"/><ellipse cx="${x}" cy="${y + size * 0.82}" rx="${size * 0.4}" ry="${size * 0.16}" fill="#fff8e0"/>`;
