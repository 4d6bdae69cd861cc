/*
 * Asks for a handle and holds the person back until it passes both the form's rules and the
 * field's own check. That check reports through `setIsValidating`, `setError` and `clearErrors`,
 * whose results are kept here beside the form's state.
 */
import { useState } from 'react';

import { FormTextInput } from '../../Components/inputs/FormTextInput';
import { HANDLE_MAX_LEN } from '../../foundation/handles';
import { useCurrentPeep } from '../../hooks/lookups';
import type { StepProps } from './signUp';
import { StepFrame } from './StepFrame';
import { useStepForm } from './useStepForm';

const HANDLE_MIN_LEN = 2;

export function ProfileCreateHandle({ initialState, onChange, onSubmit }: StepProps) {
  const peep = useCurrentPeep();
  const [isValidating, setIsValidating] = useState(false);
  // An empty string means no error, so an error without a message does not block the step.
  const [error, setError] = useState('');
  // An earlier draft wins over the handle in the user's record. `??` keeps a draft that was
  // emptied on purpose, as '' is not replaced.
  const { control, formState, handleSubmit } = useStepForm(
    { handle: initialState.handle ?? peep?.handle ?? '' },
    onChange,
  );
  const canContinue = formState.isValid && !isValidating && !error;
  // The keyboard's done key calls this as well, past the disabled button, so the condition is
  // tested again here.
  const submit = () => {
    if (canContinue) void handleSubmit(onSubmit)();
  };
  return (
    <StepFrame
      title="You're almost there 🎉"
      description="Choose a unique handle (username)! You can always change it later."
      canContinue={canContinue}
      isLoading={isValidating}
      onContinue={submit}
    >
      <FormTextInput
        control={control}
        name="handle"
        title="Handle"
        limit={HANDLE_MAX_LEN}
        rules={{ required: true, minLength: HANDLE_MIN_LEN, maxLength: HANDLE_MAX_LEN }}
        validateAsHandle
        setIsValidating={setIsValidating}
        setError={(_, { message }) => setError(message ?? '')}
        clearErrors={() => setError('')}
        returnKeyType="done"
        // There is nothing to go on to yet.
        blurOnSubmit={canContinue}
        onSubmitEditing={submit}
        autoFocus
      />
    </StepFrame>
  );
}
