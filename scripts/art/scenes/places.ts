/*
 * Paints venues, indoors and out, as SVG markup looked up by caption. Each function starts with a
 * wall, sky or shared view and adds furniture, people and lamps in front, because later markup
 * covers earlier markup. That order does real work here: at the noodle bar the shelf, the cooks,
 * the awning and then the counter are added in turn, so the counter can cover the cooks' lower
 * halves. Repeated parts such as bricks, bulbs, bowls and steps are computed from an index, which
 * ties their count to their spacing.
 */
import { company } from '../cast';
import { round, times } from '../paint';
import * as s from '../scenery';
import * as t from '../things';
import {
  type Scene,
  lit,
  tube,
  group,
  roofTerrace,
  waterTank,
  garden,
  longTable,
  bar,
  counter,
  observatory,
} from './views';

/**
 * The bakery wall has 70 bricks in rows of ten, odd rows shifted 60 to the left: index 13 is
 * column 3, row 1, at x 324 and y 98. Bricks are 116 by 74 on a grid of 128 by 90, and the
 * difference shows as mortar. The observatory's seven steps each reach 26 further on both sides
 * and sit 24 lower, but are 28 tall, so each overlaps the one before by 4 and no gap shows. The
 * rink's floor stripes all start at 600 by 470 and are 120 wide at the bottom, every 240, leaving
 * equal gaps.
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
    t.put(t.speaker, 190, 650, 1.7) +
    t.put(t.speaker, 1010, 650, 1.7) +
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
      // Squaring gives the planks perspective: they crowd together near the horizon and spread out
      // towards the viewer. Index 5 gives about 0.11, index 10 about 0.44 and index 14 about 0.87.
      // The divisor is the plank count, so k starts at 0 and stays below 1; if the count changes,
      // the divisor has to change with it.
      const k = (index / 15) ** 2;
      // Maps k onto the pier's length, from 396, just below its far end at 392, towards the bottom
      // of the picture at 800. Index 10 lands near 576 and the last plank near 748, so none falls
      // outside the pier.
      const y = 396 + k * 404;
      // The ends move outwards with the pier's own edges. At index 10 the plank runs from 452 to
      // 748, where the pier is about 451 to 749 wide. Thickness grows with the same k, from 2 at
      // the far end to 6 at index 10. The posts that follow use similar formulas with their own k
      // values: 0.55 puts the left one at x 416, y 620, and 96 high. Reshaping the pier means
      // adjusting both sets.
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
    t.put(t.mirrorBall, 600, 130, 1.4) +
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
