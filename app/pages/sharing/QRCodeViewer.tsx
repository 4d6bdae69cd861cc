/*
 * Shows the current user's friend link as a QR code on a modal card, with their name and a hint
 * below. The link comes from a hook that is given the user's record and also reports failure and
 * offers another try.
 */
import { StyleSheet, View } from 'react-native';

import { LoadFailure } from '../../Components/lists/LoadFailure';
import { OkoActivityIndicator } from '../../Components/lists/OkoActivityIndicator';
import { ModalCard } from '../../Components/overlays/ModalCard';
import { PeepName } from '../../Components/peeps/PeepName';
import { useCurrentPeep } from '../../hooks/lookups';
import { useFriendLink } from '../../navigation/useFriendLink';
import { OwnQrCode, QrCodeHint } from './OwnQrCode';

/** The user's friend link as a code, for somebody who stands beside them. */
export default function QRCodeViewer() {
  const peep = useCurrentPeep();
  // A link wins over a failure, and a failure over the spinner. The spinner also needs the user's
  // record, so without one the code's place stays empty.
  const { link, hasFailed, tryAgain } = useFriendLink(peep);
  return (
    <ModalCard aria-label="Your QR code" hasCloseButton width={330} contentStyle={styles.content}>
      <View style={styles.code}>
        {link ? (
          <OwnQrCode link={link} />
        ) : hasFailed ? (
          <LoadFailure onTryAgain={tryAgain} />
        ) : (
          !!peep && <OkoActivityIndicator />
        )}
      </View>
      {peep && <PeepName peep={peep} style={styles.name} />}
      <QrCodeHint />
    </ModalCard>
  );
}

/**
 * The code's minimum size holds its place open, so the card does not collapse while the link is
 * awaited.
 */
const styles = StyleSheet.create({
  name: { textAlign: 'center' },
  content: { alignItems: 'center', paddingTop: 48 },
  code: { minWidth: 230, minHeight: 230, justifyContent: 'center', borderRadius: 8, overflow: 'hidden' },
});
