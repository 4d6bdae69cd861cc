import { StyleSheet, Text, View } from 'react-native';
import QRCode from 'react-native-qrcode-svg';

import { LoadFailure } from '../../Components/lists/LoadFailure';
import { OkoActivityIndicator } from '../../Components/lists/OkoActivityIndicator';
import { ModalCard } from '../../Components/overlays/ModalCard';
import { PeepName } from '../../Components/peeps/PeepName';
import { type } from '../../foundation/type';
import { useCurrentPeep } from '../../hooks/lookups';
import { useFriendLink } from './useFriendLink';

const SIZE = 250;
const QUIET_ZONE = 40;

/** The user's friend link as a code, for somebody who stands beside them. */
export default function QRCodeViewer() {
  const peep = useCurrentPeep();
  const { link, hasFailed, tryAgain } = useFriendLink(peep);
  return (
    <ModalCard hasCloseButton width={330} contentStyle={styles.content}>
      <View style={styles.code}>
        {link ? (
          <View role="img" aria-label="Your QR code">
            <QRCode value={link} size={SIZE} quietZone={QUIET_ZONE} />
          </View>
        ) : hasFailed ? (
          <LoadFailure onTryAgain={tryAgain} />
        ) : (
          !!peep && <OkoActivityIndicator />
        )}
      </View>
      {peep && <PeepName peep={peep} />}
      <Text style={styles.hint}>Anyone who scans your QR code can add you as a friend on Zephora</Text>
    </ModalCard>
  );
}

const styles = StyleSheet.create({
  content: { alignItems: 'center', paddingTop: 48 },
  code: { minWidth: 230, minHeight: 230, justifyContent: 'center', borderRadius: 8, overflow: 'hidden' },
  hint: { ...type.body, textAlign: 'center' },
});
