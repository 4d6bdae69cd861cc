import type { DeviceContact } from '../../platform/contacts';
import { createAction } from '../../foundation/requestConf';
import { createReducer } from '../createReducer';
import type { IsoTime } from '../records';
import { getAndUploadSystemContactsConf } from '../requestConfs';

export interface ContactsState {
  isUploading: boolean;
  numSystemContacts: number;
  /** When the device's contacts were last read. */
  lastReadDateISO: IsoTime | '';
  /** When they last arrived at the server; a failed upload is tried again at the next chance. */
  lastUploadDateISO: IsoTime | '';
}

export const SYSTEM_CONTACTS_RETRIEVED = 'SYSTEM_CONTACTS_RETRIEVED';
export const systemContactsRetrieved = createAction<{ contacts: DeviceContact[]; nowDateISO: IsoTime }>(
  SYSTEM_CONTACTS_RETRIEVED,
);
export const REQUEST_CONTACT_PERMISSIONS = 'REQUEST_CONTACT_PERMISSIONS';
export const requestContactPermissionsAction = createAction<{ navigateOnSuccess?: boolean }>(
  REQUEST_CONTACT_PERMISSIONS,
);

const idle = (state: ContactsState) => ({ ...state, isUploading: false });

export const contacts = createReducer<ContactsState>(
  { isUploading: false, numSystemContacts: 0, lastReadDateISO: '', lastUploadDateISO: '' },
  {
    REHYDRATION_COMPLETE: idle,
    [getAndUploadSystemContactsConf.requestActionType]: state => ({ ...state, isUploading: true }),
    [getAndUploadSystemContactsConf.successActionType]: state => ({
      ...state,
      isUploading: false,
      lastUploadDateISO: state.lastReadDateISO,
    }),
    [getAndUploadSystemContactsConf.failureActionType]: idle,
    [SYSTEM_CONTACTS_RETRIEVED]: (state, { contacts: read, nowDateISO }) => ({
      ...state,
      isUploading: false,
      numSystemContacts: read.length,
      lastReadDateISO: nowDateISO,
    }),
  },
);
