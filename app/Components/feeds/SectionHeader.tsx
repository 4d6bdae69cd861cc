import { StyleSheet, Text, View } from 'react-native';

import { palette } from '../../foundation/theme';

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
  title: { color: palette.text, fontSize: 16, fontWeight: '400', marginBottom: 4 },
  large: { fontSize: 20, fontWeight: '500' },
  description: { color: palette.textMedium, fontSize: 14, lineHeight: 20 },
});
