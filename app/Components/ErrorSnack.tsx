import { useEffect, useState } from 'react';
import { StyleSheet, Text } from 'react-native';

import { palette, theme } from '../foundation/theme';
import { Button } from './Buttons/Button';
import { FadeIn } from './FadeIn';

const SHOWN_MS = 20_000;

interface Props {
  /** Each new text shows once. */
  text?: string;
  onTryAgain?: () => void;
}

/** Says that something did not load, and offers to try again. */
export function ErrorSnack({ text, onTryAgain }: Props) {
  const [dismissed, setDismissed] = useState<string>();
  useEffect(() => {
    if (!text) return undefined;
    const timer = setTimeout(() => setDismissed(text), SHOWN_MS);
    return () => clearTimeout(timer);
  }, [text]);
  if (!text || text === dismissed) return null;
  const tryAgain = () => {
    setDismissed(text);
    onTryAgain?.();
  };
  return (
    <FadeIn style={styles.place}>
      <Text role="alert" style={styles.text}>
        {text}
      </Text>
      <Button text="Try Again" mode="text" onPress={tryAgain} />
    </FadeIn>
  );
}

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    left: 12,
    right: 12,
    bottom: 100,
    paddingLeft: 16,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 2 * theme.roundness,
    backgroundColor: palette.surfaceAlt,
  },
  text: { flex: 1, paddingVertical: 12, color: palette.text, fontSize: 14, lineHeight: 20 },
});
