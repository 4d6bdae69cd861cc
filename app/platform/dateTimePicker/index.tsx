import { useState, type ChangeEvent } from 'react';

import type { DateTimePickerProps } from './types';

export * from './types';

const SECONDS_PER_MINUTE = 60;
const inputTypes = { date: 'date', time: 'time', datetime: 'datetime-local' } as const;

/** Browsers count the minutes that they offer from the earliest one: 03, 08, 13 for whoever comes at 6:03pm. */
const onStep = (date: Date, minutes: number) =>
  new Date(new Date(date).setMinutes(date.getMinutes() - (date.getMinutes() % minutes)));

/** Without an end the field waits for a fifth and sixth digit of the year. */
const LAST_OF_FOUR_DIGITS = new Date(9999, 11, 31, 23, 59);

const two = (part: number) => String(part).padStart(2, '0');

/** The field's own text form, in the device's time zone. */
function toFieldText(date: Date, mode: DateTimePickerProps['mode']): string {
  const day = `${String(date.getFullYear()).padStart(4, '0')}-${two(date.getMonth() + 1)}-${two(date.getDate())}`;
  const time = `${two(date.getHours())}:${two(date.getMinutes())}`;
  return { date: day, time, datetime: `${day}T${time}` }[mode];
}

function fromFieldText(text: string, mode: DateTimePickerProps['mode'], value: Date | null): Date {
  const usual = value ?? new Date();
  const [day, time] = mode === 'time' ? [toFieldText(usual, 'date'), text] : text.split('T');
  return new Date(`${day}T${time ?? toFieldText(usual, 'time')}`);
}

export function DateTimePicker({
  value,
  mode,
  minimumDate,
  maximumDate = LAST_OF_FOUR_DIGITS,
  minuteInterval = 1,
  accessibilityLabel,
  onChange,
  onIncomplete,
}: DateTimePickerProps) {
  // A year is typed digit by digit: until the last one the field holds a text that is no choice yet.
  const [typed, setTyped] = useState<{ text: string; forMs: number | null | undefined }>({
    text: '',
    forMs: undefined,
  });
  const valueMs = value?.getTime() ?? null;
  const text = typed.forMs === valueMs ? typed.text : value ? toFieldText(value, mode) : '';

  const onType = ({ target }: ChangeEvent<HTMLInputElement>) => {
    const chosen = fromFieldText(target.value, mode, value);
    const isChoice =
      !Number.isNaN(chosen.getTime()) && !target.validity.rangeUnderflow && !target.validity.rangeOverflow;
    if (isChoice) onChange(chosen);
    // The first digits of a year are a year of their own.
    else onIncomplete?.(target.validity.rangeUnderflow && chosen.getFullYear() > 999);
    setTyped({ text: target.value, forMs: isChoice ? chosen.getTime() : onIncomplete ? null : valueMs });
  };

  return (
    <input
      type={inputTypes[mode]}
      aria-label={accessibilityLabel}
      step={mode === 'date' ? undefined : minuteInterval * SECONDS_PER_MINUTE}
      min={minimumDate && toFieldText(onStep(minimumDate, minuteInterval), mode)}
      max={toFieldText(maximumDate, mode)}
      value={text}
      onChange={onType}
      style={{
        font: 'inherit',
        fontSize: 16,
        padding: '12px 10px',
        border: '1px solid #ffffff4a',
        borderRadius: 8,
        color: 'white',
        colorScheme: 'dark',
        background: 'transparent',
        width: '100%',
        boxSizing: 'border-box',
      }}
    />
  );
}
