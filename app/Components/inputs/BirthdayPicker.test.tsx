// @vitest-environment jsdom
import { render } from '@testing-library/react';
import { Platform } from 'react-native';
import { expect, test, vi } from 'vitest';

import { setClock } from '../../foundation/clock';
import type { DateTimePickerProps } from '../../platform/dateTimePicker';
import { BirthdayPicker } from './BirthdayPicker';

/**
 * Hoisted, because vi.mock runs before the imports are bound. The mock draws nothing and keeps its
 * props for the tests.
 */
const { wheels } = vi.hoisted(() => ({ wheels: vi.fn<(props: DateTimePickerProps) => null>(() => null) }));
vi.mock('../../platform/dateTimePicker', () => ({ DateTimePicker: wheels }));

const HOUR_MS = 3_600_000;

// As in Istanbul, whose winters were an hour behind until 2016: the phones' engine counts them like today's.
test.each([-HOUR_MS, HOUR_MS])(
  'wheels that are %i ms off in the past show and choose the same day',
  offMs => {
    const choose = vi.fn();
    render(<BirthdayPicker selectedMs={Date.UTC(1990, 2, 15)} setSelectedMs={choose} />);
    const props = wheels.mock.lastCall?.[0];
    // The picker gives noon, so an hour either way makes 11 or 13 o'clock and stays on 15 March.
    // Midnight less an hour would show the 14th.
    const shown = new Date(Number(props?.value) + offMs);
    expect([shown.getMonth(), shown.getDate()]).toEqual([2, 15]);
    // The offset is taken off again, as a phone hands back its own moment for the 16th.
    props?.onChange(new Date(shown.setDate(16) - offMs));
    expect(choose).toHaveBeenCalledWith(Date.UTC(1990, 2, 16));
  },
);

test('wheels begin at noon also for whoever signs up at night', () => {
  Platform.OS = 'ios';
  // At 0:20 noon is still to come, so the latest date has to be noon as well.
  setClock(() => new Date(2026, 6, 2, 0, 20).getTime());
  render(<BirthdayPicker selectedMs={null} setSelectedMs={() => {}} />);
  const { value, maximumDate } = wheels.mock.lastCall?.[0] ?? {};
  expect(value?.getHours()).toBe(12);
  expect(Number(maximumDate)).toBeGreaterThanOrEqual(Number(value));
  setClock();
});
