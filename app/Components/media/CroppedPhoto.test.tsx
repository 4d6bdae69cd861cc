// @vitest-environment jsdom
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { expect, test, vi } from 'vitest';

import { tellOutdated } from '../../api/line';
import { CroppedPhoto } from './CroppedPhoto';

test('a photo that a lost line kept back is there once the line is', () => {
  vi.useFakeTimers();
  const photo = { pk: 1, image_url: 'https://zephora.test/mara.jpg' };
  render(
    <Provider store={createStore(() => ({}))}>
      <CroppedPhoto photo={photo} />
    </Provider>,
  );
  const pictures = () => screen.getAllByRole<HTMLImageElement>('presentation');
  // The photo is drawn after the generic face, so the last picture is the photo if there is one,
  // and otherwise the face.
  const picture = () => pictures().at(-1) as HTMLImageElement;
  const wait = (ms: number) => act(() => vi.advanceTimersByTime(ms));

  // The failed photo is taken out, which leaves only the generic face until the next try.
  fireEvent.error(picture());
  expect(picture().src).not.toBe(photo.image_url);
  wait(2000);
  expect(picture().src).toBe(photo.image_url);
  // Until it has come, the generic face stays, and no torn picture lies over it.
  expect(pictures()).toHaveLength(2);
  expect(getComputedStyle(picture()).opacity).toBe('0');

  // After a second failure the wait is longer: 2000 ms don't bring the photo back, 4000 do.
  fireEvent.error(picture());
  wait(2000);
  expect(picture().src).not.toBe(photo.image_url);
  wait(2000);
  expect(picture().src).toBe(photo.image_url);

  fireEvent.error(picture());
  // No time passes here: the call alone brings the next try, without the wait that a failure
  // otherwise costs.
  act(tellOutdated);
  expect(picture().src).toBe(photo.image_url);
});
