/*
 * Asks for the first and the last name, prefilled from an earlier draft or from the user's record.
 * Only the first name has a rule, so the last may stay empty. The done key leads from the first
 * field to the second, and from there submits the form just as the button does.
 */
import { useEffect, useRef } from 'react';
import { StyleSheet, Text } from 'react-native';

import { FormTextInput } from '../../Components/inputs/FormTextInput';
import { PROFILE_FIRST_NAME_LIMIT, PROFILE_LAST_NAME_LIMIT } from '../../foundation/limits';
import { log, pp } from '../../foundation/log';
import { type } from '../../foundation/type';
import { isFilled } from '../../foundation/visibleText';
import { useCurrentPeep } from '../../hooks/lookups';
import { useEffectEvent } from '../../hooks/useEffectEvent';
import { socialLogin } from '../../platform/socialLogin';
import type { StepProps } from './signUp';
import { StepFrame } from './StepFrame';
import { useStepForm } from './useStepForm';

/**
 * Worked out once when the module loads, and used only in the footnote about earlier accounts.
 */
const SIGN_INS = socialLogin.isAppleSupported() ? 'Facebook/Google/Apple' : 'Facebook/Google';

export function ProfileCreateName({ initialState, onChange, onSubmit }: StepProps) {
  const peep = useCurrentPeep();
  // Needed only to move the focus on from the first name.
  const lastName = useRef<{ focus: () => void }>(null);
  // Drafts come first, then the record, then an empty text. With `??` a name that was cleared
  // stays cleared when the person returns to this step. Only names from the record are cut, since
  // the fields have the same limits themselves.
  const { control, formState, handleSubmit } = useStepForm(
    {
      // A sign-in may bring longer names than a profile holds.
      firstName: initialState.firstName ?? peep?.first_name?.slice(0, PROFILE_FIRST_NAME_LIMIT) ?? '',
      lastName: initialState.lastName ?? peep?.last_name?.slice(0, PROFILE_LAST_NAME_LIMIT) ?? '',
    },
    onChange,
  );
  // `handleSubmit` validates before it calls `onSubmit`, so the done key can call this without
  // testing `isValid` first.
  const submit = () => void handleSubmit(onSubmit)();

  // Wrapped as an effect event so that the effect below can read `peep` without listing it as a
  // dependency.
  const logPeep = useEffectEvent(() => log(`Creating the profile of ${pp(peep)}`));
  // Logs once per mount, not again whenever the record changes.
  useEffect(() => logPeep(), []);

  return (
    <StepFrame
      title="Welcome to Zephora 🥳"
      description="To create your account, start by adding your name. Only your first name will appear to others."
      footnote={`If you had a previous account, it could be linked to your ${SIGN_INS} sign-in, so try logging in with that method.`}
      canContinue={formState.isValid}
      onContinue={submit}
    >
      <FormTextInput
        control={control}
        name="firstName"
        title="First Name"
        placeholder="What is your first name?"
        autoComplete="given-name"
        limit={PROFILE_FIRST_NAME_LIMIT}
        rules={{ validate: isFilled }}
        returnKeyType="done"
        submitBehavior="submit"
        onSubmitEditing={() => lastName.current?.focus()}
      />
      <FormTextInput
        ref={lastName}
        control={control}
        name="lastName"
        title="Last Name (only visible to you)"
        placeholder="What is your last name?"
        autoComplete="family-name"
        limit={PROFILE_LAST_NAME_LIMIT}
        returnKeyType="done"
        onSubmitEditing={submit}
      />
      <Text style={styles.hint}>Please use your real name!</Text>
    </StepFrame>
  );
}

/**
 * Shared small text style, centred under the two fields.
 */
const styles = StyleSheet.create({
  hint: { ...type.detail, textAlign: 'center' },
});
