/*
 * Asks for a day and a time, in a card or in Android's own dialogs. The card collects a choice in
 * its own state and hands it over when Confirm is pressed, whereas Android's picker answers
 * onConfirm directly. Closing is left to the parent, as nothing here hides the dialog.
 */
import { useState } from 'react';
import { Platform } from 'react-native';

import { DateTimePicker } from '../../platform/dateTimePicker';
import { Button } from '../Buttons/Button';
import { CardOverlay } from '../overlays/CardOverlay';
import { DialogButtons } from '../overlays/DialogButtons';
import { ModalCard } from '../overlays/ModalCard';
import { DATE_CARD_WIDTH, DateField } from './DateField';

interface Props {
  title: string;
  value: Date;
  minimumDate?: Date;
  onConfirm: (value: Date) => void;
  onDismiss: () => void;
}

/** Asks for a day and a time of day. */
export function DateTimeDialog({ title, value, minimumDate, onConfirm, onDismiss }: Props) {
  // Only the first value counts: a later one doesn't replace the choice while the dialog stays
  // mounted.
  const [chosen, setChosen] = useState<Date | null>(value);
  // Android's own dialogs ask one after the other, and have their own buttons.
  if (Platform.OS === 'android')
    return (
      <DateTimePicker
        mode="datetime"
        value={value}
        minimumDate={minimumDate}
        minuteInterval={5}
        onChange={onConfirm}
        onDismiss={onDismiss}
      />
    );
  // An incomplete date makes the choice null, and Confirm stays disabled until it is whole again.
  return (
    <CardOverlay isVisible onDismiss={onDismiss}>
      <ModalCard
        title={title}
        width={DATE_CARD_WIDTH}
        onClose={onDismiss}
        footer={
          <DialogButtons onCancel={onDismiss}>
            <Button text="Confirm" disabled={!chosen} onPress={() => chosen && onConfirm(chosen)} />
          </DialogButtons>
        }
      >
        <DateField
          mode="datetime"
          label={title}
          value={chosen}
          minimumDate={minimumDate}
          onChange={setChosen}
        />
      </ModalCard>
    </CardOverlay>
  );
}
