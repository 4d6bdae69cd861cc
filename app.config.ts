import type { ExpoConfig } from 'expo/config';

const env = process.env;
const PUSH_ICON = './assets/push-icon.png';
/** The kinds of links, beside web pages, that people write and others may open. */
const LINK_SCHEMES = ['mailto', 'tel', 'sms'];
/** Stores take no second build with the number of an earlier one. */
const buildNumber = env.BUILD_NUMBER ?? '1';
const linkDomain = env.EXPO_PUBLIC_VX_BRANCH_APP_DOMAIN ?? 'zephora.app.link';
/** Apps such as Instagram show a link's page themselves. Its button leads here by another domain of the link service. */
const buttonDomain = linkDomain.replace(/\.app\.link$/, '-alternate.app.link');
const linkDomains = [...new Set([linkDomain, buttonDomain])];

// Accounts with outside services come from the environment. Without them the projects still generate and
// build; the services themselves then refuse to work.
export default (): ExpoConfig => ({
  name: 'Zephora',
  slug: 'zephora',
  scheme: 'zephora',
  version: '1.0.0',
  orientation: 'portrait',
  icon: './assets/icon.png',
  userInterfaceStyle: 'dark',
  platforms: ['ios', 'android'],
  ios: {
    bundleIdentifier: 'app.zephora',
    buildNumber,
    googleServicesFile: env.GOOGLE_SERVICES_IOS ?? './services/GoogleService-Info.plist',
    usesAppleSignIn: true,
    infoPlist: {
      UIBackgroundModes: ['audio', 'remote-notification'],
      LSApplicationQueriesSchemes: LINK_SCHEMES,
      // Several plugins would fill these with words of their own, and the first one wins.
      NSCameraUsageDescription: 'Zephora takes your photos, and shows you to the people in your room',
      NSContactsUsageDescription: 'See who you know on Zephora and which events they’re going to',
      NSLocationWhenInUseUsageDescription: 'Zephora shows people, plans and events near you',
      NSMicrophoneUsageDescription: 'Zephora lets people in your room hear you, and records your videos',
      NSPhotoLibraryAddUsageDescription: 'Zephora keeps photos and videos for you',
      NSPhotoLibraryUsageDescription: 'Choose photos and videos for your profile, posts and chats',
    },
    entitlements: { 'aps-environment': 'production' },
    associatedDomains: linkDomains.map(domain => `applinks:${domain}`),
  },
  android: {
    package: 'app.zephora',
    versionCode: Number(buildNumber),
    googleServicesFile: env.GOOGLE_SERVICES_ANDROID ?? './services/google-services.json',
    adaptiveIcon: { foregroundImage: './assets/adaptive-icon.png', backgroundColor: '#0C0C0D' },
    permissions: [
      'android.permission.POST_NOTIFICATIONS',
      // For the talk that somebody leaves the app in.
      'android.permission.FOREGROUND_SERVICE_MICROPHONE',
    ],
    intentFilters: [
      {
        action: 'VIEW',
        autoVerify: true,
        data: linkDomains.map(host => ({ scheme: 'https', host })),
        category: ['BROWSABLE', 'DEFAULT'],
      },
    ],
    // Libraries ask for more than the app uses, and the store wants a reason for each.
    blockedPermissions: [
      'android.permission.FOREGROUND_SERVICE_MEDIA_PROJECTION',
      'android.permission.PROJECT_MEDIA',
      'android.permission.READ_MEDIA_AUDIO',
      'android.permission.SYSTEM_ALERT_WINDOW',
      'android.permission.WRITE_CONTACTS',
    ],
  },
  plugins: [
    ['expo-font', { fonts: ['./assets/fonts/Dosis-SemiBold.ttf'] }],
    ['expo-splash-screen', { image: './assets/splash.png', backgroundColor: '#0C0C0D', imageWidth: 160 }],
    [
      'expo-build-properties',
      {
        // Else Android hides who opens them from the pages that are shown in the app.
        android: {
          manifestQueries: {
            intent: LINK_SCHEMES.map(scheme => ({ action: 'VIEW', data: { scheme } })),
          },
        },
        // Built for iOS 27, an app that knows no scenes ends at its start.
        ios: { useFrameworks: 'static', enableSceneSupport: true },
      },
    ],
    // Google's sign-in comes as a pod. As a Swift package, Firebase would bring the libraries they share once more.
    ['@react-native-firebase/app', { ios: { disableSPM: true } }],
    '@react-native-firebase/auth',
    ['@react-native-firebase/messaging', { android: { notificationIcon: PUSH_ICON } }],
    '@react-native-firebase/crashlytics',
    [
      '@react-native-google-signin/google-signin',
      { iosUrlScheme: env.GOOGLE_IOS_URL_SCHEME ?? 'com.googleusercontent.apps.zephora' },
    ],
    'expo-apple-authentication',
    [
      'react-native-fbsdk-next',
      {
        appID: env.FACEBOOK_APP_ID ?? '0',
        clientToken: env.FACEBOOK_CLIENT_TOKEN ?? 'unset',
        displayName: 'Zephora',
        scheme: `fb${env.FACEBOOK_APP_ID ?? '0'}`,
        advertiserIDCollectionEnabled: false,
        autoLogAppEventsEnabled: false,
        isAutoInitEnabled: false,
      },
    ],
    ['@config-plugins/react-native-branch', { apiKey: env.BRANCH_KEY ?? 'unset', iosAppDomain: linkDomain }],
    ['@rnmapbox/maps', {}],
    ['@twilio/video-react-native-sdk', {}],
    ['expo-video', { supportsBackgroundPlayback: true }],
    'expo-contacts',
    'expo-location',
    [
      'react-native-permissions',
      {
        iosPermissions: [
          'Camera',
          'Contacts',
          'LocationWhenInUse',
          'Microphone',
          'Notifications',
          'PhotoLibrary',
          'PhotoLibraryAddOnly',
        ],
      },
    ],
    ['expo-secure-store', { configureAndroidBackup: false }],
    'expo-localization',
    ['./plugins/withBugsnag', { apiKey: env.BUGSNAG_API_KEY ?? 'unset' }],
    './plugins/withAskingPages',
    './plugins/withBackgroundTask',
    './plugins/withCircleCalls',
    './plugins/withClearedBadge',
    './plugins/withDarkStart',
    './plugins/withKeptLinks',
    './plugins/withLineLimits',
    './plugins/withNewestIntent',
    './plugins/withNothingLeft',
    './plugins/withOneDirection',
    './plugins/withPassingPhotos',
    './plugins/withPickedVideos',
    './plugins/withPushChannel',
    ['./plugins/withPushIcon', { icon: PUSH_ICON }],
    './plugins/withQuietPhones',
    './plugins/withRestingPosition',
    './plugins/withSameLetters',
    './plugins/withoutBackup',
    [
      'react-native-share',
      { ios: ['instagram'], android: ['com.instagram.android'], enableBase64ShareAndroid: true },
    ],
  ],
});
