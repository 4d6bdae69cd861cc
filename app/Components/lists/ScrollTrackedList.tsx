import { LegendList } from '@legendapp/list/react-native';
import { Keyboard } from 'react-native';

import type { ScrollTrackedListProps } from './listContract';

/**
 * The virtual list, which tells where it stands on every frame. In a browser it must scroll by its own view: that of
 * React Native for browsers is silent until the scrolling ends, and the list would stay blank.
 */
export const ScrollTrackedList = <Item,>({ scrollAnim, keyboard, ...rest }: ScrollTrackedListProps<Item>) => (
  <LegendList
    {...rest}
    onTouchMove={keyboard.keyboardDismissMode === 'on-drag' ? Keyboard.dismiss : undefined}
    onScroll={({ nativeEvent }) => scrollAnim.set(nativeEvent.contentOffset.y)}
  />
);
