// A folder imports only from its own row or the ones above it.
const ROWS = [
  'platform',
  'foundation',
  'state',
  'api',
  'hooks',
  'navigation',
  'Components',
  'pages',
  'shell',
];

/** Names that only the common way may take from a package, and what everybody else takes. */
const TAKEN = [
  {
    name: 'expo-image',
    importNames: ['Image'],
    message: 'Take the one of Components/media, which screen readers pass over unless it has an alt text.',
  },
  {
    name: 'react-native',
    importNames: ['Modal'],
    message: 'Take Overlay, which "back" closes in browsers too.',
  },
  {
    name: 'react-native-reanimated',
    importNames: ['withSpring'],
    message: 'Take springTo, which asks for a mass.',
  },
];

/**
 * Builds the override for one row from its place in ROWS. For 'navigation', index 5, slice(6)
 * forbids relative imports from Components, pages and shell. The last row, 'shell', has nothing
 * below it, so its first group is empty and the filter drops it; the ban on server, e2e and
 * scripts stays. The names in TAKEN are refused in Components and pages alone.
 */
const inRow = (row, index) => ({
  files: [`app/${row}/**`],
  rules: {
    'no-restricted-imports': [
      'error',
      {
        patterns: [
          {
            group: ROWS.slice(index + 1).map(below => `**/../${below}/**`),
            message: `app/${row} stands above; it imports from its own folder and the ones before it.`,
          },
          {
            group: ['**/../server/**', '**/../e2e/**', '**/../scripts/**'],
            message: 'Phones carry what the app imports.',
          },
        ].filter(({ group }) => group.length > 0),
        paths: ['Components', 'pages'].includes(row) ? TAKEN : [],
      },
    ],
  },
});

/**
 * map hands inRow each row with its index, so the order of ROWS alone decides who may import whom.
 * With ignoreTypes off, a circle made of type imports counts as a cycle too. Without
 * checksVoidReturn, an async function may be passed where a callback returning nothing is
 * expected.
 */
export default {
  plugins: ['typescript', 'react', 'import', 'unicorn', 'oxc'],
  jsPlugins: ['./scripts/lint/looseText.mjs'],
  categories: { correctness: 'error' },
  env: { browser: true, node: true, es2024: true },
  rules: {
    'import/no-cycle': ['error', { ignoreTypes: false }],
    'typescript/no-explicit-any': 'error',
    'typescript/no-floating-promises': 'error',
    'typescript/no-misused-promises': ['error', { checksVoidReturn: false }],
    'typescript/no-non-null-assertion': 'error',
    'typescript/no-meaningless-void-operator': 'off',
    'typescript/unbound-method': 'off',
    'react/rules-of-hooks': 'error',
    'react/immutability': 'off',
    'react/exhaustive-deps': 'error',
    'zephora/loose-text': 'error',
  },
  overrides: ROWS.map(inRow),
};
