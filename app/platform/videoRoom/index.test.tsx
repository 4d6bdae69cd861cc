// @vitest-environment jsdom
import { render } from '@testing-library/react';
import { expect, test, vi } from 'vitest';

import { LocalPicture } from '.';
import { Source } from './mesh';

test('the screen stays awake in a circle, also after a look at another page, and no longer', async () => {
  const release = vi.fn();
  const request = vi.fn(async () => ({ release }));
  vi.stubGlobal('navigator', Object.assign(navigator, { wakeLock: { request } }));
  const { unmount } = render(<LocalPicture />);
  expect(request).toHaveBeenCalledTimes(1);
  document.dispatchEvent(new Event('visibilitychange'));
  expect(request).toHaveBeenCalledTimes(2);
  expect(release).not.toHaveBeenCalled();
  unmount();
  await vi.waitFor(() => expect(release).toHaveBeenCalledOnce());
});

test('whoever turns the microphone on where the page may have none learns that it failed', async () => {
  const fail = vi.fn();
  await new Source('audio', () => {}, fail).turn(true);
  expect(fail).toHaveBeenCalledOnce();
});
