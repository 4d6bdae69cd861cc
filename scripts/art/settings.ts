/*
 * Builds the backgrounds for portraits as strings of SVG markup, one function for each place. Each
 * function takes a source of chance and returns a fresh scene together with the light colours that
 * belong to it, so two calls may differ. Scenes are glued together from back to front, because SVG
 * paints later shapes over earlier ones. Most go through `blurred`, which only names a filter: the
 * picture that takes the markup must define `near`, `far` and `fall`. The same source of chance
 * passes through a whole scene, so the order of the calls also decides which draw goes where.
 */
import { ZEPHORA_COLORS } from '../../app/foundation/theme';
import { darker, lighter, times, type Dice } from './paint';
import * as s from './scenery';

/** Where a portrait was taken: what is behind the person and the light that falls on them. */
export interface Setting {
  /**
   * A fragment of SVG without an `<svg>` around it, drawn for an area of 800 by 1000.
   */
  behind: string;
  /** The light on hair and shoulders. */
  rim: string;
  /** Lies over the whole picture and binds person and place together. */
  mood: [color: string, opacity: number];
}

/**
 * The hand-written paths below repeat 800 and 1000 as plain numbers, so a new size here has to be
 * carried into them too.
 */
const frame: s.Frame = { w: 800, h: 1000 };
/**
 * A blur turns see-through at the edge of what it blurs, so the art is enlarged to push that edge
 * out of the picture. With 1.15, x from 0 to 800 becomes -60 to 860 and y from 0 to 1000 becomes
 * -75 to 1075, which keeps the middle at 400, 500.
 */
const blurred = (art: string, by: 'near' | 'far' = 'far') =>
  `<g filter="url(#${by})" transform="translate(-60 -75) scale(1.15)">${art}</g>`;

/**
 * `satisfies` checks each entry yet keeps the exact keys, which `SettingName` is made from; a
 * plain type annotation would widen them to string.
 */
