module.exports = api => {
  const web = api.caller(caller => caller?.platform === 'web');
  return {
    // In a browser worklets run as plain functions; the code that phones need for them would only add weight.
    presets: [['babel-preset-expo', web ? { worklets: false, reanimated: false } : {}]],
    plugins: web ? [['react-native-worklets/plugin', { omitNativeOnlyData: true }]] : [],
  };
};
