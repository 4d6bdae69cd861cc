/*
 * Draws festival scenes as SVG strings, keyed by caption and layered from back to front. Most
 * entries are a single chain of joined strings; the house of rooms and the drying prints first
 * prepare repeated pieces, then insert them at the right depth. Shared views supply whole
 * settings, while the scenery, thing and figure helpers add the details. Chance is passed through
 * the calls as one object, so the order in which pieces are built can matter as well as the order
 * in which they are painted.
 */
import { ZEPHORA_COLORS } from '../../../app/foundation/theme';
import { company } from '../cast';
import { somebody } from '../figure';
import { times } from '../paint';
import * as s from '../scenery';
import * as t from '../things';
import {
  type Scene,
  DISCO,
  lit,
  soft,
  group,
  stage,
  duskWater,
  shore,
  roofTerrace,
  waterTank,
  garden,
  still,
  lanternLake,
} from './views';

/**
 * The steel flower has ten petals turned by 36 degrees each, and the even count lets its two pinks
 * alternate all the way round. Petals start 30 units from the centre, so the yellow disc of radius
 * 50, drawn later, hides their roots. In the swimming scene three waves start at y 546, 616 and
 * 686 and come after the company, so the water covers the lower part of the figures. Each crest
 * joins 12 curves of 100 units to span the 1200 width, with the sign of the 16 flipping to make it
 * rise and fall.
 */
export const festivals: Record<string, Scene> = {
  'A lake at night, a floating stage and hundreds of paper lanterns': lanternLake,
  'A house of twelve rooms under a huge moon, people dancing in every window': (frame, chance) => {
    // Serves both the twelve rooms and the two strings of lights. The room formula below counts on
    // exactly six entries.
    const colors = ['#ff4f9a', '#ffd836', '#3ff0ec', '#7df05a', '#ff8f5e', '#b58cff'];
    // Built before the returned chain starts, so the dancers use chance ahead of the stars, ridge
    // and crowd, although they are painted after the stars.
    const rooms = times(12, index => {
      // Lays the rooms out in three rows of four. Index 5 is column 1, row 1, which gives x 470
      // and y 398. Rooms are 100 by 112, so the steps of 140 and 148 leave 40 units of wall
      // between columns and 36 between rows.
      const [x, y] = [330 + (index % 4) * 140, 250 + Math.floor(index / 4) * 148];
      // Five shares no factor with six, so all six colours appear before one repeats: 0, 5, 4, 3,
      // 2, 1. A room also differs from the one below it, since four places further on moves the
      // colour by 20 modulo 6, which is 2.
      const color = colors[(index * 5) % 6];
      // The two figures are placed at y + 122 and y + 124, below the room's lower edge at y + 112,
      // and the clip cuts off what hangs out. Each clip id carries the index because ids must be
      // unique within a document, or dancers would be clipped to another room. The outline comes
      // last and covers the cut edges. The second pose is two places on, so a pair never shares a
      // pose index.
      return `${s.glow(x + 50, y + 55, 110, color, 0.5)}<path d="M${x} ${y}h100v112h-100Z" fill="${color}"/><g clip-path="url(#room${index})">${somebody(chance, x + 32, y + 122, 88, DISCO[index % 5])}${somebody(chance, x + 70, y + 124, 84, DISCO[(index + 2) % 5])}</g><clipPath id="room${index}"><path d="M${x} ${y}h100v112h-100Z"/></clipPath><path d="M${x} ${y}h100v112h-100Z" fill="none" stroke="#2a1c4a" stroke-width="8"/>`;
    });
    // The moon precedes the house so that the roof can overlap it, and the rooms follow the house
    // because its solid body would otherwise hide them. The ridge and crowd come later still and
    // stand in front of the walls.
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
      // One position for each of the seven trunks; raising the count without extending the list
      // would put NaN into the paths. The jump from 330 to 800 leaves a clearing for the singers.
      const x = [10, 170, 330, 800, 930, 1060, 1180][index];
      // Drawn once per trunk and reused, so bark lines and highlight keep to the same trunk shape.
      const width = chance.between(66, 104);
      // The trunk flares from half a width either side at the top to three quarters at the bottom:
      // with x 800 and width 80 it goes from 760–840 to 740–860. The pale strip shares the right
      // edge, 840 to 860, so both paths must change together.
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
    t.put(t.speaker, 100, 690, 1.3) +
    lit(group(chance, 7, [210, 1080], 690, 230, DISCO)) +
    s.crowd(frame, chance, 740, 1, '#1a1236', '#ffb98a', 0.5),
  'A film camera below prints that hang to dry in red light': frame => {
    // Draws a 200 by 200 picture and shrinks it to 84 by 80. The three colours are used in order
    // for background, disc and foreground wave. The index moves the disc 18 units to the right
    // each time, from 60 to 132, so the prints differ in more than colour.
    const mini = (colors: string[], index: number) =>
      `<g transform="scale(0.42 0.4)"><path d="M0 0H200V200H0Z" fill="${colors[0]}"/><circle cx="${60 + index * 18}" cy="70" r="34" fill="${colors[1]}"/><path d="M0 130Q60 80 110 130T200 120V200H0Z" fill="${colors[2]}"/></g>`;
    // One set of three colours per print. The number of sets decides the number of prints, and the
    // parameter of the same name inside mini hides this list there.
    const colors = [
      ['#8fc9e6', '#fff3b0', '#4f8a4b'],
      ['#ffb08a', '#fff', '#7a4a8a'],
      ['#2a2468', '#ffd836', '#14123a'],
      ['#f7c9d9', '#f50057', '#8a5a7a'],
      ['#bfe6d0', '#ff8f5e', '#2f7a62'],
    ];
    // Prints hang 215 units apart, from x 170 to 1030. Their drops follow the sagging line, which
    // is why the middle one is lowest, at y 172 against 146 and 144 at the ends. The drop and tilt
    // lists are read by index and need an entry for every colour set. The line is painted before
    // the prints, so they lie over it.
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
    t.put(t.mirrorBall, 600, 150, 1.8) +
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
