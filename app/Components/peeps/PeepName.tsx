import { memo } from 'react';
import { StyleSheet, Text, View, type StyleProp, type TextStyle } from 'react-native';

import { palette } from '../../foundation/theme';
import { isolated } from '../../foundation/visibleText';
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
  style?: StyleProp<TextStyle>;
  handleStyle?: StyleProp<TextStyle>;
  onPress?: () => void;
}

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
  const name = (
    <Text style={[styles.name, { fontSize, fontWeight: boldName ? '700' : '400' }]}>
      {isolated(truncateAtNumChars ? smartTruncate(firstName, truncateAtNumChars)[0] : firstName)}
    </Text>
  );
  const others = (
    <>
      {!!handle && !nameOnly && (
        <Text style={[styles.handle, { fontSize: handleFontSize }, handleStyle]}>
          {separateLines ? '@' : ' @'}
          {handle}
        </Text>
      )}
      {verified && (
        <>
          <Text style={styles.spacer}> </Text>
          <Icon name="check-decagram" size={fontSize} color={palette.verified} style={styles.mark} />
        </>
      )}
    </>
  );
  if (separateLines && handle && !nameOnly)
    return (
      <View style={styles.lines}>
        {[name, others].map((line, index) => (
          <Line
            key={index}
            numberOfLines={1}
            style={[styles.line, index === 0 && styles.upper, style]}
            onPress={onPress}
          >
            {line}
          </Line>
        ))}
      </View>
    );
  return (
    <Line style={[styles.line, style]} numberOfLines={separateLines ? 1 : numberOfLines} onPress={onPress}>
      {name}
      {others}
    </Line>
  );
});

const styles = StyleSheet.create({
  lines: { flexShrink: 1, maxWidth: '100%' },
  line: { marginBottom: 2, color: palette.text },
  upper: { marginBottom: 0 },
  name: { color: palette.text },
  handle: { color: palette.textMedium },
  spacer: { fontSize: 9 },
  mark: { verticalAlign: 'middle' } as object,
});
