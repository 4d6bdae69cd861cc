/*
 * Shows a settings screen with one switch for each kind of notification listed in the table below.
 * Its effect reports the device's permission through the store, and the rows are derived anew from
 * the user slice at each render. A toggle keeps nothing in this component: it dispatches a profile
 * patch, and the switch moves when the slice changes.
 */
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

/**
 * The Record type makes the compiler demand an entry for every NotificationSwitch, so a new switch
 * cannot be forgotten here. The order of the entries is the order of the rows.
 */
const switches: Record<NotificationSwitch, { key: string; title: string }> = {
  notifyForMessages: { key: 'NOTIFY_FOR_MESSAGES', title: 'Message Notifications' },
  notifyForComments: { key: 'NOTIFY_FOR_COMMENTS', title: 'Comment Notifications' },
  notifyForHuddleMessages: { key: 'NOTIFY_FOR_HUDDLE_MESSAGES', title: 'Group Chat Messages' },
  notifyForUpvotes: { key: 'NOTIFY_FOR_UPVOTES', title: 'Upvote Notifications' },
  notifyForTrending: { key: 'NOTIFY_FOR_TRENDING', title: 'Trending Notifications' },
  notifyForFriendActivity: { key: 'NOTIFY_FOR_FRIEND_ACTIVITY', title: 'Friend Notifications' },
  notifyForCrushes: { key: 'NOTIFY_FOR_CRUSHES', title: 'Receive Hey Notifications' },
};

/** Which push messages the server sends. */
export default function SettingsNotifications() {
  const dispatch = useDispatch();
  const user = useTSelector(state => state.user);

  // The server hears about the device's permission at every visit, and answers with the switches as it has them.
  const tellPermission = async () =>
    dispatch(updateRemoteNotificationStatus({ notificationsEnabled: await hasNotifsEnabled() }));
  // The effect cannot wait for a promise, so a failed permission check is caught and logged here
  // instead of becoming an unhandled rejection.
  useEffectWithForeground(() => void tellPermission().catch(logError), []);

  // An unsaved choice wins over the saved one. The ?? matters: with an unsaved false over a saved
  // true the switch shows false, where || would show true.
  const rows = (Object.keys(switches) as NotificationSwitch[]).map(name => ({
    ...switches[name],
    disabled: !user.notificationsEnabled,
    switchState: user.unsavedSwitches[name] ?? user[name],
    // The computed key sends the one switch that was moved, for example { notifyForUpvotes: false
    // }.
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
