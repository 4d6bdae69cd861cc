import {
  GoogleSignin,
  isErrorWithCode,
  isSuccessResponse,
  statusCodes,
} from '@react-native-google-signin/google-signin';
import * as AppleAuthentication from 'expo-apple-authentication';
import { CryptoDigestAlgorithm, digestStringAsync, randomUUID } from 'expo-crypto';
import { Platform } from 'react-native';
import { AccessToken, LoginManager, Settings } from 'react-native-fbsdk-next';

import type { SocialLogin } from './types';

export * from './types';

const wasCancelled = (error: unknown, code: string) => isErrorWithCode(error) && error.code === code;

export const socialLogin: SocialLogin = {
  async signInWithFacebook(permissions) {
    Settings.initializeSDK();
    const result = await LoginManager.logInWithPermissions(permissions);
    if (result.isCancelled) return null;
    const token = await AccessToken.getCurrentAccessToken();
    return { accessToken: token?.accessToken ?? null };
  },
  facebookAccessToken: async () => (await AccessToken.getCurrentAccessToken())?.accessToken ?? null,
  async signOutOfFacebook() {
    LoginManager.logOut();
  },
  configureGoogle: webClientId => GoogleSignin.configure({ webClientId }),
  async signInWithGoogle() {
    await GoogleSignin.hasPlayServices();
    try {
      const result = await GoogleSignin.signIn();
      if (!isSuccessResponse(result)) return null;
      const { idToken, user } = result.data;
      if (!idToken) throw new Error('Google didn’t say who you are. Please try again.');
      return { idToken, givenName: user.givenName, familyName: user.familyName };
    } catch (error) {
      if (wasCancelled(error, statusCodes.SIGN_IN_CANCELLED)) return null;
      throw error;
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
        // Apple signs the hash; the identity platform is given the value itself and compares.
        nonce: await digestStringAsync(CryptoDigestAlgorithm.SHA256, nonce),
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
