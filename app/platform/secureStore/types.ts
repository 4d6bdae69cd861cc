export type SecureKey = 'fbToken' | 'appleSignInFirstName' | 'appleSignInLastName';

export interface SecureStore {
  get(key: SecureKey): Promise<string | null>;
  set(key: SecureKey, value: string): Promise<void>;
  remove(key: SecureKey): Promise<void>;
}
