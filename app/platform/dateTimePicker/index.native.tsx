import RNDateTimePicker from '@react-native-community/datetimepicker';
import { useState } from 'react';

import type { DateTimePickerProps } from './types';

export * from './types';

export function DateTimePicker({
  value,
  mode,
  accessibilityLabel,
  onChange,
  onDismiss,
  minimumDate,
  maximumDate,
  minuteInterval,
}: DateTimePickerProps) {
  const [openedOn] = useState(() => new Date());
  return (
    <RNDateTimePicker
      value={value ?? openedOn}
      mode={mode}
      display="spinner"
      themeVariant="dark"
      accessibilityLabel={accessibilityLabel}
      minimumDate={minimumDate}
      maximumDate={maximumDate}
      minuteInterval={minuteInterval}
      onValueChange={(_, chosen) => onChange(chosen)}
      onDismiss={onDismiss}
    />
  );
}
