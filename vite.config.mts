import { defineConfig } from 'vitest/config';

import { expo, gestures, pictures, sizes, wholeTexts, worklets } from './scripts/vite/sources.mts';
import { readAhead, scripts, startingPage } from './scripts/vite/start.mts';

// The browser app: built, while one changes it, and in tests. Metro bundles the phones' apps.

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

const settings = Object.entries(process.env)
  .filter(([name]) => name.startsWith('EXPO_PUBLIC_'))
  .map(([name, value]) => [`process.env.${name}`, JSON.stringify(value)]);

// Packages that ship untranslated elements or platform files.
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
  '@legendapp/list/react-native',
  '@react-navigation/native',
  '@react-navigation/native-stack',
  '@react-navigation/bottom-tabs',
  '@testing-library/react',
  'react-redux',
];

export default defineConfig(({ command, mode }) => {
  const isTest = mode === 'test';
  const globals = { __DEV__: String(command === 'serve'), 'process.env.EXPO_OS': '"web"' };
  // Packages for phones leave elements in their ".js" files as they were written.
  const moduleTypes = { '.js': 'jsx' } as const;
  const packages = {
    plugins: [worklets, expo, gestures, sizes, wholeTexts],
    moduleTypes,
    transform: { define: globals },
    resolve: { extensions },
  };
  return {
    plugins: [worklets, pictures, expo, gestures, sizes, wholeTexts, readAhead, startingPage],
    define: isTest
      ? globals
      : { global: 'globalThis', 'process.env': '{}', ...Object.fromEntries(settings), ...globals },
    resolve: {
      alias: [
        { find: /^react-native$/, replacement: 'react-native-web' },
        // Its other build hides all names but the default one here.
        { find: /^react-native-svg$/, replacement: 'react-native-svg/lib/module/index.js' },
        {
          find: /^react-native\/Libraries\/.*\/codegenNative(Component|Commands)$/,
          replacement: 'react-native-web/dist/exports/View',
        },
      ],
      extensions,
    },
    optimizeDeps: { rolldownOptions: packages },
    build: {
      target: 'es2022',
      assetsInlineLimit: 0,
      modulePreload: { polyfill: false },
      reportCompressedSize: false,
      rolldownOptions: { moduleTypes, output: { codeSplitting: { groups: scripts } } },
    },
    test: {
      include: ['{app,server}/**/*.test.{ts,tsx}'],
      // Component tests ask for a browser with "// @vitest-environment jsdom" in their first line.
      environment: 'node',
      silent: 'passed-only',
      // A busy machine is slow, not wrong.
      testTimeout: 60_000,
      hookTimeout: 60_000,
      // As for journeys: a second try is told and to be mended, but holds up no change.
      retry: process.env.CI ? 1 : 0,
      setupFiles: ['test/setup.ts'],
      env: { EXPO_PUBLIC_ZEPHORA_API_URL: 'http://zephora.test', TZ: 'UTC' },
      deps: {
        optimizer: {
          client: {
            enabled: true,
            include: translated,
            extensions: ['.png'],
            rolldownOptions: {
              ...packages,
              moduleTypes: { ...moduleTypes, '.png': 'dataurl' },
              output: { codeSplitting: { groups: [{ name: 'shared', minShareCount: 2 }] } },
            },
          },
        },
      },
    },
  };
});
