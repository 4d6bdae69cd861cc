import { StyleSheet, Text, type TextProps } from 'react-native';

/** For screen readers alone. */
export const UnseenText = (props: TextProps) => (
  <Text selectable={false} numberOfLines={1} {...props} style={styles.unseen} />
);

const styles = StyleSheet.create({
  // They pass by what has no size or is fully transparent.
  unseen: { position: 'absolute', width: 1, height: 1, fontSize: 1, color: 'transparent' },
});
