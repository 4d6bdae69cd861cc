/*
 * Draws a sitter's neck, shoulders and clothes as SVG text, in coordinates whose x is 0 at the
 * middle of the body and whose y grows downwards to the hem at 640. The kind of clothes picks a
 * function from a table, which builds outlines from the width of neck and shoulders and has them
 * filled with color, pattern, folds and shade. Whatever is written later lies on top, so the order
 * of the pieces in each string decides what covers what.
 */
import { darker, dice, freshId, lighter, round, times } from './paint';

export interface Clothes {
  kind: ClothesKind;
  color: string;
  /**
   * Colors the pattern, and also what is worn beneath: the shirt under a jacket or the lining of a
   * hood.
   */
  second: string;
  pattern?: Pattern;
  /** Half the width of the shoulders. */
  shoulders: number;
  /**
   * Half the width of the neck, as outlines run from minus this to plus this.
   */
  neck: number;
  skin: string;
  /**
   * Places the flowers, dots and leaves; stripes and checks do not depend on it.
   */
  seed: number;
}

/**
 * The path is left open on purpose. It starts left of the neck at the height of top, runs down to
 * the hem and back up to the right of the neck, where the caller goes on with its own neckline and
 * closes it with Z.
 */
const torso = ({ shoulders: s, neck: n }: Clothes, top: number) =>
  `M${-n - 8} ${top}C${-n - 18} ${top + 26} ${-s * 0.62} 236 ${-s * 0.84} 262C${-s} 282 ${-s - 14} 340 ${-s - 34} 640H${s + 34}C${s + 14} 340 ${s} 282 ${s * 0.84} 262C${s * 0.62} 236 ${n + 18} ${top + 26} ${n + 8} ${top}`;

export type Pattern = 'stripes' | 'dots' | 'flowers' | 'checks' | 'leaves';

function patternOver({ pattern, second, seed }: Clothes): string {
  const chance = dice(seed + 3);
  // Lays things out in rows of nine, every other row shifted by 32, and then nudges each one so
  // that no grid shows. Index 10 is column 1 of row 1: x is -270 + 66 + 32 = -172 and y is 220 +
  // 52 = 272, before a nudge of up to 14 and 10. A count of 63 fills seven rows, 72 fills eight.
  const scatter = (count: number, draw: (x: number, y: number) => string) =>
    times(count, index =>
      draw(
        round(-270 + (index % 9) * 66 + chance.between(-14, 14) + (Math.floor(index / 9) % 2) * 32),
        round(220 + Math.floor(index / 9) * 52 + chance.between(-10, 10)),
      ),
    ).join('');
  const flower = (x: number, y: number) =>
    `<g transform="translate(${x} ${y}) rotate(${round(chance.between(0, 70))})">${times(5, index => `<ellipse cy="-10" rx="7" ry="10" transform="rotate(${index * 72})"/>`).join('')}<circle r="5" fill="#ffd836"/></g>`;
  const leaf = (x: number, y: number) =>
    `<path transform="translate(${x} ${y}) rotate(${round(chance.between(0, 360))})" d="M0 -34C16 -16 16 14 0 34C-16 14 -16 -16 0 -34Z"/>`;
  // Ten bands, 42 apart, sag towards the middle as cloth does around a body. The control point
  // lies 42 lower, so the band itself hangs 21 lower there. They reach past the shoulders and rely
  // on the clip path of the cloth.
  if (pattern === 'stripes')
    return `<g stroke="${second}" stroke-width="16" fill="none">${times(10, index => `<path d="M-330 ${220 + index * 42}Q0 ${262 + index * 42} 330 ${220 + index * 42}"/>`).join('')}</g>`;
  if (pattern === 'checks')
    return `<g stroke="${second}" stroke-width="18" opacity="0.5" fill="none">${times(10, index => `<path d="M-330 ${210 + index * 48}Q0 ${240 + index * 48} 330 ${210 + index * 48}M${-300 + index * 64} 180L${-320 + index * 70} 660"/>`).join('')}</g>`;
  if (pattern === 'dots')
    return `<g fill="${second}">${scatter(72, (x, y) => `<circle cx="${x}" cy="${y}" r="7"/>`)}</g>`;
  if (pattern === 'flowers') return `<g fill="${second}">${scatter(63, flower)}</g>`;
  if (pattern === 'leaves') return `<g fill="${second}" opacity="0.8">${scatter(63, leaf)}</g>`;
  return '';
}

