/*
 * Turns hair and beards into SVG markup in the coordinates of the face. drawHair looks up a
 * style's function, which composes outlines from mass, curls and braid, partly mirrored by both,
 * and returns a front layer and often one for behind. Curls get their unevenness from dice built
 * on the seed. drawBeard stands apart from the styles: it works from the face's turn and cuts some
 * beards with the clip path that drawFace defines under the face's id.
 */
import type { Face } from './face';
import { darker, dice, freshId, lighter, round, times } from './paint';

export interface Hair {
  style: HairStyle;
  color: string;
  /**
   * Starts the dice for curls and picks the colour of a beanie.
   */
  seed: number;
}
/** What lies behind head and shoulders, and what lies over them. */
interface Layers {
  behind?: string;
  front: string;
}

/** A body of hair: its outline, and the lines along which it falls. */
function mass({ color }: Hair, outline: string, flow: string[] = [], deep = 0): string {
  // Names this body's own clip path. The outline serves as clip, as base colour and as a layer of
  // light, so flow lines may overrun it and are still cut at the edge. The light comes from a
  // gradient with the id hairLight, which the enclosing SVG must define.
  const id = freshId();
  const tone = darker(color, deep);
  // Of every three strands the second is lighter and wider, which breaks up the dark lines.
  // Without flow lines just the lit body remains, as in the back layers of several styles.
  const strands = flow.map(
    (line, index) =>
      `<path d="${line}" fill="none" stroke="${index % 3 === 1 ? lighter(tone, 0.2) : darker(tone, 0.4)}" stroke-width="${index % 3 === 1 ? 6 : 4}" stroke-linecap="round" opacity="${index % 3 === 1 ? 0.55 : 0.5}"/>`,
  );
  return `<clipPath id="${id}"><path d="${outline}"/></clipPath><path d="${outline}" fill="${tone}"/><g clip-path="url(#${id})"><path d="${outline}" fill="url(#hairLight)"/>${strands.join('')}</g>`;
}

/**
 * Adds a mirror image across x 0. The halves passed in start at x 2 or 3, a little past the
 * middle, so the two overlap and leave no seam.
 */
const both = (half: string) => `${half}<g transform="scale(-1 1)">${half}</g>`;

/** Curls, as rings around points. */
function curls({ color, seed }: Hair, points: [number, number, number][], deep = 0): string {
  // The offset gives the rings a different start from the positions, which ring seeds with seed
  // plus count.
  const chance = dice(seed + 7);
  const tone = darker(color, deep);
  // Blobs form one group under all the rings; drawn curl by curl, a later blob would cover its
  // neighbour's ring.
  const blobs = points
    .map(([x, y, r]) => `<circle cx="${round(x)}" cy="${round(y)}" r="${round(r)}"/>`)
    .join('');
  const rings = points.map(([x, y, r]) => {
    const turn = round(chance.between(0, 360));
    // Lighter rings are more frequent right of the middle, as if light fell from there.
    const light = chance.chance(x > 0 ? 0.3 : 0.12);
    // The two arcs are drawn for a radius of 20 and scaled to the curl: a radius of 30 gives 1.5,
    // so the outer arc grows from 12 to 18.
    return `<path transform="translate(${round(x)} ${round(y)}) rotate(${turn}) scale(${round(r) / 20})" d="M-12 0A12 12 0 1 1 4 11M-5 1A6 6 0 1 1 3 5" stroke="${light ? lighter(tone, 0.15) : darker(tone, 0.38)}"/>`;
  });
  return `<g fill="${tone}">${blobs}</g><g fill="none" stroke-width="3" stroke-linecap="round" opacity="0.6">${rings.join('')}</g>`;
}

/** Points on a ring around the head, a little uneven. */
function ring(
  hair: Hair,
  count: number,
  [cx, cy, rx, ry]: number[],
  [from, to]: number[],
  size: number,
): [number, number, number][] {
  // Adding count gives rings of different length their own unevenness. Two rings with the same
  // count in one style share it.
  const chance = dice(hair.seed + count);
  return times(count, index => {
    // Dividing by count - 1 includes both ends of the arc, so count must be at least 2; 1 would
    // give 0 / 0, which is NaN. As y grows downwards, -180 is left, -90 the top and 0 right. Eight
    // points around 0 -70 with radii 60 and 80 from -180 to 0 run from -60 -70 over the top to 60
    // -70, give or take 5.
    const angle = ((from + ((to - from) * index) / (count - 1)) * Math.PI) / 180;
    return [
      cx + rx * Math.cos(angle) + chance.between(-5, 5),
      cy + ry * Math.sin(angle) + chance.between(-5, 5),
      size * chance.between(0.85, 1.15),
    ];
  });
}

