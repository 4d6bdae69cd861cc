const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// Settings become part of the code, so code that was translated with others is of no use.
const settings = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'));
config.cacheVersion = JSON.stringify(settings.sort());

// Journeys run the phones' bundles without a second thread for worklets. Their library's files for that are
// the ones without "native" in their names.
if (process.env.WORKLETS === 'in-thread')
  config.resolver.resolveRequest = (context, name, platform) =>
    name.startsWith('.') && context.originModulePath.includes('/react-native-worklets/')
      ? context.resolveRequest({ ...context, preferNativePlatform: false }, name, 'web')
      : context.resolveRequest(context, name, platform);

module.exports = config;
