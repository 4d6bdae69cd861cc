import type { ViewStyle } from 'react-native';

import type { Frame, Size } from '../../foundation/geometry';

export const CARD_WIDTH = 280;
export const ARROW_WIDTH = 24;
const GAP = 8;
const ROOM_WANTED = 200;

/** Where a hint stands beside what it is about, and where on its edge the arrow sits. */
export function placeTooltip({ x, y, width, height }: Frame, window: Size) {
  const isBelow = window.height - (y + height) > ROOM_WANTED;
  const isRight = x + CARD_WIDTH + GAP > window.width;
  const card: ViewStyle = {
    ...(isBelow ? { top: y + height + GAP } : { bottom: window.height - y + GAP }),
    ...(isRight ? { right: GAP } : { left: Math.max(x, GAP) }),
  };
  const arrow: ViewStyle = isRight ? { right: window.width - x - width / 2 - 2 * GAP } : { left: width / 2 };
  return { isBelow, card, arrow };
}
