/*
 * Draws small objects as strings of SVG markup, as constants where the colours are fixed and as
 * functions where the caller chooses them. Each has its own coordinates around 0, and y grows
 * downwards, so what stands on the ground has mostly negative y. `put` places a finished thing:
 * SVG applies the rightmost transform first, so it is scaled, then turned about its own 0, then
 * moved. Within a thing, later shapes cover earlier ones, so the order of the parts matters. Some
 * things hold others, as a turntable holds a record and a plate its food.
 */
import { darker, lighter, round, times } from './paint';

// Things are some 100 wide and stand on 0, or lie around it when seen from above.

export const put = (thing: string, x: number, y: number, scale = 1, turn = 0) =>
  `<g transform="translate(${round(x)} ${round(y)}) rotate(${round(turn)}) scale(${scale})">${thing}</g>`;

/**
 * Starts at about -84, just above the cup's rim, whose top is at -83. Each `t` mirrors the bend
 * before it, which makes the line snake without further control points.
 */
const steam = `<g fill="none" stroke="#fff" stroke-width="5" stroke-linecap="round" opacity="0.55"><path d="M-16 -84q-10 -14 0 -28t0 -28M6 -88q-10 -14 0 -28t0 -30"/></g>`;

/**
 * The handle comes before the body, which hides its ends. The drink's ellipse is 7 narrower on
 * each side than the rim, and that difference is the visible lip. A cold cup merely leaves out the
 * steam.
 */
export const cup = (color: string, isHot = true) =>
  `${isHot ? steam : ''}<path d="M34 -58q34 -4 30 22q-4 22 -36 20" fill="none" stroke="${darker(color, 0.15)}" stroke-width="9"/><path d="M-42 -72H42Q42 0 18 0H-18Q-42 0 -42 -72Z" fill="${color}"/><path d="M12 -72H42Q42 0 18 0H4Q20 -30 12 -72Z" fill="${darker(color, 0.3)}" opacity="0.35"/><ellipse cy="-72" rx="42" ry="11" fill="${lighter(color, 0.35)}"/><ellipse cy="-71" rx="35" ry="8" fill="#6b3f26"/>`;

/**
 * The drink is a little narrower than the glass at both ends, 22 against 24 and 16 against 17, so
 * it never shows outside the slanting sides. The straw follows it to stay visible through the
 * drink.
 */
export const glass = (drink: string) =>
  `<path d="M-24 -92H24L17 0H-17Z" fill="#fff" opacity="0.28"/><path d="M-22 -66H22L16 -4H-16Z" fill="${drink}" opacity="0.92"/><circle cx="18" cy="-88" r="16" fill="#ffd836"/><circle cx="18" cy="-88" r="11" fill="#fff0a0"/><path d="M-8 -114L2 -10" stroke="#f50057" stroke-width="5"/><path d="M-15 -84L-11 -14" stroke="#fff" stroke-width="4" opacity="0.7" stroke-linecap="round"/>`;

/**
 * `label` is a colour, not a text. The shine is drawn after the label so that it runs over both,
 * and the cap overlaps the top of the neck by 4.
 */
export const bottle = (color: string, label: string) =>
  `<path d="M-9 -130H9V-96Q22 -86 22 -64V0H-22V-64Q-22 -86 -9 -96Z" fill="${color}"/><path d="M-22 -56H22V-18H-22Z" fill="${label}"/><path d="M-13 -78V-8" stroke="#fff" stroke-width="5" opacity="0.35" stroke-linecap="round"/><path d="M-10 -136H10V-126H-10Z" fill="#f4c542"/>`;

/** Seen from above. */
export const plate = (food: string, color = '#fbf8f3') =>
  `<ellipse cx="5" cy="9" rx="56" ry="56" fill="#000" opacity="0.2"/><circle r="56" fill="${color}"/><circle r="43" fill="${darker(color, 0.07)}"/>${food}`;

/**
 * Radius 42 fits the inner circle of `plate`, which is 43. The nine strands flatten from a bend of
 * 20 down to 4. The minus sign before that number is plain text, so the number may not drop below
 * zero: a twelfth strand would write `--2` and break its path.
 */
