/*
 * Shows a line saying that notifications are disabled, and makes the whole of it a button.
 */
import { StyleSheet, Text } from 'react-native';

import { PressableButton } from '../../Components/Buttons/PressableButton';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useEnableNotifications } from '../../hooks/prompts';

/** Says that the device holds notifications back, and leads to where that is changed. */
export function NotificationsOff() {
  // `useEnableNotifications` is a hook that runs at each render and returns the press handler. It
  // must stay out of conditions and callbacks.
  return (
    <PressableButton onPress={useEnableNotifications()} style={styles.line}>
      <Text style={styles.text}>Notifications disabled. Tap to re-enable.</Text>
    </PressableButton>
  );
}

const styles = StyleSheet.create({
  line: { alignItems: 'center', paddingHorizontal: 24, paddingVertical: 16 },
  text: { ...type.detail, color: palette.primaryLight, fontWeight: '600', textAlign: 'center' },
});
