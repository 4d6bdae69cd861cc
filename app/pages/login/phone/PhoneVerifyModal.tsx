/*
 * Puts PhoneVerifyWidget into a modal card and adds the success message. It passes the widget no
 * callback: both read phone_number from useCurrentPeep, so when the number arrives, the widget
 * hides its fields while the card brings in Voredivo, the success line and the button that pops
 * the route.
 */
import { KeyboardAvoidingView, StyleSheet, Text } from 'react-native';
import { useDispatch } from 'react-redux';

import { Button } from '../../../Components/Buttons/Button';
import { Voredivo } from '../../../Components/festive/Voredivo';
import { ModalCard } from '../../../Components/overlays/ModalCard';
import { type } from '../../../foundation/type';
import { useCurrentPeep } from '../../../hooks/lookups';
import { popRoute } from '../../../state/navigationActions';
import { PhoneVerifyWidget } from './lazyPhoneVerify';

export default function PhoneVerifyModal() {
  const dispatch = useDispatch();
  // An empty number counts as unverified, and so does a person who isn't there yet. Whoever opens
  // this with a saved number sees the success at once.
  const isVerified = !!useCurrentPeep()?.phone_number;
  return (
    <KeyboardAvoidingView behavior="padding" style={styles.screen}>
      {isVerified && <Voredivo size={20} sizeMax={50} count={20} />}
      <ModalCard
        title="Verify your phone number"
        text="Adding a phone number helps us verify you and reclaim your account if you get logged out in the future&nbsp;😊"
        hasCloseButton
        width={340}
      >
        <PhoneVerifyWidget
          explainerText="Secure your account by verifying your phone number 🔒"
          textStyle={styles.explainer}
        />
        {isVerified && (
          <>
            <Text style={styles.verified}>Your phone is verified!</Text>
            <Button mode="text" text="dismiss" onPress={() => dispatch(popRoute())} />
          </>
        )}
      </ModalCard>
    </KeyboardAvoidingView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center' },
  explainer: { textAlign: 'center' },
  verified: { ...type.body, fontWeight: '600', textAlign: 'center' },
});
