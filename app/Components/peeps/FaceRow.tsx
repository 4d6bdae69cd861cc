import { StyleSheet, View } from 'react-native';

import type { Photo, Pk } from '../../state/records';
import { CroppedPhoto } from '../media/CroppedPhoto';

interface Props {
  /** `pk` tells one face from another, whatever it is of. */
  faces: readonly { pk: Pk; photo?: Partial<Photo> | null }[];
  size?: number;
  overlap?: number;
}

/** Overlapping round photos of a few people. */
export function FaceRow({ faces, size = 32, overlap = 4 }: Props) {
  const circle = { width: size, height: size, borderRadius: size / 2 };
  return (
    <View style={styles.row}>
      {faces.map(({ pk, photo }, index) => (
        <CroppedPhoto key={pk} photo={photo} style={[circle, index > 0 && { marginLeft: -overlap }]} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center' } });
