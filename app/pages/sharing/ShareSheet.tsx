/*
 * Shows a menu sheet with ways to share content that arrives complete in the route's params. The
 * sheet prepares nothing itself: it hands the options to Instagram, copies their message, or
 * dispatches an action for more options. The QR code and the last entry appear just when their
 * params are given.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { MenuCell } from '../../Components/overlays/MenuCell';
import { MenuSheet } from '../../Components/overlays/MenuSheet';
import { PeepName } from '../../Components/peeps/PeepName';
import { logError } from '../../foundation/log';
import { palette } from '../../foundation/theme';
import { useCurrentPeep } from '../../hooks/lookups';
import type { ScreenProps } from '../../navigation/screenProps';
import { shareSingle } from '../../navigation/sharing';
import { clipboard } from '../../platform/clipboard';
import { shareEntity } from '../../state/navigationActions';
import { confirmInSnack } from '../../state/slices/globalSnacks';
import { OwnQrCode, QrCodeHint } from './OwnQrCode';

/**
 * A component of its own so that the user is looked up just when there is a link to draw.
 */
function OwnCode({ link }: { link: string }) {
  const peep = useCurrentPeep();
  // Without the user's record the code is left out as well, not just the name.
  if (!peep) return null;
  return (
    <View style={styles.code}>
      <OwnQrCode link={link} color="white" backgroundColor={palette.surface} />
      <PeepName peep={peep} style={styles.name} />
      <QrCodeHint />
    </View>
  );
}

/** The ways to share what the opening screen has prepared. */
const ShareSheet = memo(function ShareSheet({ route }: ScreenProps<'shareSheet'>) {
  // For Instagram, shareOptions is spread first, so the social and type named there override
  // whatever the opening screen put in.
  const { QrLink, shareEntityObj, shareOptions } = route.params;
  const dispatch = useDispatch();

  // Copies the whole message, not a bare link.
  const copyMessage = async () => {
    await clipboard.setText(shareOptions.message ?? '');
    // Reached after the clipboard has accepted the text. If that fails, the error is logged by the
    // caller and no confirmation appears.
    dispatch(confirmInSnack('Copied to clipboard'));
  };

  return (
    <MenuSheet aria-label="Share">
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
  name: { textAlign: 'center' },
  code: { alignItems: 'center', paddingHorizontal: 24, paddingBottom: 16, gap: 8 },
});
