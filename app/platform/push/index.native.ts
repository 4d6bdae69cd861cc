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

import type { Push, PushMessage } from './types';

export * from './types';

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
    return message && toMessage(message);
  },
  setBackgroundHandler: handler =>
    setBackgroundMessageHandler(getMessaging(), message => handler(toMessage(message))),
};
