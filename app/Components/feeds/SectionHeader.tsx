/*
 * Draws a title that assistive technology announces as a heading, with smaller text beneath it if
 * a description is given; an undefined or empty description leaves no Text behind, and large
 * changes the title alone.
 */
import { StyleSheet, Text, View } from 'react-native';

import { type } from '../../foundation/type';

interface Props {
  title: string;
  description?: string;
  large?: boolean;
  withMargin?: boolean;
}

/** The heading above a group of fields. */
export const SectionHeader = ({ title, description, large = false, withMargin = false }: Props) => (
  <View style={withMargin && styles.margin}>
    <Text role="heading" style={[styles.title, large && styles.large]}>
      {title}
    </Text>
    {!!description && <Text style={styles.description}>{description}</Text>}
  </View>
);

const styles = StyleSheet.create({
  margin: { margin: 8, marginTop: 16 },
  title: { ...type.body, marginBottom: 4 },
  large: { fontSize: 20, fontWeight: '500' },
  description: type.detail,
});
