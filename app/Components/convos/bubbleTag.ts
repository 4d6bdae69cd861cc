import { isolated } from '../../foundation/visibleText';
import type { Convo } from '../../state/records';

/** The communities that a group belongs to, in few words: " @Lanternfall +2". */
export function bubbleTag({ huddle_bubbles: bubbles }: Convo): string {
  const [first, ...others] = bubbles ?? [];
  if (!first?.bubble.display_name) return '';
  return ` @${isolated(first.bubble.display_name)}${others.length > 0 ? ` +${others.length}` : ''}`;
}
