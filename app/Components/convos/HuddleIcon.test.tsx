// @vitest-environment jsdom
import { act, fireEvent, render } from '@testing-library/react';
import { Platform } from 'react-native';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { expect, test, vi } from 'vitest';

import { syncEntities } from '../../state/entities';
import rootReducer from '../../state/rootReducer';
import { HuddleIcon } from './HuddleIcon';

// The platform is set before rendering, because `MemberPiece` starts its timer on iOS alone. Chat
// member 9 leads to peep 5, whose photo gives the address to draw.
test('a face that a lost line kept from an iPhone is asked for again until it has come', () => {
  vi.useFakeTimers();
  Platform.OS = 'ios';
  const store = createStore(rootReducer);
  const peeps = { 5: { pk: 5, photos: [{ pk: 1, image_url: 'https://zephora.test/mara.jpg' }] } };
  const peepConvos = { 9: { pk: 9, peep: 5, convo: 7, active: true, access_level: 'STANDARD' as const } };
  store.dispatch(syncEntities({ response: { entities: { peeps, peepConvos } } }));
  const { container } = render(
    <Provider store={store}>
      <HuddleIcon huddle={{ peep_convos: [9] }} />
    </Provider>,
  );
  const face = () => container.querySelector('image');
  const wait = (ms: number) => act(() => vi.advanceTimersByTime(ms));

  // After 30 seconds without a load event the image is taken away, and 2 seconds later another
  // element asks again. Once that one reports its load, no timer is left running, so a further
  // minute changes nothing.
  const first = face();
  wait(30_000);
  expect(face()).toBeNull();
  wait(2000);
  expect(face()).not.toBe(first);
  fireEvent.load(face() as SVGImageElement);
  wait(60_000);
  expect(face()).not.toBeNull();
});
