// @vitest-environment jsdom
import { fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { expect, test, vi } from 'vitest';

import type { Convo } from '../../state/records';
import rootReducer from '../../state/rootReducer';
import { GatheringEditPage } from './GatheringEditPage';

vi.mock('../../platform/location', () => ({ location: {} }));
vi.mock('@gorhom/bottom-sheet', () => ({ useBottomSheetInternal: () => null }));
vi.mock('../../Components/frame/Navbar', () => ({ Navbar: () => null }));

const known: Convo = { pk: 7, name: 'Beach meetup', description: 'Bring a towel' };
const store = createStore(rootReducer);
const editorOf = (gathering: Convo) => (
  <Provider store={store}>
    <GatheringEditPage gathering={gathering} />
  </Provider>
);

test('what the server knows better fills the fields that nobody has touched', () => {
  const { rerender } = render(editorOf(known));
  const field = (name: string) => screen.getByLabelText<HTMLInputElement>(name);
  fireEvent.change(field('Name'), { target: { value: 'Lake meetup' } });
  rerender(
    editorOf({
      ...known,
      name: 'Pool meetup',
      description: 'Bring two',
      additional_info_for_members: 'Gate 4',
    }),
  );
  expect(
    ['Name', 'Public Description', 'Additional Information for Gathering Members (optional)'].map(
      name => field(name).value,
    ),
  ).toEqual(['Lake meetup', 'Bring two', 'Gate 4']);
});
