// The providers' own sign-in windows. Each resolves to null when the user closes the window.
export interface GoogleSignIn {
  idToken: string;
  givenName: string | null;
  familyName: string | null;
}

export interface AppleSignIn {
  identityToken: string | null;
  nonce: string;
  givenName: string | null;
  familyName: string | null;
}

export interface FacebookSignIn {
  accessToken: string | null;
  /** With it the token says who somebody is, and opens nothing of theirs. */
  nonce?: string;
}

export interface SocialLogin {
  signInWithFacebook(permissions: string[]): Promise<FacebookSignIn | null>;
  isSignedInToFacebook(): Promise<boolean>;
  signOutOfFacebook(): Promise<void>;
  configureGoogle(webClientId: string | undefined): void;
  signInWithGoogle(): Promise<GoogleSignIn | null>;
  isSignedInToGoogle(): boolean;
  signOutOfGoogle(): Promise<void>;
  isAppleSupported(): boolean;
  signInWithApple(): Promise<AppleSignIn | null>;
}
