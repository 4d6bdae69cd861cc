// @vitest-environment jsdom
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';

import { noteTap } from './doubleTap';
import { HeyButton } from './HeyButton';

// Time is faked, so the gaps are exact: the second tap comes 200 ms after the first and is
// dropped, the third 400 ms later and counts.
test('a double tap on a Hey that closes its page greets nobody who lay below', () => {
  vi.useFakeTimers();
  const greetBelow = vi.fn();
  render(
    <>
      <HeyButton label="Above" onPress={noteTap} />
      <HeyButton label="Below" onPress={greetBelow} />
    </>,
  );
  // Both taps hit the same point, as a finger's double tap would.
  const tap = (label: string) =>
    fireEvent.click(screen.getByLabelText(label), { clientX: 352, clientY: 292 });
  tap('Above');
  vi.advanceTimersByTime(200);
  tap('Below');
  expect(greetBelow).not.toHaveBeenCalled();
  vi.advanceTimersByTime(400);
  tap('Below');
  expect(greetBelow).toHaveBeenCalledOnce();
});
