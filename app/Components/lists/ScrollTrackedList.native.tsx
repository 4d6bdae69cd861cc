import { useBottomSheetScrollableCreator } from '@gorhom/bottom-sheet';
import { AnimatedLegendList } from '@legendapp/list/reanimated';

import { sheetScroller } from '../../hooks/sheetScroller';
import { useInBottomSheet } from '../../hooks/useInBottomSheet';
import type { ScrollTrackedListProps } from './listContract';
import { useReturnedPlace } from './useReturnedPlace';

/** Phones follow the scrolling beside the app's own work. A sheet moves before the list in it does. */
export function ScrollTrackedList<Item>({ scrollAnim, keyboard, ...rest }: ScrollTrackedListProps<Item>) {
  useReturnedPlace(rest.ref, scrollAnim);
  const renderInSheet = useBottomSheetScrollableCreator(sheetScroller);
  return (
    <AnimatedLegendList
      {...rest}
      {...keyboard}
      sharedValues={{ scrollOffset: scrollAnim }}
      renderScrollComponent={useInBottomSheet() ? renderInSheet : undefined}
    />
  );
}
