// @vitest-environment jsdom
import { fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { beforeEach, expect, test, vi } from 'vitest';

import { haptics } from '../../platform/haptics';
import { PhotoSwiper } from './PhotoSwiper';

/**
 * Three photos give the middle one, index 1, a neighbour on both sides.
 */
const photos = [1, 2, 3].map(pk => ({ pk, image_url: `photo-${pk}.jpg` }));
/**
 * The spy still lets the calls through to the real trigger.
 */
const haptic = vi.spyOn(haptics, 'trigger');
const onPhotoSelected = vi.fn<(index: number) => void>();
const tap = (name: string) => fireEvent.click(screen.getByRole('button', { name }));

beforeEach(() => {
  haptic.mockClear();
  onPhotoSelected.mockClear();
});

/**
 * A store with an empty state is enough to render the swiper; props given here override the shared
 * defaults.
 */
const open = (props: Partial<Parameters<typeof PhotoSwiper>[0]> = {}) =>
  render(
    <Provider store={createStore(() => ({}))}>
      <PhotoSwiper photos={photos} onPhotoSelected={onPhotoSelected} {...props} />
    </Provider>,
  );

// From page 1, the first tap turns to 2 and the second finds no photo 3, so it knocks. Going back
// passes 1 and 0, and the third tap knocks again. Knocks never reach onPhotoSelected, hence 2, 1,
// 0.
test('taps turn the photos, and knock at both ends', () => {
  open({ initialSelectedPage: 1, scrollEnabled: false });
  tap('Next photo');
  expect(onPhotoSelected.mock.calls).toEqual([[2]]);
  expect(haptic).toHaveBeenLastCalledWith('selection');
  tap('Next photo');
  expect(haptic).toHaveBeenLastCalledWith('impactHeavy');
  tap('Previous photo');
  tap('Previous photo');
  tap('Previous photo');
  expect(haptic).toHaveBeenLastCalledWith('impactHeavy');
  expect(onPhotoSelected.mock.calls.flat()).toEqual([2, 1, 0]);
});

test('arrow keys turn photos that have the window to themselves', () => {
  const { unmount } = open();
  fireEvent.keyDown(document.body, { key: 'ArrowRight' });
  expect(onPhotoSelected).not.toHaveBeenCalled();
  // The first swiper has to go, or two would be on the page for the second half.
  unmount();
  open({ hasKeys: true });
  for (const key of ['ArrowRight', 'ArrowRight', 'ArrowLeft']) fireEvent.keyDown(document.body, { key });
  expect(onPhotoSelected.mock.calls.flat()).toEqual([1, 2, 1]);
});

// Without onPressCenter and canOpenPhotoViewer a plain View holds the middle third. The empty list
// also shows that the swiper renders without photos.
test('the middle does what its owner says, or nothing', () => {
  const onPressCenter = vi.fn<() => void>();
  const { unmount } = open({ onPressCenter });
  tap('Open');
  expect(onPressCenter).toHaveBeenCalledOnce();
  unmount();
  open({ photos: [] });
  expect(screen.queryByRole('button', { name: 'Open' })).toBeNull();
});
