import { AppState, Platform } from 'react-native';

interface Scheduler {
  unstable_NormalPriority: number;
  unstable_scheduleCallback(priority: number, run: () => void): object;
  unstable_cancelCallback(task: object): void;
}

const engine = globalThis as unknown as {
  /** What React itself takes turns by. */
  nativeRuntimeScheduler?: Scheduler;
  setTimeout: (run: (...args: unknown[]) => void, ms?: number, ...args: unknown[]) => unknown;
  clearTimeout: (timer: unknown) => void;
};
const { nativeRuntimeScheduler: scheduler, setTimeout: wait, clearTimeout: clear } = engine;

// Android stops all timers of an app that has left the screen. Each answer of the server waits for one of no length, so
// the words of a photo, or the second of two quick messages, would only leave on the user's return.
if (Platform.OS === 'android' && scheduler) {
  engine.setTimeout = (run, ms = 0, ...args) =>
    ms || AppState.currentState !== 'background'
      ? wait(run, ms, ...args)
      : // A function that it gave back would run as well.
        scheduler.unstable_scheduleCallback(scheduler.unstable_NormalPriority, () => void run(...args));
  engine.clearTimeout = timer =>
    timer && typeof timer === 'object' ? scheduler.unstable_cancelCallback(timer) : clear(timer);
}
