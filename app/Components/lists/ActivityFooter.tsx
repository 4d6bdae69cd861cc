import { StyleSheet, View } from 'react-native';

import { palette } from '../../foundation/theme';
import { LateIndicator } from './OkoActivityIndicator';

interface Props {
  animating: boolean;
  color?: string;
}

/** Turns below a list while its next page is on the way. */
export const ActivityFooter = ({ animating, color = palette.primary }: Props) => (
  <View style={styles.box}>{animating && <LateIndicator color={color} />}</View>
);

const styles = StyleSheet.create({ box: { minHeight: 36, paddingVertical: 8, alignItems: 'center' } });
