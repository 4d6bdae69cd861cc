import {
  AppleAuthProvider,
  FacebookAuthProvider,
  getAuth,
  getIdToken,
  GoogleAuthProvider,
  linkWithCredential,
  onAuthStateChanged,
  PhoneAuthProvider,
  reauthenticateWithCredential,
  signInWithCredential,
  signInWithPhoneNumber,
  signOut,
  unlink,
  updatePhoneNumber,
  verifyBeforeUpdateEmail,
  verifyPhoneNumber,
  type User,
} from '@react-native-firebase/auth';

import {
  IdentityError,
  identityErrorCode,
  type Credential,
  type Identity,
  type IdentityUser,
  type SignInResult,
} from './types';

export * from './types';

const toUser = (user: User): IdentityUser => ({
  uid: user.uid,
  email: user.email,
  phoneNumber: user.phoneNumber,
  displayName: user.displayName,
  providerIds: user.providerData.map(({ providerId }) => providerId),
});

function toCredential(credential: Credential) {
  switch (credential.providerId) {
    case 'google.com':
      return GoogleAuthProvider.credential(credential.idToken);
    case 'facebook.com':
      return credential.nonce
        ? FacebookAuthProvider.credential(credential.accessToken, credential.nonce)
        : FacebookAuthProvider.credential(credential.accessToken);
    case 'apple.com':
      return AppleAuthProvider.credential(credential.identityToken, credential.nonce);
  }
}

/**
 * Android may know a number already and send no code. Its library then keeps the proof, and takes no code at all for
 * it. It stands for one here, and is as long.
 */
const KNOWN = { verificationId: 'known', code: 'known.' };

const toProof = (verificationId: string, code: string) =>
  verificationId === KNOWN.verificationId
    ? PhoneAuthProvider.credential(null as never, null as never)
    : PhoneAuthProvider.credential(verificationId, code);

async function toResult(user: User, providerId: string): Promise<SignInResult> {
  return {
    idToken: await getIdToken(user),
    // The phones' library keeps it to itself and throws when asked.
    refreshToken: '',
    providerId,
    user: toUser(user),
  };
}

/** What the user reads: the library puts a code before its words, and for a lost line the app has words of its own. */
function toReadable(error: unknown) {
  const code = identityErrorCode(error);
  if (!code) return error;
  if (code === 'auth/network-request-failed')
    return new TypeError('Network request failed', { cause: error });
  return new IdentityError(code, (error as Error).message.replace(`[${code}] `, ''));
}

function requireUser(): User {
  const user = getAuth().currentUser;
  if (!user) throw new IdentityError('auth/no-current-user', 'Nobody is signed in.');
  return user;
}

/** Every request of the app waits for the credential, and the line can die without a word. */
const LONGEST_WAIT_MS = 30_000;

const inTime = <T>(answer: Promise<T>) =>
  new Promise<T>((resolve, reject) => {
    const fail = () =>
      reject(new IdentityError('auth/network-request-failed', 'The network could not be reached.'));
    const timer = setTimeout(fail, LONGEST_WAIT_MS);
    void answer.then(resolve, reject).finally(() => clearTimeout(timer));
  });

export const identity: Identity = {
  currentUser() {
    const user = getAuth().currentUser;
    return user && toUser(user);
  },
  ready: () =>
    new Promise(resolve => {
      const stop = onAuthStateChanged(getAuth(), () => {
        resolve();
        queueMicrotask(() => stop());
      });
    }),
  async getIdToken(forceRefresh = false) {
    const user = getAuth().currentUser;
    return user ? inTime(getIdToken(user, forceRefresh)) : null;
  },
  async signInWithCredential(credential) {
    try {
      const { user } = await signInWithCredential(getAuth(), toCredential(credential));
      return await toResult(user, credential.providerId);
    } catch (error) {
      throw toReadable(error);
    }
  },
  async reauthenticate(credential) {
    await reauthenticateWithCredential(requireUser(), toCredential(credential));
  },
  async signInWithPhoneNumber(phoneNumber) {
    const confirmation = await signInWithPhoneNumber(getAuth(), phoneNumber);
    return {
      async confirm(code) {
        const result = await confirmation.confirm(code);
        if (!result) throw new IdentityError('auth/invalid-verification-code', 'The code is not valid.');
        return toResult(result.user, result.additionalUserInfo?.providerId ?? 'phone');
      },
    };
  },
  verifyPhoneNumber(phoneNumber, listener) {
    verifyPhoneNumber(getAuth(), phoneNumber).on(
      'state_changed',
      ({ state, verificationId, code }) => {
        if (state === 'verified')
          listener.onVerified({ state, ...(code ? { verificationId, code } : KNOWN) });
        // Android's own success comes only when it has given up reading the message by itself.
        if (state === 'sent') listener.onSent({ state, verificationId });
      },
      error =>
        listener.onError(new IdentityError(error.code ?? 'auth/unknown', error.message ?? 'Sending failed.')),
    );
  },
  async linkPhone(verificationId, code) {
    const { user } = await linkWithCredential(requireUser(), toProof(verificationId, code));
    return toUser(user);
  },
  async updatePhone(verificationId, code) {
    await updatePhoneNumber(requireUser(), toProof(verificationId, code));
    return toUser(requireUser());
  },
  async unlinkPhone() {
    await unlink(requireUser(), 'phone');
  },
  verifyBeforeUpdateEmail: email => verifyBeforeUpdateEmail(requireUser(), email),
  signOut: () => signOut(getAuth()),
};