/** A piece of cloth: its pattern, folds and shade. */
function cloth(clothes: Clothes, outline: string, color = clothes.color, isPlain = false): string {
  // The clip path needs an id of its own: with a shared one, a garment could be cut to the outline
  // of another in the same picture.
  const id = freshId();
  const fold = darker(color, 0.3);
  // The outline serves twice, as the filled shape and as the clip for pattern, shade and folds,
  // which are all drawn larger than the garment. Both use the even-odd rule and must keep the same
  // one, or the pattern would show where the cloth has a gap.
  return `<clipPath id="${id}"><path d="${outline}" clip-rule="evenodd"/></clipPath><path d="${outline}" fill="${color}" fill-rule="evenodd"/><g clip-path="url(#${id})">${isPlain ? '' : patternOver(clothes)}<path d="M-340 150H-120C-150 300 -110 420 -140 660H-340Z" fill="${darker(color, 0.5)}" opacity="0.25"/><g fill="none" stroke="${fold}" stroke-width="7" stroke-linecap="round" opacity="0.4"><path d="M-${clothes.shoulders - 40} 400Q-${clothes.shoulders - 70} 470 -${clothes.shoulders - 54} 640M${clothes.shoulders - 40} 400Q${clothes.shoulders - 76} 470 ${clothes.shoulders - 56} 640M-60 470Q-10 500 30 640M90 420Q60 470 64 520"/></g></g>`;
}

/**
 * Closes the torso with a round neckline. T mirrors the first curve, so both halves match: a neck
 * of 40 gives a width of 56, with control points at 44.8 and -44.8. A larger depth cuts the
 * neckline lower.
 */
const necked = (clothes: Clothes, depth: number, width = clothes.neck + 16, top = 206) =>
  `${torso(clothes, top)}L${width} ${top}Q${width * 0.8} ${depth} 0 ${depth}T${-width} ${top}Z`;
/**
 * Follows the neckline of the same depth, slightly narrower and lower, so its thick stroke lies
 * over the edge of the cloth. Give both the same depth.
 */
const collarLine = (clothes: Clothes, depth: number) => {
  const width = clothes.neck + 14;
  return `<path d="M${-width} 208Q${-width * 0.8} ${depth} 0 ${depth}T${width} 208" fill="none" stroke="${darker(clothes.color, 0.22)}" stroke-width="11" stroke-linecap="round"/>`;
};

/**
 * Only the left half is described; scale(-1 1) mirrors it for the right. The halves end at 58 on
 * either side of the middle, so a gap of 116 at the hem shows the inner garment, which is
 * therefore painted first. The jacket itself is plain, whatever pattern the clothes name.
 */
function jacket(clothes: Clothes, inner: string, color = clothes.color): string {
  const { shoulders: s, neck: n } = clothes;
  const half = `M${-n - 12} 200C${-n - 22} 226 ${-s * 0.62} 232 ${-s * 0.86} 256C${-s - 4} 280 ${-s - 20} 340 ${-s - 42} 640H-58C-70 480 -76 340 ${-n - 12} 200Z`;
  const lapel = `M${-n - 12} 196L${-n - 54} 236L-106 330L-80 344L-70 470C-74 370 -66 290 ${-n + 6} 226Z`;
  return `${inner}${[1, -1].map(side => `<g transform="scale(${side} 1)">${cloth(clothes, half, color, true)}<path d="${lapel}" fill="${darker(color, 0.16)}" stroke="${darker(color, 0.35)}" stroke-width="3" stroke-linejoin="round"/></g>`).join('')}`;
}

/**
 * A new entry here is enough to make a new kind, as satisfies checks the functions but keeps the
 * exact keys for ClothesKind.
 */
