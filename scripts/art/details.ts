/*
 * Draws accessories as strings of SVG markup, from two tables that map a name to a function from
 * On to markup. The pieces share the face's coordinates, with x measured from the middle line and
 * y growing downwards. What sits on the front of the face shifts with turn, while pieces at the
 * ears and neck are placed by cheek or by fixed numbers.
 */
import { darker, lighter, times } from './paint';

interface On {
  turn: number;
  skin: string;
  color: string;
  /**
   * Distance from the middle line to the side of the head; ear pieces add a few units and mirror
   * the sum.
   */
  cheek: number;
}

/**
 * Places one lens outline twice and adds bridge and arms in a single path. The arms start 90
 * either side of the shifted centre but end at a fixed 116, so a turn shortens one and lengthens
 * the other.
 */
const frames = ({ turn }: On, lens: string, fill: string, stroke: string, width = 7) => {
  // The same 13 units per turn as in eye(), so the lenses stay over the eyes.
  const x = turn * 13;
  // A negative x scale mirrors the lens for the left, and the 0.08 term narrows the side looked
  // towards. At turn 1 the right lens sits at 64 with scale 0.92, the left at -38 with scale
  // -1.08.
  const at = (side: number) =>
    `<path transform="translate(${side * 51 + x} 6) scale(${side * (1 - side * turn * 0.08)} 1)" d="${lens}" fill="${fill}" stroke="${stroke}" stroke-width="${width}"/>`;
  return `${at(1)}${at(-1)}<path d="M${-14 + x} 0Q${x} -9 ${14 + x} 0M${-90 + x} -4L-116 -10M${90 + x} -4L116 -10" fill="none" stroke="${stroke}" stroke-width="${width}"/>`;
};
const ROUND = 'M-37 0a37 35 0 1 0 74 0a37 35 0 1 0 -74 0Z';
const SQUARE = 'M-36 -24Q0 -32 38 -26Q40 14 24 24Q0 32 -24 24Q-38 12 -36 -24Z';

/** What people wear on their heads; drawn over face and hair. */
export const headwear = {
  roundGlasses: on => frames(on, ROUND, 'rgba(255,255,255,0.14)', '#c9973f', 5),
  glasses: on => frames(on, SQUARE, 'rgba(255,255,255,0.12)', '#2a1d24'),
  sunglasses: on =>
    frames(on, SQUARE, '#231a3a', '#17101f') +
    `<path d="M${-74 + on.turn * 13} -8l26 26M${30 + on.turn * 13} -8l26 26" stroke="#fff" stroke-width="6" opacity="0.3" stroke-linecap="round"/>`,
  shadesUp: on =>
    `<g transform="translate(0 -118) scale(1 0.8)">${frames(on, SQUARE, '#2b2145', '#17101f')}</g>`,
  // Sits 8 outside the cheek whatever the turn: a cheek of 110 gives circles at -118 and 118.
  hoops: ({ cheek }) =>
    [-1, 1]
      .map(
        side =>
          `<circle cx="${side * (cheek + 8)}" cy="72" r="24" fill="none" stroke="#f0c14a" stroke-width="6"/>`,
      )
      .join(''),
  pearls: ({ cheek }) =>
    [-1, 1].map(side => `<circle cx="${side * (cheek + 8)}" cy="50" r="8" fill="#fff6e6"/>`).join(''),
  drops: ({ cheek, color }) =>
    [-1, 1]
      .map(
        side =>
          `<path d="M${side * (cheek + 8)} 46v16" stroke="#f0c14a" stroke-width="4"/><path d="M${side * (cheek + 8)} 60q17 30 0 36q-17 -6 0 -36Z" fill="${color}"/>`,
      )
      .join(''),
  // Control points at -250 pull the band only to a crest at -190. The cushions come after it and
  // cover its ends.
  headphones: ({ cheek, color }) =>
    `<path d="M${-cheek - 16} -10C${-cheek - 30} -250 ${cheek + 30} -250 ${cheek + 16} -10" fill="none" stroke="#211a2c" stroke-width="20"/><path d="M${-cheek - 12} -60C${-cheek - 10} -236 ${cheek + 10} -236 ${cheek + 12} -60" fill="none" stroke="#fff" stroke-width="4" opacity="0.25"/>${[-1, 1].map(side => `<rect x="${side * (cheek + 12) - 22}" y="-44" width="44" height="92" rx="20" fill="${color}"/><rect x="${side * (cheek + 18) - 10}" y="-26" width="20" height="56" rx="10" fill="${darker(color, 0.35)}"/>`).join('')}`,
  flower: ({ color }) =>
    `<g transform="translate(-104 -92) scale(1.300)">${times(6, index => `<ellipse cy="-18" rx="12" ry="17" transform="rotate(${index * 60})" fill="${index % 2 ? color : lighter(color, 0.25)}"/>`).join('')}<circle r="10" fill="#ffd836"/></g>`,
  flowerCrown: ({ color }) =>
    times(9, index => {
      const x = -116 + index * 29;
      // Follows the upper half of an ellipse with radii 132 and 66: x 0 gives -152, x -116 about
      // -117. Math.max keeps the root from turning into NaN should a flower ever lie beyond 132.
      const y = -86 - Math.sqrt(Math.max(0, 1 - (x / 132) ** 2)) * 66;
      return `<g transform="translate(${x} ${Math.round(y)}) rotate(${index * 23}) scale(${index % 2 ? 0.9 : 1.15})"><path d="M0 0C24 -10 34 6 40 0C30 20 10 16 0 0Z" fill="#4f8f4b"/>${times(5, petal => `<ellipse cy="-12" rx="9" ry="12" transform="rotate(${petal * 72})" fill="${[color, '#fff', '#ffb347'][index % 3]}"/>`).join('')}<circle r="6" fill="#ffd836"/></g>`;
    }).join(''),
  headband: ({ color }) =>
    `<path d="M-128 -70C-96 -150 96 -150 128 -70L126 -104C90 -184 -90 -184 -126 -104Z" fill="${color}"/><path d="M-8 -154q-34 -44 -46 -18t44 30q34 -50 54 -28t-40 34Z" fill="${lighter(color, 0.15)}" stroke="${darker(color, 0.25)}" stroke-width="3"/>`,
  // The triples are x, y and size. Size 4 leaves the star at its drawn width of 14, size 6 makes
  // it 21.
  glitter: ({ turn }) =>
    [
      [-84, 34, 5],
      [-74, 46, 4],
      [-62, 54, 6],
      [-90, 20, 4],
      [84, 34, 5],
      [74, 46, 4],
      [62, 54, 6],
      [90, 20, 4],
      [-50, 62, 3],
      [50, 62, 3],
    ]
      .map(
        ([x, y, r], index) =>
          `<path transform="translate(${x + turn * 15} ${y}) scale(${r / 4})" d="M0 -7L2 -2L7 0L2 2L0 7L-2 2L-7 0L-2 -2Z" fill="${['#fff', '#ffd836', '#5ff3f0', '#ff8ac4'][index % 4]}"/>`,
      )
      .join(''),
  paint: ({ color, turn }) =>
    `<g transform="translate(${turn * 15} 0)" stroke-width="11" stroke-linecap="round"><path d="M-88 32l38 10" stroke="${color}"/><path d="M-84 50l32 9" stroke="#17bebb"/></g>`,
  // Moves 20 per turn, as nose() does, so the ring stays at the nostril.
  noseRing: ({ turn }) =>
    `<circle cx="${turn * 20 + 15}" cy="60" r="6" fill="none" stroke="#f0c14a" stroke-width="3"/>`,
} satisfies Record<string, (on: On) => string>;

