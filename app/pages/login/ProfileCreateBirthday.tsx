/*
 * Asks for the birthday, reports each pick through `onChange`, and lets the person go on only when
 * the date passes the age rule.
 */
import { AGE_RULE, BirthdayPicker, isOldEnough } from '../../Components/inputs/BirthdayPicker';
import { useTSelector } from '../../hooks/useTSelector';
import type { StepProps } from './signUp';
import { StepFrame } from './StepFrame';

export function ProfileCreateBirthday({ initialState, onChange, onSubmit }: StepProps) {
  const editedBirthdayMs = useTSelector(state => state.profileEditing.birthdayMs);
  // The default steps in only for undefined, so a date picked during this sign-up wins over the
  // one in the store.
  const { birthdayMs = editedBirthdayMs } = initialState;
  // Null means that no date is known, and it must not reach `isOldEnough`.
  const isOld = birthdayMs !== null && isOldEnough(birthdayMs);
  return (
    <StepFrame
      title="Select your birthday"
      description={AGE_RULE}
      canContinue={isOld}
      onContinue={() => onSubmit({ birthdayMs })}
    >
      <BirthdayPicker selectedMs={birthdayMs} setSelectedMs={ms => onChange({ birthdayMs: ms })} />
    </StepFrame>
  );
}