export const noodles = `<circle r="42" fill="#c9702f"/><g fill="none" stroke="#f6d88a" stroke-width="5" stroke-linecap="round">${times(9, index => `<path d="M${-32 + index * 3} ${-12 + index * 4}q20 -${20 - index * 2} 34 2t26 ${-4 + index}"/>`).join('')}</g><ellipse cx="-13" cy="-17" rx="15" ry="12" fill="#fff"/><circle cx="-13" cy="-17" r="7" fill="#f5a52a"/><path d="M12 -34L34 -20L26 -6L6 -18Z" fill="#274a35"/><g fill="#5db630"><circle cx="20" cy="16" r="4"/><circle cx="8" cy="24" r="4"/><circle cx="26" cy="26" r="3"/><circle cx="-20" cy="20" r="4"/></g><circle cx="-4" cy="8" r="9" fill="#ffdfe6"/><path d="M-8 8q4 -7 8 0" stroke="#f50057" stroke-width="3" fill="none"/>`;
/**
 * Has the same radius of 42 as the noodles, so it fills the same plate and leaves the thin ring at
 * the edge.
 */
export const soup = `<circle r="42" fill="#e58a2e"/><path d="M-26 4q14 -26 30 -6t24 -8" stroke="#fff3dc" stroke-width="6" fill="none" stroke-linecap="round"/><g fill="#5db630"><path d="M-8 16q10 -14 18 0q-10 8 -18 0Z"/><circle cx="20" cy="14" r="4"/><circle cx="-22" cy="-14" r="4"/></g>`;
/**
 * Each leaf is first pushed outwards and then turned about the middle. Index 5 goes out by 32,
 * turns by 155 degrees and gets the third green. Steps of 31 degrees instead of 30 keep leaves at
 * the same distance from forming an even cross.
 */
export const salad = `<g>${times(12, index => `<path transform="rotate(${index * 31}) translate(0 ${-14 - (index % 3) * 9})" d="M0 -16C14 -8 12 10 0 16C-12 10 -14 -8 0 -16Z" fill="${['#5db630', '#7ecb4f', '#3f8f3a'][index % 3]}"/>`).join('')}</g><circle cx="-14" cy="10" r="9" fill="#f5303f"/><circle cx="18" cy="-8" r="9" fill="#f5303f"/><circle cx="6" cy="22" r="7" fill="#ffd836"/>`;
/**
 * The circles must go from large to small, as each covers the middle of the one before and leaves
 * a ring of it.
 */
export const flan = `<circle r="36" fill="#b5601f"/><circle r="30" fill="#f2b53c"/><circle r="21" fill="#8f4413"/><path d="M-14 -10Q-4 -20 10 -15" stroke="#fff" stroke-width="4" fill="none" opacity="0.6" stroke-linecap="round"/>`;
/**
 * Five rolls, 72 degrees apart and 23 from the middle. Neighbours are some 27 apart but 34 wide,
 * so they overlap, and the outermost point at 40 still lies inside the plate's inner circle.
 */
export const rolls = times(5, index => {
  // `Math.sin` and `Math.cos` take radians: index 1 is 72 degrees, about 1.257.
  const angle = (index * 72 * Math.PI) / 180;
  // Sine gives x and cosine gives y, so the first roll lies at 0, 23, below the middle, and the
  // second near 21.9, 7.1. The rolls are moved and not turned, so every spiral faces the same way.
  return `<g transform="translate(${round(Math.sin(angle) * 23)} ${round(Math.cos(angle) * 23)})"><circle r="17" fill="#d98a3f"/><path d="M10 0A10 10 0 1 1 0 -10M5 0A5 5 0 1 1 0 -5" stroke="#8a4a1e" stroke-width="3.500" fill="none"/></g>`;
}).join('');

/** Seen from the side. */
export const taco = `<path d="M-62 0Q-60 -66 0 -68T62 0Z" fill="#d99a2e"/><g>${times(11, index => `<circle cx="${-50 + index * 10}" cy="${round(-34 - Math.sqrt(Math.max(0, 1 - ((index - 5) / 5.6) ** 2)) * 34)}" r="13" fill="${['#5db630', '#f5303f', '#7ecb4f', '#fff0c4', '#8a3f24'][index % 5]}"/>`).join('')}</g><path d="M-66 0Q-62 -52 4 -56T66 0Q0 10 -66 0Z" fill="#f2bf52"/><g fill="#c9852a" opacity="0.6"><circle cx="-30" cy="-18" r="4"/><circle cx="2" cy="-34" r="4"/><circle cx="32" cy="-14" r="4"/><circle cx="-4" cy="-10" r="3"/></g>`;

