const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

const SERVICE = 'com.asterinet.react.bgactions.RNBackgroundActionsTask';

// Android 14 refuses a foreground service without a declared type.
module.exports = config =>
  withAndroidManifest(config, manifest => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(manifest.modResults);
    application.service ??= [];
    if (!application.service.some(service => service.$['android:name'] === SERVICE))
      application.service.push({
        $: { 'android:name': SERVICE, 'android:foregroundServiceType': 'mediaPlayback' },
      });
    return manifest;
  });
