// @vitest-environment jsdom
import { expect, test, vi } from 'vitest';

import { clipboard } from '.';

// A rejected `writeText` leads to `execCommand('copy')`, whose boolean decides: true lets
// `setText` resolve, false makes it reject.
test('where another app’s browser refuses its clipboard, the text is copied the old way or the failure is told', async () => {
  vi.stubGlobal('navigator', { clipboard: { writeText: () => Promise.reject(new Error('Denied')) } });
  const copy = vi.fn(() => true);
  // jsdom brings no `execCommand`, so there is nothing to spy on and the mock is assigned instead.
  Object.assign(document, { execCommand: copy });
  await clipboard.setText('Meet me there');
  expect(copy).toHaveBeenCalledWith('copy');
  copy.mockReturnValue(false);
  await expect(clipboard.setText('Meet me there')).rejects.toThrow('did not copy');
});
