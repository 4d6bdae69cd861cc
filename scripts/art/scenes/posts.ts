/*
 * Draws square pictures as strings of SVG markup, each stored under the caption it illustrates. A
 * scene takes the frame and the dice, calls helpers for sky, ground, objects and people, and joins
 * their markup with plus signs. SVG paints in document order, so the order of the terms is the
 * depth of the picture: what comes later covers what came before. Much of the artwork is written
 * in fixed units from 0 to 1000, while the helpers that take the frame get its size from there.
 * Five captions point straight at ready scenes from the views module and add nothing of their own.
 */
import { ZEPHORA_COLORS } from '../../../app/foundation/theme';
import { company } from '../cast';
import { somebody } from '../figure';
import { dice, round, times } from '../paint';
import * as s from '../scenery';
import * as t from '../things';
import {
  type Scene,
  lit,
  tube,
  group,
  table,
  stage,
  duskWater,
  shore,
  curtain,
  still,
  lanternLake,
  beachMorning,
  crafts,
  streetParty,
  wall,
  camp,
} from './views';

/**
 * The caption is the lookup key, so its spelling and punctuation count, and the string index type
 * means the compiler accepts a wrong caption. Scenes that need no dice leave the parameter out,
 * which still fits the Scene type. Depth often comes from a formula: in the jacaranda street a
 * tree with k = 1 stands at y 940 and is 780 high, while k = 0.5 gives 815 and 540, so smaller
 * trees stand further up the road. In the concert bowl row 0 ends at y 690 at the sides and row 1
 * starts at 696, which leaves a thin aisle.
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
    t.put(t.speaker, 260, 560, 1) +
    t.put(t.speaker, 740, 560, 1) +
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
      // The centre line of one costume, from which its hook, outline and sequins are all measured.
      // Six costumes stand at 140, 284, 428, 572, 716 and 860. The widest part is the hem, 76
      // units to either side, so the row spans 64 to 936 and stays under the rail drawn from 60 to
      // 940. Neighbouring hems overlap by 8 units, since they are 152 wide and only 144 apart, and
      // the costume on the right lies on top because it is painted later. A wider step or a
      // seventh costume would run past the end of the rail.
      const x = 140 + index * 144;
      // One colour for each of the six costumes, picked by plain index with no wrap-around, unlike
      // the record sleeves above, which use a remainder. The list must therefore grow together
      // with the count given to times: an index of 6 would find nothing, and the template would
      // write the word undefined into the fill. The sequins below are white at 0.85 opacity, so
      // they take on a little of whichever colour is chosen here.
      const color = ['#f50057', '#ffd836', '#17bebb', '#ff8f5e', '#5db630', '#f7a8c9'][index];
      // The hook starts on the rail at y 200 and curls up over it, and the cloth hangs from 230.
      // The outline runs from the shoulders at 300 to a waist 34 units either side at 330, then
      // widens to the hem at 720, whose curve dips to 740 in the middle, well above the floor at
      // 860. The 14 sequins are drawn after the cloth so that they show on it; their centres stop
      // at 710 and their radius at 8, which keeps them above the hem corners. Each takes three
      // rolls, in the order x, y, radius, so changing the count shifts the rolls for whatever
      // follows.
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
    t.put(t.speaker, 300, 950, 1.5) +
    company({ names: ['kofi'], across: [440, 860], y: 640, size: 0.68, day: 16 }),
  'Palms, a pink sky, nobody in a hurry': (frame, chance) =>
    shore(frame, chance, ['#5a4fb0', '#f0739a', '#ffc27a'], '#fff3c4', 520, ['#f2b08a', '#a8607a']) +
    s.palm(140, 980, 740, '#2a1c4a', 0.2) +
    s.palm(900, 1000, 620, '#2a1c4a', -0.16),
};
