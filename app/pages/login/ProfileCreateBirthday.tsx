import { BirthdayPicker, isOldEnough } from '../../Components/inputs/BirthdayPicker';
import { FieldProblem } from '../../Components/inputs/FieldProblem';
import { PEEP_MIN_AGE } from '../../foundation/people';
import { useTSelector } from '../../hooks/useTSelector';
import type { StepProps } from './signUp';
import { StepFrame } from './StepFrame';

const RULE = `You must be ${PEEP_MIN_AGE} or older to use Zephora`;

export function ProfileCreateBirthday({ initialState, onChange, onSubmit }: StepProps) {
  const editedBirthdayMs = useTSelector(state => state.profileEditing.birthdayMs);
  const { birthdayMs = editedBirthdayMs } = initialState;
  const isOld = birthdayMs !== null && isOldEnough(birthdayMs);
  return (
    <StepFrame
      title="Select your birthday"
      description={RULE}
      canContinue={isOld}
      onContinue={() => onSubmit({ birthdayMs })}
    >
      <BirthdayPicker selectedMs={birthdayMs} setSelectedMs={ms => onChange({ birthdayMs: ms })} />
      {birthdayMs !== null && !isOld && <FieldProblem text={RULE} />}
    </StepFrame>
  );
}
