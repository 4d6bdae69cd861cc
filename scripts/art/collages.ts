/*
 * Builds SVG pictures that show the app at work: four tilted phones with made-up screens, and the
 * mascots among friends. Small helpers return pieces of markup, which each picture joins in the
 * order they should cover one another. Photos are read from disk and written into the picture as
 * base64, so it needs no image files beside it. The pictures are functions, so nothing is read
 * before one is called, and the paths expect the project's root as working directory.
 */
import { readFileSync } from 'node:fs';

import {
  ZEPHORA_BLUE,
  ZEPHORA_COLORS,
  ZEPHORA_GREEN,
  ZEPHORA_PINK,
  ZEPHORA_YELLOW,
} from '../../app/foundation/theme';
import { dice, freshId, round, times } from './paint';

/**
 * The phone's screen within a picture of 300 by 376. Mockups use the same coordinates, not ones
 * relative to the screen: it spans 58 to 242 across and 16 to 356 down. Their cards run from 66 to
 * 234, which leaves 8 on either side.
 */
const SCREEN = { x: 58, y: 16, width: 184, height: 340 };

type Box = [x: number, y: number, width: number, height: number];

/** A photo of the sample world, cropped to its frame. */
function photo(name: string, [x, y, width, height]: Box, radius = 8): string {
  // A name without a file throws here, so a picture is never made with a hole in it.
  const data = readFileSync(`server/seeds/media/${name}.jpg`, 'base64');
  const clip = freshId();
  // Slice fills the whole box and cuts what is left over, evenly on both sides, so a box may have
  // any proportions.
  return `<clipPath id="${clip}"><rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${radius}"/></clipPath><image clip-path="url(#${clip})" x="${x}" y="${y}" width="${width}" height="${height}" preserveAspectRatio="xMidYMid slice" href="data:image/jpeg;base64,${data}"/>`;
}

/** Shows face and hair of a portrait. */
function face(number: number, x: number, y: number, size: number, ring = ''): string {
  // Numbers are padded to two digits as in the files' names: 4 reads people-04.
  const data = readFileSync(`server/seeds/media/people-${String(number).padStart(2, '0')}.jpg`, 'base64');
  const clip = freshId();
  // The photo is drawn larger than the circle and shifted up, so the circle shows the head rather
  // than the whole portrait. At size 26 it is 35.1 wide, begins 4.55 further left and 5.72 higher,
  // and the circle cuts off the rest.
  const width = size * 1.35;
  // Without a ring this stays an empty string and adds nothing. The ring lies outside the circle,
  // so leave about 3 around the face for it.
  const edge =
    ring &&
    `<circle cx="${x + size / 2}" cy="${y + size / 2}" r="${size / 2 + 2}" fill="none" stroke="${ring}" stroke-width="2.5"/>`;
  return `<clipPath id="${clip}"><circle cx="${x + size / 2}" cy="${y + size / 2}" r="${size / 2}"/></clipPath><image clip-path="url(#${clip})" x="${round(x - (width - size) / 2)}" y="${round(y - size * 0.22)}" width="${round(width)}" height="${round(width * 1.25)}" href="data:image/jpeg;base64,${data}"/>${edge}`;
}

/**
 * The words become markup as they are, so an ampersand or a "less than" sign must come as an
 * entity. y is the line the letters stand on, not their top.
 */
const text = (words: string, x: number, y: number, size: number, color = '#fff', anchor = 'start') =>
  `<text x="${x}" y="${y}" font-size="${size}" fill="${color}" text-anchor="${anchor}" font-family="Dosis" font-weight="600">${words}</text>`;
/**
 * Grey bars stand for text nobody needs to read, one for each width, 8 apart.
 */
const lines = (x: number, y: number, widths: number[]) =>
  widths
    .map(
      (width, index) =>
        `<rect x="${x}" y="${y + index * 8}" width="${width}" height="4" rx="2" fill="#fff" opacity="0.45"/>`,
    )
    .join('');

/**
 * Both shapes are drawn around 0,0, so that scale and rotate keep them where translate has put
 * them.
 */
const heart = 'M0 3C-9 -5 -5 -12 0 -7C5 -12 9 -5 0 3Z';
const star = 'M0 -9L2.300 -2.300L9 0L2.300 2.300L0 9L-2.300 2.300L-9 0L-2.300 -2.300Z';

