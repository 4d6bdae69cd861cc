import { beforeEach, expect, test, vi } from 'vitest';

const phone = vi.hoisted(() => ({
  timeZone: 'America/New_York',
  reload: vi.fn(),
  change: (_state: string) => {},
  kept: new Map<string, string>(),
}));
vi.mock('expo', () => ({ reloadAppAsync: phone.reload }));
vi.mock('expo-localization', () => ({ getCalendars: () => [{ timeZone: phone.timeZone }] }));
vi.mock('react-native', () => ({
  AppState: { addEventListener: (_: string, listener: typeof phone.change) => (phone.change = listener) },
}));
vi.mock('../deviceStore', () => ({
  deviceStore: {
    getItem: async (key: string) => phone.kept.get(key) ?? null,
    setItem: async (key: string, value: string) => void phone.kept.set(key, value),
    removeItem: async (key: string) => void phone.kept.delete(key),
  },
}));

vi.useFakeTimers();
beforeEach(() => {
  vi.resetModules();
  phone.timeZone = 'America/New_York';
  phone.reload.mockClear();
});

async function change(...states: string[]) {
  states.forEach(state => phone.change(state));
  await vi.advanceTimersByTimeAsync(1000);
}

test('the app starts anew when one returns to it in another time zone, and not while one uses it', async () => {
  await import('./index.native');
  await change('active');
  phone.timeZone = 'America/Los_Angeles';
  await change('inactive', 'active', 'background');
  expect(phone.reload).not.toHaveBeenCalled();
  await change('active');
  expect(phone.reload).toHaveBeenCalledOnce();
});

test('it then knows where one was, and waits for the end of a talk', async () => {
  const { restart } = await import('./index.native');
  let isBusy = true;
  let page = 'plans';
  restart.prepare({ key: 'page', getNote: () => page, isBusy: () => isBusy });
  phone.timeZone = 'Europe/Berlin';
  await change('background', 'active');
  expect(phone.reload).not.toHaveBeenCalled();

  isBusy = false;
  phone.change('background');
  phone.change('active');
  // The notice by which one returns leads on.
  page = 'chat';
  await change('active');
  expect(phone.reload).toHaveBeenCalledOnce();
  expect(await restart.takeNote('page')).toBe('chat');
  expect(await restart.takeNote('page')).toBeNull();
});
