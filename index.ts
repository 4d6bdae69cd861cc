/*
 * Sets up crash reporting, analytics and native screens while the script loads, then hands the
 * root component to React Native. The engine import stands first because imports run in order,
 * ahead of every module below.
 */
import './app/platform/engine';
import { registerRootComponent } from 'expo';
import { AppRegistry, Platform } from 'react-native';
import { enableScreens } from 'react-native-screens';

import { config } from './app/foundation/environment';
import { log, startBugsnag } from './app/foundation/log';
import { subjectOf } from './app/foundation/redact';
import { analytics } from './app/platform/analytics';
import { push } from './app/platform/push';
import { WrappedRootComponent } from './app/shell/Root';

startBugsnag();
analytics.start(config.VXAmplitudeApiKey);
enableScreens();

// Set here and not in a component, since a message can arrive while no screen is mounted.
push.setBackgroundHandler(async message =>
  log(`Firebase message handled in the background: ${subjectOf(message)}!`),
);

AppRegistry.registerComponent(
  Platform.OS === 'android' ? 'zephoraandroid' : 'ZephoraRoot',
  () => WrappedRootComponent,
);
// The generated native projects and the browser start the app under the toolkit's own key.
registerRootComponent(WrappedRootComponent);