/**
 * Even pieces fall on the left, from 6 to 46, odd ones on the right, from 254 to 294, so the
 * upright phone between them stays clear. Each is turned about its own corner, and colors repeat
 * in order.
 */
const confetti = (seed: number, colors: readonly string[]) => {
  const chance = dice(seed);
  return times(16, index => {
    const [x, y] = [round(chance.between(6, 46) + (index % 2) * 248), round(chance.between(10, 330))];
    return `<rect x="${x}" y="${y}" width="9" height="4.500" rx="2" fill="${colors[index % colors.length]}" transform="rotate(${round(chance.between(-40, 40))} ${x} ${y})"/>`;
  }).join('');
};

/**
 * The screen's content is cut to the rounded screen and tilts with the phone; what is around comes
 * after that group, so it stays upright and may overlap the edge. The tilt turns about 150,188,
 * the middle of the picture. Mockups use the gradient by its id, fade, to darken photos under
 * white text, so renaming it here would break them.
 */
function phone(screen: string, around: string, tilt: number): string {
  const { x, y, width, height } = SCREEN;
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 300 376">
<clipPath id="screen"><rect x="${x}" y="${y}" width="${width}" height="${height}" rx="22"/></clipPath>
<linearGradient id="fade" x1="0" y1="0" x2="0" y2="1"><stop offset="0.45" stop-color="#000" stop-opacity="0"/><stop offset="1" stop-color="#000" stop-opacity="0.85"/></linearGradient>
<g transform="rotate(${tilt} 150 188)">
<rect x="${x - 4}" y="${y - 2}" width="${width + 16}" height="${height + 16}" rx="28" fill="#000" opacity="0.18"/>
<rect x="${x - 8}" y="${y - 8}" width="${width + 16}" height="${height + 16}" rx="30" fill="#17151f"/>
<g clip-path="url(#screen)"><rect x="${x}" y="${y}" width="${width}" height="${height}" fill="#0c0c0d"/>${screen}</g>
<rect x="126" y="22" width="48" height="10" rx="5" fill="#17151f"/></g>${around}</svg>`;
}

/** Something that leaves the phone: a message, a reaction. */
const bubble = (x: number, y: number, width: number, color: string, content: string, side: 1 | -1 = 1) =>
  `<g transform="translate(${x} ${y})"><path d="M${side > 0 ? 14 : width - 14} 28l${side * -7} 15l${side * 22} -13Z" fill="${color}"/><rect width="${width}" height="34" rx="17" fill="${color}"/>${content}</g>`;

/** The mascot and his friend between people who know one another. */
function okoContacts(): string {
  // Each row is the person's number, then x, y and size of the face.
  const people = [
    [6, 18, 26, 62],
    [7, 242, 14, 68],
    [12, 8, 148, 56],
    [36, 262, 140, 58],
    [25, 60, 222, 50],
    [59, 220, 226, 52],
  ] as const;
  const [oko, friend] = [
    [120, 180],
    [212, 190],
  ];
  // Threads run from the middle of each face, by turns to the mascot and to his friend: the first,
  // at 18,26 with size 62, starts at 49,57 and ends at 120,180. Thread and ring take the same
  // color by index, and the fifth person starts the four colors over.
  const threads = people.map(([, x, y, size], index) => {
    const [toX, toY] = index % 2 ? friend : oko;
    return `<path d="M${x + size / 2} ${y + size / 2}Q165 ${y} ${toX} ${toY}" fill="none" stroke="${ZEPHORA_COLORS[index % 4]}" stroke-width="3.500" stroke-dasharray="1 9" stroke-linecap="round"/>`;
  });
  // The drawing becomes an SVG within the SVG, placed by the attributes added to its first tag.
  // That tag must begin with "<svg " exactly; otherwise nothing is replaced and the mascots lose
  // their place and size.
  const mascots = readFileSync('assets/art/mascots.svg', 'utf8').replace(
    '<svg ',
    '<svg x="52" y="70" width="226" height="177" ',
  );
  // Threads come first, so that mascots and faces hide their ends.
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 330 300">${threads.join('')}${mascots}${people.map(([person, x, y, size], index) => face(person, x, y, size, ZEPHORA_COLORS[index % 4])).join('')}<path d="${heart}" transform="translate(165 44) scale(2.600)" fill="${ZEPHORA_PINK}"/></svg>`;
}

