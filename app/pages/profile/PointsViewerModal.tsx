/*
 * Shows how many points a person has and a line on how to gain them. The route carries only the
 * person's id; the number comes from the record in the store, so the open modal follows a change
 * of it.
 */
import { memo } from 'react';
import { Image, StyleSheet, Text } from 'react-native';

import { ModalCard } from '../../Components/overlays/ModalCard';
import { zephoraMascots } from '../../foundation/images';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useSelectPeep } from '../../hooks/lookups';
import type { ScreenProps } from '../../navigation/screenProps';

/** How many points somebody has, and how one earns them. */
const PointsViewerModal = memo(function PointsViewerModal({ route }: ScreenProps<'pointsViewerModal'>) {
  const peep = useSelectPeep(route.params.peepId);
  // The sentence is left out for an unknown person and for 0 points. The `!!` matters: a bare 0
  // would be rendered as text outside a `Text`, which React Native does not allow.
  return (
    <ModalCard aria-label="Rorozidov" hasCloseButton contentStyle={styles.content}>
      <Image source={zephoraMascots} resizeMode="contain" style={styles.mascots} />
      {!!peep?.num_points && (
        <Text style={styles.points}>
          {peep.first_name} has <Text style={styles.number}>{peep.num_points}</Text> Rorozidov!
        </Text>
      )}
      <Text style={styles.text}>Gain points by interacting with the community.</Text>
    </ModalCard>
  );
});

export default PointsViewerModal;

/**
 * The nested number inherits size and color from the sentence and changes only the weight, 600
 * against 400.
 */
const styles = StyleSheet.create({
  content: { alignItems: 'center', paddingHorizontal: 16 },
  mascots: { width: 140, height: 100 },
  points: { ...type.heading, fontWeight: '400', textAlign: 'center' },
  number: { fontWeight: '600' },
  text: { ...type.body, color: palette.textMedium, textAlign: 'center' },
});
