import { transformAsync } from '@babel/core';
import sharp from 'sharp';
import type { Plugin } from 'vite';

// What the app and its packages are written in, as browsers understand it.

const USES_WORKLETS = /use(Animated|Derived|Frame|Scroll)|worklet|Gesture\.|runOn|with(Timing|Spring)/;
const READY_FOR_BROWSERS =
  /node_modules\/(react-native-reanimated|react-native-worklets|react-dom|react-native-web)\//;

/** The animation library learns from the translated code which values a style depends on. */
export const worklets: Plugin = {
  name: 'worklets',
  enforce: 'pre',
  transform: {
    filter: { id: { include: /\.[jt]sx?$/, exclude: READY_FOR_BROWSERS }, code: USES_WORKLETS },
    async handler(code, id) {
      const result = await transformAsync(code, {
        filename: id,
        babelrc: false,
        configFile: false,
        compact: false,
        sourceMaps: true,
        parserOpts: { plugins: /\.tsx?$/.test(id) ? ['typescript', 'jsx'] : ['jsx', 'flow'] },
        plugins: [['react-native-worklets/plugin', { omitNativeOnlyData: true }]],
      });
      return result?.code ? { code: result.code, map: result.map } : undefined;
    },
  },
};

export const expo: Plugin = {
  name: 'expo',
  // Files of types alone, which the bundler takes for more, and the sockets of Metro. Nobody answers those here, and
  // a browser would open no other one meanwhile.
  load: {
    filter: { id: /\/(expo-modules-core\/src\/ts-declarations\/|expo\/src\/async-require\/setup\.ts)/ },
    handler: () => ({ code: '' }),
  },
  // Expo's modules stand on globals that this file defines; it would be left out, since nobody uses its names.
  transform: {
    filter: { id: /\/expo-modules-core\/src\/index\.ts$/ },
    handler: code => ({ code, moduleSideEffects: true }),
  },
};

const WITHOUT_WHEEL = `import EventManager from './EventManager';
export default class extends EventManager { registerListeners() {} unregisterListeners() {} }`;

export const gestures: Plugin = {
  name: 'gestures',
  // Each place that takes a swipe would also hear the wheel, which has a browser wait before it scrolls.
  // Its former way of reading gestures, which nobody switches on, would add 11 KB to the first load.
  load: {
    filter: {
      id: /\/react-native-gesture-handler\/.*\/(WheelEventManager|web_hammer\/\w+GestureHandler)\.js$/,
    },
    handler: id => ({
      code: id.endsWith('WheelEventManager.js') ? WITHOUT_WHEEL : 'export default class {}',
    }),
  },
  // A pinch waits twice until fingers have moved, and loses 45 pixels; once is enough.
  transform: {
    filter: { id: /\/react-native-gesture-handler\/.*\/ScaleGestureDetector\.js$/ },
    handler: code => code.replace(/(_constants\.)?DEFAULT_TOUCH_SLOP \* 2/, '0'),
  },
};

const MEASURE = `(function (view, tell) {
  if (!view.getClientRects().length) return;
  const { offsetLeft, offsetTop, offsetWidth, offsetHeight } = view;
  setTimeout(() => view.isConnected && tell(offsetLeft, offsetTop, offsetWidth, offsetHeight));
})(`;

/**
 * On phones a hidden page keeps its sizes. A browser says that it has none, and on the way back all would be placed anew.
 * They are read while the page is laid out. The library reads them later, when it may have to be laid out again, and
 * adds up the places of all that is around a view: a twelfth of the work at the start.
 */
export const sizes: Plugin = {
  name: 'sizes',
  transform: {
    filter: { id: /\/react-native-web\/.*\/useElementLayout\/index\.js$/ },
    handler: code => code.replace(/\S+\.measure\(/, MEASURE),
  },
};

const WHOLE_TEXT = `if (Array.isArray(props.children) && props.children.every(part => !part || typeof part !== 'object'))
  supportedProps.children = props.children.filter(part => typeof part !== 'boolean').join('');`;

/**
 * "{count} friends" is one text, where React makes two. Firefox puts its translation of both into the first, which the
 * next count would replace.
 */
export const wholeTexts: Plugin = {
  name: 'whole-texts',
  transform: {
    filter: { id: /\/react-native-web\/.*\/exports\/Text\/index\.js$/ },
    handler: code => code.replace('supportedProps.ref = setRef;', found => `${found}\n${WHOLE_TEXT}`),
  },
};

const REQUIRED_PICTURE = /require\('([^']+\.(?:png|jpe?g))'\)/g;

/** A required picture is its address and its size. */
export const pictures: Plugin = {
  name: 'pictures',
  enforce: 'pre',
  transform: {
    filter: { id: { include: /\.tsx?$/, exclude: /node_modules/ }, code: /require\('/ },
    handler(code) {
      const imports: string[] = [];
      const changed = code.replace(REQUIRED_PICTURE, (_, path) => {
        imports.push(`import picture$${imports.length} from '${path}';`);
        return `picture$${imports.length - 1}`;
      });
      return { code: `${imports.join('')}${changed}`, map: null };
    },
  },
  load: {
    filter: { id: /\.(png|jpe?g)$/ },
    async handler(id) {
      const { width, height } = await sharp(id).metadata();
      const uri = JSON.stringify(`${id}?url`);
      return `import uri from ${uri}; export default { uri, width: ${width}, height: ${height} };`;
    },
  },
};
