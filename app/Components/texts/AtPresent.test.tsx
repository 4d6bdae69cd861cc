// @vitest-environment jsdom
import { act, render } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';

import { setClock } from '../../foundation/clock';
import { toShortRelTime } from '../../foundation/dates';
import { AtPresent } from './AtPresent';
import { TimeAgoText } from './TimeAgoText';

// A clock or fake timers left in place would change what the next test reads.
afterEach(() => {
  setClock();
  vi.useRealTimers();
});

test('words that depend on now follow each minute and each return, and nothing around them is drawn', () => {
  vi.useFakeTimers();
  // The clock is set apart from the timers: moving it fires nothing, so the test decides which of
  // the two wakes the text.
  const day = (date: string) => setClock(() => Date.parse(`${date}T12:00:00Z`));
  const drawn = vi.fn();
  // Counts its own draws, which shows that the words change without their parent being drawn
  // again.
  function Row() {
    drawn();
    return <AtPresent>{nowMs => toShortRelTime('2026-07-02', nowMs)}</AtPresent>;
  }
  day('2026-07-01');
  const { container, unmount } = render(<Row />);
  expect(container.textContent).toBe('Tomorrow');
  day('2026-07-02');
  act(() => void vi.advanceTimersByTime(60_000));
  expect(container.textContent).toBe('Today');
  // The device slept, and so did the timers.
  day('2026-07-03');
  // No timer is advanced here, so the event alone has to bring the new words.
  act(() => void document.dispatchEvent(new Event('visibilitychange')));
  expect(container.textContent).toBe('Yesterday');
  expect(drawn).toHaveBeenCalledOnce();
  unmount();
  expect(vi.getTimerCount()).toBe(0);
});

test('what has just happened is not to come, though the device’s clock is behind', () => {
  setClock(() => Date.parse('2026-07-01T12:00:00Z'));
  // The time lies three minutes ahead of the clock and is held down to now, which makes the age
  // zero.
  const { container } = render(<TimeAgoText timeIso="2026-07-01T12:03:00Z" />);
  expect(container.textContent).toBe('a few seconds ago');
});

test('two things of the same time are equally old, also when one of them is drawn later', () => {
  vi.useFakeTimers();
  const at = (time: string) => setClock(() => Date.parse(`2026-07-01T12:${time}Z`));
  const age = () => <TimeAgoText timeIso="2026-07-01T12:00:30Z" short />;
  at('05:10');
  const first = render(age()).container;
  at('05:50');
  expect(render(age()).container.textContent).toBe(first.textContent);
  at('06:00');
  // The first was drawn at 05:10, so fifty seconds take it to 06:00, where the age is five and a
  // half minutes.
  act(() => void vi.advanceTimersByTime(50_000));
  expect(first.textContent).toBe('5m');
});
