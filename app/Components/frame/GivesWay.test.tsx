// @vitest-environment jsdom
import { render, screen } from '@testing-library/react';
import { createRef } from 'react';
import { Dimensions, Text } from 'react-native';
import { expect, test, vi } from 'vitest';

import { BottomSheetOuterContext, type SheetHandle } from '../../foundation/contexts';
import { GivesWay } from './GivesWay';

// Vitest lifts this above the imports, so GivesWay finds the keyboard open throughout.
vi.mock('../../platform/keyboard', () => ({ useIsKeyboardOpen: () => true }));

// The heights lie around both limits: 667 is below 750, 844 is between 750 and 880, and 932 is
// above both.
test.each([
  { height: 667, page: false, map: false },
  { height: 844, page: true, map: false },
  { height: 932, page: true, map: true },
])('beside a keyboard, a phone of $height points shows a long head: $page, on the map: $map', row => {
  vi.spyOn(Dimensions, 'get').mockReturnValue({ width: 390, height: row.height, scale: 1, fontScale: 1 });
  const head = (
    <GivesWay>
      <Text role="heading">Head</Text>
    </GivesWay>
  );
  // The head stays mounted when it gives way; a query by role passes over what display none hides.
  const isShown = () => screen.queryByRole('heading') !== null;
  const { rerender } = render(head);
  expect(isShown()).toBe(row.page);
  // An empty ref is enough, as only null means outside the sheet.
  rerender(<BottomSheetOuterContext value={createRef<SheetHandle>()}>{head}</BottomSheetOuterContext>);
  expect(isShown()).toBe(row.map);
});