/** Hair combed back from the forehead. */
const combedBack = (hair: Hair, deep = 0) =>
  mass(
    hair,
    'M0 -186C-86 -186 -130 -128 -127 -16C-120 -14 -114 -22 -110 -44C-98 -92 -50 -116 0 -116S98 -92 110 -44C114 -22 120 -14 127 -16C130 -128 86 -186 0 -186Z',
    [
      'M-104 -50Q-96 -130 -20 -184',
      'M-80 -88Q-70 -140 -8 -186',
      'M-46 -108Q-36 -150 0 -186',
      'M46 -108Q36 -150 0 -186',
      'M80 -88Q70 -140 8 -186',
      'M104 -50Q96 -130 20 -184',
      'M0 -114V-186',
    ],
    deep,
  );

/**
 * Translucent, so that skin shows through and the sides look clipped. Its lower edge runs along
 * -92 and leaves the forehead free; styles put their top hair over it.
 */
const shortSides = (hair: Hair) =>
  `<g opacity="0.72">${mass(hair, 'M-121 -10C-132 -90 -110 -150 -60 -168L60 -168C110 -150 132 -90 121 -10L110 10C108 -30 106 -66 92 -92H-92C-106 -66 -108 -30 -110 10Z')}</g>`;

/**
 * Here length counts links, not units. Links are 17 apart but 24 high, so each overlaps the one
 * before and no gap shows. Lean is the sideways drift per link: 22 links from y -10 with lean 1.4
 * end at y 347, about 29 further out, plus a sway of up to 2.
 */
const braid = ({ color }: Hair, x: number, y: number, length: number, lean: number) =>
  times(length, index => {
    const at = `translate(${round(x + lean * index + Math.sin(index / 2) * 2)} ${y + index * 17})`;
    return `<g transform="${at}"><ellipse rx="10" ry="12" fill="${darker(color, index % 2 ? 0.05 : 0.22)}"/><path d="M-7 -4Q0 4 7 -4" fill="none" stroke="${lighter(color, 0.25)}" stroke-width="2.500" opacity="0.7"/></g>`;
  }).join('');

/**
 * Entries return markup without placing it. Outlines are written for a head centred on x 0 with
 * its crown at -165, as headPath draws it, so a change there has to be matched here.
 */
