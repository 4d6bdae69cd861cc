/*
 * Draws a face as SVG markup around a middle line at x 0. drawFace computes the outline once, uses
 * it both as fill and as clip path, then lays nose, mouth, eyes and brows over it. A turn is
 * suggested by shifting features by different amounts, from 9 units for the chin to 20 for the
 * nose, so what stands out further moves more. Features on the side looked towards also get
 * narrower.
 */
import { darker, freshId, mix } from './paint';

export interface Face {
  /** Names the outline, so that a beard can follow it. */
  id: string;
  skin: string;
  /**
   * Tints the brows and the lines around the eyes.
   */
  hairColor: string;
  /** Width of cheeks, jaw and chin. */
  shape: [cheek: number, jaw: number, chin: number, length: number];
  /** From -1 to 1: where they look. */
  turn: number;
  eyes: 'open' | 'laughing' | 'soft';
  iris: string;
  mouth: 'smile' | 'laugh' | 'calm' | 'grin';
  lips?: string;
  lashes: boolean;
  brow: number;
  freckles?: boolean;
  almond?: boolean;
  /** How wide the nose and how full the lips are; 1 is usual. */
  nose: number;
  fullness: number;
}

/**
 * Runs from the crown down the right side, round the chin and up the left. The chin shifts by the
 * full x, the jaw by 0.6 of it, the crown by half and the cheeks not at all, which bends the face
 * towards the turn. With a cheek of 100 and turn 1 the edges lie at 97 and -103. The fourth shape
 * number is the y of the chin, not a height.
 */
function headPath({ shape: [cheek, jaw, chin, length], turn }: Face): string {
  const x = turn * 9;
  const [l, r] = [1 + turn * 0.03, 1 - turn * 0.03];
  return `M${x * 0.5} -165C${78 * r} -165 ${cheek * r} -112 ${cheek * r} -18C${cheek * r} 42 ${(jaw + 9) * r + x * 0.6} 78 ${jaw * r + x * 0.6} 104C${(jaw - 13) * r + x} 138 ${chin + 13 + x} ${length} ${x} ${length}C${-chin - 13 + x} ${length} ${-(jaw - 13) * l + x} 138 ${-jaw * l + x * 0.6} 104C${-(jaw + 9) * l + x * 0.6} 78 ${-cheek * l} 42 ${-cheek * l} -18C${-cheek * l} -112 ${-78 * l} -165 ${x * 0.5} -165Z`;
}

function eye(face: Face, side: 1 | -1): string {
  const { turn, skin, iris, lashes, eyes, hairColor, almond } = face;
  const near = 1 - side * turn * 0.08;
  const x = side * 50 + turn * 13;
  const line = darker(mix(hairColor, '#2b1a1a', 0.6), 0.35);
  // The eye is drawn once with its outer corner at positive x and mirrored for the left. The
  // rotation therefore lifts the outer corner of both almond eyes.
  const place = `<g transform="translate(${x} 4) scale(${side * near * 1.1} 1.12) rotate(${almond ? -5 : 0})">`;
  // Laughing eyes are closed arcs without iris or clip path, so they leave before an id is drawn.
  if (eyes === 'laughing')
    return `${place}<path d="M-24 5Q-2 -20 25 4" fill="none" stroke="${line}" stroke-width="7.5" stroke-linecap="round"/>${lashes ? `<path d="M21 0l10 -6M25 5l10 -1" stroke="${line}" stroke-width="4" stroke-linecap="round"/>` : ''}<path d="M-17 14Q0 8 18 13" fill="none" stroke="${darker(skin, 0.3)}" stroke-width="2.5" stroke-linecap="round" opacity="0.6"/></g>`;
  // Scales the height of the lids. Soft and almond multiply: 0.82 × 0.74 is about 0.61.
  const open = (eyes === 'soft' ? 0.82 : 1) * (almond ? 0.74 : 1);
  const white = `M-25 6C-17 ${-13 * open} 8 ${-20 * open} 26 -4C20 11 -8 16 -25 6Z`;
  // Both eyes end up in one document, so their clip paths need different ids; a shared one would
  // tie both irises to the same outline.
  const clip = freshId();
  // Multiplying by side cancels the mirroring, so both irises move the same way on screen. At turn
  // 1 the left eye gets -5, which its negative scale turns back into 5 to the right. The
  // highlight's side * 4 works alike.
  const gaze = side * turn * 5;
  return `${place}
<clipPath id="${clip}"><path d="${white}"/></clipPath>
<path d="${white}" fill="#fffaf5"/>
<g clip-path="url(#${clip})">
<circle cx="${1 + gaze}" cy="-2" r="14" fill="${darker(iris, 0.35)}"/><circle cx="${1 + gaze}" cy="0" r="11" fill="${iris}"/><circle cx="${1 + gaze}" cy="-2" r="6.5" fill="#140c12"/>
<path d="M-30 -26H32V-5C8 -18 -14 -10 -30 6Z" fill="${darker(skin, 0.5)}" opacity="0.28"/>
</g>
<circle cx="${1 + gaze + side * 4}" cy="-7" r="3.6" fill="#fff"/>
<path d="M-26 7C-17 ${-14 * open} 8 ${-22 * open} ${lashes ? '33 -9' : '27 -4'}C10 ${-14 * open} -14 ${-9 * open} -26 7Z" fill="${line}" stroke="${line}" stroke-width="${lashes ? 3 : 2.4}" stroke-linejoin="round"/>
<path d="M-19 ${-15 * open}Q2 ${-30 * open} 25 ${-16 * open}" fill="none" stroke="${darker(skin, 0.42)}" stroke-width="2.6" stroke-linecap="round" opacity="0.55"/>
<path d="M-10 13Q8 14 21 4" fill="none" stroke="${darker(skin, 0.4)}" stroke-width="2.2" stroke-linecap="round" opacity="0.5"/>
</g>`;
}

