/*
 * Builds the backdrops, props and complete scenes that the picture collections draw on, all as
 * strings of SVG markup without a root element. Small wrappers and backdrop functions return
 * layers, and the complete scenes join such layers with people and objects, from the furthest to
 * the nearest. Randomness comes in through the dice passed as an argument, so the order of the
 * calls decides which roll goes where. Several strings refer to filters and a fill by id (edge,
 * near, far, windowLight), and the SVG that takes them in has to define those ids. Many measures
 * are fractions of the frame, but some scenes use fixed units that suit a 1000-unit square.
 */
import { ZEPHORA_COLORS } from '../../../app/foundation/theme';
import { company } from '../cast';
import { drawFigure, somebody, type StanceName } from '../figure';
import { darker, lighter, round, times, type Dice } from '../paint';
import * as s from '../scenery';
import * as t from '../things';

/**
 * Gives back a fragment, not a whole SVG, so the caller has to supply the root element and the
 * definitions. A function that ignores the dice, or both arguments, still fits this type.
 */
export type Scene = (frame: s.Frame, chance: Dice) => string;

/**
 * The stances are dealt out in turn and start over at the end. Eight dancers get dance three
 * times, swing and cheer twice and toast once.
 */
export const DISCO: readonly StanceName[] = ['dance', 'swing', 'cheer', 'dance', 'toast'];
/**
 * The filter sits on one group around all the art, so it works on the combined shape and not on
 * each figure apart.
 */
export const lit = (art: string) => `<g filter="url(#edge)">${art}</g>`;
/**
 * Enlarges the art by 14 percent and pulls it back by 7 percent, which keeps it centred and lets
 * it overhang equally on all sides. At a width of 1000 it covers -70 to 1070, so the rim of the
 * filtered art falls outside the frame.
 */
export const soft = ({ w, h }: s.Frame, art: string) =>
  `<g filter="url(#near)" transform="translate(${-w * 0.07} ${-h * 0.07}) scale(1.14)">${art}</g>`;
/**
 * Strokes the same path twice: a wide, faint, filtered line for the halo, then a thin, lighter one
 * on top for the tube itself. A width of 9 gives a halo of 27. The fill is off because an open
 * curve would otherwise be filled in as a solid shape.
 */
