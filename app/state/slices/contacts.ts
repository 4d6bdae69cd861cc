import { createAction } from '../../foundation/requestConf';
import type { DeviceContact } from '../../platform/contacts';
import type { IsoTime } from '../records';
import { getAndUploadSystemContactsConf } from '../requestConfs';
import { slice } from '../slice';
import { rehydrationComplete } from './statePersistence';

export interface ContactsState {
  isUploading: boolean;
  /** Those with a phone number; the server's list has no others. */
  numSystemContacts: number;
  /** When the device's contacts were last read. */
  lastReadDateISO: IsoTime | '';
  /** When they last arrived at the server; a failed upload is tried again at the next chance. */
  lastUploadDateISO: IsoTime | '';
}

export const systemContactsRetrieved = createAction<{ contacts: DeviceContact[]; nowDateISO: IsoTime }>(
  'SYSTEM_CONTACTS_RETRIEVED',
);
export const requestContactPermissionsAction = createAction<{ navigateOnSuccess?: boolean }>(
  'REQUEST_CONTACT_PERMISSIONS',
);

export const contacts = slice<ContactsState>(
  { isUploading: false, numSystemContacts: 0, lastReadDateISO: '', lastUploadDateISO: '' },
  (on, during) => [
    during(getAndUploadSystemContactsConf, 'isUploading'),
    on(getAndUploadSystemContactsConf.successAction, state => ({
      ...state,
      lastUploadDateISO: state.lastReadDateISO,
    })),
    on(systemContactsRetrieved, (state, { contacts: read, nowDateISO }) => ({
      ...state,
      isUploading: false,
      numSystemContacts: read.filter(({ phoneNumbers }) => phoneNumbers.length > 0).length,
      lastReadDateISO: nowDateISO,
    })),
    on(rehydrationComplete, { isUploading: false }),
  ],
);
