const {
  AndroidConfig,
  withAndroidManifest,
  withAppDelegate,
  withInfoPlist,
  withMainApplication,
} = require('expo/config-plugins');

/** Adds a piece of code once, and fails loudly when the place for it has gone. */
function insertOnce(source, mark, anchor, replacement) {
  if (source.includes(mark)) return source;
  if (!anchor.test(source)) throw new Error(`withBugsnag: anchor not found: ${anchor}`);
  return source.replace(anchor, replacement);
}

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
  const withApplication = withMainApplication(withPlist, application => {
    application.modResults.contents = insertOnce(
      application.modResults.contents,
      'Bugsnag.start',
      /super\.onCreate\(\)\n/,
      'super.onCreate()\n    com.bugsnag.android.Bugsnag.start(this)\n',
    );
    return application;
  });
  return withAppDelegate(withApplication, delegate => {
    const imported = insertOnce(
      delegate.modResults.contents,
      'import Bugsnag',
      /import React\n/,
      'import React\nimport Bugsnag\n',
    );
    delegate.modResults.contents = insertOnce(
      imported,
      'Bugsnag.start()',
      /(didFinishLaunchingWithOptions[^{]*\{\n)/,
      '$1    Bugsnag.start()\n',
    );
    return delegate;
  });
};
