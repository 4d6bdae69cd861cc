/*
 * Composes whole pictures as SVG markup and exposes them as maps from a descriptive sentence to a
 * function of the frame and the dice. A picture is one long concatenation, background first,
 * because what comes later covers what came before. Settings such as the shore, the dusk water or
 * the roof terrace are helpers that the entries build on. Pictures listed in two maps take their
 * main positions from the frame, while many others use fixed coordinates for one size. Filters and
 * the window light are referred to by id, so the SVG around the markup must define them.
 */
import { ZEPHORA_COLORS } from '../../app/foundation/theme';
import { company } from './cast';
import { somebody, type StanceName } from './figure';
import { darker, dice, lighter, round, times, type Dice } from './paint';
import * as s from './scenery';
import * as t from './things';

/**
 * Returns markup without an svg element around it. The frame's w and h must match the area the
 * caller shows, because backgrounds are filled exactly to those edges.
 */
type Scene = (frame: s.Frame, chance: Dice) => string;

/**
 * group deals stances out by index with a modulo, so a list shorter than the number of people
 * starts over: the sixth dancer is back at the first entry. Listing dance twice gives it two
 * places in five.
 */
const DISCO: readonly StanceName[] = ['dance', 'swing', 'cheer', 'dance', 'toast'];
/**
 * Wraps its art in one group, so the edge filter works on the people as a single image instead of
 * on one figure at a time.
 */
const lit = (art: string) => `<g filter="url(#edge)">${art}</g>`;
/**
 * Enlarges the layer by 14% and shifts it back by 7% of the frame, which leaves the centre where
 * it was. At w 1200 the layer then spans -84 to 1284, so the edges that the filter touches fall
 * outside the picture.
 */
const soft = ({ w, h }: s.Frame, art: string, by = 'near') =>
  `<g filter="url(#${by})" transform="translate(${-w * 0.07} ${-h * 0.07}) scale(1.14)">${art}</g>`;
/**
 * Strokes one path twice: a halo three times as wide with the near filter, then a pale core at the
 * plain width. The halo has to come first, or it would veil the core.
 */
