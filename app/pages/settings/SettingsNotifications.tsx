import { View } from 'react-native';
import { useDispatch } from 'react-redux';

import { Navbar } from '../../Components/frame/Navbar';
import { logError } from '../../foundation/log';
import { hasNotifsEnabled } from '../../foundation/permissions';
import { commonStyles } from '../../foundation/styles';
import { useEffectWithForeground } from '../../hooks/appState';
import { useTSelector } from '../../hooks/useTSelector';
import {
  patchProfileRequest,
  updateRemoteNotificationStatus,
  type NotificationSwitch,
} from '../../state/slices/user';
import { NotificationsOff } from './NotificationsOff';
import { SettingsSections } from './SettingsSections';

const switches: [key: string, title: string, name: NotificationSwitch][] = [
  ['NOTIFY_FOR_MESSAGES', 'Message Notifications', 'notifyForMessages'],
  ['NOTIFY_FOR_COMMENTS', 'Comment Notifications', 'notifyForComments'],
  ['NOTIFY_FOR_HUDDLE_MESSAGES', 'Group Chat Messages', 'notifyForHuddleMessages'],
  ['NOTIFY_FOR_UPVOTES', 'Upvote Notifications', 'notifyForUpvotes'],
  ['NOTIFY_FOR_TRENDING', 'Trending Notifications', 'notifyForTrending'],
  ['NOTIFY_FOR_FRIEND_ACTIVITY', 'Friend Notifications', 'notifyForFriendActivity'],
  ['NOTIFY_FOR_CRUSHES', 'Receive Hey Notifications', 'notifyForCrushes'],
];

/** Which push messages the server sends. */
export default function SettingsNotifications() {
  const dispatch = useDispatch();
  const user = useTSelector(state => state.user);

  // The server hears about the device's permission at every visit, and answers with the switches as it has them.
  const tellPermission = async () =>
    dispatch(updateRemoteNotificationStatus({ notificationsEnabled: await hasNotifsEnabled() }));
  useEffectWithForeground(() => void tellPermission().catch(logError), []);

  const rows = switches.map(([key, title, name]) => ({
    key,
    title,
    disabled: !user.notificationsEnabled,
    switchState: user.unsavedSwitches[name] ?? user[name],
    toggleSwitch: (isOn: boolean) => dispatch(patchProfileRequest({ [name]: isOn })),
  }));
  return (
    <View style={commonStyles.flex}>
      <Navbar title="Notifications" hasBottomBorder={false} />
      <SettingsSections
        sections={[
          { key: 'NOTIFICATIONS', header: !user.notificationsEnabled && <NotificationsOff />, rows },
        ]}
      />
    </View>
  );
}
