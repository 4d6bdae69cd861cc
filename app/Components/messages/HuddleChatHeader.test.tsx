// @vitest-environment jsdom
import { act, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { expect, test, vi } from 'vitest';

import { stateWith } from '../../../test/state';
import { syncEntities } from '../../state/entities';
import type { Convo } from '../../state/records';
import rootReducer from '../../state/rootReducer';
import { HuddleChatHeader } from './HuddleChatHeader';

vi.mock('../../platform/location', () => ({ location: {} }));

const photos = [{ image_thumb_url: 'http://zephora.test/a.jpg' }];
/**
 * Far more than the six faces that fit, so that some have to be left out.
 */
const peeps = Array.from({ length: 30 }, (_, index) => ({
  pk: index + 1,
  first_name: `Peep ${index + 1}`,
  photos,
}));
/**
 * Each entry has the pk of its peep, so the first four of them stand for Peep 1 to Peep 4.
 */
const peepConvos = peeps.map(({ pk }) => ({ pk, peep: pk, active: true }));

test('the faces of a group stay in their places when one is told more of somebody, or of more members', () => {
  const group = (members: number) =>
    ({ pk: 7, peep_convos: peepConvos.slice(0, members).map(({ pk }) => pk) }) as Convo;
  // All thirty are in the store from the start; only the list of the group grows.
  const store = createStore(rootReducer, stateWith({ peeps, peepConvos }));
  const draw = (members: number) => (
    <Provider store={store}>
      <HuddleChatHeader huddle={group(members)} />
    </Provider>
  );
  // In the order of the document, so the comparisons below also notice two faces that change
  // places.
  const faces = () => screen.getAllByRole('button', { name: /^Peep/ }).map(face => face.ariaLabel);

  const { rerender } = render(draw(4));
  const first = faces();
  rerender(draw(30));
  const all = faces();
  expect(all).toHaveLength(6);
  // The choice is random, so it can only be compared with what the first render showed.
  expect(all.slice(0, 4)).toEqual(first);
  // A new object with the same pk: faces remembered by identity instead of pk would be lost here.
  const told = { 1: { ...peeps[0], tagline: 'Here for the soup' } };
  act(
    () => void store.dispatch(syncEntities({ response: { result: 1, entities: { peeps: told } } as never })),
  );
  expect(faces()).toEqual(all);
});
