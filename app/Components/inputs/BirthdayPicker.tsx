import { memo, useState } from 'react';
import { Platform, StyleSheet, Text, View } from 'react-native';

import { now } from '../../foundation/clock';
import { toMessageDateString, ageFromDate } from '../../foundation/dates';
import { PEEP_MIN_AGE } from '../../foundation/people';
import { type } from '../../foundation/type';
import { DateTimePicker } from '../../platform/dateTimePicker';
import { Button } from '../Buttons/Button';
import { FieldProblem } from './FieldProblem';

const EARLIEST = new Date(1900, 0, 1);
export const AGE_RULE = `You must be ${PEEP_MIN_AGE} or older to use Zephora`;

export const isOldEnough = (birthdayMs: number) => ageFromDate(new Date(birthdayMs), now()) >= PEEP_MIN_AGE;

// A birthday is a day without a place, kept as its midnight in UTC. The controls show days of the device's zone. A
// phone's wheels know how its clocks went long ago, which the phones' engine doesn't: only at noon both mean one day.
function toLocalDay(birthdayMs: number) {
  const day = new Date(birthdayMs);
  return new Date(day.getUTCFullYear(), day.getUTCMonth(), day.getUTCDate(), 12);
}
/** Where a phone's wheels begin, and end: past their end they would begin earlier. What is chosen keeps their hour. */
const noonOfToday = () => new Date(new Date(now()).setHours(12));
const fromLocalDay = (day: Date) => Date.UTC(day.getFullYear(), day.getMonth(), day.getDate());

interface Props {
  selectedMs: number | null | undefined;
  /** Null while a date is only half typed. */
  setSelectedMs: (ms: number | null) => void;
}

/** Chooses a date of birth: in place, or in Android's own dialog. */
export const BirthdayPicker = memo(function BirthdayPicker({ selectedMs, setSelectedMs }: Props) {
  const [isDialogOpen, setIsDialogOpen] = useState(false);
  const [start] = useState(() => (Platform.OS === 'web' ? null : noonOfToday()));
  const hasBirthday = typeof selectedMs === 'number';
  const openDialog = () => setIsDialogOpen(true);

  const control = (
    <DateTimePicker
      mode="date"
      accessibilityLabel="Birthday"
      value={hasBirthday ? toLocalDay(selectedMs) : start}
      minimumDate={EARLIEST}
      maximumDate={noonOfToday()}
      onChange={day => {
        setIsDialogOpen(false);
        setSelectedMs(fromLocalDay(day));
      }}
      onDismiss={() => setIsDialogOpen(false)}
      onIncomplete={() => setSelectedMs(null)}
    />
  );
  const problem = hasBirthday && !isOldEnough(selectedMs) && <FieldProblem text={AGE_RULE} />;
  if (Platform.OS !== 'android')
    return (
      <>
        {control}
        {problem}
      </>
    );

  return (
    <>
      {hasBirthday ? (
        <View style={styles.row}>
          <Text style={styles.text}>
            Birthday: <Text style={styles.date}>{toMessageDateString(selectedMs, false)}</Text>
          </Text>
          <Button mode="text" text="Change" onPress={openDialog} />
        </View>
      ) : (
        <Button text="Select Birthday" onPress={openDialog} />
      )}
      {problem}
      {isDialogOpen && control}
    </>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  text: { ...type.body, flexShrink: 1 },
  date: { fontWeight: 'bold' },
});
