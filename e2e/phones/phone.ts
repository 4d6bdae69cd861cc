import { randomUUID } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { createContext, runInContext, Script } from 'node:vm';

import { device, Emitter, silent, storage, type System } from './device';
import { layoutReady, SCREEN } from './layout';
import { Screen } from './screen';
import { accounts, network } from './services';

// A phone without a phone: the very bundle that goes into the app runs in a JavaScript engine of its own, and
// the native side is played. React Native itself, its renderer and all libraries are the real ones. A native module
// that device.ts and services.ts don't know is there and answers nothing.

export const BUNDLES = '.expo/phones';

export function bundleFor(system: System): string {
  const { fileMetadata } = JSON.parse(readFileSync(`${BUNDLES}/metadata.json`, 'utf8'));
  return `${BUNDLES}/${fileMetadata[system].bundle}`;
}

/** What Node's engine has and the phones' lacks. */
const LACKING = `
  for (const name of ['toSorted', 'toReversed', 'toSpliced', 'with']) delete Array.prototype[name];
  for (const name of Object.getOwnPropertyNames(Intl))
    if (!/^(Collator|DateTimeFormat|NumberFormat|getCanonicalLocales)$/.test(name)) delete Intl[name];
  for (const name of ['FinalizationRegistry', 'SharedArrayBuffer', 'Atomics', 'WebAssembly']) delete globalThis[name];
`;

/** Modules of other builds, which libraries only look for. */
const ABSENT =
  /^(VX|RedBox|DevSettings|EXDev|ExpoGo|ExpoUpdates|ExpoObserve|ExpoAppMetrics|NativePerformance|NativeReactNativeFeatureFlags|PlatformLocalStorage|RNC_Async)/;

interface Callable {
  emit(event: string, body: unknown): void;
  runApplication(name: string, how: object): void;
}

export interface Phone extends Screen {
  /** The cookie of the phone's own world on the server. */
  cookie: string;
  /** Reports something from the native side, such as a link that was opened. */
  emit: (event: string, body: unknown) => void;
  /** Looks at another app for a moment. */
  glanceAway: () => Promise<void>;
  /** The native modules that the app has asked for. */
  used: Set<string>;
}

const switches = new Set<() => void>();

/** What still runs on the phones of one test must not disturb the next. */
export function switchOffPhones() {
  for (const switchOff of switches) switchOff();
  switches.clear();
}

const GLANCE_MS = 500;

/** Starts the app on a new phone. `person` is who signs in: `personKey` of the sample town, or a `newPerson`. */
export async function startPhone(platform: System, server: string, person: object): Promise<Phone> {
  await layoutReady;
  const screen = new Screen(platform);
  const cookie = `world=sample.${randomUUID()}`;
  const callable: Record<string, () => Callable> = {};
  let isOn = true;
  switches.add(() => (isOn = false));
  const whileOn =
    <Args extends unknown[]>(run: (...args: Args) => void) =>
    (...args: Args) =>
      void (isOn && run(...args));
  // The app gets copies, as it does from a native side.
  const emit = whileOn((event: string, body: unknown) =>
    callable.RCTDeviceEventEmitter().emit(event, runInContext(`(${JSON.stringify(body)})`, engine)),
  );

  const modules: Record<string, object | null> = {
    ...device(platform, screen, emit),
    ...storage(),
    ...network(platform, server, cookie, emit),
    ...accounts(platform, server, cookie, person, emit),
  };
  const used = new Set<string>();
  const moduleNamed = (name: string) => {
    used.add(name);
    return name in modules ? modules[name] : (modules[name] = ABSENT.test(name) ? null : silent());
  };
  const registry = new Proxy({}, { get: (_, name) => moduleNamed(String(name)) });

  const engine = createContext({
    console: process.env.PHONE_LOG ? console : silent(),
    setTimeout: <Args extends unknown[]>(run: (...args: Args) => void, ms?: number, ...args: Args) =>
      Number(setTimeout(whileOn(run), ms, ...args)),
    setInterval: (run: () => void, ms?: number) => Number(setInterval(whileOn(run), ms)),
    clearTimeout,
    clearInterval,
    // With the time at which it draws: springs that were told an earlier one would fly apart on a busy machine.
    requestAnimationFrame: (draw: (time: number) => void) =>
      Number(
        setTimeout(
          whileOn(() => draw(performance.now())),
          16,
        ),
      ),
    cancelAnimationFrame: clearTimeout,
    performance: { now: () => performance.now() },
    TextEncoder,
    HermesInternal: { hasPromise: () => true },
    RN$Bridgeless: true,
    RN$registerCallableModule: (name: string, make: () => Callable) => void (callable[name] = make),
    // Views of libraries that were made for older versions of React Native.
    RN$LegacyInterop_UIManager_getConstants: () => ({ RCTTWLocalVideoView: {}, RCTTWRemoteVideoView: {} }),
    RN$LegacyInterop_UIManager_getConstantsForViewManager: () => ({ Commands: {}, NativeProps: {} }),
    RN$LegacyInterop_UIManager_getDefaultEventTypes: () => ({}),
    __turboModuleProxy: moduleNamed,
    __nativeComponentRegistry__hasComponent: () => true,
    nativeModuleProxy: registry,
    nativeFabricUIManager: screen.uiManager,
    expo: {
      EventEmitter: Emitter,
      NativeModule: Emitter,
      SharedObject: Emitter,
      SharedRef: Emitter,
      modules: registry,
      getViewConfig: () => ({ validAttributes: {}, directEventTypes: {} }),
    },
    // Makes the animation library run in the app's own thread.
    jest: {},
  });
  runInContext(LACKING, engine);
  const bundle = bundleFor(platform);
  new Script(readFileSync(bundle, 'utf8'), { filename: bundle }).runInContext(engine);
  if (screen.crashes.length > 0) throw new Error(`The app doesn't start: ${screen.crashes[0]}`);
  callable.AppRegistry().runApplication('main', { rootTag: 1, initialProps: {} });
  const glanceAway = async () => {
    for (const player of screen.players) player.playing = false;
    emit('appStateDidChange', { app_state: 'background' });
    await new Promise(done => setTimeout(done, GLANCE_MS));
    emit('appStateDidChange', { app_state: 'active' });
  };
  screen.moveKeyboard = height => {
    const endCoordinates = { screenX: 0, screenY: SCREEN.height - height, width: SCREEN.width, height };
    const event = { duration: 250, easing: 'keyboard', endCoordinates };
    for (const time of ['Will', 'Did']) emit(`keyboard${time}${height ? 'Show' : 'Hide'}`, event);
  };
  return Object.assign(screen, { cookie, emit, glanceAway, used });
}
