const changeLibrary = require('./changeLibrary');

const NAME = '@react-native-firebase/messaging';

const DELETE_ON_ANDROID = '  public void deleteToken(String appName, String senderId, Promise promise) {\n';
const CLEAR_ANDROID = `    NotificationManagerCompat.from(getReactApplicationContext()).cancelAll();
    com.facebook.react.bridge.UiThreadUtil.runOnUiThread(
        () -> {
          try {
            android.webkit.CookieManager.getInstance().removeAllCookies(null);
            android.webkit.WebStorage.getInstance().deleteAllData();
          } catch (RuntimeException error) {
            Log.w(TAG, "This phone shows no web pages", error);
          }
        });
`;
const withAndroid = changeLibrary(NAME, 'android/src/main/java/io/invertase/firebase/messaging', {
  'NativeRNFBTurboMessaging.java': [[DELETE_ON_ANDROID, DELETE_ON_ANDROID + CLEAR_ANDROID]],
});

const IMPORT = '#import "RNFBMessagingModule.h"\n';
const DELETE_ON_IOS = '  [[FIRMessaging messaging] deleteFCMTokenForSenderID:senderId\n';
const CLEAR_IOS = `  [[UNUserNotificationCenter currentNotificationCenter] removeAllDeliveredNotifications];
  dispatch_async(dispatch_get_main_queue(), ^{
    [[WKWebsiteDataStore defaultDataStore] removeDataOfTypes:[WKWebsiteDataStore allWebsiteDataTypes]
                                               modifiedSince:[NSDate distantPast]
                                           completionHandler:^{}];
  });
`;
const withIos = changeLibrary(NAME, 'ios/RNFBMessaging', {
  'RNFBMessagingModule.mm': [
    [IMPORT, `${IMPORT}#import <WebKit/WebKit.h>\n`],
    [DELETE_ON_IOS, CLEAR_IOS + DELETE_ON_IOS],
  ],
});

/**
 * Whoever signs out has the phone's push address deleted. With it go the notices that still show, and what web pages in
 * the app have kept: the next person could read the ones, and would be signed in to the others.
 */
module.exports = config => withIos(withAndroid(config));
