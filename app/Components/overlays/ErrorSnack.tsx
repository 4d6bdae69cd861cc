import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { palette, theme } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useEffectEvent } from '../../hooks/useEffectEvent';
import { Button } from '../Buttons/Button';
import { FadeIn } from '../festive/FadeIn';
import { AlertText } from '../texts/AlertText';

const SHOWN_MS = 20_000;

interface Props {
  /** Shows once, and again when it has been gone in between. */
  text?: string;
  onTryAgain?: () => void;
}

/** Says that something did not load, and offers to try again. */
export function ErrorSnack({ text, onTryAgain }: Props) {
  const [shown, setShown] = useState({ text, isVisible: true });
  if (shown.text !== text) setShown({ text, isVisible: true });
  const dismiss = () => setShown({ text, isVisible: false });

  const isVisible = !!text && shown.isVisible;
  const dismissLater = useEffectEvent(dismiss);
  useEffect(() => {
    if (!isVisible) return undefined;
    const timer = setTimeout(() => dismissLater(), SHOWN_MS);
    return () => clearTimeout(timer);
  }, [isVisible, text]);
  if (!isVisible) return null;
  const tryAgain = () => {
    dismiss();
    onTryAgain?.();
  };
  return (
    <View style={[StyleSheet.absoluteFill, styles.place]} pointerEvents="box-none">
      <FadeIn style={styles.snack}>
        <AlertText style={styles.text}>{text}</AlertText>
        <Button text="Try Again" mode="text" onPress={tryAgain} />
      </FadeIn>
      <View style={styles.below} pointerEvents="none" />
    </View>
  );
}

const styles = StyleSheet.create({
  place: { justifyContent: 'flex-end', paddingHorizontal: 12 },
  // In a low list, such as that of people to mention, the snack would stick out at the top.
  below: { height: 100, flexShrink: 1 },
  snack: {
    paddingLeft: 16,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 2 * theme.roundness,
    backgroundColor: palette.surfaceAlt,
  },
  text: { ...type.detail, flex: 1, paddingVertical: 12, color: palette.text },
});
