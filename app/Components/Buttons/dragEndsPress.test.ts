import type { GestureResponderEvent } from 'react-native';
import { expect, test } from 'vitest';

import { mapDragEndsPress } from './dragEndsPress.native';

/** Fingers that have moved sideways since they touched the map. */
function moved(...ways: number[]) {
  const touchBank = ways.map(way => ({
    touchActive: true,
    startPageX: 0,
    startPageY: 0,
    startTimeStamp: 1,
    previousPageX: 0,
    previousPageY: 0,
    previousTimeStamp: 1,
    currentPageX: way,
    currentPageY: 0,
    currentTimeStamp: 2,
  }));
  const touchHistory = {
    touchBank,
    numberActiveTouches: ways.length,
    indexOfSingleActiveTouch: 0,
    mostRecentTimeStamp: 2,
  };
  return { touchHistory, nativeEvent: { touches: touchBank } } as unknown as GestureResponderEvent;
}

test.each([
  ['a finger that trembles', [5], false],
  ['a finger that drags the map', [30], true],
  ['two fingers that enlarge it, while their middle stays where it is', [-30, 30], true],
])('%s', (_, ways, endsPress) => {
  mapDragEndsPress.onStartShouldSetResponderCapture?.(moved(0));
  expect(mapDragEndsPress.onMoveShouldSetResponderCapture?.(moved(...ways))).toBe(endsPress);
});
