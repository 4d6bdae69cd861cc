import { StyleSheet, Text } from 'react-native';
import { useDispatch } from 'react-redux';

import { PressableButton } from '../../Components/Buttons/PressableButton';
import { logError } from '../../foundation/log';
import { hasNotifsEnabled, maybeRequestOrRedirectToNotifPerms } from '../../foundation/permissions';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { updateRemoteNotificationStatus } from '../../state/slices/user';

/** Says that the device holds notifications back, and leads to where that is changed. */
export function NotificationsOff() {
  const dispatch = useDispatch();
  const enable = async () => {
    await maybeRequestOrRedirectToNotifPerms();
    dispatch(updateRemoteNotificationStatus({ notificationsEnabled: await hasNotifsEnabled() }));
  };
  return (
    <PressableButton onPress={() => void enable().catch(logError)} style={styles.line}>
      <Text style={styles.text}>Notifications disabled. Tap to re-enable.</Text>
    </PressableButton>
  );
}

const styles = StyleSheet.create({
  line: { alignItems: 'center', paddingHorizontal: 24, paddingVertical: 16 },
  text: { ...type.detail, color: palette.primaryLight, fontWeight: '600', textAlign: 'center' },
});
