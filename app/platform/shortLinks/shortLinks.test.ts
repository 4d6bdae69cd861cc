import branch from 'react-native-branch';
import { expect, test, vi } from 'vitest';

import { shortLinks } from './index.native';

vi.mock('react-native-branch', () => ({ default: { subscribe: vi.fn() } }));
vi.mock('../config', () => ({ config: { VXBranchAppDomain: 'zephora.app.link' } }));

const tell = vi.mocked(branch.subscribe).mock.lastCall?.[0] as unknown as (event: object) => void;

test('whoever was invited is led there once, after a sign-up that took them out of the app', () => {
  const params = { $deeplink_path: 'peeps/7' };
  tell({ params });
  tell({ params: {} });
  const listener = vi.fn();
  shortLinks.subscribe(listener)();
  shortLinks.subscribe(listener)();
  expect(listener).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ params }));
});

test('a link that is pressed on Android has not failed while its answer is still to come', () => {
  const listener = vi.fn();
  shortLinks.subscribe(listener);
  tell({ error: 'Warning. Session initialization already happened.' });
  expect(listener).not.toHaveBeenCalled();
  tell({ error: 'No network' });
  expect(listener).toHaveBeenCalledWith(expect.objectContaining({ error: 'No network' }));
});

test('a link that another app has shown as a page is one of ours, too', () => {
  expect(shortLinks.isOwn('https://zephora-alternate.app.link/x7Fq')).toBe(true);
  expect(shortLinks.isOwn('https://other-alternate.app.link/x7Fq')).toBe(false);
});
