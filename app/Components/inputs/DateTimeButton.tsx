/*
 * Wraps any content in a button that opens a dialog for a new day and time. The button alone knows
 * whether the dialog is open, and the dialog holds the unconfirmed choice. Only a confirmed choice
 * reaches onChange; dismissing changes nothing. On Android the platform's dialogs take the place
 * of the card.
 */
import { useState, type ReactNode } from 'react';
import { Platform, type StyleProp, type ViewStyle } from 'react-native';

import { now } from '../../foundation/clock';
import { DateTimePicker } from '../../platform/dateTimePicker';
import { Button } from '../Buttons/Button';
import { PressableButton } from '../Buttons/PressableButton';
import { CardOverlay } from '../overlays/CardOverlay';
import { DialogButtons } from '../overlays/DialogButtons';
import { ModalCard } from '../overlays/ModalCard';
import { DATE_CARD_WIDTH, DateField } from './DateField';

interface DialogProps {
  title: string;
  value: Date;
  minimumDate: Date;
  onConfirm: (value: Date) => void;
  onDismiss: () => void;
}

function DateTimeDialog({ title, value, minimumDate, onConfirm, onDismiss }: DialogProps) {
  // Takes the value only when it mounts. The button mounts the dialog anew for each opening, so a
  // dismissed choice is forgotten.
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
  // DateField reports null while a date is incomplete, which disables Confirm. On an iPhone it
  // also reports the minimum at once if the value is earlier: with 10:00 given and 12:00 as
  // minimum, Confirm hands over the 12:00 that the wheels show.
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

interface Props {
  /** Heads the question. */
  title: string;
  value: Date;
  /** Nothing before it can be chosen; now unless told otherwise. */
  minimumDate?: Date;
  onChange: (value: Date) => void;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Shows when something is, and asks for another day and time of day when it is pressed. */
export function DateTimeButton({
  title,
  value,
  minimumDate = new Date(now()),
  onChange,
  style,
  children,
}: Props) {
  // The default minimum is worked out at each render, so it moves on with the clock.
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <PressableButton onPress={() => setIsOpen(true)} style={style}>
        {children}
      </PressableButton>
      {isOpen && (
        <DateTimeDialog
          title={title}
          value={value}
          minimumDate={minimumDate}
          onConfirm={chosen => {
            setIsOpen(false);
            onChange(chosen);
          }}
          onDismiss={() => setIsOpen(false)}
        />
      )}
    </>
  );
}
