const { AndroidConfig, withAndroidManifest, withMainApplication } = require('expo/config-plugins');
const addLines = require('./addLines');

const DEFAULT_CHANNEL = 'com.google.firebase.messaging.default_notification_channel_id';
const ID = 'messages';

// A push message starts the app before it is shown. Once a channel is made, only the phone's user can have it do more.
const CHANNEL = `    if (android.os.Build.VERSION.SDK_INT >= android.os.Build.VERSION_CODES.O) {
      val importance = android.app.NotificationManager.IMPORTANCE_HIGH
      val channel = android.app.NotificationChannel("${ID}", "Messages and news", importance)
      channel.enableVibration(true)
      (getSystemService(NOTIFICATION_SERVICE) as android.app.NotificationManager).createNotificationChannel(channel)
    }`;

const withChannel = config =>
  withMainApplication(
    config,
    addLines({ tag: 'push-channel', anchor: /super\.onCreate\(\)/, offset: 1, newSrc: CHANNEL }),
  );

/**
 * Android shows a push message as its channel says. In the one that Firebase makes by itself, "Miscellaneous", messages
 * are heard, but no banner shows them.
 */
module.exports = config =>
  withAndroidManifest(withChannel(config), manifest => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(manifest.modResults);
    AndroidConfig.Manifest.addMetaDataItemToMainApplication(application, DEFAULT_CHANNEL, ID);
    const item = application['meta-data'].find(({ $ }) => $['android:name'] === DEFAULT_CHANNEL);
    // The messaging library names an empty one.
    item.$['tools:replace'] = 'android:value';
    return manifest;
  });