/** Pictures put together from photos: little phones that show what the app does, and friends. */
export const collages: Record<string, () => string> = {
  okoContacts,
  // The second post reaches down to 406 and is cut at the screen's end, 356, like a feed that goes
  // on. A bubble with side -1 has its tail on the right.
  forumMockup: () =>
    phone(
      `${photo('festivals-01', [58, 16, 184, 92], 0)}<rect x="58" y="16" width="184" height="92" fill="url(#fade)"/>${text('Lanternfall', 70, 98, 18)}
<rect x="66" y="118" width="168" height="150" rx="12" fill="#1f222a"/>${face(4, 74, 126, 26)}${text('Juno', 107, 137, 11)}${lines(107, 143, [70])}${photo('posts-03', [74, 160, 152, 78])}
<path d="${heart}" transform="translate(84 254) scale(1.200)" fill="${ZEPHORA_PINK}"/>${text('48', 96, 257, 10)}${lines(122, 250, [40])}
<rect x="66" y="276" width="168" height="130" rx="12" fill="#1f222a"/>${face(3, 74, 284, 26)}${text('Noor', 107, 295, 11)}${lines(107, 301, [90])}${photo('posts-04', [74, 318, 152, 90])}`,
      `${bubble(196, 108, 96, '#fff', `${face(1, 5, 4, 26)}${text('I’m in!', 37, 22, 14, '#17151f')}`, -1)}${bubble(6, 218, 88, ZEPHORA_YELLOW, `${face(7, 5, 4, 26)}${text('Me too', 36, 22, 13, '#17151f')}`)}
<path d="${heart}" transform="translate(268 70) scale(2.400) rotate(12)" fill="#fff"/><path d="${heart}" transform="translate(30 180) scale(1.800) rotate(-14)" fill="#fff"/><path d="${star}" transform="translate(32 66) scale(1.300)" fill="${ZEPHORA_YELLOW}"/><path d="${star}" transform="translate(270 280) scale(1.200)" fill="${ZEPHORA_YELLOW}"/>`,
      -3,
    ),
  // Cards are 102 high and start every 110: at 66, 176 and 286, so the last is cut off by the
  // screen. Guests are 20 wide but 14 apart; they overlap, and the dark ring keeps them apart.
  eventsMockup: () =>
    phone(
      `${text('This week', 70, 56, 17)}${(
        [
          ['events-01', 'Rooftop Season Opening', 'FRI', ZEPHORA_PINK, [27, 22, 5]],
          ['events-06', 'Roller Disco', 'SAT', ZEPHORA_BLUE, [44, 46, 14]],
          ['events-08', 'Ridge Street Party', 'SUN', ZEPHORA_GREEN, [59, 49, 1]],
        ] as const
      )
        .map(([picture, name, day, color, guests], index) => {
          const y = 66 + index * 110;
          return `${photo(picture, [66, y, 168, 102], 12)}<rect x="66" y="${y}" width="168" height="102" rx="12" fill="url(#fade)"/><rect x="73" y="${y + 7}" width="32" height="17" rx="8.500" fill="${color}"/>${text(day, 89, y + 19.5, 10.5, '#fff', 'middle')}${text(name, 75, y + 90, 12.5)}${guests.map((guest, place) => face(guest, 176 + place * 14, y + 7, 20, '#0c0c0d')).join('')}`;
        })
        .join('')}`,
      `<g transform="translate(18 92) rotate(-12)"><path d="M0 0H66V12a7 7 0 0 0 0 14V38H0V26a7 7 0 0 0 0 -14Z" fill="${ZEPHORA_PINK}"/><path d="M46 4V34" stroke="#fff" stroke-width="2" stroke-dasharray="3 3"/><path d="${star}" transform="translate(23 19) scale(1.200)" fill="#fff"/></g>
<g transform="translate(236 196) rotate(9)"><rect width="50" height="50" rx="9" fill="#fff"/><path d="M0 16V9a9 9 0 0 1 9 -9H41a9 9 0 0 1 9 9V16Z" fill="${ZEPHORA_BLUE}"/><path d="M13 -5v10M37 -5v10" stroke="#17151f" stroke-width="4" stroke-linecap="round"/><path d="${heart}" transform="translate(25 37) scale(1.900)" fill="${ZEPHORA_PINK}"/></g>
<path d="${star}" transform="translate(270 80) scale(1.700)" fill="#fff"/><path d="${star}" transform="translate(28 250) scale(1.500)" fill="#fff"/>`,
      3,
    ),
  // The two small cards place their photos from their own corner, as the group around them is
  // already moved and turned: 4 from each edge of a card 58 wide leaves 50.
  swipeMockup: () =>
    phone(
      `${photo('people-06', [66, 44, 168, 244], 16)}<rect x="66" y="44" width="168" height="244" rx="16" fill="url(#fade)"/>${text('Ines, 27', 78, 258, 21)}${text('Surfs badly, laughs loudly.', 78, 275, 11.5)}
<circle cx="112" cy="321" r="23" fill="#2a2d36"/><path d="M104 313l16 16M120 313l-16 16" stroke="#fff" stroke-width="4.500" stroke-linecap="round"/><circle cx="188" cy="321" r="23" fill="${ZEPHORA_PINK}"/><path d="${heart}" transform="translate(188 327) scale(2)" fill="#fff"/>`,
      `${bubble(204, 76, 76, ZEPHORA_PINK, text('Hey!', 38, 24, 20, '#fff', 'middle'), -1)}
<g transform="translate(4 130) rotate(-11)"><rect width="58" height="76" rx="10" fill="#fff"/>${photo('people-37', [4, 4, 50, 68], 7)}</g><g transform="translate(240 182) rotate(10)"><rect width="58" height="76" rx="10" fill="#fff"/>${photo('people-26', [4, 4, 50, 68], 7)}</g>
<path d="${heart}" transform="translate(34 96) scale(2.200) rotate(-12)" fill="${ZEPHORA_PINK}"/><path d="${heart}" transform="translate(268 158) scale(1.500) rotate(14)" fill="${ZEPHORA_PINK}"/><path d="${star}" transform="translate(30 262) scale(1.400)" fill="#fff"/>`,
      -2,
    ),
  // Messages of others stand on the left with a face and a dark ground. Those in blue have no face
  // and end at 234 on the right, so a longer text needs a smaller x as well as a larger width. The
  // three faces in the header return around the phone, where a fourth joins them.
  groupMockup: () =>
    phone(
      `${[59, 12, 31].map((person, index) => face(person, 66 + index * 15, 38, 24, '#0c0c0d')).join('')}${text('Rooftop dancers', 126, 55, 13)}
${(
  [
    [22, 'Doors at 9!', '#2a2d36', 82],
    [27, 'Soft shoes on', '#2a2d36', 92],
  ] as const
)
  .map(
    ([person, words, color, width], index) =>
      `${face(person, 66, 78 + index * 38, 24)}<rect x="96" y="${78 + index * 38}" width="${width}" height="27" rx="13.500" fill="${color}"/>${text(words, 106, 96 + index * 38, 12.5)}`,
  )
  .join('')}
<rect x="118" y="156" width="116" height="27" rx="13.500" fill="#5857d9"/>${text('Save me a corner', 128, 174, 12.5)}
${face(38, 66, 192, 24)}${photo('festivals-10', [96, 192, 128, 80], 14)}
<rect x="146" y="279" width="88" height="27" rx="13.500" fill="#5857d9"/>${text('On my way!', 156, 297, 12.5)}
<rect x="66" y="315" width="168" height="30" rx="15" fill="#1f222a"/>${lines(80, 328, [60])}<circle cx="219" cy="330" r="11" fill="${ZEPHORA_BLUE}"/><path d="M214 330h9M219 325.500l4.500 4.500l-4.500 4.500" stroke="#000" stroke-width="2" fill="none" stroke-linecap="round"/>`,
      `${confetti(4, [ZEPHORA_YELLOW, '#fff', ZEPHORA_BLUE])}${face(59, 12, 120, 46, '#fff')}${face(7, 244, 84, 46, '#fff')}${face(12, 246, 238, 42, '#fff')}${face(31, 10, 258, 42, '#fff')}`,
      2,
    ),
};
