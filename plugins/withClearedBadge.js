const { withAppDelegate } = require('expo/config-plugins');
const addLines = require('./addLines');

const CLEAR = `    // Push messages count on the icon what is new. Whoever opens the app has seen it.
    NotificationCenter.default.addObserver(
      forName: UIApplication.didBecomeActiveNotification, object: nil, queue: .main
    ) { _ in
      UNUserNotificationCenter.current().setBadgeCount(0, withCompletionHandler: nil)
    }`;

const PARTS = [
  { tag: 'badge-import', anchor: /^import React$/, offset: 1, newSrc: 'import UserNotifications' },
  { tag: 'badge-cleared', anchor: /let delegate = ReactNativeDelegate\(\)/, offset: 0, newSrc: CLEAR },
];

/** An iPhone keeps the number on the app's icon until the app takes it away. */
module.exports = config => withAppDelegate(config, addLines(...PARTS));
