import RNDateTimePicker from '@react-native-community/datetimepicker';
import { useEffect, useRef, useState } from 'react';
import { Platform, StyleSheet } from 'react-native';

import type { DateTimePickerProps } from './types';

export * from './types';

function Picker({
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
  const latest = useRef({ onChange, onDismiss });
  useEffect(() => {
    latest.current = { onChange, onDismiss };
  });
  // Android's dialog goes back to where it began, or opens once more, whenever it gets other functions.
  const [handlers] = useState(() => ({
    onValueChange: (_: unknown, chosen: Date) => latest.current.onChange(chosen),
    onDismiss: () => latest.current.onDismiss?.(),
  }));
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
      style={styles.wheels}
      {...handlers}
    />
  );
}

/** Android has a dialog for the day and one for the time of day, but none for both. */
function DayThenTime({ value, onChange, ...rest }: DateTimePickerProps) {
  const [day, setDay] = useState<Date | null>(null);
  return day ? (
    <Picker key="time" {...rest} mode="time" value={day} onChange={onChange} />
  ) : (
    <Picker key="day" {...rest} mode="date" value={value} onChange={setDay} />
  );
}

export const DateTimePicker = (props: DateTimePickerProps) =>
  Platform.OS === 'android' && props.mode === 'datetime' ? <DayThenTime {...props} /> : <Picker {...props} />;

const styles = StyleSheet.create({
  // An iPhone's are 330 wide whatever room there is. What is too much goes at both sides, where nothing is written.
  wheels: { alignSelf: 'center' },
});
