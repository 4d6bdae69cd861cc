export interface PushMessage {
  data?: { custom?: string; text?: string; [key: string]: unknown };
  notification?: { title?: string; body?: string };
}

export type Unsubscribe = () => void;

export interface Push {
  /** The device's push address; fails with code "messaging/unregistered" when the device is not registered. */
  getToken(): Promise<string>;
  /**
   * Ends the address: nothing that is sent there arrives any more. The next question for one makes another. Phones also
   * forget the notices that still show, and what web pages in the app have kept.
   */
  deleteToken(): Promise<void>;
  requestPermission(): Promise<string>;
  isRegistered(): boolean;
  register(): Promise<void>;
  onTokenRefresh(listener: (token: string) => void): Unsubscribe;
  onForegroundMessage(listener: (message: PushMessage) => void): Unsubscribe;
  onOpened(listener: (message: PushMessage) => void): Unsubscribe;
  /**
   * Runs when messages arrive again after a time in which some may have been missed. A phone's browser that has slept may
   * have lost other lines, too, and never say so.
   */
  onReturn(listener: (hasSlept: boolean) => void): Unsubscribe;
  /** The message whose tap started the app, if one did. */
  getInitialMessage(): Promise<PushMessage | null>;
  setBackgroundHandler(handler: (message: PushMessage) => Promise<void>): void;
}
