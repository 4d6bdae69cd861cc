/*
 * Sets up the tests to run the phone app's code on web builds of its packages. Source files pass
 * through two plugins ahead of Vite's own steps: one runs the worklets transform, the other puts a
 * fixed object in place of pictures and fonts. Listed packages are bundled beforehand by the
 * optimizer, which has its own loaders and picture plugin, so a change to how files are treated
 * may be needed in both places.
 */
import { transformAsync } from '@babel/core';
import type { Plugin } from 'vite';
import { defineConfig } from 'vitest/config';

/**
 * The first match wins: for "./Button", "Button.web.tsx" is taken before "Button.tsx".
 */
const extensions = [
  '.web.tsx',
  '.web.ts',
  '.web.mjs',
  '.web.js',
  '.mjs',
  '.tsx',
  '.ts',
  '.jsx',
  '.js',
  '.json',
];
/**
 * The values are put in as source text, so a string needs its own quotes within the quotes.
 */
const globals = { __DEV__: 'true', 'process.env.EXPO_OS': '"web"' };

// Packages that ship untranslated JSX or platform files.
const translated = [
  'react',
  'react/jsx-runtime',
  'react/jsx-dev-runtime',
  'react-dom',
  'react-dom/client',
  'react-dom/test-utils',
  'react-native-web',
  'react-native-reanimated',
  'react-native-gesture-handler',
  'react-native-worklets',
  'react-native-safe-area-context',
  'react-native-svg/lib/module/index.js',
  'expo',
  'expo-clipboard',
  'expo-haptics',
  'expo-image',
  'expo-localization',
  'expo-location',
  'expo-video',
  'expo-linear-gradient',
  'react-native-paper',
  '@legendapp/list/react-native',
  '@react-navigation/native',
  '@react-navigation/native-stack',
  '@react-navigation/bottom-tabs',
  '@testing-library/react',
  'react-redux',
];

const worklets: Plugin = {
  name: 'worklets',
  enforce: 'pre',
  async transform(code, id) {
    // Babel is slow, so it sees only the app's own TypeScript that mentions one of these
    // libraries.
    if (id.includes('node_modules') || !/\.tsx?$/.test(id) || !/reanimated|gesture-handler/.test(code))
      return;
    // The parser plugins only let Babel read types and JSX; both are still there in the result,
    // for a later step to translate.
    const result = await transformAsync(code, {
      filename: id,
      babelrc: false,
      configFile: false,
      sourceMaps: true,
      parserOpts: { plugins: ['typescript', 'jsx'] },
      plugins: [['react-native-worklets/plugin', { omitNativeOnlyData: true }]],
    });
    return result?.code ? { code: result.code, map: result.map } : undefined;
  },
};

/**
 * Finds only single-quoted literal paths: require('./a.png') becomes { uri: 'picture.png' }, while
 * a path put together at run time stays.
 */
const REQUIRED_PICTURE = /require\('[^']+\.(png|jpe?g)'\)/g;

const pictures: Plugin = {
  name: 'pictures',
  enforce: 'pre',
  // Answers for imported files, which are therefore never read; the transform below sees to
  // require calls in the source.
  load: id => (/\.(png|jpe?g|ttf|woff2?)$/.test(id) ? "export default { uri: 'picture.png' }" : undefined),
  transform(code, id) {
    if (id.includes('node_modules') || !/\.tsx?$/.test(id)) return undefined;
    return { code: code.replace(REQUIRED_PICTURE, "{ uri: 'picture.png' }"), map: null };
  },
};

export default defineConfig({
  plugins: [worklets, pictures],
  define: globals,
  resolve: {
    alias: [
      { find: /^react-native$/, replacement: 'react-native-web' },
      // Its other build hides all names but the default one here.
      { find: /^react-native-svg$/, replacement: 'react-native-svg/lib/module/index.js' },
    ],
    extensions,
  },
  test: {
    include: ['{app,server,scripts}/**/*.test.{ts,tsx}'],
    // Component tests ask for a browser with "// @vitest-environment jsdom" in their first line.
    environment: 'node',
    silent: 'passed-only',
    // A busy machine is slow, not wrong.
    testTimeout: 60_000,
    hookTimeout: 60_000,
    setupFiles: ['test/setup.ts'],
    env: { EXPO_PUBLIC_ZEPHORA_API_URL: 'http://zephora.test', TZ: 'UTC' },
    deps: {
      optimizer: {
        client: {
          enabled: true,
          include: translated,
          esbuildOptions: {
            resolveExtensions: extensions,
            mainFields: ['browser', 'module', 'main'],
            loader: { '.js': 'jsx', '.ttf': 'dataurl' },
            define: globals,
            plugins: [
              {
                name: 'pictures',
                setup(build) {
                  // The namespace takes the path away from esbuild's file loading, so the picture
                  // needn't exist. Packages get the number 1 for it, not an object with a uri.
                  build.onResolve({ filter: /\.(png|jpg)$/ }, ({ path }) => ({ path, namespace: 'picture' }));
                  build.onLoad({ filter: /.*/, namespace: 'picture' }, () => ({
                    contents: 'module.exports = 1',
                  }));
                },
              },
            ],
          },
        },
      },
    },
  },
});