function brow(face: Face, side: 1 | -1): string {
  const x = side * 51 + face.turn * 12;
  const color = darker(face.hairColor, 0.3);
  // Thickens the inner end, which is 3 + t / 2 deep: 3 at 0, 5 at 4. The outer tip stays put.
  const t = face.brow;
  return `<path transform="translate(${x} -36) scale(${side * (1 - side * face.turn * 0.08)} 1)" fill="${color}" d="M-28 ${4 + t / 2}C-14 ${-7 - t / 2} 8 -12 31 0C10 ${-4 + t / 3} -10 ${1 + t / 2} -27 ${7 + t}Q-31 ${7 + t} -28 ${4 + t / 2}Z"/>`;
}

function nose({ turn, skin, nose: width }: Face): string {
  const x = turn * 20;
  const shade = darker(skin, 0.3);
  // Puts the shadow on the side turned away; a face looking straight ahead gets it on the left.
  // drawFace uses the same test, so nose and cheek shadows agree.
  const side = turn >= 0 ? -1 : 1;
  return `<g transform="translate(${x} 0) scale(${width} 1)">
<path d="M${side * 7} -8C${side * 13} 22 ${side * 20} 42 ${side * 21} 54C${side * 16} 64 ${side * 6} 64 0 64C${side * 8} 50 ${side * 4} 18 ${side * 7} -8Z" fill="${shade}" opacity="0.4"/>
<path d="M-19 54Q-15 62 -8 60Q0 67 8 60Q15 62 19 54" fill="none" stroke="${darker(skin, 0.45)}" stroke-width="3.4" stroke-linecap="round" stroke-linejoin="round"/>
<ellipse cx="${-side * 3}" cy="46" rx="5" ry="7" fill="${mix(skin, '#ffe6c8', 0.5)}" opacity="0.6"/></g>`;
}

