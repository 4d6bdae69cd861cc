export interface ShareRequest {
  title?: string;
  message?: string;
  url?: string;
  /** Stands over the choice of apps, where the phone shows one. */
  dialogTitle?: string;
}

export interface SocialShare extends ShareRequest {
  social: 'instagram';
  /** The kind of the file at `url`, such as "image/png". */
  type?: string;
}

export interface ShareService {
  /** Gives the service a share sheet for devices that have none; it answers like `open`. */
  lendSheet(sheet: (request: ShareRequest) => Promise<boolean>): void;
  /** Opens the share sheet; false when the user closed it without sharing. */
  open(request: ShareRequest): Promise<boolean>;
  sms(phoneNumbers: string[], message: string): Promise<void>;
  /** Whether the phone has that network's app. */
  canShareTo(social: SocialShare['social']): Promise<boolean>;
  /** Hands a picture and its text straight to one social network's app. */
  shareSingle(request: SocialShare): Promise<void>;
}
