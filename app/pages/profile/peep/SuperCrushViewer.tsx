/*
 * Shows a card that tells who sent a Super Hey, with their message if there is one, and offers two
 * answers. It keeps no state and doesn't hide itself: a press only reports the choice, and whoever
 * renders the card decides what follows.
 */
import { Image, StyleSheet, Text, View } from 'react-native';

import { PressableOpacity } from '../../../Components/Buttons/PressableOpacity';
import { FONT_EMO_SEMIBOLD } from '../../../foundation/fonts';
import { palette, withAlpha } from '../../../foundation/theme';

/**
 * A literal path, because Metro resolves required images while bundling and can't follow a
 * computed one.
 */
const superHey = require('../../../../assets/images/superHeyButton.png') as number;

interface Props {
  peepFirstName?: string;
  /**
   * Null, undefined and an empty string all leave the message out. The double negation makes a
   * boolean of it, as React Native doesn't take a bare string inside a View.
   */
  superText?: string | null;
  /**
   * Gets false for IGNORE and true for MATCH.
   */
  crushPeep: (isPositive: boolean) => void;
}

/** Somebody's Super Hey, which waits for an answer. */
export const SuperCrushViewer = ({ peepFirstName = '', superText, crushPeep }: Props) => (
  <View style={styles.card}>
    <View style={styles.title}>
      <Image source={superHey} style={styles.icon} />
      <Text style={styles.titleText}>{peepFirstName.toUpperCase()} SUPER HEYED YOU</Text>
    </View>
    {!!superText && (
      <View style={styles.message}>
        <Text style={styles.label}>Message: </Text>
        <Text style={styles.text}>{superText}</Text>
      </View>
    )}
    <View style={styles.buttons}>
      <Answer text="IGNORE" color={palette.text} onPress={() => crushPeep(false)} />
      <Answer text="MATCH" color={palette.accent} onPress={() => crushPeep(true)} />
    </View>
  </View>
);

/**
 * One color serves both border and label. It may stand below the card that uses it, since it is
 * read only on rendering, when the module has loaded.
 */
const Answer = ({ text, color, onPress }: { text: string; color: string; onPress: () => void }) => (
  <PressableOpacity onPress={onPress} style={[styles.button, { borderColor: color }]}>
    <Text style={[styles.buttonText, { color }]}>{text}</Text>
  </PressableOpacity>
);

/**
 * A radius of 22 is half the buttons' height of 44, which makes their ends round; change both
 * together. On a narrow card the buttons wrap, 12 apart.
 */
const styles = StyleSheet.create({
  card: { alignItems: 'center', paddingTop: 12, borderRadius: 8, backgroundColor: palette.surface },
  title: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 12 },
  icon: { width: 32, height: 32 },
  titleText: { flexShrink: 1, color: palette.accent, fontSize: 18, fontWeight: '700' },
  message: { alignSelf: 'stretch', paddingHorizontal: 12, paddingTop: 12 },
  label: { color: withAlpha(palette.text, 0.7) },
  text: { color: palette.text, fontSize: 18, fontWeight: '500' },
  buttons: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    columnGap: 24,
    rowGap: 12,
    paddingVertical: 16,
    paddingHorizontal: 12,
  },
  button: {
    height: 44,
    justifyContent: 'center',
    paddingHorizontal: 28,
    borderWidth: 2,
    borderRadius: 22,
    backgroundColor: palette.background,
  },
  buttonText: { fontFamily: FONT_EMO_SEMIBOLD, fontSize: 20 },
});
