/*
 * Reads the phone's address book, asks for leave to do so and opens single cards. The `recordID`
 * values that `getAll` returns are what `getPhoto` and `openCard` expect. Asking takes a separate
 * path on Android, where the answer can also be that the system won't ask again.
 */
import {
  Contact,
  ContactField,
  getPermissionsAsync,
  PermissionStatus,
  requestPermissionsAsync,
} from 'expo-contacts';
import { Linking, PermissionsAndroid, Platform } from 'react-native';

import type { ContactPermission, Contacts, Rationale } from './types';

export * from './types';

/**
 * A status that is neither granted nor denied becomes 'undefined'. 'blocked' never comes from
 * here, so `checkPermission` can't report it; only a request on Android can.
 */
const toPermission = (status: PermissionStatus): ContactPermission =>
  status === PermissionStatus.GRANTED
    ? 'authorized'
    : status === PermissionStatus.DENIED
      ? 'denied'
      : 'undefined';

async function requestOnAndroid(rationale?: Rationale): Promise<ContactPermission> {
  const { PERMISSIONS, RESULTS, request } = PermissionsAndroid;
  const result = await request(PERMISSIONS.READ_CONTACTS, rationale);
  if (result === RESULTS.GRANTED) return 'authorized';
  // Both outcomes are refusals, but after 'blocked' another request would show no question.
  return result === RESULTS.NEVER_ASK_AGAIN ? 'blocked' : 'denied';
}

export const contacts: Contacts = {
  checkPermission: async () => toPermission((await getPermissionsAsync()).status),
  requestPermission: async rationale =>
    Platform.OS === 'android'
      ? requestOnAndroid(rationale)
      : toPermission((await requestPermissionsAsync()).status),
  async getAll() {
    // Only the listed fields are asked for; a mapping that needs another one must add it here as
    // well.
    const people = await Contact.getAllDetails([
      ContactField.GIVEN_NAME,
      ContactField.FAMILY_NAME,
      ContactField.FULL_NAME,
      ContactField.PHONES,
    ] as const);
    // Missing values become empty strings, as `DeviceContact` allows no null. With neither name
    // part, a full name of "City Library" becomes the given name; with a family name alone the
    // given name stays empty, so that the name is not doubled.
    return people.map(person => ({
      recordID: person.id,
      // A company has only the name under which the phone shows it.
      givenName: person.givenName || (person.familyName ? '' : (person.fullName ?? '')),
      familyName: person.familyName ?? '',
      phoneNumbers: person.phones.map(({ label, number }) => ({ label: label ?? '', number: number ?? '' })),
    }));
  },
  getPhoto: recordId => new Contact(recordId).getThumbnail(),
  async openCard(recordId) {
    const contact = new Contact(recordId);
    try {
      // Loading one small field tests whether the contact can still be found. If that fails, the
      // answer is false and no card is opened.
      await contact.getDetails([ContactField.GIVEN_NAME] as const);
    } catch {
      return false;
    }
    // An iPhone shows the card by it, Android a form with its keyboard.
    if (Platform.OS === 'ios') await contact.editWithForm();
    else await Linking.openURL(`content://com.android.contacts/contacts/${recordId}`);
    // Errors while the card is being opened are not caught above, so they reject instead of giving
    // false.
    return true;
  },
};
