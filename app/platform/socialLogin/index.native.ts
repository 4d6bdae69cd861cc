import {
  GoogleSignin,
  isErrorWithCode,
  isSuccessResponse,
  statusCodes,
} from '@react-native-google-signin/google-signin';
import * as AppleAuthentication from 'expo-apple-authentication';
import { CryptoDigestAlgorithm, digestStringAsync, randomUUID } from 'expo-crypto';
import { Platform } from 'react-native';
import { AccessToken, AuthenticationToken, LoginManager, Settings } from 'react-native-fbsdk-next';

import type { FacebookSignIn, SocialLogin } from './types';

export * from './types';

const wasCancelled = (error: unknown, code: string) => isErrorWithCode(error) && error.code === code;

/** The libraries' own words are for developers, and on iPhones half a page long. */
const toReadable = (provider: string, cause: unknown) =>
  new Error(`${provider} couldn’t sign you in. Are you online?`, { cause });

const askFacebook: typeof LoginManager.logInWithPermissions = (...question) =>
  LoginManager.logInWithPermissions(...question).catch((error: unknown) => {
    throw toReadable('Facebook', error);
  });

/** The provider signs the hash; the identity platform is given the value itself and compares. */
const hashOf = (nonce: string) => digestStringAsync(CryptoDigestAlgorithm.SHA256, nonce);

/** On iPhones the usual token is worth nothing unless its owner lets apps track them. This one needs no such leave. */
async function signInWithFacebookOnIos(permissions: string[]): Promise<FacebookSignIn | null> {
  const nonce = randomUUID();
  const allowed = permissions.filter(permission => permission !== 'user_photos');
  const result = await askFacebook(allowed, 'limited', await hashOf(nonce));
  if (result.isCancelled) return null;
  const token = await AuthenticationToken.getAuthenticationTokenIOS();
  return { accessToken: token?.authenticationToken ?? null, nonce };
}

export const socialLogin: SocialLogin = {
  async signInWithFacebook(permissions) {
    Settings.initializeSDK();
    if (Platform.OS === 'ios') return signInWithFacebookOnIos(permissions);
    const result = await askFacebook(permissions);
    if (result.isCancelled) return null;
    const token = await AccessToken.getCurrentAccessToken();
    return { accessToken: token?.accessToken ?? null };
  },
  isSignedInToFacebook: async () =>
    !!(Platform.OS === 'ios'
      ? await AuthenticationToken.getAuthenticationTokenIOS()
      : await AccessToken.getCurrentAccessToken()),
  async signOutOfFacebook() {
    LoginManager.logOut();
  },
  configureGoogle: webClientId => GoogleSignin.configure({ webClientId }),
  async signInWithGoogle() {
    await GoogleSignin.hasPlayServices();
    try {
      // Android would take the account of the last time without a question, even when that was the wrong one.
      if (GoogleSignin.getCurrentUser()) await GoogleSignin.signOut();
      const result = await GoogleSignin.signIn();
      if (!isSuccessResponse(result)) return null;
      const { idToken, user } = result.data;
      if (!idToken) throw new Error('Google didn’t say who you are. Please try again.');
      return { idToken, givenName: user.givenName, familyName: user.familyName };
    } catch (error) {
      if (!isErrorWithCode(error)) throw error;
      if (error.code === statusCodes.SIGN_IN_CANCELLED) return null;
      throw toReadable('Google', error);
    }
  },
  isSignedInToGoogle: () => GoogleSignin.getCurrentUser() !== null,
  async signOutOfGoogle() {
    await GoogleSignin.signOut();
  },
  isAppleSupported: () => Platform.OS === 'ios',
  async signInWithApple() {
    const nonce = randomUUID();
    try {
      const result = await AppleAuthentication.signInAsync({
        nonce: await hashOf(nonce),
        requestedScopes: [
          AppleAuthentication.AppleAuthenticationScope.EMAIL,
          AppleAuthentication.AppleAuthenticationScope.FULL_NAME,
        ],
      });
      return {
        identityToken: result.identityToken,
        nonce,
        givenName: result.fullName?.givenName ?? null,
        familyName: result.fullName?.familyName ?? null,
      };
    } catch (error) {
      if (wasCancelled(error, 'ERR_REQUEST_CANCELED')) return null;
      throw error;
    }
  },
};
