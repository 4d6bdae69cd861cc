const {
  AndroidConfig,
  withAndroidManifest,
  withAppDelegate,
  withInfoPlist,
  withMainApplication,
} = require('expo/config-plugins');
const addLines = require('./addLines');

const ON_ANDROID = {
  tag: 'bugsnag',
  anchor: /super\.onCreate\(\)/,
  offset: 1,
  newSrc: '    com.bugsnag.android.Bugsnag.start(this)',
};

const ON_IPHONES = [
  { tag: 'bugsnag-import', anchor: /^import React$/, offset: 1, newSrc: 'import Bugsnag' },
  // First of all, behind the two lines with which the start begins.
  { tag: 'bugsnag', anchor: /didFinishLaunchingWithOptions/, offset: 2, newSrc: '    Bugsnag.start()' },
];

// Starts the crash reporter natively, so that it also sees crashes from before the script has loaded.
module.exports = (config, { apiKey }) => {
  const withManifest = withAndroidManifest(config, manifest => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(manifest.modResults);
    AndroidConfig.Manifest.addMetaDataItemToMainApplication(
      application,
      'com.bugsnag.android.API_KEY',
      apiKey,
    );
    return manifest;
  });
  const withPlist = withInfoPlist(withManifest, plist => {
    plist.modResults.bugsnag = { apiKey };
    return plist;
  });
  return withAppDelegate(withMainApplication(withPlist, addLines(ON_ANDROID)), addLines(...ON_IPHONES));
};
