/*
 * Shows a person's avatar with the name below it, and opens their page when pressed. Only the key
 * is passed in; the person comes from the store, and an unknown or inactive one leaves no tile.
 */
import { memo } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { useSelectPeep } from '../../hooks/lookups';
import { openUrl } from '../../state/navigationActions';
import type { Pk } from '../../state/records';
import { PressableOpacity } from '../Buttons/PressableOpacity';
import { PeepAvatar } from './PeepAvatar';
import { PeepName } from './PeepName';

interface Props {
  peepId: Pk;
  imageSize?: number;
  /**
   * Without the name the tile still says whom it shows, since its label holds the first name.
   */
  showPeepName?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A person as a tile. */
export const PeepCellSmall = memo(function PeepCellSmall({
  peepId,
  imageSize = 70,
  showPeepName = true,
  style,
}: Props) {
  const dispatch = useDispatch();
  const peep = useSelectPeep(peepId);
  if (!peep || peep._inactive) return null;
  const openPeep = () =>
    dispatch(openUrl({ url: `zephora://peeps/${peepId}`, params: { referrer: 'PeepCellSmall' } }));
  return (
    <PressableOpacity onPress={openPeep} aria-label={peep.first_name} style={[styles.tile, style]}>
      <PeepAvatar peep={peep} size={imageSize} />
      {showPeepName && <PeepName peep={peep} handleFontSize={12} separateLines style={styles.name} />}
    </PressableOpacity>
  );
});

/**
 * The default picture of 70 leaves 10 free on either side of the 90 wide tile. A larger
 * `imageSize` needs a wider `style` from the caller.
 */
const styles = StyleSheet.create({
  tile: { width: 90, alignItems: 'center', gap: 4 },
  name: { justifyContent: 'center', textAlign: 'center' },
});