const styles = {
  // The back is a plain, darker panel that closes the space behind the neck, which the two front
  // halves leave open.
  longStraight: hair => ({
    behind: mass(hair, 'M-126 -80C-154 60 -150 200 -170 380H170C150 200 154 60 126 -80Z', [], 0.25),
    front: both(
      mass(
        hair,
        'M3 -184C-84 -196 -140 -142 -139 -46C-138 60 -150 190 -166 366C-134 384 -104 372 -92 352C-110 220 -114 70 -109 -12C-84 -44 -30 -92 3 -150Z',
        [
          'M-6 -160C-90 -130 -120 -60 -122 40S-136 260 -140 372',
          'M-10 -172C-110 -140 -130 -40 -132 60S-146 260 -154 372',
          'M-4 -154C-70 -110 -112 -50 -114 30S-122 240 -116 368',
          'M-2 -178C-80 -170 -124 -120 -134 -30',
        ],
      ),
    ),
  }),
  // Two different sheets instead of a mirrored half, because the parting lies left of the middle.
  // The right one starts at -44, the left one at -34, so the right covers the parting.
  longWavy: hair => ({
    behind: mass(
      hair,
      'M-126 -80C-176 20 -138 70 -168 140C-196 200 -150 250 -176 330C-120 380 120 380 176 330C150 250 196 200 168 140C138 70 176 20 126 -80Z',
      [],
      0.25,
    ),
    front:
      mass(
        hair,
        'M-34 -182C-110 -180 -146 -126 -142 -44C-140 10 -172 40 -158 96C-146 146 -186 176 -172 236C-164 284 -188 300 -170 346C-132 356 -104 330 -108 290C-112 246 -88 226 -100 176C-112 130 -92 100 -106 50C-112 20 -112 -10 -104 -36C-84 -50 -52 -90 -30 -146Z',
        [
          'M-40 -160C-110 -130 -128 -70 -124 -10S-146 60 -134 110S-160 190 -146 240S-160 310 -146 350',
          'M-50 -172C-120 -150 -138 -80 -134 -20S-160 60 -148 100S-174 190 -160 236',
          'M-34 -148C-80 -100 -112 -60 -114 -6S-124 70 -114 120S-132 200 -122 250S-136 310 -126 344',
        ],
      ) +
      mass(
        hair,
        'M-44 -178C30 -210 138 -186 143 -60C146 0 176 40 160 96C146 146 188 176 172 236C164 284 188 300 170 346C132 356 104 330 108 290C112 246 88 226 100 176C112 130 92 100 106 50C114 20 113 -14 108 -34C70 -60 -10 -90 -44 -178Z',
        [
          'M-30 -172C40 -150 110 -100 122 -40S146 50 134 100S162 190 148 240S160 310 148 350',
          'M-20 -180C60 -176 126 -120 134 -50S162 50 148 100',
          'M-36 -168C10 -120 80 -80 112 -40S128 60 116 116S134 200 124 250',
        ],
      ),
  }),
  lob: hair => ({
    behind: mass(
      hair,
      'M-126 -80C-156 20 -150 120 -142 214C-90 240 90 240 142 214C150 120 156 20 126 -80Z',
      [],
      0.25,
    ),
    front: both(
      mass(
        hair,
        'M2 -186C-86 -194 -144 -138 -141 -40C-140 60 -160 130 -146 218C-124 234 -100 222 -92 204C-104 140 -112 60 -108 6C-104 -26 -86 -44 -62 -60C-34 -80 -10 -110 2 -142Z',
        [
          'M-4 -156C-70 -120 -118 -70 -122 10S-134 150 -128 226',
          'M-8 -172C-100 -140 -130 -70 -132 20S-148 150 -142 214',
          'M-2 -146C-40 -90 -90 -60 -110 -14',
        ],
      ),
    ),
  }),
  // One closed outline with a fringe: its lower edge crosses the forehead at -54, well below the
  // -116 of combedBack.
  bob: hair => ({
    behind: mass(hair, 'M-130 -60C-152 40 -150 110 -132 152H132C150 110 152 40 130 -60Z', [], 0.28),
    front: mass(
      hair,
      'M0 -192C-92 -192 -144 -132 -142 -34C-140 50 -154 106 -136 152C-114 164 -96 154 -90 140C-106 90 -113 30 -107 -38C-76 -50 -40 -54 0 -54S76 -50 107 -38C113 30 106 90 90 140C96 154 114 164 136 152C154 106 140 50 142 -34C144 -132 92 -192 0 -192Z',
      [
        'M-20 -190C-50 -150 -64 -100 -66 -50',
        'M0 -190C-16 -150 -24 -100 -24 -50',
        'M10 -190C20 -150 20 -100 18 -50',
        'M30 -188C60 -150 66 -100 62 -50',
        'M-60 -180C-120 -130 -126 -40 -124 150',
        'M60 -180C120 -130 126 -40 124 150',
        'M-90 -160C-134 -100 -136 0 -138 140',
        'M90 -160C134 -100 136 0 138 140',
      ],
    ),
  }),
  // The knot reaches down to -166 while the combed hair begins at -186, so the front layer hides
  // where the two meet. The loose strands are plain strokes outside the clip and may fall over the
  // face.
  bun: hair => ({
    behind: mass(
      hair,
      'M0 -282C44 -282 66 -254 64 -222C62 -190 40 -166 0 -166S-62 -190 -64 -222C-66 -254 -44 -282 0 -282Z',
      ['M-50 -190Q-60 -250 0 -270T50 -200', 'M-30 -180Q-50 -230 0 -246T30 -196', 'M-10 -176Q-30 -210 4 -222'],
    ),
    front:
      combedBack(hair) +
      `<g fill="none" stroke="${hair.color}" stroke-width="5" stroke-linecap="round"><path d="M-112 -40C-124 10 -108 50 -116 96M112 -40C126 0 110 40 120 84M-60 -104C-74 -90 -96 -70 -98 -50"/></g>`,
  }),
  // Hangs on the right side alone, starting under the combed hair at the crown.
  ponytail: hair => ({
    behind: mass(
      hair,
      'M40 -176C130 -226 210 -150 200 -30C194 70 220 150 190 260C160 240 120 160 130 60C136 -20 120 -90 40 -140Z',
      [
        'M60 -170C150 -170 170 -60 160 40S180 180 180 250',
        'M90 -180C180 -150 186 -40 178 60S200 190 190 240',
        'M60 -150C130 -130 144 -40 142 40S160 180 170 230',
      ],
    ),
    front: combedBack(hair),
  }),
  pixie: hair => ({
    front: mass(
      hair,
      'M-20 -194C-100 -196 -140 -140 -134 -50C-132 -20 -128 10 -112 34C-108 10 -112 -20 -106 -46C-92 -70 -78 -84 -62 -96C-20 -60 60 -40 108 -52C112 -20 110 10 114 30C130 0 136 -40 134 -70C132 -150 70 -196 -20 -194Z',
      [
        'M-50 -184C-30 -120 40 -70 106 -56',
        'M-20 -190C10 -130 60 -90 120 -64',
        'M-64 -180C-60 -120 0 -66 70 -48',
        'M20 -190C60 -150 104 -110 130 -60',
        'M-70 -176C-116 -140 -124 -60 -118 10',
        'M-66 -100C-90 -130 -110 -80 -112 -40',
      ],
    ),
  }),
  // Three rings of shrinking radius fill the back so that no hole shows between them. Their arcs
  // reach past the horizontal: -205 degrees on the outer ring lands near -143 10, beside the
  // cheek. The smaller front curls soften the hairline.
  afro: hair => ({
    behind: curls(hair, [
      ...ring(hair, 26, [0, -60, 158, 166], [-205, 25], 44),
      ...ring(hair, 20, [0, -60, 110, 120], [-200, 20], 44),
      ...ring(hair, 8, [0, -70, 60, 80], [-180, 0], 44),
    ]),
    front: curls(hair, [
      ...ring(hair, 17, [0, -20, 118, 118], [-186, 6], 25),
      ...ring(hair, 17, [0, -30, 136, 142], [-190, 10], 30),
    ]),
  }),
  // The rings from 0 to 180 degrees run below their centre and carry the hair down to the
  // shoulders. The single points continue the front curls down both sides.
  curly: hair => ({
    behind: curls(
      hair,
      [
        ...ring(hair, 24, [0, 30, 158, 200], [-205, 25], 38),
        ...ring(hair, 10, [0, 90, 140, 90], [0, 180], 44),
        ...ring(hair, 9, [0, 60, 90, 90], [0, 180], 50),
      ],
      0.15,
    ),
    front: curls(hair, [
      ...ring(hair, 18, [0, -16, 120, 118], [-184, 4], 23),
      ...ring(hair, 20, [0, -24, 140, 148], [-200, 20], 30),
      [-140, 50, 30],
      [-146, 96, 30],
      [-138, 140, 28],
      [140, 50, 30],
      [146, 96, 30],
      [138, 140, 28],
    ]),
  }),
  // Nine braids start 34 apart from -136 to 136. The lean grows from -3.2 to 3.2 per link, so they
  // fan out while the middle one hangs straight. Two more on either side fall in front.
  braids: hair => ({
    behind: times(9, index => braid(hair, -136 + index * 34, 40, 20, (index - 4) * 0.8)).join(''),
    front:
      combedBack(hair, 0.08) +
      [-1, 1]
        .map(
          side => braid(hair, side * 124, -10, 22, side * 1.4) + braid(hair, side * 144, 10, 20, side * 1.2),
        )
        .join(''),
  }),
  // Multiplying x by side mirrors the knot within its own path; y stays the same for both.
  spaceBuns: hair => ({
    behind: [-1, 1]
      .map(side =>
        mass(
          hair,
          `M${side * 92} -246C${side * 132} -250 ${side * 156} -222 ${side * 150} -188C${side * 146} -156 ${side * 116} -140 ${side * 86} -146C${side * 52} -152 ${side * 36} -182 ${side * 44} -212C${side * 52} -236 ${side * 70} -244 ${side * 92} -246Z`,
          [
            `M${side * 60} -160Q${side * 60} -230 ${side * 100} -232T${side * 136} -180`,
            `M${side * 74} -160Q${side * 76} -206 ${side * 100} -210T${side * 120} -180`,
          ],
        ),
      )
      .join(''),
    front: both(
      mass(
        hair,
        'M2 -186C-84 -190 -132 -132 -128 -16C-122 30 -126 70 -118 104C-106 70 -112 20 -108 -20C-102 -70 -44 -100 2 -150Z',
        [
          'M-2 -162C-60 -140 -104 -90 -114 -20',
          'M-4 -176C-80 -160 -116 -110 -122 -30',
          'M0 -154C-40 -120 -90 -90 -106 -40',
        ],
      ),
    ),
  }),
  // The outline holds a second loop, the opening for the face, which evenodd keeps empty. The
  // replacement works on finished markup and finds the clip path and both filled paths by their
  // first coordinates, 0 -204; moving the outline's start means changing the search text too. The
  // flow lines start elsewhere and stay untouched.
  headscarf: hair => ({
    behind: mass(
      hair,
      'M0 -200C-104 -200 -158 -120 -152 0C-150 90 -170 160 -196 300H196C170 160 150 90 152 0C158 -120 104 -200 0 -200Z',
      [],
      0.2,
    ),
    front: mass(
      hair,
      'M0 -204C-108 -204 -156 -126 -150 -8C-148 90 -168 180 -206 268C-150 330 -60 356 30 346C120 338 176 300 206 262C170 180 148 90 150 -8C156 -126 108 -204 0 -204ZM0 -112C62 -112 104 -72 106 -8C108 60 92 120 54 152C36 166 18 172 0 172S-36 166 -54 152C-92 120 -108 60 -106 -8C-104 -72 -62 -112 0 -112Z',
      [
        'M-120 40C-130 120 -90 220 40 260',
        'M-140 60C-150 160 -100 260 60 310',
        'M-108 70C-100 150 -40 210 90 220',
        'M-96 -110C-60 -160 60 -168 100 -110',
        'M-130 -60C-110 -170 90 -190 130 -60',
        'M130 60C150 160 130 250 60 320',
        'M110 100C110 170 60 220 -20 250',
      ],
    ).replaceAll('<path d="M0 -204', '<path fill-rule="evenodd" clip-rule="evenodd" d="M0 -204'),
  }),
  // Straight segments zigzag along both edges to give a choppy top and fringe.
  crop: hair => ({
    front:
      shortSides(hair) +
      mass(
        hair,
        'M-100 -84C-122 -130 -108 -172 -70 -186L-58 -198L-38 -194L-16 -206L6 -198L30 -206L46 -194L70 -194L78 -180C112 -164 120 -126 100 -84L86 -98L70 -90L52 -104L34 -94L14 -106L-4 -96L-24 -106L-42 -94L-60 -102L-78 -90Z',
        [
          'M-80 -96Q-70 -150 -50 -190',
          'M-44 -100Q-40 -150 -20 -198',
          'M-6 -100Q-2 -150 8 -200',
          'M34 -98Q36 -150 36 -198',
          'M66 -96Q70 -150 60 -190',
          'M90 -96Q98 -140 80 -176',
        ],
      ),
  }),
  quiff: hair => ({
    front:
      shortSides(hair) +
      mass(
        hair,
        'M-104 -70C-124 -130 -110 -180 -50 -204C20 -240 110 -226 118 -176C130 -150 118 -104 104 -74C96 -100 70 -122 20 -118C-30 -114 -70 -110 -104 -70Z',
        [
          'M-96 -90C-80 -150 0 -210 100 -196',
          'M-80 -100C-50 -150 20 -190 112 -170',
          'M-50 -110C-20 -140 50 -170 114 -146',
          'M-10 -114C20 -130 70 -146 112 -122',
          'M-100 -110C-90 -170 -20 -214 60 -216',
        ],
      ),
  }),
  // The flow lines start around x -60 and mostly sweep right, which marks the parting.
  sidePart: hair => ({
    front:
      shortSides(hair) +
      mass(
        hair,
        'M-64 -170C0 -214 116 -206 126 -120C128 -90 122 -60 114 -36C110 -60 100 -78 86 -86C40 -74 -30 -90 -66 -130C-84 -116 -98 -90 -110 -50C-124 -100 -110 -150 -64 -170Z',
        [
          'M-62 -150C-10 -110 50 -92 100 -92',
          'M-58 -164C10 -140 70 -120 116 -90',
          'M-40 -176C30 -170 90 -140 120 -100',
          'M-66 -140C-40 -110 0 -96 40 -92',
          'M-74 -160C-100 -130 -108 -90 -110 -60',
        ],
      ),
  }),
  // The halves meet between -192 and -150 and then draw apart, leaving a gap over the forehead.
  curtains: hair => ({
    front:
      shortSides(hair) +
      both(
        mass(
          hair,
          'M3 -192C-70 -206 -130 -166 -130 -88C-130 -50 -126 -20 -114 10C-112 -20 -112 -46 -96 -64C-60 -74 -16 -100 3 -150Z',
          [
            'M0 -160C-30 -110 -70 -90 -104 -56',
            'M0 -174C-50 -140 -100 -110 -116 -50',
            'M0 -186C-70 -170 -116 -130 -124 -50',
          ],
        ),
      ),
  }),
  // The rings leave the middle of the top thin, so three single curls fill it.
  curlyTop: hair => ({
    front:
      shortSides(hair) +
      curls(hair, [
        ...ring(hair, 11, [0, -90, 92, 74], [-190, 10], 24),
        ...ring(hair, 12, [0, -100, 104, 96], [-195, 15], 28),
        ...ring(hair, 7, [0, -110, 56, 60], [-180, 0], 28),
        [0, -140, 30],
        [-30, -120, 26],
        [30, -122, 26],
      ]),
  }),
  // Without a back layer, three rings of small curls have to cover the top on their own, so they
  // overlap closely.
  shortAfro: hair => ({
    front: curls(hair, [
      ...ring(hair, 24, [0, -30, 112, 128], [-188, 8], 17),
      ...ring(hair, 26, [0, -34, 120, 148], [-190, 10], 18),
      ...ring(hair, 20, [0, -44, 106, 118], [-175, -5], 18),
    ]),
  }),
  buzz: hair => ({
    front: `<g opacity="0.86">${mass(hair, 'M0 -172C-84 -172 -124 -116 -121 -16L-110 6C-110 -30 -106 -60 -94 -84C-70 -104 -36 -108 0 -108S70 -104 94 -84C106 -60 110 -30 110 6L121 -16C124 -116 84 -172 0 -172Z')}</g>`,
  }),
  // The short locs on top follow the crown: abs(index - 5) * 9 starts the middle one at -190 and
  // the outermost at -145. With four links each they stop above the eyes, while one longer lock
  // per side frames the face.
  locs: hair => ({
    behind: times(8, index => braid(hair, -122 + index * 35, -20, 11, (index - 3.5) * 1)).join(''),
    front:
      combedBack(hair, 0.05) +
      times(11, index =>
        braid(hair, -100 + index * 20, -190 + Math.abs(index - 5) * 9, 4, (index - 5) * 2.4),
      ).join('') +
      [-1, 1].map(side => braid(hair, side * 122, -60, 12, side * 1.6)).join(''),
  }),
  // Smaller and a little right of the middle compared with bun, and without loose strands.
  manBun: hair => ({
    behind: mass(
      hair,
      'M10 -246C44 -246 58 -224 54 -200C50 -176 30 -166 6 -166S-40 -178 -42 -204C-42 -230 -24 -246 10 -246Z',
      ['M-30 -180Q-36 -230 8 -234T44 -190', 'M-14 -176Q-20 -210 8 -214T28 -190'],
    ),
    front: combedBack(hair),
  }),
  shoulderLength: hair => ({
    behind: mass(
      hair,
      'M-124 -80C-150 20 -140 120 -156 210C-90 240 90 240 156 210C140 120 150 20 124 -80Z',
      [],
      0.25,
    ),
    front: both(
      mass(
        hair,
        'M3 -188C-80 -198 -136 -146 -134 -50C-134 40 -150 120 -152 206C-130 216 -112 206 -108 186C-122 110 -124 30 -114 -30C-96 -70 -40 -100 3 -152Z',
        [
          'M-4 -164C-80 -130 -120 -70 -124 10S-136 140 -136 206',
          'M-4 -178C-100 -150 -128 -70 -130 20S-146 140 -146 200',
        ],
      ),
    ),
  }),
  // Hair shows just at the sides; the cap is coloured by seed: 6 % 4 picks the third colour. The
  // seed must be a whole number of 0 or more to land in the list. Nine ribs spread from -108 to
  // 108 at the bottom and close to -24 to 24 at the top, and the brim comes last to cover their
  // lower ends.
  beanie: hair => ({
    front:
      shortSides({ ...hair }) +
      `<path d="M-126 -74C-140 -170 -84 -238 0 -238S140 -170 126 -74Z" fill="${BEANIE[hair.seed % BEANIE.length]}"/><g fill="none" stroke="#000" stroke-opacity="0.18" stroke-width="5">${times(9, index => `<path d="M${-108 + index * 27} -100Q${-78 + index * 19.5} -200 ${-24 + index * 6} -236"/>`).join('')}</g><path d="M-134 -62Q0 -100 134 -62L132 -108Q0 -146 -132 -108Z" fill="${darker(BEANIE[hair.seed % BEANIE.length], 0.2)}" stroke="${darker(BEANIE[hair.seed % BEANIE.length], 0.2)}" stroke-width="8" stroke-linejoin="round"/>`,
  }),
  // An empty front keeps the result a valid Layers, so bald needs no special case.
  bald: () => ({ front: '' }),
} satisfies Record<string, (hair: Hair) => Layers>;

