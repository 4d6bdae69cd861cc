// @vitest-environment jsdom
import { act, fireEvent, render, screen } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { expect, test, vi } from 'vitest';

import { stateWith } from '../../../test/state';
import { dialogs } from '../../foundation/alert';
import type { Convo } from '../../state/records';
import rootReducer from '../../state/rootReducer';
import { GatheringEditPage } from './GatheringEditPage';
import { IN_THE_PAST } from './gatheringForm';

/**
 * The promise never settles, so a test sees the call but nothing that would follow an answer.
 * vi.mock is lifted above the imports, and vi.hoisted makes this function exist by then.
 */
const save = vi.hoisted(() => vi.fn(() => new Promise(() => {})));
vi.mock('../../api/endpoints/gatherings', () => ({ saveGathering: save }));
vi.mock('../../platform/location', () => ({ location: {} }));
vi.mock('@gorhom/bottom-sheet', () => ({ useBottomSheetInternal: () => null }));
// Leaves out the bar itself but keeps what is put inside it on the screen.
vi.mock('../../Components/frame/Navbar', () => ({ Navbar: ({ children }: PropsWithChildren) => children }));

const known: Convo = { pk: 7, name: 'Beach meetup', description: 'Bring a towel' };
const store = createStore(rootReducer, stateWith({}));
/**
 * The same tree and store each time, so a rerender hands the mounted page a new record and what
 * was typed lives on.
 */
const editorOf = (gathering: Convo) => (
  <Provider store={store}>
    <GatheringEditPage gathering={gathering} />
  </Provider>
);

test('what the server knows better fills the fields that nobody has touched', () => {
  const { rerender } = render(editorOf(known));
  const field = (name: string) => screen.getByLabelText<HTMLInputElement>(name);
  // Only the name is touched; the other fields still stand as the record filled them.
  fireEvent.change(field('Name'), { target: { value: 'Lake meetup' } });
  rerender(
    editorOf({
      ...known,
      name: 'Pool meetup',
      description: 'Bring two',
      additional_info_for_members: 'Gate 4',
    }),
  );
  // The typed name outlasts "Pool meetup", while the two untouched fields take the newer texts.
  expect(
    ['Name', 'Public Description', 'Additional Information for Gathering Members (optional)'].map(
      name => field(name).value,
    ),
  ).toEqual(['Lake meetup', 'Bring two', 'Gate 4']);
});

test('a new gathering’s time goes with the present until somebody chooses one', () => {
  // Months count from 0, so this is June 1 at 18:20, and the untouched start is the next full
  // hour, 7 PM.
  vi.useFakeTimers({ now: new Date(2026, 5, 1, 18, 20) });
  render(
    <Provider store={store}>
      <GatheringEditPage />
    </Provider>,
  );
  // act lets React draw what the timers changed before the next expectation reads the screen.
  const pass = (hours: number) => act(() => vi.advanceTimersByTime(hours * 3_600_000));
  const choose = (time: string) =>
    fireEvent.change(screen.getByLabelText(/clock/, { selector: 'input' }), { target: { value: time } });
  expect(screen.getByText('Monday, June 1, 2026 7:00 PM')).toBeDefined();
  fireEvent.click(screen.getByText('Monday, June 1, 2026 8:00 PM'));
  choose('2026-06-01T23:00');
  fireEvent.click(screen.getByText('Confirm'));
  expect(screen.getByText('Monday, June 1, 2026 11:00 PM')).toBeDefined();
  // The start was never chosen, so it moves to June 2, 7 PM. The chosen end, June 1 at 11 PM,
  // would now lie before it, so the end shown is an hour after the start.
  pass(24);
  expect(screen.getByText('Tuesday, June 2, 2026 8:00 PM')).toBeDefined();
  fireEvent.click(screen.getByText('Tuesday, June 2, 2026 7:00 PM'));
  choose('2026-06-02T08:00');
  // The clock stands at June 2, 18:20, so 8 AM that day is over.
  expect(screen.getByRole('alert').textContent).toBe('Choose Tuesday, June 2, 2026 6:20 PM or later');
  choose('2026-06-04T20:00');
  fireEvent.click(screen.getByText('Confirm'));
  // A chosen start stays where it is, and choosing it has set the end to an hour later.
  pass(1);
  expect(screen.getByText('Thursday, June 4, 2026 8:00 PM')).toBeDefined();
  expect(screen.getByText('Thursday, June 4, 2026 9:00 PM')).toBeDefined();
  vi.useRealTimers();
});

test('another name is saved without asking for the clocks at the place, but not once it has begun', async () => {
  // Anything that needs the network fails here, so a save that gets through did without it.
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('No line')));
  // The coordinates give the record a place, without which saveChanges stops at once.
  const startsIn = (hours: number): Convo => ({
    ...known,
    location_latitude: 35,
    location_longitude: 139,
    location_name: 'By the pier',
    datetime_start: new Date(Date.now() + hours * 3_600_000).toISOString(),
  });
  // Began an hour ago, so even a mere change of name has to end in the alert.
  const { rerender } = render(editorOf(startsIn(-1)));
  const press = () => act(async () => void fireEvent.click(screen.getByText('Save')));
  await act(async () => {
    fireEvent.change(screen.getByLabelText('Name'), { target: { value: 'Lake meetup' } });
  });
  await press();
  expect(dialogs.current()?.title).toBe(IN_THE_PAST);
  rerender(editorOf(startsIn(1)));
  await press();
  // The lists must be equally long, so this also proves that the first press saved nothing.
  expect(save.mock.calls).toMatchObject([[expect.anything(), { pk: 7, name: 'Lake meetup' }]]);
});
