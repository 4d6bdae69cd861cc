/*
 * Draws pictures for frames that are not square, with the same caption-to-scene pattern and
 * back-to-front joining of SVG strings as the square posts. The coordinates are fixed, so each
 * scene belongs to its own shape: the bay sets palms out at x 1520, and the lighthouse runs down
 * to y 1500.
 */
import { times } from '../paint';
import * as s from '../scenery';
import * as t from '../things';
import type { Scene } from './views';

// Photos in the shapes that phones also take.

export const wide: Record<string, Scene> = {
  'The bay from end to end, at seven in the morning': (frame, chance) =>
    s.wash(frame, ['#8fc6e8', '#ffd9b8', '#ffb08a'], 0, 300) +
    s.sun(430, 250, 34) +
    s.clouds(frame, chance, 90, '#fff', 9) +
    s.ridge(frame, chance, 262, 26, '#8a7fae', 9) +
    s.ridge(frame, chance, 282, 12, '#6a6a9e', 14) +
    s.sea(frame, chance, 296, ['#f2a98f', '#3f7fa8'], '#fff3c4', 430) +
    times(6, index =>
      t.put(
        t.boat(['#d23a4c', '#27366b', '#1f8f92'][index % 3]),
        180 + index * 250,
        350 + (index % 3) * 34,
        0.34 + (index % 3) * 0.12,
      ),
    ).join('') +
    s.palm(1520, 520, 330, '#2b2148', -0.16) +
    s.palm(1440, 520, 250, '#2b2148', 0.1),
};

export const tall: Record<string, Scene> = {
  'A lighthouse from below, all the way up': (frame, chance) =>
    s.wash(frame, ['#141438', '#3d2f78', '#c9648c']) +
    s.stars(frame, chance, 160, 1100) +
    s.glow(300, 250, 420, '#ffe9a8', 0.9) +
    '<path d="M300 250L-300 60V330ZM300 250L900 60V330Z" fill="#fff3c4" opacity="0.28"/>' +
    '<path d="M236 330H364L440 1500H160Z" fill="#f6efe2"/>' +
    times(4, index => {
      // Top and bottom of a red band, 140 units high and repeated every 280, so red and white
      // stretches are equally tall: 450 to 590, 730 to 870, 1010 to 1150 and 1290 to 1430.
      const [top, bottom] = [450 + index * 280, 590 + index * 280];
      // Half the tower's width at height y, which must follow the white outline above: 64 at y 330
      // and 64 + 76 = 140 at y 1500, 1170 units lower. At y 450 it gives about 71.8. If the
      // outline changes, these numbers must too, or the bands will stick out or fall short.
      const half = (y: number) => 64 + ((y - 330) / 1170) * 76;
      return `<path d="M${300 - half(top)} ${top}H${300 + half(top)}L${300 + half(bottom)} ${bottom}H${300 - half(bottom)}Z" fill="#d23a4c"/>`;
    }).join('') +
    '<path d="M220 310H380V336H220ZM250 200H350V312H250ZM240 200L300 130L360 200Z" fill="#2a2350"/><path d="M264 212H336V300H264Z" fill="#fff3c4"/>' +
    '<path d="M300 336L392 1500H440L364 330Z" fill="#1a1240" opacity="0.22"/>',
};
