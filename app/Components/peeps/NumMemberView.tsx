/*
 * Draws a member count, followed by a friend count if there is one, as a single line of text with
 * icons. The same two numbers are also put into words for the label, since the icons say nothing
 * when read aloud. Without members nothing is drawn, whatever the friend count.
 */
import { memo } from 'react';
import { StyleSheet, Text, type TextProps } from 'react-native';

import { ICON_FRIEND, ICON_MEMBER } from '../../foundation/icons';
import { palette } from '../../foundation/theme';
import { countString } from '../../foundation/wording';
import { Icon } from '../media/Icon';

const DEFAULT_SIZE = 14;

interface Props extends TextProps {
  numMembers?: number | null;
  numFriends?: number | null;
}

/** How many people take part, and how many of them are friends. */
export const NumMemberView = memo(function NumMemberView({ numMembers, numFriends, style, ...rest }: Props) {
  // Null, undefined and 0 all end here, so a bare "0" never shows.
  if (!numMembers) return null;
  // Icons are two smaller than the text they stand in: a `fontSize` of 18 gives 16, and no size
  // gives 12. Flattening is needed because `style` may be a nested list.
  const iconSize = (StyleSheet.flatten(style)?.fontSize ?? DEFAULT_SIZE) - 2;
  const people = countString(numMembers, '', 'people', 'person');
  const friends = numFriends ? `, ${countString(numFriends, 'friend')}` : '';
  return (
    // Only its icons tell whom a number counts.
    <Text role="img" aria-label={people + friends} numberOfLines={1} {...rest} style={[styles.text, style]}>
      {numMembers}
      <Icon name={ICON_MEMBER} size={iconSize} color={palette.text} />
      {!!numFriends && (
        <Text style={styles.friends}>
          {' '}
          {numFriends}
          <Icon name={ICON_FRIEND} size={iconSize} color={palette.friend} />
        </Text>
      )}
    </Text>
  );
});

const styles = StyleSheet.create({
  text: { flexShrink: 0, color: palette.text, fontSize: DEFAULT_SIZE, fontWeight: '600' },
  friends: { color: palette.friend },
});
