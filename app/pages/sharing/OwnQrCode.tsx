import { StyleSheet, Text, View } from 'react-native';
import QRCode from 'react-native-qrcode-svg';

import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';

const SIZE = 250;
const QUIET_ZONE = 40;

interface Props {
  link: string;
  color?: string;
  backgroundColor?: string;
}

/** The user's friend link, for a phone that is held in front of it. */
export const OwnQrCode = ({ link, ...colors }: Props) => (
  <View role="img" aria-label="Your QR code">
    <QRCode value={link} size={SIZE} quietZone={QUIET_ZONE} {...colors} />
  </View>
);

/** Stands below the code. */
export const QrCodeHint = () => (
  <Text style={styles.hint}>Anyone who scans your QR code can add you as a friend on Zephora</Text>
);

const styles = StyleSheet.create({
  hint: { ...type.body, color: palette.textMedium, textAlign: 'center', maxWidth: 280 },
});
