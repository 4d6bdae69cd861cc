/*
 * Walks through a fixed list of steps, collecting their answers in `values` and posting them
 * together at the end. Each step gets `values` as its initial state, reports edits through
 * `change` and finishes through `submit`, which moves on or, at the last step, sends the profile.
 * Photos take another way: they are read from the store. Until there are values, a waiting view
 * asks for the user's record again and again.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useState, type ComponentType } from 'react';
import { KeyboardAvoidingView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDispatch } from 'react-redux';

import { Button } from '../../Components/Buttons/Button';
import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { Boundary } from '../../Components/frame/Boundary';
import { GivesWay, useIsCramped } from '../../Components/frame/GivesWay';
import { LoadFailure } from '../../Components/lists/LoadFailure';
import { LoadingModal } from '../../Components/overlays/LoadingModal';
import { sendEventWithName } from '../../foundation/analytics';
import { palette, withAlpha } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useInterval } from '../../hooks/timing';
import { useBackButton } from '../../hooks/useBackButton';
import { useTSelector } from '../../hooks/useTSelector';
import { postProfileEditRequest } from '../../state/slices/profileEditing';
import { logout, patchProfileRequest } from '../../state/slices/user';
import { PartyGuests } from './PartyGuests';
import { PhoneVerifyWidget } from './phone/lazyPhoneVerify';
import { ProfileCreateBirthday } from './ProfileCreateBirthday';
import { ProfileCreateGender } from './ProfileCreateGender';
import { ProfileCreateHandle } from './ProfileCreateHandle';
import { ProfileCreateName } from './ProfileCreateName';
import { ProfileCreatePhoneVerification } from './ProfileCreatePhoneVerification';
import { ProfileCreatePhotos } from './ProfileCreatePhotos';
import { useSignUpValues, type StepProps } from './signUp';

/** The steps with their names in the analytics. */
const steps: { screenName: string; Step: ComponentType<StepProps> }[] = [
  { screenName: 'ProfileCreateName', Step: ProfileCreateName },
  { screenName: 'ProfileCreateGender', Step: ProfileCreateGender },
  { screenName: 'ProfileCreateBirthday', Step: ProfileCreateBirthday },
  { screenName: 'ProfileCreatePhotos', Step: ProfileCreatePhotos },
  { screenName: 'ProfileCreateHandle', Step: ProfileCreateHandle },
  { screenName: 'ProfileCreatePhoneVerification', Step: ProfileCreatePhoneVerification },
];

/**
 * Both ends use the same base colour and differ only in opacity, so the glow fades out without a
 * tint of another colour.
 */
const GLOW = [withAlpha(palette.primary, 0), withAlpha(palette.primary, 0.22)] as const;
const ASK_AGAIN_MS = 5000;
const MARGIN = 32;
/** Above the keyboard of a small phone, which leaves hardly room for two fields. */
const SMALL_MARGIN = 8;

/** Waits for the user's own record, which comes with the answer to a profile patch. */
function Waiting() {
  const dispatch = useDispatch();
  const { bottom } = useSafeAreaInsets();
  // Patches without any changes, just to get the answer. It repeats every five seconds for as long
  // as this view is mounted, which ends once the container has values.
  useInterval(() => dispatch(patchProfileRequest()), ASK_AGAIN_MS);
  return (
    <View style={styles.screen}>
      <LoadingModal />
      <Button
        mode="text"
        text="back"
        onPress={() => dispatch(logout())}
        style={[styles.leave, { bottom: bottom + MARGIN }]}
      />
    </View>
  );
}

/** Leads a new person through six steps to an active profile. */
export default function ProfileCreateContainer() {
  const dispatch = useDispatch();
  const { top, bottom } = useSafeAreaInsets();
  const photos = useTSelector(state => state.profileEditing.photos);
  const isCramped = useIsCramped();
  const [values, change] = useSignUpValues();
  // Stays between 0 and the last step: `goBack` leaves the page at 0 instead of going below, and
  // `submit` adds one only before the last step.
  const [index, setIndex] = useState(0);
  // `screenName` is also the key of the rendered step, so every change of step mounts a fresh
  // component that starts from the current `values`.
  const { screenName, Step } = steps[index];

  // Sends one event for each step shown, including a step that is reached again by going back.
  useEffect(() => sendEventWithName('VXProfileCreatePageView', { screenName }), [screenName]);
  // On a slow line the last step would be empty for some seconds.
  useEffect(() => void PhoneVerifyWidget.preload(), []);

  // Before the first step there is nothing to return to, so going back from it means logging out.
  const goBack = () => (index === 0 ? dispatch(logout()) : setIndex(index - 1));
  // The flag is false on the first step, where `goBack` would log out.
  useBackButton(index > 0, goBack);

  // The phone number is split off, so it never enters `values` and goes straight into the final
  // request.
  const submit: StepProps['onSubmit'] = ({ phoneNumber, ...entered }) => {
    change(entered);
    // With six steps, index 4 still moves on to 5. At 5 the test 5 < 5 fails, and the profile is
    // posted.
    if (index < steps.length - 1) {
      setIndex(index + 1);
      return;
    }
    // `values` still belongs to this render and lacks what `change` has just been given, so
    // `entered` is laid over it. `phoneEntry` is only the state of the phone form and is dropped
    // from the request.
    const { phoneEntry: _, ...profile } = { ...values, ...entered };
    sendEventWithName('VXProfileCreateCompletion');
    // This is the one place in the sign-up steps that asks for activation, so leaving earlier
    // posts no finished profile.
    dispatch(postProfileEditRequest({ ...profile, photos, phoneNumber, activate: true }));
  };

  // Has to stay below the hooks, which must run in the same order on every render.
  if (!values) return <Waiting />;
  return (
    <KeyboardAvoidingView behavior="padding" style={[styles.screen, { paddingTop: top }]}>
      <LinearGradient colors={GLOW} style={styles.glow} pointerEvents="none" />
      {/* The view around it has no other padding below than the keyboard's. */}
      <View style={[styles.column, { paddingBottom: isCramped ? SMALL_MARGIN : Math.max(MARGIN, bottom) }]}>
        <Boundary
          name={`sign-up ${screenName}`}
          subject={screenName}
          renderFallback={tryAgain => <LoadFailure onTryAgain={tryAgain} />}
        >
          <Step key={screenName} initialState={values} onChange={change} onSubmit={submit} />
        </Boundary>
        <PartyGuests count={index + 1} />
        <GivesWay>
          <View style={styles.footer}>
            <OkoIconButton icon="chevron-left" label="Back" onPress={goBack} style={styles.back} />
            <Text style={styles.progress}>
              Step {index + 1}/{steps.length}
            </Text>
          </View>
        </GivesWay>
      </View>
    </KeyboardAvoidingView>
  );
}

/**
 * `glow` is positioned absolutely and rendered first, so it lies behind the column and takes no
 * room from it. `leave` floats in the same way over the waiting view.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', backgroundColor: palette.background },
  glow: { position: 'absolute', left: 0, right: 0, bottom: 0, height: '45%' },
  column: { flex: 1, width: '100%', maxWidth: 480, padding: MARGIN },
  footer: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  // The arrow itself stands below the texts.
  back: { marginLeft: -14 },
  progress: type.detail,
  leave: { position: 'absolute', elevation: 5 },
});
