import { useState } from 'react';

import { animateOnce, motion } from '../../foundation/motion';
import { OVERSCROLL_FOR_MORE_DIST, type RowPull } from './rowPull';

/** The row follows only a part of the way, which feels like a spring. */
const GIVE = 0.45;

type Touch = Pick<TouchEvent, 'touches'> & { currentTarget: HTMLElement };

/** Browsers hold a row at its end, so it is pulled on by hand. */
export function useRowPull({ pastEnd, onPullForMore }: RowPull): object {
  const [finger] = useState({ startX: 0, startY: 0, endX: 0 });
  const letGo = (row: HTMLElement) => {
    const { transform } = row.style;
    if (!transform) return;
    pastEnd.set(0);
    row.style.transform = '';
    animateOnce(row, { transform: [transform, 'none'] }, motion.quickMs);
  };
  return {
    onTouchStart({ touches: [{ clientX, clientY }] }: Touch) {
      Object.assign(finger, { startX: clientX, startY: clientY, endX: clientX });
    },
    onTouchMove({ touches: [{ clientX, clientY }], currentTarget: row }: Touch) {
      const room = row.scrollWidth - row.clientWidth;
      const isAtEnd = room > 0 && row.scrollLeft >= room - 1;
      const isSideways = Math.abs(clientX - finger.startX) > Math.abs(clientY - finger.startY);
      if (!isAtEnd || !isSideways) finger.endX = clientX;
      const pulled = Math.max(0, GIVE * (finger.endX - clientX));
      // What was pressed there is let go, as when the browser itself scrolls.
      if (pulled && !row.style.transform) row.dispatchEvent(new Event('scroll'));
      if (isAtEnd) pastEnd.set(pulled);
      row.style.transform = pulled ? `translateX(${-pulled}px)` : '';
    },
    onTouchEnd({ currentTarget: row }: Touch) {
      if (row.style.transform && pastEnd.get() > OVERSCROLL_FOR_MORE_DIST) onPullForMore();
      letGo(row);
    },
    onTouchCancel: ({ currentTarget: row }: Touch) => letGo(row),
  };
}
