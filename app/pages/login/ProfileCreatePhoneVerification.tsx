/*
 * Runs the phone widget and finishes the sign-up with the verified number. A fresh verification
 * and the FINISH button, which appears when the record already holds a number, both go through
 * `finish`. That waits until no patch of the user is under way and then submits, provided the step
 * is still on the screen.
 */
import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import { useStore } from 'react-redux';
import type { Store } from 'redux';

import { Button } from '../../Components/Buttons/Button';
import { type } from '../../foundation/type';
import { useCurrentPeep } from '../../hooks/lookups';
import { useIsComponentMounted } from '../../hooks/renders';
import { useTSelector } from '../../hooks/useTSelector';
import type { RootState } from '../../state/rootReducer';
import { PhoneVerifyWidget } from './phone/lazyPhoneVerify';
import type { StepProps } from './signUp';
import { StepFrame } from './StepFrame';

/** The answer to a saving still calls the profile inactive, so it must not arrive after the activation. */
const whenSaved = ({ getState, subscribe }: Store<RootState>) =>
  new Promise<void>(resolve => {
    // Runs after every dispatch until `isPatching` is false, then removes itself and resolves the
    // promise.
    const check = () => {
      if (getState().user.isPatching) return;
      unsubscribe();
      resolve();
    };
    // Subscribing has to come before the first `check`. With no patch under way, `check` calls
    // `unsubscribe` at once, and a constant not yet assigned would throw.
    const unsubscribe = subscribe(check);
    check();
  });

export function ProfileCreatePhoneVerification({ initialState, onChange, onSubmit }: StepProps) {
  const store = useStore<RootState>();
  const savedNumber = useCurrentPeep()?.phone_number;
  const isPosting = useTSelector(state => state.profileEditing.isPostingProfile);
  const [isFinishing, setIsFinishing] = useState(false);
  const isHere = useIsComponentMounted();

  const finish = async (phoneNumber: string) => {
    // Keeps the button loading during the wait. Once the profile is being posted, `isPosting`
    // takes over.
    setIsFinishing(true);
    await whenSaved(store);
    setIsFinishing(false);
    // Whoever has gone back meanwhile still changes something, and finds the number verified on their return.
    if (isHere.current) onSubmit({ phoneNumber });
  };

  return (
    <StepFrame title="Last Step!">
      <PhoneVerifyWidget
        explainerText="Verify your number so we can keep Zephora a safe place! Don't worry, we only use this for verification purposes, and won't spam you."
        initialEntry={initialState.phoneEntry}
        onChangeEntry={phoneEntry => onChange({ phoneEntry })}
        onVerifyComplete={({ phoneNumber }) => void finish(phoneNumber)}
        style={styles.widget}
      />
      {!!savedNumber && (
        <>
          <Text style={styles.verified}>Your phone is verified!</Text>
          <Button text="FINISH" loading={isFinishing || isPosting} onPress={() => void finish(savedNumber)} />
        </>
      )}
    </StepFrame>
  );
}

/**
 * The negative margin takes back the 16 of the frame's gap, so the explainer sits close under the
 * title.
 */
const styles = StyleSheet.create({
  // It begins with what other steps say right below their title.
  widget: { marginTop: -16 },
  verified: { ...type.body, fontWeight: '600' },
});