const kinds = {
  tee: c => cloth(c, necked(c, 258)) + collarLine(c, 258),
  vneck: c => cloth(c, `${torso(c, 206)}L${c.neck + 12} 206L0 330L${-c.neck - 12} 206Z`),
  tank: c =>
    cloth(
      c,
      `M${-c.shoulders * 0.6} 232L${-c.shoulders * 0.42} 226C${-c.shoulders * 0.42} 300 -40 340 0 340S${c.shoulders * 0.42} 300 ${c.shoulders * 0.42} 226L${c.shoulders * 0.6} 232C${c.shoulders * 0.6} 330 ${c.shoulders * 0.76} 380 ${c.shoulders * 0.92} 400V640H${-c.shoulders * 0.92}V400C${-c.shoulders * 0.76} 380 ${-c.shoulders * 0.6} 330 ${-c.shoulders * 0.6} 232Z`,
    ),
  // The straps reach down to 370 and the top begins around 356, so the cloth painted after them
  // hides their lower ends.
  straps: c =>
    `<path d="M${-c.shoulders * 0.5} 236L${-c.shoulders * 0.56} 370M${c.shoulders * 0.5} 236L${c.shoulders * 0.56} 370" stroke="${c.color}" stroke-width="9"/>` +
    cloth(
      c,
      `M${-c.shoulders * 0.92} 420C${-c.shoulders * 0.7} 400 ${-c.shoulders * 0.66} 372 ${-c.shoulders * 0.56} 356C-70 350 -20 366 0 386C20 366 70 350 ${c.shoulders * 0.56} 356C${c.shoulders * 0.66} 372 ${c.shoulders * 0.7} 400 ${c.shoulders * 0.92} 420V640H${-c.shoulders * 0.92}Z`,
    ),
  offShoulder: c =>
    cloth(
      c,
      `M${-c.shoulders - 16} 330C${-c.shoulders * 0.6} 350 -60 356 0 356S${c.shoulders * 0.6} 350 ${c.shoulders + 16} 330L${c.shoulders + 50} 640H${-c.shoulders - 50}Z`,
    ) +
    `<path d="M${-c.shoulders - 18} 334C${-c.shoulders * 0.6} 356 -60 362 0 362S${c.shoulders * 0.6} 356 ${c.shoulders + 18} 334" fill="none" stroke="${lighter(c.color, 0.25)}" stroke-width="22" stroke-linecap="round"/>`,
  turtleneck: c =>
    cloth(c, `${torso(c, 176)}C${c.neck} 162 ${-c.neck} 162 ${-c.neck - 8} 176Z`) +
    `<path d="M${-c.neck - 10} 204Q0 230 ${c.neck + 10} 204" fill="none" stroke="${darker(c.color, 0.3)}" stroke-width="6" opacity="0.6"/>`,
  hoodie: c =>
    cloth({ ...c, color: c.second }, necked(c, 252), c.second, true) +
    cloth(c, `${torso(c, 214)}C${c.neck} 270 24 300 0 306C-24 300 ${-c.neck} 270 ${-c.neck - 8} 214Z`) +
    `<path d="M${-c.neck - 44} 236C${-c.neck - 20} 290 -20 322 0 324S${c.neck + 20} 290 ${c.neck + 44} 236" fill="none" stroke="${lighter(c.color, 0.14)}" stroke-width="26" stroke-linecap="round"/><g stroke="${c.second}" stroke-width="7" stroke-linecap="round"><path d="M-34 318V420M34 318V404"/></g>`,
  // The outline leaves a slot 12 wide down the front, from 330 to the hem. The strip of 15 painted
  // over it hides the slot and carries the buttons.
  shirt: c =>
    `<path d="M${-c.neck - 10} 200L0 300L${c.neck + 10} 200L40 330H-40Z" fill="${c.second}"/>` +
    cloth(c, `${torso(c, 200)}L6 330V640H-6V330L${-c.neck - 8} 200Z`) +
    `<path d="M0 316V640" stroke="${darker(c.color, 0.22)}" stroke-width="15"/>${[390, 470, 550].map(y => `<circle cy="${y}" r="5.500" fill="${lighter(c.color, 0.6)}"/>`).join('')}${[1, -1].map(side => `<path transform="scale(${side} 1)" d="M${-c.neck - 12} 188L${-c.neck - 30} 226L-48 318L-2 314Z" fill="${lighter(c.color, 0.12)}" stroke="${darker(c.color, 0.3)}" stroke-width="4" stroke-linejoin="round"/>`).join('')}`,
  blazer: c => jacket(c, cloth({ ...c, color: c.second }, necked(c, 262), c.second, true)),
  // The blue is fixed, so the color of the clothes does not change the jacket; only the second
  // color shows, in the shirt beneath.
  denim: c =>
    jacket(c, cloth({ ...c, color: c.second }, necked(c, 258), c.second, true), '#4a6d96') +
    `<g stroke="#c9d6e6" stroke-width="2.500" stroke-dasharray="8 6" fill="none" opacity="0.7"><path d="M-${c.shoulders - 6} 340H-104M${c.shoulders - 6} 340H104"/></g>`,
  leather: c =>
    jacket(c, cloth({ ...c, color: c.second }, necked(c, 258), c.second, true), '#2a2430') +
    `<path d="M-${c.shoulders - 30} 290Q-120 272 -100 320M${c.shoulders - 30} 290Q120 272 100 320" stroke="#fff" stroke-width="6" fill="none" opacity="0.16" stroke-linecap="round"/>`,
  // Shirt, straps, bib, buttons: each hides the end of the one before. The straps run to 420, just
  // below the bib's upper edge at 410.
  dungarees: c =>
    cloth({ ...c, color: c.second }, necked(c, 256), c.second) +
    `<path d="M${-c.shoulders * 0.52} 234L-86 420M${c.shoulders * 0.52} 234L86 420" stroke="${c.color}" stroke-width="34"/>` +
    cloth(c, 'M-112 410H112L130 640H-130Z', c.color, true) +
    `<circle cx="-86" cy="424" r="11" fill="#f4c542"/><circle cx="86" cy="424" r="11" fill="#f4c542"/>`,
  raincoat: c =>
    cloth({ ...c, color: c.second }, necked(c, 248), c.second, true) +
    cloth(c, `${torso(c, 208)}L0 290L${-c.neck - 8} 208Z`) +
    `<path d="M0 290V640" stroke="${darker(c.color, 0.3)}" stroke-width="5"/>${[330, 420, 510].map(y => `<circle cx="18" cy="${y}" r="9" fill="${darker(c.color, 0.4)}"/>`).join('')}`,
} satisfies Record<string, (clothes: Clothes) => string>;

