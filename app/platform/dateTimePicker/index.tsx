import type { DateTimePickerProps } from './types';

export * from './types';

const SECONDS_PER_MINUTE = 60;
const inputTypes = { date: 'date', time: 'time', datetime: 'datetime-local' } as const;

const two = (part: number) => String(part).padStart(2, '0');

/** The field's own text form, in the device's time zone. */
function toFieldText(date: Date, mode: DateTimePickerProps['mode']): string {
  const day = `${String(date.getFullYear()).padStart(4, '0')}-${two(date.getMonth() + 1)}-${two(date.getDate())}`;
  const time = `${two(date.getHours())}:${two(date.getMinutes())}`;
  return { date: day, time, datetime: `${day}T${time}` }[mode];
}

function fromFieldText(text: string, mode: DateTimePickerProps['mode'], value: Date): Date {
  const [day, time] = mode === 'time' ? [toFieldText(value, 'date'), text] : text.split('T');
  return new Date(`${day}T${time ?? toFieldText(value, 'time')}`);
}

export function DateTimePicker({
  value,
  mode,
  minimumDate,
  maximumDate,
  minuteInterval = 1,
  accessibilityLabel,
  onChange,
}: DateTimePickerProps) {
  return (
    <input
      type={inputTypes[mode]}
      aria-label={accessibilityLabel}
      step={mode === 'date' ? undefined : minuteInterval * SECONDS_PER_MINUTE}
      min={minimumDate && toFieldText(minimumDate, mode)}
      max={maximumDate && toFieldText(maximumDate, mode)}
      value={toFieldText(value, mode)}
      onChange={event => {
        const chosen = fromFieldText(event.target.value, mode, value);
        if (!Number.isNaN(chosen.getTime())) onChange(chosen);
      }}
      style={{
        font: 'inherit',
        fontSize: 18,
        padding: '12px 16px',
        border: '1px solid #00000022',
        borderRadius: 12,
        background: 'transparent',
        width: '100%',
        boxSizing: 'border-box',
      }}
    />
  );
}
