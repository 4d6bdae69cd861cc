export interface ShareRequest {
  title?: string;
  message?: string;
  url?: string;
}

export interface ShareService {
  /** Opens the share sheet; false when the user closed it without sharing. */
  open(request: ShareRequest): Promise<boolean>;
  sms(phoneNumbers: string[], message: string): Promise<void>;
  shareImage(uri: string): Promise<void>;
  shareToInstagram(imageUri: string, message: string): Promise<void>;
}
