/*
 * Runs the time zone watcher on a mocked phone, whose `change` becomes the listener that the
 * module registers.
 */
import { expect, test, vi } from 'vitest';

const phone = vi.hoisted(() => ({
  timeZone: 'America/New_York',
  reload: vi.fn(),
  change: (_state: string) => {},
}));
vi.mock('expo', () => ({ reloadAppAsync: phone.reload }));
vi.mock('expo-localization', () => ({ getCalendars: () => [{ timeZone: phone.timeZone }] }));
vi.mock('react-native', () => ({
  AppState: { addEventListener: (_: string, listener: typeof phone.change) => (phone.change = listener) },
}));

test('the app starts anew when one returns to it in another time zone, and not while one uses it', async () => {
  // The import reads New York as the starting zone, so it must come before the zone changes.
  await import('./timeZone');
  phone.change('active');
  phone.timeZone = 'America/Los_Angeles';
  // Going inactive doesn't count as leaving; only "background" does.
  phone.change('inactive');
  phone.change('active');
  phone.change('background');
  expect(phone.reload).not.toHaveBeenCalled();
  phone.change('active');
  expect(phone.reload).toHaveBeenCalledOnce();
});
