/*
 * Builds city views as strings of SVG markup, one function for each caption. A function takes a
 * frame and a source of chance, calls the shared view and scenery helpers, and joins their results
 * with hand-drawn paths. SVG paints in document order, so the joins run from back to front: sky
 * and distant buildings first, then bridges, water, ground and people. Moving a piece in the chain
 * changes what it hides. The helpers are handed the same chance object as the inline draws, so
 * adding or reordering calls can also change the random details of whatever follows.
 */
import { round, times } from '../paint';
import * as s from '../scenery';
import { type Scene, lit, soft, group, towers } from './views';

/**
 * The captions are lookup keys, so rewording one changes how its scene is found. The red bridge's
 * 24 hangers follow its middle cable, a parabola centred on x 620 with half-span 260: at x 400, k
 * is about -0.85 and the hanger ends near y 237; at x 620, k is 0 and it ends at 452. Change the
 * cable and this formula together. The wheel's steps, 0.628 and 0.393 radians, are about a full
 * turn divided by 10 spokes and 16 cabins, so each count is tied to its step. The stone tower's
 * arch is an opening because of the evenodd fill.
 */
export const cities: Record<string, Scene> = {
  'Alder Bay: palms before a pink sky': (frame, chance) =>
    towers(frame, chance, ['#5a4fb0', '#f0739a', '#ffc27a'], '#4a2f6e', s.sun(600, 420, 90, '#fff0b8')) +
    s.wash(frame, ['#3a2258', '#24163f'], 655) +
    [110, 300, 880, 1090]
      .map((x, index) => s.palm(x, 800, [520, 360, 420, 560][index], '#1f1238', index % 2 ? -0.08 : 0.1))
      .join(''),
  'Port Marlow: a red bridge above the fog': (frame, chance) =>
    s.wash(frame, ['#5aa6dc', '#bfe0ea', '#ffe9c9'], 0, 560) +
    s.ridge(frame, chance, 440, 50, '#8fb0b4', 3) +
    s.sea(frame, chance, 540, ['#5fa9bd', '#2a6f92'], '#fff', 400) +
    '<g stroke="#d8432f" fill="none"><path d="M-40 470H1240" stroke-width="22"/><path d="M330 660V130M390 660V130M850 660V130M910 660V130" stroke-width="18"/><path d="M330 200H390M330 300H390M330 400H390M850 200H910M850 300H910M850 400H910" stroke-width="12"/><path d="M-60 250Q180 470 360 140Q620 760 880 140Q1060 470 1260 250" stroke-width="9"/></g>' +
    `<g stroke="#d8432f" stroke-width="3">${times(24, index => {
      const x = 400 + index * 20;
      const k = (x - 620) / 260;
      return `<path d="M${x} 466V${round(452 - k * k * 300)}"/>`;
    }).join('')}</g>` +
    soft(
      frame,
      times(
        16,
        () =>
          `<ellipse cx="${chance.between(0, 1200)}" cy="${chance.between(570, 760)}" rx="${chance.between(120, 240)}" ry="${chance.between(24, 56)}" fill="#fff" opacity="0.6"/>`,
      ).join(''),
    ),
  'Vantry: towers at dusk behind a stone bridge': (frame, chance) =>
    towers(
      frame,
      chance,
      ['#27306e', '#8a5a9e', '#ffb183'],
      '#2a2350',
      '<path d="M560 640V170L600 60L640 170V640Z" fill="#5a4a80"/><path d="M600 60V6" stroke="#5a4a80" stroke-width="6"/><path d="M780 640V240H860V640Z" fill="#65548c"/>',
    ) +
    s.sea(frame, chance, 655, ['#7a5a8f', '#2a2350'], '#ffd9a0', 700) +
    '<g fill="#8a5f5a"><path d="M120 800V330H260V800ZM150 800V480a40 46 0 0 1 80 0V800Z" fill-rule="evenodd"/><path d="M110 320H270V345H110Z"/></g><path d="M-40 640H1240" stroke="#5a3a4a" stroke-width="20"/><path d="M-60 470L190 330Q640 700 1260 560M190 330L-60 620M190 330L60 640M190 330L330 640M190 330L450 640M190 330L570 640" stroke="#4a3050" stroke-width="5" fill="none"/>',
  'Hollins: a clock tower, a wheel and a red bus': (frame, chance) =>
    towers(
      frame,
      chance,
      ['#6f8fc4', '#c9b7d9', '#ffe0bb'],
      '#50507e',
      `<g fill="none" stroke="#fbf8f3" stroke-width="7"><circle cx="880" cy="380" r="180"/>${times(10, index => `<path d="M880 380L${round(880 + Math.cos(index * 0.628) * 180)} ${round(380 + Math.sin(index * 0.628) * 180)}" stroke-width="3"/>`).join('')}</g>${times(16, index => `<circle cx="${round(880 + Math.cos(index * 0.393) * 186)}" cy="${round(380 + Math.sin(index * 0.393) * 186)}" r="12" fill="#17bebb"/>`).join('')}<path d="M250 640V210H340V640Z" fill="#c9955a"/><path d="M240 210H350L295 70Z" fill="#7a5a4a"/><circle cx="295" cy="262" r="34" fill="#fffbe9" stroke="#5a3f30" stroke-width="6"/><path d="M295 262V240M295 262L310 270" stroke="#2a1a20" stroke-width="5" stroke-linecap="round"/>`,
    ) +
    '<path d="M0 660H1200V800H0Z" fill="#5a5a70"/><path d="M0 660H1200V676H0Z" fill="#8a8aa0"/><path d="M440 570H760Q780 570 780 590V760H440Z" fill="#d8232f"/><path d="M460 592H760V640H460ZM460 670H690V716H460Z" fill="#cfeaf5"/><path d="M524 592V640M588 592V640M652 592V640M716 592V640M524 670V716M588 670V716M652 670V716" stroke="#d8232f" stroke-width="8"/><circle cx="510" cy="762" r="26" fill="#17131d"/><circle cx="700" cy="762" r="26" fill="#17131d"/>',
  'Saltmarsh: the television tower over the roofs': (frame, chance) =>
    towers(
      frame,
      chance,
      ['#2f7fb8', '#a9d9dc', '#ffe9b8'],
      '#3f4a6e',
      '<path d="M592 640L597 190H603L608 640Z" fill="#cfd6e0"/><path d="M599 190V30" stroke="#f50057" stroke-width="6"/><circle cx="600" cy="210" r="46" fill="#dfe6ee"/><path d="M556 206H644V222H556Z" fill="#5a6a8a"/><path d="M610 170A46 46 0 0 1 630 244Z" fill="#fff"/>',
    ) +
    s.wash(frame, ['#7fae62', '#4f8a4b'], 655) +
    lit(group(chance, 8, [60, 1140], 780, 150, ['walk', 'stand', 'sit', 'toast'])),
};
