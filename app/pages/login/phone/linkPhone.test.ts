import { beforeEach, expect, test, vi } from 'vitest';

import { takeDialogs } from '../../../../test/workers';
import { IdentityError } from '../../../platform/identity/types';
import { handlePhoneVerifyError, linkPhone } from './linkPhone';

const { identity } = vi.hoisted(() => ({
  identity: { linkPhone: vi.fn(), updatePhone: vi.fn(), currentUser: vi.fn() },
}));
vi.mock('../../../platform/identity', async original => ({
  ...(await original<typeof import('../../../platform/identity')>()),
  identity,
}));

const NUMBER = '+12025550170';
const fail = (code: string, message = code) => new IdentityError(code, message);
const onCodeUseless = vi.fn();
const link = () => linkPhone('verification', NUMBER, '123456', onCodeUseless);

beforeEach(() => {
  vi.resetAllMocks();
  for (const level of ['info', 'log', 'warn', 'error'] as const)
    vi.spyOn(console, level).mockImplementation(() => {});
});

test('the linked number is what the identity platform says', async () => {
  identity.linkPhone.mockResolvedValue({ phoneNumber: NUMBER });
  expect(await link()).toBe(NUMBER);
});

test('an account that has this very number is verified', async () => {
  identity.linkPhone.mockRejectedValue(fail('auth/provider-already-linked'));
  identity.currentUser.mockReturnValue({ phoneNumber: NUMBER });
  expect(await link()).toBe(NUMBER);
  expect(identity.updatePhone).not.toHaveBeenCalled();
});

test('a number that an older account has is verified as well: its code was right', async () => {
  identity.linkPhone.mockRejectedValue(fail('auth/credential-already-in-use'));
  expect(await link()).toBe(NUMBER);
  expect(takeDialogs()).toEqual([]);
});

test('another number replaces the linked one only when its code is right', async () => {
  identity.linkPhone.mockRejectedValue(
    fail('auth/unknown', 'User has already been linked to the given provider.'),
  );
  identity.currentUser.mockReturnValue({ phoneNumber: '+12025550111' });
  identity.updatePhone.mockRejectedValueOnce(fail('auth/invalid-verification-code'));
  expect(await link()).toBeNull();
  expect(takeDialogs()).toEqual(['Sorry!: Verification code is invalid']);
  identity.updatePhone.mockResolvedValueOnce({ phoneNumber: NUMBER });
  expect(await link()).toBe(NUMBER);
  expect(identity.updatePhone).toHaveBeenLastCalledWith('verification', '123456');
});

test.each([
  ['auth/invalid-verification-code', false, /Verification code is invalid/],
  ['auth/too-many-requests', false, /Too many login attempts: Please try again later/],
  ['auth/session-expired', true, /contact support at /],
  ['auth/invalid-credential', true, /contact support at /],
  ['auth/internal-error', false, /contact support at /],
])('%s: another code is needed %s', async (code, needsNewCode, text) => {
  identity.linkPhone.mockRejectedValue(fail(code));
  expect(await link()).toBeNull();
  expect(onCodeUseless).toHaveBeenCalledTimes(needsNewCode ? 1 : 0);
  expect(takeDialogs().join()).toMatch(text);
});

test.each([
  ['auth/missing-phone-number', ['Sorry!: Please enter a phone number']],
  ['auth/invalid-phone-number', ['Sorry!: Please enter a valid phone number']],
  ['auth/too-many-requests', ['Too many login attempts: Please try again later']],
  ['auth/popup-closed-by-user', []],
  ['auth/internal-error', ['Sorry! Something went wrong: Please try again or contact support']],
])('no code was sent because of %s', (code, dialogs) => {
  handlePhoneVerifyError(fail(code));
  expect(takeDialogs()).toEqual(dialogs);
});
