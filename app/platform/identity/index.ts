import { config } from '../config';
import {
  IdentityError,
  identityErrorCode,
  type Credential,
  type Identity,
  type IdentityUser,
  type SignInResult,
} from './types';

export * from './types';

interface Session {
  id_token: string;
  refresh_token: string;
  provider_id: string;
  expires_in: number;
  user: {
    uid: string;
    email: string | null;
    phone_number: string | null;
    display_name: string | null;
    providers: string[];
  };
}

const RENEW_BEFORE_END_MS = 60_000;
/** Every request of the app waits for the credential, and the line can die without a word. */
const LONGEST_WAIT_MS = 30_000;

/** The answers that end a session. Whatever else goes wrong may go well the next time. */
const ENDINGS = ['auth/no-current-user', 'auth/user-token-expired', 'auth/user-disabled'];

/** The device's clock can be set back. The other one can't, but may rest while the device does. */
const readClocks = () => [Date.now(), performance.now()];

/** It ends as soon as one of the clocks says so. */
let session: { idToken: string; endsAtMs: number[]; user: IdentityUser } | null = null;
let restoring: Promise<void> | null = null;

const failUnanswered = () => {
  throw new IdentityError('auth/network-request-failed', 'The network could not be reached.');
};

// The local server plays the identity platform. It keeps the sign-in in a cookie that scripts can't read,
// so a reload finds it again and no token is ever stored by the page.
async function post<T>(path: string, body: unknown = {}): Promise<T> {
  const response = await fetch(`${config.ZEPHORA_API_URL}/identity/${path}`, {
    method: 'POST',
    credentials: 'include',
    headers: {
      'Content-Type': 'application/json',
      ...(session && { Authorization: `Bearer ${session.idToken}` }),
    },
    body: JSON.stringify(body),
    signal: AbortSignal.timeout(LONGEST_WAIT_MS),
  }).catch(failUnanswered);
  // A line can also die in the midst of an answer, or have a page of its own in the answer's place.
  const answer = await response.json().catch(response.ok ? failUnanswered : () => null);
  if (!response.ok || !answer)
    throw new IdentityError(answer?.code ?? 'auth/internal-error', answer?.message ?? 'Sign-in failed.');
  return answer as T;
}

function toUser(user: Session['user']): IdentityUser {
  return {
    uid: user.uid,
    email: user.email,
    phoneNumber: user.phone_number,
    displayName: user.display_name,
    providerIds: user.providers,
  };
}

function open(answer: Session): SignInResult {
  const user = toUser(answer.user);
  const endsAtMs = readClocks().map(ms => ms + answer.expires_in * 1000);
  session = { idToken: answer.id_token, endsAtMs, user };
  return {
    idToken: answer.id_token,
    refreshToken: answer.refresh_token,
    providerId: answer.provider_id,
    user,
  };
}

async function refresh() {
  const renewed = session;
  try {
    const answer = await post<Session>('refresh');
    // Somebody may have signed in or out meanwhile.
    if (session === renewed) open(answer);
  } catch (error) {
    if (!ENDINGS.includes(identityErrorCode(error) ?? '')) throw error;
    if (session === renewed) session = null;
  }
}

const endsSoon = ({ endsAtMs }: { endsAtMs: number[] }) =>
  readClocks().some((ms, clock) => endsAtMs[clock] - ms < RENEW_BEFORE_END_MS);

let renewing: Promise<void> | null = null;

/** However many requests find that the credential ends, it is renewed once for all of them. */
function renew(): Promise<void> {
  renewing ??= refresh().finally(() => {
    renewing = null;
  });
  return renewing;
}

function restore(): Promise<void> {
  restoring ??= refresh().catch(error => {
    restoring = null;
    throw error;
  });
  return restoring;
}

/** The browser's provider windows hand over who was chosen, as text, in the place of a provider's token. */
function chosenPerson(credential: Credential): object {
  const token =
    credential.providerId === 'google.com'
      ? credential.idToken
      : credential.providerId === 'apple.com'
        ? credential.identityToken
        : credential.accessToken;
  return { provider: credential.providerId.replace('.com', ''), ...JSON.parse(token) };
}

async function withUser(request: Promise<{ user: Session['user'] }>): Promise<IdentityUser> {
  const user = toUser((await request).user);
  if (session) session = { ...session, user };
  return user;
}

export const identity: Identity = {
  currentUser: () => session?.user ?? null,
  ready: restore,
  async getIdToken(forceRefresh = false) {
    if (!session) await restore();
    if (session && (forceRefresh || endsSoon(session))) await renew();
    return session?.idToken ?? null;
  },
  async signInWithCredential(credential) {
    const result = open(await post<Session>('sign-in', chosenPerson(credential)));
    restoring = Promise.resolve();
    return result;
  },
  async reauthenticate(credential) {
    open(await post<Session>('reauthenticate', chosenPerson(credential)));
  },
  async signInWithPhoneNumber(phoneNumber) {
    const { verification_id } = await post<{ verification_id: string }>('phone/start', {
      phone_number: phoneNumber,
    });
    return {
      async confirm(code) {
        const result = open(await post<Session>('phone/confirm', { verification_id, code }));
        restoring = Promise.resolve();
        return result;
      },
    };
  },
  verifyPhoneNumber(phoneNumber, listener) {
    post<{ verification_id: string; code?: string }>('phone/start', { phone_number: phoneNumber }).then(
      ({ verification_id: verificationId, code }) =>
        code
          ? listener.onVerified({ state: 'verified', verificationId, code })
          : listener.onSent({ state: 'sent', verificationId }),
      listener.onError,
    );
  },
  linkPhone: (verificationId, code) =>
    withUser(post('link-phone', { verification_id: verificationId, code })),
  updatePhone: (verificationId, code) =>
    withUser(post('link-phone', { verification_id: verificationId, code, replace: true })),
  async unlinkPhone() {
    await withUser(post('unlink', { provider: 'phone' }));
  },
  async verifyBeforeUpdateEmail(email) {
    await post('change-email', { email });
  },
  async signOut() {
    await post('sign-out');
    session = null;
    restoring = Promise.resolve();
  },
};
