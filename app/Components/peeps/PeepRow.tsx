import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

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
  style?: StyleProp<ViewStyle>;
}

/** Somebody in a list, with what the list knows about them. */
export const PeepRow = ({ peep, onPress, photoSize = 52, children, end, style }: Props) => (
  <PressableButton role="article" aria-label={peep.first_name} onPress={onPress} style={[styles.row, style]}>
    <PeepAvatar peep={peep} size={photoSize} />
    <View style={styles.texts}>
      <PeepName peep={peep} numberOfLines={1} />
      {children}
    </View>
    {end}
  </PressableButton>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 12, paddingVertical: 8 },
  texts: { flex: 1 },
});
