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

test('a message is told beside a page that is out of sight, and opens from there', () => {
  vi.stubGlobal('Notification', Notice);
  vi.spyOn(window, 'focus').mockReturnValue();
  const visibility = vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('visible');
  const open = vi.fn();
  const message = { notification: { title: 'Juno', body: 'The evidence' } };
  showNotice(message, open);
  visibility.mockReturnValue('hidden');
  showNotice({ data: { custom: '{}' } }, open);
  expect(shown).toEqual([]);
  showNotice(message, open);
  expect(shown.map(({ title }) => title)).toEqual(['Juno']);
  shown[0].onclick?.();
  expect(open).toHaveBeenCalledOnce();
});

test('a browser that refuses notices to its pages counts as one without', () => {
  const refuse = vi.fn(function () {
    throw new TypeError('Illegal constructor');
  });
  vi.stubGlobal('Notification', Object.assign(refuse, { permission: 'default' }));
  expect(hasSystemNotices()).toBe(false);
  showNotice({ notification: { body: 'Hi' } }, () => {});
  expect(refuse).toHaveBeenCalledTimes(2);
});
