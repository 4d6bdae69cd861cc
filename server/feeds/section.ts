import type { FeedSection } from '../../app/state/records';
import { maySee } from '../rights';
import { showItem } from '../show/show';
import type { View } from '../show/view';
import type { Row } from '../world/rows';

/** A titled row of records inside a feed. */
export const section = (
  view: View,
  rows: readonly Row[],
  fields: Omit<FeedSection, 'items' | '_model_type'>,
) => ({
  _model_type: 'FeedSection',
  more_text: '',
  more_url: '',
  ...fields,
  items: rows.filter(row => maySee(view, row)).map(row => showItem(view, row)),
});

/** Puts one of the others after every few posts, as long as there are any. */
export function interleave<A, B>(posts: readonly A[], others: readonly B[], distance: number): (A | B)[] {
  const mixed: (A | B)[] = [];
  const rest = [...others];
  posts.forEach((post, index) => {
    mixed.push(post);
    const next = (index + 1) % distance === 0 ? rest.shift() : undefined;
    if (next) mixed.push(next);
  });
  return [...mixed, ...rest];
}
