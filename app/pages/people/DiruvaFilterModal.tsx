/*
 * Lets the user choose a gender and a distance in a dialog and hands both to the caller's
 * callback. The choice lives in local state until Confirm is pressed, so cancelling leaves the
 * caller's filter as it was.
 */
import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';

import { Button } from '../../Components/Buttons/Button';
import { OkoRadioControl } from '../../Components/Buttons/OkoRadioControl';
import { DistanceSlider } from '../../Components/inputs/DistanceSlider';
import { DialogButtons } from '../../Components/overlays/DialogButtons';
import { ModalCard } from '../../Components/overlays/ModalCard';
import { GENDER_FILTER } from '../../foundation/people';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useCloseScreen } from '../../hooks/useCloseScreen';
import type { ScreenProps } from '../../navigation/screenProps';

const GENDERS = GENDER_FILTER.map(({ value, label }) => ({ key: value, title: label }));

/** Narrows the list of received Heys. */
export default function DiruvaFilterModal({ route }: ScreenProps<'diruvaFilterModal'>) {
  // A caller that sets limitDistance takes away the slider's choice of everyone; left out, that
  // choice is offered.
  const { diruvaFilter, limitDistance = false, onFilterChange } = route.params;
  // The route's filter is read only as the starting value. Each control then writes the whole
  // object, repeating the field it does not change, because this setter replaces and does not
  // merge.
  const [{ gender, milesAway }, setFilter] = useState(diruvaFilter);
  const close = useCloseScreen();
  const confirm = () => {
    // Reports the filter only if closing succeeded, so a press for which close() returns false
    // changes nothing.
    if (close()) onFilterChange({ gender, milesAway });
  };
  return (
    <ModalCard
      title="Filter Your Heys"
      footer={
        <DialogButtons onCancel={close}>
          <Button text="Confirm" onPress={confirm} />
        </DialogButtons>
      }
    >
      <Text style={styles.label}>Gender</Text>
      <OkoRadioControl
        filterConf={GENDERS}
        selectedKey={gender ?? ''}
        onChange={next => setFilter({ gender: next, milesAway })}
        style={styles.genders}
      />
      <DistanceSlider
        milesAway={milesAway}
        canBeEveryone={!limitDistance}
        color={palette.primaryLight}
        onChange={miles => setFilter({ gender, milesAway: miles ?? undefined })}
      />
    </ModalCard>
  );
}

const styles = StyleSheet.create({
  genders: { marginHorizontal: 0, marginTop: 0 },
  label: type.body,
});
