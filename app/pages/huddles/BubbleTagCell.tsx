import { StyleSheet, Text, View } from 'react-native';

import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { palette } from '../../foundation/theme';

/** An event that a group chat is tagged with. */
export const BubbleTagCell = ({ name, onRemove }: { name: string; onRemove: () => void }) => (
  <View style={styles.row}>
    <Text numberOfLines={1} style={styles.name}>
      {name}
    </Text>
    <PressableOpacity onPress={onRemove} hasHitSlop aria-label={`Remove ${name}`}>
      <Text style={styles.remove}>remove</Text>
    </PressableOpacity>
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 36 },
  name: { flex: 1, color: palette.text, fontSize: 16 },
  remove: { color: palette.textMedium, fontSize: 14 },
});
