/*
 * Composes event pictures as SVG markup, keyed by caption. Some entries name a ready-made view and
 * pass it on uncalled, which works because it fits the same frame-and-chance signature; the others
 * start from a backdrop and append lights, objects and people. Later strings paint over earlier
 * ones, so the order of the joins is the order of depth. Objects with variable colours are made by
 * a call before being placed, while others, such as the mirror ball, are handed over as they
 * stand.
 */
import { ZEPHORA_COLORS } from '../../../app/foundation/theme';
import { company } from '../cast';
import { times } from '../paint';
import * as s from '../scenery';
import * as t from '../things';
import {
  type Scene,
  lit,
  group,
  table,
  duskWater,
  dancers,
  roofTerrace,
  waterTank,
  bar,
  observatory,
  beachMorning,
  filmNight,
  crafts,
  jam,
  streetParty,
  nightBowls,
} from './views';

/**
 * The skating beams take 20 steps of 18 degrees from -180 to 162, which closes the circle without
 * doubling a beam; a new count needs a new step. The ball comes after them at the same point, 600
 * by 170, and so covers their origin. Each hill blanket is a trapezoid around its x, wider at the
 * bottom: for x 250 it runs from 140 to 360 above and from 110 to 390 below. Its colour is picked
 * by position, so a fourth blanket needs a fourth colour. The seated group follows the blankets so
 * that it sits on top of them.
 */
export const events: Record<string, Scene> = {
  'A roof terrace at dusk, everybody dancing': (frame, chance) =>
    roofTerrace(frame, chance, 520) +
    waterTank(180, 520, 250) +
    s.stringLights(170, 150, 1230, 90, 90, ['#ffe3a0'], 18, 10) +
    dancers(frame, chance, 690, 250) +
    s.crowd(frame, chance, 730, 1, '#1a1236', '#ffb98a', 0.6),
  'Soup and towels on the beach at sunrise': beachMorning,
  'An open stage with guitars and a drum': jam,
  'Records and coffee on a table, seen from above': (frame, chance) =>
    table(
      frame,
      chance,
      '#c98a5a',
      [
        t.record('#f50057'),
        t.sleeve('#17bebb', '#ffd836'),
        t.plate(t.flan),
        t.sleeve('#f50057', '#fbf8f3'),
        t.record('#ffd836'),
        t.sleeve('#5db630', '#ffd836'),
        t.plate(t.rolls),
        t.record('#17bebb'),
      ],
      2.1,
    ),
  'An open-air cinema; on the screen, a red tractor': filmNight,
  'Roller skates on a pink floor below a mirror ball': (frame, chance) =>
    s.wash(frame, ['#4a1a88', '#d0428f', '#ff9a9a'], 0, 520) +
    times(20, index =>
      s.beam(600, 170, index * 18 - 180, 900, 60, ['#fff', '#3ff0ec', '#ffd836'][index % 3], 0.35),
    ).join('') +
    t.put(t.mirrorBall, 600, 170, 1.9) +
    s.bokeh(frame, chance, ['#fff', '#ffd836', '#3ff0ec'], 30, [5, 14], 0, 520) +
    '<path d="M0 520H1200V800H0Z" fill="#f2a8c8"/><path d="M0 520H1200V536H0Z" fill="#fff" opacity="0.6"/>' +
    t.put(t.skate('#f50057'), 420, 690, 2.8, -5) +
    t.put(t.skate('#17bebb'), 790, 710, 2.8, 4),
  'Blankets on a hill, shooting stars above the observatory': (frame, chance) =>
    observatory(frame, chance) +
    s.ridge(frame, chance, 670, 16, '#140f34', 3) +
    [250, 560, 900]
      .map(
        (x, index) =>
          `<path d="M${x - 110} 740H${x + 110}L${x + 140} 790H${x - 140}Z" fill="${['#f50057', '#ffd836', '#17bebb'][index]}"/>`,
      )
      .join('') +
    lit(group(chance, 6, [160, 1000], 840, 220, ['sit'])),
  'One long table down the whole street': streetParty,
  'Paper lanterns, glue and glitter': crafts,
  'Glasses raised in a bar full of colour': (frame, chance) =>
    bar(frame, chance, '#3a1a4a') +
    s.glow(600, 420, 600, '#ff4f9a', 0.5) +
    company({
      names: ['greta', 'kofi', 'noor', 'thea'],
      across: [70, 1090],
      y: 480,
      size: 0.78,
      day: 12,
      drinks: ['#ff9a4d', '#17bebb', '#f5737f', '#5db630'],
    }),
  'Bowls of noodles on a dark table': nightBowls,
  'Friends on the quay, boats with lights behind them': (frame, chance) =>
    duskWater(frame, chance, 400) +
    t.put(t.boat('#f50057'), 220, 500, 1.6) +
    t.put(t.boat('#17bebb'), 980, 490, 1.5) +
    s.stringLights(220, 270, 980, 270, 60, ZEPHORA_COLORS, 18, 9) +
    '<path d="M0 610H1200V800H0Z" fill="#5a3a52"/>' +
    company({
      names: ['felix', 'mara', 'greta', 'tomas', 'yuki'],
      across: [50, 1120],
      y: 490,
      size: 0.7,
      day: 13,
    }),
};
