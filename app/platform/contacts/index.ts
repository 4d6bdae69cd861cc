/*
 * Stands in for an address book in the browser: the contacts come from the API server, and
 * permission is a flag in the device store that a request sets. There are no photos, and
 * `openCard` is absent, so callers must check for it.
 */
import { config } from '../config';
import { deviceStore } from '../deviceStore';
import type { Contacts, DeviceContact } from './types';

export * from './types';

// A browser has no address book, so the local server lends one.
const ALLOWED_KEY = 'zephora-may-read-contacts';

export const contacts: Contacts = {
  checkPermission: async () => ((await deviceStore.getItem(ALLOWED_KEY)) ? 'authorized' : 'undefined'),
  async requestPermission() {
    await deviceStore.setItem(ALLOWED_KEY, 'yes');
    return 'authorized';
  },
  async getAll() {
    const response = await fetch(`${config.ZEPHORA_API_URL}/device/contacts`, { credentials: 'include' });
    // `fetch` also resolves for error statuses, so without this check an error's body would be
    // read as contacts.
    if (!response.ok) throw new Error(`The address book answered with status ${response.status}.`);
    return (await response.json()) as DeviceContact[];
  },
  getPhoto: async () => null,
};