/**
 * The two shines are the same wedge mirrored through the middle. The label comes after them and
 * hides their points. `label` is a colour.
 */
export const record = (label: string) =>
  `<circle r="50" fill="#17131d"/><g fill="none" stroke="#3a3446" stroke-width="1.500"><circle r="44"/><circle r="38"/><circle r="32"/><circle r="26"/></g><path d="M0 0L-38 -32A50 50 0 0 1 -18 -46ZM0 0L38 32A50 50 0 0 1 18 46Z" fill="#fff" opacity="0.13"/><circle r="18" fill="${label}"/><circle r="4" fill="#fbf8f3"/>`;
/**
 * The record grows to a radius of 52.5 around -22, -2, which still fits on the pale top. The arm
 * comes after it so that it is never hidden by the disc.
 */
export const turntable = (label: string) =>
  `<rect x="-86" y="-62" width="180" height="136" rx="12" fill="#000" opacity="0.25"/><rect x="-92" y="-70" width="180" height="136" rx="12" fill="#b5703f"/><rect x="-84" y="-62" width="164" height="120" rx="8" fill="#e8dcc8"/><g transform="translate(-22 -2) scale(1.050)">${record(label)}</g><path d="M58 -44V10L26 30" fill="none" stroke="#5d5766" stroke-width="7" stroke-linejoin="round" stroke-linecap="round"/><circle cx="58" cy="-44" r="12" fill="#3a3446"/><circle cx="60" cy="40" r="8" fill="#f50057"/>`;
/**
 * Its side of 100 matches the width of `record`, so the two go together at the same scale. The
 * wave is a darker shade of the first colour, so two colours are enough.
 */
export const sleeve = (color: string, second: string) =>
  `<rect x="-50" y="-50" width="100" height="100" rx="3" fill="${color}"/><circle cx="-10" cy="8" r="26" fill="${second}"/><path d="M-50 30Q0 -10 50 24V50H-50Z" fill="${darker(color, 0.35)}" opacity="0.8"/>`;

/**
 * The lens is three circles around y -34, painted from the outside in. The body reaches to 6, a
 * little below the ground line.
 */
export const camera = `<rect x="-66" y="-78" width="132" height="84" rx="12" fill="#2a2430"/><path d="M-66 -62H66V-44H-66Z" fill="#cfc8d6"/><path d="M-30 -78l8 -16h44l8 16Z" fill="#cfc8d6"/><rect x="36" y="-88" width="18" height="12" rx="3" fill="#f50057"/><circle cy="-34" r="36" fill="#17131d" stroke="#cfc8d6" stroke-width="6"/><circle cy="-34" r="22" fill="#33427a"/><circle cx="-8" cy="-42" r="7" fill="#dfeaff"/>`;
/**
 * The roll is drawn after the film and covers its first 4 units, so the film seems to come out of
 * it. The six pairs of holes start at x 24 to 74 and are 5 wide, which ends them at 79, inside the
 * strip's 84.
 */
export const filmRoll = (color: string) =>
  `<path d="M18 -56H84V-6H18Z" fill="#5a3a2a"/><g fill="#f3dfc4">${times(6, index => `<rect x="${24 + index * 10}" y="-53" width="5" height="5"/><rect x="${24 + index * 10}" y="-14" width="5" height="5"/>`).join('')}</g><rect x="-24" y="-62" width="46" height="62" rx="6" fill="${color}"/><path d="M-24 -40H22V-20H-24Z" fill="#fbf8f3"/><rect x="-12" y="-74" width="20" height="12" rx="3" fill="#2a2430"/>`;
/**
 * Hangs down from 0 instead of standing on it. The art starts 8 inside the paper's left and upper
 * edge, so art 84 wide leaves equal sides. Nothing cuts it off: wider art runs over the margin.
 */
export const print = (art: string) =>
  `<rect x="-50" y="-4" width="100" height="116" fill="#000" opacity="0.25" transform="translate(5 6)"/><rect x="-50" y="-4" width="100" height="116" fill="#fbf8f3"/><g transform="translate(-42 4)">${art}</g><path d="M-5 -14h10v22h-10Z" fill="#d9a05a"/>`;

