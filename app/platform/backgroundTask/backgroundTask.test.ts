import { expect, test, vi } from 'vitest';

import { finish } from './index.native';

const phone = vi.hoisted(() => ({ isAwake: false, leave: (_state: string) => {} }));
vi.mock('react-native', () => ({
  Platform: { OS: 'ios' },
  AppState: { addEventListener: (_: string, listener: typeof phone.leave) => (phone.leave = listener) },
}));
vi.mock('react-native-background-actions', () => ({
  default: {
    async start(task: () => Promise<void>) {
      phone.isAwake = true;
      void task().then(() => (phone.isAwake = false));
    },
  },
}));

const PART_MS = 5000;
const sendPart = () => finish(new Promise(resolve => setTimeout(resolve, PART_MS)));

test('what is sent just before one leaves the app keeps an iPhone awake until it has arrived', async () => {
  vi.useFakeTimers();
  phone.leave('background');
  expect(phone.isAwake).toBe(false);
  // A photo, then its words.
  const sent = sendPart().then(sendPart);
  phone.leave('background');
  await vi.advanceTimersByTimeAsync(PART_MS + 4000);
  expect(phone.isAwake).toBe(true);
  await vi.advanceTimersByTimeAsync(PART_MS);
  await sent;
  expect(phone.isAwake).toBe(false);
});
