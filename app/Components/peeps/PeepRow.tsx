import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { LINE_BELOW, PERSON_ROW } from '../../foundation/styles';
import type { Peep } from '../../state/records';
import { PressableButton } from '../Buttons/PressableButton';
import { PeepAvatar } from './PeepAvatar';
import { PeepName } from './PeepName';

interface Props {
  peep: Peep;
  onPress: () => void;
  photoSize?: number;
  /** Lines below the name. */
  children?: ReactNode;
  /** What can be done about this person. */
  end?: ReactNode;
  /** For rows of several lines, which space alone doesn't keep apart. */
  hasDivider?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** Somebody in a list, with what the list knows about them. Whoever was blocked leaves it. */
export const PeepRow = ({ peep, onPress, photoSize = 52, children, end, hasDivider, style }: Props) =>
  peep._inactive ? null : (
    <PressableButton
      role="article"
      aria-label={peep.first_name}
      onPress={onPress}
      style={[styles.row, hasDivider && styles.divided, style]}
    >
      <PeepAvatar peep={peep} size={photoSize} />
      <View style={styles.texts}>
        <PeepName peep={peep} numberOfLines={1} />
        {children}
      </View>
      {end}
    </PressableButton>
  );

const styles = StyleSheet.create({
  row: { ...PERSON_ROW, paddingVertical: 8 },
  divided: LINE_BELOW,
  texts: { flexGrow: 1, flexShrink: 1, flexBasis: 72 },
});
