import type { Action } from 'redux';
import { buffers, type Task } from 'redux-saga';
import { actionChannel, all, call, cancel, delay, fork, race, spawn, take } from 'typed-redux-saga';

import { rlog, toError } from '../foundation/log';
import { crashReports } from '../platform/crashReports';

/** What a new action does while an earlier run of the same watcher goes on. */
export type Policy =
  | 'every'
  | 'latest'
  | 'leading'
  /** Like "latest", but only runs about the same record end one another. */
  | { latestPer: (action: never) => unknown }
  /** Runs at once, then once more for the last action of each window. */
  | { throttleMs: number }
  | { debounceMs: number };

type Worker = (action: never) => Generator;

/** One row of the app's list of workers. */
export interface Watcher {
  type: string;
  policy: Policy;
  worker: Worker;
}

/** Pairs an action type with its worker. */
export const watch = (type: string, policy: Policy, worker: Worker): Watcher => ({ type, policy, worker });

type Run = (action: Action) => Generator;

/** An error that a worker lets escape ends that run only. */
function guarded(worker: Worker): Run {
  return function* run(action) {
    try {
      yield* call(worker as Run, action);
    } catch (caught) {
      const error = toError(caught);
      rlog.warn(
        `A worker crashed, reporting it to the crash reporter: ${error.name}: ${error.message}\n${error.stack}`,
      );
      crashReports.notify(error, { location: { action: action.type } });
    }
  };
}

function* everyAction(type: string, run: Run) {
  for (;;) yield* fork(run, yield* take(type));
}

function* latestActionPer(type: string, run: Run, keyOf: (action: never) => unknown) {
  const running = new Map<unknown, Task>();
  for (;;) {
    const action = yield* take(type);
    const key = keyOf(action as never);
    const earlier = running.get(key);
    if (earlier?.isRunning()) yield* cancel(earlier);
    for (const [other, task] of running) if (!task.isRunning()) running.delete(other);
    running.set(key, yield* fork(run, action));
  }
}

function* leadingAction(type: string, run: Run) {
  for (;;) yield* call(run, yield* take(type));
}

function* throttledAction(type: string, run: Run, windowMs: number) {
  const channel = yield* actionChannel(type, buffers.sliding<Action>(1));
  for (;;) {
    yield* fork(run, yield* take(channel));
    yield* delay(windowMs);
  }
}

function* debouncedAction(type: string, run: Run, waitMs: number) {
  for (;;) {
    let action = yield* take(type);
    for (;;) {
      const { newer } = yield* race({ newer: take(type), end: delay(waitMs) });
      if (!newer) break;
      action = newer;
    }
    yield* fork(run, action);
  }
}

function startWatcher({ type, policy, worker }: Watcher) {
  const run = guarded(worker);
  if (policy === 'every') return spawn(everyAction, type, run);
  if (policy === 'latest') return spawn(latestActionPer, type, run, () => undefined);
  if (policy === 'leading') return spawn(leadingAction, type, run);
  if ('latestPer' in policy) return spawn(latestActionPer, type, run, policy.latestPer);
  if ('throttleMs' in policy) return spawn(throttledAction, type, run, policy.throttleMs);
  return spawn(debouncedAction, type, run, policy.debounceMs);
}

/** Starts a list of watchers side by side. */
export function* startWatchers(watchers: Watcher[]) {
  yield* all(watchers.map(startWatcher));
}
