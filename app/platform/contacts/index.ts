import { config } from '../config';
import type { Contacts, DeviceContact } from './types';

export * from './types';

// A browser has no address book, so the local server lends one.
let allowed = false;

export const contacts: Contacts = {
  checkPermission: async () => (allowed ? 'authorized' : 'undefined'),
  async requestPermission() {
    allowed = true;
    return 'authorized';
  },
  async getAll() {
    const response = await fetch(`${config.ZEPHORA_API_URL}/device/contacts`, { credentials: 'include' });
    if (!response.ok) throw new Error(`The address book answered with status ${response.status}.`);
    return (await response.json()) as DeviceContact[];
  },
};
