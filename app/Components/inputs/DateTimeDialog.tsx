import { useState } from 'react';

import { DateTimePicker } from '../../platform/dateTimePicker';
import { Button } from '../Buttons/Button';
import { CardOverlay } from '../overlays/CardOverlay';
import { DialogButtons } from '../overlays/DialogButtons';
import { ModalCard } from '../overlays/ModalCard';

interface Props {
  title: string;
  value: Date;
  minimumDate?: Date;
  onConfirm: (value: Date) => void;
  onDismiss: () => void;
}

/** Asks for a day and a time of day. */
export function DateTimeDialog({ title, value, minimumDate, onConfirm, onDismiss }: Props) {
  const [chosen, setChosen] = useState<Date | null>(value);
  return (
    <CardOverlay isVisible onDismiss={onDismiss}>
      <ModalCard
        title={title}
        onClose={onDismiss}
        footer={
          <DialogButtons onCancel={onDismiss}>
            <Button text="Confirm" disabled={!chosen} onPress={() => chosen && onConfirm(chosen)} />
          </DialogButtons>
        }
      >
        <DateTimePicker
          mode="datetime"
          accessibilityLabel={title}
          value={chosen}
          minimumDate={minimumDate}
          minuteInterval={5}
          onChange={setChosen}
          onIncomplete={() => setChosen(null)}
          onDismiss={onDismiss}
        />
      </ModalCard>
    </CardOverlay>
  );
}
