export type Permission =
  | 'camera'
  | 'microphone'
  | 'photoLibrary'
  | 'addPhotos'
  | 'readStorage'
  | 'readImages'
  | 'readVideo'
  | 'writeStorage'
  | 'location'
  | 'contacts';

export type PermissionStatus = 'unavailable' | 'blocked' | 'denied' | 'limited' | 'granted';

export interface NotificationPermission {
  status: PermissionStatus;
  settings: Record<string, unknown>;
}

export interface Permissions {
  check(permissions: Permission[]): Promise<Partial<Record<Permission, PermissionStatus>>>;
  request(permissions: Permission[]): Promise<Partial<Record<Permission, PermissionStatus>>>;
  checkNotifications(): Promise<NotificationPermission>;
  requestNotifications(options: ('alert' | 'sound' | 'badge')[]): Promise<NotificationPermission>;
  openSettings(): Promise<void>;
  /** Calls `listener` when somebody allows the position beside the address of a browser's page, which they never leave. */
  onLocationAllowed(listener: () => void): () => void;
}
