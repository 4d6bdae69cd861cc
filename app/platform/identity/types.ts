export type ProviderId = 'facebook.com' | 'google.com' | 'apple.com' | 'phone';

export interface IdentityUser {
  uid: string;
  email: string | null;
  phoneNumber: string | null;
  displayName: string | null;
  providerIds: string[];
}

export type Credential =
  | { providerId: 'google.com'; idToken: string }
  | { providerId: 'facebook.com'; accessToken: string; nonce?: string }
  | { providerId: 'apple.com'; identityToken: string; nonce: string };

export interface SignInResult {
  idToken: string;
  refreshToken: string;
  providerId: string;
  user: IdentityUser;
}

export interface PhoneSnapshot {
  state?: 'sent' | 'verified';
  verificationId?: string;
  /** Set when the platform read the text message by itself. */
  code?: string | null;
}

export interface PhoneVerificationListener {
  /** The platform confirmed the number without any typing. */
  onVerified(snapshot: PhoneSnapshot): void;
  onSent(snapshot: PhoneSnapshot): void;
  onError(error: Error): void;
}

/** Failures carry the identity platform's code, such as "auth/invalid-verification-code". */
export class IdentityError extends Error {
  constructor(
    readonly code: string,
    message: string,
  ) {
    super(message);
    this.name = 'IdentityError';
  }
}

export const identityErrorCode = (error: unknown): string | undefined =>
  error instanceof Error && 'code' in error && typeof error.code === 'string' ? error.code : undefined;

export interface Identity {
  currentUser(): IdentityUser | null;
  /** Resolves once a session left by an earlier run is back in place. */
  ready(): Promise<void>;
  /** A valid token, renewed when it has run out; null while nobody is signed in. */
  getIdToken(forceRefresh?: boolean): Promise<string | null>;
  signInWithCredential(credential: Credential): Promise<SignInResult>;
  /** Proves the current account anew; fails with "auth/user-mismatch" when another account answers. */
  reauthenticate(credential: Credential): Promise<void>;
  signInWithPhoneNumber(phoneNumber: string): Promise<{ confirm(code: string): Promise<SignInResult> }>;
  verifyPhoneNumber(phoneNumber: string, listener: PhoneVerificationListener): void;
  linkPhone(verificationId: string, code: string): Promise<IdentityUser>;
  /** Replaces the linked number after checking the code that was sent to the new one. */
  updatePhone(verificationId: string, code: string): Promise<IdentityUser>;
  unlinkPhone(): Promise<void>;
  verifyBeforeUpdateEmail(email: string): Promise<void>;
  signOut(): Promise<void>;
}