const BEANIE = ['#f2a516', '#c8324f', '#2e7f86', '#53683b'];

export type HairStyle = keyof typeof styles;
/**
 * The back layer is undefined for styles such as pixie or crop, so it must be checked before it is
 * joined into markup.
 */
export const drawHair = (hair: Hair): Layers => styles[hair.style](hair);

export type Beard = 'stubble' | 'full' | 'short' | 'moustache' | 'goatee';

/**
 * Fills the strip between the nose, which ends near 67, and the mouth around 103.
 */
const MOUSTACHE = 'M0 84C-14 76 -34 80 -46 100C-30 100 -14 96 0 92C14 96 30 100 46 100C34 80 14 76 0 84Z';

/** Grows within the outline of a face. */
export function drawBeard(kind: Beard, color: string, { id, turn }: Face): string {
  const x = turn * 15;
  // Draws far beyond the face, to 140 at the sides and 200 at the bottom, and relies on the clip
  // path to trim it. The second loop is the gap for the mouth, from about 94 to 128 in the middle;
  // it stays empty because of evenodd in grown. A smaller top lets the beard climb higher up the
  // cheeks.
  const jaw = (top: number) =>
    `M-140 ${top}C-112 ${top + 10} -100 70 -84 82C-64 92 -56 76 -44 78C-30 74 -14 74 0 80C14 74 30 74 44 78C56 76 64 92 84 82C100 70 112 ${top + 10} 140 ${top}V200H-140ZM-42 100C-30 ${kind === 'full' ? 134 : 138} 30 ${kind === 'full' ? 134 : 138} 42 100C24 92 -24 92 -42 100Z`;
  // The clip sits on the group and the shift on the path inside, so the hair moves with the turn
  // while the edge of the face stays where it is. drawFace must have put a clip path with this id
  // into the same document.
  const grown = (opacity: number, top: number) =>
    `<g clip-path="url(#${id})"><path transform="translate(${x * 0.7} 0)" fill-rule="evenodd" d="${jaw(top)}" fill="${darker(color, 0.15)}" opacity="${opacity}"/></g>`;
  if (kind === 'stubble') return grown(0.26, 26);
  if (kind === 'short') return grown(0.72, 10);
  // The unclipped shape comes first and hangs below the chin, to 204; the clipped part then covers
  // the jaw, and light strokes run over both.
  if (kind === 'full')
    return `<path transform="translate(${x} 0)" d="M-92 96C-96 170 -50 204 0 204S96 170 92 96C60 150 -60 150 -92 96Z" fill="${darker(color, 0.1)}"/>${grown(0.96, 0)}<g transform="translate(${x} 0)" fill="none" stroke="${lighter(color, 0.2)}" stroke-width="3.500" stroke-linecap="round" opacity="0.4"><path d="M-50 150Q-40 176 -24 190M-20 152Q-14 180 -4 196M16 152Q18 178 16 194M48 148Q44 172 34 186M-76 116Q-72 140 -60 158M76 116Q72 140 60 158"/></g>`;
  const lip = `<path transform="translate(${x} 0)" d="${MOUSTACHE}" fill="${darker(color, 0.15)}"/>`;
  // Moustache and goatee share the upper lip; the goatee adds a patch from about 128 to 178, left
  // unclipped so that it can pass the chin.
  return kind === 'moustache'
    ? lip
    : `${lip}<path transform="translate(${x} 0)" d="M-26 132Q0 124 26 132C30 160 16 178 0 178S-30 160 -26 132Z" fill="${darker(color, 0.15)}"/>`;
}