export const settings = {
  // The 640 where the first wash ends is also where the sea starts, and 900 ties the sea to the
  // last wash; change them in pairs. After the enlargement 640 lies at 661.
  sunset: chance => ({
    behind: blurred(
      s.wash(frame, ['#5b3f8f', '#d4588a', '#ff8f5e', '#ffd27a'], 0, 640) +
        s.clouds(frame, chance, 200, '#ff9d8a', 4) +
        s.sun(610, 560, 56) +
        s.sea(frame, chance, 640, ['#ff9a6b', '#8a4f93', '#43366e'], '#ffe0a0', 610, 900) +
        s.wash(frame, ['#7a4a5e', '#5a3550'], 900),
      'near',
    ),
    rim: '#ffc27d',
    mood: ['#ff7a59', 0.12],
  }),
  // Two layers with different blurs: the skyline takes the default `far`, and the lights come
  // after it with `near`, so they lie in front.
  cityNight: chance => ({
    behind:
      blurred(
        s.wash(frame, ['#131235', '#2c2459', '#5e3470']) +
          s.skyline(frame, chance, 1000, 800, '#1a1738', '#ffd98a', 0.45),
      ) +
      blurred(
        s.bokeh(frame, chance, ['#ffd836', '#ff5c94', '#17bebb', '#ff9a4d'], 34, [16, 52], 300),
        'near',
      ),
    rim: '#ff7ab0',
    mood: ['#5a2fa0', 0.14],
  }),
  // The five beams start at x 100, 250, 400, 550 and 700 and take three colours in turn, so the
  // fourth has the first colour again. The crowd is added last to stand before them.
  festival: chance => ({
    behind:
      blurred(
        s.wash(frame, ['#170f3a', '#4a1c70', '#b52a7c']) +
          [-34, -18, 0, 16, 32]
            .map((angle, index) =>
              s.beam(
                100 + index * 150,
                -20,
                -angle,
                1000,
                220,
                ['#17bebb', '#ff4f9a', '#ffd836'][index % 3],
                0.75,
              ),
            )
            .join('') +
          s.bokeh(frame, chance, ZEPHORA_COLORS, 20, [10, 34], 200, 800),
        'near',
      ) + blurred(s.crowd(frame, chance, 700, 2, '#1d1040', '#ff8ac4', 0.6), 'near'),
    rim: '#5ff3f0',
    mood: ['#b52a9c', 0.15],
  }),
  // Seven trees go from x -20 to 820, so the outer two are rooted just beyond the sides and leave
  // no bare edge.
  park: chance => ({
    behind: blurred(
      s.wash(frame, ['#dff0b4', '#9ccf6a', '#4f9149']) +
        times(7, index =>
          s.tree(
            index * 140 - 20,
            860,
            560 + chance.between(-80, 120),
            ['#5da04c', '#7dbb55', '#3f8046'][index % 3],
            chance,
          ),
        ).join('') +
        s.bokeh(frame, chance, ['#f9ffc9', '#d9f29a'], 26, [14, 46], 0, 600),
    ),
    rim: '#fbffc4',
    mood: ['#ffe26b', 0.1],
  }),
  // The window is painted over the wall and before the lamps and the plant, so these can hang or
  // stand in front of it.
  cafe: chance => ({
    behind: blurred(
      s.wash(frame, ['#8a5238', '#b57248', '#6b3d2e']) +
        s.shelf(30, 420, 330, 130, ['#e9d8b8', '#c86a4a', '#3e7a76', '#f0b64a'], chance) +
        s.shelf(30, 620, 330, 130, ['#e9d8b8', '#c86a4a', '#3e7a76', '#f0b64a'], chance) +
        `<path d="M470 220h290v420H470Z" fill="#ffe9bd"/><path d="M615 220v420M470 420h290" stroke="#5a3424" stroke-width="14"/>` +
        s.pendant(160, 120, 60, '#2e4a4f') +
        s.pendant(420, 70, 60, '#2e4a4f') +
        s.pendant(680, 130, 60, '#2e4a4f') +
        s.plant(720, 820, 220, '#4f8a4b', '#d98a5a', chance),
    ),
    rim: '#ffd899',
    mood: ['#ff9a4d', 0.12],
  }),
  // The darker skyline must come second to cover the foot of the paler one. The lights are blurred
  // apart from both and lie on top.
  rooftop: chance => ({
    behind:
      blurred(
        s.wash(frame, ['#27285e', '#6b4690', '#ee7c82', '#ffbe82'], 0, 760) +
          s.skyline(frame, chance, 800, 360, '#3b2f63', '#ffdf9e', 0.35) +
          s.skyline(frame, chance, 1000, 330, '#271f4a', '#ffdf9e', 0.3),
      ) +
      blurred(
        s.stringLights(-40, 90, 480, 130, 70, ['#ffe3a0'], 9, 11) +
          s.stringLights(380, 60, 860, 120, 80, ['#ffe3a0'], 9, 11),
        'near',
      ),
    rim: '#ffb98a',
    mood: ['#ff6f91', 0.12],
  }),
  // Stays sharp, as the wall itself is the picture. The small ring ends 0.1 beside its start,
  // because SVG leaves out an arc whose two ends are the same point.
  mural: chance => {
    const color = chance.pick(['#17bebb', '#f2b632', '#ee5a7c', '#6a5ad0']);
    return {
      behind: `<path d="M0 0H800V1000H0Z" fill="${color}"/><circle cx="${chance.between(80, 240)}" cy="${chance.between(160, 320)}" r="210" fill="${chance.pick(['#ffd836', '#ff8fb1'])}"/><path d="M560 0C500 200 760 300 640 520S820 760 700 1000H800V0Z" fill="${chance.pick(['#f50057', '#3a2a78'])}"/><path d="M-20 640C120 560 200 720 340 660S520 760 820 700V1000H-20Z" fill="${chance.pick(['#5db630', '#24305e'])}"/><g fill="none" stroke="#fff" stroke-width="14" stroke-linecap="round" opacity="0.9"><path d="M60 520q30 -36 60 0t60 0t60 0M642 126a26 26 0 1 0 0.1 0Z"/></g><path d="M0 0H800V1000H0Z" fill="url(#fall)"/>`,
      rim: '#fff3d0',
      mood: ['#ffd27a', 0.08],
    };
  },
  // Only the window light and the plant's shadow are blurred, straight through the filter and
  // without the enlargement; the plain wall fills the frame and has no soft edge to hide.
  studio: chance => {
    // Drawn once and kept, since the wall, the circle, the light and the shadow are all tints of
    // this one colour; a pick for each would give tints that don't match.
    const color = chance.pick(['#f4b5a6', '#a9d6cf', '#f7d488', '#c6b5ea', '#9fc3ea', '#f29a8a']);
    return {
      behind: `<path d="M0 0H800V1000H0Z" fill="${color}"/><circle cx="400" cy="430" r="370" fill="${lighter(color, 0.35)}" opacity="0.6"/><g filter="url(#near)" fill="${lighter(color, 0.7)}" opacity="0.55" transform="skewX(-14)"><path d="M560 90h130v190H560ZM710 90h130v190H710ZM560 300h130v190H560ZM710 300h130v190H710Z"/></g><g filter="url(#near)" opacity="0.22">${s.plant(70, 900, 520, darker(color, 0.6), darker(color, 0.6), chance)}</g>`,
      rim: '#fffaf0',
      mood: ['#ffe0c0', 0.06],
    };
  },
  // Sky and sea share the line at 620. Each of the 22 lanterns draws its x, its y and its size, in
  // that order.
  lanterns: chance => ({
    behind:
      blurred(
        s.wash(frame, ['#0f1440', '#2a2a6b', '#7a3f7c'], 0, 620) +
          s.stars(frame, chance, 60, 500) +
          s.ridge(frame, chance, 560, 30, '#191a45') +
          s.sea(frame, chance, 620, ['#5a3a7c', '#1a1a4a'], '#ffb85c', 420),
      ) +
      blurred(
        times(22, () =>
          s.lantern(chance.between(0, 800), chance.between(60, 760), chance.between(14, 42)),
        ).join(''),
        'near',
      ),
    rim: '#ffbf6b',
    mood: ['#ff9a4d', 0.13],
  }),
  // The stars and the lines between them stay outside `blurred`, so they are sharp and keep their
  // plain coordinates, between a soft sky and a soft ridge.
  starry: chance => ({
    behind:
      blurred(
        s.wash(frame, ['#0b0f33', '#23286b', '#57428f', '#c46a93'], 0, 900) +
          `<path d="M-60 700C200 480 420 420 860 60V300C560 480 300 640 -60 900Z" fill="#b9a3ff" opacity="0.3"/>`,
        'far',
      ) +
      s.stars(frame, chance, 230, 860) +
      `<g fill="none" stroke="#fff" stroke-width="3" opacity="0.5"><path d="M90 130L170 210L150 320L260 360M620 90L700 170L660 280"/></g>` +
      blurred(s.ridge(frame, chance, 850, 40, '#241a4a', 3), 'near'),
    rim: '#c9b3ff',
    mood: ['#6a5ad0', 0.12],
  }),
  // The plants repeat in steps of three: index 2 gets x 222, y 770, size 560 and the third green,
  // and index 3 starts again at y 1010 with size 380.
  greenhouse: chance => ({
    behind: blurred(
      s.wash(frame, ['#e7f4dc', '#b9dcb8', '#6fa883']) +
        `<g stroke="#fff" stroke-width="12" opacity="0.7" fill="none"><path d="M0 260H800M0 520H800M200 0V800M400 0V800M600 0V800"/></g>` +
        times(8, index =>
          s.plant(
            index * 116 - 10,
            1010 - (index % 3) * 120,
            380 + (index % 3) * 90,
            ['#3f8a55', '#63a84f', '#2f7a62'][index % 3],
            '#d98a5a',
            chance,
          ),
        ).join(''),
    ),
    rim: '#f4ffd9',
    mood: ['#d9f29a', 0.1],
  }),
  // The ridges go from the highest and palest at 460 to the lowest at 740, each covering the foot
  // of the one before; the pines come last.
  mountains: chance => ({
    behind: blurred(
      s.wash(frame, ['#6fb4e0', '#bfe3ee', '#fdeccb'], 0, 640) +
        s.clouds(frame, chance, 170, '#fff', 4) +
        s.ridge(frame, chance, 460, 90, '#8fb6cf', 3) +
        s.ridge(frame, chance, 600, 70, '#5d8f9c', 4) +
        s.ridge(frame, chance, 740, 50, '#3f7560', 4) +
        times(9, index => s.pine(index * 104, 980 + chance.between(-30, 30), 240, '#2c5a48')).join(''),
      'near',
    ),
    rim: '#fff0c9',
    mood: ['#ffdf9e', 0.08],
  }),
  // Both sails stand on y 560, where the sky ends and the sea begins, so all of these move
  // together. The sand starts at 820, where the sea is told to end.
  seaside: chance => ({
    behind: blurred(
      s.wash(frame, ['#4fb3e6', '#a6e0f0', '#e9f7ee'], 0, 560) +
        s.clouds(frame, chance, 190, '#fff', 4) +
        s.sea(frame, chance, 560, ['#2aa7c4', '#17829f', '#5cc7c9'], '#e9ffff', 400, 820) +
        s.wash(frame, ['#f3dfae', '#e5c48a'], 820) +
        `<path d="M120 560l52 -150v150ZM182 560V430l44 130Z" fill="#fff"/>`,
      'near',
    ),
    rim: '#fffbe6',
    mood: ['#8fe3ff', 0.08],
  }),
  // Five rows at y 220, 410, 600, 790 and 980, with two shelves in each. The glow comes last so
  // that it falls on the shelves too.
  records: chance => ({
    behind: blurred(
      s.wash(frame, ['#3a2a4a', '#5c3a52']) +
        times(
          5,
          row =>
            s.shelf(
              20,
              220 + row * 190,
              360,
              160,
              ['#f50057', '#ffd836', '#17bebb', '#f4e9d8', '#5db630', '#ff8f5e'],
              chance,
            ) +
            s.shelf(
              420,
              220 + row * 190,
              360,
              160,
              ['#f50057', '#ffd836', '#17bebb', '#f4e9d8', '#5db630', '#ff8f5e'],
              chance,
            ),
        ).join('') +
        s.glow(650, 120, 420, '#ffcf8a', 0.6),
    ),
    rim: '#ffce9a',
    mood: ['#ff8f5e', 0.1],
  }),
  // Not passed through `blurred`: only the halo of each tube is soft, and its core has to stay
  // crisp.
  neon: chance => {
    // The colours are picked as a pair, so two that were not matched here can't meet.
    const [one, two] = chance.pick([
      ['#ff3d8b', '#2ff0e8'],
      ['#ffb13d', '#ff3d8b'],
      ['#7df05a', '#3da5ff'],
    ]);
    // Draws the same path twice: first a wide, faint, blurred halo of 34, then a pale core of 11
    // on top. The other way round, the halo would tint the core.
    const tube = (d: string, color: string) =>
      `<path d="${d}" fill="none" stroke="${color}" stroke-width="34" opacity="0.35" filter="url(#near)"/><path d="${d}" fill="none" stroke="${lighter(color, 0.55)}" stroke-width="11" stroke-linecap="round"/>`;
    // The second colour also lights the person's edge while the first tints the whole picture, so
    // the portrait takes up both signs.
    return {
      behind:
        s.wash(frame, ['#1b1233', '#2a1746', '#150d28']) +
        s.glow(180, 260, 460, one, 0.5) +
        s.glow(660, 420, 460, two, 0.45) +
        tube('M90 380C40 220 200 120 250 260C300 120 460 220 400 380', one) +
        tube('M560 180h170M560 230h120M560 280h170', two) +
        tube('M620 420a70 70 0 1 0 .1 0', two),
      rim: two,
      mood: [one, 0.14],
    };
  },
  // The ridge covers the lower part of the 110 far blossoms, and 16 more with the lesser-used
  // `near` blur come in front of it.
  blossoms: chance => ({
    behind:
      blurred(
        s.wash(frame, ['#bfe0f5', '#f7dff0', '#e7b7d9']) +
          s.bokeh(frame, chance, ['#c79be8', '#e39bd0', '#b48ae0', '#fff'], 110, [18, 60], 0, 640) +
          s.ridge(frame, chance, 860, 20, '#86ad70'),
      ) + blurred(s.bokeh(frame, chance, ['#b48ae0', '#d9b0f0'], 16, [10, 26]), 'near'),
    rim: '#fff0ff',
    mood: ['#d49be8', 0.1],
  }),
} satisfies Record<string, (chance: Dice) => Setting>;

/**
 * Follows the keys above by itself, so a new setting needs no second entry here.
 */
export type SettingName = keyof typeof settings;
