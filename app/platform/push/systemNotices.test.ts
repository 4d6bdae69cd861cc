// @vitest-environment jsdom
import { expect, test, vi } from 'vitest';

import { hasSystemNotices, showNotice } from './systemNotices';

const shown: { title: string; close: () => void; onclick?: () => void }[] = [];
class Notice {
  static permission = 'granted';
  onclick?: () => void;
  close = vi.fn();
  constructor(readonly title: string) {
    shown.push(this);
  }
}

test('a message is told while no page of the app is in sight, and opens from there', async () => {
  vi.stubGlobal('Notification', Notice);
  vi.spyOn(window, 'focus').mockReturnValue();
  const visibility = vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('visible');
  const open = vi.fn();
  const message = { notification: { title: 'Juno', body: 'The evidence' } };
  await showNotice(message, open);
  visibility.mockReturnValue('hidden');
  await showNotice({ data: { custom: '{}' } }, open);
  const locks = { held: [{ name: 'zephora-in-front' }] };
  Object.assign(navigator, { locks: { query: async () => locks } });
  await showNotice(message, open);
  expect(shown).toEqual([]);
  locks.held = [];
  await showNotice(message, open);
  expect(shown.map(({ title }) => title)).toEqual(['Juno']);
  shown[0].onclick?.();
  expect(open).toHaveBeenCalledOnce();
});

test('a browser that refuses notices to its pages counts as one without', async () => {
  const refuse = vi.fn(function () {
    throw new TypeError('Illegal constructor');
  });
  vi.stubGlobal('Notification', Object.assign(refuse, { permission: 'default' }));
  expect(hasSystemNotices()).toBe(false);
  await showNotice({ notification: { body: 'Hi' } }, () => {});
  expect(refuse).toHaveBeenCalledTimes(2);
});

test('a page without https has none, and nobody is asked to allow them', () => {
  vi.stubGlobal('Notification', Object.assign(vi.fn(), { permission: 'denied' }));
  expect(hasSystemNotices()).toBe(true);
  vi.stubGlobal('isSecureContext', false);
  expect(hasSystemNotices()).toBe(false);
});
