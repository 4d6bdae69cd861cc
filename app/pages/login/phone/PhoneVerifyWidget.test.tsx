// @vitest-environment jsdom
import { act, fireEvent, render, screen } from '@testing-library/react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { beforeEach, expect, test, vi } from 'vitest';

import { identity } from '../../../platform/identity';
import rootReducer from '../../../state/rootReducer';
import { PhoneVerifyWidget } from './PhoneVerifyWidget';

vi.mock('../../../platform/identity', () => ({
  identity: { verifyPhoneNumber: vi.fn(), linkPhone: vi.fn(() => new Promise(() => {})) },
}));
beforeEach(() => void vi.clearAllMocks());

test.each(['123456', '١٢٣٤٥٦', '۱۲۳۴۵۶'])(
  '%s that is typed in the very moment in which the code was sent is checked',
  typed => {
    render(
      <Provider store={createStore(rootReducer)}>
        <SafeAreaInsetsContext value={{ top: 0, right: 0, bottom: 0, left: 0 }}>
          <PhoneVerifyWidget initialEntry={{ text: '2025550101', countryCode: 'US' }} />
        </SafeAreaInsetsContext>
      </Provider>,
    );
    fireEvent.click(screen.getByText('Send code'));
    const [, answer] = vi.mocked(identity.verifyPhoneNumber).mock.lastCall ?? [];
    // The screen still shows what it did before.
    act(() => {
      answer?.onSent({ verificationId: 'sent' });
      fireEvent.change(screen.getByLabelText('Confirmation code'), { target: { value: typed } });
    });
    expect(vi.mocked(identity.linkPhone).mock.lastCall).toEqual(['sent', '123456']);
  },
);
