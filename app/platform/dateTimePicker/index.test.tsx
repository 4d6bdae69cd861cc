// @vitest-environment jsdom
import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';

import { DateTimePicker } from '.';

test('whoever chooses a time at 6:03pm is offered full five minutes', () => {
  render(
    <DateTimePicker
      mode="datetime"
      accessibilityLabel="Start"
      value={new Date(2026, 11, 31, 21)}
      minimumDate={new Date(2026, 11, 30, 18, 3)}
      minuteInterval={5}
      onChange={() => {}}
    />,
  );
  const field = screen.getByLabelText<HTMLInputElement>('Start');
  // The minimum of 18:03 is rounded down to 18:00 before it becomes `min`, so steps count from
  // there and 21:00 goes up to 21:05 instead of 21:03.
  field.stepUp();
  expect(field.value).toBe('2026-12-31T21:05');
});
