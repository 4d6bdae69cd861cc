/*
 * Lets the user pick a birthday and writes it to the profile draft in the store only on Confirm.
 * Until then the choice is local state, so Cancel just closes the modal and the draft stays as it
 * was. Confirm is disabled while no date is selected or `isOldEnough` refuses it.
 */
import { useState } from 'react';
import { useDispatch } from 'react-redux';

import { Button } from '../../Components/Buttons/Button';
import { BirthdayPicker, isOldEnough } from '../../Components/inputs/BirthdayPicker';
import { DATE_CARD_WIDTH } from '../../Components/inputs/DateField';
import { DialogButtons } from '../../Components/overlays/DialogButtons';
import { ModalCard } from '../../Components/overlays/ModalCard';
import { useTSelector } from '../../hooks/useTSelector';
import { popRoute } from '../../state/navigationActions';
import { changeBirthdayMs } from '../../state/slices/profileEditing';

/** Changes the birthday of the profile that is being edited. */
export default function BirthdayPickerModal() {
  const dispatch = useDispatch();
  const savedMs = useTSelector(state => state.profileEditing.birthdayMs);
  // The saved birthday is only the starting value; a later change in the store does not move the
  // selection.
  const [selectedMs, setSelectedMs] = useState(savedMs);

  const confirm = () => {
    // Compares with null because 0 stands for 1 January 1970. It also narrows the type for
    // `changeBirthdayMs`.
    if (selectedMs === null) return;
    dispatch(popRoute());
    dispatch(changeBirthdayMs(selectedMs));
  };

  return (
    <ModalCard
      title="Select your birthday"
      text="Warning: You can only change your birthday once, so make sure it's accurate!"
      width={DATE_CARD_WIDTH}
      footer={
        <DialogButtons onCancel={() => dispatch(popRoute())}>
          <Button
            text="Confirm"
            icon="check"
            disabled={selectedMs === null || !isOldEnough(selectedMs)}
            onPress={confirm}
          />
        </DialogButtons>
      }
    >
      <BirthdayPicker selectedMs={selectedMs} setSelectedMs={setSelectedMs} />
    </ModalCard>
  );
}
