import {
  Contact,
  ContactField,
  getPermissionsAsync,
  PermissionStatus,
  requestPermissionsAsync,
} from 'expo-contacts';

import type { ContactPermission, Contacts } from './types';

export * from './types';

const toPermission = (status: PermissionStatus): ContactPermission =>
  status === PermissionStatus.GRANTED
    ? 'authorized'
    : status === PermissionStatus.DENIED
      ? 'denied'
      : 'undefined';

export const contacts: Contacts = {
  checkPermission: async () => toPermission((await getPermissionsAsync()).status),
  requestPermission: async () => toPermission((await requestPermissionsAsync()).status),
  async getAll() {
    const people = await Contact.getAllDetails([
      ContactField.GIVEN_NAME,
      ContactField.FAMILY_NAME,
      ContactField.PHONES,
    ] as const);
    return people.map(person => ({
      recordID: person.id,
      givenName: person.givenName ?? '',
      familyName: person.familyName ?? '',
      phoneNumbers: person.phones.map(({ label, number }) => ({ label: label ?? '', number: number ?? '' })),
    }));
  },
};
