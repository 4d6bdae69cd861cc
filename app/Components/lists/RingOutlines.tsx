/*
 * Draws a number of round placeholders, each a ring with a shimmering disc inside. Half the gap
 * goes on either side, so neighbours stand one whole gap apart.
 */
import { StyleSheet, View } from 'react-native';

import { palette } from '../../foundation/theme';
import { ShimmeringView } from './ShimmeringView';

interface Props {
  count: number;
  /** Of the whole ring. */
  size: number;
  gap: number;
}

/** Rings that wait for the faces of a row. */
export const RingOutlines = ({ count, size, gap }: Props) =>
  Array.from({ length: count }, (_, index) => {
    // The ring's border takes 3 on each side: a size of 66 leaves 60.
    const face = size - 6;
    return (
      <View
        key={index}
        style={[
          styles.ring,
          { width: size, height: size, borderRadius: size / 2, marginHorizontal: gap / 2 },
        ]}
      >
        <ShimmeringView style={[styles.face, { width: face, height: face, borderRadius: face / 2 }]} />
      </View>
    );
  });

const styles = StyleSheet.create({
  ring: { borderWidth: 3, borderColor: palette.divider },
  face: { borderWidth: 2, borderColor: palette.background },
});