export const tube = (d: string, color: string, width = 10) =>
  `<path d="${d}" fill="none" stroke="${color}" stroke-width="${width * 3}" opacity="0.35" filter="url(#near)"/><path d="${d}" fill="none" stroke="${lighter(color, 0.6)}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;

/** Friends beside one another, each in a stance of their own. */
export const group = (
  chance: Dice,
  count: number,
  [from, to]: [number, number],
  y: number,
  size: number,
  stances: readonly StanceName[],
) =>
  times(count, index =>
    somebody(
      chance,
      from + ((to - from) * (index + 0.5)) / count + chance.between(-10, 10),
      y + chance.between(-size * 0.05, size * 0.05),
      size,
      stances[index % stances.length],
    ),
  ).join('');

/** A table seen from above with something on every plate. */
export function table({ w, h }: s.Frame, chance: Dice, cloth: string, food: string[], size: number): string {
  // With no food this callback does not run, so the divisions by the food count are never reached
  // and the bare cloth is drawn.
  const plates = food.map((thing, index) => {
    // Chooses a grid that suits the shape of the frame. Six plates on a square give the root of 6,
    // about 2.45, so 3 columns and 2 rows; on a frame of 900 by 1600 the root is about 1.84, so 2
    // columns and 3 rows.
    const columns = Math.ceil(Math.sqrt(food.length * (w / h)));
    // Rounding up leaves room for every plate, though the last row may be partly empty.
    const rows = Math.ceil(food.length / columns);
    const [column, row] = [index % columns, Math.floor(index / columns)];
    // Even rows move left and odd rows right by 0.12 of a column, so the plates do not line up.
    // With two columns on a width of 1000 the first row sits at 190 and 690, the second at 310 and
    // 810. The dice then shift each plate by up to 16 units in height and turn it by up to 25
    // degrees.
    return t.put(
      thing,
      ((column + 0.5 + (row % 2 ? 0.12 : -0.12)) * w) / columns,
      ((row + 0.5) * h) / rows + chance.between(-16, 16),
      size,
      chance.between(-25, 25),
    );
  });
  // The last rectangle covers the whole frame again, after the plates, so that the light falls on
  // the food as well as on the cloth. The eight threads are spaced by sevenths, which puts the
  // first on the top edge and the last on the bottom one.
  return `<path d="M0 0H${w}V${h}H0Z" fill="${cloth}"/><g stroke="${darker(cloth, 0.25)}" stroke-width="3" opacity="0.5">${times(8, index => `<path d="M0 ${(index * h) / 7}H${w}"/>`).join('')}</g>${plates.join('')}<path d="M0 0H${w}V${h}H0Z" fill="url(#windowLight)"/>`;
}

/**
 * One dark colour for all parts, so that a figure reads as a flat shape against the bright screen.
 */
const SILHOUETTE = { skin: '#1d1136', hair: '#1d1136', top: '#1d1136', bottom: '#1d1136' };

/**
 * Here x is the left edge, y the floor the band stands on, and the stage rises from there. The
 * rest scales with width, apart from the beams, whose length follows the frame.
 */
export function stage(
  { w }: s.Frame,
  x: number,
  y: number,
  width: number,
  color: string,
  screen: string,
): string {
  // A width of 760 gives a height of 395.2, so a stage with its floor at 620 reaches up to about
  // 225.
  const height = width * 0.52;
  // The three players stand at 0.32, 0.50 and 0.68 of the width, evenly around the middle, and are
  // half as tall as the stage. The const assertion keeps the stances as exact names instead of
  // widening them to plain strings.
  const band = (['play', 'cheer', 'play'] as const).map((stance, index) =>
    drawFigure({
      ...SILHOUETTE,
      x: x + width * (0.32 + index * 0.18),
      y,
      size: height * 0.5,
      stance,
      cut: index === 1 ? 'long' : 'round',
    }),
  );
  const truss = `<path d="M${x} ${y}V${y - height}H${x + width}V${y}" fill="none" stroke="#1a1230" stroke-width="${width * 0.035}"/>`;
  // Layers from back to front: glow, back wall, screen, white shine, band, truss, floor and beams.
  // The band has to follow the screen to stand out against it, and the beams come last so that
  // they cross everything. Their angles run from 39 to -39 in steps of 13, with the fourth hanging
  // straight, which makes the fan symmetrical.
  return `${s.glow(x + width / 2, y - height * 0.5, width * 0.9, color, 0.8)}<path d="M${x} ${y - height}H${x + width}V${y}H${x}Z" fill="${darker(color, 0.55)}"/><path d="M${x + width * 0.12} ${y - height * 0.86}H${x + width * 0.88}V${y - height * 0.2}H${x + width * 0.12}Z" fill="${screen}"/>${s.glow(x + width / 2, y - height * 0.5, width * 0.4, '#fff', 0.7)}${band.join('')}${truss}<path d="M${x - width * 0.06} ${y}H${x + width * 1.06}V${y + width * 0.06}H${x - width * 0.06}Z" fill="#140d26"/>${times(7, index => s.beam(x + (width * (index + 0.5)) / 7, y - height, (index - 3) * -13, Math.min(w, 900), 130, ['#ffd836', '#ff4f9a', '#3ff0ec', '#fff'][index % 4], 0.55)).join('')}`;
}

/**
 * The line is the horizon: the sky ends and the sea begins there. The stars get 0.6 of it as their
 * limit and the ridge sits 36 units above it, so one number moves the whole view. With a line of
 * 520 these are 312 and 484.
 */
export const duskWater = (frame: s.Frame, chance: Dice, line: number) =>
  s.wash(frame, ['#0d1140', '#2b2a70', '#8a3f80', '#ef8a6a'], 0, line) +
  s.stars(frame, chance, 90, line * 0.6) +
  s.ridge(frame, chance, line - 36, 26, '#1a1846', 5) +
  s.sea(frame, chance, line, ['#a0527f', '#3a2a70', '#14143f'], '#ffc27a');

/**
 * The group splits the span into equal slots and puts each dancer near the middle of one. On a
 * width of 1000 a slot is 117.5 wide, so the first stands at 88.75, give or take 10.
 */
export const dancers = (frame: s.Frame, chance: Dice, y: number, size: number) =>
  lit(group(chance, 8, [30, frame.w - 30], y, size, DISCO));

/**
 * The sky colours go from top to horizon, and at least two are needed because the clouds and the
 * water also use the first two. The water starts from the last sky colour, slightly lightened, so
 * sea and sky meet in a similar tone. Sun and sea are given the same 0.62 of the width and should
 * be changed together. The sand begins roughly a quarter of the frame below the line, so a line
 * too far down pushes it out of view.
 */
export const shore = (
  frame: s.Frame,
  chance: Dice,
  colors: string[],
  sunColor: string,
  line: number,
  sand = ['#f0cf96', '#c98f6a'],
) =>
  s.wash(frame, colors, 0, line) +
  s.clouds(frame, chance, line * 0.35, lighter(colors[1], 0.2), 5) +
  s.sun(frame.w * 0.62, line - 60, frame.w * 0.045, sunColor) +
  s.sea(
    frame,
    chance,
    line,
    [lighter(colors.at(-1) ?? '#fff', 0.05), darker(colors[1], 0.15), darker(colors[0], 0.2)],
    '#fff2c9',
    frame.w * 0.62,
    line + frame.h * 0.42,
  ) +
  `<path d="M0 ${line + frame.h * 0.27}Q${frame.w * 0.3} ${line + frame.h * 0.22} ${frame.w * 0.55} ${line + frame.h * 0.28}T${frame.w} ${line + frame.h * 0.25}V${frame.h}H0Z" fill="${sand[0]}"/><path d="M0 ${line + frame.h * 0.36}Q${frame.w * 0.4} ${line + frame.h * 0.3} ${frame.w} ${line + frame.h * 0.38}V${frame.h}H0Z" fill="${sand[1]}" opacity="0.4"/>`;

/**
 * The far skyline is taller and lighter, the near one lower and darker. Both are given a base
 * below the floor, and the slab painted afterwards hides that part, so no gap shows. The parapet
 * overlaps the slab by 6 units for the same reason.
 */
export const roofTerrace = (frame: s.Frame, chance: Dice, floor: number) =>
  s.wash(frame, ['#241f58', '#6a3f8e', '#e66a83', '#ffc086'], 0, floor) +
  s.skyline(frame, chance, floor + 10, frame.h * 0.42, '#3a2c66', '#ffdd96', 0.35) +
  s.skyline(frame, chance, floor + 40, frame.h * 0.26, '#251c4a', '#ffdd96', 0.3) +
  `<path d="M0 ${floor}H${frame.w}V${frame.h}H0Z" fill="#3b2a52"/><path d="M0 ${floor - 34}H${frame.w}V${floor + 6}H0Z" fill="#4f3a68"/>`;

/**
 * The drawing has its origin on the ground between the legs, so x and y say where the tank stands.
 * Size is a scale in percent and not the height: at 100 the tip of the roof is 142 units up, at 50
 * it is 71.
 */
export const waterTank = (x: number, y: number, size: number) =>
  `<g transform="translate(${x} ${y}) scale(${size / 100})"><path d="M-32 -40L-40 0M32 -40L40 0M-12 -40V0M12 -40V0M-36 -20H36" stroke="#1d1636" stroke-width="5"/><path d="M-44 -108H44V-40H-44Z" fill="#7a4a5a"/><path d="M-50 -106L0 -142L50 -106Z" fill="#4a2a46"/><path d="M-24 -108V-40M0 -108V-40M24 -108V-40M-44 -86H44M-44 -60H44" stroke="#5a3448" stroke-width="3"/><path d="M20 -108H44V-40H20Z" fill="#ffb08a" opacity="0.25"/></g>`;

/**
 * The trees are rooted 20 units below the ground line and the lawn is painted over them, which
 * hides the ends of the trunks. Dividing by 7 for eight trees puts the first and last right on the
 * side edges.
 */
export const garden = (frame: s.Frame, chance: Dice, ground: number) =>
  s.wash(frame, ['#8fd3ee', '#d9f2e6', '#fff4cf'], 0, ground) +
  times(8, index =>
    s.tree(
      (index * frame.w) / 7,
      ground + 20,
      frame.h * chance.between(0.42, 0.6),
      ['#5da04c', '#7dbb55', '#3f8a50'][index % 3],
      chance,
    ),
  ).join('') +
  s.wash(frame, ['#9ccb62', '#6fae4c'], ground) +
  `<g fill="#fff" opacity="0.9">${times(34, () => `<circle cx="${round(chance.between(0, frame.w))}" cy="${round(chance.between(ground + 30, frame.h))}" r="3.500"/>`).join('')}</g>`;

/**
 * The y is the upper edge of the table top. The cloth hangs from there to the bottom of the frame
 * and flares a little, from 0.04 to 0.02 of the width at the left side.
 */
export function longTable({ w, h }: s.Frame, chance: Dice, y: number): string {
  const things = [
    t.cup('#f50057', false),
    t.glass('#ff9a4d'),
    t.bottle('#3d8f5f', '#fbf8f3'),
    t.taco,
    t.glass('#17bebb'),
    t.cup('#ffd836', false),
    t.taco,
    t.glass('#f5737f'),
    t.bottle('#f2a516', '#fbf8f3'),
  ];
  // Twelve places share nine things, so the first three come back at the right-hand end. They run
  // from 0.09 to 0.91 of the width and rest 8 to 16 units below y, inside the 24-unit table top.
  // The 26 stripes end at about 0.94 of the width, short of the table's edge at 0.96.
  return `<path d="M${w * 0.04} ${y}H${w * 0.96}V${y + 24}H${w * 0.04}Z" fill="#fbf8f3"/><path d="M${w * 0.04} ${y + 20}H${w * 0.96}L${w * 0.98} ${h}H${w * 0.02}Z" fill="#f2e4d6"/><g fill="#f50057" opacity="0.8">${times(26, index => `<path d="M${w * 0.05 + index * w * 0.035} ${y + 22}h${w * 0.017}V${h}h-${w * 0.017}Z" opacity="0.35"/>`).join('')}</g>${times(12, index => t.put(things[index % things.length], w * 0.09 + (index * w * 0.82) / 11, y + 8 + chance.between(0, 8), 0.62)).join('')}`;
}

/**
 * The given colour is not used as it is: the ground is darkened by 0.5 and the folds by 0.35, so
 * the folds look raised. Fourteen folds at thirteenths of the width reach past both sides of the
 * frame.
 */
export const curtain = ({ w, h }: s.Frame, color: string) =>
  `<path d="M0 0H${w}V${h}H0Z" fill="${darker(color, 0.5)}"/>${times(14, index => `<path d="M${(index * w) / 13 - 26} 0h34V${h}h-34Z" fill="${darker(color, 0.35)}"/>`).join('')}`;

/** A still life: things on a board before a wall. */
export const still = ({ w, h }: s.Frame, wall: string, board: string, things: string) =>
  `<path d="M0 0H${w}V${h}H0Z" fill="${wall}"/><path d="M${w * 0.46} 0L${w * 0.96} 0L${w * 0.7} ${h}H${w * 0.1}Z" fill="#fff" opacity="0.14"/><path d="M0 ${h * 0.72}H${w}V${h}H0Z" fill="${board}"/><path d="M0 ${h * 0.72}H${w}V${h * 0.745}H0Z" fill="${lighter(board, 0.3)}"/>${things}`;

export const lanternLake: Scene = (frame, chance) => {
  // The shoreline, from which water, pines and stage are all placed. The pines stand 8 units below
  // it and the stage floor 30, so both overlap the water's edge.
  const line = frame.h * 0.52;
  // The lanterns come after the stage, so some can float in front of it, and before the crowd,
  // which closes off the foreground. Their centres stop at 0.72 of the height, just above the 0.74
  // handed to the crowd.
  return (
    duskWater(frame, chance, line) +
    times(11, index =>
      s.pine((index * frame.w) / 10 + chance.between(-20, 20), line + 8, chance.between(90, 190), '#120f38'),
    ).join('') +
    stage(frame, frame.w * 0.33, line + 30, frame.w * 0.34, '#ff8a4d', '#ffd27a') +
    times(34, () =>
      s.lantern(
        chance.between(0, frame.w),
        chance.between(20, frame.h * 0.72),
        chance.between(7, 24),
        chance.pick(['#ffb347', '#ff8f5e', '#ffd15c']),
      ),
    ).join('') +
    s.crowd(frame, chance, frame.h * 0.74, 3, '#0c0922', '#ffb066', 0.35)
  );
};

/**
 * The mark is finished markup placed between the two skylines, so the near buildings can cover its
 * foot. The near skyline gets a copy of the frame with a height of 660; the caller's frame is left
 * as it was. The sky needs a second colour, which tints the clouds.
 */
export const towers = (frame: s.Frame, chance: Dice, sky: string[], color: string, mark: string) =>
  s.wash(frame, sky, 0, 640) +
  s.clouds(frame, chance, 150, lighter(sky[1], 0.3), 5) +
  s.skyline(frame, chance, 640, 260, lighter(color, 0.22), '#ffe3a0', 0.3) +
  mark +
  s.skyline({ ...frame, h: 660 }, chance, 660, 150, color, '#ffe3a0', 0.4);

/**
 * Stepping through six colours by five visits them all before repeating: 0, 5, 4, 3, 2, 1.
 * Neighbouring bottles therefore differ, and both shelves show the same sequence. The bottles
 * stand on the upper edge of the board, from 0.12 to 0.87 of the width, within its ends.
 */
export const bar = (frame: s.Frame, chance: Dice, wall: string) =>
  `<path d="M0 0H${frame.w}V${frame.h}H0Z" fill="${wall}"/>${[250, 400].map(y => `${s.glow(frame.w / 2, y - 50, frame.w * 0.5, '#ffb45c', 0.35)}<path d="M${frame.w * 0.08} ${y}H${frame.w * 0.92}V${y + 12}H${frame.w * 0.08}Z" fill="#8a5436"/>${times(16, index => t.put(t.bottle(['#3d8f5f', '#f2a516', '#f5737f', '#17bebb', '#8a4f33', '#bda3e6'][(index * 5) % 6], '#fbf8f3'), frame.w * 0.12 + index * frame.w * 0.05, y, chance.between(0.62, 0.82))).join('')}`).join('')}`;

/**
 * Each panel fills a twelfth of the width minus 12 units on either side, so a width of 1200 gives
 * panels of 76. The width must be above 288 for them to have any size. They run 20 units past the
 * frame, which keeps their lower edge out of sight.
 */
export const counter = ({ w, h }: s.Frame, y: number, color: string) =>
  `<path d="M0 ${y}H${w}V${y + 26}H0Z" fill="${lighter(color, 0.25)}"/><path d="M0 ${y + 26}H${w}V${h}H0Z" fill="${color}"/>${times(12, index => `<path d="M${(index * w) / 12 + 12} ${y + 50}h${w / 12 - 24}V${h + 20}h-${w / 12 - 24}Z" fill="${darker(color, 0.2)}"/>`).join('')}`;

export const observatory = (frame: s.Frame, chance: Dice) => {
  const { w, h } = frame;
  // The pale band goes in before the stars so that they shine over it. The five streaks step
  // across by 0.19 of the width at three repeating heights, all falling to the left. The building
  // scales with the width alone, at full size for 1200 and half size for 600, and is painted over
  // the ridge it stands on.
  return (
    s.wash(frame, ['#090d30', '#1f2468', '#5a3f90', '#d0708f'], 0, h * 0.8) +
    `<path d="M-60 ${h * 0.66}C${w * 0.3} ${h * 0.4} ${w * 0.6} ${h * 0.36} ${w + 60} -40V${h * 0.2}C${w * 0.7} ${h * 0.5} ${w * 0.4} ${h * 0.62} -60 ${h * 0.86}Z" fill="#b9a3ff" opacity="0.22" filter="url(#far)"/>` +
    s.stars(frame, chance, 230, h * 0.8) +
    times(
      5,
      index =>
        `<path d="M${w * (0.12 + index * 0.19)} ${h * (0.1 + (index % 3) * 0.1)}l-${w * 0.09} ${h * 0.06}" stroke="#fff" stroke-width="3.500" stroke-linecap="round" opacity="0.85"/>`,
    ).join('') +
    s.ridge(frame, chance, h * 0.76, 24, '#1b1444', 3) +
    `<g transform="translate(${w * 0.66} ${h * 0.78}) scale(${w / 1200})"><path d="M-170 0V-110H170V0Z" fill="#e9dff2"/><path d="M-120 -110a120 120 0 0 1 240 0Z" fill="#8f86c4"/><path d="M-18 -110C-18 -180 -8 -220 20 -228L54 -216C34 -190 26 -160 26 -110Z" fill="#ffe3a0"/><path d="M-170 -110H170V-92H-170Z" fill="#fff"/><g fill="#ffd27a"><path d="M-140 -74h40v44h-40ZM-70 -74h40v44h-40ZM30 -74h40v44h-40ZM100 -74h40v44h-40Z"/></g></g>`
  );
};

/**
 * The small group further up the beach is drawn first, then the larger company, then the cups
 * closest to the viewer. The cups stand at 1.01 of the height, so the frame cuts off their feet.
 * Each takes a theme colour by index, so the theme must hold at least four.
 */
export const beachMorning: Scene = (frame, chance) =>
  shore(frame, chance, ['#6f9fe0', '#f5a9a8', '#ffdf9a'], '#fff6cf', frame.h * 0.42) +
  lit(
    group(chance, 5, [frame.w * 0.08, frame.w * 0.92], frame.h * 0.76, frame.h * 0.17, [
      'stand',
      'toast',
      'cheer',
    ]),
  ) +
  company({
    names: ['jonas', 'mara', 'freya'],
    across: [frame.w * 0.08, frame.w * 0.92],
    y: frame.h * 0.66,
    size: 0.72,
    day: 7,
  }) +
  [0.14, 0.38, 0.64, 0.88]
    .map((x, index) => t.put(t.cup(ZEPHORA_COLORS[index]), frame.w * x, frame.h * 1.01, 1.35))
    .join('');

export const filmNight: Scene = (frame, chance) => {
  const { w, h } = frame;
  // The film picture is not clipped; it stays on the screen because its measures keep it there.
  // The dark outline is drawn after the picture and the car to give a clean border. The crowd
  // comes last, in front of the beam that rises from near the bottom edge.
  return (
    s.wash(frame, ['#12103a', '#2a1c58']) +
    s.stars(frame, chance, 60, h * 0.3) +
    s.beam(w / 2, h * 0.98, 180, h * 0.8, w * 0.9, '#cfe3ff', 0.5) +
    s.glow(w / 2, h * 0.32, w * 0.55, '#bfe0ff', 0.6) +
    `<path d="M${w * 0.16} ${h * 0.08}H${w * 0.84}V${h * 0.56}H${w * 0.16}Z" fill="#ffd9a0"/><path d="M${w * 0.16} ${h * 0.42}Q${w * 0.5} ${h * 0.36} ${w * 0.84} ${h * 0.43}V${h * 0.56}H${w * 0.16}Z" fill="#b5803f"/>` +
    s.sun(w * 0.7, h * 0.22, w * 0.032, '#fff') +
    `<g transform="translate(${w * 0.46} ${h * 0.47}) scale(${w / 700})"><path d="M-80 -40H10V-92H62L72 -40H84V-6H-80Z" fill="#d8323f"/><path d="M18 -84H56L64 -40H18Z" fill="#dff2ff"/><path d="M-60 -40V-74" stroke="#4a2a2e" stroke-width="8"/><circle cx="46" cy="-4" r="36" fill="#2a2024"/><circle cx="46" cy="-4" r="16" fill="#ffd836"/><circle cx="-54" cy="10" r="21" fill="#2a2024"/><circle cx="-54" cy="10" r="9" fill="#ffd836"/></g><path d="M${w * 0.16} ${h * 0.08}H${w * 0.84}V${h * 0.56}H${w * 0.16}Z" fill="none" stroke="#0c0a24" stroke-width="12"/>` +
    s.crowd(frame, chance, h * 0.7, 3, '#0c0922', '#9fc4ff', 0)
  );
};

/**
 * Everything is handed to the still life as its things, so it lands on top of wall and board. The
 * front table starts at 0.86 of the height and covers whatever was drawn below that, which leaves
 * glitter showing from about 0.76 to 0.86. The brush pots follow it so that they stand on the
 * table.
 */
export const crafts: Scene = (frame, chance) =>
  still(
    frame,
    '#f7c9a8',
    '#c98a5a',
    times(5, index =>
      s.lantern(
        frame.w * (0.13 + index * 0.185),
        frame.h * (0.26 + (index % 2) * 0.11),
        52,
        ['#ff8f5e', '#ffd836', '#f5737f', '#8fd9c4', '#ffb347'][index],
      ),
    ).join('') +
      times(
        40,
        () =>
          `<circle cx="${round(chance.between(0, frame.w))}" cy="${round(chance.between(frame.h * 0.76, frame.h))}" r="${round(chance.between(3, 7))}" fill="${chance.pick(ZEPHORA_COLORS)}"/>`,
      ).join('') +
      company({
        names: ['zane', 'thea', 'greta'],
        across: [frame.w * 0.08, frame.w * 0.92],
        y: frame.h * 0.62,
        size: 0.66,
        day: 9,
      }) +
      `<path d="M0 ${frame.h * 0.86}H${frame.w}V${frame.h}H0Z" fill="#a86a40"/>` +
      ['#17bebb', '#f50057', '#ffd836']
        .map(
          (color, index) =>
            `<g transform="translate(${frame.w * (0.2 + index * 0.3)} ${frame.h * 0.93})"><rect x="-34" y="-62" width="68" height="62" rx="6" fill="${color}"/><path d="M-16 -62L-24 -116M2 -62V-124M18 -62L28 -112" stroke="#7a4a34" stroke-width="8" stroke-linecap="round"/></g>`,
        )
        .join(''),
  );

/**
 * Takes no dice, so its own layout is fixed by the frame alone. The instruments are drawn after
 * the company to stand in front of the players, while the speakers go in behind them.
 */
export const jam: Scene = frame =>
  curtain(frame, '#c2304f') +
  s.glow(frame.w / 2, frame.h * 0.4, frame.w * 0.6, '#ffb45c', 0.75) +
  s.beam(frame.w * 0.3, -20, -12, frame.h * 1.1, 340, '#ffe3a0', 0.5) +
  s.beam(frame.w * 0.7, -20, 12, frame.h * 1.1, 340, '#ffb0d0', 0.5) +
  `<ellipse cx="${frame.w / 2}" cy="${frame.h * 0.9}" rx="${frame.w * 0.5}" ry="${frame.h * 0.13}" fill="#6a2a3a"/>` +
  t.put(t.speaker, frame.w * 0.07, frame.h * 0.95, 1.9) +
  t.put(t.speaker, frame.w * 0.93, frame.h * 0.95, 1.9) +
  company({
    names: ['kofi', 'amara', 'diego'],
    across: [frame.w * 0.14, frame.w * 0.86],
    y: frame.h * 0.52,
    size: 0.74,
    day: 10,
  }) +
  t.put(t.guitar('#e88a3a'), frame.w * 0.24, frame.h * 0.98, 1.75, 58) +
  t.put(t.drum('#17bebb'), frame.w * 0.5, frame.h * 1.02, 2.1) +
  t.put(t.guitar('#f50057'), frame.w * 0.75, frame.h * 0.99, 1.75, 55);

export const streetParty: Scene = (frame, chance) => {
  const { w, h } = frame;
  const houses = times(6, index => {
    // The step is a little wider than a house. On a width of 1000 the houses are 181.8 wide and
    // 185.2 apart, so a sliver of sky shows between them, and the sixth runs off the right edge at
    // about 1088.
    const x = (index * w) / 5.4 - 20;
    const color = ['#f2a08a', '#8fd0c4', '#f7d27a', '#b9a3e0', '#f5b0c4', '#9fc9ea'][index];
    // Odd houses are 40 units lower, which breaks up the roofline. The pane number gives the
    // column by its remainder and the row by its half: pane 3 is on the right in the lower row.
    return `<path d="M${x} ${h * 0.1 + (index % 2) * 40}h${w / 5.5}V${h * 0.66}h-${w / 5.5}Z" fill="${color}"/>${times(4, pane => `<rect x="${round(x + 26 + (pane % 2) * w * 0.085)}" y="${round(h * 0.2 + Math.floor(pane / 2) * h * 0.18)}" width="${round(w * 0.05)}" height="${round(h * 0.1)}" rx="4" fill="#fff3cf"/>`).join('')}`;
  });
  // The street starts at 0.64 of the height and covers the feet of the houses, which reach 0.66,
  // so no sky shows through. The table is laid last, in front of the guests. Their height is
  // counted from the same 0.76 as the table, so move both together.
  return (
    s.wash(frame, ['#7fc4ee', '#fff0cf']) +
    houses.join('') +
    s.wash(frame, ['#c9a08a', '#a87f74'], h * 0.64) +
    [0.08, 0.2]
      .map((y, index) => s.bunting(-20, h * y, w + 20, h * (y + 0.03 * index), 46, ZEPHORA_COLORS, 20, 32))
      .join('') +
    company({
      names: ['pablo', 'vera', 'theo', 'mara', 'malik'],
      across: [w * 0.03, w * 0.97],
      y: h * 0.76 - 165,
      size: 0.56,
      day: 4,
    }) +
    longTable(frame, chance, h * 0.76)
  );
};

/**
 * The dishes are slightly larger on a frame wider than it is high; a square one counts as not wide
 * and gets 2.4.
 */
export const nightBowls: Scene = (frame, chance) =>
  table(
    frame,
    chance,
    '#5a2a3a',
    [
      t.plate(t.noodles, '#17808a'),
      t.plate(t.noodles, '#fbf8f3'),
      t.plate(t.salad, '#f2a516'),
      t.plate(t.noodles, '#27366b'),
      t.plate(t.rolls, '#17808a'),
      t.plate(t.noodles, '#f50057'),
    ],
    frame.w > frame.h ? 2.5 : 2.4,
  );

/**
 * Only the background colour follows the frame; the mural is in fixed units for a 1000-unit
 * square. Each leaf is moved first and then turned, so it tilts around its own foot. The pavement
 * is painted after the mural and covers its lower edge, and the three paint pots repeat colours
 * from the wall.
 */
export const wall: Scene = (frame, chance) =>
  `<path d="M0 0H${frame.w}V${frame.h}H0Z" fill="#17bebb"/><circle cx="300" cy="290" r="220" fill="#ffd836"/><path d="M-20 560C200 420 380 620 560 480S900 560 1040 420V1000H-20Z" fill="#f50057"/><path d="M-20 700C240 600 420 780 640 660S920 720 1040 640V1000H-20Z" fill="#3a2a78"/><g fill="#5db630">${times(7, index => `<path transform="translate(${90 + index * 140} 780) rotate(${chance.between(-14, 14)})" d="M0 0C-46 -80 -30 -160 0 -210C30 -160 46 -80 0 0Z"/>`).join('')}</g>${t.put(t.pigeon, 560, 470, 4.2)}<path d="M0 880H1000V1000H0Z" fill="#b9a8b4"/><path d="M0 880H1000V896H0Z" fill="#d9ccd4"/>` +
  company({ names: ['rosa'], across: [60, 380], y: 660, size: 0.62, day: 14 }) +
  ['#ffd836', '#f50057', '#17bebb']
    .map(
      (color, index) =>
        `<g transform="translate(${700 + index * 90} 950)"><path d="M-32 -54H32L26 0H-26Z" fill="#e9e4ee"/><ellipse cy="-54" rx="32" ry="9" fill="${color}"/></g>`,
    )
    .join('');

/**
 * Tents fill rows of five, each row further down, larger and painted over the one behind. Tent 7
 * is in column 2 of row 1, so it stands at x 580, y 770 with a scale of 1.15. As there are also
 * five colours, a column keeps its colour from row to row. The sky needs a second entry, which is
 * darkened for the ridge.
 */
export const camp = (frame: s.Frame, chance: Dice, sky: string[], count: number) =>
  s.wash(frame, sky, 0, 620) +
  s.ridge(frame, chance, 560, 40, darker(sky[1], 0.4), 3) +
  s.wash(frame, ['#5a7a4f', '#33563f'], 600) +
  times(count, index =>
    t.put(
      t.tent(['#f2a516', '#f50057', '#17bebb', '#6d4aa8', '#5db630'][index % 5]),
      110 + (index % 5) * 200 + Math.floor(index / 5) * 70,
      670 + Math.floor(index / 5) * 100,
      0.8 + Math.floor(index / 5) * 0.35,
    ),
  ).join('');
