import type { Point, Size } from '../../../foundation/geometry';
import { useTSelector } from '../../../hooks/useTSelector';
import { getSelfPeepSpace } from '../../../state/selectors/spaces';

/** Where the floor lies behind its window, so that one's own place is in the middle. */
export function useAreaOffset(pane: Size | null): Point | null {
  const location = useTSelector(state => getSelfPeepSpace(state)?.location);
  return pane && location ? { x: pane.width / 2 - location.x, y: pane.height / 2 - location.y } : null;
}
