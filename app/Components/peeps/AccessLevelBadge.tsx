/*
 * Draws an access level as a small filled label, using the value itself as the text, so whatever
 * string comes in is what the reader sees.
 */
import { memo } from 'react';
import { StyleSheet, Text, type StyleProp, type TextStyle } from 'react-native';

import type { AccessLevel } from '../../foundation/access';
import { palette } from '../../foundation/theme';

interface Props {
  accessLevel: AccessLevel;
  style?: StyleProp<TextStyle>;
}

/** Marks people who look after a community. */
export const AccessLevelBadge = memo(function AccessLevelBadge({ accessLevel, style }: Props) {
  // The caller's style comes last and so wins over the badge's own wherever both set the same
  // property.
  return <Text style={[styles.badge, style]}>{accessLevel}</Text>;
});

const styles = StyleSheet.create({
  badge: {
    flexShrink: 0,
    overflow: 'hidden',
    paddingHorizontal: 5,
    paddingVertical: 2,
    borderRadius: 2,
    backgroundColor: palette.surfaceAlt,
    color: palette.text,
    fontSize: 11,
    fontWeight: '600',
    letterSpacing: 0.5,
  },
});
