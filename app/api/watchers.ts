import type { Action } from 'redux';
import { buffers, channel, type Channel, type Task } from 'redux-saga';
import { actionChannel, all, call, cancel, delay, fork, join, race, spawn, take } from 'typed-redux-saga';

import type { Creator } from '../foundation/requestConf';
import { resetAll } from '../state/slices/statePersistence';

/** What a new action does while an earlier run of the same watcher goes on. */
export type Policy<Asked = never> =
  | 'every'
  | 'latest'
  | 'leading'
  /**
   * Like "latest", but only runs about the same record end one another. With `patienceMs` they end none: the latest waits
   * so long for the one before.
   */
  | { latestPer: (action: Asked) => unknown; patienceMs?: number }
  /** Each run waits for the one before, but not for ever; with `per` only for those about the same record. */
  | { inTurnMs: number; per?: (action: Asked) => unknown }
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

/** Pairs an action with its worker. */
export const watch = <Asked extends Action>(
  { type }: Creator<Asked>,
  policy: Policy<Asked>,
  worker: (action: Asked) => Generator,
): Watcher => ({ type, policy, worker });

// Every run is spawned: an error that it lets escape reaches the crash reporter and ends nothing else.
type Run = (action: Action) => Generator;
type KeyOf = (action: never) => unknown;

/** What is done for one person ends with their sign-in: nothing of it may reach the next one. */
const untilSignOut = (worker: Worker): Run =>
  function* (action) {
    yield* race({ work: call(worker as Run, action), signOut: take(resetAll.type) });
  };

function* everyAction(type: string, run: Run) {
  for (;;) yield* spawn(run, yield* take(type));
}

function* latestActionPer(type: string, run: Run, keyOf: KeyOf) {
  const running = new Map<unknown, Task>();
  for (;;) {
    const action = yield* take(type);
    const key = keyOf(action as never);
    const earlier = running.get(key);
    if (earlier) yield* cancel(earlier);
    for (const [other, task] of running) if (!task.isRunning()) running.delete(other);
    running.set(key, yield* spawn(run, action));
  }
}

function* ended(task: Task) {
  try {
    yield* join(task);
  } catch {
    // Reported already.
  }
}

function* leadingAction(type: string, run: Run) {
  for (;;) yield* ended(yield* spawn(run, yield* take(type)));
}

function* oneAfterTheOther(waiting: Channel<Action>, run: Run, limitMs: number) {
  for (;;) {
    const task = yield* spawn(run, yield* take(waiting));
    yield* race({ end: call(ended, task), limit: delay(limitMs) });
  }
}

function* queueActions(
  type: string,
  run: Run,
  limitMs: number,
  keyOf?: KeyOf,
  makeBuffer = buffers.expanding<Action>,
) {
  const queues = new Map<unknown, Channel<Action>>();
  for (;;) {
    const action = yield* take(type);
    const key = keyOf?.(action as never);
    let queue = queues.get(key);
    if (!queue) {
      queue = channel(makeBuffer());
      queues.set(key, queue);
      yield* fork(oneAfterTheOther, queue, run, limitMs);
    }
    queue.put(action);
  }
}

/** What waits at a sign-out must not run for the next person. */
function* actionsInTurn(...queued: Parameters<typeof queueActions>) {
  for (;;) yield* race({ turns: call(queueActions, ...queued), signOut: take(resetAll.type) });
}

function* throttledAction(type: string, run: Run, windowMs: number) {
  const channel = yield* actionChannel(type, buffers.sliding<Action>(1));
  for (;;) {
    yield* spawn(run, yield* take(channel));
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
    yield* spawn(run, action);
  }
}

function startWatcher({ type, policy, worker }: Watcher) {
  const run = untilSignOut(worker);
  if (policy === 'every') return spawn(everyAction, type, run);
  if (policy === 'latest') return spawn(latestActionPer, type, run, () => undefined);
  if (policy === 'leading') return spawn(leadingAction, type, run);
  if ('latestPer' in policy) {
    const { latestPer, patienceMs } = policy;
    if (!patienceMs) return spawn(latestActionPer, type, run, latestPer);
    return spawn(actionsInTurn, type, run, patienceMs, latestPer, () => buffers.sliding<Action>(1));
  }
  if ('inTurnMs' in policy) return spawn(actionsInTurn, type, run, policy.inTurnMs, policy.per);
  if ('throttleMs' in policy) return spawn(throttledAction, type, run, policy.throttleMs);
  return spawn(debouncedAction, type, run, policy.debounceMs);
}

/** Starts a list of watchers side by side. */
export function* startWatchers(watchers: Watcher[]) {
  yield* all(watchers.map(startWatcher));
}
