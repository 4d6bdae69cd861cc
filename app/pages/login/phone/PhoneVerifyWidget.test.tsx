// @vitest-environment jsdom
import { act, fireEvent, render, screen } from '@testing-library/react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { beforeEach, expect, test, vi } from 'vitest';

import { identity } from '../../../platform/identity';
import rootReducer from '../../../state/rootReducer';
import { PhoneVerifyWidget } from './PhoneVerifyWidget';

// The promise of linkPhone never settles, so a check that has begun stays open and a test can look
// at the call alone.
vi.mock('../../../platform/identity', () => ({
  identity: { verifyPhoneNumber: vi.fn(), linkPhone: vi.fn(() => new Promise(() => {})) },
  identityErrorCode: () => undefined,
}));
// Forgets the recorded calls but keeps the implementations above, so the next test finds the
// pending linkPhone again.
beforeEach(() => void vi.clearAllMocks());

function askForCode() {
  render(
    <Provider store={createStore(rootReducer)}>
      <SafeAreaInsetsContext value={{ top: 0, right: 0, bottom: 0, left: 0 }}>
        <PhoneVerifyWidget initialEntry={{ text: '2025550101', countryCode: 'US' }} />
      </SafeAreaInsetsContext>
    </Provider>,
  );
  fireEvent.click(screen.getByText('Send code'));
  // The second argument holds the widget's own callbacks. By calling onSent a test plays the
  // platform and decides when the code counts as sent.
  return vi.mocked(identity.verifyPhoneNumber).mock.lastCall?.[1];
}
const type = (value: string) =>
  fireEvent.change(screen.getByLabelText('Confirmation code'), { target: { value } });

test.each(['123456', '١٢٣٤٥٦', '۱۲۳۴۵۶'])(
  '%s that is typed in the very moment in which the code was sent is checked',
  typed => {
    const answer = askForCode();
    // The screen still shows what it did before.
    act(() => {
      answer?.onSent({ verificationId: 'sent' });
      type(typed);
    });
    expect(vi.mocked(identity.linkPhone).mock.lastCall).toEqual(['sent', '123456']);
  },
);

// The shorter 12345 in between matters: a change to the value that the field already holds would
// not reach React. It also makes the code incomplete, so the second 123456 lets the effect start
// over.
test('a code that could not be checked is checked again when it is typed again', async () => {
  const answer = askForCode();
  act(() => answer?.onSent({ verificationId: 'sent' }));
  vi.mocked(identity.linkPhone).mockRejectedValueOnce(new Error('No line'));
  type('123456');
  await screen.findByText('Try again');
  type('12345');
  type('123456');
  expect(identity.linkPhone).toHaveBeenCalledTimes(2);
});