export type ClothesKind = keyof typeof kinds;

/** Neck, shoulders and what they wear. */
export function drawBody(clothes: Clothes): string {
  const { neck: n, skin, kind, color } = clothes;
  const shade = darker(skin, 0.34);
  // The back of the hood has to come before the neck, or it would cover it. The front of both
  // garments is drawn by their entries in kinds.
  const hood =
    kind === 'hoodie' || kind === 'raincoat'
      ? `<path d="M${-n - 74} 262C${-n - 66} 170 ${-n - 30} 140 0 140S${n + 66} 170 ${n + 74} 262Z" fill="${darker(color, 0.34)}"/>`
      : '';
  // Skin is drawn for the whole torso, as a tank or bare shoulders leave much of it open. It sits
  // 9 lower than the clothes' shoulder line, so that no rim of skin shows above a closed garment.
  // Neck, its shadow and the collarbones follow, and the clothes cover what they must.
  return `${hood}<path transform="translate(0 9)" d="${torso(clothes, 204)}Z" fill="${skin}"/><path d="M${-n} 60C${-n + 3} 150 ${-n - 2} 190 ${-n - 30} 232H${n + 30}C${n + 2} 190 ${n - 3} 150 ${n} 60Z" fill="${skin}"/>
<path d="M${-n} 60C${-n + 3} 140 ${-n} 180 ${-n - 14} 206C-20 222 24 206 ${n - 1} 164V60Z" fill="${shade}" opacity="0.5"/>
<g fill="none" stroke="${shade}" stroke-width="5" stroke-linecap="round" opacity="0.5"><path d="M-18 262Q-70 250 -126 270M18 262Q70 250 126 270M-10 250Q-6 268 0 270"/></g>
${kinds[kind](clothes)}`;
}
