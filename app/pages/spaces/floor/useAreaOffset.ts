/*
 * Gives the size of the floor, with a default for each missing side, and the shift that brings
 * one's own place to the middle of the pane.
 */
import type { Point, Size } from '../../../foundation/geometry';
import { SPACE_TARP_DEFAULT_HEIGHT, SPACE_TARP_DEFAULT_WIDTH } from '../../../foundation/styles';
import { useTSelector } from '../../../hooks/useTSelector';
import { getSelfPeepSpace } from '../../../state/selectors/spaces';

export function useAreaSize(): Size {
  const width = useTSelector(({ spaces }) => spaces.space?.width ?? SPACE_TARP_DEFAULT_WIDTH);
  const height = useTSelector(({ spaces }) => spaces.space?.height ?? SPACE_TARP_DEFAULT_HEIGHT);
  return { width, height };
}

/** Where the floor lies behind its window, so that one's own place is in the middle. */
export function useAreaOffset(pane: Size | null): Point | null {
  const location = useTSelector(state => getSelfPeepSpace(state)?.location);
  // In a pane of 400 by 600, somebody at (1000, 500) shifts the floor by (-800, -200).
  return pane && location ? { x: pane.width / 2 - location.x, y: pane.height / 2 - location.y } : null;
}
