/*
 * Checks Android's replaced timers with a fake scheduler that collects tasks for the test to run
 * by hand.
 */
import { expect, test, vi } from 'vitest';

const phone = vi.hoisted(() => ({ currentState: 'active' }));
vi.mock('react-native', () => ({ Platform: { OS: 'android' }, AppState: phone }));

test('behind other apps Android still runs what is to run next, until it is taken back', async () => {
  const tasks = new Map<object, () => unknown>();
  vi.stubGlobal('nativeRuntimeScheduler', {
    unstable_scheduleCallback(_: number, run: () => unknown) {
      const task = {};
      tasks.set(task, run);
      return task;
    },
    unstable_cancelCallback: (task: object) => tasks.delete(task),
  });
  // Android runs none of them.
  vi.stubGlobal('setTimeout', () => 1);
  // The module takes `setTimeout` and the scheduler from the globals as it loads, so both must be
  // stubbed first.
  await import('./timers');
  const resolve = vi.fn((_answer: string) => () => 'more');
  const inFront = setTimeout(resolve, 0);
  expect(inFront).toBe(1);

  phone.currentState = 'background';
  setTimeout(resolve, 0, 'answer');
  setTimeout(resolve, 1000, 'late');
  // A scheduled task is an object, by which `clearTimeout` knows to cancel it with the scheduler.
  clearTimeout(setTimeout(resolve, 0, 'taken back'));
  // The scheduler goes on with a function that it is given.
  for (const run of tasks.values()) expect(run()).toBeUndefined();
  // The call with 1000 ms went to the stubbed timer, which runs nothing.
  expect(resolve.mock.calls).toEqual([['answer']]);
});
