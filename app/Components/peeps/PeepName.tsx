import { memo } from 'react';
import { StyleSheet, Text, type StyleProp, type TextStyle } from 'react-native';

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
  /** The handle stands below the name. */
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
  return (
    <Line style={[styles.line, style]} numberOfLines={numberOfLines} onPress={onPress}>
      <Text style={[styles.name, { fontSize, fontWeight: boldName ? '700' : '400' }]}>
        {isolated(truncateAtNumChars ? smartTruncate(firstName, truncateAtNumChars)[0] : firstName)}
      </Text>
      {!!handle && !nameOnly && (
        <Text style={[styles.handle, { fontSize: handleFontSize }, handleStyle]}>
          {separateLines ? '\n@' : ' @'}
          {handle}
        </Text>
      )}
      {verified && (
        <>
          <Text style={styles.spacer}> </Text>
          <Icon name="check-decagram" size={fontSize} color={palette.verified} style={styles.mark} />
        </>
      )}
    </Line>
  );
});

const styles = StyleSheet.create({
  line: { marginBottom: 2, color: palette.text },
  name: { color: palette.text },
  handle: { color: palette.textMedium },
  spacer: { fontSize: 9 },
  mark: { verticalAlign: 'middle' } as object,
});
