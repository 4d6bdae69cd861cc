// @vitest-environment jsdom
import { act, render } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { expect, test, vi } from 'vitest';

import { CroppedPhoto } from '../../../Components/media/CroppedPhoto';
import rootReducer from '../../../state/rootReducer';
import { normalize, Schemas } from '../../../state/schemas';
import { spaceSync } from '../../../state/slices/spaces';
import { Glide } from './Glide';
import { PeepSpaceAvatar } from './PeepSpaceAvatar';

// Passes the children through so that the faces still render, and records the place each avatar
// asks for.
vi.mock('./Glide', () => ({ Glide: vi.fn(({ children }: { children: ReactNode }) => children) }));
vi.mock('../../../Components/media/CroppedPhoto', () => ({ CroppedPhoto: vi.fn(() => null) }));

const sync = (people: object[], overwrite = false) =>
  spaceSync(normalize({ pk: 1, peep_spaces: people }, Schemas.SPACE), 10, overwrite);
const person = (pk: number, x: number) => ({
  pk,
  peep_id: pk * 10,
  peep_first_name: `Guest ${pk}`,
  peep_photo: { image_thumb_url: `/${pk}.jpg` },
  location: { x, y: 100 },
});

test('a step moves one person and redraws no face', () => {
  const store = createStore(rootReducer);
  store.dispatch(sync([person(1, 100), person(2, 200), person(3, 300)], true));
  render(
    <Provider store={store}>
      {[1, 2, 3].map(pk => (
        <PeepSpaceAvatar key={pk} peepSpaceId={pk} />
      ))}
    </Provider>,
  );
  // The first render has called both mocks for all three people. Clearing leaves only the calls
  // that the step causes.
  vi.clearAllMocks();
  act(() => void store.dispatch(sync([person(2, 250)])));
  // A single call means that persons 1 and 3 stayed untouched. For person 2, x is 250 - 100 / 2 =
  // 200 and y is 100 - 50 / 2 = 75.
  expect(vi.mocked(Glide).mock.calls.map(([{ to }]) => to)).toEqual([{ x: 200, y: 75 }]);
  // The step brings an equal photo in a new object. Face compares props by identity, so it must
  // still receive the earlier one.
  expect(CroppedPhoto).not.toHaveBeenCalled();
});
