import {
  deleteToken,
  getInitialNotification,
  getMessaging,
  getToken,
  isDeviceRegisteredForRemoteMessages,
  onMessage,
  onNotificationOpenedApp,
  onTokenRefresh,
  registerDeviceForRemoteMessages,
  requestPermission,
  setBackgroundMessageHandler,
  type RemoteMessage,
} from '@react-native-firebase/messaging';

import { deviceStore } from '../deviceStore';
import type { Push, PushMessage } from './types';

export * from './types';

const FOLLOWED = 'followed-notice';

const toMessage = ({ data, notification }: RemoteMessage): PushMessage => ({
  data: data as PushMessage['data'],
  notification: notification && { title: notification.title, body: notification.body },
});

export const push: Push = {
  getToken: () => getToken(getMessaging()),
  deleteToken: () => deleteToken(getMessaging()),
  requestPermission: async () => String(await requestPermission(getMessaging())),
  isRegistered: () => isDeviceRegisteredForRemoteMessages(getMessaging()),
  register: () => registerDeviceForRemoteMessages(getMessaging()),
  onTokenRefresh: listener => onTokenRefresh(getMessaging(), listener),
  onForegroundMessage: listener => onMessage(getMessaging(), message => listener(toMessage(message))),
  onOpened: listener =>
    onNotificationOpenedApp(getMessaging(), message => {
      // Android also keeps it, in two places, as the one that started the app: whoever signs in next would be led there.
      void getInitialNotification(getMessaging()).then(() => getInitialNotification(getMessaging()));
      listener(toMessage(message));
    }),
  // The system keeps them until the device is reached.
  onReturn: () => () => {},
  async getInitialMessage() {
    const message = await getInitialNotification(getMessaging());
    if (!message) return null;
    const { messageId } = message;
    // Android tells it once more when the app starts anew in its old window, as it does in another time zone.
    if (messageId && messageId === (await deviceStore.getItem(FOLLOWED).catch(() => null))) return null;
    if (messageId) void deviceStore.setItem(FOLLOWED, messageId).catch(() => {});
    return toMessage(message);
  },
  setBackgroundHandler: handler =>
    setBackgroundMessageHandler(getMessaging(), message => handler(toMessage(message))),
};
