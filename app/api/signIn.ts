/*
 * Signs a user in with Facebook, Google, Apple or a phone number, and signs out again. signInWith
 * picks the route. The first three ask the provider for a credential, trade it at identity for
 * tokens and add what the provider told besides; the phone route gets its tokens by confirming a
 * code. All end in the same SignInData, and a user who backs out ends them with a UserCancelError.
 */
import { FB_PERMISSIONS } from '../foundation/addresses';
import { promptText } from '../foundation/alert';
import getEnvironment from '../foundation/environment';
import { AlertError, UserCancelError } from '../foundation/errors';
import { log, pp, toError } from '../foundation/log';
import { withoutCredentials } from '../foundation/redact';
import { identity, type Credential } from '../platform/identity';
import { secureStore, type SecureKey } from '../platform/secureStore';
import { socialLogin } from '../platform/socialLogin';
import type { SignInMethod } from '../state/slices/user';

/** What the app server is told about a sign-in, in its own field names. */
export interface SignInData {
  firebase_id_token: string;
  firebase_auth_provider: string;
  firebase_refresh_token: string;
  /**
   * Google and Apple sign-ins set the names; the Facebook and phone routes leave them out.
   */
  first_name?: string | null;
  last_name?: string | null;
  access_token?: string;
}

export const printed = (record: object) => pp(withoutCredentials(record));

export const configureGoogle = () => socialLogin.configureGoogle(getEnvironment.webClientId);

async function signInWithCredential(
  credential: Credential,
  extraFields: Partial<SignInData>,
): Promise<SignInData> {
  log(`About to sign in with provider: ${credential.providerId}`);
  const { idToken, refreshToken } = await identity.signInWithCredential(credential);
  // The extra fields come last, so one with the name of a field above would replace it.
  return {
    firebase_id_token: idToken,
    firebase_auth_provider: credential.providerId,
    firebase_refresh_token: refreshToken,
    ...extraFields,
  };
}

export async function facebookCredential() {
  const result = await socialLogin.signInWithFacebook(FB_PERMISSIONS);
  if (!result) throw new UserCancelError('User cancelled sign in with Facebook');
  const { accessToken, nonce } = result;
  if (!accessToken) throw new AlertError('Something went wrong obtaining access token');
  log(`Got Facebook access token: ..${accessToken.slice(-4)} params: ${printed(result)}`);
  // With a nonce the access token goes to identity alone; without one the app server gets it too,
  // as access_token.
  return {
    credential: { providerId: 'facebook.com', accessToken, nonce } as const,
    names: nonce ? {} : { access_token: accessToken },
  };
}

export async function googleCredential() {
  configureGoogle();
  const answer = await socialLogin.signInWithGoogle();
  if (!answer) throw new UserCancelError('User cancelled sign in with Google');
  log(`googleSignInResponse: ${printed(answer)}`);
  return {
    credential: { providerId: 'google.com', idToken: answer.idToken } as const,
    names: { first_name: answer.givenName, last_name: answer.familyName },
  };
}

// Apple tells a person's name only once, so the last one told is kept.
async function rememberedName(name: string | null, key: SecureKey, which: 'first' | 'last') {
  // An empty name counts as none, so it can't overwrite the stored one.
  if (name) {
    await secureStore.set(key, name);
    return name;
  }
  const stored = await secureStore.get(key);
  log(`No ${which} name found for sign in with Apple, fetched one from shared prefs: ${stored}`);
  return stored;
}

async function askApple() {
  try {
    // Without this await a rejection would pass the catch below by.
    return await socialLogin.signInWithApple();
  } catch (caught) {
    const error: Error & { code?: string } = toError(caught);
    if (error.code === 'ERR_REQUEST_UNKNOWN')
      log(
        `Got error code 1000 (UNKNOWN). This happens most frequently when a user tries to Sign in with Apple, without being signed in to iCloud. Message: ${error.message}`,
      );
    // The log above only explains; the error goes on to the caller whatever its code.
    throw error;
  }
}

export async function appleCredential() {
  const answer = await askApple();
  if (!answer) throw new UserCancelError('User cancelled sign in with Apple');
  log(`appleAuthResponse: ${printed(answer)}`);
  // Kept before the token is checked: Apple won't repeat the name, so it must outlast a sign-in
  // that fails on the next step.
  const names = {
    first_name: await rememberedName(answer.givenName, 'appleSignInFirstName', 'first'),
    last_name: await rememberedName(answer.familyName, 'appleSignInLastName', 'last'),
  };
  if (!answer.identityToken) throw new AlertError('Sign in with Apple failed - no identify token returned');
  const { identityToken, nonce } = answer;
  return { credential: { providerId: 'apple.com', identityToken, nonce } as const, names };
}

/**
 * Gives back a function and asks nobody yet, so the table below can be built without starting a
 * sign-in.
 */
const withCredentialOf =
  (provider: () => Promise<{ credential: Credential; names: Partial<SignInData> }>) => async () => {
    const { credential, names } = await provider();
    return signInWithCredential(credential, names);
  };

export async function signInWithPhone(): Promise<SignInData> {
  const phoneNumber = await promptText('Phone number in international format, such as +12025550123', '');
  // An empty number counts as a cancel too.
  if (!phoneNumber) throw new UserCancelError('User cancelled');
  const confirmation = await identity.signInWithPhoneNumber(phoneNumber);
  log('phone sign in confirmation requested');
  const code = await promptText('Confirmation Code');
  if (!code) throw new UserCancelError('User cancelled');
  const result = await confirmation.confirm(code);
  log(`phone sign in confirmed with userInfo: ${printed(result.user)}`);
  return {
    firebase_id_token: result.idToken,
    firebase_auth_provider: result.providerId,
    firebase_refresh_token: result.refreshToken,
  };
}

/**
 * The Record type makes a new SignInMethod without an entry here a compile error.
 */
export const signInWith: Record<SignInMethod, () => Promise<SignInData>> = {
  facebook: withCredentialOf(facebookCredential),
  google: withCredentialOf(googleCredential),
  apple: withCredentialOf(appleCredential),
  phone: signInWithPhone,
};

export const clearToken = () => socialLogin.signOutOfFacebook();

export async function signOut() {
  log('Signing out of all authentication providers');
  if (await socialLogin.isSignedInToFacebook()) {
    log('About to sign out of Facebook');
    await socialLogin.signOutOfFacebook();
  }
  // The answer below decides whether the sign-out is skipped, so identity must be ready before it
  // is asked for its user.
  await identity.ready();
  const user = identity.currentUser();
  if (user) {
    log(`About to sign out of Firebase: ${printed(user)}`);
    await identity.signOut();
  }
  // This run may never have called googleCredential, so Google is set up here before it is asked.
  configureGoogle();
  if (socialLogin.isSignedInToGoogle()) {
    log('About to sign out of Google');
    await socialLogin.signOutOfGoogle();
  }
}
