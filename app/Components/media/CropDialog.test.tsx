// @vitest-environment jsdom
import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';

import { CropDialog, type CropDialogProps } from './CropDialog';

/**
 * jsdom lays nothing out, so the window's size has to be given by hand. The resize event makes
 * useWindowDimensions read it again.
 */
function turnTo(width: number, height: number) {
  vi.spyOn(document.documentElement, 'clientWidth', 'get').mockReturnValue(width);
  vi.spyOn(document.documentElement, 'clientHeight', 'get').mockReturnValue(height);
  act(() => void fireEvent(window, new Event('resize')));
}

test('whoever turns their phone still keeps the same part of the photo', () => {
  const onDone = vi.fn<CropDialogProps['onDone']>();
  const file = { uri: 'photo.jpg', type: 'image/jpeg', name: 'photo.jpg', width: 1200, height: 1600 };
  // The size is set before rendering, so that the first frame is measured on the upright phone.
  turnTo(390, 844);
  render(<CropDialog file={file} shape={{ width: 800, height: 800 }} onDone={onDone} />);
  turnTo(844, 390);
  fireEvent.click(screen.getByRole('button', { name: 'Use photo' }));
  const part = onDone.mock.lastCall?.[0];
  // The square is as wide as the photo and halfway down it: (1600 - 1200) / 2 = 200.
  expect(Object.values(part ?? {}).map(Math.round)).toEqual([0, 200, 1200, 1200]);
});