/**
 * The bands come first so that the cups cover their ends. The control points at -130 only pull on
 * the curve; the outer band itself peaks at -97.5.
 */
export const headphones = (color: string) =>
  `<path d="M-52 0C-62 -130 62 -130 52 0" fill="none" stroke="#2a2430" stroke-width="15"/><path d="M-44 -42C-36 -104 36 -104 44 -42" fill="none" stroke="#fff" opacity="0.25" stroke-width="4"/><rect x="-72" y="-36" width="36" height="70" rx="16" fill="${color}"/><rect x="36" y="-36" width="36" height="70" rx="16" fill="${color}"/><rect x="-44" y="-30" width="16" height="58" rx="8" fill="#2a2430"/><rect x="28" y="-30" width="16" height="58" rx="8" fill="#2a2430"/>`;

/**
 * The dark side lies behind the front. `light` fills the whole opening, and the dark flap then
 * covers its left part, so only the right part glows. The ropes end at 6, slightly below the
 * ground.
 */
export const tent = (color: string, light = '#ffd98a') =>
  `<path d="M-110 0L-10 -120L16 -120L112 0Z" fill="${darker(color, 0.25)}"/><path d="M-110 0L-10 -120L58 0Z" fill="${color}"/><path d="M-46 0L-12 -92L20 0Z" fill="${light}"/><path d="M-46 0L-12 -92L-16 0Z" fill="${darker(color, 0.4)}"/><path d="M-10 -120L-130 6M14 -120L132 6" stroke="#fbf8f3" stroke-width="2.500"/>`;

/**
 * The brim is centred on 0 and reaches 20 below it. The crown is painted over the brim and the
 * ribbon over the crown.
 */
export const hat = `<ellipse cx="0" cy="0" rx="104" ry="20" fill="#d9ab5e"/><path d="M-56 -4C-60 -70 -34 -84 0 -82S60 -70 56 -4Q0 12 -56 -4Z" fill="#edc77c"/><path d="M-57 -12L-57 -32Q0 -16 57 -32L57 -12Q0 6 -57 -12Z" fill="#f50057"/>`;

/**
 * The key lines are 19 apart at the back and 20.4 at the front, so they spread with the slanted
 * case. Dark keys are left out where the index modulo 7 is 2 or 6, here 2, 6 and 9, which gives
 * groups of two and three as on a real keyboard. The nine knobs go through four colours in turn.
 */
export const synth = `<path d="M-150 -10L-130 -92H130L150 -10Z" fill="#33294a"/><path d="M-150 -10H150V12H-150Z" fill="#1d1730"/><path d="M-134 -16L-126 -50H126L134 -16Z" fill="#fbf8f3"/><g stroke="#8a8396" stroke-width="2">${times(13, index => `<path d="M${-115 + index * 19} -50L${-122 + index * 20.4} -16"/>`).join('')}</g><g fill="#1d1730">${times(12, index => (index % 7 === 2 || index % 7 === 6 ? '' : `<path d="M${-109 + index * 19} -50h10l0 20h-11Z"/>`)).join('')}</g><g>${times(9, index => `<circle cx="${-108 + index * 27}" cy="-70" r="8" fill="${['#f50057', '#ffd836', '#17bebb', '#5db630'][index % 4]}"/><path d="M${-108 + index * 27} -70l4 -6" stroke="#fff" stroke-width="3"/>`).join('')}</g>`;

/**
 * The neck runs on to -70 beneath a body that starts at -92, so no gap shows at the joint. The
 * strings come last, over the hole, and end at the bridge.
 */
export const guitar = (color: string) =>
  `<path d="M-6 -210H6V-70H-6Z" fill="#5a3424"/><path d="M-11 -236H11L8 -206H-8Z" fill="#3a2118"/><path d="M0 -92C34 -96 40 -64 32 -50C26 -38 54 -30 50 0C46 34 -46 34 -50 0C-54 -30 -26 -38 -32 -50C-40 -64 -34 -96 0 -92Z" fill="${color}"/><circle cy="-36" r="15" fill="#2a1a16"/><path d="M-20 6H20" stroke="#2a1a16" stroke-width="6"/><path d="M-3 -206V4M3 -206V4" stroke="#f3e8d6" stroke-width="1.200"/>`;