const tube = (d: string, color: string, width = 10) =>
  `<path d="${d}" fill="none" stroke="${color}" stroke-width="${width * 3}" opacity="0.35" filter="url(#near)"/><path d="${d}" fill="none" stroke="${lighter(color, 0.6)}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;

/** Friends beside one another, each in a stance of their own. */
const group = (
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
function table({ w, h }: s.Frame, chance: Dice, cloth: string, food: string[], size: number): string {
  const plates = food.map((thing, index) => {
    // Picks a column count that keeps the cells roughly square. Six dishes in 1200 by 800 give the
    // root of 6 * 1.5 = 9, so 3 columns and 2 rows; eight give 3.46, rounded up to 4 columns.
    // Rounding up both times guarantees a cell for every dish.
    const columns = Math.ceil(Math.sqrt(food.length * (w / h)));
    const rows = Math.ceil(food.length / columns);
    const [column, row] = [index % columns, Math.floor(index / columns)];
    // Odd rows move right by 12% of a cell and even rows left by as much, so the plates do not
    // line up like a grid. With cells 400 wide, the first column sits at 152 in one row and at 248
    // in the next.
    return t.put(
      thing,
      ((column + 0.5 + (row % 2 ? 0.12 : -0.12)) * w) / columns,
      ((row + 0.5) * h) / rows + chance.between(-16, 16),
      size,
      chance.between(-25, 25),
    );
  });
  // The windowLight fill comes last and covers the whole frame, so it falls on the plates as well
  // as on the cloth. Dividing by 7 with 8 stripes puts the first on the top edge and the last on
  // the bottom edge.
  return `<path d="M0 0H${w}V${h}H0Z" fill="${cloth}"/><g stroke="${darker(cloth, 0.25)}" stroke-width="3" opacity="0.5">${times(8, index => `<path d="M0 ${(index * h) / 7}H${w}"/>`).join('')}</g>${plates.join('')}<path d="M0 0H${w}V${h}H0Z" fill="url(#windowLight)"/>`;
}

/**
 * x and y are the left foot of the stage, and the building above is measured from width, so that
 * one number scales it. The deck sticks out by 6% on both sides. Of the frame only w is used, to
 * cap the length of the beams.
 */
function stage({ w }: s.Frame, x: number, y: number, width: number, color: string, screen: string): string {
  const height = width * 0.52;
  const truss = `<path d="M${x} ${y}V${y - height}H${x + width}V${y}" fill="none" stroke="#1a1230" stroke-width="${width * 0.035}"/>`;
  // Painted from back to front: halo, wall, screen, a white glow over the screen, truss, deck and
  // beams. The seven lamps hang evenly along the truss. (index - 3) * -13 gives 39 degrees at the
  // left end, 0 in the middle and -39 at the right, and since a positive angle swings a beam to
  // the left, the fan opens outwards.
  return `${s.glow(x + width / 2, y - height * 0.5, width * 0.9, color, 0.8)}<path d="M${x} ${y - height}H${x + width}V${y}H${x}Z" fill="${darker(color, 0.55)}"/><path d="M${x + width * 0.12} ${y - height * 0.86}H${x + width * 0.88}V${y - height * 0.2}H${x + width * 0.12}Z" fill="${screen}"/>${s.glow(x + width / 2, y - height * 0.5, width * 0.4, '#fff', 0.7)}${truss}<path d="M${x - width * 0.06} ${y}H${x + width * 1.06}V${y + width * 0.06}H${x - width * 0.06}Z" fill="#140d26"/>${times(7, index => s.beam(x + (width * (index + 0.5)) / 7, y - height, (index - 3) * -13, Math.min(w, 900), 130, ['#ffd836', '#ff4f9a', '#3ff0ec', '#fff'][index % 4], 0.55)).join('')}`;
}

/**
 * Evening sky above line and water below it, down to the bottom of the frame. The hills lie at
 * line - 36 with a swing of 26, so their lowest point stays 10 above the water. ridge fills down
 * to the frame's edge, which is why the sea has to be painted after it. Stars keep to the upper
 * 60% of the sky.
 */
const duskWater = (frame: s.Frame, chance: Dice, line: number) =>
  s.wash(frame, ['#0d1140', '#2b2a70', '#8a3f80', '#ef8a6a'], 0, line) +
  s.stars(frame, chance, 90, line * 0.6) +
  s.ridge(frame, chance, line - 36, 26, '#1a1846', 5) +
  s.sea(frame, chance, line, ['#a0527f', '#3a2a70', '#14143f'], '#ffc27a');

/**
 * Spreads the people evenly over the width, 30 clear of both edges before group adds its jitter of
 * up to 10. A size of 250 also lets them stand up to 12.5 higher or lower than y.
 */
const dancers = (frame: s.Frame, chance: Dice, y: number, size: number, count = 8) =>
  lit(group(chance, count, [30, frame.w - 30], y, size, DISCO));

/**
 * Beach picture with the horizon at line. colors runs from the top of the sky to the horizon and
 * needs at least two entries, since colors[1] tints the clouds and the sea. The water takes the
 * sky's colours in reverse, the last one at the horizon and the first at the front, so it reads as
 * a reflection. The sun and the glints share the x at 62% of the width, and the sand is laid over
 * the water last.
 */
const shore = (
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
    line + frame.h * 0.28,
  ) +
  `<path d="M0 ${line + frame.h * 0.27}Q${frame.w * 0.3} ${line + frame.h * 0.22} ${frame.w * 0.55} ${line + frame.h * 0.28}T${frame.w} ${line + frame.h * 0.25}V${frame.h}H0Z" fill="${sand[0]}"/><path d="M0 ${line + frame.h * 0.36}Q${frame.w * 0.4} ${line + frame.h * 0.3} ${frame.w} ${line + frame.h * 0.38}V${frame.h}H0Z" fill="${sand[1]}" opacity="0.4"/>`;

/**
 * floor is the y where the roof surface starts. The far, paler row of houses goes first and the
 * near, darker one over it. Both have their base below floor and are drawn on to the bottom of the
 * frame, so the surface and the parapet must come after them to cover those lower parts.
 */
const roofTerrace = (frame: s.Frame, chance: Dice, floor: number) =>
  s.wash(frame, ['#241f58', '#6a3f8e', '#e66a83', '#ffc086'], 0, floor) +
  s.skyline(frame, chance, floor + 10, frame.h * 0.42, '#3a2c66', '#ffdd96', 0.35) +
  s.skyline(frame, chance, floor + 40, frame.h * 0.26, '#251c4a', '#ffdd96', 0.3) +
  `<path d="M0 ${floor}H${frame.w}V${frame.h}H0Z" fill="#3b2a52"/><path d="M0 ${floor - 34}H${frame.w}V${floor + 6}H0Z" fill="#4f3a68"/>`;

/**
 * Drawn in units of its own, with the feet at 0 and the tip of the roof at -142, then scaled by
 * size / 100. x is the centre and y the ground; a size of 230 gives a tank about 327 high.
 */
const waterTank = (x: number, y: number, size: number) =>
  `<g transform="translate(${x} ${y}) scale(${size / 100})"><path d="M-32 -40L-40 0M32 -40L40 0M-12 -40V0M12 -40V0M-36 -20H36" stroke="#1d1636" stroke-width="5"/><path d="M-44 -108H44V-40H-44Z" fill="#7a4a5a"/><path d="M-50 -106L0 -142L50 -106Z" fill="#4a2a46"/><path d="M-24 -108V-40M0 -108V-40M24 -108V-40M-44 -86H44M-44 -60H44" stroke="#5a3448" stroke-width="3"/><path d="M20 -108H44V-40H20Z" fill="#ffb08a" opacity="0.25"/></g>`;

/**
 * ground is the y where the lawn begins. The 8 trees stand on multiples of w / 7, so the first and
 * last are centred on the frame's edges, and their feet lie 20 below ground. The lawn is painted
 * after them and hides the feet, which seats the trunks behind its edge. Flowers start 30 below
 * that edge, so they stay on the grass.
 */
const garden = (frame: s.Frame, chance: Dice, ground: number) =>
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

function longTable({ w, h }: s.Frame, chance: Dice, y: number): string {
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
  // y is the back edge of the table. The cloth flares from 4% to 96% of the width at the top to 2%
  // to 98% at the bottom, and the things stand between 9% and 91%, clear of the ends. They are
  // painted last and set 8 to 16 below y, which puts them on the white top of 24. Twelve places
  // share nine things, so the last three repeat the first three.
  return `<path d="M${w * 0.04} ${y}H${w * 0.96}V${y + 24}H${w * 0.04}Z" fill="#fbf8f3"/><path d="M${w * 0.04} ${y + 20}H${w * 0.96}L${w * 0.98} ${h}H${w * 0.02}Z" fill="#f2e4d6"/><g fill="#f50057" opacity="0.8">${times(26, index => `<path d="M${w * 0.05 + index * w * 0.035} ${y + 22}h${w * 0.017}V${h}h-${w * 0.017}Z" opacity="0.35"/>`).join('')}</g>${times(12, index => t.put(things[index % things.length], w * 0.09 + (index * w * 0.82) / 11, y + 8 + chance.between(0, 8), 0.62)).join('')}`;
}

/**
 * Dark cloth with 14 folds, each 34 wide, at multiples of w / 13. The shift by 26 makes the
 * frame's edges cut through both outer folds.
 */
const curtain = ({ w, h }: s.Frame, color: string) =>
  `<path d="M0 0H${w}V${h}H0Z" fill="${darker(color, 0.5)}"/>${times(14, index => `<path d="M${(index * w) / 13 - 26} 0h34V${h}h-34Z" fill="${darker(color, 0.35)}"/>`).join('')}`;

/** A still life: things on a board before a wall. */
const still = ({ w, h }: s.Frame, wall: string, board: string, things: string) =>
  `<path d="M0 0H${w}V${h}H0Z" fill="${wall}"/><path d="M${w * 0.46} 0L${w * 0.96} 0L${w * 0.7} ${h}H${w * 0.1}Z" fill="#fff" opacity="0.14"/><path d="M0 ${h * 0.72}H${w}V${h}H0Z" fill="${board}"/><path d="M0 ${h * 0.72}H${w}V${h * 0.745}H0Z" fill="${lighter(board, 0.3)}"/>${things}`;

const lanternLake: Scene = (frame, chance) => {
  const line = frame.h * 0.52;
  // Order carries depth here: the pines stand on the far shore, 8 below the water line, the stage
  // goes in front of them, then the lanterns, and the crowd covers the foot of the picture.
  // Lanterns hang no lower than 72% of the height, just above the 74% where the crowd begins. The
  // stage starts at 33% and is 34% wide, which centres it.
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
 * The key describes the picture and is also the handle for looking it up, so a reworded key is a
 * different entry. Apart from the shared lake, the entries use numbers for a frame 1200 wide and
 * 800 high; another size would move the parts taken from frame but not the fixed ones. In the
 * steel flower, ten petals turned by 36 degrees each close the circle.
 */
export const festivals: Record<string, Scene> = {
  'A lake at night, a floating stage and hundreds of paper lanterns': lanternLake,
  'A house of twelve rooms under a huge moon, people dancing in every window': (frame, chance) => {
    const colors = ['#ff4f9a', '#ffd836', '#3ff0ec', '#7df05a', '#ff8f5e', '#b58cff'];
    const rooms = times(12, index => {
      // Four columns and three rows. Room 5 is in column 1 of row 1, counted from 0: x = 330 + 140
      // = 470 and y = 250 + 148 = 398. The pitch leaves 40 of wall between panes sideways and 36
      // between floors.
      const [x, y] = [330 + (index % 4) * 140, 250 + Math.floor(index / 4) * 148];
      // Stepping by 5 through 6 colours keeps neighbours apart. The top row takes entries 0, 5, 4,
      // 3 and the row below 2, 1, 0, 5, so no room shares its colour with the one beside or under
      // it.
      const color = colors[(index * 5) % 6];
      // The two figures are placed 10 and 12 below the bottom of the pane, and the clip path cuts
      // off whatever leaves it, so they seem to stand behind the sill. The window frame is stroked
      // last and hides the cut. The room ids are fixed instead of coming from freshId, which holds
      // because an index always stands for the same rectangle.
      return `${s.glow(x + 50, y + 55, 110, color, 0.5)}<path d="M${x} ${y}h100v112h-100Z" fill="${color}"/><g clip-path="url(#room${index})">${somebody(chance, x + 32, y + 122, 88, DISCO[index % 5])}${somebody(chance, x + 70, y + 124, 84, DISCO[(index + 2) % 5])}</g><clipPath id="room${index}"><path d="M${x} ${y}h100v112h-100Z"/></clipPath><path d="M${x} ${y}h100v112h-100Z" fill="none" stroke="#2a1c4a" stroke-width="8"/>`;
    });
    // rooms was built above, so its figures have taken their rolls before the stars do, although
    // the house is painted later. Moving that block into this expression would change the picture
    // for the same dice.
    return (
      s.wash(frame, ['#0b0d33', '#2a2468', '#5e3f8f']) +
      s.stars(frame, chance, 130, 600) +
      s.glow(860, 190, 420, '#fff0c4', 0.6) +
      '<circle cx="860" cy="190" r="150" fill="#fff3cf"/><g fill="#ecd9a8" opacity="0.6"><circle cx="810" cy="150" r="26"/><circle cx="900" cy="230" r="36"/><circle cx="880" cy="110" r="16"/></g>' +
      '<path d="M290 215L600 60L910 215V800H290Z" fill="#3d2a66"/><path d="M270 222L600 52L930 222L912 244L600 84L288 244Z" fill="#5a3f8c"/>' +
      rooms.join('') +
      s.ridge(frame, chance, 700, 12, '#160f30') +
      s.crowd(frame, chance, 690, 2, '#0e0a24', '#c9a3ff', 0.4) +
      s.stringLights(-20, 420, 300, 260, 50, colors, 9) +
      s.stringLights(900, 260, 1220, 420, 50, colors, 9)
    );
  },
  'A giant steel flower glowing in the desert at dusk': (frame, chance) =>
    s.wash(frame, ['#1f1a5c', '#7a3f98', '#f0697e', '#ffb978'], 0, 600) +
    s.stars(frame, chance, 80, 260) +
    s.sun(930, 520, 46, '#ffe3a8') +
    s.ridge(frame, chance, 560, 46, '#a0527f', 3) +
    s.ridge(frame, chance, 620, 30, '#c06a78', 3) +
    s.ridge(frame, chance, 680, 14, '#e29a7c', 3) +
    s.glow(520, 300, 330, '#ff5ca8', 0.75) +
    '<path d="M520 680C500 560 536 440 520 300" stroke="#2a1a4a" stroke-width="20" fill="none"/><path d="M516 600C440 590 400 540 392 500C460 500 506 540 516 600ZM522 540C590 530 630 490 640 440C574 444 530 480 522 540Z" fill="#35d6a0"/>' +
    times(
      10,
      index =>
        `<path transform="translate(520 300) rotate(${index * 36})" d="M0 -30C62 -70 62 -160 0 -204C-62 -160 -62 -70 0 -30Z" fill="${['#ff4f9a', '#ff8fc0'][index % 2]}" stroke="#ffe0f0" stroke-width="5"/>`,
    ).join('') +
    s.glow(520, 300, 120, '#fff3a8', 1) +
    '<circle cx="520" cy="300" r="50" fill="#ffd836"/>' +
    lit(
      group(chance, 7, [90, 420], 740, 130, DISCO) +
        group(chance, 6, [640, 1130], 750, 140, ['stand', 'toast', 'cheer']),
    ) +
    times(5, index =>
      t.put(t.tent(ZEPHORA_COLORS[index % 4]), 800 + index * 84, 640 + (index % 2) * 14, 0.3),
    ).join(''),
  'A stage on the beach at low tide, the sun going down': (frame, chance) =>
    shore(frame, chance, ['#3f3a98', '#c2558f', '#ff9a6b', '#ffe08f'], '#fff3c4', 380) +
    s.palm(90, 690, 470, '#2a1c4a', 0.2) +
    s.palm(1120, 680, 430, '#2a1c4a', -0.22) +
    stage(frame, 380, 560, 360, '#17bebb', '#8ff5e6') +
    s.crowd(frame, chance, 620, 3, '#241440', '#ffc98a', 0.55) +
    s.bunting(120, 260, 1100, 270, 46, ZEPHORA_COLORS, 22, 28),
  'Boats with coloured lights in a harbour, a brass band on the quay': (frame, chance) =>
    duskWater(frame, chance, 420) +
    s.skyline({ w: 460, h: 425 }, chance, 425, 170, '#231c50', '#ffd98a', 0.5) +
    '<path d="M1040 420L1054 190H1106L1120 420Z" fill="#fbf8f3"/><path d="M1050 260h60l3 46h-66ZM1044 340h72l4 46h-80Z" fill="#f50057"/><path d="M1050 190h60v-34h-60Z" fill="#ffe9a8"/><path d="M1044 156L1080 128L1116 156Z" fill="#f50057"/>' +
    s.beam(1080, 172, 112, 900, 260, '#fff0b4', 0.7) +
    t.put(t.boat('#f50057'), 250, 560, 1.5) +
    t.put(t.boat('#17bebb', '#ffe9c4'), 560, 510, 1.15) +
    t.put(t.boat('#5db630'), 830, 570, 1.6) +
    s.stringLights(250, 340, 560, 345, 30, ZEPHORA_COLORS, 11) +
    s.stringLights(560, 345, 830, 335, 30, ZEPHORA_COLORS, 10) +
    '<path d="M0 690H1200V800H0Z" fill="#5a3a52"/><path d="M0 690H1200V706H0Z" fill="#8f5f6a"/>' +
    lit(group(chance, 9, [60, 1140], 770, 190, ['play', 'toast', 'play', 'cheer', 'dance'])),
  'A choir with lanterns between giant redwoods': (frame, chance) =>
    s.wash(frame, ['#f2e2a8', '#a9c08a', '#3f6a58']) +
    soft(
      frame,
      times(
        12,
        index => `<path d="M${index * 110 - 20} 0h${chance.between(30, 50)}V800h-60Z" fill="#7a8a6a"/>`,
      ).join(''),
    ) +
    times(5, index => s.beam(760 + index * 70, -60, 26 + index * 4, 1000, 150, '#fff6c4', 0.6)).join('') +
    times(7, index => {
      // Hand-set positions instead of an even row: three trunks to the left and four to the right
      // leave the space between 330 and 800 open for the choir.
      const x = [10, 170, 330, 800, 930, 1060, 1180][index];
      const width = chance.between(66, 104);
      // The trunk is width across at the top and one and a half times that at 800, so a width of
      // 80 ends 120 wide. The pale strip on the right widens with it and gives the trunk its lit
      // side.
      return `<path d="M${x - width / 2} 0H${x + width / 2}L${x + width * 0.75} 800H${x - width * 0.75}Z" fill="#7d4630"/><path d="M${x - width / 4} 0V800M${x + 4} 0L${x + 12} 800" stroke="#5a2f24" stroke-width="7"/><path d="M${x + width * 0.3} 0H${x + width / 2}L${x + width * 0.75} 800H${x + width * 0.5}Z" fill="#c98a5a" opacity="0.6"/>`;
    }).join('') +
    s.ridge(frame, chance, 640, 14, '#2f5242') +
    lit(
      group(chance, 8, [330, 870], 690, 180, ['stand']) +
        group(chance, 9, [270, 930], 760, 200, ['toast', 'stand']),
    ) +
    times(9, index => s.lantern(290 + index * 76, 575 + (index % 2) * 20, 11)).join('') +
    times(
      16,
      index =>
        `<path transform="translate(${index * 80} 806) rotate(${chance.between(-20, 20)})" d="M0 0C-10 -50 -40 -70 -66 -74C-40 -40 -20 -20 0 0C10 -50 40 -70 66 -74C40 -40 20 -20 0 0Z" fill="#24483a"/>`,
    ).join(''),
  'A picnic on a yellow blanket in the park, suitcases beside it': (frame, chance) =>
    garden(frame, chance, 400) +
    '<path d="M210 560L990 560L1130 760H70Z" fill="#ffd836"/><path d="M210 560L990 560L1130 760H70Z" fill="none" stroke="#fff3b0" stroke-width="10"/><g stroke="#f2a516" stroke-width="9" opacity="0.7"><path d="M360 560L290 760M520 560L490 760M680 560L700 760M840 560L910 760M160 630H1040M110 700H1090"/></g>' +
    t.put(t.suitcase('#17bebb'), 130, 560, 1.05) +
    t.put(t.suitcase('#f50057'), 1060, 550, 0.9) +
    [t.taco, t.glass('#ff9a4d'), t.glass('#f5737f'), t.taco]
      .map((thing, index) => t.put(thing, 400 + index * 135, 610, 0.62))
      .join('') +
    company({ names: ['yuki', 'theo', 'mara', 'ivy'], across: [120, 1080], y: 510, size: 0.72, day: 5 }) +
    s.bunting(-20, 130, 1220, 110, 70, ZEPHORA_COLORS, 22, 34),
  'Swimmers in the sea as the sun comes up': (frame, chance) =>
    s.wash(frame, ['#7fb4e6', '#f7b7a8', '#ffdf9e'], 0, 360) +
    s.clouds(frame, chance, 140, '#ffd6c0', 5) +
    s.sun(600, 345, 66, '#fff6cf') +
    s.ridge({ w: 1200, h: 362 }, chance, 340, 14, '#a58ab8', 4) +
    s.sea(frame, chance, 360, ['#ffc79a', '#7fa9c9', '#2d7ea3', '#1d5f8a'], '#fff3cf', 600) +
    company({
      names: ['theo', 'freya', 'jonas', 'mara', 'emil'],
      across: [70, 1130],
      y: 440,
      size: 0.52,
      day: 11,
    }) +
    times(
      3,
      row =>
        `<path d="M0 ${546 + row * 70}${times(12, index => `q50 ${index % 2 ? 16 : -16} 100 0`).join('')}V${800}H0Z" fill="${['#5f9dc0', '#3b87ad', '#1d5f8a'][row]}" opacity="0.94"/>`,
    ).join(''),
  'A record player, a cup of coffee and sunlight': (frame, chance) =>
    still(
      frame,
      '#e9b384',
      '#8a4f33',
      t.put(t.turntable('#f50057'), 470, 560, 2.7) +
        t.put(t.cup('#17bebb'), 890, 700, 1.9) +
        t.put(t.sleeve('#5db630', '#ffd836'), 130, 480, 2.2, -9) +
        t.put(t.sleeve('#f50057', '#ffd836'), 180, 520, 2.1, 6) +
        s.plant(1080, 590, 330, '#4f8a4b', '#fbf8f3', chance),
    ),
  'People dancing on a roof under strings of lights': (frame, chance) =>
    roofTerrace(frame, chance, 560) +
    waterTank(1010, 560, 230) +
    s.stringLights(-30, 80, 560, 150, 80, ['#ffe3a0'], 12, 9) +
    s.stringLights(480, 130, 1230, 70, 100, ['#ffe3a0'], 14, 9) +
    t.put(t.speaker(), 100, 690, 1.3) +
    lit(group(chance, 7, [210, 1080], 690, 230, DISCO)) +
    s.crowd(frame, chance, 740, 1, '#1a1236', '#ffb98a', 0.5),
  'A film camera below prints that hang to dry in red light': frame => {
    // A tiny landscape on a field of 200 by 200, scaled to 84 by 80 to serve as the image of a
    // print. index moves the circle 18 to the right per print, from 60 to 132, so the prints
    // differ in more than colour.
    const mini = (colors: string[], index: number) =>
      `<g transform="scale(0.42 0.4)"><path d="M0 0H200V200H0Z" fill="${colors[0]}"/><circle cx="${60 + index * 18}" cy="70" r="34" fill="${colors[1]}"/><path d="M0 130Q60 80 110 130T200 120V200H0Z" fill="${colors[2]}"/></g>`;
    // One set per print, in the order background, circle, hills, which mini reads by position. The
    // height offsets and tilts below are lists of five as well, so a further print needs an entry
    // in all three.
    const colors = [
      ['#8fc9e6', '#fff3b0', '#4f8a4b'],
      ['#ffb08a', '#fff', '#7a4a8a'],
      ['#2a2468', '#ffd836', '#14123a'],
      ['#f7c9d9', '#f50057', '#8a5a7a'],
      ['#bfe6d0', '#ff8f5e', '#2f7a62'],
    ];
    // Nothing here is rolled, so the layout is fixed. The offsets 6, 24, 32, 22, 4 follow the sag
    // of the cord: with a step of 215 the prints hang at x 170 to 1030, and the middle one, at
    // 600, hangs lowest.
    return still(
      frame,
      '#5a1424',
      '#2e0d18',
      s.glow(600, 120, 700, '#ff3d3d', 0.55) +
        '<path d="M-20 110Q600 190 1220 100" stroke="#f3dfc4" stroke-width="5" fill="none"/>' +
        colors
          .map((set, index) =>
            t.put(
              t.print(mini(set, index)),
              170 + index * 215,
              140 + [6, 24, 32, 22, 4][index],
              1.75,
              [-4, 3, -2, 5, -3][index],
            ),
          )
          .join('') +
        t.put(t.camera, 600, 690, 2.5) +
        t.put(t.filmRoll('#ffd836'), 230, 700, 1.5) +
        t.put(t.filmRoll('#5db630'), 920, 710, 1.4),
    );
  },
  'A dance floor under a mirror ball, lemonade in every hand': (frame, chance) =>
    s.wash(frame, ['#2a1258', '#7a2a8f', '#e24f8f']) +
    times(26, index =>
      s.beam(600, 150, index * 14 - 180, 900, 46, ['#fff', '#ffd836', '#3ff0ec', '#ff9ac9'][index % 4], 0.3),
    ).join('') +
    '<path d="M600 0V90" stroke="#fff" stroke-width="5"/>' +
    s.glow(600, 150, 240, '#fff', 0.7) +
    t.put(t.mirrorBall(), 600, 150, 1.8) +
    s.bokeh(frame, chance, ['#fff', '#ffd836', '#3ff0ec'], 40, [4, 12]) +
    lit(group(chance, 9, [20, 1180], 640, 230, DISCO)) +
    company({
      names: ['freya', 'arlo', 'ruth', 'caleb'],
      across: [90, 1090],
      y: 510,
      size: 0.72,
      day: 3,
      drinks: ['#ff9a4d', '#5db630', '#f5737f', '#17bebb'],
    }),
};

/**
 * Skyline shared by several cities. mark is ready-made markup for the landmark, slipped between a
 * pale row of houses behind and a dark one in front, so its foot sits behind roofs. The front row
 * gets a frame with h cut to 660, which ends its houses there. The back row runs on to the bottom,
 * so the caller has to paint its own ground over the lower strip. sky needs a second entry, which
 * tints the clouds.
 */
const towers = (frame: s.Frame, chance: Dice, sky: string[], color: string, mark: string) =>
  s.wash(frame, sky, 0, 640) +
  s.clouds(frame, chance, 150, lighter(sky[1], 0.3), 5) +
  s.skyline(frame, chance, 640, 260, lighter(color, 0.22), '#ffe3a0', 0.3) +
  mark +
  s.skyline({ ...frame, h: 660 }, chance, 660, 150, color, '#ffe3a0', 0.4);

/**
 * Drawn for 1200 by 800. After towers, the ground or water starts at 655 or 660, where the front
 * houses end. On the red bridge, k runs from about -0.85 to 0.92, and a hanger reaches up to 452 -
 * 300k²: 452 in the middle and about 196 at the right end, which traces the main cable. The wheel
 * has ten spokes 0.628 apart and sixteen cabins 0.393 apart, a full turn of 2π in both cases.
 */
export const cities: Record<string, Scene> = {
  'Los Angeles: palms before a pink sky': (frame, chance) =>
    towers(frame, chance, ['#5a4fb0', '#f0739a', '#ffc27a'], '#4a2f6e', s.sun(600, 420, 90, '#fff0b8')) +
    s.wash(frame, ['#3a2258', '#24163f'], 655) +
    [80, 220, 380, 830, 980, 1130]
      .map((x, index) =>
        s.palm(x, 800, [560, 430, 620, 600, 450, 580][index], '#1f1238', index % 2 ? -0.08 : 0.1),
      )
      .join(''),
  'San Francisco: a red bridge above the fog': (frame, chance) =>
    s.wash(frame, ['#5aa6dc', '#bfe0ea', '#ffe9c9'], 0, 560) +
    s.ridge(frame, chance, 440, 50, '#8fb0b4', 3) +
    s.sea(frame, chance, 540, ['#5fa9bd', '#2a6f92'], '#fff', 400) +
    '<g stroke="#d8432f" fill="none"><path d="M-40 470H1240" stroke-width="22"/><path d="M330 660V130M390 660V130M850 660V130M910 660V130" stroke-width="18"/><path d="M330 200H390M330 300H390M330 400H390M850 200H910M850 300H910M850 400H910" stroke-width="12"/><path d="M-60 250Q180 470 360 140Q620 760 880 140Q1060 470 1260 250" stroke-width="9"/></g>' +
    `<g stroke="#d8432f" stroke-width="3">${times(24, index => {
      const x = 400 + index * 20;
      const k = (x - 620) / 260;
      return `<path d="M${x} 466V${round(452 - k * k * 300)}"/>`;
    }).join('')}</g>` +
    soft(
      frame,
      times(
        16,
        () =>
          `<ellipse cx="${chance.between(0, 1200)}" cy="${chance.between(570, 760)}" rx="${chance.between(120, 240)}" ry="${chance.between(24, 56)}" fill="#fff" opacity="0.6"/>`,
      ).join(''),
    ),
  'New York: towers at dusk behind a stone bridge': (frame, chance) =>
    towers(
      frame,
      chance,
      ['#27306e', '#8a5a9e', '#ffb183'],
      '#2a2350',
      '<path d="M560 640V170L600 60L640 170V640Z" fill="#5a4a80"/><path d="M600 60V6" stroke="#5a4a80" stroke-width="6"/><path d="M780 640V240H860V640Z" fill="#65548c"/>',
    ) +
    s.sea(frame, chance, 655, ['#7a5a8f', '#2a2350'], '#ffd9a0', 700) +
    '<g fill="#8a5f5a"><path d="M120 800V330H260V800ZM150 800V480a40 46 0 0 1 80 0V800Z" fill-rule="evenodd"/><path d="M110 320H270V345H110Z"/></g><path d="M-40 640H1240" stroke="#5a3a4a" stroke-width="20"/><path d="M-60 470L190 330Q640 700 1260 560M190 330L-60 620M190 330L60 640M190 330L330 640M190 330L450 640M190 330L570 640" stroke="#4a3050" stroke-width="5" fill="none"/>',
  'London: a clock tower, a wheel and a red bus': (frame, chance) =>
    towers(
      frame,
      chance,
      ['#6f8fc4', '#c9b7d9', '#ffe0bb'],
      '#50507e',
      `<g fill="none" stroke="#fbf8f3" stroke-width="7"><circle cx="880" cy="380" r="180"/>${times(10, index => `<path d="M880 380L${round(880 + Math.cos(index * 0.628) * 180)} ${round(380 + Math.sin(index * 0.628) * 180)}" stroke-width="3"/>`).join('')}</g>${times(16, index => `<circle cx="${round(880 + Math.cos(index * 0.393) * 186)}" cy="${round(380 + Math.sin(index * 0.393) * 186)}" r="12" fill="#17bebb"/>`).join('')}<path d="M250 640V210H340V640Z" fill="#c9955a"/><path d="M240 210H350L295 70Z" fill="#7a5a4a"/><circle cx="295" cy="262" r="34" fill="#fffbe9" stroke="#5a3f30" stroke-width="6"/><path d="M295 262V240M295 262L310 270" stroke="#2a1a20" stroke-width="5" stroke-linecap="round"/>`,
    ) +
    '<path d="M0 660H1200V800H0Z" fill="#5a5a70"/><path d="M0 660H1200V676H0Z" fill="#8a8aa0"/><path d="M440 570H760Q780 570 780 590V760H440Z" fill="#d8232f"/><path d="M460 592H760V640H460ZM460 670H690V716H460Z" fill="#cfeaf5"/><path d="M524 592V640M588 592V640M652 592V640M716 592V640M524 670V716M588 670V716M652 670V716" stroke="#d8232f" stroke-width="8"/><circle cx="510" cy="762" r="26" fill="#17131d"/><circle cx="700" cy="762" r="26" fill="#17131d"/>',
  'Berlin: the television tower over the roofs': (frame, chance) =>
    towers(
      frame,
      chance,
      ['#2f7fb8', '#a9d9dc', '#ffe9b8'],
      '#3f4a6e',
      '<path d="M592 640L597 190H603L608 640Z" fill="#cfd6e0"/><path d="M599 190V30" stroke="#f50057" stroke-width="6"/><circle cx="600" cy="210" r="46" fill="#dfe6ee"/><path d="M556 206H644V222H556Z" fill="#5a6a8a"/><path d="M610 170A46 46 0 0 1 630 244Z" fill="#fff"/>',
    ) +
    s.wash(frame, ['#7fae62', '#4f8a4b'], 655) +
    lit(group(chance, 8, [60, 1140], 780, 150, ['walk', 'stand', 'sit', 'toast'])),
};

/**
 * A back wall with two shelves at fixed heights of 250 and 400, while the widths are shares of the
 * frame. The 16 bottles of a shelf stand from 12% to 87% of the width, inside the board's 8% to
 * 92%. The colour index steps by 5 through 6, so bottles next to each other differ. The second
 * shelf's glow is painted after the first shelf and lights its bottles too.
 */
const bar = (frame: s.Frame, chance: Dice, wall: string) =>
  `<path d="M0 0H${frame.w}V${frame.h}H0Z" fill="${wall}"/>${[250, 400].map(y => `${s.glow(frame.w / 2, y - 50, frame.w * 0.5, '#ffb45c', 0.35)}<path d="M${frame.w * 0.08} ${y}H${frame.w * 0.92}V${y + 12}H${frame.w * 0.08}Z" fill="#8a5436"/>${times(16, index => t.put(t.bottle(['#3d8f5f', '#f2a516', '#f5737f', '#17bebb', '#8a4f33', '#bda3e6'][(index * 5) % 6], '#fbf8f3'), frame.w * 0.12 + index * frame.w * 0.05, y, chance.between(0.62, 0.82))).join('')}`).join('')}`;

/**
 * A lighter top of 26 over a panelled front. A panel takes a twelfth of the width less 24, so 76
 * out of 100 at w 1200, with 12 free on both sides. Panels run 20 past the bottom edge, which
 * keeps their lower border out of sight. The counter covers everything below y, so people behind
 * it must be painted first.
 */
const counter = ({ w, h }: s.Frame, y: number, color: string) =>
  `<path d="M0 ${y}H${w}V${y + 26}H0Z" fill="${lighter(color, 0.25)}"/><path d="M0 ${y + 26}H${w}V${h}H0Z" fill="${color}"/>${times(12, index => `<path d="M${(index * w) / 12 + 12} ${y + 50}h${w / 12 - 24}V${h + 20}h-${w / 12 - 24}Z" fill="${darker(color, 0.2)}"/>`).join('')}`;

/**
 * Night sky, hill and dome shared by a place and an event. Positions are shares of the frame, and
 * the building is scaled by w / 1200, so it has its drawn size at that width.
 */
const observatory = (frame: s.Frame, chance: Dice) => {
  const { w, h } = frame;
  // The sky ends at 80% of the height and the hill has to close the gap. At h 800 the hill's edge
  // lies at 608 with a swing of 24, so at 632 at the lowest, still above the sky's end at 640. The
  // band of light, the stars and the streaks come before the hill, so it covers what falls below
  // its edge.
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
 * Also laid out for 1200 by 800. Where people stand behind a counter or a long table, that piece
 * is concatenated after company and covers what lies behind it; keep that order when adding
 * furniture. Lanterns and pendant lamps come late for the opposite reason, so that their glow
 * falls over the things behind them.
 */
export const places: Record<string, Scene> = {
  'A bar by the sea with a neon wave': (frame, chance) =>
    bar(frame, chance, '#2a1c4a') +
    tube('M380 120q36 -56 72 0t72 0t72 0t72 0t72 0', '#2ff0e8', 12) +
    counter(frame, 590, '#6a3a4a') +
    [t.glass('#ff9a4d'), t.glass('#f5737f'), t.glass('#17bebb'), t.bottle('#3d8f5f', '#fbf8f3')]
      .map((thing, index) => t.put(thing, 260 + index * 210, 604, 1.25))
      .join('') +
    [140, 600, 1060].map(x => s.pendant(x, 70, 46, '#17bebb')).join(''),
  'A café with a sofa, two big speakers and a wall of records': (_frame, chance) =>
    `<path d="M0 0H1200V800H0Z" fill="#c9784a"/>` +
    [190, 330]
      .map(y =>
        s.shelf(120, y, 960, 124, ['#f50057', '#ffd836', '#17bebb', '#f4e9d8', '#5db630', '#3a2a78'], chance),
      )
      .join('') +
    '<path d="M0 620H1200V800H0Z" fill="#7a4230"/><ellipse cx="600" cy="710" rx="430" ry="58" fill="#f2c27a"/>' +
    t.put(t.speaker(), 190, 650, 1.7) +
    t.put(t.speaker(), 1010, 650, 1.7) +
    t.put(t.sofa('#17808a'), 600, 680, 2) +
    t.put(t.cup('#fbf8f3'), 470, 735, 0.6) +
    s.plant(340, 650, 220, '#4f8a4b', '#fbf8f3', chance) +
    [330, 600, 870].map(x => s.pendant(x, 50, 44, '#2a2148')).join(''),
  'A garden with a long table under the trees': (frame, chance) =>
    garden(frame, chance, 430) +
    company({
      names: ['lena', 'oscar', 'sana', 'hugo', 'nina', 'tariq'],
      across: [70, 1130],
      y: 455,
      size: 0.48,
      day: 2,
    }) +
    longTable(frame, chance, 600) +
    s.stringLights(-20, 90, 620, 130, 70, ['#fff0b4'], 14, 8) +
    s.stringLights(560, 130, 1220, 80, 70, ['#fff0b4'], 14, 8),
  'A noodle bar at night, lanterns over the counter': frame =>
    s.wash(frame, ['#141238', '#2a1c4a']) +
    '<path d="M90 150H1110V800H90Z" fill="#8a2f34"/><path d="M150 240H1050V560H150Z" fill="#ffcf8a"/>' +
    s.glow(600, 380, 560, '#ffb45c', 0.8) +
    times(13, index =>
      t.put(t.bottle(['#3d8f5f', '#f2a516', '#8a4f33'][index % 3], '#fbf8f3'), 216 + index * 64, 372, 0.5),
    ).join('') +
    '<path d="M180 372H1020V382H180Z" fill="#8a5436"/>' +
    company({ names: ['mateo', 'yuki'], across: [330, 870], y: 400, size: 0.4, day: 6 }) +
    '<path d="M60 130H1140L1170 236H30Z" fill="#f50057"/>' +
    times(
      10,
      index =>
        `<path d="M${60 + index * 108} 130h54l${-4 + index * 0.8} 106h-58Z" fill="#fbf8f3" opacity="0.9"/>`,
    ).join('') +
    counter(frame, 550, '#5a2a2e') +
    times(6, index => s.lantern(170 + index * 172, 290, 26, '#ff5a4d')).join('') +
    times(
      5,
      index =>
        `<g transform="translate(${230 + index * 185} 548)"><path d="M-44 -34H44Q38 4 0 4T-44 -34Z" fill="${['#17bebb', '#fbf8f3', '#ffd836'][index % 3]}"/><path d="M-38 -34q10 -14 20 0t20 0t20 0t16 0" stroke="#f6d88a" stroke-width="8" fill="none"/><path d="M-10 -56q-9 -14 0 -26M12 -56q-9 -14 0 -26" stroke="#fff" stroke-width="5" opacity="0.6" fill="none" stroke-linecap="round"/></g>`,
    ).join(''),
  'A roof with an old water tank and a view in every direction': (frame, chance) =>
    roofTerrace(frame, chance, 600) +
    waterTank(330, 600, 370) +
    s.stringLights(330, 120, 1230, 90, 110, ['#ffe3a0'], 16, 10) +
    t.put(t.sofa('#f50057'), 830, 720, 1.5) +
    s.plant(1090, 720, 220, '#3f8a55', '#f2a541', chance) +
    s.plant(600, 720, 170, '#3f8a55', '#17bebb', chance),
  'A small cinema with a crescent moon over its door': (frame, chance) =>
    s.wash(frame, ['#12123d', '#3a2468', '#7a3a78']) +
    s.stars(frame, chance, 60, 300) +
    '<path d="M190 120H1010V800H190Z" fill="#a8324a"/><path d="M230 500H970V800H230Z" fill="#5a1a34"/><path d="M470 520H590V800H470ZM610 520H730V800H610Z" fill="#ffcf8a"/><path d="M140 360H1060V480H140Z" fill="#fff3d6"/><path d="M140 360H1060V480H140Z" fill="none" stroke="#ffd836" stroke-width="14"/>' +
    times(
      24,
      index =>
        `${s.glow(150 + index * 39, 344, 24, '#ffe9a8', 0.8)}<circle cx="${150 + index * 39}" cy="344" r="7" fill="#fffbe0"/><circle cx="${150 + index * 39}" cy="496" r="7" fill="#fffbe0"/>`,
    ).join('') +
    s.glow(600, 210, 280, '#ffe9a8', 0.8) +
    '<path d="M640 110A110 110 0 1 0 690 290A130 130 0 0 1 640 110Z" fill="#ffe9a8"/><g fill="#5a1a34"><path d="M230 395h150v18h-150ZM230 430h220v18h-220ZM520 395h260v18h-260ZM520 430h180v18h-180ZM840 395h150v53h-150Z"/></g>' +
    lit(group(chance, 7, [210, 1000], 790, 190, ['stand', 'walk', 'toast'])),
  'A wooden pier that runs into the sunrise': (frame, chance) =>
    s.wash(frame, ['#6f9fe0', '#f5aeb0', '#ffe09a'], 0, 380) +
    s.clouds(frame, chance, 150, '#ffd9cc', 5) +
    s.sun(600, 360, 62) +
    s.sea(frame, chance, 380, ['#ffc59a', '#6d9fc4', '#2a6f9a'], '#fff3cf', 600) +
    '<path d="M575 392H625L900 800H300Z" fill="#a8704a"/>' +
    times(15, index => {
      // Squaring the share sets the boards close together near the horizon and further apart
      // towards the viewer. Board 5 gets k = 0.11 and y 441, board 14 gets 0.87 and 748, so the
      // last one still lies above the bottom edge at 800.
      const k = (index / 15) ** 2;
      const y = 396 + k * 404;
      // The same k widens the board and thickens its stroke, starting from 56 across and 2 thick
      // at the far end, so the lines follow the sides of the pier.
      return `<path d="M${round(572 - k * 270)} ${round(y)}H${round(628 + k * 270)}" stroke="#7a4a34" stroke-width="${round(2 + k * 9)}"/>`;
    }).join('') +
    [0.08, 0.25, 0.55, 0.95]
      .map(
        k =>
          `<path d="M${570 - k * 280} ${400 + k * 400}v-${30 + k * 120}M${630 + k * 280} ${400 + k * 400}v-${30 + k * 120}" stroke="#5a3428" stroke-width="${6 + k * 18}"/>`,
      )
      .join('') +
    lit(group(chance, 2, [530, 670], 590, 150, ['stand', 'cheer'])) +
    t.put(t.boat('#f50057'), 240, 500, 0.8) +
    t.put(t.boat('#17bebb'), 960, 470, 0.6),
  'A bakery’s back door, warm light and cinnamon rolls': (frame, chance) =>
    s.wash(frame, ['#2a2a5c', '#4a3a6a']) +
    `<g fill="#5a4a7c">${times(70, index => `<rect x="${(index % 10) * 128 - (Math.floor(index / 10) % 2) * 60}" y="${Math.floor(index / 10) * 90 + 8}" width="116" height="74" rx="6" opacity="${round(chance.between(0.35, 0.8))}"/>`).join('')}</g>` +
    s.glow(450, 420, 620, '#ffb45c', 0.85) +
    '<path d="M290 130H610V800H290Z" fill="#ffd99a"/><path d="M290 130H610V800H290Z" fill="none" stroke="#7a4230" stroke-width="22"/><path d="M280 120L190 160V800H280Z" fill="#f50057"/>' +
    s.shelf(320, 330, 260, 20, ['#d98a3f'], chance) +
    times(8, index =>
      t.put(
        `<circle r="26" fill="#d98a3f"/><path d="M15 0A15 15 0 1 1 0 -15M8 0A8 8 0 1 1 0 -8" stroke="#8a4a1e" stroke-width="5" fill="none"/>`,
        345 + (index % 4) * 70,
        300 + Math.floor(index / 4) * 130,
        1,
      ),
    ).join('') +
    '<path d="M320 458H590V472H320Z" fill="#8a5436"/>' +
    company({ names: ['bea'], across: [310, 590], y: 540, size: 0.5, day: 8 }) +
    `<path d="M700 620H1100V640H700Z" fill="#8a5436"/><path d="M740 640V800M1060 640V800" stroke="#6a3f2c" stroke-width="18"/>` +
    t.put(t.plate(t.rolls), 820, 560, 1.2) +
    t.put(t.cup('#17bebb'), 1010, 624, 1.2) +
    s.pendant(900, 160, 50, '#17bebb'),
  'An observatory on a hill below shooting stars': (frame, chance) =>
    observatory(frame, chance) +
    times(
      7,
      index =>
        `<path d="M${640 - index * 26} ${640 + index * 24}H${944 + index * 26}V${668 + index * 24}H${640 - index * 26}Z" fill="${index % 2 ? '#8a7fb8' : '#b0a5d4'}"/>`,
    ).join('') +
    lit(group(chance, 5, [90, 560], 790, 170, ['sit', 'stand', 'sit'])),
  'A roller rink with a mirror ball': (frame, chance) =>
    s.wash(frame, ['#3a1a78', '#b53a98', '#ff8f8a'], 0, 470) +
    times(18, index =>
      s.beam(600, 130, index * 20 - 180, 800, 60, ['#fff', '#3ff0ec', '#ffd836'][index % 3], 0.3),
    ).join('') +
    t.put(t.mirrorBall(), 600, 130, 1.4) +
    '<path d="M0 470H1200V800H0Z" fill="#e9a0c4"/>' +
    times(
      12,
      index => `<path d="M600 470L${index * 240 - 720} 800h120Z" fill="#fbd3e2" opacity="0.6"/>`,
    ).join('') +
    '<path d="M0 440H1200V480H0Z" fill="#17bebb"/>' +
    lit(group(chance, 7, [80, 1120], 690, 230, ['swing', 'dance', 'walk', 'swing'])) +
    t.put(t.skate('#f50057'), 200, 776, 1.2, -6) +
    t.put(t.skate('#17bebb'), 330, 780, 1.1, 5),
};

/**
 * Listed under events and posts, so all positions and the height of the group come from the frame.
 * The group is painted first, then the company, then the cups, which stand at the very front, at
 * 101% of the height. ZEPHORA_COLORS is read at 0 to 3 here, so it needs at least four entries.
 */
const beachMorning: Scene = (frame, chance) =>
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

const filmNight: Scene = (frame, chance) => {
  const { w, h } = frame;
  // The projector light is a beam set near the bottom and turned by 180 degrees, so it rises from
  // 98% to 18% of the height and widens to 90% of the width. The screen is painted over it, then
  // the film's landscape and tractor, then the dark border along the screen's edge. The crowd
  // comes last with a joy of 0, so people watch with their arms down.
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
 * Used in two maps, so it is laid out in shares of the frame. Lanterns hang at 13% to 87% of the
 * width in steps of 18.5% and alternate between two heights. The table strip from 86% of the
 * height is painted after the glitter and the company and covers what reaches below that line. The
 * three pots stand on the strip and come last.
 */
const crafts: Scene = (frame, chance) =>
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
 * Takes no dice, so the layout depends on the frame alone. The beams start 20 above the picture at
 * 30% and 70% of the width. The left one has the negative angle, which swings it to the right, and
 * the other mirrors it, so both lean towards the middle. Guitars and drum are painted after
 * company, in front of the players.
 */
const jam: Scene = frame =>
  curtain(frame, '#c2304f') +
  s.glow(frame.w / 2, frame.h * 0.4, frame.w * 0.6, '#ffb45c', 0.75) +
  s.beam(frame.w * 0.3, -20, -12, frame.h * 1.1, 340, '#ffe3a0', 0.5) +
  s.beam(frame.w * 0.7, -20, 12, frame.h * 1.1, 340, '#ffb0d0', 0.5) +
  `<ellipse cx="${frame.w / 2}" cy="${frame.h * 0.9}" rx="${frame.w * 0.5}" ry="${frame.h * 0.13}" fill="#6a2a3a"/>` +
  t.put(t.speaker(), frame.w * 0.07, frame.h * 0.95, 1.9) +
  t.put(t.speaker(), frame.w * 0.93, frame.h * 0.95, 1.9) +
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

const streetParty: Scene = (frame, chance) => {
  const { w, h } = frame;
  // Six houses at a pitch of w / 5.4 and a width of w / 5.5. At w 1200 that is 222 and 218, which
  // leaves a gap of 4. The row starts at -20 and ends at about 1309, so it reaches past the frame
  // on both sides.
  const houses = times(6, index => {
    const x = (index * w) / 5.4 - 20;
    const color = ['#f2a08a', '#8fd0c4', '#f7d27a', '#b9a3e0', '#f5b0c4', '#9fc9ea'][index];
    // Odd houses have their top 40 lower, which breaks the roof line. pane counts through a grid
    // of 2 by 2: the remainder gives the column and the half, rounded down, the row, so pane 3 is
    // at the bottom right. The walls go down to 66% of the height and the street starts at 64%, so
    // no gap opens between them.
    return `<path d="M${x} ${h * 0.1 + (index % 2) * 40}h${w / 5.5}V${h * 0.66}h-${w / 5.5}Z" fill="${color}"/>${times(4, pane => `<rect x="${round(x + 26 + (pane % 2) * w * 0.085)}" y="${round(h * 0.2 + Math.floor(pane / 2) * h * 0.18)}" width="${round(w * 0.05)}" height="${round(h * 0.1)}" rx="4" fill="#fff3cf"/>`).join('')}`;
  });
  // The party sits behind the table: company is painted first and longTable last, with its edge at
  // 76% of the height. The figures are placed 165 above that edge in plain units, because their
  // size of 0.56 does not follow the frame either. That is y 443 in a frame 800 high and 595 at
  // 1000. Change the size and the 165 together.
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
 * Six dishes make 3 columns and 2 rows both at 1200 by 800 and in a square of 1000. The square has
 * narrower cells, 333 instead of 400, so the dishes get a slightly smaller scale there.
 */
const nightBowls: Scene = (frame, chance) =>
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
 * Entries written out here are laid out for 1200 by 800, while the named scenes adapt to the
 * frame. Around the mirror ball, 20 beams in steps of 18 degrees make a full turn from -180 to
 * 162. On the hill, a nearer ridge is painted over the lower part of the observatory picture, then
 * the blankets, then the seated group, whose y of 840 lies past the bottom edge.
 */
export const events: Record<string, Scene> = {
  'A roof terrace at dusk, everybody dancing': (frame, chance) =>
    roofTerrace(frame, chance, 520) +
    waterTank(180, 520, 250) +
    s.stringLights(170, 150, 1230, 90, 90, ['#ffe3a0'], 18, 10) +
    dancers(frame, chance, 690, 250) +
    s.crowd(frame, chance, 730, 1, '#1a1236', '#ffb98a', 0.6),
  'Soup and towels on the beach at sunrise': beachMorning,
  'An open stage with guitars and a drum': jam,
  'Records and coffee on a table, seen from above': (frame, chance) =>
    table(
      frame,
      chance,
      '#c98a5a',
      [
        t.record('#f50057'),
        t.sleeve('#17bebb', '#ffd836'),
        t.plate(t.flan),
        t.sleeve('#f50057', '#fbf8f3'),
        t.record('#ffd836'),
        t.sleeve('#5db630', '#ffd836'),
        t.plate(t.rolls),
        t.record('#17bebb'),
      ],
      2.1,
    ),
  'An open-air cinema; on the screen, a red tractor': filmNight,
  'Roller skates on a pink floor below a mirror ball': (frame, chance) =>
    s.wash(frame, ['#4a1a88', '#d0428f', '#ff9a9a'], 0, 520) +
    times(20, index =>
      s.beam(600, 170, index * 18 - 180, 900, 60, ['#fff', '#3ff0ec', '#ffd836'][index % 3], 0.35),
    ).join('') +
    t.put(t.mirrorBall(), 600, 170, 1.9) +
    s.bokeh(frame, chance, ['#fff', '#ffd836', '#3ff0ec'], 30, [5, 14], 0, 520) +
    '<path d="M0 520H1200V800H0Z" fill="#f2a8c8"/><path d="M0 520H1200V536H0Z" fill="#fff" opacity="0.6"/>' +
    t.put(t.skate('#f50057'), 420, 690, 2.8, -5) +
    t.put(t.skate('#17bebb'), 790, 710, 2.8, 4),
  'Blankets on a hill, shooting stars above the observatory': (frame, chance) =>
    observatory(frame, chance) +
    s.ridge(frame, chance, 670, 16, '#140f34', 3) +
    [250, 560, 900]
      .map(
        (x, index) =>
          `<path d="M${x - 110} 740H${x + 110}L${x + 140} 790H${x - 140}Z" fill="${['#f50057', '#ffd836', '#17bebb'][index]}"/>`,
      )
      .join('') +
    lit(group(chance, 6, [160, 1000], 840, 220, ['sit'])),
  'One long table down the whole street': streetParty,
  'Paper lanterns, glue and glitter': crafts,
  'Glasses raised in a bar full of colour': (frame, chance) =>
    bar(frame, chance, '#3a1a4a') +
    s.glow(600, 420, 600, '#ff4f9a', 0.5) +
    company({
      names: ['greta', 'kofi', 'noor', 'thea'],
      across: [70, 1090],
      y: 480,
      size: 0.78,
      day: 12,
      drinks: ['#ff9a4d', '#17bebb', '#f5737f', '#5db630'],
    }),
  'Bowls of noodles on a dark table': nightBowls,
  'Friends on the quay, boats with lights behind them': (frame, chance) =>
    duskWater(frame, chance, 400) +
    t.put(t.boat('#f50057'), 220, 500, 1.6) +
    t.put(t.boat('#17bebb'), 980, 490, 1.5) +
    s.stringLights(220, 270, 980, 270, 60, ZEPHORA_COLORS, 18, 9) +
    '<path d="M0 610H1200V800H0Z" fill="#5a3a52"/>' +
    company({
      names: ['felix', 'mara', 'greta', 'tomas', 'yuki'],
      across: [50, 1120],
      y: 490,
      size: 0.7,
      day: 13,
    }),
};

/**
 * Fixed numbers for a square of 1000 by 1000, the size of the posts. The mural goes from back to
 * front in one template: ground colour, disc, two bands of hills, leaves and pigeon. The pavement
 * from 880 down is painted over it and gives the wall its foot. The person and the pots come after
 * that, so they stand in front of the wall.
 */
const wall: Scene = (frame, chance) =>
  `<path d="M0 0H${frame.w}V${frame.h}H0Z" fill="#17bebb"/><circle cx="300" cy="290" r="220" fill="#ffd836"/><path d="M-20 560C200 420 380 620 560 480S900 560 1040 420V1000H-20Z" fill="#f50057"/><path d="M-20 700C240 600 420 780 640 660S920 720 1040 640V1000H-20Z" fill="#3a2a78"/><g fill="#5db630">${times(7, index => `<path transform="translate(${90 + index * 140} 780) rotate(${chance.between(-14, 14)})" d="M0 0C-46 -80 -30 -160 0 -210C30 -160 46 -80 0 0Z"/>`).join('')}</g>${t.put(t.pigeon, 560, 470, 4.2)}<path d="M0 880H1000V1000H0Z" fill="#b9a8b4"/><path d="M0 880H1000V896H0Z" fill="#d9ccd4"/>` +
  company({ names: ['rosa'], across: [60, 380], y: 660, size: 0.62, day: 14 }) +
  ['#ffd836', '#f50057', '#17bebb']
    .map(
      (color, index) =>
        `<g transform="translate(${700 + index * 90} 950)"><path d="M-32 -54H32L26 0H-26Z" fill="#e9e4ee"/><ellipse cy="-54" rx="32" ry="9" fill="${color}"/></g>`,
    )
    .join('');

/**
 * Tents fill rows of five from back to front. Index 7 is the third in the second row: x = 110 +
 * 400 + 70 = 580, y = 770 and scale 1.15, so nearer tents are lower, larger and shifted off the
 * ones behind. The hills swing between 520 and 600, and the meadow starts at 600 to cover what
 * lies below. sky needs a second colour, which is darkened for the hills.
 */
const camp = (frame: s.Frame, chance: Dice, sky: string[], count: number) =>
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

/**
 * Laid out for 1000 by 1000, except for the scenes shared with other maps. The surfer gets
 * dice(12) instead of chance, so the figure does not depend on the rolls taken before it. In the
 * street of purple trees, the second number of a pair is nearness: at 1 the foot is at 940 and the
 * height 780, at 0.5 they are 815 and 540. The synthesizer's wave has 14 steps of 64, from x 60 to
 * 956, bending up and down in turn.
 */
export const posts: Record<string, Scene> = {
  'A long table in a street full of bunting': streetParty,
  'A surfer on a small wave': (frame, chance) =>
    s.wash(frame, ['#4fb3e6', '#d9f2ee'], 0, 420) +
    s.sun(780, 180, 56) +
    s.clouds(frame, chance, 200, '#fff', 4) +
    s.sea(frame, chance, 400, ['#2aa7c4', '#17829f'], '#fff', 700) +
    '<path d="M-20 1000V560C160 300 520 260 700 520C560 470 470 520 500 620C540 720 800 740 1020 700V1000Z" fill="#1f95b5"/><path d="M-20 620C160 350 480 300 640 480C470 420 340 500 360 620C380 720 600 800 1020 760" fill="none" stroke="#bff0f5" stroke-width="16" opacity="0.7"/><path d="M80 480C240 300 540 270 700 520C600 400 420 380 300 430Z" fill="#fff" opacity="0.85"/>' +
    `<g fill="#fff">${times(26, () => `<circle cx="${round(chance.between(420, 760))}" cy="${round(chance.between(380, 600))}" r="${round(chance.between(4, 14))}" opacity="0.8"/>`).join('')}</g>` +
    '<path d="M420 735Q600 690 790 745Q610 775 420 735Z" fill="#ffd836"/><path d="M470 733Q600 712 740 742" stroke="#f50057" stroke-width="9" fill="none"/>' +
    lit(somebody(dice(12), 600, 735, 300, 'swing')),
  'A box full of old singles': (_frame, chance) =>
    `<path d="M0 0H1000V1000H0Z" fill="#8fb0a8"/><path d="M0 700H1000V1000H0Z" fill="#7a6a78"/>` +
    times(9, index =>
      t.put(
        t.sleeve(
          ['#f50057', '#17bebb', '#ffd836', '#6d4aa8', '#ff8f5e'][index % 5],
          ['#ffd836', '#fbf8f3', '#f50057'][index % 3],
        ),
        270 + index * 58,
        470 + chance.between(-30, 20),
        2.5,
        chance.between(-9, 9),
      ),
    ).join('') +
    t.put(t.record('#f50057'), 720, 400, 2.3) +
    '<path d="M150 520H850L820 880H180Z" fill="#c98f5a"/><path d="M150 520H850L846 570H154Z" fill="#a87040"/><path d="M360 640H640V780H360Z" fill="#fff8e6" transform="rotate(-4 500 700)"/><path d="M500 750C430 700 450 660 500 690C550 660 570 700 500 750Z" fill="#f50057"/>',
  'The stage on the lake, lit for the first time': lanternLake,
  'A street in evening light with a leak of red at the edge of the film': (frame, chance) =>
    s.wash(frame, ['#f7c98a', '#f0a07a', '#8a5a78']) +
    s.skyline(frame, chance, 760, 480, '#a8667a', '#ffe9b8', 0.3) +
    s.sun(520, 420, 70) +
    '<path d="M380 1000L500 700H560L720 1000Z" fill="#7a5a74"/><path d="M0 760H480L330 1000H0ZM580 760H1000V1000H760Z" fill="#5a3a5c"/>' +
    s.palm(170, 900, 560, '#3a2148', 0.1) +
    s.palm(860, 920, 620, '#3a2148', -0.1) +
    lit(somebody(chance, 540, 930, 240, 'walk')) +
    s.glow(1000, 500, 460, '#ff3a1f', 0.95) +
    s.glow(20, 960, 320, '#ffb13d', 0.8),
  'Three tacos on a blue plate': frame =>
    still(
      frame,
      '#17bebb',
      '#ffd836',
      '<ellipse cx="500" cy="800" rx="400" ry="70" fill="#27366b"/><ellipse cx="500" cy="786" rx="340" ry="50" fill="#3a4c8f"/>' +
        t.put(t.taco, 270, 790, 2.3, -5) +
        t.put(t.taco, 730, 790, 2.3, 5) +
        t.put(t.taco, 500, 810, 2.8) +
        t.put(t.glass('#f5737f'), 900, 770, 2.2) +
        s.bunting(-20, 80, 1020, 80, 60, ['#f50057', '#fff', '#5db630', '#ffd836'], 12, 60),
    ),
  'Cups of soup on the beach, the sun just up': beachMorning,
  'An old synthesizer that works again': frame =>
    s.wash(frame, ['#1b1233', '#3a1a5c']) +
    s.glow(260, 300, 460, '#ff3d8b', 0.5) +
    s.glow(800, 340, 420, '#2ff0e8', 0.45) +
    tube(
      `M60 330${times(14, index => `q32 ${(index % 2 ? 1 : -1) * (60 + (index % 5) * 40)} 64 0`).join('')}`,
      '#2ff0e8',
      9,
    ) +
    '<path d="M0 760H1000V1000H0Z" fill="#2a1746"/>' +
    t.put(t.synth, 500, 780, 3) +
    t.put(t.headphones('#ffd836'), 820, 930, 1.4, 12) +
    t.put(t.cup('#f50057'), 170, 940, 1.3),
  'Lantern costumes in the making': crafts,
  'A street of purple jacarandas': (frame, chance) =>
    s.wash(frame, ['#9fd0f0', '#ffe9cf'], 0, 700) +
    s.skyline(frame, chance, 720, 260, '#d9b8a8', '#fff3cf', 0.4) +
    '<path d="M300 1000L470 690H530L700 1000Z" fill="#a89ab4"/><path d="M0 700H470L300 1000H0ZM530 700H1000V1000H700Z" fill="#b9a0c9"/>' +
    [
      [90, 1],
      [250, 0.75],
      [370, 0.5],
      [630, 0.5],
      [750, 0.75],
      [920, 1],
    ]
      .map(([x, k]) =>
        s.tree(x, 690 + k * 250, 300 + k * 480, ['#a47be0', '#b98cf0', '#9468d0'][Math.round(x) % 3], chance),
      )
      .join('') +
    s.bokeh(frame, chance, ['#c9a3f5'], 50, [3, 8], 700) +
    lit(group(chance, 2, [430, 570], 900, 200, ['walk'])),
  'An empty concert bowl at sound check': (frame, chance) =>
    s.wash(frame, ['#2f3f8a', '#a86fa8', '#ffc79a'], 0, 520) +
    s.ridge(frame, chance, 430, 46, '#4a3a78', 3) +
    `<path d="M220 560A280 280 0 0 1 780 560Z" fill="#f7ead6"/><path d="M290 560A210 210 0 0 1 710 560Z" fill="#e0c8b0"/><path d="M360 560A140 140 0 0 1 640 560Z" fill="#b58f8a"/><path d="M430 560A70 70 0 0 1 570 560Z" fill="#5a3a58"/>` +
    s.glow(500, 500, 320, '#ffe3a0', 0.7) +
    '<path d="M180 560H820V600H180Z" fill="#3a2448"/>' +
    t.put(t.speaker(), 260, 560, 1) +
    t.put(t.speaker(), 740, 560, 1) +
    lit(somebody(chance, 500, 562, 120, 'stand')) +
    times(
      7,
      row =>
        `<path d="M-20 ${640 + row * 56}Q500 ${700 + row * 62} 1020 ${640 + row * 56}V${690 + row * 56}Q500 ${752 + row * 62} -20 ${690 + row * 56}Z" fill="${row % 2 ? '#8a4a68' : '#a85a74'}"/>`,
    ).join(''),
  'A new mural with a pigeon in it': wall,
  'Headphones on a yellow wall': frame =>
    still(frame, '#ffd836', '#f2a516', t.put(t.headphones('#f50057'), 500, 700, 4.4)),
  'A small tent in a living room': (_frame, chance) =>
    `<path d="M0 0H1000V1000H0Z" fill="#8fc4b8"/><path d="M0 760H1000V1000H0Z" fill="#b5784f"/><path d="M640 120h250v300h-250Z" fill="#bfe6f5"/><path d="M640 120h250v300h-250ZM765 120v300M640 270h250" fill="none" stroke="#fbf8f3" stroke-width="16"/><ellipse cx="500" cy="870" rx="440" ry="80" fill="#f2c9a8"/>` +
    t.put(t.sofa('#6d4aa8'), 240, 780, 1.7) +
    t.put(t.tent('#f2a516'), 540, 890, 3.2) +
    s.plant(920, 800, 330, '#4f8a4b', '#fbf8f3', chance) +
    s.pendant(330, 120, 70, '#f50057'),
  'Thousands of people in the dark, waiting for the first lantern': (frame, chance) =>
    s.wash(frame, ['#090b2a', '#1f1f5c', '#5a3f7c']) +
    s.stars(frame, chance, 160, 600) +
    s.glow(500, 360, 340, '#ffb45c', 0.8) +
    s.lantern(500, 360, 56) +
    s.crowd(frame, chance, 620, 5, '#0a0820', '#ffb066', 0.3),
  'A straw hat alone on a fence at dawn': (frame, chance) =>
    s.wash(frame, ['#a9c4f0', '#ffd0b4', '#ffe9b4'], 0, 640) +
    s.sun(700, 560, 70) +
    s.ridge(frame, chance, 620, 34, '#a0a58a', 3) +
    s.wash(frame, ['#86a860', '#5a8248'], 680) +
    '<path d="M-20 640H1020V690H-20ZM-20 790H1020V840H-20Z" fill="#a8704a"/><path d="M150 560H220V1000H150ZM470 560H540V1000H470ZM790 560H860V1000H790Z" fill="#8a5638"/>' +
    t.put(t.hat, 505, 575, 2.5, -6),
  'Soup at five in the morning': (frame, chance) =>
    table(
      frame,
      chance,
      '#5f7fae',
      [
        t.plate(t.soup, '#fbf8f3'),
        t.plate(t.soup, '#f50057'),
        t.plate(t.rolls, '#fbf8f3'),
        t.plate(t.soup, '#ffd836'),
      ],
      3.2,
    ),
  'A field of tents in the first light': (frame, chance) =>
    camp(frame, chance, ['#8fb0ea', '#f5b8b0', '#ffe3a8'], 10) +
    company({ names: ['mara', 'otis'], across: [230, 790], y: 640, size: 0.78, day: 15 }),
  'The front row, arms up, lights everywhere': (frame, chance) =>
    stage(frame, 120, 620, 760, '#e2408f', '#ffb0d6') +
    s.bokeh(frame, chance, ZEPHORA_COLORS, 60, [5, 16], 0, 600) +
    s.crowd(frame, chance, 600, 3, '#150a2c', '#ff9ad0', 0.85),
  'One enormous lantern on a test flight': (frame, chance) =>
    duskWater(frame, chance, 640) +
    s.lantern(500, 350, 190, '#ffa53d') +
    s.ridge(frame, chance, 880, 12, '#140f34') +
    lit(group(chance, 5, [120, 880], 950, 230, ['cheer', 'stand', 'cheer'])),
  'Costumes and glitter, forty to go': (frame, chance) =>
    curtain(frame, '#6d4aa8') +
    '<path d="M60 200H940" stroke="#d9a05a" stroke-width="16" stroke-linecap="round"/>' +
    times(6, index => {
      // Six gowns 144 apart hang from 140 to 860, inside the rail's 60 to 940.
      const x = 140 + index * 144;
      const color = ['#f50057', '#ffd836', '#17bebb', '#ff8f5e', '#5db630', '#f7a8c9'][index];
      // The gown is 60 to either side at the shoulders, 34 at the waist and 76 at the hem. A hem
      // of 152 on a pitch of 144 makes neighbours overlap by 8, so a later gown covers the side of
      // the one before. The sparkles are centred within 46 of the middle, clear of that overlap.
      return `<path d="M${x} 200q-4 -34 16 -30" stroke="#cfc8d6" stroke-width="6" fill="none"/><path d="M${x - 60} 300Q${x - 46} 236 ${x - 16} 230Q${x} 250 ${x + 16} 230Q${x + 46} 236 ${x + 60} 300L${x + 34} 330L${x + 76} 720Q${x} 760 ${x - 76} 720L${x - 34} 330Z" fill="${color}"/>${times(14, () => `<circle cx="${round(x + chance.between(-46, 46))}" cy="${round(chance.between(350, 710))}" r="${round(chance.between(3, 8))}" fill="#fff" opacity="0.85"/>`).join('')}`;
    }).join('') +
    '<path d="M0 860H1000V1000H0Z" fill="#3a2a52"/>' +
    s.bokeh(frame, chance, ['#ffd836', '#fff', '#ff9ad0'], 60, [3, 8], 800),
  'The lake before anybody came': (frame, chance) =>
    s.wash(frame, ['#8fc0ea', '#f7d9d0', '#fff0cf'], 0, 520) +
    s.ridge(frame, chance, 400, 70, '#9fb4cf', 3) +
    s.ridge(frame, chance, 470, 40, '#6a93a0', 3) +
    times(16, index => s.pine(index * 68, 530, chance.between(90, 190), '#2f6458')).join('') +
    s.sea(frame, chance, 525, ['#f2d9cc', '#7fb0c4', '#2f6f8c'], '#fff', 560) +
    '<path d="M420 1000L470 700H530L580 1000Z" fill="#8a5a40"/><path d="M430 940H570M440 880H560M450 820H550M458 770H542M464 730H536" stroke="#5f3a2c" stroke-width="6"/>' +
    t.put(t.boat('#f50057'), 740, 690, 0.9),
  'Amplifier cases beside a van at night': (frame, chance) =>
    s.wash(frame, ['#14143c', '#3a2a68'], 0, 700) +
    s.skyline(frame, chance, 720, 420, '#211a4a', '#ffd98a', 0.4) +
    '<path d="M0 700H1000V1000H0Z" fill="#3f365c"/>' +
    s.glow(700, 560, 420, '#ffb45c', 0.55) +
    '<path d="M480 380H900Q930 380 930 410V800H480Z" fill="#17bebb"/><path d="M480 480L360 520Q330 560 326 620V800H480Z" fill="#14a5a2"/><path d="M470 500L390 526Q366 560 362 610H470Z" fill="#cfeaf5"/><path d="M560 430H880V640H560Z" fill="#ffe3a8"/><path d="M326 720H930V760H326Z" fill="#fbf8f3"/><circle cx="430" cy="806" r="54" fill="#17131d"/><circle cx="430" cy="806" r="22" fill="#cfc8d6"/><circle cx="810" cy="806" r="54" fill="#17131d"/><circle cx="810" cy="806" r="22" fill="#cfc8d6"/>' +
    t.put(t.roadCase('#f50057'), 140, 930, 1.5) +
    t.put(t.roadCase('#5a4a8a'), 140, 802, 1.4) +
    t.put(t.speaker(), 300, 950, 1.5) +
    company({ names: ['kofi'], across: [440, 860], y: 640, size: 0.68, day: 16 }),
  'Palms, a pink sky, nobody in a hurry': (frame, chance) =>
    shore(frame, chance, ['#5a4fb0', '#f0739a', '#ffc27a'], '#fff3c4', 520, ['#f2b08a', '#a8607a']) +
    s.palm(140, 980, 740, '#2a1c4a', 0.2) +
    s.palm(900, 1000, 620, '#2a1c4a', -0.16),
};
