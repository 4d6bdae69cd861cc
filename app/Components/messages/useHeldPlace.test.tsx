// @vitest-environment jsdom
import { renderHook } from '@testing-library/react';
import { Platform } from 'react-native';
import { expect, test, vi } from 'vitest';

import { createPage } from '../../../test/page';
import type { MessageRow } from '../../state/selectors/messages';
import { useHeldPlace } from './useHeldPlace';

/**
 * Newest first, since the hook takes `rows[0]` for the newest message and the last row for the
 * oldest. Of each row just `pk` is filled in.
 */
const talk = (...pks: number[]) => pks.map(pk => ({ pk })) as MessageRow[];

test('on phones whoever looks at a profile returns to the same message, or to the newest', () => {
  vi.useFakeTimers();
  const { Page, turn } = createPage();
  const scrollToOffset = vi.fn();
  const list = { current: { scrollToOffset } };
  const { result, rerender } = renderHook(({ rows }) => useHeldPlace(list, rows), {
    initialProps: { rows: talk(3, 2, 1) },
    wrapper: Page,
  });
  // Taken once, before any rerender: the shared values stay the same, and a callback of an earlier
  // render still writes to the same height ref.
  const { offset, onContentSizeChange } = result.current;
  Platform.OS = 'android';
  onContentSizeChange(390, 2000);
  offset.set(700);
  // Leaving at offset 700 of a height of 2000 makes the hook note that the oldest message is 1300
  // away.
  turn(false);
  rerender({ rows: talk(5, 4, 3, 2, 1) });
  onContentSizeChange(390, 2100);
  turn(true);
  // Behind another tab Android catches up by itself, and would go on from there.
  expect(scrollToOffset).not.toHaveBeenCalled();
  // 2100 - 1300 = 800. The 100 ms also stay short of the 500 ms timer for rising rows, pending
  // since the mount, which would scroll to 0.
  vi.advanceTimersByTime(100);
  expect(scrollToOffset.mock.lastCall).toEqual([{ offset: 800, animated: false }]);

  // An iPhone has kept it in place by itself.
  Platform.OS = 'ios';
  scrollToOffset.mockClear();
  turn(false);
  rerender({ rows: talk(6, 5, 4, 3, 2, 1) });
  turn(true);
  expect(scrollToOffset).not.toHaveBeenCalled();

  // At 0 no distance is noted. Returning to the same newest row then scrolls nowhere, while a new
  // row on top means a jump to 0 at once, on iPhones, too.
  offset.set(0);
  turn(false);
  turn(true);
  expect(scrollToOffset).not.toHaveBeenCalled();
  turn(false);
  rerender({ rows: talk(7, 6, 5, 4, 3, 2, 1) });
  onContentSizeChange(390, 2150);
  turn(true);
  expect(scrollToOffset.mock.lastCall).toEqual([{ offset: 0, animated: false }]);
  vi.useRealTimers();
});

test('on phones the words that come right after a photo show, too, unless somebody scrolls away', () => {
  vi.useFakeTimers();
  const scrollToOffset = vi.fn();
  const { result, rerender } = renderHook(({ rows }) => useHeldPlace({ current: { scrollToOffset } }, rows), {
    initialProps: { rows: talk(1) },
  });
  const { offset, draggedUntil } = result.current;
  const comeTogether = (...pks: number[]) => {
    // Lets an earlier 500 ms timer run out, so that each pair of rows starts a rise of its own.
    vi.advanceTimersByTime(1000);
    rerender({ rows: talk(...pks.slice(1)) });
    // The list moves its rows up before it shows the next one.
    offset.set(270);
    vi.advanceTimersByTime(100);
    rerender({ rows: talk(...pks) });
  };
  comeTogether(3, 2, 1);
  vi.advanceTimersByTime(1000);
  expect(scrollToOffset.mock.calls).toEqual([[{ offset: 0, animated: true }]]);

  offset.set(0);
  comeTogether(5, 4, 3, 2, 1);
  // This rise began 100 ms ago. A finger that let go later than 1000 ms before its start cancels
  // the scroll.
  draggedUntil.set(Date.now());
  vi.advanceTimersByTime(1000);
  expect(scrollToOffset).toHaveBeenCalledOnce();
  vi.useRealTimers();
});
