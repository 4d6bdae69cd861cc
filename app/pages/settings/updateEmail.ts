/*
 * Checks an email address and asks the identity platform to send a confirmation link to it. When
 * the platform answers that the sign-in is too old, updateFirebaseEmail hands over to retry, which
 * renews the sign-in and calls it again with isRetry set. That flag limits the mutual calls to two
 * sends. The result is true when the link was sent, false when the change failed with an alert,
 * and undefined when it was given up over the sign-in.
 */
import { facebookCredential, appleCredential, googleCredential } from '../../api/signIn';
import { showAlert } from '../../foundation/alert';
import { alertError } from '../../foundation/errors';
import { EMAIL_REGEX } from '../../foundation/limits';
import { log, rlog, toError } from '../../foundation/log';
import { identity, identityErrorCode, type Credential } from '../../platform/identity';

const SHORTEST_EMAIL = 3;

export const isValidEmail = (text: string) => text.length >= SHORTEST_EMAIL && EMAIL_REGEX.test(text);

/**
 * Undefined when nobody is signed in.
 */
export const getFirebaseProviders = () => identity.currentUser()?.providerIds;

/** In the order in which an account with several of them is asked. */
const credentialOf: [providerId: string, ask: () => Promise<{ credential: Credential }>][] = [
  ['facebook.com', facebookCredential],
  ['google.com', googleCredential],
  ['apple.com', appleCredential],
];

/** Lets the user prove once more who they are. Another account's answer is refused, and changes nothing. */
async function renewSignIn() {
  const providers = getFirebaseProviders() ?? [];
  // The table's order decides, not the account's: with ['apple.com', 'google.com'] Google is
  // asked. The empty fallback leaves ask undefined when nothing matches.
  const [, ask] = credentialOf.find(([providerId]) => providers.includes(providerId)) ?? [];
  // This returns instead of throwing, so retry goes on to its second send even though nothing was
  // renewed.
  if (!ask) {
    rlog.error(`Cannot sign in again with linked providers: ${providers.join(', ')}`);
    return;
  }
  const { credential } = await ask();
  await identity.reauthenticate(credential);
}

const STALE = ['auth/requires-recent-login', 'auth/user-token-expired'];

/** Sends a link to the new address; true when it is on its way. The account changes once the link is opened. */
export async function updateFirebaseEmail(email: string, isRetry = false): Promise<boolean | undefined> {
  try {
    await identity.verifyBeforeUpdateEmail(email);
  } catch (error) {
    const code = identityErrorCode(error);
    // Has to come before the alerts below, so that a sign-in that can be renewed does not show up
    // as an error.
    if (code && STALE.includes(code)) return retry(email, isRetry);
    if (code === 'auth/email-already-in-use') {
      alertError(error, 'This email is already in use', 'There was an error');
      return false;
    }
    alertError(error, 'Please try again or contact support', 'Sorry!');
    rlog.error(`error updating user email. ${toError(error).message}`);
    return false;
  }
  showAlert(
    'Confirmation sent',
    `A confirmation link was sent to your email at: ${email}. Tap on the link in that email to confirm your updated email address.`,
  );
  return true;
}

async function retry(email: string, isRetry: boolean) {
  // The second send was refused as stale too. Stopping here keeps the two functions from calling
  // each other forever.
  if (isRetry) {
    rlog.warn('Retry limit exceeded while verifying email.');
    return undefined;
  }
  try {
    await renewSignIn();
  } catch (error) {
    log(`Not signed in again, so the email stays as it is: ${toError(error).message}`);
    // Other failures are logged without a dialog, for example a lost network.
    if (identityErrorCode(error) === 'auth/user-mismatch')
      showAlert('That is another account', 'Please choose the account that you are signed in with.');
    return undefined;
  }
  return updateFirebaseEmail(email, true);
}
