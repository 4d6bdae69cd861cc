/*
 * Asks for two days in a dialog and lets them out only as a pair. The range belongs to the caller:
 * each change goes up through onChange and comes back as a prop, so the caller decides whether a
 * dismissed choice is kept. Days travel as strings and become Date objects only for the fields.
 * The field for the last day appears once there is a first day, which is then its lower bound.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button } from '../../Components/Buttons/Button';
import { DATE_CARD_WIDTH, DateField } from '../../Components/inputs/DateField';
import { CardOverlay } from '../../Components/overlays/CardOverlay';
import { DialogButtons } from '../../Components/overlays/DialogButtons';
import { ModalCard } from '../../Components/overlays/ModalCard';
import { getTzUnawareDateStr } from '../../foundation/dates';
import { type } from '../../foundation/type';
import { localDay } from './eventsFilter';

export interface DayRange {
  start: string | null;
  end: string | null;
}

interface Props {
  range: DayRange;
  onChange: (range: DayRange) => void;
  /**
   * Gets two real days: the button is disabled while one is missing, and its handler checks both
   * again, which also narrows the types from null to string.
   */
  onSave: (start: string, end: string) => void;
  onDismiss: () => void;
}

interface DayProps {
  label: string;
  day: string | null;
  /**
   * The earliest day that can be picked; null or nothing means no lower bound.
   */
  from?: string | null;
  onChange: (day: string | null) => void;
}

/**
 * Converts both ways: localDay makes a Date of the stored string, and getTzUnawareDateStr makes a
 * string of the picked Date. A null from the field passes through the && unchanged, so the caller
 * sees a cleared day as null.
 */
const Day = ({ label, day, from, onChange }: DayProps) => (
  <View style={styles.day}>
    <Text style={type.detail}>{label}</Text>
    <DateField
      mode="date"
      label={label}
      value={day ? localDay(day) : null}
      minimumDate={from ? localDay(from) : undefined}
      onChange={date => onChange(date && getTzUnawareDateStr(date))}
    />
  </View>
);

/** Asks for a first and a last day. */
export function DateRangeDialog({ range, onChange, onSave, onDismiss }: Props) {
  // The range is read for this on the first render only, so a dialog opened with a first day shows
  // both fields at once. Nothing sets it back to false: clearing the first day leaves the second
  // field open.
  const [isEndOpen, setIsEndOpen] = useState(!!range.start);
  const { start, end } = range;
  const setStart = (day: string | null) => {
    if (day) setIsEndOpen(true);
    // Keeps the last day from lying before the first. With an end on the 10th, a start on the 12th
    // moves the end to the 12th, while a start on the 8th leaves it alone; a cleared start leaves
    // it too. The days are compared as strings, which gives calendar order only as long as they
    // run from year to day with fixed widths.
    onChange({ start: day, end: day && end && end < day ? day : end });
  };
  return (
    <CardOverlay isVisible onDismiss={onDismiss}>
      <ModalCard
        title="Pick dates"
        width={DATE_CARD_WIDTH}
        onClose={onDismiss}
        footer={
          <DialogButtons onCancel={onDismiss}>
            <Button
              text="Save"
              disabled={!start || !end}
              onPress={() => start && end && onSave(start, end)}
            />
          </DialogButtons>
        }
      >
        <Day label="From" day={start} onChange={setStart} />
        {isEndOpen && (
          // What was typed before another first day is no choice any more.
          <Day
            key={start}
            label="To"
            day={end}
            from={start}
            onChange={day => onChange({ start, end: day })}
          />
        )}
      </ModalCard>
    </CardOverlay>
  );
}

const styles = StyleSheet.create({
  day: { gap: 4 },
});
