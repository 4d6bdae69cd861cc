import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import QRCode from 'react-native-qrcode-svg';
import { useDispatch } from 'react-redux';

import { MenuCell } from '../../Components/overlays/MenuCell';
import { MenuSheet } from '../../Components/overlays/MenuSheet';
import { PeepName } from '../../Components/peeps/PeepName';
import { logError } from '../../foundation/log';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useCurrentPeep } from '../../hooks/lookups';
import type { ScreenProps } from '../../navigation/screenProps';
import { shareSingle } from '../../navigation/sharing';
import { clipboard } from '../../platform/clipboard';
import { shareEntity } from '../../state/navigationActions';
import { enqueueGlobalSnack } from '../../state/slices/globalSnacks';

const QR_SIZE = 250;
const QR_QUIET_ZONE = 40;

function OwnCode({ link }: { link: string }) {
  const peep = useCurrentPeep();
  if (!peep) return null;
  return (
    <View style={styles.code}>
      <View role="img" aria-label="Your QR code">
        <QRCode
          value={link}
          size={QR_SIZE}
          quietZone={QR_QUIET_ZONE}
          color="white"
          backgroundColor={palette.surface}
        />
      </View>
      <PeepName peep={peep} />
      <Text style={styles.hint}>Anyone who scans your QR code can add you as a friend on Zephora</Text>
    </View>
  );
}

/** The ways to share what the opening screen has prepared. */
const ShareSheet = memo(function ShareSheet({ route }: ScreenProps<'shareSheet'>) {
  const { QrLink, shareEntityObj, shareOptions } = route.params;
  const dispatch = useDispatch();

  const copyMessage = async () => {
    await clipboard.setText(shareOptions.message ?? '');
    dispatch(enqueueGlobalSnack({ text: 'Copied to clipboard' }));
  };

  return (
    <MenuSheet>
      {QrLink && <OwnCode link={QrLink} />}
      <MenuCell
        title="Instagram"
        icon="instagram"
        onPress={() => void shareSingle({ ...shareOptions, social: 'instagram', type: 'image/png' })}
      />
      <MenuCell title="Copy link" icon="link" onPress={() => void copyMessage().catch(logError)} />
      {shareEntityObj && (
        <MenuCell
          title="More options"
          icon="share-variant"
          onPress={() => dispatch(shareEntity(shareEntityObj))}
        />
      )}
    </MenuSheet>
  );
});

export default ShareSheet;

const styles = StyleSheet.create({
  code: { alignItems: 'center', paddingHorizontal: 24, paddingBottom: 16, gap: 8 },
  hint: { ...type.detail, textAlign: 'center', maxWidth: 280 },
});
