/*
 * Runs the native module against `phone`, a small model of the device that the mocks change and
 * the tests read. Calling `phone.turn` plays a change of app state. The first test switches to
 * fake timers for the whole file, and the later ones rely on that.
 */
import { expect, test, vi } from 'vitest';

import { finish, followAbsence, stayAwake } from './index.native';

/**
 * Mock factories are moved above the imports, so what they share has to be hoisted with them.
 */
const phone = vi.hoisted(() => ({
  isAwake: false,
  // Replaced by the module's own listener, which it registers while it is imported.
  turn: (_state: string) => {},
  screenKeptOnFor: new Set<string>(),
}));
vi.mock('expo-keep-awake', () => ({
  activateKeepAwakeAsync: async (tag: string) => void phone.screenKeptOnFor.add(tag),
  deactivateKeepAwake: async (tag: string) => void phone.screenKeptOnFor.delete(tag),
}));
vi.mock('react-native', () => ({
  Platform: { OS: 'ios' },
  AppState: { addEventListener: (_: string, listener: typeof phone.turn) => (phone.turn = listener) },
}));
vi.mock('react-native-background-actions', () => ({
  default: {
    async start(task: () => Promise<void>) {
      phone.isAwake = true;
      // The phone counts as awake for as long as the task's promise is pending.
      void task().then(() => (phone.isAwake = false));
    },
  },
}));

const PART_MS = 5000;
const sendPart = () => finish(new Promise(resolve => setTimeout(resolve, PART_MS)));

// Leaving with nothing under way starts no background task, which the first check shows. The
// second departure happens while a part is being sent.
test('what is sent just before one leaves the app keeps an iPhone awake until it has arrived', async () => {
  vi.useFakeTimers();
  phone.turn('background');
  expect(phone.isAwake).toBe(false);
  // A photo, then its words.
  const sent = sendPart().then(sendPart);
  phone.turn('background');
  // The first part ends at 5 s and its check for remaining work comes at 6 s, when the second is
  // already under way. So the phone is still awake at 9 s; the second part ends at 10 s and sleep
  // is allowed at 11 s.
  await vi.advanceTimersByTimeAsync(PART_MS + 4000);
  expect(phone.isAwake).toBe(true);
  await vi.advanceTimersByTimeAsync(PART_MS);
  await sent;
  expect(phone.isAwake).toBe(false);
});

test('what was cut off waits until its sender is back in the app', async () => {
  const wasLeft = followAbsence();
  expect(await wasLeft()).toBe(false);
  phone.turn('background');
  const told = vi.fn<(wasAway: boolean) => void>();
  void wasLeft().then(told);
  await vi.advanceTimersByTimeAsync(1000);
  expect(told).not.toHaveBeenCalled();
  phone.turn('active');
  await vi.advanceTimersByTimeAsync(0);
  expect(told).toHaveBeenCalledWith(true);
  // A watcher that begins after the return compares with the new count of absences, so the earlier
  // one does not concern it.
  expect(await followAbsence()()).toBe(false);
});

test('an iPhone keeps its screen on until the last of two videos has arrived, and not for good', async () => {
  const send = (ms: number) => stayAwake(new Promise(resolve => setTimeout(resolve, ms)));
  void send(60_000);
  void send(120_000);
  void stayAwake(new Promise(() => {}));
  // Each piece of work holds its own tag: three at the start, two after 60 s, one after 120 s.
  for (const isOn of [3, 2, 1]) {
    expect(phone.screenKeptOnFor.size).toBe(isOn);
    await vi.advanceTimersByTimeAsync(60_000);
  }
  // The loop ends at 180 s. Another 600 s go past the ten-minute limit, which releases the work
  // that never settles.
  await vi.advanceTimersByTimeAsync(600_000);
  expect(phone.screenKeptOnFor.size).toBe(0);
});
