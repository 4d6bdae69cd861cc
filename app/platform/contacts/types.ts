export interface DeviceContact {
  recordID: string;
  givenName: string;
  familyName: string;
  phoneNumbers: { label: string; number: string }[];
}

/** Where it is "blocked", Android no longer shows its question. */
export type ContactPermission = 'authorized' | 'denied' | 'blocked' | 'undefined';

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
  /** The address of somebody's photo, when there is one. */
  getPhoto(recordId: string): Promise<string | null>;
  /** Shows somebody in the system's own address book, and tells whether they are still in it. */
  openCard?(recordId: string): Promise<boolean>;
}
