/**
 * Prepares the Android service that keeps work going in the background: it patches how the library
 * starts it and declares it in the manifest. The two belong together, as Android lets a service
 * start only with types that its declaration names.
 */
const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');
const changeLibrary = require('./changeLibrary');

/**
 * Must be the full name of the library's class, since it serves both to find an entry and to write
 * one.
 */
const SERVICE = 'com.asterinet.react.bgactions.RNBackgroundActionsTask';

// Android closes an app whose service names the microphone before somebody has allowed it, as while it is asked.
const MUSIC_ALONE = [
  `            ServiceCompat.startForeground(
                this,
                SERVICE_NOTIFICATION_ID,
                notification,
                bgOptions.getForegroundServiceType()
            );
`,
  `            try {
                ServiceCompat.startForeground(
                    this,
                    SERVICE_NOTIFICATION_ID,
                    notification,
                    bgOptions.getForegroundServiceType()
                );
            } catch (SecurityException e) {
                ServiceCompat.startForeground(
                    this,
                    SERVICE_NOTIFICATION_ID,
                    notification,
                    android.content.pm.ServiceInfo.FOREGROUND_SERVICE_TYPE_MEDIA_PLAYBACK
                );
            }
`,
];

const withLibrary = changeLibrary(
  'react-native-background-actions',
  'android/src/main/java/com/asterinet/react/bgactions',
  { 'RNBackgroundActionsTask.java': [MUSIC_ALONE] },
);

// Android 14 refuses a foreground service without a declared type.
module.exports = config =>
  withAndroidManifest(withLibrary(config), manifest => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(manifest.modResults);
    application.service ??= [];
    // Adding it only when the name is missing keeps a second run over the same manifest from
    // declaring it twice. An entry already there keeps its own types.
    if (!application.service.some(service => service.$['android:name'] === SERVICE))
      application.service.push({
        $: { 'android:name': SERVICE, 'android:foregroundServiceType': 'mediaPlayback|microphone' },
      });
    return manifest;
  });
