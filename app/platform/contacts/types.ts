export interface DeviceContact {
  recordID: string;
  givenName: string;
  familyName: string;
  phoneNumbers: { label: string; number: string }[];
}

export type ContactPermission = 'authorized' | 'denied' | 'undefined';

export interface Contacts {
  checkPermission(): Promise<ContactPermission>;
  requestPermission(): Promise<ContactPermission>;
  getAll(): Promise<DeviceContact[]>;
}
