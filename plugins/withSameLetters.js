const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

/**
 * The app's letters keep their size. Whoever chose larger ones for the phone while it was open returned to its start, as
 * Android began its screen anew.
 */
module.exports = config =>
  withAndroidManifest(config, manifest => {
    const activity = AndroidConfig.Manifest.getMainActivityOrThrow(manifest.modResults);
    activity.$['android:configChanges'] += '|fontScale';
    return manifest;
  });
