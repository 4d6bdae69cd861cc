import type { SocialLogin } from './types';

export * from './types';

// In a browser one dialog stands for all providers' own sign-in windows. It offers the local server's
// sample people and a new person; what it gives back takes the place of a provider's token.
const choose = async (provider: 'google' | 'facebook' | 'apple') =>
  (await import('./chooser')).choosePerson(provider);

/** Browsers have `randomUUID` for safe addresses alone; a phone on the same network opens this machine by another. */
const newKey = () => crypto.getRandomValues(new Uint32Array(4)).join('-');

let facebookToken: string | null = null;
let signedInToGoogle = false;

export const socialLogin: SocialLogin = {
  async signInWithFacebook() {
    const person = await choose('facebook');
    if (!person) return null;
    facebookToken = JSON.stringify({ ...person, key: newKey() });
    return { accessToken: facebookToken };
  },
  isSignedInToFacebook: async () => !!facebookToken,
  async signOutOfFacebook() {
    facebookToken = null;
  },
  configureGoogle() {},
  async signInWithGoogle() {
    const person = await choose('google');
    if (!person) return null;
    signedInToGoogle = true;
    return {
      idToken: JSON.stringify(person),
      givenName: person.newPerson?.given_name ?? null,
      familyName: person.newPerson?.family_name ?? null,
    };
  },
  isSignedInToGoogle: () => signedInToGoogle,
  async signOutOfGoogle() {
    signedInToGoogle = false;
  },
  isAppleSupported: () => true,
  async signInWithApple() {
    const person = await choose('apple');
    if (!person) return null;
    return {
      identityToken: JSON.stringify(person),
      nonce: newKey(),
      givenName: person.newPerson?.given_name ?? null,
      familyName: person.newPerson?.family_name ?? null,
    };
  },
};
