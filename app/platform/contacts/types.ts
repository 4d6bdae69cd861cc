export interface DeviceContact {
  recordID: string;
  givenName: string;
  familyName: string;
  phoneNumbers: { label: string; number: string }[];
}

export type ContactPermission = 'authorized' | 'denied' | 'undefined';

/** Why the app asks; Android shows it to people who refused before. */
export interface Rationale {
  title: string;
  message: string;
  buttonPositive: string;
}

export interface Contacts {
  checkPermission(): Promise<ContactPermission>;
  requestPermission(rationale?: Rationale): Promise<ContactPermission>;
  getAll(): Promise<DeviceContact[]>;
}
