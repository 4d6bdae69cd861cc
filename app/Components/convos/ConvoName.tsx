import { StyleSheet, Text, type TextProps } from 'react-native';

import { isolated } from '../../foundation/visibleText';
import { useIsNarrow } from '../../hooks/useIsNarrow';
import type { Convo } from '../../state/records';

interface Props extends Omit<TextProps, 'children'> {
  convo: Convo;
}

/** What a group is called, in a line that it shares with marks and buttons. Small phones give a long name another line. */
export function ConvoName({ convo, style, ...rest }: Props) {
  const isNarrow = useIsNarrow();
  return (
    <Text numberOfLines={isNarrow ? 2 : 1} {...rest} style={[styles.name, style]}>
      {isolated(convo.name)}
    </Text>
  );
}

// In browsers a name without spaces would push out what stands beside it.
const styles = StyleSheet.create({ name: { flexShrink: 1, minWidth: 0 } });
