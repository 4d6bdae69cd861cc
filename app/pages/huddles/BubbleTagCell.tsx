/*
 * Draws one tag as a row with its name, cut to a single line, and a control that only calls back;
 * whoever holds the list has to drop the tag.
 */
import { StyleSheet, Text, View } from 'react-native';

import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { type } from '../../foundation/type';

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

/**
 * The name takes all free width, which keeps the control at the end of the row.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 36 },
  name: { ...type.body, flex: 1 },
  remove: type.detail,
});
