import { memo } from 'react';
import {
  Platform,
  StyleSheet,
  Text,
  View,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
} from 'react-native';

import { palette } from '../../foundation/theme';
import { isolated, toPlainLine } from '../../foundation/visibleText';
import { smartTruncate } from '../../foundation/wording';
import type { Peep } from '../../state/records';
import { Icon } from '../media/Icon';
import { TextLink } from '../texts/TextLink';

interface Props {
  peep: Partial<Peep>;
  fontSize?: number;
  handleFontSize?: number;
  boldName?: boolean;
  /** Leaves the handle out. */
  nameOnly?: boolean;
  /** The handle stands below the name, and either ends where its line does. */
  separateLines?: boolean;
  truncateAtNumChars?: number;
  numberOfLines?: number;
  style?: StyleProp<TextStyle & ViewStyle>;
  handleStyle?: StyleProp<TextStyle>;
  onPress?: () => void;
}

/** A browser cuts a line where its direction ends, which is the beginning of a name from right to left. */
const ownBox = { dir: 'auto', numberOfLines: 1 } as object;

/** A person's first name, handle and verified mark. */
export const PeepName = memo(function PeepName({
  peep: { first_name: firstName = '', handle, verified },
  fontSize = 15,
  handleFontSize = 15,
  boldName = true,
  nameOnly = false,
  separateLines = false,
  truncateAtNumChars,
  numberOfLines,
  style,
  handleStyle,
  onPress,
}: Props) {
  const Line = onPress ? TextLink : Text;
  const isBelow = separateLines && !!handle && !nameOnly;
  const isOneLine = separateLines || numberOfLines === 1;
  const hasOwnBox = Platform.OS === 'web' && isOneLine;
  const name = (
    <Text
      {...(hasOwnBox && ownBox)}
      style={[styles.name, { fontSize, fontWeight: boldName ? '700' : '400' }, hasOwnBox && styles.ownBox]}
    >
      {(hasOwnBox ? toPlainLine : isolated)(
        truncateAtNumChars ? smartTruncate(firstName, truncateAtNumChars)[0] : firstName,
      )}
    </Text>
  );
  const handleText = !!handle && !nameOnly && (
    <Text style={[styles.handle, { fontSize: handleFontSize }, handleStyle]}>
      {separateLines ? '@' : ' @'}
      {handle}
    </Text>
  );
  const mark = verified && (
    <Icon name="check-decagram" size={fontSize} color={palette.verified} style={styles.mark} />
  );
  if (!isOneLine)
    return (
      <Line style={[styles.line, style]} numberOfLines={numberOfLines} onPress={onPress}>
        {name}
        {handleText}
        {mark && <Text style={styles.spacer}> </Text>}
        {mark}
      </Line>
    );

  const end = (
    <Line numberOfLines={1} style={[styles.line, mark ? styles.beforeMark : style]} onPress={onPress}>
      {!isBelow && name}
      {handleText}
    </Line>
  );
  // Inside the text, the mark would be the first to go where a long name ends early.
  const line = mark ? (
    <View style={[styles.marked, style]}>
      {end}
      {mark}
    </View>
  ) : (
    end
  );
  if (!isBelow) return line;
  return (
    <View style={styles.lines}>
      <Line numberOfLines={1} style={[styles.line, styles.upper, style]} onPress={onPress}>
        {name}
      </Line>
      {line}
    </View>
  );
});

const styles = StyleSheet.create({
  lines: { flexShrink: 1, maxWidth: '100%' },
  line: { marginBottom: 2, color: palette.text },
  upper: { marginBottom: 0 },
  beforeMark: { flexShrink: 1 },
  marked: { flexDirection: 'row', alignItems: 'center', gap: 3, maxWidth: '100%' },
  name: { color: palette.text },
  // Clipped, it stands on the same line as the handle, whatever their sizes.
  ownBox: { display: 'inline-block', overflow: 'clip' } as object,
  handle: { color: palette.textMedium },
  spacer: { fontSize: 9 },
  mark: { verticalAlign: 'middle' } as object,
});
