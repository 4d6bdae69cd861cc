/*
 * Tests the address check and the change of email, with the identity platform and the Google
 * sign-in replaced by spies. Each test sets how sending or renewing fails, calls
 * updateFirebaseEmail, and compares its result, the calls made and the dialogs shown. The defaults
 * set before each test are the successful case, so a test states just what differs.
 */
import { beforeEach, expect, test, vi } from 'vitest';

import { takeDialogs } from '../../../test/workers';
import { identity, IdentityError } from '../../platform/identity';
import { socialLogin } from '../../platform/socialLogin';
import { isValidEmail, updateFirebaseEmail } from './updateEmail';

vi.mock('../../platform/location', () => ({ location: {} }));

const chooseAccount = vi
  .spyOn(socialLogin, 'signInWithGoogle')
  .mockResolvedValue({ idToken: 'new', givenName: 'Mara', familyName: null });
const send = vi.spyOn(identity, 'verifyBeforeUpdateEmail');
const renew = vi.spyOn(identity, 'reauthenticate');
/**
 * Gives a function, so the rejected promise is made when the spy is called. One made in advance
 * could be reported as unhandled.
 */
const fail = (code: string) => () => Promise.reject(new IdentityError(`auth/${code}`, code));
const signedInWith = (...providerIds: string[]) =>
  vi
    .spyOn(identity, 'currentUser')
    .mockReturnValue({ uid: 'a', email: null, phoneNumber: null, displayName: null, providerIds });

beforeEach(() => {
  for (const level of ['info', 'warn', 'error'] as const) vi.spyOn(console, level).mockReturnValue();
  // Clearing forgets the calls but keeps the resolved account. The two resets below also drop
  // implementations, since tests replace those with lasting failures.
  chooseAccount.mockClear();
  send.mockReset().mockResolvedValue();
  renew.mockReset().mockResolvedValue();
  signedInWith('google.com');
});

// The last two rows fix how case is treated: a capital is accepted before the @ and refused in the
// domain.
test.each([
  ['', false],
  ['a@', false],
  ['a@b', false],
  ['mara@alder.bay', true],
  ['Mara@alder.bay', true],
  ['mara@Alder.bay', false],
])('the address "%s" is valid: %s', (text, isValid) => expect(isValidEmail(text)).toBe(isValid));

test('a sign-in that is too old is renewed once, for the same account', async () => {
  // Fails the first call alone; the second falls back to the success set in beforeEach.
  send.mockImplementationOnce(fail('requires-recent-login'));
  expect(await updateFirebaseEmail('new@alder.bay')).toBe(true);
  // Comparing the whole list of calls proves both the argument and that there was one renewal.
  expect(renew.mock.calls).toEqual([[{ providerId: 'google.com', idToken: 'new' }]]);
  expect(takeDialogs()).toEqual([expect.stringMatching(/^Confirmation sent: .* new@alder\.bay\. Tap/)]);
});

test.each([
  ['user-mismatch', ['That is another account: Please choose the account that you are signed in with.']],
  ['network-request-failed', []],
])('nothing is sent when renewing the sign-in fails with %s', async (code, dialogs) => {
  // Sending would fail at every call, so the count of one below shows that no second try was
  // begun.
  send.mockImplementation(fail('requires-recent-login'));
  renew.mockImplementation(fail(code));
  expect(await updateFirebaseEmail('new@alder.bay')).toBeUndefined();
  expect(send).toHaveBeenCalledOnce();
  expect(takeDialogs()).toEqual(dialogs);
});

test('an account without a provider that can renew it is given up after the second try', async () => {
  // No entry of the credential table matches 'phone', so the renewal returns without asking and
  // the second send still takes place. Its failure then ends the matter without a dialog.
  signedInWith('phone');
  send.mockImplementation(fail('user-token-expired'));
  expect(await updateFirebaseEmail('new@alder.bay')).toBeUndefined();
  expect(send).toHaveBeenCalledTimes(2);
  expect(chooseAccount).not.toHaveBeenCalled();
  expect(takeDialogs()).toEqual([]);
});

// These codes do not point to an old sign-in, so the result is false, not undefined, and the user
// gets a dialog.
test.each([
  ['email-already-in-use', 'There was an error: This email is already in use'],
  ['invalid-email', 'Sorry!: Please try again or contact support'],
])('%s is told', async (code, dialog) => {
  send.mockImplementation(fail(code));
  expect(await updateFirebaseEmail('new@alder.bay')).toBe(false);
  expect(takeDialogs()).toEqual([dialog]);
});
