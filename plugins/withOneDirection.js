const { withAppDelegate, withMainApplication } = require('expo/config-plugins');
const addLines = require('./addLines');

const ON_ANDROID = '    com.facebook.react.modules.i18nmanager.I18nUtil.instance.allowRTL(this, false)';
const ON_IPHONES = '    UserDefaults.standard.set(false, forKey: "RCTI18nUtil_allowRTL")';

const before = (anchor, newSrc) => addLines({ tag: 'one-direction', anchor, offset: 0, newSrc });

/**
 * The app is drawn from left to right. React Native may turn it around where the phone is set to Arabic or Hebrew, and
 * then all tabs of a page but the first lie beside the screen.
 */
module.exports = config =>
  withMainApplication(
    withAppDelegate(config, before(/let delegate = ReactNativeDelegate\(\)/, ON_IPHONES)),
    before(/loadReactNative\(this\)/, ON_ANDROID),
  );