/**
 * The skin has the same half-width of 56 as the shell and lies on its upper edge, so it hides the
 * straight line there and makes the shell look round.
 */
export const drum = (color: string) =>
  `<path d="M-56 -70V-14Q0 12 56 -14V-70Z" fill="${color}"/><path d="M20 -60V0Q48 -6 56 -14V-70Z" fill="${darker(color, 0.3)}" opacity="0.5"/><ellipse cy="-70" rx="56" ry="17" fill="#fbf8f3" stroke="#cfc8d6" stroke-width="6"/><path d="M-50 -110L10 -72M56 -112L20 -76" stroke="#d9a05a" stroke-width="6" stroke-linecap="round"/>`;
/**
 * Each cone shares its dark circle's colour with the other, and the box ends exactly on 0.
 */
export const speaker = `<rect x="-46" y="-150" width="92" height="150" rx="8" fill="#241c33"/><circle cy="-50" r="34" fill="#100c18" stroke="#5d5370" stroke-width="5"/><circle cy="-50" r="13" fill="#5d5370"/><circle cy="-114" r="18" fill="#100c18" stroke="#5d5370" stroke-width="4"/>`;
/**
 * The box ends at -6 and the wheels are centred on 0, so they reach 8 below it. The metal corners
 * come after the bands and cover their ends.
 */
export const roadCase = (color: string) =>
  `<rect x="-70" y="-84" width="140" height="78" rx="6" fill="${color}"/><path d="M-70 -50H70M-24 -84V-6M24 -84V-6" stroke="#cfc8d6" stroke-width="5"/><path d="M-70 -84h20v14h-20ZM50 -84h20v14h-20ZM-70 -20h20v14h-20ZM50 -20h20v14h-20Z" fill="#e9e4ee"/><circle cx="-50" cy="0" r="8" fill="#17131d"/><circle cx="50" cy="0" r="8" fill="#17131d"/>`;
/**
 * The handle goes first and ends on the upper edge of the case, whose rounded box then covers its
 * feet.
 */
export const suitcase = (color: string) =>
  `<path d="M-14 -84V-104H14V-84" fill="none" stroke="#2a2430" stroke-width="7"/><rect x="-48" y="-86" width="96" height="82" rx="10" fill="${color}"/><path d="M-24 -86V-4M24 -86V-4" stroke="${darker(color, 0.3)}" stroke-width="7"/><circle cx="2" cy="-50" r="12" fill="#ffd836"/>`;

/**
 * The wheels are centred on 0 and, with their outline, reach 14.5 below it; to stand on a floor
 * the skate has to be placed that much higher.
 */
export const skate = (color: string) =>
  `<path d="M-40 -110H6V-60Q16 -46 50 -42Q62 -38 60 -20H-40Z" fill="${color}"/><path d="M-44 -20H64V-10H-44Z" fill="#fbf8f3"/><path d="M-42 -112H8V-98H-42Z" fill="${lighter(color, 0.35)}"/><path d="M4 -78l18 8M6 -64l22 8" stroke="#fff" stroke-width="5" stroke-linecap="round"/><g fill="#ffd836" stroke="#2a2430" stroke-width="5"><circle cx="-26" r="12"/><circle cx="4" r="12"/><circle cx="42" r="12"/></g>`;

/**
 * Tiles of 9 on a grid of 10 leave thin gaps, and odd rows shift by 2. The sum modulo 8 scatters
 * the colours without chance: row 3, column 4 gives 53, so index 5, at x -8, y -20. The circle
 * cuts the square grid round. The shading needs a `ballShade` defined by the surrounding picture.
 */
export const mirrorBall = `<g><clipPath id="mirrorBall"><circle r="50"/></clipPath><circle r="50" fill="#8d93c9"/><g clip-path="url(#mirrorBall)">${times(10, row => times(10, column => `<rect x="${-50 + column * 10 + (row % 2) * 2}" y="${-50 + row * 10}" width="9" height="9" fill="${['#fff', '#b9c4ee', '#6a62ad', '#ffd836', '#8f97d6', '#17bebb', '#dfe5ff', '#f58ab5'][(row * 7 + column * 5 + row * column) % 8]}" opacity="0.8"/>`).join('')).join('')}<path d="M-50 -50H50V50H-50Z" fill="url(#ballShade)"/></g></g>`;

