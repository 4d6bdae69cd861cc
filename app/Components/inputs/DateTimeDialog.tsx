import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { DateTimePicker } from '../../platform/dateTimePicker';
import { Button } from '../Buttons/Button';
import { CardOverlay } from '../overlays/CardOverlay';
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
      <ModalCard title={title} onClose={onDismiss}>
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
        <View style={styles.buttons}>
          <Button text="Cancel" mode="text" onPress={onDismiss} />
          <Button text="Confirm" disabled={!chosen} onPress={() => chosen && onConfirm(chosen)} />
        </View>
      </ModalCard>
    </CardOverlay>
  );
}

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: 8 },
});
