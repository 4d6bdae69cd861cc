import { SUPPORT_EMAIL } from '../../../foundation/addresses';
import { alertError } from '../../../foundation/errors';
import { log, toError } from '../../../foundation/log';
import { identity, identityErrorCode } from '../../../platform/identity';

const isAlreadyLinked = (error: unknown) =>
  identityErrorCode(error) === 'auth/provider-already-linked' ||
  toError(error).message.includes('User has already been linked to the given provider');

/** After these another code has to be sent. */
const NEEDS_NEW_CODE = [
  'auth/code-expired',
  'auth/session-expired',
  // Android takes the proof of a number that it knows only once.
  'auth/invalid-credential',
];

async function link(verificationId: string, phoneNumber: string, code: string) {
  try {
    return await identity.linkPhone(verificationId, code);
  } catch (error) {
    if (!isAlreadyLinked(error)) throw error;
    log(`Error linking phone: ${identityErrorCode(error)}`, true);
    const user = identity.currentUser();
    // Any code would do if this were taken for a success: it says nothing about the number that was typed.
    return user?.phoneNumber === phoneNumber ? user : identity.updatePhone(verificationId, code);
  }
}

function reportLinkError(error: unknown) {
  switch (identityErrorCode(error)) {
    case 'auth/invalid-verification-code':
      return alertError(error, 'Verification code is invalid');
    case 'auth/too-many-requests':
      return alertError(error, 'Please try again later', 'Too many login attempts');
    default:
      return alertError(
        error,
        `Please try again or contact support at ${SUPPORT_EMAIL}`,
        'Sorry! Something went wrong',
        true,
      );
  }
}

/** Links the phone number that a code was sent to; gives the linked number, or null after telling what failed. */
export async function linkPhone(
  verificationId: string,
  phoneNumber: string,
  code: string,
  onCodeUseless: () => void,
): Promise<string | null> {
  try {
    log('About to link a phone credential');
    const user = await link(verificationId, phoneNumber, code);
    return user.phoneNumber;
  } catch (error) {
    // Another account has the number, too. Only those are told whose code was right, so it is theirs.
    if (identityErrorCode(error) === 'auth/credential-already-in-use') {
      log('Error linking phone: auth/credential-already-in-use', true);
      return phoneNumber;
    }
    reportLinkError(error);
    if (NEEDS_NEW_CODE.includes(identityErrorCode(error) ?? '')) onCodeUseless();
    return null;
  }
}

/** Tells why no code was sent. */
export function handlePhoneVerifyError(error: Error) {
  switch (identityErrorCode(error)) {
    case 'auth/missing-phone-number':
      return alertError(error, 'Please enter a phone number');
    case 'auth/invalid-phone-number':
      return alertError(error, 'Please enter a valid phone number');
    case 'auth/too-many-requests':
      return alertError(error, 'Please try again later', 'Too many login attempts');
    case 'auth/popup-closed-by-user':
      return alertError(error);
    default:
      return alertError(error, 'Please try again or contact support', 'Sorry! Something went wrong', true);
  }
}
