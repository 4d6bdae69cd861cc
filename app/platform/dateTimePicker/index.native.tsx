import RNDateTimePicker from '@react-native-community/datetimepicker';

import type { DateTimePickerProps } from './types';

export * from './types';

export function DateTimePicker({ value, mode, onChange, ...limits }: DateTimePickerProps) {
  return (
    <RNDateTimePicker
      value={value}
      mode={mode}
      display="spinner"
      onValueChange={(_, chosen) => onChange(chosen)}
      {...limits}
    />
  );
}
