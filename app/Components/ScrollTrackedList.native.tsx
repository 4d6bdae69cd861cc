import { AnimatedLegendList } from '@legendapp/list/reanimated';

import type { ScrollTrackedListProps } from './listContract';

/** Phones follow the scrolling beside the app's own work. */
export const ScrollTrackedList = <Item,>({ scrollAnim, ...rest }: ScrollTrackedListProps<Item>) => (
  <AnimatedLegendList {...rest} sharedValues={{ scrollOffset: scrollAnim }} />
);
