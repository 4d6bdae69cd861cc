import { Image, StyleSheet, View } from 'react-native';

import { knownReason } from '../../foundation/errors';
import { zephoraOko1 } from '../../foundation/images';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { Button } from '../Buttons/Button';
import { AlertText } from '../texts/AlertText';

interface Props {
  text?: string;
  /** Why it isn't there, which stands in place of a text. */
  error?: Error | null;
  /** Absent when another try can't help. */
  onTryAgain?: () => void;
}

/** Stands where something should have been, and offers to fetch it again. */
export const LoadFailure = ({
  error,
  text = knownReason(error) ?? 'This didn’t make it here.',
  onTryAgain,
}: Props) => (
  <View style={styles.box}>
    <Image source={zephoraOko1} resizeMode="contain" style={styles.mascot} aria-hidden />
    <AlertText style={[type.body, styles.text]}>{text}</AlertText>
    {onTryAgain && <Button text="Try again" mode="outlined" color={palette.text} onPress={onTryAgain} />}
  </View>
);

const styles = StyleSheet.create({
  box: { alignItems: 'center', gap: 16, padding: 16, paddingTop: 72 },
  mascot: { width: 96, height: 96 },
  text: { maxWidth: 300, textAlign: 'center' },
});
