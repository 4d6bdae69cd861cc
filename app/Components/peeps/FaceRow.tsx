import { StyleSheet, Text, View } from 'react-native';

import { type } from '../../foundation/type';
import type { Photo, Pk } from '../../state/records';
import { CroppedPhoto } from '../media/CroppedPhoto';

interface Props {
  /** `pk` tells one face from another, whatever it is of. */
  faces: readonly { pk: Pk; photo?: Partial<Photo> | null }[];
  /** Of all, shown or not: the others are counted at the end. */
  total?: number;
  size?: number;
  overlap?: number;
}

/** Overlapping round photos of a few people. */
export function FaceRow({ faces, total = 0, size = 32, overlap = 4 }: Props) {
  const numOthers = total - faces.length;
  const circle = { width: size, height: size, borderRadius: size / 2 };
  return (
    <View style={styles.row}>
      {faces.map(({ pk, photo }, index) => (
        <CroppedPhoto key={pk} photo={photo} style={[circle, index > 0 && { marginLeft: -overlap }]} />
      ))}
      {numOthers > 0 && <Text style={[type.caption, styles.others]}>+{numOthers}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  others: { marginLeft: 4 },
});