/** What they wear around their necks; drawn under the head. */
export const neckwear = {
  scarf: ({ color }) =>
    `<path d="M-92 196C-60 160 60 160 92 196C106 240 60 268 0 268S-106 240 -92 196Z" fill="${color}"/><path d="M30 250C70 300 76 380 64 440L4 446C10 380 0 300 -20 262Z" fill="${darker(color, 0.12)}"/><path d="M-84 214Q0 262 86 212M-70 236Q0 276 70 238M10 300l56 -6M12 340l58 -6M10 380l58 -6" fill="none" stroke="${darker(color, 0.35)}" stroke-width="5" opacity="0.5"/>`,
  // The group is lifted by 92, so the body spans 300 to 406 and hides the strap ends at 330; it
  // has to follow the strap.
  camera: ({ color }) =>
    `<path d="M-62 214C-84 260 -86 300 -72 330M62 214C84 260 86 300 72 330" fill="none" stroke="${color}" stroke-width="13"/><g transform="translate(0 -92)"><rect x="-82" y="392" width="164" height="106" rx="14" fill="#2a2430"/><path d="M-82 414h164v22h-164Z" fill="#c9c3cf"/><path d="M-34 392l10 -20h48l10 20Z" fill="#2a2430"/><circle cy="450" r="42" fill="#16121c" stroke="#c9c3cf" stroke-width="6"/><circle cy="450" r="24" fill="#3a4a80"/><circle cx="-9" cy="441" r="8" fill="#cfe0ff"/></g>`,
  necklace: ({ color }) =>
    `<path d="M-58 220Q-40 300 0 312T58 220" fill="none" stroke="#f0c14a" stroke-width="4"/><circle cy="320" r="11" fill="${color}"/>`,
  beads: ({ color }) =>
    times(15, index => {
      // Dividing by 14, one less than the count, makes t run from 0 to 1 with both ends included.
      const t = index / 14;
      const x = -62 + 124 * t;
      // The product t * (1 - t) is 0 at the ends and 0.25 in the middle, so the string sags from
      // 214 to 279.
      return `<circle cx="${Math.round(x)}" cy="${Math.round(214 + 260 * t * (1 - t))}" r="8" fill="${[color, '#ffd836', '#fff'][index % 3]}"/>`;
    }).join(''),
  phones: ({ color }) =>
    `<path d="M-106 262C-108 214 -88 190 -52 182M106 262C108 214 88 190 52 182" fill="none" stroke="#211a2c" stroke-width="20"/><rect x="-134" y="228" width="56" height="92" rx="24" fill="${color}"/><rect x="78" y="228" width="56" height="92" rx="24" fill="${color}"/>`,
  backpack: ({ color }) =>
    `<path d="M-150 250C-172 330 -160 440 -176 640M150 250C172 330 160 440 176 640" fill="none" stroke="${color}" stroke-width="42"/><path d="M-186 380h48M138 380h48" stroke="${darker(color, 0.4)}" stroke-width="12"/>`,
} satisfies Record<string, (on: On) => string>;

/**
 * The satisfies check keeps the literal keys; annotating the table as a Record would widen this
 * union to string.
 */
export type Headwear = keyof typeof headwear;
export type Neckwear = keyof typeof neckwear;
