import { LegendList } from '@legendapp/list/react-native';
import { Keyboard } from 'react-native';

import type { ScrollTrackedListProps } from './listContract';

// Phones alone have these. Browsers would take them for attributes.
const PHONE_SETTINGS = { keyboardDismissMode: undefined, keyboardShouldPersistTaps: undefined };

/**
 * The virtual list, which tells where it stands on every frame. In a browser it must scroll by its own view: that of
 * React Native for browsers is silent until the scrolling ends, and the list would stay blank.
 */
export const ScrollTrackedList = <Item,>({ scrollAnim, ...rest }: ScrollTrackedListProps<Item>) => (
  <LegendList
    {...rest}
    {...PHONE_SETTINGS}
    onTouchMove={rest.keyboardDismissMode === 'on-drag' ? Keyboard.dismiss : undefined}
    onScroll={({ nativeEvent }) => scrollAnim.set(nativeEvent.contentOffset.y)}
  />
);
