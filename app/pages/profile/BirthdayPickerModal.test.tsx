// @vitest-environment jsdom
import { fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import rootReducer from '../../state/rootReducer';
import BirthdayPickerModal from './BirthdayPickerModal';

// Months count from 0, so 5 is June and today is 15 June 2026. Only `Date` is faked; real timers
// keep running for React and the testing library.
beforeEach(() => void vi.useFakeTimers({ now: Date.UTC(2026, 5, 15, 9), toFake: ['Date'] }));
afterEach(() => void vi.useRealTimers());

// Works on the real reducer, so the last lines check what confirming does to the draft and not
// just a callback.
test('only somebody of 18 or more can confirm, and the draft changes only then', () => {
  const store = createStore(rootReducer);
  render(
    <Provider store={store}>
      <BirthdayPickerModal />
    </Provider>,
  );
  const confirm = screen.getByRole('button', { name: 'Confirm' });
  const type = (value: string) => fireEvent.change(screen.getByLabelText('Birthday'), { target: { value } });
  // The button's state is read from `aria-disabled`, not from the `disabled` attribute.
  const canConfirm = () => confirm.getAttribute('aria-disabled') !== 'true';

  expect(canConfirm()).toBe(false);
  // Each answer is true when the date can be confirmed, otherwise the alert's text, or undefined
  // when there is no alert. Born on 16 June 2008 one is 18 tomorrow, on 15 June today; the year
  // 200 is refused without a message.
  const answers = ['2008-06-16', '2008-06-15', '0200-06-15', '1970-01-01'].map(day => {
    type(day);
    return canConfirm() || screen.queryByRole('alert')?.textContent;
  });
  expect(answers).toEqual(['You must be 18 or older to use Zephora', true, undefined, true]);
  expect(store.getState().profileEditing.birthdayMs).toBeNull();
  fireEvent.click(confirm);
  // 1 January 1970 is 0 milliseconds, a valid birthday that a check for truthiness would lose.
  expect(store.getState().profileEditing.birthdayMs).toBe(0);
});
