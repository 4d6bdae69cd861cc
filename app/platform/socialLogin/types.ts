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

export interface SocialLogin {
  signInWithFacebook(permissions: string[]): Promise<{ accessToken: string | null } | null>;
  facebookAccessToken(): Promise<string | null>;
  signOutOfFacebook(): Promise<void>;
  configureGoogle(webClientId: string | undefined): void;
  signInWithGoogle(): Promise<GoogleSignIn | null>;
  isSignedInToGoogle(): boolean;
  signOutOfGoogle(): Promise<void>;
  isAppleSupported(): boolean;
  signInWithApple(): Promise<AppleSignIn | null>;
}