/**
 * The legs reach to 14, so the feet stand below 0 and the body just above it.
 */
export const pigeon = `<path d="M-56 -18C-30 -20 -20 -66 14 -70C30 -90 52 -84 54 -66L68 -58L52 -52C52 -20 20 0 -6 -2C-26 -2 -40 -10 -56 -18Z" fill="#8d93b5"/><path d="M-50 -18C-20 -20 -10 -46 14 -46C26 -20 0 -8 -14 -8Z" fill="#6a6f95"/><path d="M20 -68Q36 -50 52 -54Q54 -40 44 -30Q24 -44 20 -68Z" fill="#5db691"/><circle cx="42" cy="-70" r="5" fill="#ff9a4d"/><circle cx="42" cy="-70" r="2" fill="#17131d"/><path d="M2 -2V14M16 -4V14" stroke="#f5737f" stroke-width="5"/>`;

/**
 * The hull is painted last, over the feet of mast and sails. It reaches from -20 to 16, so 0 runs
 * through it and works as the waterline. The rear sail is a darker shade of the given one.
 */
export const boat = (hull: string, sail = '#fbf8f3') =>
  `<path d="M-4 -150V-20" stroke="#5a3424" stroke-width="6"/><path d="M2 -146C50 -110 62 -60 62 -30H2Z" fill="${sail}"/><path d="M-10 -130C-40 -90 -50 -60 -52 -30H-10Z" fill="${darker(sail, 0.12)}"/><path d="M-84 -20H84Q74 14 50 16H-50Q-74 14 -84 -20Z" fill="${hull}"/><path d="M-82 -14H82" stroke="#fff" stroke-width="5" opacity="0.7"/>`;

/**
 * One colour gives three tones: a dark back, pale cushions and plain arms. The seat comes after
 * these and covers their lower edges.
 */
export const sofa = (color: string) =>
  `<path d="M-110 -60C-110 -110 -90 -116 0 -116S110 -110 110 -60V-24H-110Z" fill="${darker(color, 0.16)}"/><path d="M-92 -62H-2V-26H-92ZM2 -62H92V-26H2Z" fill="${lighter(color, 0.14)}"/><path d="M-128 -76q28 -8 34 14v48h-34ZM128 -76q-28 -8 -34 14v48h34Z" fill="${color}"/><path d="M-120 -28H120V-8H-120Z" fill="${color}"/><path d="M-104 -8v10M104 -8v10" stroke="#5a3424" stroke-width="9"/>`;

/**
 * The cat's body ends at -60, exactly on the seat, and is drawn after the backrest to sit in front
 * of it.
 */
export const chairWithCat = `<path d="M-44 -60H44V-48H-44Z" fill="#17bebb"/><path d="M-40 -48V0M40 -48V0M-40 -60V-150M40 -60V-150" stroke="#128f8d" stroke-width="9"/><path d="M-40 -146H40V-120H-40Z" fill="#17bebb"/><path d="M-30 -60C-36 -110 -10 -118 -8 -128L-14 -150L0 -140H12L26 -150L22 -128C32 -108 34 -80 30 -60Z" fill="#f2a541"/><path d="M28 -64q34 4 26 -30" stroke="#f2a541" stroke-width="10" fill="none" stroke-linecap="round"/><path d="M-2 -130v2M14 -130v2" stroke="#2a1a20" stroke-width="4" stroke-linecap="round"/><path d="M2 -121q4 4 8 0M-12 -96h12M-14 -84h12" stroke="#a85f16" stroke-width="4" fill="none" stroke-linecap="round"/>`;

/**
 * The outline is written twice, once wide and faint as a glow and once narrow and bright, so a
 * change of shape belongs in both.
 */
export const neonArrow = `<path d="M-60 -20H30V-52L90 0L30 52V20H-60Z" fill="none" stroke="#ff3d8b" stroke-width="22" opacity="0.3" stroke-linejoin="round"/><path d="M-60 -20H30V-52L90 0L30 52V20H-60Z" fill="none" stroke="#ffc4dc" stroke-width="8" stroke-linejoin="round"/><path d="M-42 0H40" stroke="#8ff5f2" stroke-width="7" stroke-linecap="round"/>`;
