import { useEffect, useState } from 'react';
import { Platform } from 'react-native';

import { now } from '../../foundation/clock';
import { toFullTime, toMessageDateString } from '../../foundation/dates';
import { useEffectEvent } from '../../hooks/useEffectEvent';
import { DateTimePicker } from '../../platform/dateTimePicker';
import { Button } from '../Buttons/Button';
import { FieldProblem } from './FieldProblem';

/** Of a card that asks for a day: an iPhone's wheels need that much. */
export const DATE_CARD_WIDTH = 340;

interface Props {
  mode: 'date' | 'datetime';
  label: string;
  value: Date | null;
  minimumDate?: Date;
  /** Null while what was typed is no choice. */
  onChange: (value: Date | null) => void;
}

/** Chooses a day, or also its hour: in place, or in Android's own dialog. */
export function DateField({ mode, label, value, minimumDate, onChange }: Props) {
  const [isOpen, setIsOpen] = useState(false);
  const [isTooEarly, setIsTooEarly] = useState(false);
  const write = mode === 'date' ? toMessageDateString : toFullTime;
  const hasDialog = Platform.OS === 'android';
  // The wheels of an iPhone are never empty, nor too early. Who agrees with what they show doesn't turn them.
  const begin = useEffectEvent(() => {
    const isShown = value && (!minimumDate || value >= minimumDate);
    if (Platform.OS === 'ios' && !isShown) onChange(minimumDate ?? new Date(now()));
  });
  useEffect(() => begin(), []);
  return (
    <>
      {hasDialog && (
        <Button mode="outlined" text={value ? write(value) : 'Choose'} onPress={() => setIsOpen(true)} />
      )}
      {(isOpen || !hasDialog) && (
        <DateTimePicker
          mode={mode}
          accessibilityLabel={label}
          value={value}
          minimumDate={minimumDate}
          minuteInterval={5}
          onChange={chosen => {
            setIsOpen(false);
            setIsTooEarly(false);
            onChange(chosen);
          }}
          onIncomplete={isEarly => {
            setIsTooEarly(isEarly);
            onChange(null);
          }}
          onDismiss={() => setIsOpen(false)}
        />
      )}
      {isTooEarly && minimumDate && <FieldProblem text={`Choose ${write(minimumDate)} or later`} />}
    </>
  );
}
