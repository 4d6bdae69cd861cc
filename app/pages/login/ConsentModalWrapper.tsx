/*
 * Reads a stored flag when it mounts and lays a modal over the page until the person presses
 * Agree. The modal starts hidden, so it does not flash up for somebody who has agreed before; the
 * outcome of the read decides whether it opens. Agreeing hides it and writes the flag, which the
 * next mount then finds.
 */
import { useEffect, useState } from 'react';
// Nothing lies below it that "back" could be kept from.
// oxlint-disable-next-line no-restricted-imports
import { Modal, StyleSheet, Text, View } from 'react-native';

import { OkoTextButton } from '../../Components/Buttons/OkoTextButton';
import { TextLink } from '../../Components/texts/TextLink';
import { PRIVACY_POLICY_URL, TERMS_OF_USE_URL } from '../../foundation/addresses';
import { log, logError } from '../../foundation/log';
import { openOutside } from '../../foundation/outsideLinks';
import { HAS_CONSENTED_TO_TERMS_PERSISTENCE_KEY } from '../../foundation/session';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { deviceStore } from '../../platform/deviceStore';

/** Asks once per installation to agree to the terms; there is no way around it. */
export function ConsentModalWrapper() {
  const [isVisible, setVisible] = useState(false);

  useEffect(() => {
    const ask = (consent: string | null) => {
      log(`${HAS_CONSENTED_TO_TERMS_PERSISTENCE_KEY}=${consent}`);
      // Only the exact string 'true' counts as consent. A missing entry (null) or another text
      // opens the modal.
      setVisible(consent !== 'true');
    };
    // The second argument handles a rejected read. Passing null on to `ask` treats the failure as
    // no consent, so the question is put once too often rather than skipped.
    deviceStore.getItem(HAS_CONSENTED_TO_TERMS_PERSISTENCE_KEY).then(ask, (error: unknown) => {
      logError(error);
      ask(null);
    });
  }, []);

  const agree = () => {
    setVisible(false);
    // The modal is already closed and does not wait for this write. If it fails, the error is
    // logged and the question returns at the next mount that finds no 'true'.
    deviceStore.setItem(HAS_CONSENTED_TO_TERMS_PERSISTENCE_KEY, 'true').catch(logError);
  };

  return (
    <Modal visible={isVisible} transparent animationType="fade">
      <View style={styles.screen}>
        {/* It takes the keyboard, so that no link stands out before anybody has pressed a key. */}
        <View style={styles.card} role="dialog" aria-label="Welcome to Zephora!" tabIndex={-1}>
          <Text role="heading" style={styles.title}>
            Welcome to Zephora!
          </Text>
          <Text style={styles.text}>
            {'Do you agree to our '}
            <TextLink onPress={() => void openOutside(TERMS_OF_USE_URL)} style={styles.link}>
              Terms of Use
            </TextLink>
            {' and '}
            <TextLink onPress={() => void openOutside(PRIVACY_POLICY_URL)} style={styles.link}>
              Privacy Policy
            </TextLink>
            ?
          </Text>
          <OkoTextButton text="Agree" onPress={agree} style={styles.agree} />
        </View>
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 24,
    backgroundColor: 'rgba(0, 0, 0, 0.55)',
  },
  card: {
    width: '100%',
    maxWidth: 340,
    padding: 28,
    gap: 16,
    borderRadius: 20,
    backgroundColor: palette.surface,
  },
  title: { fontSize: 22, fontWeight: 'bold', textAlign: 'center', color: palette.text },
  text: { ...type.body, textAlign: 'center' },
  link: { color: palette.primaryLight, fontWeight: 'bold' },
  agree: { marginTop: 8, backgroundColor: palette.primary },
});
