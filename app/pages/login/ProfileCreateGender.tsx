/*
 * Asks for the gender, hands each choice to `onChange` and opens the way on once there is one.
 */
import { StyleSheet } from 'react-native';

import { GenderChanger } from '../../Components/inputs/GenderChanger';
import { useTSelector } from '../../hooks/useTSelector';
import type { StepProps } from './signUp';
import { StepFrame } from './StepFrame';

export function ProfileCreateGender({ initialState, onChange, onSubmit }: StepProps) {
  const editedGender = useTSelector(state => state.profileEditing.gender);
  // A choice made in this sign-up comes first. The value in the store fills in only while that is
  // null or undefined.
  const gender = initialState.gender ?? editedGender;
  return (
    <StepFrame
      title="Gender"
      description="Choose the gender you most identify as"
      canContinue={!!gender}
      onContinue={() => onSubmit({ gender })}
    >
      <GenderChanger
        gender={gender}
        onValueChange={value => onChange({ gender: value })}
        style={styles.column}
      />
    </StepFrame>
  );
}

/**
 * Replaces the direction of the choices, so that they stand below one another.
 */
const styles = StyleSheet.create({ column: { flexDirection: 'column' } });