function mouth({ turn, mouth: kind, lips, skin, fullness }: Face): string {
  const x = turn * 17;
  const color = lips ?? mix(skin, '#a8323e', 0.42);
  const dark = darker(mix(color, '#5a1020', 0.5), 0.3);
  // Fullness mostly stretches the height: 1.5 gives 1.02 across and 1.5 down. Dimples and chin
  // shade lie inside this group and stretch along.
  const place = `<g transform="translate(${x} 103) scale(${0.96 + fullness * 0.04} ${fullness})" stroke-linecap="round" stroke-linejoin="round">`;
  const dimples = `<path d="M-47 -9q-5 5 -3 11M47 -9q5 5 3 11" fill="none" stroke="${darker(skin, 0.4)}" stroke-width="2.6" opacity="0.6"/>`;
  const chinShade = `<path d="M-14 38Q0 43 14 38" fill="none" stroke="${darker(skin, 0.3)}" stroke-width="4" opacity="0.35"/>`;
  if (kind === 'laugh' || kind === 'grin') {
    // Sets how far the mouth opens. A laugh puts the lower lip's edge at 42 and the opening's at
    // 34, leaving 8 of lip visible; the tongue, centred on 36, shows just its top.
    const depth = kind === 'laugh' ? 36 : 24;
    const clip = freshId();
    return `${place}<path d="M-44 -8C-26 -13 -12 -12 0 -8C12 -12 26 -13 44 -8C36 ${depth - 2} 16 ${depth + 6} 0 ${depth + 6}S-36 ${depth - 2} -44 -8Z" fill="${color}"/>
<clipPath id="${clip}"><path d="M-37 -4Q0 3 37 -4C29 ${depth - 8} 14 ${depth - 2} 0 ${depth - 2}S-29 ${depth - 8} -37 -4Z"/></clipPath>
<g clip-path="url(#${clip})"><path d="M-45 -12H45V50H-45Z" fill="#5a1424"/><path d="M-45 -12H45V${kind === 'laugh' ? 6 : 3}Q0 ${kind === 'laugh' ? 22 : 20} -45 ${kind === 'laugh' ? 6 : 3}Z" fill="#fffdf8"/><ellipse cx="0" cy="${depth}" rx="17" ry="9" fill="#e2586c"/></g>${dimples}${chinShade}</g>`;
  }
  const isSmile = kind === 'smile';
  // Raises the corners above the middle of the lips. The top strings hold control points up to the
  // last curve's end point, which the path adds itself.
  const lift = isSmile ? 12 : 3;
  const top = isSmile ? 'C-24 -4 -11 -11 0 -5C11 -11 24 -4' : 'C-20 -9 -8 -13 0 -8C8 -13 20 -9';
  return `${place}<path d="M-35 ${-lift}${top} 35 ${-lift}C22 4 10 5 0 5S-22 4 -35 ${-lift}Z" fill="${darker(color, 0.14)}"/>
<path d="M-28 ${-lift / 2}C-18 3 -10 5 0 5S18 3 28 ${-lift / 2}C19 16 11 21 0 21S-19 16 -28 ${-lift / 2}Z" fill="${color}"/>
<path d="M-37 ${-lift - 1}C-22 4 -10 5 0 5S22 4 37 ${-lift - 1}" fill="none" stroke="${dark}" stroke-width="3"/>
<path d="M-10 13Q0 16 10 13" fill="none" stroke="#fff" stroke-width="3.5" opacity="0.35"/>${isSmile ? dimples : ''}${chinShade}</g>`;
}

/** The face from forehead to chin; hair and beard come on top. */
export function drawFace(face: Face): string {
  const { skin, turn } = face;
  const side = turn >= 0 ? -1 : 1;
  const shape = headPath(face);
  const blush = mix(skin, '#f5424a', 0.45);
  // Dark skin shines warm where fair skin pales.
  const shine = mix(skin, '#ffd2a0', 0.4);
  // Slides against the turn by 4, so the ear on the side looked towards slips behind the cheek and
  // the other comes out.
  const ear = (s: 1 | -1) =>
    `<g transform="translate(${s * (face.shape[0] - 2) * (1 - s * turn * 0.03) - turn * 4} 18) scale(${s} 1)"><path d="M-6 -30C12 -40 24 -26 19 -4C16 12 8 28 -6 26Z" fill="${darker(skin, 0.1)}"/><path d="M2 -20C13 -22 13 -8 7 4" fill="none" stroke="${darker(skin, 0.4)}" stroke-width="3.500" stroke-linecap="round" opacity="0.6"/></g>`;
  // Ears come first so that the head covers their inner edge, and brows last. The side shadow and
  // blush overrun the outline on purpose of shape and are cut by the clip path. The enclosing SVG
  // must define a filter with the id soft.
  return `${ear(1)}${ear(-1)}
<clipPath id="${face.id}"><path d="${shape}"/></clipPath>
<path d="${shape}" fill="${skin}"/>
<g clip-path="url(#${face.id})">
<path d="M${side * 170} -200H${side * 62}C${side * 104} -90 ${side * 76} 10 ${side * 84} 52C${side * 80} 110 ${side * 52} 132 ${side * 20} 170L${side * 40} 200H${side * 170}Z" fill="${darker(skin, 0.32)}" opacity="0.42"/>
<g filter="url(#soft)"><ellipse cx="${-66 + turn * 14}" cy="56" rx="30" ry="20" fill="${blush}" opacity="0.42"/><ellipse cx="${66 + turn * 14}" cy="56" rx="30" ry="20" fill="${blush}" opacity="0.42"/><ellipse cx="${-side * 30}" cy="-70" rx="56" ry="40" fill="${shine}" opacity="0.4"/></g>
</g>
${
  face.freckles
    ? [
        [-74, 40],
        [-62, 48],
        [-50, 42],
        [-58, 34],
        [-40, 52],
        [40, 50],
        [52, 42],
        [62, 50],
        [74, 42],
        [60, 34],
        [-4, 34],
        [8, 38],
      ]
        .map(
          ([x, y]) =>
            `<circle cx="${x + turn * 15}" cy="${y}" r="2.4" fill="${darker(mix(skin, '#b5562e', 0.5), 0.15)}" opacity="0.6"/>`,
        )
        .join('')
    : ''
}
${nose(face)}${mouth(face)}${eye(face, 1)}${eye(face, -1)}${brow(face, 1)}${brow(face, -1)}`;
}
