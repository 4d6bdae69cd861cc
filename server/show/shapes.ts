import { peepShape } from '../people/shapes';
import type { Kind } from '../world/rows';
import type { Shape } from './view';

export const shapes: { [K in Kind]?: Shape<K> } = {
  peeps: peepShape,
};
